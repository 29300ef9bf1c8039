// Payments and reports whose outcome isn't known yet. The backend can carry out a request although its reply is lost, or
// although the app ends first. So each request stays in the save record until its outcome is known:
// 1. `requestPayment` or a `report…` method saves the request and sends it.
// 2. If no clear reply comes, `check` asks the backend for the outcome. This is repeated, also after a restart of the app.
// 3. `_settle` removes the request from the save record. If the backend has confirmed the request, `onSuccess` runs.
import type { PendingRequest } from '../../../model/datavo/entries.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { gameTime, record, store } from '../save/access.ts';
import { RepeatedRequest, type RetryQueue } from '../shared/RepeatedRequest.ts';
import { type Outcomes, react, type SingleRequest } from '../shared/SingleRequest.ts';
import { RecentPayments } from './RecentPayments.ts';
import { wasPaidBefore } from './refusals.ts';

/**
 * `isConfirmed` is true if the backend has carried out the request, and false if it hasn't. It is undefined if the reply
 * doesn't show this.
 */
export type OnOutcome = (isConfirmed?: boolean) => void;
/** Sends a pending request, or asks the backend about its outcome. Then calls `onOutcome`, or `lost` if no reply has come. */
type BackendCall = (pending: PendingRequest, onOutcome: OnOutcome, lost: () => void) => void;

/**
 * How to find out the outcome of one kind of request. There are three cases:
 * - Only `check`: a payment that shows in the backend's data.
 * - Only `send`: a report or payment that doesn't show there. It is sent again until the backend accepts it.
 * - Both: a report that the backend counts, such as a watched video. If the count hasn't risen, the report is sent again.
 */
interface Rules {
  /** Requests data that shows whether the backend has carried out the pending request. */
  check?: BackendCall;
  /** Sends the request, or repeats it if its outcome is unknown. */
  send?: BackendCall;
  /**
   * Runs once, when the backend has confirmed the request. `isInBackground` is true if no window waits for the outcome any
   * more. `reply` is empty if a later check has confirmed the payment.
   */
  onSuccess?(pending: PendingRequest, isInBackground: boolean, reply: Reply): void;
  /** The retry queue of the service that gets the requests. Default: the queue of the game's backend. */
  queue?: RetryQueue;
}

/**
 * If a payment request is younger than this, a check can't prove that it has failed: the backend might still be working on it.
 */
const BELIEVE_DENIAL_AFTER_MS = 30_000;
/** The backend can take this long to count a report. If the report were sent again earlier, it could be counted twice. */
const BACKEND_COUNT_LAG_MS = 5000;
/**
 * How many unclear replies a request can get. A reply is unclear if it doesn't show the request's outcome. At this limit, a
 * report counts as received. A payment isn't checked again until the next login.
 */
const MAX_UNCLEAR_REPLIES = 2;

const allPendingRequests: PendingRequests[] = [];
/**
 * True after the first login. A `PendingRequests` object that is created later checks its saved requests in its constructor.
 */
let hasLoggedIn = false;

const isPayment = ({ yuan }: PendingRequest) => yuan > 0;
/** In milliseconds. Never negative, even if the player has set the clock back. */
const ageOf = ({ time = 0 }: PendingRequest) => Math.abs(gameTime() - time);

/**
 * All pending requests of one kind. Create this object at the top level of a module, or together with its feature's manager.
 * Otherwise, requests from before a restart are never checked.
 */
export class PendingRequests {
  readonly recentlyPaid = new RecentPayments(pending => this._isOwn(pending));
  /** Repeats `_checkNext` until there is nothing left to check. */
  private readonly _checkLoop: RepeatedRequest;
  /** Requests that were sent in this run and are waiting for their reply. They need no check yet. */
  private readonly _awaitingReply = new Set<PendingRequest>();
  /** How many unclear replies each request has got. See `MAX_UNCLEAR_REPLIES`. */
  private readonly _unclearReplies = new Map<PendingRequest, number>();
  private _isChecking = false;
  /** How many callers of `check` are waiting for a result. */
  private _waitingCallers = 0;
  private _onAllSettled?: () => void;

  constructor(
    private readonly _kind: PendingRequest['kind'],
    private readonly _rules: Rules,
    /** Set this if several features share this `kind`. This object then handles only the requests with this `id`. */
    private readonly _onlyId?: number,
  ) {
    this._checkLoop = new RepeatedRequest(answered => this._checkNext(answered), _rules.queue);
    allPendingRequests.push(this);
    if (hasLoggedIn && this.pending.length > 0) this._checkLoop.sendInTurn();
  }

  /** The requests of this kind whose outcome isn't known yet, oldest first. */
  get pending(): PendingRequest[] {
    return record().openDraws.filter(pending => this._isOwn(pending));
  }

  /** While this is true, don't offer the same payment to the player again. */
  get isReplyAwaited(): boolean {
    return this._awaitingReply.size + this._waitingCallers > 0;
  }

  /**
   * Requests a payment, and drops an earlier pending request for the same payment. If the reply is lost, a check decides
   * whether `outcomes.paid` or `outcomes.lost` runs.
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
      // If the backend says that it has already paid, an earlier request has succeeded, and only its reply was lost. But if the
      // player got an identical payment shortly before (`isDouble`), the backend might mean that payment.
      const wasEarlierPaid = wasPaidBefore(error) && !isFirstRequest && !pending.isDouble;
      if (error === 0 || wasEarlierPaid) this._settle(pending, true, false, reply);
      // If a first request is refused, the payment has failed. If a repeated request is refused, the first one might have been
      // paid, so check.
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

  /** Saves a report and sends it after all earlier ones. Use this if the backend must get the reports in the right order. */
  reportInOrder(pending: PendingRequest): void {
    this._save(pending);
    if (!this._isChecking) this._checkLoop.send();
  }

  /** Like `reportInOrder`, but drops earlier reports that are still pending. Use this if only the latest value matters. */
  reportInsteadOfEarlier(pending: PendingRequest): void {
    this._removeEarlier(pending);
    this.reportInOrder(pending);
  }

  /**
   * Saves a report and sends it immediately. Use this for reports that the backend counts, such as watched videos. `onOutcome`
   * runs after the reply or, if the reply is lost or unclear, after the first check.
   */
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

  private _removeEarlier({ id, friend }: PendingRequest): boolean {
    const earlier = this.pending.filter(pending => pending.id === id && pending.friend === friend);
    for (const pending of earlier) this._remove(pending);
    return earlier.length > 0;
  }

  /**
   * Finds out the outcome of a request whose reply was lost or unclear. `onOutcome` gets the result of the first check. If the
   * outcome is still unknown then, checks continue in the background.
   */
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

  /** Checks all pending requests of this kind, except those that are paused until the next login. */
  checkAll(): void {
    if (this._nextToCheck && !this._isChecking) this._checkLoop.send();
  }

  /** Checks all pending requests of this kind, including those that were paused until this login. */
  checkAllAfterLogin(): void {
    this._unclearReplies.clear();
    this.checkAll();
  }

  private get _nextToCheck(): PendingRequest | undefined {
    const isPaused = (pending: PendingRequest) =>
      (this._unclearReplies.get(pending) ?? 0) >= MAX_UNCLEAR_REPLIES;
    return this.pending.find(pending => !this._awaitingReply.has(pending) && !isPaused(pending));
  }

  /** Checks the oldest request. When its outcome is known, continues with the next one. */
  private _checkNext(answered: () => void): void {
    const { _nextToCheck: pending } = this;
    if (!pending) this._checkLoop.stop();
    if (!pending || this._isChecking) return;
    this._isChecking = true;
    this._checkOne(pending, true, () => {
      this._isChecking = false;
      // If the outcome is still unknown, don't call `answered`, so that `_checkLoop` tries again later.
      if (this._nextToCheck === pending) return;
      answered();
      this.checkAll();
    });
  }

  private _checkOne(pending: PendingRequest, isInBackground: boolean, onOutcome: OnOutcome): void {
    const { check, send } = this._rules;
    const conclude = (isConfirmed?: boolean) =>
      onOutcome(this.applyCheckResult(pending, isConfirmed, isInBackground));
    const onReply = (isConfirmed?: boolean) =>
      conclude(isConfirmed ?? this._confirmAfterManyUnclearReplies(pending));
    const lost = () => onOutcome();
    if (check && send) {
      const onChecked = (isConfirmed?: boolean) => {
        // The backend might not have counted the report yet. Check again later.
        if (!isConfirmed && isInBackground && ageOf(pending) < BACKEND_COUNT_LAG_MS) onOutcome();
        else if (isConfirmed ?? this._confirmAfterManyUnclearReplies(pending)) conclude(true);
        else {
          // Send the report again. Restart its age, because the backend needs time to count it.
          pending.time = gameTime();
          store();
          // Give up if the backend hasn't counted the report, and too many of its replies were unclear.
          const onSent = (isCounted?: boolean) =>
            conclude(
              isCounted ??
                (isConfirmed === false && this._confirmAfterManyUnclearReplies(pending) ? false : undefined),
            );
          send(pending, onSent, lost);
        }
      };
      check(pending, onChecked, lost);
    } else if (check)
      // If the player got an identical payment shortly before (`isDouble`), the backend's data can't show whether this one was
      // made, too.
      check(pending, isConfirmed => onReply(isConfirmed && !pending.isDouble), lost);
    else {
      // Repeat the payment, because the first request might never have arrived. But the backend might pay each time, so don't
      // repeat it again until the next login.
      if (isPayment(pending)) this._stopRetriesUntilLogin(pending);
      send?.(pending, onReply, lost);
    }
  }

  /** Counts an unclear reply. After `MAX_UNCLEAR_REPLIES` of them, a report counts as received, and this returns true. */
  private _confirmAfterManyUnclearReplies(pending: PendingRequest): boolean | undefined {
    const unclearReplies = (this._unclearReplies.get(pending) ?? 0) + 1;
    this._unclearReplies.set(pending, unclearReplies);
    return !isPayment(pending) && unclearReplies >= MAX_UNCLEAR_REPLIES ? true : undefined;
  }

  private _stopRetriesUntilLogin(pending: PendingRequest): void {
    this._unclearReplies.set(pending, MAX_UNCLEAR_REPLIES);
  }

  /** Settles the request if the result of a check can be trusted. Returns the outcome, or undefined if it isn't known yet. */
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

  /** Ends a request whose outcome is known. Does nothing if the request was already settled. */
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

  /** Runs the callback as soon as no request of this kind is pending. Only the latest callback is kept. */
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

  /**
   * Raises the `before` of all pending reports by one. A report counts as confirmed when the backend's count is higher than its
   * `before`. Call this after each confirmed report, so that the same rise doesn't confirm the next one, too.
   */
  raiseBaselineCounts(): void {
    for (const pending of this.pending) if (pending.before !== undefined) pending.before++;
  }

  private _isOwn({ kind, id }: PendingRequest): boolean {
    return kind === this._kind && (this._onlyId ?? id) === id;
  }
}

/** Checks the pending requests of every kind. Call this after each login. */
export function checkPendingRequests(): void {
  hasLoggedIn = true;
  for (const requests of allPendingRequests) requests.checkAllAfterLogin();
}

export const isAnyReplyAwaited = () => allPendingRequests.some(({ isReplyAwaited }) => isReplyAwaited);
