import { MathUtils, platform, qj_common, trace, traceError } from '../../../com/index.ts';
import { loadScript, timers } from '../../../engine/index.ts';
import { ConfigMgr } from '../../control/ConfigMgr.ts';
import { HoodleMgr } from '../../control/game/HoodleMgr.ts';
import { NO_ANSWER_TEXT } from '../../control/game/payout/refusals.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { SoundDef } from '../../def/SoundDef.ts';
import type { HoodleRow } from '../../model/confvo/miniGameRows.ts';
import { oneOf } from '../../utils/chance.ts';
import { Notice } from '../component/Notice.ts';
import type { fui_HoodleGame } from '../fui/game.ts';
import type { WindowPart } from '../windows/WindowBase.ts';
import { Ball } from './Ball.ts';
import { Calibration } from './Calibration.ts';
import { FIRST_AIMED_FORCE_INDEX, NO_SLOT, PX_PER_FORCE_INDEX, SLOT_COUNT } from './constants.ts';
import type { Board, Flight, Touched } from './Flight.ts';
import { HoodleGameEffect } from './HoodleGameEffect.ts';
import { Plunger } from './Plunger.ts';
import { paySlot } from './paySlot.ts';
import { readBoard } from './readBoard.ts';
import WinToVideoPlayHoodle from './WinToVideoPlayHoodle.ts';

/** Force of the trial shot that runs when the physics library has loaded. This shot wins nothing. */
const WARM_UP_FORCE = 100;
/** Range of forces that are too weak to leave the launch lane. */
const WEAK_FORCE_RANGE = [14_100, 17_840] as const;
/** Target slot if the backend hasn't named one. */
const DEFAULT_SLOT = 1;
const RESET_AFTER_MS = 3000;
const TEST_TIMEOUT_MS = 30_000;
const SLOT_FLOOR_NAME = 'imgConfine6';
const LANE_FLOOR_NAME = 'imgConfine9';

/** The pinball table. The backend decides which slot a shot must reach, and the table picks a force that leads there. */
export class HoodleGame implements WindowPart {
  /** True from the launch until the ball is back on the plunger. */
  isShoot = false;
  /** True from the launch until the ball rests. */
  isFlying = false;

  private readonly _config: HoodleRow = ConfigMgr.Inst.GetHoodleConfigById(1)!;
  private readonly _board: Board;
  private readonly _ball: Ball;
  private readonly _plunger: Plunger;
  private readonly _effect: HoodleGameEffect;
  /** Target slot of the latest shot. */
  private _awardIndex = 0;
  private _isAwaitingSlot = false;
  private _isOnScreen = false;
  /** How far the player has pulled the plunger, in px. Kept until the backend has replied. */
  private _pullToLaunch = 0;
  private _isLitUp = false;
  private _calibration?: Calibration;
  /** The class `Flight`. Undefined until `loadPhysics` has loaded it. */
  private _Flight?: typeof Flight;
  private _loading?: Promise<void>;

  constructor(panel: fui_HoodleGame) {
    this._board = readBoard(panel);
    this._effect = new HoodleGameEffect(panel);
    this._ball = new Ball(
      panel.imgBall,
      this._board.ball,
      (touched, flight) => this._onCollide(touched, flight),
      flight => this._gameOver(flight),
    );
    this._plunger = new Plunger(
      panel.progForce,
      () => this._effect.stopAllEff(),
      pull => this._onTouchOver(pull),
    );
    panel.btnTest.visible = platform.debug;
    panel.btnTest.onClick(this._onClickTest, this);
    this._resetBall();
  }

  /** True from the request for a target slot until the ball is back on the plunger. */
  get isBusy(): boolean {
    return this.isShoot || this._isAwaitingSlot;
  }

  /** Loads the physics library with the class `Flight`. Never rejects: after a failure, the next call tries again. */
  async loadPhysics(): Promise<void> {
    if (this._Flight) return;
    this._loading ??= loadScript(() => import('./Flight.ts')).then(
      script => {
        this._Flight = script.Flight;
        if (this._isOnScreen) this._playGame(WARM_UP_FORCE);
      },
      () => {
        this._loading = undefined;
      },
    );
    await this._loading;
  }

  onShow(): void {
    this._isOnScreen = true;
    this._effect.show();
  }

  /** Cancels a shot under way. The player keeps the try. */
  onHide(): void {
    this._isOnScreen = false;
    timers.clearAll(this);
    this._pullToLaunch = 0;
    this._calibration = undefined;
    this._effect.hide();
    this._plunger.reset();
    this._resetBall();
  }

  offerTries(videoReportId: number, callBack?: () => void): boolean {
    const { canPlayByVideo } = HoodleMgr.Inst;
    if (canPlayByVideo) ViewMgr.Inst.showWindow(WinToVideoPlayHoodle, { videoReportId, callBack });
    else Notice.show('暂无可观看视频，请稍后再来');
    return canPlayByVideo;
  }

  private _onTouchOver(pull: number): void {
    if (this.isBusy) this._plunger.springBack();
    else if (!this._Flight) {
      Notice.show(NO_ANSWER_TEXT);
      this._plunger.reset();
      void this.loadPhysics();
    } else
      HoodleMgr.Inst.game.playOrOfferTry(
        () => this._onNoTriesLeft(),
        () => this._startShot(pull),
      );
  }

  private _onNoTriesLeft(): void {
    const rest = () => this._plunger.reset();
    if (!this._isOnScreen || !this.offerTries(ReportDef.EVENT_HOODLE_VIDEO, rest)) rest();
  }

  private _startShot(pull: number): void {
    if (!this._isOnScreen) return;
    this._isAwaitingSlot = true;
    this._pullToLaunch = pull;
    HoodleMgr.Inst.shoot(shot => {
      this._isAwaitingSlot = false;
      if (shot === 'refused') this._plunger.reset();
      else if (shot !== 'lost') this._launch(this._pullToLaunch);
    });
  }

  private _launch(pull: number): void {
    this._plunger.springBack();
    if (pull <= 0) return;
    const force = this._calibration?.force ?? this._chooseForce(Math.ceil(pull / PX_PER_FORCE_INDEX));
    if (!force) return;
    this.isShoot = true;
    this.isFlying = true;
    this._playGame(force);
    this._effect.playSmokeSkeleton();
    qj_common.sound.playSound(SoundDef.springloaded);
  }

  private _chooseForce(forceIndex: number): number | undefined {
    if (forceIndex < FIRST_AIMED_FORCE_INDEX) {
      this._plunger.touchable = false;
      return MathUtils.randomBetween_Int(...WEAK_FORCE_RANGE);
    }
    const { slot = DEFAULT_SLOT } = HoodleMgr.Inst.game.openTry ?? {};
    this._awardIndex = slot < SLOT_COUNT ? slot : DEFAULT_SLOT;
    const pairs = ConfigMgr.Inst.GetHoodleMarblesConfigById(this._awardIndex)?.Forces ?? [];
    const pair = oneOf(pairs.filter(([index, force]) => index === forceIndex && force));
    if (!pair) traceError('没找到合适的力发射！');
    return pair?.[1];
  }

  private _playGame(force: number): void {
    if (!this._Flight) return;
    trace(`当前力 --------- ： ${force}`);
    this._isLitUp = false;
    this._ball.fly(new this._Flight(this._board, this._config, force));
    if (this._calibration) timers.once(TEST_TIMEOUT_MS, this._stopTestShot, this);
  }

  private _onCollide(touched: Touched, flight: Flight): void {
    const isPin = typeof touched === 'number';
    qj_common.sound.playSound(isPin ? SoundDef.HitPillar : SoundDef.HitWall);
    if (isPin) this._effect.playPillarSkeleton(touched);
    if (touched === SLOT_FLOOR_NAME || touched === LANE_FLOOR_NAME) this._effect.playSmokeSkeleton();
    // Light up the slot now. When the ball rests, the prize window covers the table.
    if (touched === SLOT_FLOOR_NAME) this._lightUpOnce(flight.slot);
  }

  private _lightUpOnce(slot: number): void {
    if (!this._isLitUp) this._effect.playSelectEff(slot);
    this._isLitUp = true;
  }

  private _gameOver(flight: Flight): void {
    this.isFlying = false;
    if (flight.force === WARM_UP_FORCE) {
      this._resetBall();
      return;
    }
    this._payIfOnTarget(flight);
    timers.clear(this._stopTestShot, this);
    if (this._calibration?.recordShotAndRaiseForce(flight)) this._playGame(this._calibration.force);
    else {
      this._calibration = undefined;
      timers.once(RESET_AFTER_MS, this._resetBall, this);
    }
  }

  private _payIfOnTarget({ force, restingPlace }: Flight): void {
    const target = this._awardIndex;
    if (restingPlace === target) {
      paySlot(target);
    } else {
      trace(
        `当前奖励位置和权重位置不同 ！ 当前力为：${force} 期望位置：${target}  实际位置：${restingPlace}`,
      );
      if (restingPlace !== NO_SLOT) Notice.show('数据错误，请重试');
    }
    this._lightUpOnce(restingPlace);
    trace(`本次掉落位置 ： ${restingPlace}`);
  }

  private _resetBall(): void {
    this._ball.reset();
    this.isShoot = false;
    this.isFlying = false;
    this._plunger.touchable = true;
  }

  private _onClickTest(): void {
    if (this.isShoot || !this._Flight) return;
    this._calibration = new Calibration(this._config);
    this._playGame(this._calibration.force);
  }

  private _stopTestShot(): void {
    this._ball.finishFlight();
  }
}
