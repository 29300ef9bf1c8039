import { clock, Node, type Point, stage, timers } from '../../engine/index.ts';

/** How long the shield blocks taps. A second tap on purpose usually comes later. */
const DOUBLE_TAP_MS = 200;
const SHIELD_SIZE = 100;
/** Three taps within `withinMs` are a burst. After a burst, the player counts as still tapping for `restMs`. */
const BURST = { taps: 3, withinMs: 1000, restMs: 1000 };

/** Blocks the second tap of a double tap. Otherwise, it would hit whatever the first tap has opened or uncovered. */
export class TapShield {
  readonly #node = new Node();
  /** Times of the latest presses, to recognize a burst. */
  #presses: number[] = [];

  constructor() {
    this.#node.blocking = true;
    this.#node.setSize(SHIELD_SIZE);
  }

  /** Blocks taps around this point for a moment. */
  coverPoint({ x, y }: Point): void {
    stage.addChild(this.#node).position.set(x - SHIELD_SIZE / 2, y - SHIELD_SIZE / 2);
    timers.once(DOUBLE_TAP_MS, this.#node.removeFromParent, this.#node);
  }

  notePress(): void {
    this.#presses = [...this.#presses, clock.now].slice(-BURST.taps);
  }

  /**
   * Runs `show` when the player has stopped tapping. Use this to open ads: they cover the shield, so it can't keep a second tap
   * from hitting them.
   */
  whenFingerRests(show: () => void): void {
    const wait = this.#restingFrom - clock.now;
    if (wait > 0) timers.once(wait, () => this.whenFingerRests(show), this);
    else show();
  }

  get #restingFrom(): number {
    const [first, , last] = this.#presses;
    const isBurst = last - first < BURST.withinMs;
    return (this.#presses.at(-1) ?? Number.NEGATIVE_INFINITY) + (isBurst ? BURST.restMs : DOUBLE_TAP_MS);
  }
}
