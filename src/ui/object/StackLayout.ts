import type { Stack } from '../package/format.ts';
import type { DesignedChild } from '../state/DesignedChild.ts';
import type { UIObject } from './UIObject.ts';

const ALIGN = { start: 0, center: 0.5, end: 1 };

/** Lets objects follow each other in a column or a row, closed up over those that are hidden or gone. */
export class StackLayout {
  readonly #stack: Stack;
  readonly #designed: readonly DesignedChild[];
  readonly #place: 'x' | 'y';
  readonly #length: 'width' | 'height';
  readonly #room: number;
  #start = 0;
  #arranging = false;

  constructor(stack: Stack, designed: readonly DesignedChild[]) {
    const vertical = stack.direction === 'vertical';
    this.#stack = stack;
    this.#designed = designed;
    this.#place = vertical ? 'y' : 'x';
    this.#length = vertical ? 'height' : 'width';
    // The data's boxes count, because a text that sizes itself has left its own already.
    this.#room = this.#sum(designed.map(({ data, object }) => data[this.#length] ?? object[this.#length]));
    const first = designed[0];
    if (!first) return;
    const corner = vertical ? first.object.cornerY : first.object.cornerX;
    this.#start = first.object.anchored ? corner : (first.data[this.#place] ?? corner);
  }

  /** For a group that is moved as a whole. */
  moveBy(x: number, y: number): void {
    this.#start += this.#place === 'x' ? x : y;
  }

  arrange(members: readonly UIObject[]): void {
    if (this.#arranging) return;
    this.#arranging = true;
    const showing = members.filter(member => member.displayObject.visible);
    const [first, last] = [this.#designed[0]?.shift, this.#designed.at(-1)?.shift];
    const gained = last ? last[this.#place] + last[this.#length] - first[this.#place] : 0;
    const spare = this.#room + gained - this.#sum(showing.map(member => member[this.#length]));
    let place = this.#start + (first?.[this.#place] ?? 0) + spare * ALIGN[this.#stack.align ?? 'start'];
    for (const member of showing) {
      if (this.#place === 'y') member.setCorner(member.cornerX, place);
      else member.setCorner(place, member.cornerY);
      place += member[this.#length] + this.#stack.gap;
    }
    this.#arranging = false;
  }

  #sum(lengths: number[]): number {
    return lengths.reduce((sum, length) => sum + length + this.#stack.gap, -this.#stack.gap);
  }
}
