import { clock, timers } from '../../../../engine/index.ts';
import { NetMgr } from '../../NetMgr.ts';

const FIRST_PAUSE_MS = 3000;
const LONGEST_PAUSE_MS = 60_000;
/** A request has been answered or given up by then. */
const ANSWER_WAIT_MS = 2200;
/** For a change that the service has confirmed: it may count seconds later. */
const MAX_TRIES_FOR_CHANGE = 4;

/** What the game cannot do without: it is asked again until the sender calls it answered. A refusal is an answer. */
export class RepeatedRequest {
  sentAt = Number.NEGATIVE_INFINITY;
  /** Changes that no answer has shown yet. */
  private _expectedChanges: (() => boolean)[] = [];
  private _triesLeft = 0;

  constructor(
    private readonly _send: (answered: () => void) => void,
    private readonly _queue = backendQueue,
  ) {}

  /** At once, whoever else waits. */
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

  /** The same, until what it has brought shows a change that the service has confirmed, or a few times. */
  sendUntil(hasChanged: () => boolean): void {
    this._expectedChanges.push(hasChanged);
    this._triesLeft = MAX_TRIES_FOR_CHANGE;
    this.send();
  }

  /** In its turn. */
  sendInTurn(): void {
    this._queue.add(this);
  }

  /** Asked and not answered. */
  get isUnanswered(): boolean {
    return this._queue.has(this);
  }

  /** The answer would come too late. */
  stop(): void {
    this._expectedChanges = [];
    this._queue.delete(this);
  }
}

/**
 * All that wait for an answer of one service. One of them asks at a time, ever more seldom, and any answer lets the next one
 * ask at once. So a service that is down hears no more of many questions than of one. What is asked for again and again
 * though it is answered, as a period that is yet to come, has a line of its own: it would hurry the others.
 */
export class RetryQueue {
  static readonly all: RetryQueue[] = [];
  /** In the order of their turns. */
  private readonly waiting: RepeatedRequest[] = [];
  private pause = FIRST_PAUSE_MS;

  constructor() {
    RetryQueue.all.push(this);
  }

  /** At its end, also from another place in it. */
  add(request: RepeatedRequest): void {
    if (this.waiting.length === 0) {
      this.pause = FIRST_PAUSE_MS;
      this.scheduleNext();
    }
    this.removeFromList(request);
    this.waiting.push(request);
  }

  /** Scattered, or all players would come back in the same second. */
  private scheduleNext(): void {
    timers.once(this.pause * (0.75 + Math.random() / 4), this.sendNext, this);
  }

  private sendNext(): void {
    this.pause = Math.min(2 * this.pause, LONGEST_PAUSE_MS);
    this.scheduleNext();
    this.waiting[0].send();
  }

  /** The service answers, or may do so again. */
  retryNow(): void {
    if (this.waiting.length === 0) return;
    this.pause = FIRST_PAUSE_MS;
    this.scheduleNext();
    const [next] = this.waiting;
    if (clock.now - next.sentAt >= ANSWER_WAIT_MS) next.send();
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
/** The jackpot has a service of its own. */
export const jackpotQueue = new RetryQueue();

/** The phone has woken up, or the player opens a screen that may show what is missing. */
export function retryAllNow(): void {
  for (const queue of RetryQueue.all) queue.retryNow();
}
