import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { type Reply, readReply } from '../../../model/netvo/reply.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { NetMgr } from '../../NetMgr.ts';

/** A string is shown as a toast. A function is called. */
type Reaction<Cause extends unknown[]> = string | ((...cause: Cause) => void);

export interface Failures {
  /** The toasts for refusals, by the reply's `error`. */
  refusals?: Record<number, string | undefined>;
  /** For every other `error`, and for a reply without an `error`. */
  refused?: Reaction<[error: number | undefined, reply: Reply]>;
  /** The reply isn't a JSON object. `text` can be empty. */
  unreadable?: Reaction<[text: string]>;
  /** No reply has come in time. The backend might have paid all the same. */
  lost?: Reaction<[failure: unknown]>;
}

export interface Outcomes extends Failures {
  paid(reply: Reply): void;
  /** Checks the content of the reply. If this returns false, the reply counts as unreadable. */
  isReadable?(reply: Reply): boolean;
  /** Runs before `paid`, `refusals` and `refused`. Use this to update the save record first. */
  beforeOutcome?(error: number | undefined, reply: Reply): void;
}

/** Sends one request at a time, so that a double tap doesn't send two. Each request has exactly one outcome. */
export class SingleRequest {
  private static _underWayCount = 0;
  private _isUnderWay = false;

  /** `_base` is the address of the service. Default: the game's backend. */
  constructor(private readonly _base?: string) {}

  static get isAnyUnderWay(): boolean {
    return SingleRequest._underWayCount > 0;
  }

  get isUnderWay(): boolean {
    return this._isUnderWay;
  }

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
