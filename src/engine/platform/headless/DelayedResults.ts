interface Delivery {
  /** The time of the delivery. Infinity until the result is known. */
  due: number;
  deliver(): void;
}

/**
 * Delivers replies and files to the engine in a headless test. They arrive after a simulated delay, and always in the same
 * order.
 */
export class DelayedResults {
  /** Milliseconds since the start of the run. */
  now = 0;

  private deliveries: Delivery[] = [];
  private work: Promise<void>[] = [];

  constructor(private readonly onError: (error: unknown) => void) {}

  get hasUnknownResults(): boolean {
    return this.work.length > 0;
  }

  /**
   * Calls `produce`, and passes its result to `deliver` after a simulated delay. If `produce` throws, the result is undefined.
   */
  request<Result>(
    produce: () => Result | undefined | Promise<Result | undefined>,
    deliver: (result: Result | undefined) => void,
    delayOf: (result: Result | undefined) => number = () => 0,
  ): void {
    const asked = this.now;
    let result: Result | undefined;
    const delivery = { due: Infinity, deliver: () => deliver(result) };
    this.deliveries.push(delivery);
    const work = async () => {
      try {
        result = await produce();
      } catch (error) {
        this.onError(error);
      }
      delivery.due = asked + delayOf(result);
      if (delivery.due === Infinity) this.deliveries = this.deliveries.filter(other => other !== delivery);
    };
    this.work.push(work());
  }

  async waitUntilResultsKnown(): Promise<void> {
    await Promise.all(this.work.splice(0));
  }

  advance(ms: number): void {
    this.now += ms;
    if (!this.deliveries.length) return;
    const due = this.deliveries.filter(delivery => delivery.due <= this.now + 1e-6);
    this.deliveries = this.deliveries.filter(delivery => !due.includes(delivery));
    for (const delivery of due.sort((a, b) => a.due - b.due)) delivery.deliver();
  }
}
