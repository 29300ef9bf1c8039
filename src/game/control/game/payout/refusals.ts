import { Notice } from '../../../view/component/Notice.ts';
import type { Failures } from '../shared/SingleRequest.ts';

/** The `error` of a claim that was paid before, mostly by a request whose reply was lost. */
export const PAID_BEFORE_ERROR = 44;
/** The same of the cash prize of a ranking. */
export const PRIZE_TAKEN_ERROR = 2009;
export const wasPaidBefore = (error?: number) => error === PAID_BEFORE_ERROR || error === PRIZE_TAKEN_ERROR;
export const PAID_BEFORE_TEXT = '已提现过，无法重复提现';
/** Where nobody can tell yet whether the money is on its way. */
export const UNANSWERED_TEXT = '未收到提现结果，请留意微信零钱';

/** The limits on a day's and a stage's withdrawals. */
export const LIMIT_REFUSAL_TEXTS = {
  2001: '已达今日提现金额上限，请明日继续提现',
  2002: '提现次数已达到当日上限',
  2003: '金额提取已达阶段上限，暂无法进行提现',
  2004: '今日全服提现金额已达上限，请于明日尽早提现',
};

/** How the cash prize of a ranking is refused. To be spread into the outcomes. */
export const RANKING_PRIZE_FAILURES: Failures = {
  refusals: {
    43: '请登录后再提现哦!',
    2004: '提现失败',
    [PRIZE_TAKEN_ERROR]: '已经领取过奖励啦~2009',
    2010: '排行结算中',
  },
  refused: error => Notice.show(`提现出错:${error}`),
};
