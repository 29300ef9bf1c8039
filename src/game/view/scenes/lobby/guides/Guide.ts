import { platform, qj_common } from '../../../../../com/index.ts';
import { stage, timers } from '../../../../../engine/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { MainRedMgr } from '../../../../control/game/MainRedMgr.ts';
import { isBound } from '../../../../control/game/payout/binding.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { TOP_LEVEL } from '../../../../def/topLevel.ts';
import { Notice } from '../../../component/Notice.ts';
import type { fui_lobby_guide, fui_lobbyscene } from '../../../fui/game.ts';
import WinHaggleWX from '../../../windows/social/bargains/WinHaggleWX.ts';
import type { LobbyPart } from '../LobbyPart.ts';

/** The steps of the guide for new players. Each value is an index in the save record's `guidelist`. */
export enum GuideStep {
  bowl,
  levelUp,
  packet,
  freeCoins,
}

const STEP_TAP_REPORT_IDS = [
  ReportDef.GAME_NEWUSER_GUIDE1,
  ReportDef.GAME_NEWUSER_GUIDE2,
  ReportDef.GAME_NEWUSER_GUIDE3,
  ReportDef.GAME_NEWUSER_GUIDE4,
];

const isDone = (step: GuideStep) => Boolean(GameMgr.Inst.data.guidelist[step]);
const isOnTopLevel = () => GameMgr.Inst.level >= TOP_LEVEL;

/**
 * Guides new players by dimming everything except one control. At each tap, this control must call `recordTap` and then
 * `advance`. Otherwise the player would be stuck.
 */
export class Guide implements LobbyPart {
  /** The index is a `GuideStep`. */
  private readonly _controls: UIObject[];

  constructor(
    private readonly _lobby: fui_lobbyscene,
    private readonly _onEnd: () => void,
  ) {
    this._controls = [_lobby.timeCoinComp, _lobby.btn_LevelUp, _lobby.btn_getRedBag, _lobby.GetCoinComp];
    _lobby.guide_redbag.onClick(this.stopPointing, this);
    stage.on('resize', this._placeHoles, this);
  }

  refresh(): void {
    GameMgr.Inst.isGuide = true;
    if (platform.noMoney) {
      this._end();
      return;
    }
    askBargainVisitorToBind();
    this.advance();
  }

  /** Shows the next step. Each step counts as done when it's shown, except the level-up, which the player must tap. */
  advance(): void {
    if (!GameMgr.Inst.isGuide) return;
    const step = this._controls.findIndex((_, index) => !isDone(index));
    if (step < 0) {
      this._end();
      return;
    }
    const isUseless =
      (step === GuideStep.levelUp && isOnTopLevel()) ||
      (step === GuideStep.packet && GameDataMgr.Inst.getRedBagCache().length === 0);
    if (step !== GuideStep.levelUp || isUseless) markDone(step);
    if (isUseless) this.advance();
    else this._show(step);
  }

  /** The level-up is done when the player taps it. The other steps are done when they are shown, so only report the tap. */
  recordTap(step: GuideStep): void {
    if (step === GuideStep.levelUp) markDone(step);
    else if (GameMgr.Inst.isGuide && isDone(step)) qj_common.tovik.reportEvent(STEP_TAP_REPORT_IDS[step]);
  }

  /** Hides the guide during the level-up animation. When the animation ends, `advance` shows the next step. */
  hideForLevelUp(): void {
    if (!this._lobby.guide.visible) return;
    this._lobby.guide.visible = false;
    this._lobby.touchmask.visible = true;
    qj_common.tovik.reportEvent(STEP_TAP_REPORT_IDS[GuideStep.levelUp]);
  }

  /** Points at the level-up button until the next tap, and says how the button leads to the money in the main packet. */
  pointAtLevelUp(): void {
    const { guide_redbag, btn_LevelUp } = this._lobby;
    // On the top level, the level-up always fails and costs coins. So point at the button only if the attempt also opens a full
    // packet.
    if (isOnTopLevel() && MainRedMgr.Inst.getMainRedProgress < 100) {
      Notice.show('先看视频，攒满红包');
      return;
    }
    if (btn_LevelUp.c2.selectedPage === 'video') guide_redbag.step.selectedPage = 'coinVideo';
    else if (!GameMgr.Inst.CanLevelUpByCoin()) guide_redbag.step.selectedPage = 'shortage';
    else guide_redbag.step.selectedPage = isOnTopLevel() ? 'topLevel' : 'cashProgress';
    guide_redbag.visible = true;
    this._placeHoles();
  }

  stopPointing(): void {
    this._lobby.guide_redbag.visible = false;
  }

  private _show(step: GuideStep): void {
    const { guide, touchmask, GetCoinComp } = this._lobby;
    const bar = GetCoinComp.btn_GetCoin.progress;
    if (step === GuideStep.freeCoins) bar.value = bar.max;
    guide.step.selectedIndex = step;
    guide.visible = true;
    touchmask.visible = false;
    guide.appear.play();
    timers.frameLoop(1, this._followWindows, this);
    this._placeHoles();
  }

  /** Hides the guide while a window is open. */
  private _followWindows(): void {
    const { guide } = this._lobby;
    const alpha = ViewMgr.Inst.showWindowNum > 0 ? 0 : 1;
    if (guide.alpha === alpha) return;
    guide.alpha = alpha;
    guide.appear.play();
  }

  private _placeHoles(): void {
    const { guide, guide_redbag, btn_LevelUp } = this._lobby;
    placeHole(guide, this._controls[guide.step.selectedIndex]);
    placeHole(guide_redbag, btn_LevelUp);
  }

  private _end(): void {
    GameMgr.Inst.isGuide = false;
    timers.clearAll(this);
    this._lobby.guide.visible = false;
    this._lobby.touchmask.visible = false;
    this._onEnd();
  }
}

function markDone(step: GuideStep): void {
  if (!isDone(step)) GameDataMgr.Inst.markGuideStep(step);
}

function placeHole(
  { maskrect, finger }: fui_lobby_guide,
  { cornerX, cornerY, width, height }: UIObject,
): void {
  maskrect.setXY(cornerX, cornerY);
  maskrect.setSize(width, height);
  finger.setXY(cornerX + width / 2, cornerY);
}

/** Asks players who came by a friend's bargain link to bind a messenger account, if they haven't done so. */
function askBargainVisitorToBind(): void {
  if (!GameMgr.Inst.isTouristFromHaggleInvite) return;
  GameMgr.Inst.isTouristFromHaggleInvite = false;
  if (!isBound()) ViewMgr.Inst.showWindow(WinHaggleWX);
}
