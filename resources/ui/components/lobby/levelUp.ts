// The animation that celebrates a new level.
import {
  anchor,
  component,
  edgeOf,
  group,
  type Key,
  type Moves,
  picture,
  piece,
  put,
  ribbon,
  shade,
  shape,
  through,
  transition,
} from '../../kit.ts';
import { fat } from './fat.ts';

/** The middle of the avatar, which is also the origin of all effects. */
const MIDDLE = 560;
const HERO_SCALE = 1.42;
const RISE = 600;
const SHRINK = 620;
const BURST = 420;
/** When the title lands on the screen, in ms after the beginning of the burst. */
const STAMP = 520;
/** The ball of light shows from the first to the second time, and then bursts. In ms. */
const [BALL, BALL_ENDS] = [500, 1500];

const effect = (scale = 1.3) => anchor({ center: 360, y: MIDDLE, scale });

/** The ball trembles more and more before it bursts. */
const trembling = (side: number): Key[] =>
  Array.from({ length: 15 }, (_, i) => [
    BALL_ENDS - 620 + i * 42,
    i === 14 ? 0 : side * i * (i % 2 ? 1.6 : -1.6),
  ]);

export const levelUpRoleAniComp = component('levelUpRoleAniComp', {
  width: 720,
  height: 1280,
  children: {
    rainbowAniComp: effect(),
    riseCloudAniComp: effect(1.2),
    riseBehindAniComp: effect(1.2),
    outBoomAniComp: effect(),
    g_behind: group(),
    roleComp: put('comp_onerole2', { bottom: MIDDLE + 240, pivot: [0.5, -0.18] }),
    riseFrontAniComp: effect(1.2),
    ballAniComp: effect(1),
    synthetizeBoomAniComp: effect(),
    lightningAniComp: effect(1.1),
    g_front: group('riseFrontAniComp', 'ballAniComp', 'synthetizeBoomAniComp', 'lightningAniComp'),
  },
  transitions: {
    up: transition({
      roleComp: {
        dy: [
          [0, 50],
          [140, 58, 'quadOut'],
          [RISE, -30, 'backOut'],
        ],
        scaleX: [
          [0, 1],
          [140, 1.05, 'quadOut'],
          [RISE, 1.18, 'backOut'],
        ],
        scaleY: [
          [0, 1],
          [140, 0.94, 'quadOut'],
          [RISE, 1.18, 'backOut'],
        ],
        alpha: through([1, 1], RISE),
      },
    }),
    narrow: transition({
      roleComp: {
        dy: through([-30, 0], SHRINK),
        scale: [
          [0, 1.18],
          [160, 1.26, 'quadOut'],
          [SHRINK, 0.02, 'quadIn'],
        ],
        alpha: [
          [SHRINK - 140, 1],
          [SHRINK, 0],
        ],
      },
    }),
    charge: transition({
      ballAniComp: {
        alpha: [
          [BALL, 0],
          [BALL + 120, 1],
        ],
        scale: [
          [BALL, 0.7],
          [BALL_ENDS - 300, 1, 'sineInOut'],
          [BALL_ENDS, 1.25, 'quadIn'],
        ],
        dx: trembling(1),
        dy: trembling(-0.6),
      },
    }),
    enlarge: transition({
      roleComp: {
        scale: [
          [0, 0.3],
          [170, HERO_SCALE * 1.16, 'quadOut'],
          [BURST, HERO_SCALE, 'sineInOut'],
        ],
        alpha: through([0.4, 1], 80),
      },
    }),
  },
});

const CENTRED = { move: 0.5, pivot: 'center' } as const;
const unseen: Moves = { alpha: through([0, 0], 1) };
const shownAt = (at: number): Key[] => [
  [at, 0],
  [at + 90, 1],
];
const stamped = (at: number): Moves => ({
  alpha: shownAt(at - 160),
  scale: [
    [at - 160, 3.2],
    [at, 0.92, 'quadIn'],
    [at + 140, 1, 'quadOut'],
  ],
});
const jolt = (at: number, reach: number): Key[] =>
  [0, reach, -reach * 0.7, reach * 0.4, 0].map((value, step) => [at + step * 45, value]);

/** The burst pushes the clouds down. Then they rise to their old place. */
const recoil = (reach: number): Key[] => [
  [0, 0],
  [120, reach, 'quadOut'],
  [700, 0, 'sineInOut'],
];

export const levelUpComp = component('levelUpComp', {
  children: {
    bg: shade({ color: '#1d1256', fillAlpha: 1 }),
    dusk: picture('glow', {
      y: MIDDLE,
      width: 1500,
      height: 1900,
      color: '#8a4fe8',
      alpha: 0.4,
      additive: true,
      ...CENTRED,
    }),
    farClouds: picture('cloud-floor', { top: 800, color: '#463596', flipX: true, move: 0.5 }),
    clouds: piece(
      {
        height: 500,
        children: {
          back: picture('cloud-floor', { top: 0, color: '#6c52bc' }),
          front: picture('cloud-floor', { top: 130, color: '#5a42a6', flipX: true }),
          deep: shape({ box: [0, 330, 720, 170], color: '#4731a0' }),
        },
      },
      { top: 930, move: 0.5 },
    ),
    roleAniComp: put('levelUpRoleAniComp', { top: 0, move: 0.5, grow: 0 }),
    heading: ribbon('突破成功', { y: 130, height: 96, ...CENTRED }),
    titleGlow: picture('glow', {
      y: 1010,
      width: 900,
      height: 340,
      color: '#ff9a2a',
      additive: true,
      ...CENTRED,
    }),
    t_title: fat('', { y: 1004, size: 118, width: 660, color: '#fff0a8', edge: edgeOf('red'), ...CENTRED }),
    flash: shape({ color: '#ffffff', alpha: 0 }),
  },
  transitions: {
    darken: transition({
      bg: { alpha: through([0.3, 1], 260) },
      dusk: { alpha: through([0, 0.4], 260) },
      farClouds: { alpha: through([0, 1], 260), dy: through([160, 0], 600, 'quadOut') },
      clouds: { alpha: through([0, 1], 260), dy: through([260, 0], 600, 'quadOut') },
      heading: unseen,
      titleGlow: unseen,
      t_title: unseen,
    }),
    proclaim: transition({
      flash: { alpha: through([0.9, 0], 240, 'quadOut') },
      farClouds: { dy: recoil(40) },
      clouds: { dy: recoil(90) },
      roleAniComp: { dy: [...jolt(0, 16), ...jolt(STAMP, 10)] },
      heading: {
        alpha: shownAt(160),
        scale: [
          [160, 0.4],
          [420, 1, 'backOut'],
        ],
      },
      titleGlow: {
        alpha: shownAt(STAMP - 40),
        scaleX: [
          [STAMP - 40, 0.3],
          [STAMP + 260, 1, 'quadOut'],
        ],
      },
      t_title: stamped(STAMP),
    }),
  },
});
