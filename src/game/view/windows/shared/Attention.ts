import type { Transition, UIObject } from '../../../../ui/index.ts';
import type { WindowPart } from '../WindowBase.ts';
import { Sweep, type SweepOptions } from './Sweep.ts';

export interface VideoButton {
  effectContainer: UIObject;
  breathing: Transition;
}

/** Highlights a video button while its window is open. The button pulses, and a light runs over it. */
export class Attention implements WindowPart {
  private readonly _sweep: Sweep;
  private _isOpen = false;
  private _isOn = true;

  constructor(
    private readonly _button: VideoButton,
    look?: SweepOptions,
  ) {
    this._sweep = new Sweep(_button.effectContainer, look);
  }

  set isOn(isOn: boolean) {
    this._isOn = isOn;
    this._sweep.isOn = isOn;
    this._updateBreathing();
  }

  onShow(): void {
    this._isOpen = true;
    this._sweep.onShow();
    this._updateBreathing();
  }

  onHide(): void {
    this._isOpen = false;
    this._sweep.onHide();
    this._updateBreathing();
  }

  private _updateBreathing(): void {
    this._button.breathing.setLooping(this._isOpen && this._isOn);
  }
}
