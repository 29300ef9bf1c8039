// Light effects that are drawn behind a figure, around the point 0 190.
import { bothSides, type PointList, points, pointsOnSide, taperedBand } from '../pictures/kit/bands.ts';
import { blur, box, glow, group, oval, path, radialGradient, soft } from '../pictures/kit/soft.ts';
import { sword } from './seat.ts';

const CENTRE = 'translate(0 190)';
const around = (count: number, draw: (i: number) => string) =>
  Array.from({ length: count }, (_, i) => group(draw(i), `rotate(${(i * 360) / count})`)).join('');
const hoop = (r: number, width: number, colour: string, opacity = 1) =>
  `<circle r="${r}" fill="none" stroke="${colour}" stroke-width="${width}" opacity="${opacity}"/>`;

export const shine = (colour: string) =>
  glow(0, 250, 240, [
    ['#fff', 0, 0.9],
    [colour, 0.5, 0.55],
    [colour, 1, 0],
  ]);
export const ring = (colour: string) =>
  shine(colour) +
  group(
    blur(hoop(150, 16, colour, 0.9), 6) +
      hoop(150, 5, '#fffdf0') +
      hoop(134, 1.8, '#fff', 0.8) +
      around(12, () => oval(0, -150, 5.5, 5.5, 'fill="#fff"')),
    CENTRE,
  );

/** Draws the eight trigrams on a ring of light. Each is a sign of three lines, some of them broken. */
export function trigrams(colour: string, ink = '#fffdf0') {
  const line = (y: number, broken: boolean) =>
    broken ? box(-17, y, 14, 6, 3) + box(3, y, 14, 6, 3) : box(-17, y, 34, 6, 3);
  const sign = (i: number) =>
    `<g fill="${ink}">${[0, 1, 2].map(k => line(-186 + k * 10, ((i >> k) & 1) > 0)).join('')}</g>`;
  return (
    shine(colour) +
    group(
      hoop(172, 44, colour, 0.6) + hoop(196, 4, ink, 0.95) + hoop(148, 4, ink, 0.95) + around(8, sign),
      `${CENTRE} scale(.93)`,
    )
  );
}
export function rays(colour: string) {
  const light = radialGradient(['#fff', [colour, 0.62, 0.75], [colour, 1, 0]], {
    cx: 0,
    cy: 0,
    r: 240,
    px: true,
  });
  const beam = (i: number) =>
    path(
      `M0 0 L${i % 2 ? -13 : -22} -240 L${i % 2 ? 13 : 22} -240Z`,
      `fill="${light.fill}" opacity="${i % 2 ? 0.5 : 0.8}"`,
    );
  return light.def + group(around(20, beam), CENTRE);
}
const CHARM = 'M-10 -26 H10 M-10 -17 L10 -11 M0 -26 V22 M-9 -2 Q10 -6 6 4 Q0 12 -9 8 Q-4 22 11 20';
/** Draws four paper charms in an arc above the head. */
export const charms = (colour: string) =>
  shine(colour) +
  group(
    [-64, -32, 32, 64]
      .map(turn =>
        group(
          soft(box(-21, -40, 42, 80, 4), ['#fff6c0', '#ffd257', '#f0a838'], { depth: 6, shade: '#a85a1c' }) +
            path(CHARM, 'fill="none" stroke="#d9284a" stroke-width="5" stroke-linecap="round"'),
          `rotate(${turn}) translate(0 -152) rotate(${-turn / 3})`,
        ),
      )
      .join(''),
    CENTRE,
  );
/** Draws flying swords that point outwards like a fan. `spread` is the angle of the fan in degrees. */
export const swords = (count: number, spread: number) =>
  group(
    Array.from({ length: count }, (_, i) =>
      group(sword(100), `rotate(${(i / (count - 1) - 0.5) * spread}) translate(0 -126) scale(.94)`),
    ).join(''),
    'translate(0 226)',
  );
/** Draws curls of light that rise on both sides of the figure. */
export function wisps(colour: string) {
  const curls: [PointList, number[]][] = [
    ['120 430, 190 400, 204 320, 150 270, 128 200, 176 150, 196 92', [1, 16, 22, 17, 15, 11, 0.5]],
    ['150 452, 214 410, 216 330, 186 278, 198 222', [1, 9, 12, 8, 0.5]],
  ];
  const light = bothSides(side =>
    curls.map(([way, widths]) => path(taperedBand(pointsOnSide(way, side), widths))).join(''),
  );
  return (
    shine(colour) +
    blur(`<g fill="${colour}">${light}</g>`, 9) +
    `<g fill="#fff" opacity=".8">${blur(light, 2)}</g>`
  );
}
/** Draws pearls on a ring of light. */
export const circlingPearls = (colour: string) =>
  shine(colour) +
  group(
    blur(hoop(164, 9, colour, 0.9), 4) +
      hoop(164, 3, '#fff', 0.9) +
      around(7, i => soft(oval(0, -164, 19 - (i % 3) * 4), ['#ffffff', colour], { depth: 7, lightAlpha: 1 })),
    CENTRE,
  );
export const moon = (colour: string) =>
  group(
    blur(oval(0, 0, 178, 178, `fill="${colour}" opacity=".6"`), 14) +
      glow(0, 0, 164, [
        ['#fffdf2', 0],
        ['#fff3d9', 0.7],
        [colour, 1],
      ]) +
      points('-70 -60 20, 74 -92 13, 104 10 24, -118 24 15')
        .map(([x, y, r]) => oval(x, y, r, r * 0.9, 'fill="#e9b9d6" opacity=".22"'))
        .join(''),
    CENTRE,
  );
