import { boxAround, type Rect } from '../../engine/index.ts';
import type { GroupData } from '../package/format.ts';
import type { DesignedChild } from '../state/DesignedChild.ts';
import type { Component } from './Component.ts';
import { StackLayout } from './StackLayout.ts';
import { UIObject } from './UIObject.ts';

/** Shows, fades and moves several siblings together. If the group has a tap listener, it catches taps in its whole box. */
export class Group extends UIObject {
  #members: UIObject[] = [];
  #stack: StackLayout | undefined;
  /** The difference between the box that the UI package defines and the box around the members. */
  readonly #boxOffset: Rect = { x: 0, y: 0, width: 0, height: 0 };
  #isArranging = false;

  /** Called by the factory when all siblings exist. If a member is a group too, it must have its own members already. */
  setMembers(designed: readonly DesignedChild[], data: GroupData): void {
    if (!designed.length) return;
    this.#members = designed.map(child => child.object);
    if (data.stack) this.#stack = new StackLayout(data.stack, designed);
    for (const member of this.#members) member.on('layout', this.#fitToMembers, this);
    const box = boxAroundObjects(this.#members);
    for (const side of ['x', 'y', 'width', 'height'] as const)
      this.#boxOffset[side] = (data[side] ?? box[side]) - box[side];
    this.#fitToMembers();
    this.#updateMembers();
    if (this.grayed) this.showGrayed(true);
  }

  override setXY(x: number, y: number): void {
    const [across, down] = [x - this.x, y - this.y];
    if (!across && !down) return;
    this.#isArranging = true;
    this.#stack?.shiftStart(across, down);
    for (const member of this.#members) member.setXY(member.x + across, member.y + down);
    this.#isArranging = false;
    super.setXY(x, y);
  }

  override rememberParent(parent: Component | null): void {
    super.rememberParent(parent);
    this.#fitToMembers();
  }

  protected override onAppearanceChange(): void {
    this.#updateMembers();
  }

  protected override showGrayed(grayed: boolean): void {
    for (const member of this.#members) member.grayed = grayed;
  }

  #updateMembers(): void {
    for (const member of this.#members) member.applyGroup(this);
  }

  #fitToMembers(): void {
    if (this.#isArranging) return;
    this.#isArranging = true;
    const present = this.#members.filter(member => !this.parent || member.parent === this.parent);
    this.#stack?.arrange(present);
    this.#isArranging = false;
    if (!present.length) return;
    const box = boxAroundObjects(present);
    super.setXY(box.x + this.#boxOffset.x, box.y + this.#boxOffset.y);
    this.setSize(box.width + this.#boxOffset.width, box.height + this.#boxOffset.height);
  }
}

function boxAroundObjects(objects: UIObject[]): Rect {
  const corners = objects.flatMap(({ cornerX: x, cornerY: y, width, height }) => [
    { x, y },
    { x: x + width, y: y + height },
  ]);
  return boxAround(corners);
}
