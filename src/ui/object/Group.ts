import { boxAround, type Rect } from '../../engine/index.ts';
import type { GroupData } from '../package/format.ts';
import type { DesignedChild } from '../state/DesignedChild.ts';
import type { Component } from './Component.ts';
import { StackLayout } from './StackLayout.ts';
import { UIObject } from './UIObject.ts';

/** Siblings that are shown, faded and moved together. With a listener it takes taps over its box. */
export class Group extends UIObject {
  #members: UIObject[] = [];
  #stack: StackLayout | undefined;
  /** How a box that the package gives differs from the one around the members. */
  readonly #inset: Rect = { x: 0, y: 0, width: 0, height: 0 };
  #busy = false;

  /** For the factory, once all siblings exist and groups among the members have been gathered. */
  gather(designed: readonly DesignedChild[], data: GroupData): void {
    if (!designed.length) return;
    this.#members = designed.map(child => child.object);
    if (data.stack) this.#stack = new StackLayout(data.stack, designed);
    for (const member of this.#members) member.on('layout', this.#fit, this);
    const box = boxOf(this.#members);
    for (const side of ['x', 'y', 'width', 'height'] as const)
      this.#inset[side] = (data[side] ?? box[side]) - box[side];
    this.#fit();
    this.#tellMembers();
    if (this.grayed) this.showGrayed(true);
  }

  override setXY(x: number, y: number): void {
    const [across, down] = [x - this.x, y - this.y];
    if (!across && !down) return;
    this.#busy = true;
    this.#stack?.moveBy(across, down);
    for (const member of this.#members) member.setXY(member.x + across, member.y + down);
    this.#busy = false;
    super.setXY(x, y);
  }

  override noteParent(parent: Component | null): void {
    super.noteParent(parent);
    this.#fit();
  }

  protected override onAppearance(): void {
    this.#tellMembers();
  }

  protected override showGrayed(grayed: boolean): void {
    for (const member of this.#members) member.grayed = grayed;
  }

  #tellMembers(): void {
    for (const member of this.#members) member.followGroup(this);
  }

  #fit(): void {
    if (this.#busy) return;
    this.#busy = true;
    const present = this.#members.filter(member => !this.parent || member.parent === this.parent);
    this.#stack?.arrange(present);
    this.#busy = false;
    if (!present.length) return;
    const box = boxOf(present);
    super.setXY(box.x + this.#inset.x, box.y + this.#inset.y);
    this.setSize(box.width + this.#inset.width, box.height + this.#inset.height);
  }
}

function boxOf(objects: UIObject[]): Rect {
  const corners = objects.flatMap(({ cornerX: x, cornerY: y, width, height }) => [
    { x, y },
    { x: x + width, y: y + height },
  ]);
  return boxAround(corners);
}
