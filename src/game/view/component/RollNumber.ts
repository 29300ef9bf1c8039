import { timers } from '../../../engine/index.ts';
import type { Component, TextField } from '../../../ui/index.ts';
import { fui_rollingNumber } from '../fui/game.ts';

/** A frame that shows one digit. Three labels move through the frame as the wheel turns. */
interface DigitWheel extends Component {
  t_number0: TextField;
  t_number1: TextField;
  t_number2: TextField;
}

const DIGIT_COUNT = 10;
const LABEL_COUNT = 3;
/** How far a label moves from the middle of the frame until it is invisible. 1 is the height of the frame. */
const FADE_DISTANCE = 0.7;

/** One wheel of an odometer. It spins, slows down and stops at a digit. */
export class RollNumber {
  /** How far the wheel has turned, in digits. At 0, it shows the digit 0. */
  private _offset = 0;
  private _digit = 0;
  /** How long the wheel has been spinning or braking. Lags behind the real time on a slow phone. */
  private _elapsedMs = 0;

  constructor(
    readonly view: DigitWheel = fui_rollingNumber.createInstance(),
    private readonly _stepMs = 16,
    /** Duration of one turn at full speed. */
    private readonly _turnMs = 1000,
    private readonly _graceMs = 3000,
    private readonly _brakingTurns = 3,
  ) {}

  private get _brakingMs(): number {
    return 2 * this._brakingTurns * this._turnMs;
  }

  start(digit: number, spinMs: number): void {
    this.clear();
    this._digit = digit;
    this._elapsedMs = 0;
    timers.loop(this._stepMs, this._turnFurtherOrBrake, this, spinMs);
    timers.once(spinMs + this._brakingMs + this._graceMs, this._stopAtDigit, this);
  }

  clear(): void {
    timers.clearAll(this);
    this._turnTo(0);
  }

  private _turnFurtherOrBrake(spinMs: number): void {
    this._elapsedMs += this._stepMs;
    this._turnTo(this._offset + (DIGIT_COUNT * this._stepMs) / this._turnMs);
    if (this._elapsedMs < spinMs) return;
    this._turnTo(this._digit);
    this._elapsedMs = 0;
    timers.clear(this._turnFurtherOrBrake, this);
    timers.loop(this._stepMs, this._brake, this);
  }

  private _brake(): void {
    this._elapsedMs += this._stepMs;
    const left = 1 - this._elapsedMs / this._brakingMs;
    if (left > 0) this._turnTo(this._digit + DIGIT_COUNT * this._brakingTurns * (1 - left * left));
    else this._stopAtDigit();
  }

  private _stopAtDigit(): void {
    timers.clearAll(this);
    this._turnTo(this._digit);
  }

  private _turnTo(offset: number): void {
    const { t_number0, t_number1, t_number2, height } = this.view;
    this._offset = offset;
    [t_number0, t_number1, t_number2].forEach((label, index) => {
      // When a label leaves the frame at the bottom, it returns at the top and shows the digit three places further on.
      const wraps = Math.ceil((offset + index - 1) / LABEL_COUNT);
      const place = offset + index - wraps * LABEL_COUNT;
      label.y = place * height;
      const shown = 1 - Math.abs(place) / FADE_DISTANCE;
      // Hide the label by its scale. An alpha of 0 would make the renderer sort the whole stage.
      label.scaleX = Number(shown > 0);
      if (shown > 0) label.alpha = shown;
      label.text = (wraps * LABEL_COUNT - index + DIGIT_COUNT) % DIGIT_COUNT;
    });
  }
}
