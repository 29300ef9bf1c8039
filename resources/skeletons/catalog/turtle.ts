// Animations of the turtle tower and its beach.
import { PALETTE } from '../../pictures/kit/palette.ts';
import { path } from '../../pictures/kit/soft.ts';
import { openingChest } from '../generators/containers.ts';
import { crab, palm } from '../generators/cove.ts';
import { burst, crowd } from '../generators/particles.ts';
import { PUFF } from '../generators/sprites.ts';
import { SHELLS, turtle } from '../generators/turtle.ts';
import { type Catalog, inFolder } from '../rig/files.ts';
import { easeOut, mix, progress, swell, wave } from '../rig/motion.ts';
import { art, centredBox, loop, once, type Part, singleClip } from '../rig/rig.ts';

/**
 * The dips at -70 and 70 and the point at 0 share y 2, so the smooth T segments carry one even
 * wave from -140 to 140.
 */
const SURF = art(
  centredBox(300, 30),
  () =>
    path(
      'M-140 4 Q-105 -10 -70 2 T0 2 T70 2 T140 0',
      'fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round"',
    ),
  0.7,
);
/**
 * The white stroke lies under the red one and shows as an edge of 3 px, (14 - 8) / 2. Dashes of 20
 * px with gaps of 25 px start at 0, 45, 90, 135 and 180, so the last one ends exactly at 200.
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

/**
 * `side` is -1 or 1 and mirrors both the place and the turn, so the two puffs fly apart.
 */
const sandAt = (side: number): Part => ({
  x: side * 170,
  turn: side * 62,
  parts: [burst({ count: 6, size: 84, arts: [PUFF], tints: ['#ffffff', '#fff3d0'], reach: 130, fan: 60 })],
});

/**
 * Keys for the turtles count from 1 while the index counts from 0: the first entry of SHELLS
 * becomes g1.
 */
const shore: Catalog = {
  ...Object.fromEntries(SHELLS.map((tones, i) => [`g${i + 1}`, turtle(tones, i)])),
  qianbi: singleClip(once(0.4), {
    art: PENCIL_LINE,
    y: -150,
    // The picture starts at its own y 0, so scaleY makes the line grow from its upper end.
    motion: time => ({ scaleY: easeOut(time), alpha: progress(time, 0, 0.3) }),
  }),
  coco: palm,
  cjwugui: singleClip(
    loop(5),
    crowd(6, (share, chance, i) => ({
      art: SURF,
      x: ((i % 3) - 1) * 250 + chance(-40, 40),
      y: share * 150 - 60,
      scale: mix(0.5, 1, share),
      // `share` also shifts the phase, so the lines of surf neither drift nor fade in step.
      motion: time => ({ x: 26 * wave(time + share), alpha: mix(0.1, 0.7, swell(time + share * 2)) }),
    })),
  ),
  pangxie: crab,
  sandPuff: singleClip(once(0.6), ...[-1, 1].map(sandAt)),
};

export const turtleTower: Catalog = {
  ...inFolder('animation', shore),
  ...inFolder('ani', {
    bx_t: openingChest('copper'),
    bx_y: openingChest('silver'),
    bx_j: openingChest('gold'),
  }),
};
