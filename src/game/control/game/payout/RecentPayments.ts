import type { PendingRequest } from '../../../model/datavo/entries.ts';
import { gameTime, record } from '../save/access.ts';

const BACKEND_LAG_MS = 10_000;
/** Nothing is on offer anew so soon, but a window that was opened before may still stand there. */
const DUPLICATE_WITHIN_MS = 60_000;

/** The player may have set the clock back. */
const isWithin = (ms: number, { time = 0 }: PendingRequest) => Math.abs(gameTime() - time) < ms;

/** A look may still show the time before it was on offer. */
export const isJustSent = (pending: PendingRequest) => isWithin(BACKEND_LAG_MS, pending);

/**
 * For what the backend would go on offering: it shows seconds later that it has paid. The app may have ended and begun anew by
 * then, so the save record holds it.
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

  /** The very same: another request for it can only be a second one. */
  hasSame({ id, friend, before }: PendingRequest): boolean {
    const isSame = (paid: PendingRequest) =>
      paid.id === id && paid.friend === friend && paid.before === before;
    return this.has(isSame, DUPLICATE_WITHIN_MS);
  }
}
