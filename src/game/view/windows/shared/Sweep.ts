import type { UIObject } from '../../../../ui/index.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect } from '../../component/Effect.ts';
import type { WindowPart } from '../WindowBase.ts';

export interface SweepOptions {
  /** The animation of the light, from `LoadDef`. */
  file?: string;
  restMs?: number;
}

const DEFAULT_BUTTON_SIZE = [340, 96];
/** The size of the button for which each light animation was drawn, in px. */
const BUTTON_SIZE_BY_LIGHT: Record<string, number[]> = {
  [LoadDef.SK_liuguang]: [260, 84],
  [LoadDef.SK_newplayercashout_saoguang]: [620, 200],
};

/** A light that runs over a button every second or so while the window is open. */
export class Sweep implements WindowPart {
  private readonly _light: Effect;
  private readonly _restMs: number;
  private _isOpen = false;
  private _isOn = true;

  /** Stretches the light to the size of `container`, which must cover the button. */
  constructor(container: UIObject, { file = LoadDef.SK_anniusaoguang, restMs = 1000 }: SweepOptions = {}) {
    const [width, height] = BUTTON_SIZE_BY_LIGHT[file] ?? DEFAULT_BUTTON_SIZE;
    const fit = { scaleX: container.width / width, scaleY: container.height / height };
    this._light = new Effect(container, file, { ...fit, additive: true });
    this._restMs = restMs;
  }

  set isOn(isOn: boolean) {
    if (isOn === this._isOn) return;
    this._isOn = isOn;
    this._update();
  }

  onShow(): void {
    this._isOpen = true;
    this._update();
  }

  onHide(): void {
    this._isOpen = false;
    this._update();
  }

  private _update(): void {
    if (this._isOpen && this._isOn) this._light.repeatWithPauses(this._restMs);
    else this._light.hide();
  }
}
