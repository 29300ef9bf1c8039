import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { type Reply, readReply } from '../../../model/netvo/reply.ts';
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
  beforeOutcome?(error: number | undefined, reply: Reply): void;
}

/** What must not be asked for twice by a double tap: one request at a time, each of which ends in exactly one outcome. */
export class SingleRequest {
  private static _underWayCount = 0;
  private _isUnderWay = false;

  /** `base` is the service that is asked, by default the game's backend. */
  constructor(private readonly _base?: string) {}

  static get isAnyUnderWay(): boolean {
    return SingleRequest._underWayCount > 0;
  }

  get isUnderWay(): boolean {
    return this._isUnderWay;
  }

  /** Does nothing while the last request is unanswered. */
  send(request: CSBaseNetVO, outcomes: Outcomes): void {
    if (this._isUnderWay) return;
    this._isUnderWay = true;
    SingleRequest._underWayCount++;
    const end = () => {
      this._isUnderWay = false;
      SingleRequest._underWayCount--;
    };
    const onReply = (text: string) => {
      end();
      runOutcome(text, outcomes);
    };
    const onError = (failure: unknown) => {
      end();
      react(outcomes.lost, failure);
    };
    NetMgr.Inst.sendMsg(request, this, onReply, onError, 'get', this._base);
  }
}

function runOutcome(text: string, outcomes: Outcomes): void {
  const reply = readReply(text);
  if (!reply || outcomes.isReadable?.(reply) === false) {
    react(outcomes.unreadable, text);
    return;
  }
  const { error } = reply;
  outcomes.beforeOutcome?.(error, reply);
  if (error === 0) outcomes.paid(reply);
  else react(outcomes.refusals?.[error ?? Number.NaN] ?? outcomes.refused, error, reply);
}

export function react<Cause extends unknown[]>(reaction: Reaction<Cause> | undefined, ...cause: Cause): void {
  if (typeof reaction === 'string') Notice.show(reaction);
  else reaction?.(...cause);
}
