import { clock } from '../../../../engine/index.ts';
import type { OpenDeed } from '../../../model/datavo/entries.ts';

const COUNTED_AFTER_MS = 10_000;
/** Nothing is on offer anew so soon, but a window that was opened before may still stand there. */
const OFFERED_ANEW_AFTER_MS = 60_000;

interface Payment {
  deed: OpenDeed;
  /** By the wall clock, since the phone may have slept. */
  time: number;
}

/** The player may have set the clock back. */
const isWithin = (ms: number, { time }: Payment) => Math.abs(clock.wallTime - time) < ms;

/** For what the backend would go on offering: it shows seconds later that it has paid. */
export class LatelyPaid {
  private _payments: Payment[] = [];

  add(deed: OpenDeed): void {
    const others = this._payments.filter(payment => isWithin(OFFERED_ANEW_AFTER_MS, payment));
    this._payments = [...others, { deed, time: clock.wallTime }];
  }

  has(isMeant: (deed: OpenDeed) => boolean, withinMs = COUNTED_AFTER_MS): boolean {
    return this._payments.some(payment => isWithin(withinMs, payment) && isMeant(payment.deed));
  }

  /** The very same: another request for it can only be a second one. */
  hasSame({ id, friend, before }: OpenDeed): boolean {
    const isSame = (paid: OpenDeed) => paid.id === id && paid.friend === friend && paid.before === before;
    return this.has(isSame, OFFERED_ANEW_AFTER_MS);
  }
}
