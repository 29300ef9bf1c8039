import { qj_common } from '../../../../com/index.ts';
import { Ease, timers, tweens } from '../../../../engine/index.ts';
import type { Transition, UIObject } from '../../../../ui/index.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import type { WindowPart } from '../WindowBase.ts';

/** A panel made with `closedPacket` in `resources/ui/components/reward/closedPacket.ts`. */
export interface PacketPane {
  n58: UIObject;
  breathing: Transition;
  opening: Transition;
}

const OPENED_AFTER_MS = 1275;
const SLOW_TURN_EVERY_MS = 1470;

/**
 * Animates the opening of a red packet. The packet pulses until the player taps it. Then its seal turns while a light grows.
 */
export class Seal implements WindowPart {
  private _isBroken = false;

  constructor(private readonly _pane: PacketPane) {}

  /** True after the player has tapped the packet, until the window closes. */
  get isBroken(): boolean {
    return this._isBroken;
  }

  onShow(): void {
    if (!this._isBroken) this._pane.breathing.loop();
  }

  onHide(): void {
    const { n58, breathing, opening } = this._pane;
    this._isBroken = false;
    timers.clearAll(this);
    tweens.clearAll(n58);
    n58.scaleX = 1;
    breathing.stop();
    // Reset the packet to its look before the tap: `stop` jumps to the end of the reversed transition.
    opening.playReverse();
    opening.stop();
  }

  breakAndTurnOnce(opened: () => void): void {
    this._break();
    this._turnOverAndBack(550, 650);
    timers.once(OPENED_AFTER_MS, opened, this);
  }

  /** Turns the seal until the window closes. */
  breakAndKeepTurning(): void {
    this._break();
    this._turnOverSlowlyOnce();
    timers.loop(SLOW_TURN_EVERY_MS, this._turnOverSlowlyOnce, this);
  }

  private _break(): void {
    this._isBroken = true;
    this._pane.breathing.stop();
    this._pane.opening.play();
    qj_common.sound.playSound(SoundDef.REDBAD);
  }

  private _turnOverSlowlyOnce(): void {
    this._turnOverAndBack(700, 700);
  }

  private _turnOverAndBack(ms: number, backAfter: number): void {
    const ease = Ease.sineInOut;
    tweens.to(this._pane.n58, { scaleX: -1 }, ms, { ease });
    tweens.to(this._pane.n58, { scaleX: 1 }, ms, { ease, delay: backAfter });
  }
}
