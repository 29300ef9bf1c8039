import type { OpenDeed } from '../../../model/datavo/entries.ts';
import { gameTime, record } from '../save/access.ts';

const COUNTED_AFTER_MS = 10_000;
/** Nothing is on offer anew so soon, but a window that was opened before may still stand there. */
const OFFERED_ANEW_AFTER_MS = 60_000;

/** The player may have set the clock back. */
const isWithin = (ms: number, { time = 0 }: OpenDeed) => Math.abs(gameTime() - time) < ms;

/** A look may still show the time before it was on offer. */
export const isJustAskedFor = (deed: OpenDeed) => isWithin(COUNTED_AFTER_MS, deed);

/**
 * For what the backend would go on offering: it shows seconds later that it has paid. The app may have ended and begun anew by
 * then, so the save record holds it.
 */
export class LatelyPaid {
  constructor(private readonly _isOwn: (deed: OpenDeed) => boolean) {}

  add(deed: OpenDeed): void {
    const data = record();
    const others = data.latelyPaid.filter(paid => isWithin(OFFERED_ANEW_AFTER_MS, paid));
    data.latelyPaid = [...others, { ...deed, time: gameTime() }];
  }

  has(isMeant: (deed: OpenDeed) => boolean, withinMs = COUNTED_AFTER_MS): boolean {
    return record().latelyPaid.some(paid => this._isOwn(paid) && isWithin(withinMs, paid) && isMeant(paid));
  }

  /** The very same: another request for it can only be a second one. */
  hasSame({ id, friend, before }: OpenDeed): boolean {
    const isSame = (paid: OpenDeed) => paid.id === id && paid.friend === friend && paid.before === before;
    return this.has(isSame, OFFERED_ANEW_AFTER_MS);
  }
}
