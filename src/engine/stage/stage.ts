import { MIN_STAGE_HEIGHT, STAGE_WIDTH } from '../platform/Platform.ts';
import { Node } from './Node.ts';

/** The root node of everything that is drawn. Emits "resize" and "keyup", and receives all touch events. */
class Stage extends Node {
  constructor() {
    super();
    this.blocking = true;
    this.setSize(STAGE_WIDTH, MIN_STAGE_HEIGHT);
  }

  protected override get isStage(): boolean {
    return true;
  }

  protected override onResize(): void {
    this.emit('resize');
  }
}

export const stage: Node = new Stage();
