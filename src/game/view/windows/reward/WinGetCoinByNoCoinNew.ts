/*
 * Shows an amount of coins and pays it through a video. `show` checks the amount and keeps it for
 * the video button, whose callback closes the dialog and plays the coin sound. The checkbox page
 * is the only record of "not again today": a click flips it, and `hide` reads it on the way out,
 * whatever caused the closing.
 */
import { qj_common } from '../../../../com/index.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_winGetCoinByNoCoinNew } from '../../fui/game.ts';
import { Attention } from '../shared/Attention.ts';
import { playNoCoinVideo } from '../shared/noCoinVideo.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import WindowBase from '../WindowBase.ts';

interface VideoCoins {
  value: number;
}

/** The states of the checkbox "not again today". */
const TICKED_PAGE = 0;
const UNTICKED_PAGE = 1;

/** Offers coins for a video when the player can't afford the next level. */
export default class WinGetCoinByNoCoinNew extends WindowBase<VideoCoins> {
  declare contentPane: fui_winGetCoinByNoCoinNew;
  private readonly _offer = this.use(new Offer());
  private _value = 0;

  override onConstructor(): void {
    this.contentPane = fui_winGetCoinByNoCoinNew.createInstance();
    this.use(new Attention(this.contentPane.btn_videoGet));
  }

  override onAllEvent(): void {
    this.contentPane.btn_videoGet.onClick(this._askForVideo, this);
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.g_isShow.onClick(this._toggleNotAgainToday, this);
  }

  override show(coins?: VideoCoins): void {
    super.show();
    const pane = this.contentPane;
    showNativeAd(pane.g_All);
    qj_common.tovik.reportEvent(ReportDef.EVENT_LevelUp_NoCoin);
    if (!this.checkParamOrClose(coins, coins?.value, 'WinGetCoinByNoCoinNew')) return;
    // Kept with its fraction for the video; only the text is rounded down. 1250.8 is shown as
    // 1250, but 1250.8 goes to `playNoCoinVideo`.
    this._value = coins.value;
    pane.t_count.text = Math.floor(coins.value);
    // Each valid offer starts ticked, so a player who closes the dialog without touching the
    // checkbox has chosen not to see it again today.
    pane.c1.selectedIndex = TICKED_PAGE;
    QJCommonMgr.Inst.playGetCoinMisleadVideo();
  }

  override hide(): void {
    super.hide();
    if (this.contentPane.c1.selectedIndex !== TICKED_PAGE) return;
    // Saved before the event goes out, so that a listener that reads the setting finds the new
    // value.
    GameDataMgr.Inst.setDailyIsShowNoCoinWin(false);
    EventMgr.Inst.SendEvent(EventDef.GAME_DAILY_IS_SHOW_NOCOIN_WIN);
  }

  private _toggleNotAgainToday(): void {
    const { c1 } = this.contentPane;
    c1.selectedIndex = c1.selectedIndex === TICKED_PAGE ? UNTICKED_PAGE : TICKED_PAGE;
  }

  private _askForVideo(): void {
    playNoCoinVideo(this._offer, ReportDef.EVENT_LevelUp_NoCoin_Video, this._value, () => {
      this.hide();
      this.playGetCoinSound();
    });
  }
}
