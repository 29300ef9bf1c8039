/*
 * Lists the news and, if there is a gift, lets the player take it. `show` decides between the two
 * pages and keeps the gift in `_gift`. `_take` then opens the window for coins or money and marks
 * the news as read.
 */
import { NoticeMgr } from '../../../control/game/NoticeMgr.ts';
import type { NoticeReward } from '../../../control/game/shared/switchboard.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { yuanText } from '../../component/wording.ts';
import { fui_winNotice } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import WinHasGetRedBag from '../reward/WinHasGetRedBag.ts';
import WindowBase from '../WindowBase.ts';

const COIN_GIFT_TYPE = 1;

/** News from the developers. It can come with a gift, which each player gets once. */
export default class WinNotice extends WindowBase {
  declare contentPane: fui_winNotice;
  private _gift?: NoticeReward;

  override onConstructor(): void {
    this.contentPane = fui_winNotice.createInstance();
    const { list } = this.contentPane;
    // A virtual list reuses its rows, so the renderer must set both the text and the height each
    // time. The height follows the text, since notices differ in length.
    list.setVirtual();
    list.itemRenderer = (index, line) => {
      line.label_text.text = NoticeMgr.Inst.notices[index];
      line.height = line.label_text.height;
    };
  }

  override onAllEvent(): void {
    this.contentPane.btn_get.onClick(this._take, this);
    this.contentPane.btn_sure.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    const pane = this.contentPane;
    const { notices, reward, hasReward } = NoticeMgr.Inst;
    // A reward with a value of 0 counts as no gift, so the plain page is shown.
    this._gift = hasReward && reward?.value ? reward : undefined;
    pane.c1.selectedPage = this._gift ? 'gift' : 'plain';
    if (this._gift) {
      const { type, value } = this._gift;
      // Any type other than 1 is treated as money in yuan, both here and in `_take`.
      pane.rewardType.selectedPage = type === COIN_GIFT_TYPE ? 'coins' : 'money';
      pane.t_num.text = type === COIN_GIFT_TYPE ? `+${value}` : `+${yuanText(value)}`;
    }
    pane.list.numItems = notices.length;
    // `getReward` only marks the news as read. If there is a gift, `_take` calls it later.
    if (!this._gift) NoticeMgr.Inst.getReward();
  }

  private _take(): void {
    if (!this._gift) return;
    const { type, value } = this._gift;
    // Cleared before anything is opened, so a second tap finds no gift and can't pay twice.
    this._gift = undefined;
    if (type === COIN_GIFT_TYPE) ViewMgr.Inst.showWindow(WinGetCoin, { value });
    else ViewMgr.Inst.showWindow(WinHasGetRedBag, { value, from: EnumRedBagChangeType.notice });
    NoticeMgr.Inst.getReward();
    this.hide();
  }
}
