import { Notice } from '../../../view/component/Notice.ts';
import type { Failures } from '../shared/SingleRequest.ts';

/** The `error` of a reply that refuses a payment because it was already made. */
export const PAID_BEFORE_ERROR = 44;
/** Like `PAID_BEFORE_ERROR`, but for the cash prize of a ranking. */
export const PRIZE_TAKEN_ERROR = 2009;
export const wasPaidBefore = (error?: number) => error === PAID_BEFORE_ERROR || error === PRIZE_TAKEN_ERROR;
export const PAID_BEFORE_TEXT = '已提现过，无法重复提现';
export const refusalText = (error?: number, otherwise = '提现失败') =>
  error === PAID_BEFORE_ERROR ? PAID_BEFORE_TEXT : otherwise;
export const EARLIER_FIRST_TEXT = '请先完成上一档提现';
export const NO_ANSWER_TEXT = '网络异常，请重试';
/** For a withdrawal whose outcome isn't known yet. */
export const UNANSWERED_TEXT = '未收到提现结果，请留意微信零钱';

/** The toasts for withdrawals above a limit, by the reply's `error`. */
export const LIMIT_REFUSAL_TEXTS = {
  2001: '已达今日提现金额上限，请明日继续提现',
  2002: '提现次数已达到当日上限',
  2003: '金额提取已达阶段上限，暂无法进行提现',
  2004: '今日全服提现金额已达上限，请于明日尽早提现',
};

/** What the player sees if the cash prize of a ranking isn't paid. Spread this object into the `outcomes` of the request. */
export const RANKING_PRIZE_FAILURES: Failures = {
  refusals: {
    43: '请登录后再提现哦!',
    2004: '提现失败',
    [PRIZE_TAKEN_ERROR]: '已经领取过奖励啦~2009',
    2010: '排行结算中',
  },
  refused: error => Notice.show(`提现出错:${error}`),
};
