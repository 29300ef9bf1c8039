/*
 * Keeps a value, a maximum and a title format, and derives the look of the bar from them.
 * `onChildrenReady` takes the starting settings and the bar's designed box from the component
 * data. Later changes of the settings or the size lead to `#draw`, which computes everything from
 * the stored state, so repeated draws don't add up. A tween feeds its intermediate values through
 * `#setValue`.
 */
import { type Tween, tweens } from '../../engine/index.ts';
import type { ComponentData, ProgressData } from '../package/format.ts';
import type { DesignedChild } from '../state/DesignedChild.ts';
import { TextField } from '../text/TextField.ts';
import { Component } from './Component.ts';
import { Image } from './Image.ts';

export type TitleType = NonNullable<ProgressData['titleType']>;

/** Added before rounding down. Otherwise, 0.29 would show as 28 %, because computers can't store it exactly. */
const ROUNDING_MARGIN = 1e-7;

const TITLE_FORMATS: Record<TitleType, (share: number, value: number, max: number) => string> = {
  0: share => `${Math.floor(share * 100 + ROUNDING_MARGIN)}%`,
  1: (_share, value, max) => `${Math.floor(value)}/${Math.floor(max)}`,
  2: (_share, value) => `${Math.floor(value)}`,
  3: (_share, _value, max) => `${Math.floor(max)}`,
  // Cuts to two decimals: a share of 1/3 gives 3333 / 100, shown as "33.33%", and 0.5 gives "50%".
  4: share => `${Math.floor(share * 10000 + ROUNDING_MARGIN) / 100}%`,
};

/** Fills its child `bar` to the share `value` / `max`, and shows the progress as text in its child `title`. */
export class ProgressBar extends Component {
  #value = 0;
  #max = 100;
  #titleType: TitleType = 0;
  #tween: Tween | undefined;
  #bar: DesignedChild | undefined;
  #fill: ProgressData['fill'];
  /**
   * The bar's box at 100 %. `#draw` overwrites the bar's own size, so the full size can't be read
   * back from it later.
   */
  #fullBox = { y: 0, width: 0, height: 0 };

  get value(): number {
    return this.#value;
  }

  /** Stops a running `tweenValue`. Accepts values above `max`, because the game may set `max` afterwards. */
  set value(value: number) {
    this.#tween?.stop();
    this.#setValue(value);
  }

  get max(): number {
    return this.#max;
  }

  set max(max: number) {
    this.#max = max;
    this.#draw();
  }

  get titleType(): TitleType {
    return this.#titleType;
  }

  set titleType(type: TitleType) {
    this.#titleType = type;
    this.#draw();
  }

  /**
   * Starts at the current value, even in the middle of an earlier tween. The steps go through
   * `#setValue`, because the public setter would stop this very tween.
   */
  tweenValue(value: number, ms: number, done?: () => void): void {
    const running = { value: this.#value };
    this.#tween?.stop();
    this.#tween = tweens.to(running, { value }, ms, { step: () => this.#setValue(running.value), done });
  }

  override dispose(): void {
    this.#tween?.stop();
    super.dispose();
  }

  protected override onChildrenReady({ progress = {} }: ComponentData): void {
    this.#value = progress.value ?? 0;
    this.#max = progress.max ?? 100;
    this.#titleType = progress.titleType ?? 0;
    this.#fill = progress.fill;
    this.#bar = this.designedChild('bar');
    if (this.#bar) {
      const { y, width, height } = this.#bar.object;
      this.#fullBox = { y, width, height };
    }
    this.#draw();
  }

  protected override onResize(): void {
    super.onResize();
    this.#draw();
  }

  #setValue(value: number): void {
    if (value === this.#value) return;
    this.#value = value;
    this.#draw();
  }

  #draw(): void {
    // `|| 0` turns NaN into 0. With `max` 100, a value of 150 gives 1 and -5 gives 0. Title
    // formats 1 and 2 still get the unclamped value.
    const share = this.#max > 0 ? Math.min(1, Math.max(0, this.#value / this.#max || 0)) : 0;
    const title = this.designedChild('title')?.object;
    if (title instanceof TextField)
      title.text = TITLE_FORMATS[this.#titleType](share, this.#value, this.#max);
    if (!this.#bar) return;
    const { object: bar, shift } = this.#bar;
    const width = this.#fullBox.width + shift.width;
    const height = this.#fullBox.height + shift.height;
    if (this.#fill === 'ring' && bar instanceof Image) bar.sweep = share;
    else if (this.#fill !== 'up') bar.width = width * share;
    else {
      bar.height = height * share;
      // Keeps the lower edge in place. Without a shift, y 10, height 200 and share 0.25 give
      // height 50 and y 160, so the bar still ends at 210.
      bar.y = this.#fullBox.y + shift.y + height * (1 - share);
    }
  }
}
