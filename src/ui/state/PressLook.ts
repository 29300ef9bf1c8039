import { type Node, type StageEvent, stage } from '../../engine/index.ts';
import type { Look } from '../package/format.ts';
import type { Controller } from './Controller.ts';
import type { DesignedChild } from './DesignedChild.ts';
import { equalPropertiesOf, onlyPropertiesOf } from './looks.ts';

interface Pressable {
  /** Receives the touch. This node doesn't shrink while pressed. Otherwise, a finger near its edge would slip off. */
  node: Node;
  /** The visible content, which shrinks while pressed. */
  face: Node;
  scale: number;
  children: readonly DesignedChild[];
  controller?: Controller;
}

const UP_PAGE = 0;
const DOWN_PAGE = 1;

const pressedNow = new Set<PressLook>();
/** The latest press that a button has handled. A component around the button, such as a card, ignores that press. */
let handledPress: StageEvent | undefined;

/** Ends the pressed look of all components, because the finger has begun to scroll. */
export function releaseAllPressed(): void {
  for (const look of pressedNow) look.release();
}

/** Makes a component look pressed while a finger is down on it. */
export class PressLook {
  readonly #pressable: Pressable;
  #changedChildren: { child: DesignedChild; before: Look; pressed: Look }[] = [];

  constructor(pressable: Pressable) {
    this.#pressable = pressable;
    pressable.node.on('press', this.#press, this);
    pressable.node.on('leave', this.release, this);
  }

  release(): void {
    if (!pressedNow.delete(this)) return;
    stage.off('release', this.release, this);
    // Restore only the properties that still have their pressed value. The game or a `Controller` has changed the others while
    // the finger was down.
    for (const { child, before, pressed } of this.#changedChildren) {
      child.applyLook(onlyPropertiesOf(before, equalPropertiesOf(child.currentLook(pressed), pressed)));
    }
    this.#show(1, UP_PAGE);
  }

  #press(event: StageEvent): void {
    if (event === handledPress || pressedNow.has(this)) return;
    const { node, scale, children } = this.#pressable;
    if (node.hasListener('tap')) handledPress = event;
    pressedNow.add(this);
    stage.on('release', this.release, this);
    this.#show(scale, DOWN_PAGE);
    this.#changedChildren = children.flatMap(child => {
      const { pressed } = child.data;
      if (!pressed) return [];
      const before = child.currentLook(pressed);
      child.applyLook(pressed);
      return { child, before, pressed: child.currentLook(pressed) };
    });
  }

  #show(scale: number, page: number): void {
    const { node, face, controller } = this.#pressable;
    face.scale.set(scale);
    face.position.set((node.width * (1 - scale)) / 2, (node.height * (1 - scale)) / 2);
    if (controller && page < controller.pages.length) controller.selectedIndex = page;
  }
}
