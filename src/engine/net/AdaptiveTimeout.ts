import { clock } from '../time/clock.ts';
import { HttpError } from './HttpError.ts';

const MAX_TIMEOUT_MS = 10_000;

/** How long a service has for its answers: longer after each that came too late, until it is quick again. */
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
