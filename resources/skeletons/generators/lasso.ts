// The player's hand with the lasso. The arm enters the picture at 0 0. While the hand pulls, the rig of the ox draws the rope.
import { CLOTH } from '../../figures/cloth.ts';
import { SKIN } from '../../figures/face.ts';
import { fold, taperedBand } from '../../pictures/kit/bands.ts';
import { box, clippedToPath, oval, path, shadow, soft } from '../../pictures/kit/soft.ts';
import { arc, ease, easeIn, easeOut, hidden, mix, progress, swell, wave, wobble } from '../rig/motion.ts';
import { art, loop, type Motion, once, type Rig } from '../rig/rig.ts';
import { hiddenIn } from './containers.ts';
import { KNOT, slamDust } from './ox.ts';
import { type Course, cord, knot, rope, type Spot, sagging } from './rope.ts';

const CLIPS = {
  ready: loop(0.7),
  go: once(0.4),
  pull: once(0.2),
  pull_2: once(0.4),
  crack: once(0.6),
  success: once(1),
};
type Clip = keyof typeof CLIPS;

const FIST_Y = -150;
/** The neck of the ox that is being pulled. The ox stands 430 px above the origin of this rig. */
const NECK: Spot = [KNOT[0], KNOT[1] - 430];
const TWIRL_Y = -300;
/** Times in the clip `success`, from 0 to 1: the ox is at its highest point, and the ox lands. */
const [AT_TOP, LANDED] = [0.355, 0.675];

/** The noose. Its knot is at 0 0. */
const NOOSE = art(
  [-104, -96, 208, 116],
  () => cord('M0 0 C-60 2 -94 -18 -94 -42 C-94 -98 94 -98 94 -42 C94 -18 60 2 0 0') + knot(0, 0),
  1.3,
);
const SLEEVE = 'M-58 74 C-30 52 44 52 70 74 C112 110 150 170 168 250 H-150 C-134 170 -100 110 -58 74Z';
const ARM = art(
  [-170, -62, 360, 300],
  () => {
    const { tones, shade } = SKIN.fair;
    const flesh = (shape: string, depth = 6) => soft(shape, tones, { depth, shade });
    const folds = ['-40 110, -66 170, -78 246', '30 116, 40 180, 44 246', '84 124, 112 180, 124 246'];
    return shadow(
      soft(oval(6, 76, 62, 24), [CLOTH.sky[3], CLOTH.sky[2]]) +
        flesh(box(-26, 20, 68, 84, 26), 9) +
        cord('M-4 30 C-16 62 -64 44 -92 84 C-106 106 -122 118 -132 112') +
        flesh(box(-34, -40, 88, 92, 34), 10) +
        [3, 2, 1, 0].map(i => flesh(box(-48 + i * 2, i * 21 - 40, 66 - i * 3, 25, 12.5), 5)).join('') +
        flesh(path(taperedBand('42 10, 34 -28, -8 -42', [30, 30, 22])) + oval(-8, -42, 13, 11)) +
        soft(
          path(`${SLEEVE} M-58 74 C-30 104 44 104 70 74 C44 52 -30 52 -58 74Z`, 'fill-rule="evenodd"'),
          CLOTH.white.slice(0, 3),
          {
            depth: 18,
            shade: CLOTH.white[3],
          },
        ) +
        clippedToPath(SLEEVE, folds.map(way => fold(way, 16, CLOTH.white[3])).join('')) +
        soft(
          path(taperedBand('-64 76, -34 102, 6 110, 46 102, 76 76', [14, 26, 28, 26, 14])),
          CLOTH.sky.slice(0, 3),
          { depth: 6 },
        ) +
        [-44, -20, 6, 32, 56].map(x => oval(x, 110 - (x - 6) ** 2 / 170, 3.5, 3.5, 'fill="#fff"')).join(''),
      { down: 4, spread: 8, alpha: 0.25 },
    );
  },
  1.2,
);

/** The rope that winds around the wrist with every pull. */
const COIL = art(
  [-104, -60, 208, 120],
  () =>
    cord('M-92 -8 C-92 -52 92 -52 92 -8 C92 40 -84 44 -84 6') +
    cord('M-84 6 C-80 -26 76 -24 80 12 C82 48 -60 52 -70 26'),
  0.8,
);

/** How many px the hand is pulled back in each clip, by time. */
const TUGS: Record<Clip, (time: number) => number> = {
  ready: time => 6 * wave(time + 0.25),
  go: time => -26 * arc(time),
  pull: () => 0,
  // The strongest pull is in the first frame. Otherwise players who tap fast would never see it, because each tap restarts the
  // clip.
  pull_2: time => mix(44, 78, progress(time, 0, 0.16)) * (1 - ease(progress(time, 0.16, 1))),
  crack: time => 70 * arc(progress(time, 0, 0.7)),
  success: time => 60 * arc(progress(time, 0, LANDED)),
};
const fist = (clip: Clip, time: number): Spot => [0, FIST_Y - 20 + TUGS[clip](time)];

/** Returns the height of the rope's knot in the clip `success`, relative to its height while the hand pulls. */
const flight = (time: number) =>
  time < AT_TOP
    ? -530 * easeOut(time / AT_TOP)
    : mix(-530, 200, easeIn(progress(time, AT_TOP, LANDED))) + 46 * progress(time, LANDED, 0.83);

const COURSES = {
  ready: time => ({
    from: fist('ready', time),
    to: [54 * wave(time), TWIRL_Y + 16 * wave(time + 0.25)],
    slack: sagging(-24 * wave(time + 0.2), 8),
  }),
  go: time => ({
    from: fist('go', time),
    to: [NECK[0] * time, mix(TWIRL_Y, NECK[1], easeOut(time)) - 120 * arc(time)],
    slack: share => [44 * arc(time) * wave(share * 1.2 - time) * arc(share), 0],
  }),
  crack: time => ({
    from: fist('crack', time),
    to: [NECK[0] - 70 * time, mix(NECK[1], FIST_Y - 80, easeOut(time))],
    slack: share => [70 * easeOut(time) * wave(share * 1.5 + time * 0.6) * arc(share), 0],
  }),
  success: time => ({
    from: fist('success', time),
    to: [NECK[0], NECK[1] + flight(time)],
    slack: sagging(-90 * progress(time, AT_TOP, LANDED) - 30 * wobble(progress(time, LANDED, 1)), 0),
  }),
} satisfies Partial<Record<Clip, (time: number) => Course>>;

const inEveryClip = (motionOf: (clip: Clip) => Motion): Record<string, Motion> =>
  Object.fromEntries((Object.keys(CLIPS) as Clip[]).map(clip => [clip, motionOf(clip)]));

const NOOSE_MOTIONS: Partial<Record<Clip, Motion>> = {
  ready: time => {
    const [x, y] = COURSES.ready(time).to;
    return { x, y, turn: 14 * wave(time), scaleY: 0.86 + 0.14 * wave(time + 0.25) };
  },
  go: time => {
    const [x, y] = COURSES.go(time).to;
    return { x, y, scaleX: mix(1, 0.7, time) + 0.5 * arc(time), scaleY: 1 + 0.6 * swell(time * 0.7) };
  },
};

export const lasso: Rig = {
  clips: CLIPS,
  parts: [
    rope(Object.keys(CLIPS), COURSES),
    { art: NOOSE, motion: inEveryClip(clip => NOOSE_MOTIONS[clip] ?? hidden) },
    {
      art: ARM,
      y: FIST_Y,
      motion: inEveryClip(clip => time => ({
        y: TUGS[clip](time),
        turn: clip === 'ready' ? 5 * wave(time) : clip === 'pull_2' ? -16 * (1 - easeOut(time)) : 0,
      })),
    },
    {
      art: COIL,
      y: FIST_Y + 34,
      motion: inEveryClip(clip =>
        clip === 'pull_2'
          ? time => ({
              y: TUGS.pull_2(time),
              turn: mix(-50, 14, easeOut(time)),
              scale: mix(1.7, 0.8, easeOut(progress(time, 0, 0.5))),
              alpha: progress(time, 0, 0.1) - progress(time, 0.7, 1),
            })
          : hidden,
      ),
    },
    // Dust under the hooves of the ox that is being pulled.
    hiddenIn(
      (Object.keys(CLIPS) as Clip[]).filter(clip => clip !== 'pull_2'),
      { y: NECK[1] - KNOT[1] + 14, scale: 0.6, parts: [slamDust] },
    ),
  ],
};
