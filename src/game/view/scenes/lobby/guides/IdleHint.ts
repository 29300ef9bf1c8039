import { stage, timers } from '../../../../../engine/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';

const IDLE_SECONDS = 6;
const SHOWN_MS = 5000;

/** Decides when a drawn finger points at a button: for a few seconds, if the player hasn't touched the screen for a while. */
export class IdleHint {
  private _idleSeconds = 0;

  constructor(
    private readonly _isWorthIt: () => boolean,
    private readonly _onChange: () => void,
  ) {
    stage.on('press', this._dismiss, this);
  }

  get isDue(): boolean {
    return timers.has(this._onChange, this);
  }

  tick(): void {
    if (GameMgr.Inst.isGuide || this.isDue || ++this._idleSeconds < IDLE_SECONDS) return;
    this._idleSeconds = 0;
    if (this._isWorthIt()) timers.once(SHOWN_MS, this._onChange, this);
  }

  private _dismiss(): void {
    this._idleSeconds = 0;
    timers.clearAll(this);
    this._onChange();
  }
}
