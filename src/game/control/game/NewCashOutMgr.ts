import { qj_common } from '../../../com/index.ts';
import { timers } from '../../../engine/index.ts';
import { EventDef } from '../../def/EventDef.ts';
import { GameDef } from '../../def/GameDef.ts';
import { NewCashOut_RegistTyp } from '../../def/NewCashOut_RegistTyp.ts';
import { NewCashOutState } from '../../def/NewCashOutState.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import type { NewCashOutRow } from '../../model/confvo/moneyRows.ts';
import type { PendingRequest } from '../../model/datavo/entries.ts';
import { numberOf } from '../../model/datavo/numberOf.ts';
import { CSNewPlayerCashOutDataLoginNetVO, CSNewPlayerCashOutNetVO } from '../../model/netvo/cashOut.ts';
import { type Reply, testNumber } from '../../model/netvo/reply.ts';
import { Notice } from '../../view/component/Notice.ts';
import { ConfigMgr } from '../ConfigMgr.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { screens } from '../screens.ts';
import { ViewMgr } from '../ViewMgr.ts';
import { cashOutCounters } from './cashOut/CashOutCounters.ts';
import { type CashOutEntry, cashOutButtonContent } from './cashOut/cashOutButtonContent.ts';
import { FIRST_TIER } from './cashOut/cashTiers.ts';
import { countersRequest } from './cashOut/counters.ts';
import { refuseIfTooSoon } from './cashOut/TierWithdrawal.ts';
import { deductPayout } from './payout/debit.ts';
import { PendingRequests } from './payout/PendingRequests.ts';
import { refusalText, UNANSWERED_TEXT } from './payout/refusals.ts';
import { resendPayment, showPaidNotice } from './payout/requests.ts';
import { gameTime, record, upload } from './save/access.ts';
import { fetchReply } from './shared/fetchReply.ts';
import { RepeatedRequest } from './shared/RepeatedRequest.ts';
import { SingleRequest } from './shared/SingleRequest.ts';
import { backend } from './state/backend.ts';
import { switches } from './state/Switches.ts';

const LATER_TIER_IDS = [2, 3, 30, 31, 29];
const NEXT_DRAW_ID = 0;
const SECOND_MS = 1000;

/** The special withdrawals for new players. Those on the first day are called offers, and the later ones are called draws. */
export class NewCashOutMgr {
  private static _inst: NewCashOutMgr | undefined;

  static get Inst(): NewCashOutMgr {
    NewCashOutMgr._inst ??= new NewCashOutMgr();
    return NewCashOutMgr._inst;
  }

  private readonly _withdrawalRequest = new SingleRequest();
  private readonly _offers = new PendingRequests('offer', {
    send: ({ id }, ...outcome) => resendPayment(CSNewPlayerCashOutNetVO.creat(id), ...outcome),
    onSuccess: (offer, isInBackground) => this._bookWithdrawal(offer, isInBackground),
  });
  private readonly _draws = new PendingRequests('draw', {
    check: ({ id }, onOutcome, lost) =>
      this.requestNewPlayerCashOutDataLogin(index => onOutcome(testNumber(index, next => id < next)), lost),
    onSuccess: (draw, isInBackground) => this._bookWithdrawal(draw, isInBackground),
  });
  /**
   * The index of the last withdrawal that was paid after the first day. Another request with this index is marked as a
   * duplicate.
   */
  private _lastPaidDraw?: number;
  /**
   * Fetches the conditions for the next withdrawal. Sent after each withdrawal, and when the waiting time for the next one is
   * over.
   */
  private readonly _conditionsRequest = new RepeatedRequest(answered =>
    this.requestNewPlayerCashOutDataLogin(() => {
      answered();
      EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUT_UPDATEVIDEOCONDITION);
    }),
  );

  /** When the offers of the first day end: at midnight. Players who have registered in the evening get one more day. */
  get firstDayDeadline(): number {
    const { cashServerMessage, CreateTime = 0 } = backend;
    const grace = cashServerMessage.RegisterType === NewCashOut_RegistTyp.After_18 ? GameDef.ONEDAY : 0;
    return new Date(CreateTime).setHours(23, 59, 59, 0) + grace;
  }

  /** How many days are left until `firstDayDeadline`, when the next withdrawals become possible. 0 afterwards. */
  get daysUntilDraws(): number {
    return Math.max(0, Math.ceil((this.firstDayDeadline - qj_common.servertime.now) / GameDef.ONEDAY));
  }

  getNewCashOutState(): NewCashOutState {
    const { RegisterType } = backend.cashServerMessage;
    if (RegisterType === NewCashOut_RegistTyp.Old || !switches.newCashOutOpenFlag)
      return NewCashOutState.MainCashOut;
    if (this.firstDayDeadline > qj_common.servertime.now) return NewCashOutState.First;
    return this.getNewCashOutDataForSecondDay_Small() ? NewCashOutState.Second : NewCashOutState.MainCashOut;
  }

  /** Whether the player has made all special withdrawals that new players get after their first day. */
  get areSecondDayDrawsDone(): boolean {
    return this.getNewCashOutState() >= NewCashOutState.Second && !this.getNewCashOutDataForSecondDay_Small();
  }

  getNewCashOutDataForFirstDay(): NewCashOutRow | undefined {
    const rows = ConfigMgr.Inst.GetNewCashOutConfigList_FirstDay();
    return rows.find(row => !record().newCashOutList.includes(row.id));
  }

  getNewCashOutDataForSecondDay(): NewCashOutRow | undefined {
    const watched = backend.cashServerMessage.RegisterUserVideoCount;
    const rows = ConfigMgr.Inst.GetNewCashOutConfigList_SecondDay();
    return rows.find(row => row.video > watched) ?? rows.at(-1);
  }

  /** Returns the table row that lists the sums of all withdrawals after the first day. `_count` has no effect. */
  getNewCashOutDataForSecondDayByVideoCount(_count?: number): NewCashOutRow | undefined {
    return ConfigMgr.Inst.GetNewCashOutConfigList_SecondDay().at(-1);
  }

  /**
   * Returns the sum of the next withdrawal after the first day, and how many videos it needs. Returns undefined after the last
   * one.
   */
  getNewCashOutDataForSecondDay_Small(): { money: number; video: number } | undefined {
    const money =
      this.getNewCashOutDataForSecondDayByVideoCount()?.moneyArr[record().newCashOutSecondDayIndex];
    if (money === undefined) return undefined;
    return { money, video: backend.cashServerMessage.RegisterUserVideoCountLimit };
  }

  /** Starts the countdown to the next withdrawal. `lastTime` is the time of the previous withdrawal. */
  setRegisterUserCashCountDown(lastTime?: number): void {
    const { serverdata, cashServerMessage: counters } = backend;
    const row = this.getNewCashOutDataForSecondDayByVideoCount();
    const hours = row?.awardInterval[record().newCashOutSecondDayIndex];
    const interval = hours === undefined ? GameDef.HOURS_12 : hours * GameDef.ONEHOUR;
    const remaining = lastTime === undefined ? 0 : lastTime + interval - qj_common.servertime.now;
    serverdata.RegisterUserCashLastTime = lastTime;
    counters.RegisterUserCashCountDown = Math.max(0, remaining);
    if (remaining > 0) timers.loop(SECOND_MS, this._onWaitTick, this);
  }

  private _onWaitTick(): void {
    // Calculate the time left from the clock, because this timer doesn't run while the game is in the background.
    this.setRegisterUserCashCountDown(backend.serverdata.RegisterUserCashLastTime);
    if (backend.cashServerMessage.RegisterUserCashCountDown === 0) {
      timers.clear(this._onWaitTick, this);
      this._conditionsRequest.send();
    }
    EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUT_COUNTDOWN);
  }

  /** Fetches the conditions for the next withdrawal. `callback` runs after every readable reply, even after a refusal. */
  requestNewPlayerCashOutDataLogin(callback?: (nextDraw?: number) => void, lost?: () => void): void {
    const read = (reply: Reply) => {
      this._updateCounters(reply);
      EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUT_UPDATE);
      callback?.(numberOf(reply.RegisterUserCashIndex));
    };
    fetchReply(CSNewPlayerCashOutDataLoginNetVO.creat(), read, lost);
  }

  /**
   * Requests one of the special withdrawals for new players. `id` is 0 for all withdrawals after the first day. The caller must
   * have checked the conditions.
   */
  requestNewCashOut(id: number, money: number): void {
    if (refuseIfTooSoon(record().newCashOutRequestTime)) return;
    record().newCashOutRequestTime = gameTime();
    const failed = (toast: string) => {
      Notice.show(toast);
      this._conditionsRequest.send();
    };
    const ledger = id === NEXT_DRAW_ID ? this._draws : this._offers;
    const next = record().newCashOutSecondDayIndex;
    const draw: PendingRequest =
      id === NEXT_DRAW_ID
        ? { kind: 'draw', id: next, yuan: money, isDouble: next === this._lastPaidDraw }
        : { kind: 'offer', id, yuan: money };
    ledger.requestPayment(this._withdrawalRequest, CSNewPlayerCashOutNetVO.creat(id), draw, {
      paid: () => {
        ViewMgr.Inst.showWindow(screens.WinGetCashSuccess);
        this._conditionsRequest.sendUntil(
          () => draw.kind === 'offer' || record().newCashOutSecondDayIndex > draw.id,
        );
      },
      refused: error => failed(refusalText(error)),
      unreadable: () => failed(UNANSWERED_TEXT),
      lost: () => failed(UNANSWERED_TEXT),
    });
  }

  /** Finds out which first-day withdrawals were paid although no reply came. */
  checkUnansweredWithdrawals(): void {
    this._offers.checkAll();
  }

  /**
   * Returns the next sum in the cash-out center that the player hasn't withdrawn yet. Returns undefined if there is none left.
   */
  checkMainCashOut(): CashOutEntry | undefined {
    const tiers = this.areSecondDayDrawsDone ? LATER_TIER_IDS : [FIRST_TIER, ...LATER_TIER_IDS];
    const rows = tiers.map(id => ConfigMgr.Inst.GetCashOutConfigByID(id));
    // If the table lacks one of the sums, return undefined instead of a later sum.
    const row = rows.find(tier => !tier || cashOutCounters.checkCanGot(tier));
    return row ? cashOutButtonContent(row) : undefined;
  }

  private _updateCounters(reply: Reply): void {
    const { serverdata, cashServerMessage: counters } = backend;
    // Update the stored login reply as well, because the counters are sometimes filled from it again.
    for (const name of ['RegisterType', 'RegisterUserVideoCount'] as const) {
      const value = numberOf(reply[name]);
      if (value !== undefined) serverdata[name] = counters[name] = value;
    }
    // Set the index of the next withdrawal first, because it decides how long the countdown is.
    const index = numberOf(reply.RegisterUserCashIndex);
    if (index !== undefined) record().newCashOutSecondDayIndex = index;
    const lastTime = numberOf(reply.RegisterUserCashLastTime);
    if (lastTime !== undefined) this.setRegisterUserCashCountDown(lastTime);
    for (const name of ['RegisterUserSplitVideoCount', 'RegisterUserVideoCountLimit'] as const)
      counters[name] = numberOf(reply[name]) ?? counters[name];
  }

  private _bookWithdrawal(draw: PendingRequest, isInBackground: boolean): void {
    if (draw.kind === 'draw') {
      this._lastPaidDraw = draw.id;
      this._markFirstTierIfPaid(draw.yuan);
    } else this._markOfferWithdrawn(draw.id, draw.yuan);
    // This call updates the open windows, so the withdrawal must already be marked as made.
    deductPayout(draw.yuan);
    upload();
    countersRequest.send();
    if (isInBackground) showPaidNotice(draw);
  }

  private _markOfferWithdrawn(id: number, money: number): void {
    record().newCashOutList.push(id);
    qj_common.tovik.reportEvent(ReportDef.EVENT_NEWPCASHOUT_FIRSTDAY_CASHOUT, id, money);
  }

  private _markFirstTierIfPaid(money: number): void {
    const total = this.getNewCashOutDataForSecondDayByVideoCount()?.money ?? 0;
    qj_common.tovik.reportEvent(ReportDef.EVENT_NEWPCASHOUT_SECONDDAY_CASHOUT, total, money);
    if (ConfigMgr.Inst.GetCashOutConfigByID(FIRST_TIER)?.money !== money) return;
    const data = record();
    data.cashlist ??= [];
    data.cashlist.push(FIRST_TIER);
  }
}
