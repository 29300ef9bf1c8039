import type { Transition, UIObject } from '../../../../ui/index.ts';
import type { WindowPart } from '../WindowBase.ts';
import { Sweep } from './Sweep.ts';

export interface VideoButton {
  effectContainer: UIObject;
  breathing: Transition;
}

/** Draws the eye to a video button for as long as its window is open: it breathes, and a light runs over it. */
export class Attention implements WindowPart {
  private readonly _sweep: Sweep;

  constructor(private readonly _button: VideoButton) {
    this._sweep = new Sweep(_button.effectContainer);
  }

  onShow(): void {
    this._sweep.onShow();
    this._button.breathing.loop();
  }

  onHide(): void {
    this._sweep.onHide();
    this._button.breathing.stop();
  }
}
