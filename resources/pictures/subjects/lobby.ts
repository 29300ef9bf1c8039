// Pictures that only the lobby shows.

import { cloud } from '../../landscapes/props.ts';
import { laughingIcon } from '../../skeletons/generators/monkeyKing.ts';
import { PALETTE } from '../kit/palette.ts';
import { box, glow, oval, path, shadow, soft } from '../kit/soft.ts';
import { atScale, nineSlice, type Picture, squareWithShadow, threeSlice, whole } from '../picture.ts';
import { bowl, leaf, ripples } from '../pieces/things.ts';
import { craneEmblem, pinwheel, rattleDrum } from '../pieces/toys.ts';

// This shape is wider and deeper than the picture. Therefore only its upper edge shows a rim of light.
const CLOUD_FLOOR =
  'M-60 90 L0 64 C30 20 96 16 126 48 C150 10 214 8 236 38 C270 0 330 -4 362 26 C396 -4 456 2 486 38 C514 8 572 12 596 48 C626 18 690 22 720 64 L780 90 V260 H-60Z';
/**
 * The negative `down` lifts the shadow by 6 px, so a violet haze shows above the white humps.
 * Below them it would be hidden behind the cloud itself.
 */
const cloudFloor = () =>
  shadow(
    soft(path(CLOUD_FLOOR), ['#ffffff', '#d9d0fb', '#b7a8f0'], {
      depth: 26,
      shade: '#7a68d8',
      shadeAlpha: 0.45,
      lightAlpha: 1,
    }),
    { down: -6, spread: 10, colour: '#3a2a86', alpha: 0.25 },
  );

/**
 * A faint disc with radius 16 fills the 32 px picture, and a nearly opaque core with radius 5 lies
 * on it.
 */
const mote = () =>
  oval(16, 16, 16, 16, 'fill="#fff3b0" opacity=".22"') + oval(16, 16, 5, 5, 'fill="#fff" opacity=".9"');
/**
 * The outer edge is at 53 + 9 / 2 = 57.5 px, just inside the 58 px from the middle to the side of
 * the picture. A wider stroke needs a smaller radius.
 */
const ring = (stroke: string) => oval(58, 58, 53, 53, `fill="none" stroke-width="9" ${stroke}`);
/**
 * The shape follows the `w` and `h` that it gets, so the size is set in the list below and not
 * here.
 */
const redPlaque = (w: number, h: number) =>
  shadow(
    soft(box(0, 0, w, h, 26), ['#ff8a78', '#e22a45'], {
      depth: 9,
      shade: PALETTE.red[3],
      shadeAlpha: 0.5,
      lightAlpha: 0.7,
    }),
    { down: 5 },
  );
/**
 * The cell is small, 21 x 32 px, which is why its corners and depth are small too.
 */
const digitCell = (w: number, h: number) => soft(box(0, 0, w, h, 6), ['#ffffff', '#e4dcff'], { depth: 4 });

/**
 * The bowls get the names "bowl-0" to "bowl-3" from their fill level, so a new level also means a
 * new picture name. Both rings have the same size and radius, so that one fits exactly over the
 * other.
 */
export const lobby: Picture[] = [
  squareWithShadow('rattle-drum', 96, rattleDrum),
  squareWithShadow('pinwheel', 120, pinwheel),
  squareWithShadow('crane-emblem', 96, craneEmblem),
  squareWithShadow('monkey-king', 96, laughingIcon),
  ...[0, 1, 2, 3].map(fill => whole(`bowl-${fill}`, 300, 220, () => bowl(0, 0, 300, fill), 24)),
  atScale(1, whole('cloud-floor', 720, 202, cloudFloor, 24)),
  whole('cloud', 300, 100, () => cloud(150, 58), 4),
  whole('leaf', 300, 80, () => leaf(150, 36, 142, 32), 24),
  atScale(
    1,
    whole('ripples', 432, 84, () => ripples(216, 42, 138, 26), 4),
  ),
  whole('mote', 32, 32, mote, 2),
  whole('glow', 128, 128, () => glow(64, 64, 64, ['#fff', ['#fff', 0.4, 0.55], ['#fff', 1, 0]]), 2),
  atScale(
    3,
    whole('pip', 5, 5, () => oval(2.5, 2.5, 2.5, 2.5, 'fill="#fff"'), 1),
  ),
  whole('sky', 8, 8, (w, h) => box(0, 0, w, h, 0, 'fill="#bfe6e4"'), 0),
  whole('ring', 116, 116, () => ring('stroke="#7a68d8" stroke-opacity=".35"'), 2),
  whole('ring-jade', 116, 116, () => ring('stroke="#1fc39b"'), 2),
  threeSlice('plaque-red', 84, 44, redPlaque),
  atScale(3, whole('digit-cell', 21, 32, digitCell, 2)),
  nineSlice('panel-ink', 30, (w, h) => box(0, 0, w, h, 24, 'fill="#2b2456" opacity=".97"'), 2),
];
