/*
 * Runs the prize wheel from tap to payout. A prize is drawn in advance and kept in `_prize`; a tap
 * starts the spin at once or plays a video first, then the stored prize is checked, paid and
 * replaced by a new draw. The wheel only displays a result that is already settled. Spin counts
 * and video credits live in `GameDataMgr`, so the labels are derived from it again whenever the
 * window is shown, the count event arrives or the wheel finishes.
 */
import { qj_common, trace } from '../../../../com/index.ts';
import { Ease, tweens } from '../../../../engine/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { addPermanentListener } from '../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winSpinTable } from '../../fui/game.ts';
import { Attention } from '../shared/Attention.ts';
import { closeWithInterstitial } from '../shared/closeWithInterstitial.ts';
import WindowBase from '../WindowBase.ts';
import { drawSpinPrize, isPrizeStillValid, paySpinPrize, type SpinPrize } from './spinPrizes.ts';
import { Wheel } from './Wheel.ts';
import WinSpinTableRule from './WinSpinTableRule.ts';

/**
 * Counts 0 and 1 are free; from count 2 on, a spin needs a video credit. Landing on the tenfold
 * sector doesn't raise the count, so such a spin leaves the free allowance as it was.
 */
const FREE_SPINS_PER_REFRESH = 2;
const SHRINK_MS = 400;

/**
 * Clamped at 0, because `_onTurn` compares with exactly 0 and a count above the maximum would
 * otherwise pass as spins left.
 */
const spinsLeft = () => Math.max(0, GameDef.SpinTable_MaxCount - GameDataMgr.Inst.getSpinTableCount());
const spinsEarnedByVideo = () => GameDataMgr.Inst.getSpinTableFreeTimesByVideo();
const hasFreeSpin = () => GameDataMgr.Inst.getSpinTableCount() < FREE_SPINS_PER_REFRESH;
const isNextSpinFree = () => hasFreeSpin() || spinsEarnedByVideo() > 0;

/**
 * The window of the prize wheel. The next prize is drawn before the player taps, and stays the same when the window is closed
 * and reopened.
 */
export default class WinSpinTable extends WindowBase {
  declare contentPane: fui_winSpinTable;
  private readonly _offer = this.use(new Offer());
  private readonly _rows = ConfigMgr.Inst.GetSpinTableConfigList();
  /**
   * Needs `_rows`, so it must stay below that field: initialisers run from top to bottom.
   */
  private _prize: SpinPrize = drawSpinPrize(this._rows);
  private _wheel!: Wheel;
  private _attention!: Attention;

  override get isInPlay(): boolean {
    return this._wheel.isSpinningOrCelebrating;
  }

  override onConstructor(): void {
    this.contentPane = fui_winSpinTable.createInstance();
    this._wheel = new Wheel(this.contentPane.spin_ui, this._rows);
    this._attention = this.use(new Attention(this.contentPane.spin_ui.btn_turn));
  }

  override onAllEvent(): void {
    const { btnClose, spin_ui } = this.contentPane;
    // Wraps a button handler so that a tap does nothing while the wheel is busy or the window is
    // hidden. The state is read at the tap, not at registration. `call(this)` lets methods such as
    // `_onTurn` be passed unbound.
    const atRest = (action: () => void) => () => {
      if (!this._wheel.isSpinningOrCelebrating && !this.isHide) action.call(this);
    };
    btnClose.onClick(atRest(() => closeWithInterstitial(this)));
    spin_ui.btn_turn.onClick(atRest(this._onTurn));
    spin_ui.btn_Rule.onClick(atRest(this._openRules));
    addPermanentListener([EventDef.GAME_SPINTABLECOUNTCHANGE], this._showSpins, this);
  }

  override show(): void {
    super.show();
    trace('重复打开抽奖界面，不需要初始化ui');
    this._showSpins();
    qj_common.rule_banner.show();
  }

  protected override doHideAnimation(): void {
    const done = () => this.hideImmediately();
    // Stops tweens still running on the window, which could otherwise keep changing its scale
    // during the shrink. The window is really hidden only when the shrink ends.
    tweens.clearAll(this);
    tweens.to(this, { scaleX: 0, scaleY: 0 }, SHRINK_MS, { ease: Ease.backIn, done });
  }

  private _showSpins(): void {
    // A count change during a spin is ignored, so the labels don't jump ahead of the wheel. The
    // callback given to `spin` calls this method again afterwards.
    if (this._wheel.isSpinningOrCelebrating) return;
    const { t_remainCount, btn_turn } = this.contentPane.spin_ui;
    t_remainCount.text = `剩余次数：[color=#45FF49]${spinsLeft()}[/color]`;
    // A spin already paid for by an earlier video also counts as free here, since no new video is
    // needed.
    btn_turn.state.selectedPage = isNextSpinFree() ? 'free' : 'video';
    btn_turn.spins.selectedPage = spinsLeft() > 0 ? 'left' : 'spent';
    this._attention.isOn = spinsLeft() > 0;
  }

  private _onTurn(): void {
    if (this._offer.isVideoUnderWay) return;
    QJCommonMgr.Inst.playButton();
    // Checked before the credits, so a leftover video credit can't buy a spin beyond the maximum.
    if (spinsLeft() === 0) Notice.show('抽奖次数已用完');
    else if (isNextSpinFree()) this._spinFree();
    else {
      const watched = (isClickAd: boolean) => this._spinForVideo(isClickAd);
      this._offer.playVideo({
        id: ReportDef.EVENT_SpinTable_TurnVideo,
        watched,
        isRepeatable: true,
        isSilent: true,
      });
    }
  }

  private _spinFree(): void {
    qj_common.tovik.reportEvent(ReportDef.EVENT_SpinTable_TurnFree);
    this._spin(false);
  }

  /** One video pays for this spin and for the next one. */
  private _spinForVideo(isClickAd: boolean): void {
    GameDataMgr.Inst.setSpinTableFreeTimesByVideo(spinsEarnedByVideo() + 2);
    this._spin(isClickAd);
  }

  private _spin(isClickAd: boolean): void {
    // The end of a video calls this without passing through `atRest`, so the wheel has to be
    // checked again.
    if (this._wheel.isSpinningOrCelebrating) return;
    // The stored prize may be stale: the tenfold flag may have changed, or blessing parts may no
    // longer be winnable.
    const prize = isPrizeStillValid(this._prize) ? this._prize : drawSpinPrize(this._rows);
    // Must run before `paySpinPrize`, which can raise the count. At count 1 the spin is free and
    // no credit is taken; read after payment, the count would be 2 and the credits would drop from
    // 0 to -1. After a video at count 2, the credits go from 0 to 2 and then to 1, which pays for
    // the next spin.
    if (!hasFreeSpin()) GameDataMgr.Inst.setSpinTableFreeTimesByVideo(spinsEarnedByVideo() - 1);
    // If the player closed the window while the ad was loading, pay the prize without spinning the wheel.
    if (!this.isHide) this._wheel.spin(prize, () => this._toastTenfoldAndShowSpins(prize));
    // Pay the prize before the wheel has stopped. Otherwise the player could end the app to avoid a bad prize.
    paySpinPrize(prize, isClickAd);
    // Drawn after the payment, because paying clears the tenfold flag and updates the counters
    // that the draw reads.
    this._prize = drawSpinPrize(this._rows);
  }

  private _toastTenfoldAndShowSpins({ coins, isTenfold }: SpinPrize): void {
    // Prizes other than coins carry 0 coins and aren't multiplied, so they get no tenfold message.
    if (isTenfold && coins > 0) Notice.showNearTop('恭喜获得10倍奖励');
    this._showSpins();
  }

  private _openRules(): void {
    QJCommonMgr.Inst.playButton();
    ViewMgr.Inst.showWindow(WinSpinTableRule);
  }
}
