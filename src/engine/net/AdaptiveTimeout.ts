import { clock } from '../time/clock.ts';
import { HttpError } from './HttpError.ts';

const MAX_TIMEOUT_MS = 10_000;

/** The time-out for requests to one service. Doubles after each time-out, and is reset to `usualMs` after a fast reply. */
export class AdaptiveTimeout {
  private currentMs: number;

  constructor(private readonly usualMs: number) {
    this.currentMs = usualMs;
  }

  async wait(request: (timeout: number) => Promise<string>): Promise<string> {
    const sentAt = clock.now;
    try {
      const reply = await request(this.currentMs);
      if (clock.now - sentAt < this.usualMs) this.currentMs = this.usualMs;
      return reply;
    } catch (failure) {
      const isTooLate = failure instanceof HttpError && failure.reason === 'timeout';
      if (isTooLate) this.currentMs = Math.min(2 * this.currentMs, MAX_TIMEOUT_MS);
      throw failure;
    }
  }
}
