/*
 * Offers the player a given number of coins for a video. `show` stores the amount, a watched video
 * leads to `_handOver`, and that counts the video against a daily limit before it opens
 * `WinGetCoin`. The tick box is read only in `hide`, so a close that passes through it, the one
 * after a video included, saves the player's choice.
 */
import { qj_common } from '../../../com/index.ts';
import { EventMgr } from '../../control/event/EventMgr.ts';
import { ActiveMgr } from '../../control/game/ActiveMgr.ts';
import { GameDataMgr } from '../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { ActiveFrom } from '../../def/ActiveFrom.ts';
import { EventDef } from '../../def/EventDef.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { Notice } from '../component/Notice.ts';
import { fui_winGetCoinByNoCoinNew } from '../fui/game.ts';
import { Breathing } from './shared/Breathing.ts';
import { NativeAd } from './shared/NativeAd.ts';
import { Offer, STEP_NUMBERS, withAdTap } from './shared/Offer.ts';
import { Sweep } from './shared/Sweep.ts';
import WindowBase from './WindowBase.ts';
import WinGetCoin from './WinGetCoin.ts';

export interface VideoCoins {
  value: number;
}

/** The pages of the box "not again today". */
const TICKED = 0;
const EMPTY = 1;
/** Among the daily limits of videos. */
const NO_COIN_LIMIT = 0;

/** Coins for a video, offered when the next level is too dear. */
export default class WinGetCoinByNoCoinNew extends WindowBase<VideoCoins> {
  declare contentPane: fui_winGetCoinByNoCoinNew;
  private readonly _offer = this.use(new Offer());
  private readonly _ad = this.use(new NativeAd());
  /**
   * Kept unrounded: with 12.7 the label shows 12, while `_handOver` passes 12.7 to `withAdTap`.
   */
  private _value = 0;

  override onConstructor(): void {
    this.contentPane = fui_winGetCoinByNoCoinNew.createInstance();
    const { effectContainer, breathing } = this.contentPane.btn_videoGet;
    this.use(new Sweep(effectContainer));
    this.use(new Breathing(breathing));
  }

  override onAllEvent(): void {
    this.contentPane.btn_videoGet.onClick(this._askForVideo, this);
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.g_isShow.onClick(this._toggleTick, this);
  }

  override show(coins?: VideoCoins): void {
    super.show();
    const pane = this.contentPane;
    this._ad.showUnder(pane.g_All);
    // Sent before the coins are checked, so a refused call counts as well.
    qj_common.tovik.reportEvent(ReportDef.EVENT_LevelUp_NoCoin);
    if (!this.accepts(coins, coins?.value, 'WinGetCoinByNoCoinNew')) return;
    this._value = coins.value;
    pane.t_count.text = Math.floor(coins.value);
    // Set to ticked at each accepted opening, because the window is reused and `c1` would keep the
    // page of last time.
    pane.c1.selectedIndex = TICKED;
    QJCommonMgr.Inst.playGetCoinMisleadVideo();
  }

  override hide(): void {
    super.hide();
    if (this.contentPane.c1.selectedIndex !== TICKED) return;
    // `playGetCoinSound` closes through `Window.hide`, not this override, so `_handOver` saves the
    // choice only once.
    GameDataMgr.Inst.setDailyIsShowNoCoinWin(false);
    EventMgr.Inst.SendEvent(EventDef.GAME_DAILY_IS_SHOW_NOCOIN_WIN);
  }

  private _toggleTick(): void {
    const { c1 } = this.contentPane;
    c1.selectedIndex = c1.selectedIndex === TICKED ? EMPTY : TICKED;
  }

  private _askForVideo(): void {
    // The count rises only in `_handOver`, so merely asking for a video doesn't use up the limit.
    // With a limit of 3, counts 0 to 2 pass and 3 is refused.
    if (GameMgr.Inst.data.coinNotEnoughVideoPerDay >= GameMgr.Inst.getFuncLimitCount(NO_COIN_LIMIT)) {
      QJCommonMgr.Inst.playButton();
      Notice.show('暂无可观看视频，请稍后再来');
      return;
    }
    const id = ReportDef.EVENT_LevelUp_NoCoin_Video;
    this._offer.video({
      id,
      watched: isClickAd => this._handOver(isClickAd),
      report: step =>
        qj_common.tovik.reportEvent(id, STEP_NUMBERS[step], GameDataMgr.Inst.getDailyVideoCountByLimit()),
    });
  }

  private _handOver(isClickAd: boolean): void {
    GameDataMgr.Inst.setCoinNotEnoughVideoPerDay(GameMgr.Inst.data.coinNotEnoughVideoPerDay + 1);
    ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.BuyCarShortVideo);
    // Comes before `WinGetCoin` opens, so that `_hideOwnAds` runs while the ads can still belong
    // to this window.
    this.hide();
    this.playGetCoinSound();
    ViewMgr.Inst.showWindow(WinGetCoin, {
      value: withAdTap(this._value, isClickAd),
      isVideo: true,
      isClickAd,
    });
  }
}
