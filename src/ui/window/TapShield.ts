import { clock, Node, type Point, stage, timers } from '../../engine/index.ts';

/** A tap that is meant comes later, or lands elsewhere. */
const SHIELD_MS = 200;
const SHIELD_SIZE = 100;
/** Three taps within a second are a burst: that finger was told to be fast, and needs a moment to stop. */
const BURST = { taps: 3, withinMs: 1000, restMs: 1000 };

/** Keeps the second half of a double tap from what the first half has uncovered or brought up. */
export class TapShield {
  readonly #node = new Node();
  /** The latest ones. */
  #presses: number[] = [];

  constructor() {
    this.#node.blocking = true;
    this.#node.setSize(SHIELD_SIZE);
  }

  coverPoint({ x, y }: Point): void {
    stage.addChild(this.#node).position.set(x - SHIELD_SIZE / 2, y - SHIELD_SIZE / 2);
    timers.once(SHIELD_MS, this.#node.removeFromParent, this.#node);
  }

  notePress(): void {
    this.#presses = [...this.#presses, clock.now].slice(-BURST.taps);
  }

  /** No shield covers what lies over the canvas, such as an ad, so that comes when the finger rests. */
  whenFingerRests(show: () => void): void {
    const wait = this.#restingFrom - clock.now;
    if (wait > 0) timers.once(wait, () => this.whenFingerRests(show), this);
    else show();
  }

  get #restingFrom(): number {
    const [first, , last] = this.#presses;
    const isBurst = last - first < BURST.withinMs;
    return (this.#presses.at(-1) ?? Number.NEGATIVE_INFINITY) + (isBurst ? BURST.restMs : SHIELD_MS);
  }
}
