/*
 * Takes a snapshot of the ball, pins, arc pieces and walls, found by a name prefix and a running
 * number. The values are copied, so the snapshot keeps the designed layout while the ball moves.
 */
import { traceError } from '../../../com/index.ts';
import type { UIObject } from '../../../ui/index.ts';
import type { fui_HoodleGame } from '../fui/game.ts';
import type { Board, BoardElement } from './Flight.ts';

const PIN_COUNT = 18;
const ARC_PIECE_COUNT = 4;
const WALL_COUNT = 10;

const elementOf = ({ name, x, y, width, height, rotation }: UIObject): BoardElement => ({
  name,
  x,
  y,
  width,
  height,
  rotation,
});

/** Reads the positions of all obstacles from the panel. Call this before anything on the panel has moved. */
export function readBoard(panel: fui_HoodleGame): Board {
  const elements = (prefix: string, count: number) =>
    Array.from({ length: count }, (_, index) => prefix + index).flatMap(name => {
      // A name without a child is traced and skipped, so a list can be shorter than its count.
      // Identify an element by its `name`, not by its index.
      const child = panel.getChild(name);
      if (!child) traceError(`未找到指定索引元素:${name}`);
      return child ? [elementOf(child)] : [];
    });
  return {
    height: panel.height,
    ball: elementOf(panel.imgBall),
    pins: elements('comPillar', PIN_COUNT),
    arc: elements('imgTopConfine', ARC_PIECE_COUNT),
    walls: elements('imgConfine', WALL_COUNT),
  };
}
