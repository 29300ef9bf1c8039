import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import type { WindowPart } from '../WindowBase.ts';

const SECOND_MS = 1000;

/**
 * Shows the time left at its start and then every second; at the end it shows 0, stops and calls `_ended`.
 * Taken with `use`, it stops when its window closes; held without, it runs on.
 */
export class Countdown implements WindowPart {
  constructor(
    private readonly _onTick: (leftMs: number) => void,
    private readonly _onEnd?: () => void,
  ) {}

  /** To a moment of the server's clock, or of the one given. Time in the background counts. */
  until(deadline: number, now = () => qj_common.servertime.now): void {
    this._start(() => deadline - now());
  }

  /** A second less at every tick but those at which it `rests`, so it stands still while the game does. */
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
