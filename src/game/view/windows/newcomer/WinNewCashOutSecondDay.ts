import { qj_common, TimeUtils } from '../../../../com/index.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { statusOfDraw } from '../../../control/game/cashOut/withdrawalStatus.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { NewCashOutMgr } from '../../../control/game/NewCashOutMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import { Notice } from '../../component/Notice.ts';
import { paidText } from '../../component/wording.ts';
import { fui_newCashMainTwo, type fui_newCashThree } from '../../fui/game.ts';
import { RowAttention } from '../payout/RowAttention.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { balanceText, DayScroll, inOrange, missingText, withdrawFromBalance } from './DayScroll.ts';

/** The state of one of the small withdrawals for new players. The number selects the look of the withdrawal's row. */
enum DrawPage {
  ready,
  waiting,
  later,
  drawn,
  needsVideos,
  short,
}

export interface NewCashOutSecondDayData {
  money: number;
  index: number;
}

/** Requests send 0 instead of a withdrawal's id, because the backend knows which withdrawal is next. */
const NEXT_DRAW_ID = 0;

const nextDrawIndex = () => GameMgr.Inst.data.newCashOutSecondDayIndex;
const msToNextDraw = () => GameMgr.Inst.cashServerMessage.RegisterUserCashCountDown;

/** Lists the small withdrawals that new players can make after their first day. Each requires some time and videos. */
export default class WinNewCashOutSecondDay extends WindowBase {
  declare contentPane: fui_newCashMainTwo;
  private readonly _attention = this.use(new RowAttention());
  private readonly _row = NewCashOutMgr.Inst.getNewCashOutDataForSecondDayByVideoCount();
  private _draws: NewCashOutSecondDayData[] = [];

  override onConstructor(): void {
    const pane = fui_newCashMainTwo.createInstance();
    this.contentPane = pane;
    pane.cash_list.setVirtual();
    pane.cash_list.itemRenderer = (index, item) => this._render(this._draws[index], item);
    this.use(new DayScroll(pane));
    this.use(new WhileOpen(this))
      .on(EventDef.UI_NEWCASHOUT_UPDATE, this._onUpdate)
      .on(EventDef.GAME_REDBAGCHANGE, this._refresh)
      .on(EventDef.UI_NEWCASHOUT_COUNTDOWN, this._refresh)
      .on(EventDef.UI_NEWCASHOUT_UPDATEVIDEOCONDITION, this._refresh);
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    this._refresh();
  }

  private _onUpdate(): void {
    this._refresh();
    EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUTENTER);
  }

  private _refresh(): void {
    const { money = 0, moneyArr = [], awardInterval = [] } = this._row ?? {};
    const draws = moneyArr.map((yuan, index) => ({ money: yuan, index }));
    const waits = awardInterval.filter(hours => hours > 0);
    const shortestWait = waits.length > 0 ? Math.min(...waits) : 0;
    this._draws = [...draws.slice(nextDrawIndex()), ...draws.slice(0, nextDrawIndex())];
    this.contentPane.moneyNum.text = money.toFixed(2);
    this.contentPane.balance.text = balanceText();
    this.contentPane.timeInterval.text = awardInterval[nextDrawIndex()] || shortestWait;
    this.contentPane.cash_list.numItems = draws.length;
  }

  private _render(draw: NewCashOutSecondDayData, item: fui_newCashThree): void {
    const page = stateOf(draw);
    const next = statusOfDraw();
    item.c1.selectedIndex = page;
    item.moneyNum.text = paidText(draw.money);
    item.countDownLabel.text = TimeUtils.getTimeHHMMSS0(msToNextDraw());
    item.videoLabel.text = next ? missingText(next, inOrange, '可提现') : '';
    item.btn_cashout.c1.selectedPage = page === DrawPage.ready ? 'ready' : 'waiting';
    this._attention.highlight(item.btn_cashout, page === DrawPage.ready);
    item.btn_cashout.setClick(() => {
      qj_common.sound.playSound(SoundDef.CLICK);
      GameMgr.Inst.cashOut(draw, withdraw);
    });
  }
}

function stateOf({ index }: NewCashOutSecondDayData): DrawPage {
  if (index !== nextDrawIndex()) return index < nextDrawIndex() ? DrawPage.drawn : DrawPage.later;
  const [next] = statusOfDraw()?.missing ?? [];
  if (!next) return DrawPage.ready;
  if (next.need === 'balance') return DrawPage.short;
  return next.need === 'videos' ? DrawPage.needsVideos : DrawPage.waiting;
}

function withdraw(draw: NewCashOutSecondDayData): void {
  const page = stateOf(draw);
  if (page === DrawPage.ready || page === DrawPage.short) withdrawFromBalance(NEXT_DRAW_ID, draw.money);
  else if (page === DrawPage.waiting) Notice.show(waitText());
  else if (page === DrawPage.needsVideos)
    Notice.show(missingText(statusOfDraw()!, words => words, '后可立即提现'));
  else Notice.show('提现上一档后可立即提现');
}

function waitText(): string {
  const time = TimeUtils.getTimeHHMMSS0(msToNextDraw());
  const status = statusOfDraw()!;
  if (status.missing.length === 1) return `${time}后可立即提现`;
  return `${time}后，${missingText(status, words => words, '可提现')}`;
}
