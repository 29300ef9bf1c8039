import { picture, put } from '../../kit.ts';
import type { Body } from '../../language/types.ts';
import { standsFor } from '../../names.ts';
import { cellsOf } from '../cells.ts';
import { addBehind, addInFront, takeExtras } from '../extras.ts';
import { Flow } from '../flow.ts';
import type { Sketch } from '../Sketch.ts';
import { addCrosses, takeCrosses } from './windows.ts';

const WIDTH = 696;
const TOP = 92;
const ROOM = 1176;
/** Their controls keep to the top and leave the middle to the game. */
const GAMES = ['hoodleScene', 'TurtleScene', 'CattleGame'];

/** Backdrop, the way out in the corner, and all else in rows around the middle. */
export function sceneForm(sketch: Sketch, [backdrop]: string[]): Body {
  const crosses = takeCrosses(sketch);
  const extras = takeExtras(sketch);
  const layers = sketch.take(child => standsFor(child) && sketch.sizeOf(standsFor(child)!).height >= 1280);
  const isDrawer = (name: string) => name === 'moreGameComp';
  if (backdrop !== '-') sketch.decorate(picture(backdrop, { bottom: 1280, move: 1 }));
  for (const child of layers) if (!isDrawer(child.name)) sketch.add(child.name, put(standsFor(child)!));
  addBehind(extras, sketch);
  const flow = new Flow(
    cellsOf(sketch.take(), sketch, { width: WIDTH, ground: 'landscape', dense: true }),
    WIDTH,
    8,
  );
  const isGame = GAMES.includes(sketch.listed.name);
  flow.place({ left: 12, top: TOP + (isGame ? 0 : Math.max(0, Math.round((ROOM - flow.height) / 2))) });
  addCrosses(crosses, sketch, { center: 666, y: 50, move: 0 });
  for (const child of layers)
    if (isDrawer(child.name)) sketch.add(child.name, put(standsFor(child)!, { touchable: false }));
  addInFront(extras, sketch);
  return { move: isGame ? 0 : 1 / 2 };
}
