import { qj_common, TimeUtils } from '../../../../com/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { statusOfOffer } from '../../../control/game/cashOut/withdrawalStatus.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { NewCashOutMgr } from '../../../control/game/NewCashOutMgr.ts';
import { roundToCents } from '../../../control/game/save/money.ts';
import { Offer, STEP_NUMBERS, type VideoStep } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { NewCashOut_RegistTyp } from '../../../def/NewCashOut_RegistTyp.ts';
import { NewCashOutState } from '../../../def/NewCashOutState.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import type { NewCashOutRow } from '../../../model/confvo/moneyRows.ts';
import { Notice } from '../../component/Notice.ts';
import { paidText } from '../../component/wording.ts';
import { fui_newCashMainOne, type fui_newCashOne, type fui_newCashTwo } from '../../fui/game.ts';
import { RowAttention } from '../payout/RowAttention.ts';
import { Countdown } from '../shared/Countdown.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import {
  balanceText,
  DayScroll,
  firstDrawDayText,
  inOrange,
  missingText,
  offerDaysText,
  withdrawFromBalance,
} from './DayScroll.ts';
import WinNewCashOutInfo from './WinNewCashOutInfo.ts';
import WinNewCashOutSecondDay from './WinNewCashOutSecondDay.ts';

export { NewCashOut_RegistTyp, NewCashOutState };

/**
 * The states of an offered withdrawal, in the order in which the offers are listed. "short" means that the balance is too low.
 */
const OFFER_PAGES = ['ready', 'short', 'videos', 'drawn'] as const;
type OfferPage = (typeof OFFER_PAGES)[number];

export interface NewCashOutData {
  config: NewCashOutRow;
  page: OfferPage;
}

const SECOND_DAY_YUAN_TEXT = '18.8';

const videosMissing = (row: NewCashOutRow) =>
  row.video - GameMgr.Inst.cashServerMessage.RegisterUserVideoCount;
const click = () => qj_common.sound.playSound(SoundDef.CLICK);

/** Lists the withdrawals of a new player's first day, which are unlocked by videos, and previews those of the next day. */
export default class WinNewCashOutFirstDay extends WindowBase {
  declare contentPane: fui_newCashMainOne;
  private readonly _offer = this.use(new Offer());
  private readonly _attention = this.use(new RowAttention());
  private readonly _countdown = this.use(
    new Countdown(left => {
      this.contentPane.countDown.text = TimeUtils.getTimeHHMMSS0(left);
    }),
  );
  private readonly _today = ConfigMgr.Inst.GetNewCashOutConfigList_FirstDay();
  private readonly _tomorrow = ConfigMgr.Inst.GetNewCashOutConfigList_SecondDay();
  private _offers: NewCashOutData[] = [];

  override onConstructor(): void {
    const pane = fui_newCashMainOne.createInstance();
    const sum = roundToCents(this._today.reduce((total, { money }) => total + money, 0));
    this.contentPane = pane;
    pane.moneyNum.text = pane.moneyNum2.text = SECOND_DAY_YUAN_TEXT;
    if (sum) pane.moneyNum1.text = sum;
    pane.c2.selectedPage = this._today.length === 1 ? 'one' : 'several';
    pane.first_list.itemRenderer = (index, item) => this._renderOffer(this._offers[index], item);
    for (const list of [pane.second_list, pane.second_list_1])
      list.itemRenderer = (index, item) => this._renderPreview(this._tomorrow[index], item);
    this.use(new DayScroll(pane));
    this.use(new WhileOpen(this))
      .on(EventDef.UI_NEWCASHOUT_UPDATE, this._onUpdate)
      .on(EventDef.GAME_REDBAGCHANGE, this._refresh)
      .on(EventDef.GAME_NEXTDAY, this._moveToSecondDayIfDue);
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
    this.contentPane.btn_rule.onClick(() => {
      click();
      ViewMgr.Inst.showWindow(WinNewCashOutInfo);
    });
  }

  override show(): void {
    super.show();
    if (this._moveToSecondDayIfDue()) return;
    NewCashOutMgr.Inst.checkUnansweredWithdrawals();
    this._countdown.until(NewCashOutMgr.Inst.firstDayDeadline);
    this._refresh();
  }

  private _moveToSecondDayIfDue(): boolean {
    const isOver = NewCashOutMgr.Inst.getNewCashOutState() === NewCashOutState.Second;
    if (isOver) {
      this.hide();
      ViewMgr.Inst.showWindow(WinNewCashOutSecondDay);
    }
    return isOver;
  }

  private _onUpdate(): void {
    this._refresh();
    EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUTENTER);
  }

  private _refresh(): void {
    const pane = this.contentPane;
    const drawn = GameMgr.Inst.data.newCashOutList;
    this._offers = this._today
      .map(config => ({ config, page: drawn.includes(config.id) ? 'drawn' : pageOf(config) }))
      .sort((a, b) => OFFER_PAGES.indexOf(a.page) - OFFER_PAGES.indexOf(b.page));
    pane.balance.text = balanceText();
    pane.nextLead.text = `${firstDrawDayText()}起可提现`;
    pane.terms.text = `${firstDrawDayText()}起分多次提现，<br/>每次需看视频，间隔4至24小时`;
    pane.done.text = `${firstDrawDayText()}再来，还有更多`;
    if (this._today.length === 0) pane.c1.selectedPage = 'none';
    else pane.c1.selectedPage = drawn.length >= this._today.length ? 'drawn' : 'open';
    pane.lead.text = offerDaysText() + (pane.c1.selectedPage === 'drawn' ? '已提完' : '共可提现');
    pane.first_list.numItems = this._offers.length;
    pane.second_list.numItems = pane.second_list_1.numItems = this._tomorrow.length;
  }

  private _renderOffer({ config, page }: NewCashOutData, item: fui_newCashOne): void {
    item.c1.selectedPage = page;
    item.videoCountLabel.text = missingText(statusOfOffer(config), inOrange, '可立即提现');
    item.btn_cashout.c1.selectedPage = page === 'short' ? 'waiting' : 'ready';
    this._attention.highlight(item.btn_cashout, page === 'ready');
    this._bindRow(item, config, () =>
      GameMgr.Inst.cashOut(config, ({ id, money }) => withdrawFromBalance(id, money)),
    );
  }

  private _renderPreview(row: NewCashOutRow, item: fui_newCashTwo): void {
    const day = firstDrawDayText();
    item.c1.selectedPage = videosMissing(row) > 0 ? 'locked' : 'unlocked';
    item.videoCountLabel.text = `再看${inOrange(`${videosMissing(row)}次`)}视频`;
    item.met.text = `分多次提现，首笔${row.moneyArr[0]}元`;
    item.btn_cashout.title.text = `${day}再来`;
    this._bindRow(item, row, () => Notice.show(`${day}登录即可提现到微信`));
  }

  private _bindRow(item: fui_newCashOne | fui_newCashTwo, row: NewCashOutRow, withdraw: () => void): void {
    item.moneyNum.text = paidText(row.money);
    item.btn_goto.setClick(() => this._askForVideo(row));
    item.btn_cashout.setClick(() => {
      click();
      if (!this._moveToSecondDayIfDue()) withdraw();
    });
  }

  /** Plays a video. It pays nothing by itself, but counts toward the number of videos that each withdrawal requires. */
  private _askForVideo(row: NewCashOutRow): void {
    const id = ReportDef.EVENT_NEWPCASHOUT_FIRSTDAY_VIDEO;
    const report = (step: VideoStep) => qj_common.tovik.reportEvent(id, row.id, STEP_NUMBERS[step]);
    click();
    this._offer.playVideo({
      id,
      report,
      accepted: () => this._refresh(),
      isRepeatable: true,
      isSilent: true,
    });
  }
}

function pageOf(offer: NewCashOutRow): OfferPage {
  const [next] = statusOfOffer(offer).missing;
  if (!next) return 'ready';
  return next.need === 'videos' ? 'videos' : 'short';
}
