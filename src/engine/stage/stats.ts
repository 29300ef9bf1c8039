/*
 * Shows a label with the frame rate and the node count, which a repeating timer rewrites from
 * `show` until `hide`.
 */
import { Text } from '../text/Text.ts';
import { clock } from '../time/clock.ts';
import { timers } from '../time/timers.ts';
import { stage } from './stage.ts';

const REFRESH_INTERVAL = 500;
const ABOVE_EVERYTHING = Number.MAX_SAFE_INTEGER;

interface Branch {
  children: Branch[];
}

/** Shows developers the frame rate and the number of nodes on the stage. */
class Stats {
  private label?: Text;
  private lastFrame = 0;

  get shown(): boolean {
    return this.label !== undefined;
  }

  show(): void {
    // A second call would otherwise add another label and another timer.
    if (this.label) return;
    this.label = stage.addChild(new Text({ color: '#ffff66', edgeWidth: 3 }, { changing: true }));
    this.label.position.set(8);
    this.label.touchable = false;
    this.label.zIndex = ABOVE_EVERYTHING;
    this.lastFrame = clock.frame;
    timers.loop(REFRESH_INTERVAL, this.refresh, this);
  }

  hide(): void {
    // Stop the timer too, because `refresh` relies on the label being there.
    timers.clearAll(this);
    this.label?.destroy();
    this.label = undefined;
  }

  private refresh(elapsed: number): void {
    // For example, 30 frames in 500 ms give 30 * 1000 / 500 = 60.
    const rate = Math.round(((clock.frame - this.lastFrame) * 1000) / elapsed);
    this.lastFrame = clock.frame;
    this.label!.text = `FPS ${rate}\nNodes ${countNodes(stage)}`;
  }
}

function countNodes({ children }: Branch): number {
  // The sum starts at 1 for the node itself, so a node with two leaves counts 3.
  return children.reduce((sum, child) => sum + countNodes(child), 1);
}

export const stats = new Stats();
