// Progress bars and dark pills. All details scale with the height, so only the width has to be stretched.

import { type Colour, INK, NIGHT, PALETTE } from '../kit/palette.ts';
import { box, faded, shadow, soft } from '../kit/soft.ts';
import { gloss } from './buttons.ts';

const PILLS = {
  ink: ['#4a4290', INK],
  red: ['#ff6f68', '#d0213f'],
  jade: ['#3fc9a5', '#0e8a78'],
};
export type PillKind = keyof typeof PILLS;
export const pill = (x: number, y: number, w: number, h: number, kind: PillKind = 'ink') =>
  soft(box(x, y, w, h, h / 2), PILLS[kind], {
    depth: h * 0.16,
    lightAlpha: 0.35,
    shadeAlpha: 0.5,
    shade: '#0d0830',
  });
/** Draws a dark pill with a shadow, for use on top of a picture. */
export const floatingPill = (x: number, y: number, w: number, h: number) =>
  faded(0.9, shadow(pill(x, y, w, h), { down: 3, spread: 3, alpha: 0.25 }));
export const barTrack = (x: number, y: number, w: number, h: number) =>
  soft(box(x, y, w, h, h / 2), [NIGHT, '#3a3276'], {
    depth: h * 0.2,
    shadeAlpha: 0.6,
    lightAlpha: 0.25,
    shade: '#000022',
    from: [0, 1],
  }) + box(x, y, w, h, h / 2, `fill="none" stroke="#fff" stroke-opacity=".75" stroke-width="${h * 0.065}"`);
export function barFill(x: number, y: number, w: number, h: number, colour: Colour) {
  const [light, middle, deep, edge] = PALETTE[colour];
  return (
    soft(box(x, y, w, h, h / 2), [light, middle, deep], { depth: h * 0.19, shade: edge }) +
    gloss(x + h * 0.24, y + h * 0.08, w - h * 0.48, h * 0.34, 0.7)
  );
}
