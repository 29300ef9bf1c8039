/*
 * Hands out the coins of a level, single or doubled, and then passes control along a chain of
 * windows. Both buttons and the forced video lead to `_handOver`, which reads the record that
 * `show` stored, closes this window and opens `WinGetCoin`. When that window calls back,
 * `offerBox` decides whether a treasure box comes before the caller's own callback.
 */
import { platform, qj_common } from '../../../com/index.ts';
import { GameDataMgr } from '../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { GameDef } from '../../def/GameDef.ts';
import { OpenInterstitialType } from '../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { fui_winGetCoinDouble } from '../fui/game.ts';
import { WinGetBox } from './later.ts';
import { Breathing } from './shared/Breathing.ts';
import { misleadPage } from './shared/misleadPage.ts';
import { NativeAd } from './shared/NativeAd.ts';
import { Offer, withAdTap } from './shared/Offer.ts';
import { Sweep } from './shared/Sweep.ts';
import WindowBase from './WindowBase.ts';
import WinGetCoin from './WinGetCoin.ts';

export interface LevelCoins {
  value: number;
  /** Runs when the coins are confirmed and the treasure box, if one follows, is done. */
  callBack?: (() => void) | null;
}

/** The coins of a new level, to take as they are or doubled for a video. */
export default class WinGetCoinDouble extends WindowBase<LevelCoins> {
  declare contentPane: fui_winGetCoinDouble;
  private readonly _offer = this.use(new Offer());
  private readonly _ad = this.use(new NativeAd());
  private _coins!: LevelCoins;

  override onConstructor(): void {
    this.contentPane = fui_winGetCoinDouble.createInstance();
    const { effectContainer, breathing } = this.contentPane.btn_doubleGet;
    this.use(new Sweep(effectContainer));
    this.use(new Breathing(breathing));
  }

  override onAllEvent(): void {
    this.contentPane.btn_get.onClick(this._takeSingle, this);
    this.contentPane.btn_doubleGet.onClick(this._askForVideo, this);
  }

  override show(coins?: LevelCoins): void {
    super.show();
    const pane = this.contentPane;
    this._ad.showUnder(pane.g_All);
    if (!this.accepts(coins, coins?.value, 'WinGetCoinDouble')) return;
    this._coins = coins;
    pane.t_count.text = Math.floor(coins.value);
    pane.c1.selectedIndex = misleadPage();
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
    QJCommonMgr.Inst.playGetCoinMisleadVideo();
    // Comes after `_coins` is set, because the callback can lead to `_handOver`, which reads it.
    QJCommonMgr.Inst.checkForceShowVideo(() => this._askForVideo(), false);
  }

  private _takeSingle(): void {
    this._offer.take(() => {
      this._handOver(false, false);
      // Counts only coins taken without a video; `_askForVideo` doesn't add to this count.
      QJCommonMgr.Inst.addForceVideoCount();
    });
  }

  private _askForVideo(): void {
    this._offer.video({
      id: ReportDef.EVENT_LevelUp_GetCoin_Video,
      watched: isClickAd => this._handOver(true, isClickAd),
    });
  }

  private _handOver(isVideo: boolean, isClickAd: boolean): void {
    const { value, callBack } = this._coins;
    this.playGetCoinSound();
    // Needed although `playGetCoinSound` has closed the window: that method calls only
    // `Window.hide`, so `isHide`, the parts and the ads would be left as they were.
    this.hide();
    // A value of 150 becomes 300 after a video and stays 150 otherwise, before `withAdTap` is
    // applied.
    ViewMgr.Inst.showWindow(WinGetCoin, {
      value: withAdTap(isVideo ? value * 2 : value, isClickAd),
      isVideo,
      isClickAd,
      isDouble: true,
      callBack: () => offerBox(() => callBack?.()),
    });
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
    qj_common.tovik.reportEvent(ReportDef.EVENT_LevelUp_GetCoin_Mode, isVideo ? '2' : '1');
  }
}

function offerBox(callBack: () => void): void {
  // The conditions are tested in order, so `isShowBox` is asked only when the level, the daily
  // count and the config allow a box.
  const isDue =
    GameMgr.Inst.level >= GameDef.Box_ShowLevel &&
    GameDataMgr.Inst.getDailyGetBoxRedBagCount() < GameDef.Box_RedBag_CountLimit &&
    qj_common.config.safe &&
    QJCommonMgr.Inst.isShowBox();
  if (isDue) qj_common.tovik.reportEvent(ReportDef.EVENT_WinBox_Open, '1');
  // With `noMoney`, a due box is reported but not opened, and the callback runs at once so that
  // the caller isn't left waiting.
  if (isDue && !platform.noMoney) ViewMgr.Inst.showWindow(WinGetBox, { callBack });
  else callBack();
}
