import type { Transition } from '../../../../ui/index.ts';
import type { WindowPart } from '../WindowBase.ts';

/** Loops a transition for as long as its window is open. */
export class Breathing implements WindowPart {
  constructor(private readonly _transition: Transition) {}

  onShow(): void {
    this._transition.loop();
  }

  onHide(): void {
    this._transition.stop();
  }
}
