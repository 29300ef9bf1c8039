// People in square frames with their corner at 0 0.
import type { Person } from '../../figures/person.ts';
import { bust, playerBust, SHEET } from '../../figures/skeleton.ts';
import { box, clipped, group, radialGradient } from '../kit/soft.ts';

/** Art on a ground that is light in its middle, cut to a square with round corners. */
function framed(size: number, round: number, tint: string, art: string) {
  const light = radialGradient(['#ffffff', [tint, 0.75], tint], { cy: 0.42, r: 0.72 });
  const ground = box(0, 0, size, size, round, `fill="${light.fill}"`);
  return light.def + ground + clipped(box(0, 0, size, size, round), art);
}

/** The square of a figure's sheet that begins at `top` and is `side` wide, brought to a size. */
const cutOut = (art: string, top: number, side: number, size: number) =>
  group(art, `scale(${size / side}) translate(${(side - SHEET.width) / 2} ${-top})`);

/** Another player's face; round: of the corners, in px. */
export const playerHead = (who: Person, size: number, round: number) =>
  framed(size, round, who.tint, cutOut(playerBust(who), 44, 226, size));

/** Head and shoulders with room for crown and horns. */
export const portrait = (who: Person, size: number, round: number) =>
  framed(size, round, who.tint, cutOut(bust(who), 12, 266, size));
