import { qj_common } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import { plainName } from '../../../../../ui/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { EventMgr } from '../../../../control/event/EventMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import type { HaggleHelpData } from '../../../../def/HaggleHelpData.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { yuanText } from '../../../component/wording.ts';
import { fui_winHaggleFriend } from '../../../fui/game.ts';
import { showHead } from '../../shared/players.ts';
import WindowBase from '../../WindowBase.ts';
import WinPromotion from '../friends/WinPromotion.ts';
import WinHaggle from './WinHaggle.ts';

interface HelpNews {
  info: HaggleHelpData;
}

const PAUSE_BETWEEN_WINDOWS_MS = 200;

/** Tells the player by how much a friend has lowered the price of a bargain. */
export default class WinHaggleFriend extends WindowBase<HelpNews> {
  /** True while this window is open. Further price cuts by friends then wait in `haggleFriendArr`. */
  static isOpenFlag = false;

  declare contentPane: fui_winHaggleFriend;
  override showbanner = false;
  private _info?: HaggleHelpData;

  override onConstructor(): void {
    this.contentPane = fui_winHaggleFriend.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.n96.onClick(this._openShareMenu, this);
    this.contentPane.btn_cashout.onClick(this._openBargains, this);
    this.contentPane.btn_back.onClick(this._closeAndShowNext, this);
  }

  override show(news?: HelpNews): void {
    WinHaggleFriend.isOpenFlag = true;
    super.show();
    if (!news?.info) return;
    const pane = this.contentPane;
    const { id, name, money, headIcon, leftMoney } = news.info;
    this._info = news.info;
    pane.nameAndMoney.text = `${plainName(name)}帮你砍了<span color='#F7D347'>${yuanText(money)}</span>`;
    showHead(pane.headIcon, headIcon);
    if (!ConfigMgr.Inst.GetHaggleConfig(id)) return;
    pane.c1.selectedPage = leftMoney > 0 ? 'running' : 'reached';
    pane.n94.text =
      leftMoney > 0 ? `仅需再砍${yuanText(leftMoney)}即可获得现金奖励` : '砍价成功！可立即提现获得现金奖励';
  }

  /** Opens the window in which the player withdraws the prize. Further news wait until the next poll. */
  private _openBargains(): void {
    QJCommonMgr.Inst.playButton();
    this.hide();
    ViewMgr.Inst.showWindow(WinHaggle);
  }

  private _openShareMenu(): void {
    qj_common.sound.playSound(SoundDef.CLICK);
    ViewMgr.Inst.showWindow(WinPromotion, { haggle: this._info });
  }

  /**
   * Removes the shown price cut from the queue. Does so here and not in `_closeAndShowNext`, because a change of scene also
   * closes the window.
   */
  override hide(): void {
    super.hide();
    if (!WinHaggleFriend.isOpenFlag) return;
    WinHaggleFriend.isOpenFlag = false;
    this._info = undefined;
    GameMgr.Inst.haggleFriendArr.shift();
  }

  private _closeAndShowNext(): void {
    this.hide();
    QJCommonMgr.Inst.playButton();
    if (GameMgr.Inst.haggleFriendArr.length) timers.once(PAUSE_BETWEEN_WINDOWS_MS, this._showNext, this);
    else EventMgr.Inst.SendEvent(EventDef.UI_HAGGLE_LIST);
  }

  private _showNext(): void {
    const [info] = GameMgr.Inst.haggleFriendArr;
    if (info) ViewMgr.Inst.showWindow(WinHaggleFriend, { info });
  }
}
