import { timers } from '../../../../engine/index.ts';
import type { fui_cpt_lottery_item } from '../../fui/game.ts';

const FAST_LAPS = 3;
const FAST_LAPS_MS = 3000;
const SLOWER_BY_MS_PER_STEP = 70;
const HALF_BLINK_COUNT = 5;
const FLIP_EVERY_MS = 500;

/** The light that runs around the lottery's cells. */
export class LotteryLight {
  private _at = 0;

  constructor(private readonly _cells: readonly fui_cpt_lottery_item[]) {
    this._moveTo(0);
  }

  /** Runs three fast laps, then slows down until the light reaches `goal`. */
  run(goal: number, arrived: () => void): void {
    const cells = this._cells.length;
    const fast = FAST_LAPS_MS / (FAST_LAPS * cells);
    const slowSteps = goal < cells / 2 ? goal + cells : goal;
    const steps = [
      ...Array.from({ length: FAST_LAPS * cells }, () => fast),
      ...Array.from({ length: slowSteps }, (_, index) => fast + SLOWER_BY_MS_PER_STEP * (index + 1)),
    ];
    let left = steps.reduce((sum, ms) => sum + ms, 0);
    let waited = 0;
    const onFrame = (elapsed: number) => {
      left -= elapsed;
      waited += elapsed;
      if (left <= 0) {
        // At a low frame rate, the light lags behind. So put it on the goal.
        timers.clear(onFrame, this);
        this._moveTo(goal);
        arrived();
      } else if (waited >= steps[0]) {
        waited -= steps.shift()!;
        this._moveTo((this._at + 1) % cells);
      }
    };
    this._moveTo(0);
    timers.frameLoop(1, onFrame, this);
  }

  /** Lets the current cell blink. At the end it stays lit. */
  blink(done: () => void): void {
    const { c2, flash } = this._cells[this._at];
    let blinks = 0;
    const flip = () => {
      c2.selectedPage = ++blinks % 2 ? 'dark' : 'lit';
      if (c2.selectedPage === 'lit') flash.play();
      if (blinks < HALF_BLINK_COUNT) return;
      timers.clear(flip, this);
      this._moveTo(this._at);
      done();
    };
    flash.play();
    timers.loop(FLIP_EVERY_MS, flip, this);
  }

  private _moveTo(at: number): void {
    this._at = at;
    for (const [index, { c2 }] of this._cells.entries()) c2.selectedIndex = Number(index === at);
  }
}
