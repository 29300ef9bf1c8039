// The show of a new level.
import {
  anchor,
  COLOR,
  component,
  edgeOf,
  group,
  type Key,
  type Moves,
  picture,
  put,
  ribbon,
  scene,
  shade,
  shape,
  through,
  transition,
} from '../../kit.ts';
import { fat } from './fat.ts';

/** The avatar's middle, where every effect has its origin. */
const MIDDLE = 560;
const HERO_SCALE = 1.42;
const RISE = 1000;
const SHRINK = 620;
const BURST = 700;
/** When the title hits the screen, after the burst has begun. */
const STAMP = 520;

const effect = (scale = 1.3) => anchor({ center: 360, y: MIDDLE, scale });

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
    ballAniComp: effect(),
    synthetizeBoomAniComp: effect(),
    lightningAniComp: effect(1.1),
    g_front: group('riseFrontAniComp', 'ballAniComp', 'synthetizeBoomAniComp', 'lightningAniComp'),
  },
  transitions: {
    up: transition({
      roleComp: {
        dy: through([50, -30], RISE, 'sineInOut'),
        scale: through([1, 1.18], RISE, 'sineInOut'),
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
    enlarge: transition({
      roleComp: {
        scale: [
          [0, 0.3],
          [200, HERO_SCALE * 1.14, 'quadOut'],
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

export const levelUpComp = component('levelUpComp', {
  children: {
    bg: shade({ color: '#150f38', fillAlpha: 1 }),
    roleAniComp: put('levelUpRoleAniComp', { top: 0, move: 0.5, grow: 0 }),
    heading: ribbon('突破成功', { y: 130, height: 96, ...CENTRED }),
    titleGlow: picture('glow', {
      y: 1010,
      width: 900,
      height: 340,
      color: '#ff5a7a',
      additive: true,
      ...CENTRED,
    }),
    t_title: fat('', { y: 1004, size: 118, width: 660, color: '#fff0a8', edge: edgeOf('red'), ...CENTRED }),
    t_level: scene({ y: 1112, size: 48, width: 300, color: COLOR.white, edge: edgeOf('jade'), ...CENTRED }),
    flash: shape({ color: '#ffffff', alpha: 0 }),
  },
  transitions: {
    darken: transition({
      bg: { alpha: through([0.3, 1], 260) },
      heading: unseen,
      titleGlow: unseen,
      t_title: unseen,
      t_level: unseen,
    }),
    proclaim: transition({
      flash: { alpha: through([0.95, 0], 380, 'quadOut') },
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
      t_level: stamped(STAMP + 260),
    }),
  },
});
