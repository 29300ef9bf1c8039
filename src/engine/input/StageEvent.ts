import type { Node } from '../stage/Node.ts';

export const FINGER_EVENTS = ['press', 'move', 'release', 'leave', 'tap'] as const;

export type StageEventType = (typeof FINGER_EVENTS)[number] | 'wheel';

/** What a listener of the finger or the wheel gets. */
export class StageEvent {
  /** The node whose listener is running; `target` is the node that was hit. */
  currentTarget: Node;
  stopped = false;

  constructor(
    readonly type: StageEventType,
    readonly stageX: number,
    readonly stageY: number,
    readonly target: Node,
    /** Stage pixels by which the wheel asks to scroll down. */
    readonly wheelDelta = 0,
  ) {
    this.currentTarget = target;
  }

  /** Keeps the event from the parents. The stage hears it all the same. */
  stopPropagation(): void {
    this.stopped = true;
  }
}

/** What a "keyup" listener of the stage gets. */
export interface KeyEvent {
  keyCode: number;
  ctrlKey: boolean;
}
