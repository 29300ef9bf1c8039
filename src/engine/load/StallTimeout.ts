import { clock } from '../time/clock.ts';

const TIMEOUT_STEPS = 3;

/**
 * Runs `giveUp` when there was no sign of life for so long. It waits in steps: a page that slept, or whose frames were held
 * back, leaps over one of them at most, since it could hear nothing meanwhile.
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
