import { clock } from '../../../../engine/index.ts';
import type { OpenDeed } from '../../../model/datavo/entries.ts';

const COUNTED_AFTER_MS = 10_000;

interface Payment {
  deed: OpenDeed;
  /** By the wall clock, since the phone may have slept. */
  time: number;
}

/** The player may have set the clock back. */
const isRecent = ({ time }: Payment) => Math.abs(clock.wallTime - time) < COUNTED_AFTER_MS;

/** For what the backend would go on offering: it shows seconds later that it has paid. */
export class LatelyPaid {
  private _payments: Payment[] = [];

  add(deed: OpenDeed): void {
    this._payments = [...this._payments.filter(isRecent), { deed, time: clock.wallTime }];
  }

  has(isMeant: (deed: OpenDeed) => boolean): boolean {
    return this._payments.some(payment => isRecent(payment) && isMeant(payment.deed));
  }
}
