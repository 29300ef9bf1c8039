// Square portraits with their top left corner at 0 0.
import type { Person } from '../../figures/person.ts';
import { bust, playerBust, SHEET } from '../../figures/skeleton.ts';
import { box, clipped, group, radialGradient } from '../kit/soft.ts';

/** Puts `art` on a background that is lightest in its middle, and cuts both to a square with round corners. */
function framed(size: number, round: number, tint: string, art: string) {
  const light = radialGradient(['#ffffff', [tint, 0.75], tint], { cy: 0.42, r: 0.72 });
  const ground = box(0, 0, size, size, round, `fill="${light.fill}"`);
  return light.def + ground + clipped(box(0, 0, size, size, round), art);
}

/**
 * Cuts a square out of a figure's sheet and scales it to `size`. The square starts at the height `top` and is `side` px wide.
 */
const cutOut = (art: string, top: number, side: number, size: number) =>
  group(art, `scale(${size / side}) translate(${(side - SHEET.width) / 2} ${-top})`);

/** Draws the face of another player. `round` is the radius of the corners in px. */
export const playerHead = (who: Person, size: number, round: number) =>
  framed(size, round, who.tint, cutOut(playerBust(who), 44, 226, size));

/** Draws a figure's head and shoulders, with space for crowns and horns. */
export const portrait = (who: Person, size: number, round: number) =>
  framed(size, round, who.tint, cutOut(bust(who), 12, 266, size));
