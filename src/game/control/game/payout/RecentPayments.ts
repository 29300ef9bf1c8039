import type { PendingRequest } from '../../../model/datavo/entries.ts';
import { gameTime, record } from '../save/access.ts';

/** How long the backend's data can lag behind a request or payment. */
const BACKEND_LAG_MS = 10_000;
/** If the same payment is requested again within this time, the second request is a duplicate. */
const DUPLICATE_WITHIN_MS = 60_000;

/** Whether the request is younger than `ms`. This also works if the player has set the clock back. */
const isWithin = (ms: number, { time = 0 }: PendingRequest) => Math.abs(gameTime() - time) < ms;

/** True if the backend's data might be older than the request. */
export const isJustSent = (pending: PendingRequest) => isWithin(BACKEND_LAG_MS, pending);

/**
 * The payments of the last minute. For some seconds, the backend can still offer the money that it has just paid, so the game
 * must hide these offers.
 */
export class RecentPayments {
  constructor(private readonly _isOwn: (pending: PendingRequest) => boolean) {}

  add(pending: PendingRequest): void {
    const data = record();
    const others = data.latelyPaid.filter(paid => isWithin(DUPLICATE_WITHIN_MS, paid));
    data.latelyPaid = [...others, { ...pending, time: gameTime() }];
  }

  has(matches: (pending: PendingRequest) => boolean, withinMs = BACKEND_LAG_MS): boolean {
    return record().latelyPaid.some(paid => this._isOwn(paid) && isWithin(withinMs, paid) && matches(paid));
  }

  /** Whether exactly the same payment was made within the last minute. */
  hasSame({ id, friend, before }: PendingRequest): boolean {
    const isSame = (paid: PendingRequest) =>
      paid.id === id && paid.friend === friend && paid.before === before;
    return this.has(isSame, DUPLICATE_WITHIN_MS);
  }
}
