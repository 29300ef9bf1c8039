/*
 * Offers the coins of the last round again while a countdown runs. `show` starts the countdown
 * from the rest of the pause, and the countdown's callback updates the text and closes the window
 * when time runs out. A tap or the automatic start leads to a video, after which `_handOver`
 * closes the window, shows the coins and sends an event.
 */
import { qj_common } from '../../../../com/index.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { doubleForAdTap } from '../../../control/game/videos/adTap.ts';
import { Offer, STEP_NUMBERS } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_winWaitDouble } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import { Attention } from '../shared/Attention.ts';
import { adTapHintPage } from '../shared/adTapHintPage.ts';
import { Countdown } from '../shared/Countdown.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import WindowBase from '../WindowBase.ts';

interface RestingCoins {
  /** The time since the last round of free coins, in ms. */
  time: number;
  /**
   * May have a fraction. The window shows and pays the amount rounded down, so 12.7 becomes 12.
   */
  money: number;
}

export const FREE_COINS_REST_MS = 30_000;
/** With less time left, the countdown would show 0, so the window closes. */
const CLOSE_BELOW_MS = 500;

/** Opens in the pause between two rounds of free coins. For a video, pays the coins of the previous round once more. */
export default class WinWaitDouble extends WindowBase<RestingCoins> {
  declare contentPane: fui_winWaitDouble;
  private readonly _offer = this.use(new Offer());
  private readonly _countdown = this.use(new Countdown(left => this._showTimeLeftToDouble(left)));
  private _coins = 0;

  override onConstructor(): void {
    this.contentPane = fui_winWaitDouble.createInstance();
    this.use(new Attention(this.contentPane.btn_doubleGet));
  }

  override onAllEvent(): void {
    this.contentPane.btn_doubleGet.onClick(this._askForVideo, this);
    this.contentPane.btn_close.onClick(this.hide, this);
  }

  override show({ time, money }: RestingCoins): void {
    super.show();
    showNativeAd(this.contentPane.g_All);
    // If 12,000 ms have passed, 18,000 remain and the text shows 18. If 29,600 have passed, only
    // 400 remain, which is under the limit, so the callback hides the window.
    this._countdown.from(FREE_COINS_REST_MS - time);
    // The countdown's callback may already have hidden the window. Going on would then start an
    // interstitial or a video for an offer that has ended.
    if (this.isHide) return;
    this._coins = Math.floor(money);
    this.contentPane.t_money.text = this._coins;
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
    this.contentPane.c1.selectedIndex = adTapHintPage();
    QJCommonMgr.Inst.playGetCoinMisleadVideo();
    this._offer.autoplayVideoWhenDue(() => this._askForVideo());
  }

  private _showTimeLeftToDouble(leftMs: number): void {
    this.contentPane.t_count.text = `奖励加倍倒计时: ${Math.round(leftMs / 1000)}`;
    // The limit matches the rounding above: 500 ms still rounds to 1, while 499 rounds to 0.
    if (leftMs < CLOSE_BELOW_MS) this.hide();
  }

  private _askForVideo(): void {
    const id = ReportDef.EVENT_FreeMoney_Double_Video;
    this._offer.playVideo({
      id,
      isSilent: true,
      watched: isClickAd => this._handOver(isClickAd),
      report(step) {
        // Reports each step except `asked` under the same id as the video, with the step's number
        // as the value.
        if (step !== 'asked') qj_common.tovik.reportEvent(id, STEP_NUMBERS[step]);
      },
    });
  }

  private _handOver(isClickAd: boolean): void {
    const value = doubleForAdTap(this._coins, isClickAd);
    this.hide();
    ViewMgr.Inst.showWindow(WinGetCoin, { value, isVideo: true, isClickAd });
    EventMgr.Inst.SendEvent(EventDef.GAME_GET_DOUBLE_FREEMONEY);
  }
}
