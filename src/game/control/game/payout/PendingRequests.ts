// What the backend was asked to do and may have done unheard: the answer was lost, or the app ended before it. The save
// record holds each such deed from before its request until the outcome is known, and it is booked once.
import type { PendingRequest } from '../../../model/datavo/entries.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { gameTime, record, store } from '../save/access.ts';
import { RepeatedRequest, type RetryQueue } from '../shared/RepeatedRequest.ts';
import { type Outcomes, react, type SingleRequest } from '../shared/SingleRequest.ts';
import { RecentPayments } from './RecentPayments.ts';
import { wasPaidBefore } from './refusals.ts';

/** Whether the backend has done it; undefined when its answer doesn't say. */
export type OnOutcome = (isConfirmed?: boolean) => void;
/** Ends in one of the two: `lost` without an answer. */
type BackendCall = (pending: PendingRequest, onOutcome: OnOutcome, lost: () => void) => void;

interface Rules {
  /** Fetches what shows whether it was done. */
  check?: BackendCall;
  /**
   * Asks the backend for it: until it has counted or heard what it has to; for a payment that nothing shows, which might be
   * made each time, only once at each login until the outcome is known.
   */
  send?: BackendCall;
  /** Runs once. `isLate`: nobody waits for it any more. `reply`: to its own request, empty when another answer has told. */
  onSuccess?(pending: PendingRequest, isInBackground: boolean, reply: Reply): void;
  /** Of another service than the backend. */
  queue?: RetryQueue;
}

/**
 * A payment can take the backend far longer than the game waits for its answer, so no earlier look can deny it; nor what
 * can't be asked for again, since counts lag.
 */
const BELIEVE_DENIAL_AFTER_MS = 30_000;
/** A report may be counted seconds after it has come. Repeated earlier, it would count twice. */
const BACKEND_COUNT_LAG_MS = 5000;
/** An answer that says nothing of a deed is asked for once more. */
const MAX_UNCLEAR_REPLIES = 2;

const allPendingRequests: PendingRequests[] = [];
/** There is a record to search in. A ledger that is made later searches by itself. */
let hasLoggedIn = false;

const isPayment = ({ yuan }: PendingRequest) => yuan > 0;
/** The player may have set the clock back. */
const ageOf = ({ time = 0 }: PendingRequest) => Math.abs(gameTime() - time);

/** One kind of deed: how one learns whether the backend has done it, and what follows. Made at import, or with its feature. */
export class PendingRequests {
  readonly recentlyPaid = new RecentPayments(pending => this._isOwn(pending));
  private readonly _checkLoop: RepeatedRequest;
  /** Their own requests are out, and will tell. */
  private readonly _awaitingReply = new Set<PendingRequest>();
  /** How many answers have said nothing of a deed. After the last of them a payment rests until the next login. */
  private readonly _unclearReplies = new Map<PendingRequest, number>();
  private _isChecking = false;
  /** Looks for whose outcome somebody waits. */
  private _waitingCallers = 0;
  private _onAllSettled?: () => void;

  constructor(
    private readonly _kind: PendingRequest['kind'],
    private readonly _rules: Rules,
    /** Where features share a kind. */
    private readonly _onlyId?: number,
  ) {
    this._checkLoop = new RepeatedRequest(answered => this._checkNext(answered), _rules.queue);
    allPendingRequests.push(this);
    if (hasLoggedIn && this.pending.length > 0) this._checkLoop.sendInTurn();
  }

  /** Whose outcome is not known, the oldest first. */
  get pending(): PendingRequest[] {
    return record().openDraws.filter(pending => this._isOwn(pending));
  }

  /** Somebody waits for an answer, or for the first look after a lost one. */
  get isOutcomeAwaited(): boolean {
    return this._awaitingReply.size + this._waitingCallers > 0;
  }

  /**
   * Asks for something of value, in place of any earlier request for the same. `lost` runs when the first look doesn't show
   * that it was paid; if it does, `paid` gets an empty reply.
   */
  requestPayment(
    singleRequest: SingleRequest,
    request: CSBaseNetVO,
    pending: PendingRequest,
    outcomes: Outcomes,
  ): void {
    if (singleRequest.isUnderWay) return;
    const isFirstRequest = !this._removeEarlier(pending);
    if (this.recentlyPaid.hasSame(pending)) pending.isDouble = true;
    this._save(pending);
    this._awaitingReply.add(pending);
    const beforeOutcome: Outcomes['beforeOutcome'] = (error, reply) => {
      outcomes.beforeOutcome?.(error, reply);
      // Only an earlier request can have been paid before, if it isn't the one that was booked a moment ago.
      const wasEarlierPaid = wasPaidBefore(error) && !isFirstRequest && !pending.isDouble;
      if (error === 0 || wasEarlierPaid) this._settle(pending, true, false, reply);
      // Any other refusal of a second request says nothing of the first.
      else if (isFirstRequest && error !== undefined) this._settle(pending, false, false);
      else this.check(pending);
    };
    const unreadable = (text: string) => {
      react(outcomes.unreadable, text);
      this.check(pending);
    };
    const lost = (failure: unknown) =>
      this.check(pending, isConfirmed => {
        if (isConfirmed) outcomes.paid({});
        else react(outcomes.lost, failure);
      });
    singleRequest.send(request, { ...outcomes, beforeOutcome, unreadable, lost });
  }

  /** What the backend has to hear. It hears one after another, in their order. */
  reportInOrder(pending: PendingRequest): void {
    this._save(pending);
    if (!this._isChecking) this._checkLoop.send();
  }

  /** The same, of what has only one present state. */
  reportLatest(pending: PendingRequest): void {
    this._removeEarlier(pending);
    this.reportInOrder(pending);
  }

  /** What the backend has to count, beside others. `told` hears of the answer, or of the first look. */
  reportCounted(pending: PendingRequest, onOutcome?: OnOutcome): void {
    this._save(pending);
    this._awaitingReply.add(pending);
    const onReply = (isConfirmed?: boolean) => {
      if (isConfirmed === undefined) return this.check(pending, onOutcome);
      this._settle(pending, isConfirmed, false);
      onOutcome?.(isConfirmed);
    };
    this._rules.send?.(pending, onReply, () => onReply());
  }

  private _save(pending: PendingRequest): void {
    pending.time = gameTime();
    record().openDraws.push(pending);
    store();
  }

  /** Whether there was one. */
  private _removeEarlier({ id, friend }: PendingRequest): boolean {
    const earlier = this.pending.filter(pending => pending.id === id && pending.friend === friend);
    for (const pending of earlier) this._remove(pending);
    return earlier.length > 0;
  }

  /** The next look is at once if somebody waits for it. The search goes on until the outcome is known. */
  check(pending: PendingRequest, onOutcome?: OnOutcome): void {
    this._awaitingReply.delete(pending);
    if (!this._rules.check && isPayment(pending)) onOutcome?.();
    else if (onOutcome) {
      this._waitingCallers++;
      this._checkLoop.sendInTurn();
      this._checkOne(pending, false, isConfirmed => {
        this._waitingCallers--;
        onOutcome(isConfirmed);
      });
    } else this._checkLoop.send();
  }

  /** For what is left of an earlier run or day. */
  checkAll(): void {
    if (this._nextToCheck && !this._isChecking) this._checkLoop.send();
  }

  /** For what rests since the last login, too. */
  checkAllAfterLogin(): void {
    this._unclearReplies.clear();
    this.checkAll();
  }

  private get _nextToCheck(): PendingRequest | undefined {
    const isPaused = (pending: PendingRequest) =>
      (this._unclearReplies.get(pending) ?? 0) >= MAX_UNCLEAR_REPLIES;
    return this.pending.find(pending => !this._awaitingReply.has(pending) && !isPaused(pending));
  }

  private _checkNext(answered: () => void): void {
    const { _nextToCheck: pending } = this;
    if (!pending) this._checkLoop.stop();
    if (!pending || this._isChecking) return;
    this._isChecking = true;
    this._checkOne(pending, true, () => {
      this._isChecking = false;
      if (this._nextToCheck === pending) return;
      answered();
      this.checkAll();
    });
  }

  private _checkOne(pending: PendingRequest, isInBackground: boolean, onOutcome: OnOutcome): void {
    const { check, send } = this._rules;
    const conclude = (isConfirmed?: boolean) =>
      onOutcome(this.applyCheckResult(pending, isConfirmed, isInBackground));
    const onReply = (isConfirmed?: boolean) => conclude(isConfirmed ?? this._countUnclearReply(pending));
    const lost = () => onOutcome();
    if (check && send) {
      const onChecked = (isConfirmed?: boolean) => {
        if (!isConfirmed && isInBackground && ageOf(pending) < BACKEND_COUNT_LAG_MS) onOutcome();
        else if (isConfirmed ?? this._countUnclearReply(pending)) conclude(true);
        else {
          // This one, too, may be counted only seconds later.
          pending.time = gameTime();
          store();
          // What the counts deny, and no answer grants, was not earned.
          const onSent = (isCounted?: boolean) =>
            conclude(
              isCounted ?? (isConfirmed === false && this._countUnclearReply(pending) ? false : undefined),
            );
          send(pending, onSent, lost);
        }
      };
      check(pending, onChecked, lost);
    } else if (check) check(pending, isConfirmed => onReply(isConfirmed && !pending.isDouble), lost);
    else {
      // Nobody promises that the backend pays but once.
      if (isPayment(pending)) this._pauseUntilLogin(pending);
      send?.(pending, onReply, lost);
    }
  }

  /** What was told twice has been heard. Money needs a better proof. */
  private _countUnclearReply(pending: PendingRequest): boolean | undefined {
    const unclearReplies = (this._unclearReplies.get(pending) ?? 0) + 1;
    this._unclearReplies.set(pending, unclearReplies);
    return !isPayment(pending) && unclearReplies >= MAX_UNCLEAR_REPLIES ? true : undefined;
  }

  private _pauseUntilLogin(pending: PendingRequest): void {
    this._unclearReplies.set(pending, MAX_UNCLEAR_REPLIES);
  }

  /** What a look, or any other record of the backend, says of a deed. Gives what is then known. */
  applyCheckResult(
    pending: PendingRequest,
    isConfirmed?: boolean,
    isInBackground = true,
  ): boolean | undefined {
    const isDenialFinal = isPayment(pending) || !this._rules.send;
    if (
      isConfirmed === undefined ||
      (!isConfirmed && isDenialFinal && ageOf(pending) < BELIEVE_DENIAL_AFTER_MS)
    )
      return undefined;
    this._settle(pending, isConfirmed, isInBackground);
    return isConfirmed;
  }

  /** The outcome is known. Whoever tells it later changes nothing. */
  private _settle(
    pending: PendingRequest,
    isConfirmed: boolean,
    isInBackground: boolean,
    reply: Reply = {},
  ): void {
    this._awaitingReply.delete(pending);
    if (!this._remove(pending)) return;
    if (isConfirmed) {
      if (isPayment(pending) || !this._rules.send) this.recentlyPaid.add(pending);
      this._rules.onSuccess?.(pending, isInBackground, reply);
    }
    store();
    this._runOnceAllSettled();
  }

  private _remove(pending: PendingRequest): boolean {
    this._unclearReplies.delete(pending);
    const { openDraws } = record();
    const index = openDraws.indexOf(pending);
    if (index >= 0) openDraws.splice(index, 1);
    return index >= 0;
  }

  /** At once if nothing is open. Only the last who asks is told. */
  whenAllSettled(run: () => void): void {
    this._onAllSettled = run;
    this._runOnceAllSettled();
  }

  private _runOnceAllSettled(): void {
    const { _onAllSettled: run } = this;
    if (!run || this.pending.length > 0) return;
    this._onAllSettled = undefined;
    run();
  }

  /** The backend has counted one more, which is among the counts that will tell of the others. */
  raiseCountsBefore(): void {
    for (const pending of this.pending) pending.before = (pending.before ?? 0) + 1;
  }

  private _isOwn({ kind, id }: PendingRequest): boolean {
    return kind === this._kind && (this._onlyId ?? id) === id;
  }
}

/** At every login. */
export function checkPendingRequests(): void {
  hasLoggedIn = true;
  for (const requests of allPendingRequests) requests.checkAllAfterLogin();
}

/** Somebody waits for the outcome of a deed. */
export const isAnyOutcomeAwaited = () => allPendingRequests.some(({ isOutcomeAwaited }) => isOutcomeAwaited);
