import { parseRecord } from '../../../../com/index.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { NetMgr } from '../../NetMgr.ts';

/** A toast, or something to do. Where there is neither, the player is told nothing. */
type Reaction<Cause extends unknown[]> = string | ((...cause: Cause) => void);

export interface Failures {
  /** Toasts by `error`. */
  refusals?: Record<number, string | undefined>;
  /** Any other `error` but 0, or a reply without one. */
  refused?: Reaction<[error: number | undefined, reply: Reply]>;
  /** No JSON record; the text may be empty. */
  unreadable?: Reaction<[text: string]>;
  /** No answer in time. The backend may have paid all the same. */
  lost?: Reaction<[failure: unknown]>;
}

export interface Outcomes extends Failures {
  paid(reply: Reply): void;
  /** Where being JSON is not enough. */
  isReadable?(reply: Reply): boolean;
  /** Before `paid` or a refusal, for what has to be booked first. */
  ended?(error?: number): void;
}

/** The `error` of a claim that was paid before, mostly by a request whose reply was lost. */
export const DRAWN_BEFORE = 44;
export const PAID_BEFORE = '已提现过，无法重复提现';
/** Where nobody can tell yet whether the money is on its way. */
export const UNANSWERED = '未收到提现结果，请留意微信零钱';

/** The limits on a day's and a stage's withdrawals. */
export const LIMIT_REFUSALS = {
  2001: '已达今日提现金额上限，请明日继续提现',
  2002: '提现次数已达到当日上限',
  2003: '金额提取已达阶段上限，暂无法进行提现',
  2004: '今日全服提现金额已达上限，请于明日尽早提现',
};

/** How the cash prize of a ranking is refused. To be spread into the outcomes. */
export const RANK_FAILURES: Failures = {
  refusals: { 43: '请登录后再提现哦!', 2004: '提现失败', 2009: '已经领取过奖励啦~2009', 2010: '排行结算中' },
  refused: error => Notice.show(`提现出错:${error}`),
};

/** Asks the backend for something of value, one request at a time. Each request ends in exactly one outcome. */
export class Draw {
  private _isOut = false;

  /** `base` is the service that is asked, by default the game's backend. */
  constructor(private readonly _base?: string) {}

  get isOut(): boolean {
    return this._isOut;
  }

  /** Does nothing while the last request is unanswered. */
  send(request: CSBaseNetVO, outcomes: Outcomes): void {
    if (this._isOut) return;
    this._isOut = true;
    const onReply = (text: string) => {
      this._isOut = false;
      judge(text, outcomes);
    };
    const onError = (failure: unknown) => {
      this._isOut = false;
      react(outcomes.lost, failure);
    };
    NetMgr.Inst.sendMsg(request, this, onReply, onError, 'get', this._base);
  }
}

function judge(text: string, outcomes: Outcomes): void {
  const record = parseRecord(text);
  const reply = record && outcomes.isReadable?.(record) !== false ? record : undefined;
  const error = numberOf(reply?.error);
  if (reply) outcomes.ended?.(error);
  if (!reply) react(outcomes.unreadable, text);
  else if (error === 0) outcomes.paid(reply);
  else react(outcomes.refusals?.[error ?? Number.NaN] ?? outcomes.refused, error, reply);
}

export function react<Cause extends unknown[]>(reaction: Reaction<Cause> | undefined, ...cause: Cause): void {
  if (typeof reaction === 'string') Notice.show(reaction);
  else reaction?.(...cause);
}
