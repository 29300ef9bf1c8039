import { type Node, type StageEvent, stage } from '../../engine/index.ts';
import type { Look } from '../package/format.ts';
import type { Controller } from './Controller.ts';
import type { DesignedChild } from './DesignedChild.ts';
import { commonLook, pickLook } from './looks.ts';

interface Pressable {
  /** Takes the finger, and keeps its size so that the finger cannot slip off. */
  node: Node;
  face: Node;
  scale: number;
  children: readonly DesignedChild[];
  controller?: Controller;
}

const UP = 0;
const DOWN = 1;

const held = new Set<PressLook>();
/** The press that a button has answered already, so that a card around it keeps still. */
let answered: StageEvent | undefined;

/** Lets everything come up that is held down: the finger has begun to scroll. */
export function releasePressed(): void {
  for (const look of held) look.release();
}

/** How a component looks while a finger is down on it. */
export class PressLook {
  readonly #pressable: Pressable;
  #undo: { child: DesignedChild; before: Look; pressed: Look }[] = [];

  constructor(pressable: Pressable) {
    this.#pressable = pressable;
    pressable.node.on('press', this.#press, this);
    pressable.node.on('leave', this.release, this);
  }

  release(): void {
    if (!held.delete(this)) return;
    stage.off('release', this.release, this);
    // What a page or code has changed in the meantime stays.
    for (const { child, before, pressed } of this.#undo) {
      child.show(pickLook(before, commonLook(child.read(pressed), pressed)));
    }
    this.#show(1, UP);
  }

  #press(event: StageEvent): void {
    if (event === answered || held.has(this)) return;
    const { node, scale, children } = this.#pressable;
    if (node.hasListener('tap')) answered = event;
    held.add(this);
    stage.on('release', this.release, this);
    this.#show(scale, DOWN);
    this.#undo = children.flatMap(child => {
      const { pressed } = child.data;
      if (!pressed) return [];
      const before = child.read(pressed);
      child.show(pressed);
      return { child, before, pressed: child.read(pressed) };
    });
  }

  #show(scale: number, page: number): void {
    const { node, face, controller } = this.#pressable;
    face.scale.set(scale);
    face.position.set((node.width * (1 - scale)) / 2, (node.height * (1 - scale)) / 2);
    if (controller && page < controller.pages.length) controller.selectedIndex = page;
  }
}
