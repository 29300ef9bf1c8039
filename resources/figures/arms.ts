// Sleeves and hands. The hero raises his arms further at higher levels. All other figures rest their hands in the lap.
import { fold, pathOnSide, pointsOnSide, type Side, taperedBand } from '../pictures/kit/bands.ts';
import { clippedToPath, glow, group, oval, path, soft } from '../pictures/kit/soft.ts';
import type { Box } from '../skeletons/rig/rig.ts';
import { SKIN } from './face.ts';
import type { Person } from './person.ts';
import { band, beads, cloth } from './robe.ts';

/** One arm, drawn for the right side of the figure. The whole drawing must fit into `box`. */
interface Arm {
  box: Box;
  sleeve: string;
  /** The inside of the sleeve, visible behind the hand. */
  lining: string;
  hem: string;
  folds: string[];
  hand?: (who: Person) => string;
}

const flesh = ({ skin = 'fair' }: Person) => {
  const { tones, shade } = SKIN[skin];
  return (d: string, depth = 3) =>
    soft(path(d), [tones[0], tones[1], tones[2]], { depth, shade, shadeAlpha: 0.55, lightAlpha: 0.6 });
};

const RESTING_ARM: Arm = {
  box: [16, 236, 160, 212],
  sleeve:
    'M48 241 C84 244 106 274 122 318 C134 350 156 376 168 402 C176 424 154 436 124 436 C84 430 52 410 36 386 C54 378 62 366 62 346 C64 312 54 276 48 241Z',
  lining: 'M36 384 C50 410 86 430 126 435 C92 448 44 442 24 418 C16 406 22 390 36 384Z',
  hem: '35 385, 50 406, 84 425, 124 433, 154 426, 169 404',
  folds: [
    '110 316, 104 350, 84 384',
    '132 352, 128 378, 108 408',
    '76 268, 86 300, 84 336',
    '154 392, 150 408, 136 426',
  ],
};

/** The right hand points up with two fingers, like a sword. The other fingers are folded under the thumb. */
const SWORD_FINGERS: Arm = {
  box: [0, 236, 160, 208],
  sleeve:
    'M48 241 C84 244 106 274 122 318 C136 350 158 380 154 408 C150 432 112 440 84 430 C66 422 62 410 58 394 C52 370 42 354 26 342 C24 326 36 316 50 310 C60 304 64 296 62 284 C58 266 52 250 48 241Z',
  lining: 'M24 340 C42 352 54 370 60 396 C62 412 68 422 84 430 C58 432 40 410 32 384 C26 366 14 352 24 340Z',
  hem: '25 340, 44 354, 57 382, 62 410, 84 430',
  folds: [
    '112 312, 96 332, 62 338',
    '134 356, 112 372, 74 366',
    '76 264, 84 288, 80 306',
    '148 396, 124 408, 84 402',
  ],
  hand: who => {
    const skin = flesh(who);
    return (
      skin(taperedBand('17 318, 14 292, 10 262', [12, 11, 8])) +
      skin(taperedBand('28 318, 27 290, 24 259', [12, 11, 8])) +
      skin('M6 318 C6 306 18 302 28 304 C40 306 46 316 44 328 C42 342 30 350 18 346 C8 342 4 330 6 318Z', 5) +
      skin(taperedBand('8 330, 18 334, 26 331', [9, 10, 8])) +
      skin(taperedBand('10 340, 19 343, 26 340', [8, 9, 7])) +
      skin(taperedBand('40 330, 30 322, 12 322', [12, 11, 9]))
    );
  },
};

/** Draws an open hand with its palm up, turned by `turn` degrees. */
const offering = (x: number, y: number, turn: number) => (who: Person) => {
  const skin = flesh(who);
  return group(
    skin(taperedBand('-12 -2, 14 -1, 32 -16', [12, 11, 7])) +
      skin(taperedBand('-12 2, 16 5, 38 -10', [12, 12, 8])) +
      skin(taperedBand('-12 6, 12 12, 33 1', [12, 12, 8])) +
      skin('M-26 -6 C-18 -12 0 -10 10 -2 C14 8 4 18 -10 17 C-22 15 -32 2 -26 -6Z', 5) +
      skin(taperedBand('-16 -4, -4 -11, 9 -14', [11, 11, 8])),
    `translate(${x} ${y}) rotate(${turn})`,
  );
};
const RAISED_ARM: Arm = {
  box: [42, 224, 168, 192],
  sleeve:
    'M48 241 C74 240 92 256 108 266 C120 270 132 262 142 256 C160 270 170 290 172 318 C176 352 178 380 166 402 C150 418 108 410 84 388 C68 372 62 352 62 330 C62 300 54 264 48 241Z',
  lining:
    'M142 256 C152 250 166 254 176 268 C190 290 192 340 186 376 C184 390 176 400 166 402 C176 380 176 352 172 318 C170 290 160 270 142 256Z',
  hem: '141 257, 160 274, 171 306, 175 350, 167 402',
  folds: ['112 276, 116 320, 104 372', '138 276, 148 320, 142 390', '78 262, 86 300, 82 340'],
  hand: offering(166, 258, -12),
};
const OPEN_ARM: Arm = {
  box: [42, 236, 192, 206],
  sleeve:
    'M48 241 C80 242 104 262 124 288 C138 302 152 304 166 298 C182 310 190 332 192 358 C194 392 190 418 176 432 C150 440 104 424 80 396 C66 378 62 360 62 338 C62 304 54 266 48 241Z',
  lining:
    'M166 298 C178 294 190 300 198 314 C208 336 210 380 202 410 C198 424 188 432 176 432 C190 418 194 392 192 358 C190 332 182 310 166 298Z',
  hem: '165 299, 182 316, 191 348, 193 392, 177 432',
  folds: ['126 298, 128 346, 112 400', '154 314, 164 356, 154 420', '80 264, 90 302, 86 346'],
  hand: offering(190, 302, -4),
};

/** Each pose names both arms, and the x, y and size of the orb that hovers in front of the figure. */
export const POSES = {
  lap: { left: RESTING_ARM, right: RESTING_ARM, orb: [0, 364, 1] },
  swordFingers: { left: RESTING_ARM, right: SWORD_FINGERS, orb: [0, 384, 1] },
  raisedOrb: { left: RESTING_ARM, right: RAISED_ARM, orb: [184, 186, 1.2] },
  openArms: { left: OPEN_ARM, right: OPEN_ARM, orb: [0, 376, 1.4] },
} satisfies Record<string, { left: Arm; right: Arm; orb: readonly [x: number, y: number, size: number] }>;

export function arm(side: Side, who: Person) {
  const { robe, trim, stitch, pose = 'lap' } = who;
  const { box, sleeve, lining, hem, folds, hand }: Arm = POSES[pose][side < 0 ? 'left' : 'right'];
  const d = pathOnSide(side, sleeve);
  const edge = pointsOnSide(hem, side);
  const inner = [trim[2], trim[3] ?? trim[2], trim[3] ?? trim[2]];
  const art =
    cloth(pathOnSide(side, lining), inner, 5, { lightAlpha: 0.15 }) +
    (hand ? group(hand(who), `scale(${side} 1)`) : '') +
    cloth(d, robe, 13) +
    clippedToPath(d, folds.map(way => fold(pointsOnSide(way, side), 9, robe[2])).join('')) +
    band(edge, [9, 14, 14, 13, 9, 1], trim) +
    (stitch ? beads(edge.slice(0, 4), stitch) : '');
  const [x, y, width, height] = box;
  return { art, box: [side < 0 ? -x - width : x, y, width, height] as Box };
}

/** Draws the hands that rest in the lap: both folded together, one alone, or none, depending on the pose. */
export function hands(who: Person) {
  const skin = flesh(who);
  const finger = (side: Side, from: number, to: number, y: number, w: number) =>
    skin(
      taperedBand(pointsOnSide(`${from} ${y - 2}, ${(from + to) / 2} ${y + 1.5}, ${to} ${y}`, side), [
        w,
        w,
        w * 0.72,
      ]),
      2.6,
    );
  const palm = (side: Side) =>
    skin(pathOnSide(side, 'M48 396 C40 388 26 388 14 394 C4 400 4 416 14 421 C28 424 46 414 48 396Z'), 5);
  const thumb = (side: Side) =>
    skin(taperedBand(pointsOnSide('32 396, 16 387, 1 389', side), [11, 10, 7]), 2.6);
  const { left, right } = POSES[who.pose ?? 'lap'];
  const lower = palm(-1) + [420, 413].map(y => finger(-1, 16, -26, y, 9)).join('');
  const upper = palm(1) + [415, 408, 401].map((y, i) => finger(1, 18, -22 - i * 2, y, 9)).join('');
  if (left !== RESTING_ARM) return '';
  if (right !== RESTING_ARM) return lower + finger(-1, 16, -22, 406, 9) + thumb(-1);
  return lower + upper + thumb(-1) + thumb(1);
}

/** Draws a glowing orb with its middle at 0 0. */
export const orb = (colour: string) =>
  glow(0, 0, 46, [
    ['#fff', 0, 0.95],
    [colour, 0.36, 0.8],
    [colour, 1, 0],
  ]) +
  soft(oval(0, 0, 14), ['#ffffff', colour], { depth: 5, shade: colour, shadeAlpha: 0.6 }) +
  oval(4, -6, 4, 3, 'fill="#fff"');
