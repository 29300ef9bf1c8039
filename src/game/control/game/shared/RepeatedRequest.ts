import { clock, timers } from '../../../../engine/index.ts';
import { NetMgr } from '../../NetMgr.ts';

const FIRST_PAUSE_MS = 3000;
const LONGEST_PAUSE_MS = 60_000;
/** If a request was sent within this time, `RetryQueue.retryNow` doesn't repeat it, because its reply might still come. */
const NO_REPEAT_WITHIN_MS = 2200;
/**
 * How many replies `sendUntil` checks for the expected change. The service can need some seconds until its replies show the
 * change.
 */
const MAX_REPLIES_WITHOUT_CHANGE = 4;

/**
 * A request that is repeated until it is answered. `_send` sends it, and must call `answered` when the needed data has arrived.
 * It should also call `answered` after a refusal that a retry wouldn't change.
 */
export class RepeatedRequest {
  sentAt = Number.NEGATIVE_INFINITY;
  /** The changes that `sendUntil` waits for. Each function returns true once its change has arrived. */
  private _expectedChanges: (() => boolean)[] = [];
  private _triesLeft = 0;

  constructor(
    private readonly _send: (answered: () => void) => void,
    private readonly _queue = backendQueue,
  ) {}

  /** Sends the request now. If it isn't answered, the retry queue repeats it. */
  send(): void {
    this.sentAt = clock.now;
    this.sendInTurn();
    const answered = () => {
      this._expectedChanges = this._expectedChanges.filter(hasChanged => !hasChanged());
      if (this._expectedChanges.length === 0 || --this._triesLeft <= 0) this.stop();
      this._queue.retryNow();
    };
    NetMgr.Inst.withGrowingTimeout(() => this._send(answered));
  }

  /** Repeats the request until its reply contains an expected change. Gives up after `MAX_REPLIES_WITHOUT_CHANGE` replies. */
  sendUntil(hasChanged: () => boolean): void {
    this._expectedChanges.push(hasChanged);
    this._triesLeft = MAX_REPLIES_WITHOUT_CHANGE;
    this.send();
  }

  /** Adds the request to the retry queue without sending it now. */
  sendInTurn(): void {
    this._queue.add(this);
  }

  get isUnanswered(): boolean {
    return this._queue.has(this);
  }

  stop(): void {
    this._expectedChanges = [];
    this._queue.delete(this);
  }
}

/**
 * The unanswered requests to one service. Only one of them is repeated at a time, after longer and longer pauses. As soon as
 * the service answers, the next one is sent.
 *
 * Polling needs its own queue. Otherwise each answered poll would make the other requests retry immediately.
 */
export class RetryQueue {
  static readonly all: RetryQueue[] = [];
  /** The first request in this list is repeated next. */
  private readonly waiting: RepeatedRequest[] = [];
  private pause = FIRST_PAUSE_MS;

  constructor() {
    RetryQueue.all.push(this);
  }

  add(request: RepeatedRequest): void {
    if (this.waiting.length === 0) {
      this.pause = FIRST_PAUSE_MS;
      this.scheduleNext();
    }
    this.removeFromList(request);
    this.waiting.push(request);
  }

  /** The pause is partly random. Otherwise all players would retry in the same second after an outage. */
  private scheduleNext(): void {
    timers.once(this.pause * (0.75 + Math.random() / 4), this.sendNext, this);
  }

  private sendNext(): void {
    this.pause = Math.min(2 * this.pause, LONGEST_PAUSE_MS);
    this.scheduleNext();
    this.waiting[0].send();
  }

  /** Call this when the service has answered, or when the network might be back. Repeats the next request without a pause. */
  retryNow(): void {
    if (this.waiting.length === 0) return;
    this.pause = FIRST_PAUSE_MS;
    this.scheduleNext();
    const [next] = this.waiting;
    if (clock.now - next.sentAt >= NO_REPEAT_WITHIN_MS) next.send();
  }

  has(request: RepeatedRequest): boolean {
    return this.waiting.includes(request);
  }

  delete(request: RepeatedRequest): void {
    this.removeFromList(request);
    if (this.waiting.length === 0) timers.clear(this.sendNext, this);
  }

  private removeFromList(request: RepeatedRequest): void {
    const index = this.waiting.indexOf(request);
    if (index >= 0) this.waiting.splice(index, 1);
  }
}

const backendQueue = new RetryQueue();
export const jackpotQueue = new RetryQueue();

/** Call this when the phone wakes up or a screen opens, so that missing data arrives soon. */
export function retryAllNow(): void {
  for (const queue of RetryQueue.all) queue.retryNow();
}
