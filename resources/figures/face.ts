// Faces. x 0 is the middle of the face, the eyes are at y 6, and the chin is at y 78. Light comes from the upper right.
import {
  bothSides,
  type PointList,
  pathOnSide,
  pointsOnSide,
  type Side,
  taperedBand,
} from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import {
  blur,
  clippedToPath,
  group,
  linearGradient,
  oval,
  path,
  radialGradient,
  soft,
} from '../pictures/kit/soft.ts';
import type { Person } from './person.ts';

export const SKIN = {
  fair: { tones: ['#fff6ee', '#ffe0cf', '#f6b8a0'], shade: '#d8685a', line: '#b9604f', blush: '#ff7d86' },
  warm: { tones: ['#ffeedd', '#fbd0b0', '#e59f7d'], shade: '#b8503c', line: '#a04f38', blush: '#f8705f' },
  tan: { tones: ['#fbdcc0', '#e9b48e', '#c98260'], shade: '#8f3f2c', line: '#85402c', blush: '#e8604f' },
  pink: { tones: ['#fff0f0', '#ffc9cf', '#f79aa8'], shade: '#d1506e', line: '#b8485f', blush: '#ff6a86' },
  pale: { tones: ['#ffffff', '#f4eefb', '#cfc4e6'], shade: '#7f6ab8', line: '#7a6a9c', blush: '#ff9cc0' },
  blue: { tones: ['#e6f6ff', '#aed8f5', '#76a9dc'], shade: '#3a5fae', line: '#35548f', blush: '#8f8cf5' },
  brown: { tones: ['#e6b894', '#c48a66', '#96603f'], shade: '#5c2a1c', line: '#5c2a1c', blush: '#d9503f' },
};
/** Eye colours: the dark rim of the iris, its middle, and its light lower part. */
export const IRIS = {
  amber: ['#3a1a12', '#8a4a1f', '#f3b25a'],
  brown: ['#24120f', '#5a3020', '#c98a5a'],
  jade: ['#0c3a38', '#178a76', '#8ff0c8'],
  blue: ['#101f52', '#2b62c4', '#9fdcff'],
  violet: ['#24104f', '#6a3fc4', '#dcb4ff'],
  red: ['#3d0a16', '#b02a3c', '#ffab8a'],
};
/**
 * Eye shapes: half the width, the heights above and below the middle, and the tilt in degrees. A negative tilt raises the outer
 * corner.
 */
export const EYES = {
  steady: { w: 17.6, up: 12.4, down: 12, tilt: -5 },
  calm: { w: 17.5, up: 14, down: 13, tilt: -3 },
  round: { w: 17, up: 16.5, down: 14, tilt: 0 },
  phoenix: { w: 19, up: 12.5, down: 11, tilt: -9 },
  gentle: { w: 17.5, up: 14, down: 13, tilt: 5 },
  narrow: { w: 17, up: 9, down: 8.5, tilt: -4 },
  old: { w: 14.5, up: 8.5, down: 8.5, tilt: 7 },
};
/** Eyebrows: points from the inner to the outer end, and the thicknesses along the way. */
export const BROWS = {
  sword: ['13 -22, 18 -24.5, 33 -30, 51 -28.5', [1.4, 4.8, 6, 0.4]],
  soft: ['14 -24, 19 -27, 33 -31, 48 -26', [0.6, 2.8, 3.8, 0.4]],
  willow: ['15 -25, 20 -27, 33 -30.5, 48 -25', [0.4, 2.2, 3, 0.3]],
  stern: ['12 -19, 17 -22, 32 -29, 49 -30', [1, 4.6, 5.4, 0.6]],
  kind: ['14 -27, 19 -29, 33 -31, 48 -23', [1, 3.4, 4.4, 0.8]],
  bushy: ['12 -22, 18 -25, 36 -30, 56 -16, 62 2', [2, 8, 10, 8, 1]],
} satisfies Record<string, [PointList, number[]]>;
/** Mouths: the line between the lips as points, and the y of its middle. */
export const MOUTHS = {
  smile: ['-10.5 48.6, 0 53.4, 10.5 48.6', 53.4],
  calm: ['-8 50.5, 0 52.2, 8 50', 52.2],
  smirk: ['-8 51, 1 52.5, 10 47', 52.5],
  wide: ['-13 47, 0 54.5, 13 47', 54.5],
} satisfies Record<string, [PointList, number]>;
export const MARKS = {
  dot: 'M-3.4 -36 C-3.4 -40.5 3.4 -40.5 3.4 -36 C3.4 -31.5 -3.4 -31.5 -3.4 -36Z',
  drop: 'M0 -47 C-5 -39 -5.5 -33 0 -29.5 C5.5 -33 5 -39 0 -47Z',
  flame: 'M0 -52 C-3 -45 -8 -42 -6 -35 C-5 -31 -2 -30 0 -29 C2 -30 5 -31 6 -35 C8 -42 3 -45 0 -52Z',
};
const HEADS = {
  man: 'M0 -80 C46 -80 70 -48 69 -4 C69 24 63 45 46 60 C32 72 14 79 0 79 C-14 79 -32 72 -46 60 C-63 45 -69 24 -69 -4 C-70 -48 -46 -80 0 -80Z',
  woman:
    'M0 -80 C46 -80 69 -48 68 -4 C68 22 60 42 41 59 C27 71 12 76 0 76 C-12 76 -27 71 -41 59 C-60 42 -68 22 -68 -4 C-69 -48 -46 -80 0 -80Z',
};

type Opening = (typeof EYES)['calm'];
interface Look {
  colours: Tones;
  lash: string;
  woman: boolean;
}
type Skin = (typeof SKIN)['fair'];

const stroke = (way: PointList, widths: readonly number[], colour: string, opacity = 1) =>
  path(taperedBand(way, widths), `fill="${colour}" opacity="${opacity}"`);
const eyePlace = (side: Side, tilt: number) =>
  `translate(${side * 31.5} 6) rotate(${side * tilt}) scale(1.16)`;

function iris(side: Side, size: number, [rim, middle, pale]: Tones) {
  const x = side * -0.6;
  const tall = size * 1.16;
  const colours = linearGradient([rim, [middle, 0.5], [pale, 0.95]]);
  const line = `fill="none" stroke="${rim}" stroke-width="1.6" opacity=".55"`;
  return (
    colours.def +
    oval(x, 0.5, size, tall, `fill="${colours.fill}"`) +
    oval(x, 0.5, size - 0.8, tall - 0.8, line) +
    oval(x, -0.5, size * 0.42, size * 0.54, `fill="${rim}"`) +
    blur(oval(x, size * 0.74, size * 0.62, size * 0.3, `fill="${pale}"`), 1.4)
  );
}
function eyeball(side: Side, { w, up, down }: Opening, size: number, colours: Tones, lid: PointList) {
  const upper = `C${3 - w} ${-up * 0.7} ${-w * 0.35} ${-up} 1 ${-up} C${w * 0.6} ${-up} ${w} ${-up * 0.6} ${w} 0`;
  const lower = `C${w * 0.85} ${down * 0.6} ${w * 0.5} ${down} 1 ${down} C${-w * 0.45} ${down} ${3 - w} ${down * 0.75} ${1 - w} 4Z`;
  const shape = pathOnSide(side, `M${1 - w} 4 ${upper} ${lower}`);
  const lidShadow = blur(stroke(lid, [7, 8, 9, 8, 7], '#3a1f4f', 0.5), 1.6);
  return clippedToPath(shape, path(shape, 'fill="#fff"') + iris(side, size, colours) + lidShadow);
}
function openEye(side: Side, opening: Opening, { colours, lash, woman }: Look) {
  const { w, up, down, tilt } = opening;
  const size = Math.min(13.6, (up + down) * 0.5);
  const wing = woman ? `, ${w + 5} -4.5` : '';
  const lid = pointsOnSide(
    `${-w} 5, ${-w * 0.74} ${-up * 0.52}, 0 ${-up - 0.5}, ${w * 0.74} ${-up * 0.62}, ${w + 1.5} -0.5${wing}`,
    side,
  );
  const lower = pointsOnSide(
    `${-w * 0.2} ${down + 0.4}, ${w * 0.4} ${down - 0.2}, ${w * 0.85} ${down * 0.5}`,
    side,
  );
  const crease = pointsOnSide(
    `${-w * 0.5} ${-up - 1.5}, ${w * 0.2} ${-up - 4.6}, ${w * 0.95} ${-up * 0.75}`,
    side,
  );
  const shine =
    oval(4, -size * 0.42, size * 0.34, size * 0.4, 'fill="#fff"') +
    oval(-5, size * 0.5, size * 0.17, size * 0.17, 'fill="#fff" opacity=".9"');
  return group(
    eyeball(side, opening, size, colours, lid) +
      shine +
      stroke(lid, woman ? [0.4, 2.6, 4.2, 4.8, 4, 0.4] : [0.4, 2, 3.4, 3.8, 0.8], lash) +
      stroke(lower, [0.2, 1.3, 0.4], lash, 0.5) +
      stroke(crease, [0.2, 1.4, 0.3], lash, 0.38),
    eyePlace(side, tilt),
  );
}
/** Draws an eye that is closed in meditation, as a downward curve. */
function closedEye(side: Side, { w, tilt }: Opening, { lash, woman }: Look) {
  const wing = woman ? `, ${w + 4} -0.5` : '';
  const lid = pointsOnSide(`${2 - w} 2, ${-w * 0.4} 7.5, ${w * 0.3} 8, ${w} 2.5${wing}`, side);
  const widths = woman ? [1, 3.4, 4.2, 3.6, 0.4] : [1, 3, 3.8, 1.2];
  return group(stroke(lid, widths, lash), eyePlace(side, tilt * 0.5));
}
/** Draws an eye that is closed by a smile, as an upward curve. */
const smilingEye = (side: Side, { w }: Opening, { lash }: Look) =>
  group(
    stroke(`${2 - w} 5, ${-w * 0.4} -3.5, ${w * 0.4} -3.5, ${w - 1} 5`, [1.4, 4, 4, 1.4], lash),
    eyePlace(side, 0),
  );

const LAUGH = 'M-13 45 C-6 47.5 6 47.5 13 45 C12 57 6 61 0 61 C-6 61 -12 57 -13 45Z';
const TEETH = 'M-11 46.4 C-5 48 5 48 11 46.4 L10 50 C4 51.5 -4 51.5 -10 50Z';
function mouth(kind: Person['mouth'], woman: boolean, line: string) {
  if (kind === 'laugh')
    return soft(path(LAUGH), ['#8f2438', '#d9485a'], { depth: 2 }) + path(TEETH, 'fill="#fff"');
  const [curve, y] = MOUTHS[kind ?? 'smile'];
  const lip = woman
    ? blur(oval(0, y + 3.4, 6, 2.6, 'fill="#f2566f" opacity=".75"'), 0.9) +
      oval(1.5, y + 3, 2, 0.9, 'fill="#fff" opacity=".7"')
    : blur(oval(0, y + 3.4, 5.5, 1.8, 'fill="#f08a80" opacity=".5"'), 1.2);
  return lip + stroke(curve, [0.8, 2.8, 0.8], woman ? '#c23a50' : line);
}
const nose = ({ shade }: Skin) =>
  blur(oval(-1, 34, 6, 3, `fill="${shade}" opacity=".32"`), 1.8) +
  stroke('-4.5 33.5, 0 36, 4 33.6', [0.4, 2, 0.4], shade, 0.6) +
  blur(oval(1.6, 27, 2.2, 4.4, 'fill="#fff" opacity=".65"'), 1.2);
const blush = (colour: string, opacity: number) =>
  bothSides(side => blur(oval(side * 46, 35, 13, 7.5, `fill="${colour}" opacity="${opacity}"`), 4.4));
const UNDER_HAIR = 'M-84 -96 L84 -96 L84 0 C66 -34 40 -52 0 -52 C-40 -52 -66 -34 -84 0Z';
const hairShadow = ({ shade }: Skin) => blur(path(UNDER_HAIR, `fill="${shade}" opacity=".4"`), 6);
const wrinkles = ({ line }: Skin) =>
  bothSides(
    side =>
      stroke(pointsOnSide('50 12, 54 10.5, 57 9', side), [0.3, 1.7, 0.3], line, 0.55) +
      stroke(pointsOnSide('51 17, 55 17.5, 58 18', side), [0.3, 1.7, 0.3], line, 0.55) +
      stroke(pointsOnSide('17 36, 23 42, 24 50', side), [0.3, 2, 0.3], line, 0.42),
  );
const EAR = 'M64 -8 C74 -18 84 -8 81 8 C79 22 70 30 64 24Z';
const ear = (side: Side, { tones, shade }: Skin) =>
  soft(path(pathOnSide(side, EAR)), [tones[1], tones[2]], { depth: 4, shade, shadeAlpha: 0.5 }) +
  stroke(pointsOnSide('71 -3, 76 2, 71 14', side), [0.5, 2.4, 0.5], shade, 0.4);

function skull(shape: string, skin: Skin, woman: boolean, shaven: boolean) {
  const [light, middle, deep] = skin.tones;
  const round = radialGradient([light, [middle, 0.55], [deep, 1.02]], { cx: 0.6, cy: 0.46, r: 0.66 });
  return (
    bothSides(side => ear(side, skin)) +
    soft(path(shape), round, { depth: 9, shade: skin.shade, shadeAlpha: 0.42, lightAlpha: 0.6 }) +
    clippedToPath(shape, (shaven ? '' : hairShadow(skin)) + blush(skin.blush, woman ? 0.42 : 0.27))
  );
}
/** Draws the head without hair, as three pictures: the face, the eyes in their normal state, and the closed eyes of a blink. */
export function face(who: Person) {
  const { skin = 'fair', eyes = 'calm', iris: eyeColour = 'brown', lash = '#2a1730', age, mark } = who;
  const woman = who.sex === 'woman';
  const tone = SKIN[skin];
  const [brow, thickness] = BROWS[who.brows ?? (woman ? 'willow' : 'sword')];
  const shut = eyes === 'smiling' || eyes === 'closed';
  const opening = EYES[shut ? 'calm' : eyes];
  const look = { colours: IRIS[eyeColour], lash, woman };
  const closed = bothSides(side => (eyes === 'smiling' ? smilingEye : closedEye)(side, opening, look));
  const features =
    nose(tone) +
    mouth(who.mouth, woman, tone.line) +
    bothSides(side => stroke(pointsOnSide(brow, side), thickness, who.browColour ?? lash)) +
    (age === 'old' ? wrinkles(tone) : '') +
    (mark ? soft(path(MARKS[mark]), ['#ff7a6b', '#d91f3c'], { depth: 2 }) : '');
  return {
    face: skull(HEADS[who.sex], tone, woman, who.cut === 'shaven') + features,
    eyes: shut ? closed : bothSides(side => openEye(side, opening, look)),
    closed,
  };
}
