import { Node, type Point, stage, timers } from '../../engine/index.ts';

/** A tap that is meant comes later, or lands elsewhere. */
const SHIELD_MS = 200;
const SIDE = 100;

/** Keeps the second half of a double tap from what the first half has uncovered or brought up. */
export class TapShield {
  readonly #node = new Node();

  constructor() {
    this.#node.blocking = true;
    this.#node.setSize(SIDE);
  }

  cover({ x, y }: Point): void {
    stage.addChild(this.#node).position.set(x - SIDE / 2, y - SIDE / 2);
    timers.once(SHIELD_MS, this.#node.removeFromParent, this.#node);
  }
}
