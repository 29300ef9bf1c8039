import type { PointerPhase } from '../platform/Platform.ts';
import { Node } from '../stage/Node.ts';
import { stage } from '../stage/stage.ts';
import { hitTest } from './hitTest.ts';
import { StageEvent, type StageEventType } from './StageEvent.ts';

interface Finger {
  id: number;
  /** The pressed node and its parents. Empty if this press can no longer become a tap. */
  pressed: Node[];
  /** The node that is under the finger now, and its parents. */
  over: Node[];
}

/** Converts touches to events of nodes. Follows only one finger at a time: the one that touched the screen last. */
class Input {
  /** The last position of the finger on the stage. */
  x = 0;
  y = 0;

  private finger?: Finger;

  /** Call this when a press has become a drag. Lifting the finger then causes no tap. */
  cancelTap(): void {
    if (this.finger) this.finger.pressed = [];
  }

  handlePointer(phase: PointerPhase, x: number, y: number, id = 0): void {
    if (phase === 'down') {
      this.cancelPress();
      this.press(x, y, id);
      return;
    }
    const { finger } = this;
    if (finger?.id !== id) return;
    if (phase === 'cancel') {
      this.cancelPress();
      return;
    }
    this.moveFinger(finger, x, y);
    if (phase === 'move') this.send('move', finger.over);
    else this.release(finger);
  }

  wheel(x: number, y: number, delta: number): void {
    const path = pathAt(x, y);
    bubble(new StageEvent('wheel', x, y, path[0], delta), path);
  }

  /** Ends the current press without a tap, so that no button remains pressed. */
  cancelPress(): void {
    this.cancelTap();
    if (this.finger) this.release(this.finger);
  }

  private press(x: number, y: number, id: number): void {
    const path = pathAt(x, y);
    this.x = x;
    this.y = y;
    this.finger = { id, pressed: path, over: path };
    this.send('press', path);
  }

  private moveFinger(finger: Finger, x: number, y: number): void {
    const before = finger.over;
    this.x = x;
    this.y = y;
    finger.over = pathAt(x, y);
    for (const node of before) {
      if (!finger.over.includes(node)) node.emit('leave', new StageEvent('leave', x, y, node));
    }
  }

  private release(finger: Finger): void {
    this.send('release', finger.over);
    this.finger = undefined;
    const tapped = finger.over.filter(node => finger.pressed.includes(node));
    if (tapped.length) this.send('tap', tapped);
  }

  private send(type: StageEventType, path: Node[]): void {
    bubble(new StageEvent(type, this.x, this.y, path[0]), path);
  }
}

/** Returns the node at this point, followed by all its parents up to the stage. */
function pathAt(x: number, y: number): Node[] {
  const path: Node[] = [];
  for (let node: unknown = hitTest(x, y); node instanceof Node; node = node.parent) path.push(node);
  return path;
}

function bubble(event: StageEvent, path: Node[]): void {
  for (const node of path) {
    if (event.stopped && node !== stage) continue;
    event.currentTarget = node;
    node.emit(event.type, event);
  }
}

export const input = new Input();
