/*
 * Credits the reward while opening and runs the caller's callback while closing. `show` passes a
 * reward that meets the check to `_credit`, which fills the pane, adds the money and stores the
 * callback. `hide` takes the callback out again, so both share `_callBack`. The button goes
 * through `_close`, which adds a report and a sound before the same `hide`.
 */
import { qj_common } from '../../../../com/index.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { ActiveMgr } from '../../../control/game/ActiveMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { type Reward, removeOwed } from '../../../control/game/save/owed.ts';
import { ActiveFrom } from '../../../def/ActiveFrom.ts';
import type { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { yuanText } from '../../component/wording.ts';
import { fui_winHasGetRedBag } from '../../fui/game.ts';
import { adTapHintPage } from '../shared/adTapHintPage.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import WindowBase from '../WindowBase.ts';

interface MoneyReward extends Reward {
  /** In yuan. */
  value: number;
  from?: EnumRedBagChangeType;
  /** Called once, when the dialog closes. */
  callBack?: (() => void) | null;
  isVideo?: boolean;
  isClickAd?: boolean;
  /** Replaces the usual text under the amount. */
  decWords?: string;
}

/** Announces money. It is added to the balance as soon as this dialog opens. */
export default class WinHasGetRedBag extends WindowBase<MoneyReward> {
  declare contentPane: fui_winHasGetRedBag;
  override readonly announces = 'WinHasGetRedBag';
  private _usualWords = '';
  private _callBack: MoneyReward['callBack'];

  override onConstructor(): void {
    this.contentPane = fui_winHasGetRedBag.createInstance();
    // Read before any reward can replace the text, since `_credit` writes to the same field.
    this._usualWords = this.contentPane.t_descVideo_1.text;
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this._close, this);
  }

  override show(reward?: MoneyReward): void {
    super.show();
    showNativeAd(this.contentPane.g_All);
    removeOwed(reward);
    // A reward that fails the check never reaches `_credit`, so no money is added and no callback
    // is stored.
    if (this.checkParamOrClose(reward, reward?.value, 'WinHasGetRedBag')) this._credit(reward);
    ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.RedPackRain);
  }

  override hide(): void {
    const done = this._callBack;
    // Cleared before the callback runs. A second `hide` then finds nothing to call, and if the
    // callback opens this dialog again, the new callback isn't wiped.
    this._callBack = null;
    super.hide();
    done?.();
    // Sent after the callback and at every closing, with or without one.
    EventMgr.Inst.SendEvent(EventDef.FLY_REDBAG_INLOBBY);
  }

  private _credit({ value, from, callBack, isClickAd, decWords }: MoneyReward): void {
    const pane = this.contentPane;
    pane.t_number.text = yuanText(value);
    // The balance gets the value as passed in; `yuanText` shapes only the text. Calling `_credit`
    // twice would add the money twice.
    GameDataMgr.Inst.AddRedBag(value, from);
    this._callBack = callBack;
    QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.sure);
    pane.c1.selectedIndex = adTapHintPage(isClickAd);
    // An empty `decWords` also falls back to the usual words. Writing the field each time removes
    // a special text left by the previous reward.
    pane.t_descVideo_1.text = decWords || this._usualWords;
    pane.reveal.play();
  }

  private _close(): void {
    if (GameMgr.Inst.isNewUser) qj_common.tovik.reportEvent(ReportDef.GAME_NEWUSER_GET_MONEY);
    QJCommonMgr.Inst.playButton();
    this.hide();
  }
}
