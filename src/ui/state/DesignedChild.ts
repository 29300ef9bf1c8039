import type { UIObject } from '../object/UIObject.ts';
import type { ChildData, Look } from '../package/format.ts';
import type { Controller } from './Controller.ts';
import { mergeLooks, pickLook } from './looks.ts';

const BOX_FIELDS = ['x', 'y', 'width', 'height'] as const;

/** A child together with what the package says about it: how it follows its parent's size and pages. */
export class DesignedChild {
  /** What its parent's gained size has added to the designed values. */
  readonly shift = { x: 0, y: 0, width: 0, height: 0 };
  /** Per controller, the designed values of all that its pages change. */
  readonly #designedLooks = new Map<string, Look>();

  constructor(
    readonly object: UIObject,
    readonly data: ChildData,
  ) {}

  /** Moves and grows from where it is now, so that what code has set survives. */
  followParentSize(gainedWidth: number, gainedHeight: number): void {
    const { move = 0, grow = 0, moveX = 0, growX = 0 } = this.data;
    if (!(move || grow || moveX || growX)) return;
    const { object, shift } = this;
    const before = { ...shift };
    shift.x = gainedWidth * moveX;
    shift.y = gainedHeight * move;
    shift.width = gainedWidth * growX;
    shift.height = gainedHeight * grow;
    // A group has been carried along by its members.
    if (this.data.kind === 'group') return;
    object.setXY(object.x + shift.x - before.x, object.y + shift.y - before.y);
    object.setSize(object.width + shift.width - before.width, object.height + shift.height - before.height);
  }

  /** Applies a look that is given in designed values. */
  applyLook(look: Look): void {
    this.object.applyLook(this.#withShift(look, 1));
  }

  /** The present state of the properties that a look names, in designed values. */
  readLook(named: Look): Look {
    return this.#withShift(pickLook(this.object.readLook(named), named), -1);
  }

  /** Follows the controller that has changed, or at creation all of them. */
  applyPages(controllers: readonly Controller[], changed?: Controller): void {
    const { on, byPage } = this.data;
    if (on)
      this.object.isOnPage = controllers.every(
        ({ name, selectedIndex }) => on[name]?.includes(selectedIndex) ?? true,
      );
    if (!byPage || (changed && !byPage[changed.name])) return;
    const lookOf = ({ name, selectedIndex }: Controller) => byPage[name]?.[selectedIndex];
    const ofAll = controllers.map(lookOf).reduce<Look>(mergeLooks, {});
    if (!changed) {
      for (const [name, pages] of Object.entries(byPage)) {
        this.#designedLooks.set(name, this.readLook(Object.values(pages).reduce(mergeLooks, {})));
      }
      this.applyLook(ofAll);
      return;
    }
    const designed = this.#designedLooks.get(changed.name)!;
    this.applyLook(mergeLooks(designed, pickLook(ofAll, designed)));
  }

  #withShift(look: Look, sign: number): Look {
    const shifted = { ...look };
    for (const field of BOX_FIELDS) {
      if (shifted[field] !== undefined) shifted[field] += sign * this.shift[field];
    }
    return shifted;
  }
}
