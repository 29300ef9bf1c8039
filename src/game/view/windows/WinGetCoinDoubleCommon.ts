/*
 * Offers coins, single or doubled, for callers that name their origin in `from`. That field
 * selects the video's report id and the extra reports and bonuses, while `showExtraRed` decides
 * between a native ad and a progress bar. `show` stores the record, and both buttons and the
 * forced video lead to `_handOver`, which opens `WinGetCoin` with the caller's callback, with no
 * treasure box in between.
 */
import { qj_common } from '../../../com/index.ts';
import { ActiveMgr } from '../../control/game/ActiveMgr.ts';
import { QJCommonMgr } from '../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { ActiveFrom } from '../../def/ActiveFrom.ts';
import { EnumGetCoinDoubleFrom } from '../../def/EnumGetCoinDoubleFrom.ts';
import type { ExtraRedType } from '../../def/ExtraRedType.ts';
import { GameDef } from '../../def/GameDef.ts';
import { OpenInterstitialType } from '../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { fui_winGetCoinDoubleCommon } from '../fui/game.ts';
import { ExtraRed } from '../scenes/lobby/component/ExtraRed.ts';
import { Breathing } from './shared/Breathing.ts';
import { extraRedPot } from './shared/extraRedPot.ts';
import { misleadPage } from './shared/misleadPage.ts';
import { NativeAd } from './shared/NativeAd.ts';
import { Offer, withAdTap } from './shared/Offer.ts';
import { Sweep } from './shared/Sweep.ts';
import WindowBase from './WindowBase.ts';
import WinGetCoin from './WinGetCoin.ts';

export { EnumGetCoinDoubleFrom };

export interface CoinOffer {
  value: number;
  from: EnumGetCoinDoubleFrom;
  /** Runs when the coins are confirmed. */
  callBack?: (() => void) | null;
  /** The extra red packet that the video helps to fill. Its bar takes the native ad's place. */
  showExtraRed?: ExtraRedType;
}

/**
 * A new member of the enum needs an entry here, or `_askForVideo` finds no id for it.
 */
const VIDEO_IDS = {
  [EnumGetCoinDoubleFrom.shake]: ReportDef.EVENT_Shake_Video,
  [EnumGetCoinDoubleFrom.timeCoin]: ReportDef.EVENT_TimeMoney_GetDoubleVideo,
  [EnumGetCoinDoubleFrom.judgeReward]: ReportDef.Event_judge_doubleGetRewardVideo,
  [EnumGetCoinDoubleFrom.work]: ReportDef.EVENT_WIFE_GETWORKAWARD_Double,
  [EnumGetCoinDoubleFrom.turtle]: ReportDef.EVENT_TURTLE_DOUBLEREWARD_VIDEO,
};

/** Coins from anywhere but a level-up, to take as they are or doubled for a video. */
export default class WinGetCoinDoubleCommon extends WindowBase<CoinOffer> {
  declare contentPane: fui_winGetCoinDoubleCommon;
  private readonly _offer = this.use(new Offer());
  private readonly _ad = this.use(new NativeAd());
  private _coins!: CoinOffer;
  private _extraRed?: ExtraRed;

  override onConstructor(): void {
    this.contentPane = fui_winGetCoinDoubleCommon.createInstance();
    const { effectContainer, breathing } = this.contentPane.btn_doubleGet;
    this.use(new Sweep(effectContainer));
    this.use(new Breathing(breathing));
  }

  override onAllEvent(): void {
    this.contentPane.btn_get.onClick(this._takeSingle, this);
    this.contentPane.btn_doubleGet.onClick(this._askForVideo, this);
  }

  override show(coins?: CoinOffer): void {
    super.show();
    // Checked before the record is stored, so refused coins leave `_coins` as it was and bring up
    // no ad.
    if (!this.accepts(coins, coins?.value, 'WinGetCoinDoubleCommon')) return;
    const pane = this.contentPane;
    const gateway = QJCommonMgr.Inst;
    this._coins = coins;
    pane.t_count.text = Math.floor(coins.value);
    pane.c1.selectedIndex = misleadPage();
    gateway.playGetCoinMisleadVideo();
    // Other origins get the interstitial only from `_handOver`; time coins get one here as well.
    if (coins.from === EnumGetCoinDoubleFrom.timeCoin) gateway.showInterstitial(OpenInterstitialType.reward);
    gateway.checkForceShowVideo(() => this._askForVideo(), false);

    // Compared with `undefined`, not tested for truth, so a kind numbered 0 would still show its
    // bar.
    pane.c2.selectedIndex = coins.showExtraRed === undefined ? 0 : 1;
    if (coins.showExtraRed === undefined) this._ad.showUnder(pane.g_All);
    else this._showExtraRed(coins.showExtraRed);
  }

  private _showExtraRed(kind: ExtraRedType): void {
    this._ad.hide();
    // Created once and reused at later openings, so its kind must be set again each time.
    this._extraRed ??= ExtraRed.create(this.contentPane.extraRed, kind);
    const bar = this._extraRed;
    bar.showType = kind;
    // Clears the previous opening's amount until `read` answers.
    bar.updateProgress(0, GameDef.ExtraRedMax);
    extraRedPot(kind)?.read(money => {
      // An answer can arrive after the window has been reopened for another kind. Such a late
      // amount belongs to a different pot, so it's dropped.
      if (bar.showType === kind) bar.updateProgress(money, GameDef.ExtraRedMax);
    });
  }

  private _takeSingle(): void {
    this._offer.take(() => {
      // The doubled way is reported under the video id from `VIDEO_IDS` instead.
      if (this._coins.from === EnumGetCoinDoubleFrom.work) {
        qj_common.tovik.reportEvent(ReportDef.EVENT_WIFE_GETWORKAWARD);
      }
      this._handOver(false, false);
      QJCommonMgr.Inst.addForceVideoCount();
    });
  }

  private _askForVideo(): void {
    const { from, showExtraRed } = this._coins;
    this._offer.video({
      id: VIDEO_IDS[from],
      watched: isClickAd => this._handOver(true, isClickAd),
      end: extraRedPot(showExtraRed)?.videoEnd,
    });
  }

  private _handOver(isVideo: boolean, isClickAd: boolean): void {
    const { value, from, callBack } = this._coins;
    // A shake reports '2' and earns `ActiveFrom.ShakeVideo` after a video, or '1' and
    // `ActiveFrom.Shake` without one.
    if (from === EnumGetCoinDoubleFrom.shake) {
      qj_common.tovik.reportEvent(ReportDef.EVENT_Shake_GetReward_Mode, isVideo ? '2' : '1');
      ActiveMgr.Inst.getFiveBlessCarPart(isVideo ? ActiveFrom.ShakeVideo : ActiveFrom.Shake);
    }
    this.hide();
    this.playGetCoinSound();
    // For 40 coins, `withAdTap` gets 80 after a video and 40 otherwise; `isDouble` is true in both
    // cases.
    ViewMgr.Inst.showWindow(WinGetCoin, {
      value: withAdTap(isVideo ? value * 2 : value, isClickAd),
      isVideo,
      isClickAd,
      isDouble: true,
      callBack,
    });
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
  }
}
