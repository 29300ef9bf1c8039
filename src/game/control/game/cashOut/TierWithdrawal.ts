import { isRecord, parseJson, qj_common } from '../../../../com/index.ts';
import { ConfigDef } from '../../../def/ConfigDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { CashOutRow, NewPlayerCashOutRow } from '../../../model/confvo/moneyRows.ts';
import type { PendingRequest } from '../../../model/datavo/entries.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSRedMoneyDrawNetVO } from '../../../model/netvo/cashOut.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { deductPayout } from '../payout/debit.ts';
import { PendingRequests } from '../payout/PendingRequests.ts';
import {
  EARLIER_FIRST_TEXT,
  LIMIT_REFUSAL_TEXTS,
  PAID_BEFORE_ERROR,
  UNANSWERED_TEXT,
} from '../payout/refusals.ts';
import { showPaidNotice } from '../payout/requests.ts';
import { gameTime, record, upload } from '../save/access.ts';
import { type Outcomes, SingleRequest } from '../shared/SingleRequest.ts';
import { backend } from '../state/backend.ts';
import { RecordOwner } from '../state/RecordOwner.ts';
import { cashOutLadder } from './CashOutLadder.ts';
import { LADDER_TIER, signInTerms } from './cashTiers.ts';
import { applyCounters, countersRequest, notifyCashOutScreens } from './counters.ts';
import { requestPlayerCounters } from './requestPlayerCounters.ts';
import { tierTerms } from './tierTerms.ts';
import { type Need, statusOfStep, statusOfTier } from './withdrawalStatus.ts';

/** A tier (one of the sums in the cash-out center) or a step of the ladder (small withdrawals for newer players). */
type Withdrawable = CashOutRow | NewPlayerCashOutRow;

const NEXT_REQUEST_AFTER_MS = 30_000;
const FAILED_TEXT = '提现失败，请重新尝试';
const UNREADABLE_TEXT = 'Json解析出错';
const TOO_FEW_SIGN_INS_ERROR = 2102;

/**
 * The statistics events for withdrawals. The second event of each pair is for a withdrawal whose sum the backend has doubled.
 */
const TIER_REPORT_IDS: Record<number, number[] | undefined> = {
  1: [ReportDef.EVENT_NewCash_Get1, ReportDef.EVENT_NewCash_GetDouble1],
  2: [ReportDef.EVENT_NewCash_Get2, ReportDef.EVENT_NewCash_GetDouble2],
  3: [ReportDef.EVENT_NewCash_Get3, ReportDef.EVENT_NewCash_GetDouble3],
  30: [ReportDef.EVENT_NewCash_Get4, ReportDef.EVENT_NewCash_GetDouble4],
  31: [ReportDef.EVENT_NewCash_Get5, ReportDef.EVENT_NewCash_GetDouble5],
};
const LADDER_STEP_REPORT_IDS: Record<number, number[] | undefined> = {
  1: [ReportDef.EVENT_NEWPLAYER_CASHOUT_1RMB, ReportDef.EVENT_NEWPLAYER_CASHOUT_1RMB_DOUBLE],
  2: [ReportDef.EVENT_NEWPLAYER_CASHOUT_2RMB, ReportDef.EVENT_NEWPLAYER_CASHOUT_2RMB_DOUBLE],
  3: [ReportDef.EVENT_NEWPLAYER_CASHOUT_3RMB, ReportDef.EVENT_NEWPLAYER_CASHOUT_3RMB_DOUBLE],
  4: [ReportDef.EVENT_NEWPLAYER_CASHOUT_4RMB, ReportDef.EVENT_NEWPLAYER_CASHOUT_4RMB_DOUBLE],
  5: [ReportDef.EVENT_NEWPLAYER_CASHOUT_6RMB, ReportDef.EVENT_NEWPLAYER_CASHOUT_6RMB_DOUBLE],
  6: [ReportDef.EVENT_NEWPLAYER_CASHOUT_8RMB, ReportDef.EVENT_NEWPLAYER_CASHOUT_8RMB_DOUBLE],
  7: [ReportDef.EVENT_NEWPLAYER_CASHOUT_10RMB, ReportDef.EVENT_NEWPLAYER_CASHOUT_10RMB_DOUBLE],
};

const withdrawalRequest = new SingleRequest();

const isStep = (row: Withdrawable): row is NewPlayerCashOutRow => 'serverID' in row;

const cashIdOf = (row: Withdrawable): number =>
  isStep(row) ? row.serverID : (tierTerms(row.id, backend.cashServerMessage)?.key ?? row.id);

const withdrawals = new PendingRequests('tier', {
  check: ({ id }, onOutcome, lost) =>
    requestPlayerCounters(reply => {
      const { CashOutCountNew: counts } = reply;
      applyCounters(reply);
      // `counts` contains how often each sum was paid, which is at most once. Sums that were never paid can be missing.
      onOutcome(counts === undefined ? undefined : isRecord(counts) && Boolean(numberOf(counts[id])));
    }, lost),
  onSuccess(withdrawal, isInBackground, { RedMoney: redMoney = '' }) {
    const tables = ConfigMgr.Inst;
    const rows = [
      ...(tables.GetConfigByName(ConfigDef.CashOut) ?? []),
      ...tables.GetNewPlayerCashOutConfigList(),
    ];
    const row = rows.find(candidate => cashIdOf(candidate) === withdrawal.id);
    deductPayout(withdrawal.yuan);
    if (row && isStep(row) && withdrawal.yuan > row.money) record().doubledSteps.push(row.id);
    if (row) markWithdrawn(row);
    reportWithdrawal(withdrawal, row, String(redMoney));
    countersRequest.sendUntil(() => Boolean(backend.cashServerMessage.CashOutCountNew[withdrawal.id]));
    if (!isInBackground) return;
    showPaidNotice(withdrawal);
    notifyCashOutScreens();
  },
});

/** If the last request is younger than `NEXT_REQUEST_AFTER_MS`, asks the player to wait and returns true. */
export function refuseIfTooSoon(requestTime: number): boolean {
  // `Math.abs`, because the player might have set the clock back.
  if (Math.abs(gameTime() - requestTime) >= NEXT_REQUEST_AFTER_MS) return false;
  Notice.show('已向服务器发送提现请求，请稍等片刻');
  return true;
}

/** Withdraws one of the sums in the cash-out center to the player's wallet. The backend decides whether it pays. */
export class TierWithdrawal {
  lastRequestTime = 0;

  send(row: Withdrawable, isDouble: boolean): void {
    this.lastRequestTime = gameTime();
    const id = cashIdOf(row);
    const yuan = row.money * (isDouble ? 2 : 1);
    // If the reply to an earlier request was lost, that request can have been for a different sum, such as the doubled one. Until
    // the backend confirms the new request, assume that it has paid the earlier sum.
    const earlier = withdrawals.pending.find(pending => pending.id === id);
    const withdrawal: PendingRequest = { kind: 'tier', id, yuan: earlier?.yuan ?? yuan };
    const outcomes: Outcomes = {
      beforeOutcome(error) {
        if (error === 0) withdrawal.yuan = yuan;
      },
      isReadable: ({ error, Draw: walletReply }) =>
        error !== 0 ||
        !walletReply ||
        typeof walletReply !== 'string' ||
        parseJson(walletReply) !== undefined,
      paid: () => this._showPaymentSuccess(withdrawal),
      refused: error => this._onRefused(row, isDouble, error),
      unreadable: text => {
        if (text) Notice.show(UNREADABLE_TEXT);
      },
      lost: UNANSWERED_TEXT,
    };
    withdrawals.requestPayment(
      withdrawalRequest,
      CSRedMoneyDrawNetVO.creat(id, isDouble),
      withdrawal,
      outcomes,
    );
  }

  private _showPaymentSuccess({ yuan }: PendingRequest): void {
    Notice.showNearTop(`提现成功+${yuan}元`);
    notifyCashOutScreens();
    ViewMgr.Inst.showWindow(screens.WinGetCashSuccess);
  }

  private _onRefused(row: Withdrawable, isDouble: boolean, error = Number.NaN): void {
    Notice.show(refusalTexts(row, isDouble)[error] ?? FAILED_TEXT);
    if (error === PAID_BEFORE_ERROR) markWithdrawn(row);
    else if (error === TOO_FEW_SIGN_INS_ERROR) signInTerms.needed = backend.cashServerMessage.SignInCount + 1;
    else return;
    notifyCashOutScreens();
  }
}

function reportWithdrawal({ yuan }: PendingRequest, row: Withdrawable | undefined, redMoney: string): void {
  const { tovik } = qj_common;
  const { isNewUser, level } = RecordOwner.Inst;
  if (isNewUser) tovik.reportEvent(ReportDef.GAME_NEWUSER_CLICK_CASH, level, redMoney);
  tovik.reportEvent(ReportDef.EVENT_Cash_GetCash, yuan, redMoney);
  if (!row) return;
  const isDouble = yuan > row.money;
  const id = (isStep(row) ? LADDER_STEP_REPORT_IDS : TIER_REPORT_IDS)[row.id]?.[Number(isDouble)];
  const how = isStep(row) ? String(isDouble ? 3 : cashOutLadder.checkCondition(row).state) : redMoney;
  if (id) tovik.reportEvent(id, yuan, how);
}

function markWithdrawn(row: Withdrawable): void {
  const data = record();
  const { newPlayerCashOutList: steps } = data;
  data.cashlist ??= [];
  if (isStep(row)) {
    if (!steps.includes(row.id)) steps.push(row.id);
    cashOutLadder.setNewPlayerCashOutByID(row.id, 1);
    const isClimbed = steps.length >= ConfigMgr.Inst.GetNewPlayerCashOutConfigList().length;
    if (isClimbed && !data.cashlist.includes(LADDER_TIER)) data.cashlist.push(LADDER_TIER);
  } else if (!data.cashlist.includes(row.id)) data.cashlist.push(row.id);
  upload();
}

function refusalTexts(row: Withdrawable, isDouble: boolean): Record<number, string | undefined> {
  const { conditions = [], doubled = [] } = (isStep(row) ? statusOfStep(row) : statusOfTier(row)) ?? {};
  const required = (need: Need, otherwise = 0) =>
    (isDouble ? doubled : conditions).find(condition => condition.need === need)?.required ?? otherwise;
  return {
    ...LIMIT_REFUSAL_TEXTS,
    1: '条件不满足',
    [PAID_BEFORE_ERROR]: '你已提现过此档位，无法重复提现',
    2000: '余额不足',
    2006: '次日登录，可立即提现到微信',
    2007: isDouble
      ? `额外登录${required('days')}天即可双倍提现`
      : `累计登录${required('days')}天，可立即提现到微信`,
    2008: `等级达到${required('level', 1)}级，可立即提现到微信`,
    2101: isDouble
      ? `额外观看${required('videos')}次视频即可双倍提现`
      : `累计观看${required('videos')}次视频，可立即提现到微信`,
    [TOO_FEW_SIGN_INS_ERROR]: '签到次数还不够哦',
    2103: EARLIER_FIRST_TEXT,
  };
}
