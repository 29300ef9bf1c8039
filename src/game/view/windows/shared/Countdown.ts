import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import type { WindowPart } from '../WindowBase.ts';

const SECOND_MS = 1000;

/**
 * Calls `_onTick` with the time left, at once and then every second. At 0, stops and calls `_onEnd`. If a window takes the
 * countdown with `use`, it also stops when the window closes.
 */
export class Countdown implements WindowPart {
  constructor(
    private readonly _onTick: (leftMs: number) => void,
    private readonly _onEnd?: () => void,
  ) {}

  /** Counts down to a time of the server's clock, or of the clock `now`. Time in the background counts, too. */
  until(deadline: number, now = () => qj_common.servertime.now): void {
    this._start(() => deadline - now());
  }

  /** Counts down from `ms`. Doesn't count while the game is in the background or `isPaused` returns true. */
  from(ms: number, isPaused = () => false): void {
    let left = ms + SECOND_MS;
    this._start(() => {
      if (left > ms || !isPaused()) left -= SECOND_MS;
      return left;
    });
  }

  stop(): void {
    timers.clear(this._tick, this);
  }

  onHide(): void {
    this.stop();
  }

  private _start(readLeft: () => number): void {
    timers.loop(SECOND_MS, this._tick, this, readLeft);
    this._tick(readLeft);
  }

  private _tick(readLeft: () => number): void {
    const left = readLeft();
    this._onTick(Math.max(left, 0));
    if (left > 0) return;
    this.stop();
    this._onEnd?.();
  }
}
