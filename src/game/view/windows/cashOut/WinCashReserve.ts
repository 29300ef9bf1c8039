import { MathUtils, qj_common } from '../../../../com/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winCashReserve } from '../../fui/game.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import WinCash from './WinCash.ts';

enum Page {
  open,
  reserved,
  due,
}

// biome-ignore format: yuan and percent
const SHOWN_CHANCES = [[10, 5], [5, 10], [3, 15], [2, 20], [1, 30], [0.5, 20]];
/** The number of participants that the window shows is invented. It grows with every minute after `since`. */
const SHOWN_PARTICIPANTS = { since: 1_593_273_600_000, atFirst: 1_254_921, aMinute: 97 };

/** Lets the player reserve a withdrawal on the account's first day, and collect it on the second. */
export default class WinCashReserve extends WindowBase {
  declare contentPane: fui_winCashReserve;

  override onConstructor(): void {
    this.contentPane = fui_winCashReserve.createInstance();
    const { list } = this.contentPane;
    list.itemRenderer = (index, item) => {
      const [yuan, chance] = SHOWN_CHANCES[index];
      item.txt_money.text = `${yuan}元`;
      item.txt_prob.text = `${chance}%`;
    };
    list.numItems = SHOWN_CHANCES.length;
    this.use(new WhileOpen(this))
      .on(EventDef.GAME_NEXTDAY, this._showPageOfDay)
      .on(EventDef.GAME_AWAKE, this._showPageOfDay);
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.btn_cashReserve.onClick(this._onButton, this);
  }

  override show(): void {
    super.show();
    this._showPageOfDay();
    qj_common.tovik.reportEvent(ReportDef.Event_CashReserve_Open, GameMgr.Inst.getDayByCreatTime());
  }

  private _showPageOfDay(): void {
    const pane = this.contentPane;
    const day = GameMgr.Inst.getDayByCreatTime();
    const isReserved = GameDataMgr.Inst.getCashReserveState() === 1;
    const page = isReserved ? pageOfReservation(day) : Page.open;
    pane.state.selectedIndex = pane.btn_cashReserve.state.selectedIndex = page;
    this._updateAddPeople();
  }

  private _updateAddPeople(): void {
    const minutes = Math.max(1, Math.floor((QJCommonMgr.Inst.nowTime - SHOWN_PARTICIPANTS.since) / 60_000));
    this.contentPane.t_addPeopleNum.text =
      SHOWN_PARTICIPANTS.atFirst + SHOWN_PARTICIPANTS.aMinute * minutes + MathUtils.randomBetween_Int(10, 90);
  }

  private _onButton(): void {
    const page: Page = this.contentPane.state.selectedIndex;
    this.hide();
    QJCommonMgr.Inst.playButton();
    if (page === Page.due) {
      qj_common.tovik.reportEvent(ReportDef.Event_CashReserve_ClickCashBtn);
      ViewMgr.Inst.showWindow(WinCash);
      return;
    }
    Notice.show('已预约');
    if (page === Page.reserved) return;
    GameDataMgr.Inst.setCashReserveState(1);
    qj_common.tovik.reportEvent(ReportDef.Event_CashReserve_ReserveSuccess);
  }
}

/** Returns the page for a player with a reservation. `day` is the age of the account: the reservation ends after day 2. */
function pageOfReservation(day: number): Page {
  if (day === 1) return Page.reserved;
  return day === 2 ? Page.due : Page.open;
}
