/*
 * Serves several features with one dialog, and `from` selects the video's report id and what
 * happens on the player's choice. `show` first hands the coins to the shared `DoubleOffer`, then
 * fills the rest of the pane with either a native ad or the progress bar of an extra packet. The
 * packet object is shared by both steps: its `videoEnd` goes into the offer, and the bar draws it
 * now and again after a refresh.
 */
import { qj_common } from '../../../../com/index.ts';
import { ActiveMgr } from '../../../control/game/ActiveMgr.ts';
import { ExtraPacket } from '../../../control/game/payout/ExtraPacket.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { ActiveFrom } from '../../../def/ActiveFrom.ts';
import { EnumGetCoinDoubleFrom } from '../../../def/EnumGetCoinDoubleFrom.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { VideoParma } from '../../../def/VideoParma.ts';
import { ExtraRed } from '../../component/ExtraRed.ts';
import { fui_winGetCoinDoubleCommon } from '../../fui/game.ts';
import { type DoubleCoins, DoubleOffer } from '../shared/DoubleOffer.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import WindowBase from '../WindowBase.ts';

/**
 * Passed on so that callers can import the window and the sources for its `from` together.
 */
export { EnumGetCoinDoubleFrom };

interface CoinOffer extends DoubleCoins {
  from: EnumGetCoinDoubleFrom;
  /**
   * The extra packet (a feature's own red packet) that the video helps to fill. If this is set, the packet's progress bar
   * replaces the native ad.
   */
  showExtraRed?: ExtraRedType;
}

/** These codes tell the backend to which feature's red packet a watched video adds money. */
const FEATURE_CODE_BY_PACKET: Partial<Record<ExtraRedType, number>> = {
  [ExtraRedType.Zongmen]: VideoParma.Work,
  [ExtraRedType.Diewugui]: VideoParma.TurtleOther,
};

/**
 * Looked up with the `from` of the offer. A new source needs an entry here, or its video has no
 * report id.
 */
const REPORT_ID_BY_SOURCE = {
  [EnumGetCoinDoubleFrom.shake]: ReportDef.EVENT_Shake_Video,
  [EnumGetCoinDoubleFrom.timeCoin]: ReportDef.EVENT_TimeMoney_GetDoubleVideo,
  [EnumGetCoinDoubleFrom.judgeReward]: ReportDef.Event_judge_doubleGetRewardVideo,
  [EnumGetCoinDoubleFrom.work]: ReportDef.EVENT_WIFE_GETWORKAWARD_Double,
  [EnumGetCoinDoubleFrom.turtle]: ReportDef.EVENT_TURTLE_DOUBLEREWARD_VIDEO,
};

/**
 * Offers coins. The player takes them as they are, or watches a video to get twice as many. For a new level, use
 * `WinGetCoinDouble`.
 */
export default class WinGetCoinDoubleCommon extends WindowBase<CoinOffer> {
  declare contentPane: fui_winGetCoinDoubleCommon;
  override readonly announces = 'WinGetCoinDoubleCommon';
  private _offer!: DoubleOffer;
  private _extraRed?: ExtraRed;

  override onConstructor(): void {
    this.contentPane = fui_winGetCoinDoubleCommon.createInstance();
    this._offer = this.use(new DoubleOffer(this, this.contentPane));
  }

  override show(coins?: CoinOffer): void {
    super.show();
    if (!this.checkParamOrClose(coins, coins?.value, 'WinGetCoinDoubleCommon')) return;
    const { from, showExtraRed } = coins;
    if (from === EnumGetCoinDoubleFrom.timeCoin)
      QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
    // Compared with `undefined` instead of tested for truth, so that a packet type with the number
    // 0 would still count as set.
    const videoCode = showExtraRed === undefined ? undefined : FEATURE_CODE_BY_PACKET[showExtraRed];
    // A packet type without an entry in the code table gives no packet. The offer then has no
    // `videoEnd`, and the bar is drawn empty.
    const packet = videoCode ? ExtraPacket.of(showExtraRed) : undefined;
    this._offer.present(coins, {
      videoId: REPORT_ID_BY_SOURCE[from],
      videoEnd: videoCode ? packet?.videoEnd(videoCode) : undefined,
      onChoice: isVideo => reportChoiceAndGivePart(from, isVideo),
    });

    // Page 1 belongs to the packet's bar and page 0 to the native ad. It is set at each valid
    // opening, because the previous offer may have used the other page.
    this.contentPane.c2.selectedIndex = showExtraRed === undefined ? 0 : 1;
    if (showExtraRed === undefined) showNativeAd(this.contentPane.g_All);
    else this._showExtraRed(showExtraRed, packet);
  }

  private _showExtraRed(kind: ExtraRedType, packet?: ExtraPacket): void {
    // An ad left from an earlier window or opening would otherwise compete with the bar, which
    // takes the ad's place.
    qj_common.platform.hideExpressAd();
    // The bar is created once and then reused, so `kind` counts here only the first time. The
    // assignment to `showType` below moves it to the packet of the current offer.
    this._extraRed ??= ExtraRed.create(this.contentPane.extraRed, kind);
    const bar = this._extraRed;
    bar.showType = kind;
    if (packet) bar.show(packet);
    else bar.updateProgress(0, GameDef.ExtraRedMax);
    packet?.refresh(() => {
      // The answer can arrive after the dialog was opened again for another packet. If the bar has
      // moved from `Zongmen` to `Diewugui` meanwhile, the late `Zongmen` answer must not overwrite
      // it.
      if (bar.showType === kind) bar.show(packet);
    });
  }
}

/**
 * Only two sources do something here. A shake reports both choices and gives a part either way,
 * with a different origin for the video. Work reports only the plain choice.
 */
function reportChoiceAndGivePart(from: EnumGetCoinDoubleFrom, isVideo: boolean): void {
  if (from === EnumGetCoinDoubleFrom.shake) {
    qj_common.tovik.reportEvent(ReportDef.EVENT_Shake_GetReward_Mode, isVideo ? '2' : '1');
    ActiveMgr.Inst.getFiveBlessCarPart(isVideo ? ActiveFrom.ShakeVideo : ActiveFrom.Shake);
  } else if (from === EnumGetCoinDoubleFrom.work && !isVideo) {
    qj_common.tovik.reportEvent(ReportDef.EVENT_WIFE_GETWORKAWARD);
  }
}
