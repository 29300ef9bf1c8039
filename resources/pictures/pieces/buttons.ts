// Buttons and other controls. All details scale with the height, so one picture serves for all sizes. Only its width is
// stretched.
import { type Colour, PALETTE } from '../kit/palette.ts';
import { box, group, linearGradient, oval, path, radialGradient, shadow, soft, toned } from '../kit/soft.ts';

/** Draws the shine on the upper half of a glossy shape. */
export function gloss(x: number, y: number, w: number, h: number, alpha = 0.6) {
  const light = linearGradient([
    ['#fff', 0, alpha],
    ['#fff', 1, alpha * 0.12],
  ]);
  return light.def + box(x, y, w, h, h / 2, `fill="${light.fill}"`);
}

/** Draws a button with a darker lower edge. The edge disappears while the button is pressed. */
export function buttonBody(x: number, y: number, w: number, h: number, colour: Colour, pressed = false) {
  const [light, middle, deep, edge] = PALETTE[colour];
  const lift = h * 0.09;
  const face = h - lift;
  const round = h * 0.46;
  const top = pressed ? y + lift - 1 : y;
  const base = box(x, y + lift, w, face, round, `fill="${edge}"`);
  const body = soft(box(x, top, w, face, round), [light, [middle, 0.45], deep], {
    depth: h * 0.11,
    shade: edge,
    shadeAlpha: pressed ? 0.75 : 0.5,
    lightAlpha: pressed ? 0.2 : 0.85,
  });
  if (pressed) return body + box(x, top, w, face, round, `fill="${edge}" opacity=".16"`);
  const standing = colour === 'grey' ? base : shadow(base, { down: h * 0.05, spread: h * 0.05, alpha: 0.32 });
  return standing + body + gloss(x + round * 0.45, y + face * 0.07, w - round * 0.9, face * 0.34);
}
/** Draws a pale button for less important actions. Don't put it beside a gold button of the same size. */
export function quietBody(x: number, y: number, w: number, h: number, pressed = false) {
  const lift = h * 0.08;
  const light = {
    depth: lift,
    shade: '#d08a3a',
    shadeAlpha: pressed ? 0.6 : 0.4,
    lightAlpha: pressed ? 0.3 : 1,
  };
  if (pressed) return soft(box(x, y + lift, w, h - lift, h * 0.45), ['#fff0d2', '#ffd89c'], light);
  return (
    shadow(box(x, y + lift, w, h - lift, h * 0.46, 'fill="#d49a52"'), { down: 3, spread: 3, alpha: 0.2 }) +
    soft(box(x, y, w, h - lift, h * 0.45), ['#ffffff', '#fff0d2', '#ffe0ad'], light)
  );
}
/** Draws an angle that points to the right (`turn` 1) or to the left (-1). */
export const chevron = (cx: number, cy: number, turn: 1 | -1, colour = '#c98b45', size = 12) =>
  path(
    `M${cx - (turn * size) / 2} ${cy - size} l${turn * size} ${size} l${-turn * size} ${size}`,
    `fill="none" stroke="${colour}" stroke-width="${size * 0.54}" stroke-linecap="round" stroke-linejoin="round"`,
  );
export const cross = (x: number, y: number, size = 60) =>
  group(
    shadow(soft(oval(30, 30, 29), ['#ffffff', '#e9e2ff'], { depth: 6 }), { down: 3, spread: 3 }) +
      toned(oval(30, 30, 24), PALETTE.red, { depth: 6 }) +
      path('M21 21 L39 39 M39 21 L21 39', 'stroke="#fff" stroke-width="7" stroke-linecap="round"'),
    `translate(${x} ${y}) scale(${size / 60})`,
  );
/** Draws a round plus sign, for buttons that bring the player more of something. */
export const plus = (cx: number, cy: number, r = 21) =>
  toned(oval(cx, cy, r), PALETTE.jade, { depth: 4 }) +
  path(
    `M${cx - r * 0.45} ${cy} h${r * 0.9} M${cx} ${cy - r * 0.45} v${r * 0.9}`,
    'stroke="#fff" stroke-width="6" stroke-linecap="round"',
  );
export const dot = (x: number, y: number) =>
  shadow(
    soft(oval(x, y, 13), ['#ff8f86', '#f0243f'], { depth: 4, shade: PALETTE.red[3] }) +
      oval(x, y, 13, 13, 'fill="none" stroke="#fff" stroke-width="3"'),
    { down: 2, spread: 2 },
  );

export const toolDisc = (cx: number, cy: number, size = 62) =>
  shadow(
    soft(oval(cx, cy, size / 2), ['#ffffff', '#e4dcff'], { depth: 5, shade: '#7a68d8', shadeAlpha: 0.4 }),
    { down: 4, spread: 4, alpha: 0.3 },
  );
/** Draws the pale disc behind the picture of a lobby entrance. */
export function pearl(cx: number, cy: number, size: number) {
  const light = radialGradient(
    [
      ['#ffffff', 0, 0.95],
      ['#ffffff', 0.62, 0.7],
      ['#d8ccff', 0.93, 0.62],
      ['#ffffff', 1, 0.9],
    ],
    { cy: 0.42, r: 0.56 },
  );
  const disc = oval(cx, cy, size * 0.49, size * 0.49, `fill="${light.fill}"`);
  return shadow(light.def + disc, { down: 4, spread: 4, alpha: 0.25 });
}
