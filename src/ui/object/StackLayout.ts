import type { Stack } from '../package/format.ts';
import type { DesignedChild } from '../state/DesignedChild.ts';
import type { UIObject } from './UIObject.ts';

const ALIGN_SHARES = { start: 0, center: 0.5, end: 1 };

/** Places objects one after another in a column or a row. Hidden and removed objects leave no gap. */
export class StackLayout {
  readonly #stack: Stack;
  readonly #designed: readonly DesignedChild[];
  readonly #positionField: 'x' | 'y';
  readonly #lengthField: 'width' | 'height';
  /**
   * Total length of all objects and gaps, as designed. If some objects are hidden, `align` places the others within this
   * length.
   */
  readonly #designedLength: number;
  #start = 0;
  #isArranging = false;

  constructor(stack: Stack, designed: readonly DesignedChild[]) {
    const vertical = stack.direction === 'vertical';
    this.#stack = stack;
    this.#designed = designed;
    this.#positionField = vertical ? 'y' : 'x';
    this.#lengthField = vertical ? 'height' : 'width';
    // Use the sizes from the data. A text with `autoSize` has changed its own size already.
    this.#designedLength = this.#sum(
      designed.map(({ data, object }) => data[this.#lengthField] ?? object[this.#lengthField]),
    );
    const first = designed[0];
    if (!first) return;
    const corner = vertical ? first.object.cornerY : first.object.cornerX;
    this.#start = first.object.anchored ? corner : (first.data[this.#positionField] ?? corner);
  }

  /** Moves the whole stack. `Group` calls this when the group is moved. */
  shiftStart(x: number, y: number): void {
    this.#start += this.#positionField === 'x' ? x : y;
  }

  arrange(members: readonly UIObject[]): void {
    if (this.#isArranging) return;
    this.#isArranging = true;
    const showing = members.filter(member => member.displayObject.visible);
    const [first, last] = [this.#designed[0]?.shift, this.#designed.at(-1)?.shift];
    const gained = last
      ? last[this.#positionField] + last[this.#lengthField] - first[this.#positionField]
      : 0;
    const spare = this.#designedLength + gained - this.#sum(showing.map(member => member[this.#lengthField]));
    let place =
      this.#start + (first?.[this.#positionField] ?? 0) + spare * ALIGN_SHARES[this.#stack.align ?? 'start'];
    for (const member of showing) {
      if (this.#positionField === 'y') member.setCorner(member.cornerX, place);
      else member.setCorner(place, member.cornerY);
      place += member[this.#lengthField] + this.#stack.gap;
    }
    this.#isArranging = false;
  }

  #sum(lengths: number[]): number {
    return lengths.reduce((sum, length) => sum + length + this.#stack.gap, -this.#stack.gap);
  }
}
