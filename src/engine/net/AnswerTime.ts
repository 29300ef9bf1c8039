import { clock } from '../time/clock.ts';
import { HttpError } from './HttpError.ts';

const LONGEST_MS = 10_000;

/** How long a service has for its answers: longer after each that came too late, until it is quick again. */
export class AnswerTime {
  private ms: number;

  constructor(private readonly usualMs: number) {
    this.ms = usualMs;
  }

  async wait(request: (timeout: number) => Promise<string>): Promise<string> {
    const sentAt = clock.now;
    try {
      const reply = await request(this.ms);
      if (clock.now - sentAt < this.usualMs) this.ms = this.usualMs;
      return reply;
    } catch (failure) {
      const isTooLate = failure instanceof HttpError && failure.reason === 'timeout';
      if (isTooLate) this.ms = Math.min(2 * this.ms, LONGEST_MS);
      throw failure;
    }
  }
}
