import { Clip } from '../stage/Clip.ts';
import { contains, type Point } from '../stage/geometry.ts';
import { Node } from '../stage/Node.ts';
import { stage } from '../stage/stage.ts';
import { FINGER_EVENTS } from './StageEvent.ts';

/** Returns the node that receives a touch at this point of the stage. If no other node does, returns the stage itself. */
export function hitTest(x: number, y: number): Node {
  return hitInside(stage, { x, y }) ?? stage;
}

function hitInside(node: Node, inParent: Point): Node | undefined {
  if (!node.visible || !node.touchable) return undefined;
  node.updateLocalTransform();
  const point = node.localTransform.applyInverse(inParent);
  const size = { x: 0, y: 0, width: node.width, height: node.height };
  if (node instanceof Clip && !contains(size, point)) return undefined;

  if (node.sortableChildren) node.sortChildren();
  for (let index = node.children.length - 1; index >= 0; index--) {
    const child = node.children[index];
    const hit = child instanceof Node && hitInside(child, point);
    if (hit) return hit;
  }
  return contains(node.touchArea ?? size, point) && catchesTouches(node) ? node : undefined;
}

function catchesTouches(node: Node): boolean {
  return node.blocking || FINGER_EVENTS.some(type => node.hasListener(type));
}
