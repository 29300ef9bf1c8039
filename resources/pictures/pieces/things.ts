// The game's own small pictures, such as coins and red packets. Most functions take the top left corner and a size.
import { icon } from '../kit/icons.ts';
import { title } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import { blur, box, glow, group, oval, path, radialGradient, shadow, soft } from '../kit/soft.ts';

export const METAL_SHADING = { shade: '#a8430f', shadeAlpha: 0.6, lightAlpha: 0.95 };
/** Scales art that was drawn in a square of 100 px, and moves it to x, y. */
export const scaledFrom100 = (x: number, y: number, size: number, body: string, turn = 0) =>
  group(body, `translate(${x} ${y}) scale(${size / 100}) rotate(${turn} 50 50)`);

export const coin = (x: number, y: number, size: number, turn = 0) =>
  scaledFrom100(
    x,
    y,
    size,
    soft(oval(50, 50, 48), ['#fff3a8', '#ffc531', '#f58a12'], { depth: 9, ...METAL_SHADING }) +
      soft(oval(50, 50, 35), ['#f7a11e', '#ffdb63'], {
        ...METAL_SHADING,
        depth: 6,
        shadeAlpha: 0.5,
        lightAlpha: 0.3,
      }) +
      soft(oval(50, 50, 24), ['#c8ffe9', '#3fd6ac', '#0e9a84'], {
        depth: 7,
        shade: PALETTE.jade[3],
        shadeAlpha: 0.6,
        lightAlpha: 0.95,
      }) +
      group(oval(57, 39, 9, 5, 'fill="#fff" opacity=".85"'), 'rotate(24 57 39)'),
    turn,
  );

const FLAP = 'M14 15 C14 7 20 2 27 2 L73 2 C80 2 86 7 86 15 L86 34 C70 52 30 52 14 34Z';
export const packet = (x: number, y: number, size: number, turn = 0) =>
  scaledFrom100(
    x,
    y,
    size,
    soft(box(14, 2, 72, 96, 13), ['#ff7a6b', '#f0323f', '#c9163c'], {
      depth: 9,
      shade: PALETTE.red[3],
      shadeAlpha: 0.6,
      lightAlpha: 0.7,
    }) +
      shadow(
        soft(path(FLAP), ['#ff9383', '#f4434a'], {
          depth: 7,
          shade: '#9c1236',
          shadeAlpha: 0.45,
          lightAlpha: 0.7,
        }),
        { down: 3, spread: 2.5, colour: PALETTE.red[3], alpha: 0.5 },
      ) +
      soft(oval(50, 48, 19), ['#fff3b0', '#ffc93f', '#f59a1c'], { depth: 5, shade: METAL_SHADING.shade }) +
      title('开', 50, 58, 27, { edgeWidth: 0, fill: ['#b3372a'], bold: 1.2 }),
    turn,
  );

const WHEEL_COLOURS = [
  '#ff6b6b',
  '#ffd45c',
  '#4fd6b0',
  '#5fb2ff',
  '#b58bff',
  '#ffd45c',
  '#ff9a5c',
  '#5fe0d0',
];
/** Draws a small picture of the prize wheel. */
export function wheel(x: number, y: number, size: number) {
  const rim = (i: number) =>
    `${50 + 38 * Math.cos((i * Math.PI) / 4)} ${50 + 38 * Math.sin((i * Math.PI) / 4)}`;
  const fields = WHEEL_COLOURS.map((colour, i) =>
    path(`M50 50 L${rim(i)} A38 38 0 0 1 ${rim(i + 1)}Z`, `fill="${colour}"`),
  );
  const ring = oval(50, 50, 38, 38, 'fill="none" stroke="#fff" stroke-opacity=".6" stroke-width="2"');
  return scaledFrom100(
    x,
    y,
    size,
    soft(oval(50, 52, 47), ['#ffe27a', '#f58a12'], { depth: 7, shade: METAL_SHADING.shade }) +
      group(fields.join('') + ring, 'translate(0 2)') +
      soft(oval(50, 52, 13), ['#fff', '#ffd979'], { depth: 4, shade: METAL_SHADING.shade }) +
      soft(path('M50 22 L39 2 C39 -4 61 -4 61 2Z'), ['#ff8f86', '#e0203c'], { depth: 3 }),
  );
}

const COIN_HEAPS = [
  '',
  '118 60, 162 64',
  '150 36, 128 56, 172 60, 84 66, 206 70',
  '152 6, 110 14, 192 16, 128 34, 174 34, 84 40, 214 44, 104 62, 196 62, 150 66, 62 70, 234 72',
];
const BOWL =
  'M10 92 C14 124 80 134 150 134 C220 134 286 124 290 92 C292 150 244 196 196 202 L196 208 C196 216 104 216 104 208 L104 202 C56 196 8 150 10 92Z';
const LEAF = 'M0 8 C-7 0 -5 -14 0 -18 C5 -14 7 0 0 8Z';
const lotusMark = (x: number, y: number, size: number) =>
  group(
    [-52, -26, 0, 26, 52].map(turn => group(path(LEAF), `rotate(${turn})`)).join(''),
    `translate(${x} ${y}) scale(${size})`,
  );
/** Draws the bowl in which coins gather, 300 x 220 px at size 300. `fill` goes from 0 (empty) to 3 (full). */
export function bowl(x: number, y: number, size: number, fill = 3) {
  const heap = COIN_HEAPS[fill].split(', ').filter(Boolean);
  const coins = heap.map((spot, i) => {
    const [cx, cy] = spot.split(' ').map(Number);
    const fallen = coin(cx - 33, cy - 6, 66, ((i * 37) % 30) - 15);
    return shadow(fallen, { down: 3, spread: 2, colour: '#8a3c10', alpha: 0.45 });
  });
  const body =
    blur(oval(150, 204, 120, 16, 'fill="#123a52" opacity=".45"'), 8) +
    soft(oval(150, 96, 140, 38), ['#0b6f66', '#1fae92'], {
      shade: '#04332f',
      shadeAlpha: 0.7,
      lightAlpha: 0.2,
    }) +
    coins.join('') +
    soft(path(BOWL), ['#d6fff0', '#4fd9b4', '#12917f'], {
      depth: 15,
      shade: '#064a4a',
      shadeAlpha: 0.6,
      lightAlpha: 0.85,
    }) +
    path(
      'M11 94 C18 124 82 133 150 133 C218 133 282 124 289 94',
      'fill="none" stroke="#ffe08a" stroke-width="6" stroke-linecap="round"',
    ) +
    `<g fill="#fff" opacity=".5">${lotusMark(150, 166, 1.1)}${lotusMark(92, 158, 0.8)}${lotusMark(208, 158, 0.8)}</g>`;
  return group(body, `translate(${x} ${y}) scale(${size / 300})`);
}

const WAVES = 'M14 30 C6 42 6 58 14 70 M86 30 C94 42 94 58 86 70';
export const phone = (x: number, y: number, size: number) =>
  scaledFrom100(
    x,
    y,
    size,
    path(WAVES, 'fill="none" stroke="#ffb52e" stroke-width="6" stroke-linecap="round"') +
      icon('mobile-phone', 12, 12, 76, { turn: -16 }),
  );
export const cashClock = (x: number, y: number, size: number) =>
  scaledFrom100(x, y, size, packet(0, -2, 92) + icon('alarm-clock', 46, 44, 56));
/** Draws a clapperboard, the sign for actions that cost a video. */
export const clapper = (x: number, y: number, size: number) =>
  icon('clapper-board', x, y, size, { tint: { hue: 350, sat: 1.5 } });
/** Draws the hand that guides the player, with its fingertip at x, y. */
export const finger = (x: number, y: number, size = 92) =>
  shadow(icon('backhand-index-pointing-up-light', x - size * 0.3, y, size, { turn: -24 }), { down: 5 });

const PAD = 'M0 0 L62 -86 C120 -50 116 70 30 96 C-70 120 -130 20 -82 -60 C-50 -106 20 -110 42 -96Z';
/** Draws a floating leaf, on which other things can stand. */
export function leaf(cx: number, cy: number, rx: number, ry: number) {
  const d = PAD.replace(/(-?\d+) (-?\d+)/g, (_, x, y) => `${cx + (x * rx) / 100} ${cy + (y * ry) / 100}`);
  return (
    blur(oval(cx, cy + ry * 0.5, rx * 1.02, ry, 'fill="#0c4a5a" opacity=".35"'), 7) +
    soft(path(d), ['#8fe3a0', '#2fa884'], {
      depth: 9,
      shade: '#0b5a5a',
      shadeAlpha: 0.45,
      light: '#e9ffd0',
      lightAlpha: 0.8,
    })
  );
}
export const ripples = (cx: number, cy: number, rx: number, ry: number) =>
  [1.12, 1.32, 1.56]
    .map((wide, i) => {
      const line = `fill="none" stroke="#fff" stroke-width="${4 - i}" opacity="${0.5 - i * 0.14}"`;
      return oval(cx, cy, rx * wide, ry * wide, line);
    })
    .join('');

const BEAM_COUNT = 14;
/** Draws soft beams of light, alternately long and short. They are white in the middle and coloured further out. */
export function beams(cx: number, cy: number, r: number, colour: string) {
  const beam = (reach: number, first: number) => {
    const fading = radialGradient(['#fff', ['#fff', 0.3, 0.95], [colour, 0.58, 0.6], [colour, 1, 0]], {
      cx,
      cy,
      r: reach,
      px: true,
    });
    const end = (turn: number) => `${cx + reach * Math.cos(turn)} ${cy + reach * Math.sin(turn)}`;
    const wedges = Array.from({ length: BEAM_COUNT }, (_, i) => {
      const turn = ((i + first) / BEAM_COUNT) * 2 * Math.PI;
      return `M${cx} ${cy} L${end(turn)} L${end(turn + (Math.PI / BEAM_COUNT) * (first ? 0.4 : 0.7))}Z`;
    });
    return fading.def + path(wedges.join(''), `fill="${fading.fill}"`);
  };
  return blur(beam(r, 0) + beam(r * 0.74, 0.56), r / 90);
}

/** Light behind a reward. */
export const halo = (cx: number, cy: number, r: number, colour = '#ffd45c') =>
  glow(cx, cy, r * 0.8, ['#fff', [colour, 0.4, 0.8], [colour, 1, 0]]) + beams(cx, cy, r, colour);
