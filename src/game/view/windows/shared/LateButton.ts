import { timers, tweens } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import type { WindowPart } from '../WindowBase.ts';

const HIDDEN_MS = 2000;
const FADE_MS = 1000;

/**
 * A button with which the player declines an offer. It fades in after two seconds, so that the player reads the offer first.
 */
export class LateButton implements WindowPart {
  constructor(private readonly _button: UIObject) {}

  /** Runs automatically when the window opens. Call this to hide the button again while the window stays open. */
  hideThenFadeIn(): void {
    tweens.clearAll(this._button);
    this._button.visible = false;
    timers.once(HIDDEN_MS, this._fadeIn, this);
  }

  onShow(): void {
    this.hideThenFadeIn();
  }

  onHide(): void {
    timers.clear(this._fadeIn, this);
  }

  private _fadeIn(): void {
    this._button.visible = true;
    this._button.alpha = 0;
    tweens.to(this._button, { alpha: 1 }, FADE_MS);
  }
}
