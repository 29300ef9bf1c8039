// The turtle tower with its shore.
import { CLOTH } from '../../figures/cloth.ts';
import { PALETTE } from '../../pictures/kit/palette.ts';
import { path } from '../../pictures/kit/soft.ts';
import { openingChest } from '../generators/containers.ts';
import { crowd } from '../generators/particles.ts';
import { thing } from '../generators/sprites.ts';
import { turtle } from '../generators/turtle.ts';
import { type Catalog, inFolder } from '../rig/files.ts';
import { easeOut, mix, span, sway, swell, wave } from '../rig/motion.ts';
import { around, art, loop, once, single } from '../rig/rig.ts';

/**
 * With the round ends of its stroke, the line reaches from x -143 to 143, within the 300 px of the
 * box.
 */
const SURF = art(
  around(300, 30),
  () =>
    path(
      'M-140 4 Q-105 -10 -70 2 T0 2 T70 2 T140 0',
      'fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round"',
    ),
  0.7,
);
/**
 * The wide white line is drawn first, so the red one on top keeps a white edge of 3 px on each
 * side. Round ends lengthen each dash by the stroke's width: a red dash of 20 becomes 28 long and
 * leaves 17 of the gap of 25.
 */
const PENCIL_LINE = art([-10, -8, 20, 216], () =>
  [
    ['#fff', 14],
    [PALETTE.red[1], 8],
  ]
    .map(([colour, width]) =>
      path(
        'M0 0 V200',
        `stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-dasharray="20 25"`,
      ),
    )
    .join(''),
);
/** The game stands the sixth turtle this much lower than the others. */
const TOP_TURTLE_SINKS = 15;

const shore: Catalog = {
  g1: turtle(CLOTH.bark),
  g2: turtle(CLOTH.leaf),
  g3: turtle(PALETTE.jade),
  g4: turtle(PALETTE.blue),
  g5: turtle(PALETTE.violet),
  g6: turtle(PALETTE.gold, TOP_TURTLE_SINKS),
  qianbi: single(once(0.4), {
    art: PENCIL_LINE,
    y: -150,
    // The art begins at its own y 0, so scaling its height draws the line downwards from a fixed
    // upper end.
    motion: time => ({ scaleY: easeOut(time), alpha: span(time, 0, 0.3) }),
  }),
  coco: single(loop(4), { motion: sway(2), parts: [{ art: thing('palm-tree', 260), y: -160, scale: 3.5 }] }),
  cjwugui: single(
    loop(5),
    crowd(6, (share, chance, i) => ({
      art: SURF,
      x: ((i % 3) - 1) * 250 + chance(-40, 40),
      y: share * 150 - 60,
      scale: mix(0.5, 1, share),
      // The share shifts both waves, so the lines of surf neither drift nor fade in step. Their
      // alpha stays between 0.1 and 0.7.
      motion: time => ({ x: 26 * wave(time + share), alpha: mix(0.1, 0.7, swell(time + share * 2)) }),
    })),
  ),
  pangxie: {
    clips: { idle: loop(1.6), walk: loop(0.3) },
    parts: [
      {
        art: thing('crab', 84),
        y: -30,
        scale: 0.84,
        motion: {
          // The keys of `motion` must match the names in `clips`.
          idle: time => ({ scaleY: 1 + 0.05 * swell(time) }),
          // The body lifts twice while it rocks once, so there is one lift for each side.
          walk: time => ({ turn: 7 * wave(time), y: -3 * swell(time, 2) }),
        },
      },
    ],
  },
};

/**
 * The three chests differ only in their metal.
 */
export const boards: Catalog = {
  ...inFolder('animation', shore),
  ...inFolder('ani', {
    bx_t: openingChest('copper'),
    bx_y: openingChest('silver'),
    bx_j: openingChest('gold'),
  }),
};
