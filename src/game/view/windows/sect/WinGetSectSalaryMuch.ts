/*
 * Works out the salary at opening and pays it at the player's choice. `show` turns the post's
 * salary entry into a kind and a base amount, and stores these with the callback and the function
 * that marks the salary as taken. Each button leads to `_pay` with its own factor, either directly
 * or after a video. `_pay` credits nothing itself: it opens the coin or money dialog, which adds
 * the value when it opens.
 */
import { qj_common } from '../../../../com/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { onlyOnSameDay } from '../../../control/game/save/access.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { VideoParma } from '../../../def/VideoParma.ts';
import { yuanText } from '../../component/wording.ts';
import { fui_winGetSectSalaryMuch } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import WinHasGetRedBag from '../reward/WinHasGetRedBag.ts';
import { Attention } from '../shared/Attention.ts';
import { ExtraPacketBar } from '../shared/ExtraPacketBar.ts';
import WindowBase from '../WindowBase.ts';

interface SalaryOffer {
  /** Called when the player has taken the salary. */
  callBack?: () => void;
}

/**
 * Both factors apply to the base amount: 600 coins become 6000, and 1.5 yuan become 3.
 */
const VIDEO_COIN_FACTOR = 10;
const VIDEO_MONEY_FACTOR = 2;

/** The daily salary. The player's post decides whether it is paid in coins or money. A video multiplies it. */
export default class WinGetSectSalaryMuch extends WindowBase<SalaryOffer> {
  declare contentPane: fui_winGetSectSalaryMuch;
  private readonly _offer = this.use(new Offer());
  private _isCoins = true;
  private _amount = 0;
  private _callBack?: () => void;
  /**
   * Set by `show` before any button can lead to `_pay`.
   */
  private _markTaken!: () => void;

  override onConstructor(): void {
    this.contentPane = fui_winGetSectSalaryMuch.createInstance();
    this.use(new Attention(this.contentPane.btn_videoGet));
    this.use(new Attention(this.contentPane.btn_doubleGet));
    this.use(new ExtraPacketBar(this.contentPane.extraRed, SectMgr.Inst.extraPacket));
  }

  override onAllEvent(): void {
    const { btn_get, btn_videoGet, btn_doubleGet } = this.contentPane;
    // Factor 1 pays the base amount. Going through the same `_offer` as the videos lets it see
    // both ways of taking the salary.
    btn_get.onClick(() => this._offer.takeWithoutVideo(() => this._pay(1)));
    btn_videoGet.onClick(() => this._askForVideo(VIDEO_COIN_FACTOR));
    btn_doubleGet.onClick(() => this._askForVideo(VIDEO_MONEY_FACTOR));
  }

  override show(offer?: SalaryOffer): void {
    super.show();
    const post = SectMgr.Inst.getCurSectAdvancedConfig();
    // Without a post there is no salary to work out, so the dialog closes before any field
    // changes.
    if (!post) {
      this.hide();
      return;
    }
    // The first number is the kind, with 0 for coins and anything else for money. The second
    // multiplies the base of that kind: `[0, 3]` with a `gold_video` of 200 gives 600 coins.
    const [kind, multiple] = post.salary;
    const isCoins = kind === 0;
    this._callBack = offer?.callBack;
    // Wrapped at opening but called in `_pay`, so the day that counts is the one on which the
    // dialog opened.
    this._markTaken = onlyOnSameDay(() => SectMgr.Inst.setSect_isGetDailySalary(true));
    this._isCoins = isCoins;
    this._amount =
      multiple * (isCoins ? LevelMgr.Inst.config.gold_video : GameDataMgr.Inst.getCommonRedbagValue());
    this.contentPane.state.selectedIndex = isCoins ? 0 : 1;
    // Rounded down for display only; `_amount` keeps its fraction for the payment.
    this.contentPane.t_count.text = isCoins ? String(Math.floor(this._amount)) : yuanText(this._amount);
  }

  private _askForVideo(factor: number): void {
    this._offer.playVideo({
      id: ReportDef.EVENT_SECT_GETMUCHSALARY_VIDEO,
      watched: () => this._pay(factor),
      end: SectMgr.Inst.extraPacket.videoEnd(VideoParma.Work),
    });
  }

  private _pay(factor: number): void {
    const value = this._amount * factor;
    // The order matters: this dialog closes, the salary is marked as taken and the caller is told
    // before the reward dialog opens. A callback that looks at the salary therefore finds it
    // already marked.
    this.hide();
    this._markTaken();
    this._callBack?.();
    qj_common.tovik.reportEvent(ReportDef.EVENT_SECT_GET_DAILYSALARY, value, this._isCoins ? '1' : '2');
    if (this._isCoins) ViewMgr.Inst.showWindow(WinGetCoin, { value });
    else ViewMgr.Inst.showWindow(WinHasGetRedBag, { value, from: EnumRedBagChangeType.sect });
  }
}
