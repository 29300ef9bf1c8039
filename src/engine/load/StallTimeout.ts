import { clock } from '../time/clock.ts';

const TIMEOUT_STEPS = 3;

/**
 * Calls `giveUp` if `renew` hasn't been called for `ms`. Waits in several short steps, because a single long timer would run
 * out while the phone sleeps.
 */
export class StallTimeout {
  private timeout = 0;

  constructor(
    private readonly ms: number,
    private readonly giveUp: () => void,
  ) {
    this.renew();
  }

  renew(): void {
    this.end();
    this.wait(TIMEOUT_STEPS);
  }

  end(): void {
    clock.clearTimeout(this.timeout);
  }

  private wait(steps: number): void {
    const next = steps > 1 ? () => this.wait(steps - 1) : this.giveUp;
    this.timeout = clock.setTimeout(next, this.ms / TIMEOUT_STEPS);
  }
}
