import { Skeleton, timers } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import type { WindowPart } from '../WindowBase.ts';

const REST_MS = 1000;
/** The button that the sweeps are drawn for. */
const DRAWN_FOR = { width: 340, height: 96 };

/** A light that runs over a button, again and again, for as long as its window is open. */
export class Sweep implements WindowPart {
  private readonly _light = new Skeleton();
  private _isWanted = false;

  /** The light is fitted to `container`, which covers the button's face. */
  constructor(container: UIObject) {
    const { width, height } = container;
    const light = container.displayObject.addChild(this._light);
    light.position.set(width / 2, height / 2);
    light.scale.set(width / DRAWN_FOR.width, height / DRAWN_FOR.height);
    light.blendMode = 'add';
    light.load(LoadDef.SK_anniusaoguang, () => (this._isWanted ? this._run() : this.onHide()));
  }

  onShow(): void {
    this._isWanted = true;
    this._run();
  }

  onHide(): void {
    this._isWanted = false;
    this._light.stop();
    this._light.visible = false;
    timers.clear(this._run, this);
  }

  private _run(): void {
    timers.clear(this._run, this);
    this._light.visible = true;
    this._light.play('newAnimation', { done: () => this._rest() });
  }

  private _rest(): void {
    this._light.visible = false;
    timers.once(REST_MS, this._run, this);
  }
}
