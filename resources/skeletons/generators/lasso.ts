// The hand with the lasso. The arm comes up through 0 0, and a thrown noose lands `REACH` px above it.
import { CLOTH } from '../../figures/cloth.ts';
import { SKIN } from '../../figures/face.ts';
import { box, oval, path, soft } from '../../pictures/kit/soft.ts';
import { arc, easeIn, easeOut, mix, span, swell, wave } from '../rig/motion.ts';
import { around, art, loop, type Motion, once, type Rig } from '../rig/rig.ts';

const REACH = 560;
const FIST = -130;
const READY = -300;
const NOOSE_DEPTH = 34;

const rope = (d: string) =>
  [
    'stroke="#a8713a" stroke-width="13"',
    'stroke="#f0cf8f" stroke-width="9"',
    'stroke="#c9944f" stroke-width="9" stroke-dasharray="4 9"',
  ]
    .map(stroke => path(d, `fill="none" ${stroke}`))
    .join('');
const LENGTH = 320;
const ROPE = art([-8, -LENGTH, 16, LENGTH], () => rope(`M0 0 V${-LENGTH}`));
const NOOSE = art(
  around(190, 100),
  () =>
    rope(`M-84 0 A84 ${NOOSE_DEPTH} 0 1 0 84 0 A84 ${NOOSE_DEPTH} 0 1 0 -84 0`) +
    soft(oval(0, NOOSE_DEPTH, 14, 12), ['#f7dfa4', '#a8713a'], { depth: 4 }),
);
const ARM = art([-84, -46, 168, 270], () => {
  const { tones, shade } = SKIN.fair;
  const flesh = (shape: string) => soft(shape, tones, { depth: 6, shade });
  return (
    flesh(box(-36, -30, 76, 110, 32)) +
    [0, 1, 2, 3].map(i => flesh(box(-44, i * 19 - 34, 58, 22, 11))).join('') +
    flesh(box(4, -42, 26, 62, 13)) +
    soft(path('M-50 70 H54 L80 220 H-80Z'), CLOTH.white.slice(0, 3), { depth: 14 }) +
    soft(box(-56, 56, 116, 28, 13), CLOTH.sky.slice(0, 3), { depth: 6 })
  );
});

interface Throw {
  /** Of the noose. */
  x?: number;
  y: number;
  size?: number;
  alpha?: number;
  /** How far the hand is drawn back. */
  tug?: number;
}
const TIGHT = 0.75;
const THROWS: Record<string, (time: number) => Throw> = {
  ready: time => ({ x: 44 * wave(time), y: READY + 14 * wave(time + 0.25) }),
  go: time => ({
    y: mix(READY, -REACH, easeOut(time)) - 70 * arc(time),
    size: mix(1, TIGHT, time) + 0.5 * arc(time),
    tug: -30 * arc(time),
  }),
  pull: () => ({ y: -REACH, size: TIGHT }),
  pull_2: time => ({ y: -REACH + 24 * swell(time), size: TIGHT, tug: 46 * swell(time) }),
  crack: time => ({
    x: 60 * wave(time),
    y: mix(-REACH, FIST - 70, easeOut(time)),
    size: TIGHT,
    alpha: 1 - span(time, 0.5, 1),
    tug: 70 * arc(time),
  }),
  success: time => ({
    y: mix(-REACH, READY, easeIn(time)) - 400 * arc(time),
    size: TIGHT,
    alpha: 1 - span(time, 0.8, 1),
    tug: 60 * arc(time),
  }),
};

const inEveryClip = (pose: (now: Required<Throw>) => ReturnType<Motion>): Record<string, Motion> =>
  Object.fromEntries(
    Object.entries(THROWS).map(([clip, at]) => [
      clip,
      time => pose({ x: 0, size: 1, alpha: 1, tug: 0, ...at(time) }),
    ]),
  );

export const lasso: Rig = {
  clips: {
    ready: loop(0.7),
    go: once(0.4),
    pull: once(0.2),
    pull_2: once(0.25),
    crack: once(0.5),
    success: once(0.68),
  },
  parts: [
    {
      art: ROPE,
      y: FIST,
      motion: inEveryClip(({ x, y, size, alpha, tug }) => {
        const up = FIST + tug - y - NOOSE_DEPTH * size;
        return {
          y: tug,
          turn: (Math.atan2(x, up) * 180) / Math.PI,
          scaleY: Math.hypot(x, up) / LENGTH,
          alpha,
        };
      }),
    },
    { art: NOOSE, motion: inEveryClip(({ x, y, size, alpha }) => ({ x, y, scale: size, alpha })) },
    { art: ARM, y: FIST, motion: inEveryClip(({ x, tug }) => ({ y: tug, turn: x / 10 })) },
  ],
};
