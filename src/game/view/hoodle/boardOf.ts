/*
 * Turns the designed panel into plain numbers for the flight physics. `elementOf` copies the
 * fields, so the resulting board doesn't follow later movement of the panel's children.
 */
import { traceError } from '../../../com/index.ts';
import type { UIObject } from '../../../ui/index.ts';
import type { fui_HoodleGame } from '../fui/game.ts';
import type { Board, Element } from './Flight.ts';

const PINS = 18;
const ARC_PIECES = 4;
const WALLS = 10;

const elementOf = ({ name, x, y, width, height, rotation }: UIObject): Element => ({
  name,
  x,
  y,
  width,
  height,
  rotation,
});

/** The board as its panel is designed. To be read before anything on it has moved. */
export function boardOf(panel: fui_HoodleGame): Board {
  const elements = (prefix: string, count: number) =>
    Array.from({ length: count }, (_, index) => prefix + index).flatMap(name => {
      // A missing child is reported and left out. Without `comPillar3`, the list has 17 pins and
      // `comPillar4` takes index 3.
      const child = panel.getChild(name);
      if (!child) traceError(`未找到指定索引元素:${name}`);
      return child ? [elementOf(child)] : [];
    });
  return {
    height: panel.height,
    ball: elementOf(panel.imgBall),
    pins: elements('comPillar', PINS),
    arc: elements('imgTopConfine', ARC_PIECES),
    walls: elements('imgConfine', WALLS),
  };
}
