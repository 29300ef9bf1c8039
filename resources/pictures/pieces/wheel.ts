// The prize wheel: a fixed rim, a turning disc, a hub, and a pointer at the top.
import { icon } from '../kit/icons.ts';
import { PALETTE, type Tones } from '../kit/palette.ts';
import { group, oval, path, radialGradient, shadow, soft } from '../kit/soft.ts';

const FIELD_COLOURS = {
  gold: ['#fff6cf', '#ffd25a'],
  red: ['#ffb3a3', '#f2505a'],
  jade: ['#c9fbe8', '#4fd0ab'],
  violet: ['#dccbff', '#8f66ea'],
  blue: ['#cfe8ff', '#5aa6f5'],
  rose: ['#ffe0ee', '#f88fb6'],
};
export type Field = keyof typeof FIELD_COLOURS;
const METAL_SHADING = { shade: '#a8430f', shadeAlpha: 0.6, lightAlpha: 1 };
const GOLD: Tones = ['#fff0a8', '#ffb52e', '#e8731a'];

const polar = (cx: number, cy: number, r: number, degrees: number) => {
  const turn = (degrees * Math.PI) / 180;
  return [cx + r * Math.sin(turn), cy - r * Math.cos(turn)];
};
/** Returns the outline of sector `i` of `count`. Sector 0 is centred under the pointer. */
function sector(cx: number, cy: number, r: number, i: number, count: number) {
  const [from, to] = [i - 0.5, i + 0.5].map(at => polar(cx, cy, r, (at * 360) / count).join(' '));
  return `M${cx} ${cy} L${from} A${r} ${r} 0 0 1 ${to}Z`;
}
export const lampPlaces = (cx: number, cy: number, r: number) =>
  Array.from({ length: 24 }, (_, i) => polar(cx, cy, r * 0.908, i * 15 + 7.5));
/** Draws the fixed rim of the wheel with its lamps. */
export function wheelRim(cx: number, cy: number, r: number) {
  const bulbs = lampPlaces(cx, cy, r).map(([x, y], i) => {
    const [light, heart] = i % 2 ? ['#ffd45c', '#ffe27a'] : ['#fff', '#fff'];
    return (
      oval(x, y, r * 0.035, r * 0.035, `fill="${light}" opacity=".35"`) +
      oval(x, y, r * 0.021, r * 0.021, `fill="${heart}"`)
    );
  });
  const fall = { down: 14, spread: 14, colour: '#120a3a', alpha: 0.5 };
  return (
    shadow(soft(oval(cx, cy, r), GOLD, { depth: 11, ...METAL_SHADING }), fall) +
    soft(oval(cx, cy, r * 0.955), ['#e0304e', '#a3123c'], {
      depth: 6,
      shade: '#5a0826',
      shadeAlpha: 0.6,
      lightAlpha: 0.3,
    }) +
    bulbs.join('')
  );
}
/** Draws the turning disc with its coloured fields. */
export function wheelDisc(cx: number, cy: number, r: number, colours: Field[]) {
  const fields = colours.map((colour, i) => {
    const [light, deep] = FIELD_COLOURS[colour];
    const paint = radialGradient([[light, 0.25], deep], { cx, cy, r, px: true });
    const line = `fill="${paint.fill}" stroke="#fff3c4" stroke-width="5" stroke-linejoin="round"`;
    return paint.def + path(sector(cx, cy, r, i, colours.length), line);
  });
  const dusk = radialGradient([
    ['#5a0826', 0.82, 0],
    ['#5a0826', 1, 0.35],
  ]);
  return fields.join('') + dusk.def + oval(cx, cy, r, r, `fill="${dusk.fill}"`);
}
/** Darkens all fields except the one under the pointer. */
export function wheelShade(cx: number, cy: number, r: number, count: number) {
  const others = Array.from({ length: count - 1 }, (_, i) => sector(cx, cy, r, i + 1, count));
  return path(others.join(''), 'fill="#1d1446" opacity=".55"');
}
export const wheelHub = (cx: number, cy: number, r: number) =>
  shadow(soft(oval(cx, cy, r), ['#fff6c9', '#ffc13a', '#ef8420'], { depth: 8, ...METAL_SHADING }), {
    down: 4,
    colour: '#5a0826',
    alpha: 0.5,
  }) + icon('lotus', cx - r * 0.68, cy - r * 0.7, r * 1.36);

const DROP = 'M0 92 C-10 70 -42 52 -42 20 C-42 -6 -22 -24 0 -24 C22 -24 42 -6 42 20 C42 52 10 70 0 92Z';
export const wheelPointer = (cx: number, top: number, size = 1) =>
  group(
    shadow(soft(path(DROP), GOLD, { depth: 7, ...METAL_SHADING }), {
      down: 6,
      colour: '#5a0826',
      alpha: 0.5,
    }) +
      soft(oval(0, 18, 24), ['#ff9d8a', '#f4434a', '#b8143c'], {
        ...METAL_SHADING,
        depth: 6,
        shade: PALETTE.red[3],
      }),
    `translate(${cx} ${top}) scale(${size})`,
  );
