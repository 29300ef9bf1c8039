import { timers } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect } from '../../component/Effect.ts';
import type { WindowPart } from '../WindowBase.ts';

const SHAKE_EVERY_MS = 5000;

/** A small, glittering red packet. It shakes every five seconds while `_shouldShake` returns true. */
export class PacketGlint implements WindowPart {
  private readonly _packet: Effect;

  /** `still` is a picture that is shown until the animation has loaded. */
  constructor(
    container: UIObject,
    still?: UIObject,
    private readonly _shouldShake = () => true,
  ) {
    this._packet = new Effect(container, LoadDef.Sk_hongbaolingqu, { rate: 1.2, placeholder: still });
  }

  onShow(): void {
    this._playIdle();
    timers.loop(SHAKE_EVERY_MS, this.shake, this);
  }

  onHide(): void {
    timers.clear(this.shake, this);
  }

  shake(): void {
    if (this._shouldShake()) this._packet.play('yao', () => this._playIdle());
  }

  private _playIdle(): void {
    this._packet.loop('idle');
  }
}
