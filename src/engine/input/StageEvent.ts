import type { Node } from '../stage/Node.ts';

export const FINGER_EVENTS = ['press', 'move', 'release', 'leave', 'tap'] as const;

export type StageEventType = (typeof FINGER_EVENTS)[number] | 'wheel';

export class StageEvent {
  /** The node whose listener is running. `target` is the node that was touched. */
  currentTarget: Node;
  stopped = false;

  constructor(
    readonly type: StageEventType,
    readonly stageX: number,
    readonly stageY: number,
    readonly target: Node,
    /** How far the mouse wheel scrolls down, in stage pixels. */
    readonly wheelDelta = 0,
  ) {
    this.currentTarget = target;
  }

  /** Stops the event before it reaches the node's parents. The stage receives it anyway. */
  stopPropagation(): void {
    this.stopped = true;
  }
}

/** The event that listeners of "keyup" on the stage receive. */
export interface KeyEvent {
  keyCode: number;
  ctrlKey: boolean;
}
