import { qj_common } from '../../../com/index.ts';
import { Ease, MAX_STAGE_HEIGHT, Node, timers, tweens } from '../../../engine/index.ts';
import { EventMgr } from '../../control/event/EventMgr.ts';
import { TurtleRule } from '../../control/game/arcade/TurtleRule.ts';
import { TurtleMgr } from '../../control/game/TurtleMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { EventDef } from '../../def/EventDef.ts';
import { LoadDef } from '../../def/LoadDef.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { SoundDef } from '../../def/SoundDef.ts';
import { EffectSlot } from '../component/EffectSlot.ts';
import { fui_FoldTurtle, type fui_TurtleScene } from '../fui/game.ts';
import { Countdown } from '../windows/shared/Countdown.ts';
import WinLoading from '../windows/tips/WinLoading.ts';
import type { WindowPart } from '../windows/WindowBase.ts';
import { Ending, FLOOR_COUNT, reportEndingStatistics, resultAward } from './award.ts';
import { Ornament } from './Ornament.ts';
import { Def_TurtleAniName, Turtle } from './Turtle.ts';
import WinIsTurtleReplay from './WinIsTurtleReplay.ts';
import WinTurtleTimeOver from './WinTurtleTimeOver.ts';

/** The tip that is shown when a turtle has landed. Except for `none`, the number selects the look of the tip. */
export enum LandingTip {
  none = -1,
  closeFit,
  highFloor,
  tooWide,
}

const { Happy, Pain, Terrified, Usual, Weep } = Def_TurtleAniName;
const WAITING_Y = 280;
const BASE_ABOVE_FOOT = 180;
/** Lets a turtle be slightly wider than the one beneath: its width is multiplied by this before the comparison. */
const COUNTED_WIDTH_SHARE = 0.98;
const CLOSE_FIT_RATIO = 0.9;
const FIRST_HIGH_FLOOR_INDEX = 4;
/** The animation of the reward chest, by the height of the tower. */
const CHEST_FILES: Record<number, string | undefined> = {
  2: 'bx_t',
  3: 'bx_t',
  4: 'bx_t',
  5: 'bx_y',
  6: 'bx_j',
};
const DURATIONS_MS = { fall: 500, blowPerFloor: 40, reactions: 667, won: 2000, failed: 3000, chest: 2200 };

/** The board of the turtle game. The next turtle pulses above the tower until a tap drops it. */
export class FoldTurtle implements WindowPart {
  /** True from the start of a game until the board is reset. */
  isPlaying = false;

  private readonly _panel = fui_FoldTurtle.createInstance();
  private readonly _tower = new Node();
  private readonly _turtlesArr = Array.from({ length: FLOOR_COUNT }, (_, index) => new Turtle(index + 1));
  private readonly _ornament = new Ornament();
  private readonly _rules = new TurtleRule();
  private readonly _chests: EffectSlot;
  private readonly _countdown = new Countdown(
    leftMs => this._showCountdown(leftMs),
    () => this._timeOut(),
  );
  /** The index of the turtle that waits or falls. All turtles before it form the tower, so this is also the tower's height. */
  private _currIndex = 1;
  private _isCanTouch = false;
  private _canReplay = true;
  /** True from the moment a dropped turtle fits until its floor is counted. */
  private _isFloorEarned = false;

  constructor(
    private readonly _view: fui_TurtleScene,
    private readonly _onDrop: () => void,
  ) {
    const panel = _view.addChildAt(this._panel, 0);
    const { width, height } = panel;
    const centre = () => {
      panel.y = (_view.height - height) / 2;
    };
    _view.on('layout', centre);
    centre();
    panel.displayObject.touchArea = {
      x: 0,
      y: (height - MAX_STAGE_HEIGHT) / 2,
      width,
      height: MAX_STAGE_HEIGHT,
    };
    panel.displayObject.addChild(this._ornament.behind, this._tower, this._ornament.before);
    panel.on('press', this._onClickLaunch, this);
    this._tower.addChild(this._turtlesArr[0]).position.set(width / 2, height - BASE_ABOVE_FOOT);
    this._chests = new EffectSlot(_view.effectContainer);
  }

  /** Don't start a game before this is true, because a missing turtle would spoil it. */
  get areTurtlesLoaded(): boolean {
    return this._turtlesArr.every(turtle => turtle.isLoaded);
  }

  onShow(): void {
    this._ornament.start();
    this._resetGame();
    for (const turtle of this._turtlesArr) turtle.load();
  }

  /** If the player leaves during a game, pays the award for the floors built, because the game has cost a try. */
  onHide(): void {
    timers.clearAll(this);
    this._countFloorIfEarned();
    if (this.isPlaying) this._payAward();
    this._ornament.stop();
    for (const turtle of this._turtlesArr) turtle.rest();
  }

  startGame(): void {
    this.isPlaying = true;
    this._view.btn_start.visible = false;
    qj_common.tovik.reportEvent(ReportDef.EVENT_TURTLE_GAMESTART);
    this._startGameCountdown();
  }

  /** Shows the next turtle above the tower. */
  private _flodTurtle(): void {
    const turtle = this._tower.addChild(this._turtlesArr[this._currIndex]);
    turtle.position.set(this._panel.width / 2, WAITING_Y);
    turtle.reset(this._rules.difficulty);
    this._isCanTouch = true;
    EventMgr.Inst.SendEvent(EventDef.Turtle_Curr_Index, [this._currIndex]);
  }

  private _startGameCountdown(): void {
    this._view.g_countdown.visible = true;
    // Pause the countdown while a window covers the turtle.
    this._countdown.from(TurtleMgr.Inst.gameCoundownSeconds * 1000, () => ViewMgr.Inst.showWindowNum > 0);
  }

  private _showCountdown(leftMs: number): void {
    this._view.t_countdown.text = leftMs / 1000;
  }

  private _stopGameCountdown(): void {
    this._countdown.stop();
    this._view.g_countdown.visible = false;
  }

  private _timeOut(): void {
    TurtleMgr.Inst.game.openTry = undefined;
    ViewMgr.Inst.showWindow(WinTurtleTimeOver);
    qj_common.tovik.reportEvent(ReportDef.EVENT_TURTLE_OVERTIME);
    reportEndingStatistics(this._currIndex, Ending.timeOut);
    this._resetGame();
  }

  private _onClickLaunch(): void {
    if (!this.isPlaying || !this._isCanTouch) return;
    const [top, falling] = this._turtlesArr.slice(this._currIndex - 1);
    this._isCanTouch = false;
    this._stopGameCountdown();
    this._onDrop();
    falling.stopTween();
    falling.playMotion(Terrified, false);
    top.stopAni();

    const [upper, lower] = [falling.boundsInParent(), top.boundsInParent()];
    const stays = upper.width * COUNTED_WIDTH_SHARE <= lower.width;
    this._isFloorEarned = stays;
    const y = lower.y + lower.height / 3 - upper.height / 2;
    const done = () => this._fallOver(stays, upper.width / lower.width);
    tweens.to(falling, { y }, DURATIONS_MS.fall, { ease: Ease.backIn, done });
  }

  private _fallOver(stays: boolean, ratio: number): void {
    const index = this._currIndex;
    const [own, ofOthers] = stays ? [Happy, index === FLOOR_COUNT - 1 ? Happy : Pain] : [Weep, Weep];
    qj_common.sound.playSound(SoundDef.TTHit);
    EventMgr.Inst.SendEvent(EventDef.Turtle_Fold_Result, [stays, tipFor(stays, ratio, index)]);
    this._turtlesArr.slice(0, index + 1).forEach((turtle, floor) => {
      turtle.takeBlow((index - floor) * DURATIONS_MS.blowPerFloor, floor === index ? own : ofOthers);
    });
    this._ornament.puffSandUnder(this._turtlesArr[0]);
    timers.once(DURATIONS_MS.reactions, stays ? this._onFloorStands : this._offerReplayOrEndGame, this);
  }

  private _countFloorIfEarned(): void {
    if (this._isFloorEarned) this._currIndex++;
    this._isFloorEarned = false;
  }

  private _onFloorStands(): void {
    this._countFloorIfEarned();
    if (this._currIndex < FLOOR_COUNT) {
      this._flodTurtle();
      this._startGameCountdown();
      return;
    }
    qj_common.sound.playSound(SoundDef.TTSuccess);
    timers.once(DURATIONS_MS.won, this._endGame, this);
  }

  private _offerReplayOrEndGame(): void {
    qj_common.sound.playSound(SoundDef.TTFail);
    this._ornament.playPencilEff(this._turtlesArr[this._currIndex]);
    timers.once(DURATIONS_MS.failed, this._canReplay ? this._offerToDropAgain : this._endGame, this);
  }

  private _offerToDropAgain(): void {
    const callBack = (replays: boolean) => (replays ? this._rePlayCurrGame() : this._endGame());
    ViewMgr.Inst.showWindow(WinIsTurtleReplay, { index: this._currIndex, callBack });
  }

  private _rePlayCurrGame(): void {
    const top = this._currIndex - 1;
    this._canReplay = false;
    this._flodTurtle();
    this._startGameCountdown();
    for (const turtle of this._turtlesArr.slice(0, top)) turtle.playMotion(Pain, true);
    this._turtlesArr[top].playMotion(top === 0 ? Usual : Happy, true);
  }

  private _endGame(): void {
    const chest = CHEST_FILES[this._currIndex];
    if (chest) {
      this._view.g_rewardEffect.visible = true;
      this._chests.select(`${LoadDef.GAME_ANI}${chest}.sk`).play(undefined, () => this._hideChest());
    }
    timers.once(DURATIONS_MS.chest, this._payAward, this);
  }

  private _hideChest(): void {
    this._chests.hide();
    this._view.g_rewardEffect.visible = false;
  }

  private _payAward(): void {
    const turtles = TurtleMgr.Inst;
    this._rules.identifyDifficulty(this._currIndex);
    if (turtles.isGuided) turtles.setTurtleGuide(turtles.getTurtleGuide() + 1);
    resultAward(this._currIndex, () => this._resetGame());
    WinLoading.instance.showWhile(() => this.isPlaying);
  }

  private _resetGame(): void {
    const [base, ...others] = this._turtlesArr;
    this._stopGameCountdown();
    this._hideChest();
    for (const turtle of others) {
      turtle.rest();
      turtle.removeFromParent();
    }
    base.reset(this._rules.difficulty);
    this._currIndex = 1;
    this._flodTurtle();
    this._canReplay = true;
    this.isPlaying = false;
    this._view.btn_start.visible = true;
    EventMgr.Inst.SendEvent(EventDef.Turtle_Reset);
  }
}

function tipFor(stays: boolean, ratio: number, index: number): LandingTip {
  if (!stays) return LandingTip.tooWide;
  if (ratio > CLOSE_FIT_RATIO) return LandingTip.closeFit;
  return index >= FIRST_HIGH_FLOOR_INDEX ? LandingTip.highFloor : LandingTip.none;
}
