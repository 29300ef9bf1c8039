import type { UIObject } from '../object/UIObject.ts';
import type { ChildData, Look } from '../package/format.ts';
import type { Controller } from './Controller.ts';
import { mergeLooks, onlyPropertiesOf } from './looks.ts';

const BOX_FIELDS = ['x', 'y', 'width', 'height'] as const;

/** A child with its data from the UI package. Adapts the child when its parent changes its size or its state. */
export class DesignedChild {
  /** How far the child has moved and grown because its parent is larger than designed. */
  readonly shift = { x: 0, y: 0, width: 0, height: 0 };
  /** The designed values of all properties that a controller's pages (states) change, by controller name. */
  readonly #designedLooks = new Map<string, Look>();

  constructor(
    readonly object: UIObject,
    readonly data: ChildData,
  ) {}

  /**
   * Moves and resizes the child with its parent, which is larger than designed by `gainedWidth` and `gainedHeight`. Starts from
   * the child's current box, so that changes by the game aren't lost.
   */
  followParentSize(gainedWidth: number, gainedHeight: number): void {
    const { move = 0, grow = 0, moveX = 0, growX = 0 } = this.data;
    if (!(move || grow || moveX || growX)) return;
    const { object, shift } = this;
    const before = { ...shift };
    shift.x = gainedWidth * moveX;
    shift.y = gainedHeight * move;
    shift.width = gainedWidth * growX;
    shift.height = gainedHeight * grow;
    // A group has already moved with its members, so don't move it again.
    if (this.data.kind === 'group') return;
    object.setXY(object.x + shift.x - before.x, object.y + shift.y - before.y);
    object.setSize(object.width + shift.width - before.width, object.height + shift.height - before.height);
  }

  /**
   * Changes the child. The positions and sizes in `look` are for a parent of the designed size. If the parent is larger, adds
   * the child's `shift` to them.
   */
  applyLook(look: Look): void {
    this.object.applyLook(this.#withShift(look, 1));
  }

  /**
   * Returns the child's current values of all properties in `named`. Subtracts `shift` from positions and sizes, because
   * `applyLook` adds it again.
   */
  currentLook(named: Look): Look {
    return this.#withShift(onlyPropertiesOf(this.object.currentLook(named), named), -1);
  }

  /**
   * Adapts the child to the parent's state, which consists of one selected page for each controller. `changed` is undefined
   * when the child is created.
   */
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
        this.#designedLooks.set(name, this.currentLook(Object.values(pages).reduce(mergeLooks, {})));
      }
      this.applyLook(ofAll);
      return;
    }
    const designed = this.#designedLooks.get(changed.name)!;
    this.applyLook(mergeLooks(designed, onlyPropertiesOf(ofAll, designed)));
  }

  #withShift(look: Look, sign: number): Look {
    const shifted = { ...look };
    for (const field of BOX_FIELDS) {
      if (shifted[field] !== undefined) shifted[field] += sign * this.shift[field];
    }
    return shifted;
  }
}
