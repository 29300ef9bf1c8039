// Parts of lists, cards and tabs.

import { PALETTE, type Tones } from '../kit/palette.ts';
import { blur, box, clipped, gradientBetween, oval, path, shadow, soft, toned } from '../kit/soft.ts';
import { CORNER_PX, paper, type RowState } from './frames.ts';

/** Draws the tile behind a small picture on paper. Its details scale with the height. */
export const tile = (x: number, y: number, w: number, h: number) =>
  soft(box(x, y, w, h, h * 0.25), ['#fff0c4', '#ffd590'], {
    depth: h * 0.057,
    shade: '#d9822b',
    shadeAlpha: 0.35,
  });
const STAMP = '#b08a5e';
export const stampBody = (x: number, y: number, w: number, h: number) =>
  box(x, y, w, h, h * 0.235, `fill="none" stroke="${STAMP}" stroke-width="${h * 0.07}"`);
/** Draws the sign for a condition: a tick if it is met, or three dots. */
export function conditionMark(cx: number, cy: number, done: boolean, r = 17) {
  const tick = `M${cx - r * 0.45} ${cy} l${r * 0.34} ${r * 0.36} l${r * 0.58} ${-r * 0.68}`;
  const line = `fill="none" stroke="#fff" stroke-width="${r * 0.3}" stroke-linecap="round" stroke-linejoin="round"`;
  const points = [-1, 0, 1].map(side => oval(cx + side * r * 0.42, cy, r * 0.15, r * 0.15, 'fill="#c98b45"'));
  const disc = done ? PALETTE.jade.slice(0, 3) : ['#fff', '#f3dcc0'];
  return (
    soft(oval(cx, cy, r), disc, { depth: 4, shade: done ? PALETTE.jade[3] : '#b5742c' }) +
    (done ? path(tick, line) : points.join(''))
  );
}

const CARD_FOOT_HEIGHT = 38;
const CARD_FOOT_COLOURS: Record<RowState, Tones> = {
  plain: ['#b9a6f5', '#8d76e0'],
  ready: ['#b9a6f5', '#8d76e0'],
  chosen: ['#ffb63a', '#f5891a'],
  done: ['#d9c6a0', '#cdb78c'],
};
/** Draws a card: paper with a coloured band at the bottom. */
export function cardBody(x: number, y: number, w: number, h: number, look: RowState) {
  const inset = look === 'chosen' || look === 'ready' ? 4 : 0;
  const band = gradientBetween(CARD_FOOT_COLOURS[look], y + h - CARD_FOOT_HEIGHT, y + h);
  const shape = box(x + inset, y + inset, w - inset * 2, h - inset * 2, 20);
  const foot = box(x, y + h - CARD_FOOT_HEIGHT, w, CARD_FOOT_HEIGHT, 0, `fill="${band.fill}"`);
  return paper(x, y, w, h, look, CORNER_PX.card) + band.def + clipped(shape, foot);
}
export const badgeBody = (x: number, y: number, w: number, h = 32) =>
  shadow(toned(box(x, y, w, h, 12), PALETTE.red, { depth: 4 }), {
    down: 2,
    spread: 2,
  });
/** Draws the background of the selected tab. */
export const tabFace = (x: number, y: number, w: number, h: number) =>
  shadow(
    soft(box(x, y, w, h, h / 2), ['#ff9482', '#f4434a', '#d92745'], {
      depth: h * 0.1,
      shade: PALETTE.red[3],
      shadeAlpha: 0.5,
      lightAlpha: 0.8,
    }),
    { down: 3, spread: 3, alpha: 0.3 },
  );
export const bead = (cx: number, cy: number) => toned(oval(cx, cy, 9), PALETTE.jade, { depth: 4 });
export const plinth = (cx: number, cy: number) =>
  blur(oval(cx, cy + 76, 84, 12, 'fill="#b5742c" opacity=".3"'), 7) +
  soft(oval(cx, cy, 82), ['#fffaf0', '#ffe7bd'], { shade: '#d99a4a', shadeAlpha: 0.35 });
