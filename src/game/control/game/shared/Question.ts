import { timers } from '../../../../engine/index.ts';

const AGAIN_AFTER_MS = 5000;

/** A request whose answer the game cannot do without: it is sent again until the sender calls it answered. */
export class Question {
  constructor(private readonly _send: (answered: () => void) => void) {}

  /** Asked and not answered. */
  get isOpen(): boolean {
    return timers.has(this.ask, this);
  }

  ask(): void {
    timers.once(AGAIN_AFTER_MS, this.ask, this);
    this._send(() => this.drop());
  }

  /** The answer would come too late. */
  drop(): void {
    timers.clear(this.ask, this);
  }
}
