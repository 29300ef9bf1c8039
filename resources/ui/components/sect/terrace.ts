// The scene of an errand: the visited player and their companions on a terrace.
import {
  anchor,
  button,
  COLOR,
  component,
  detail,
  face,
  fitted,
  group,
  label,
  type Moves,
  picture,
  pill,
  popping,
  put,
  sweepPlace,
  TOP_ROW,
  through,
  title,
  tool,
  transition,
} from '../../kit.ts';

const FOOT: [number, number] = [0.5, 1];
/** The figure tilts away from a blow from the right, and swings back. */
const STRUCK: Moves = {
  rotation: [
    [0, 0],
    [60, -20, 'quadOut'],
    [160, -22],
    [340, 11, 'sineInOut'],
    [500, -6, 'sineInOut'],
    [640, 0, 'sineInOut'],
  ],
  dx: [
    [0, 0],
    [60, -52, 'quadOut'],
    [160, -58],
    [420, 0, 'sineInOut'],
  ],
  scaleY: [
    [0, 1],
    [60, 0.86, 'quadOut'],
    [160, 0.88],
    [300, 1.06, 'sineInOut'],
    [420, 1],
  ],
};

const standing = (name: string, width: number, height: number) =>
  component(name, {
    width,
    height,
    pivot: [0.5, 1],
    controllers: { cloud: ['standing', 'riding'] },
    children: {
      shadow: picture('foot-shadow', { width: width * 0.9, y: height - 6, on: { cloud: 'standing' } }),
      ride: picture('cloud-travelling', {
        left: -width * 0.04,
        width: width * 1.5,
        y: height - 8,
        on: { cloud: 'riding' },
      }),
      roleContainer: anchor({ pivot: FOOT }),
      dazeContainer: anchor({ pivot: FOOT }),
    },
    transitions: {
      /** The attacking avatar leans back and then throws itself forward. */
      lunge: transition({
        roleContainer: {
          rotation: [
            [0, 0],
            [270, 16, 'quadOut'],
            [400, -22, 'quadIn'],
            [560, -18],
            [1000, 0, 'sineInOut'],
          ],
          scale: [
            [0, 1],
            [270, 0.92],
            [400, 1.24, 'quadIn'],
            [800, 1],
          ],
        },
      }),
      struck: transition({ roleContainer: STRUCK, dazeContainer: STRUCK }),
      startled: transition({
        roleContainer: { dy: through([0, -34, 0, -12, 0], 460), rotation: through([0, -8, 6, 0], 460) },
      }),
    },
  });

export const terraceFigure = standing('terraceFigure', 450, 480);
export const terraceCompanion = standing('terraceCompanion', 190, 203);

export const btn_operat = component('btn_operat', {
  controllers: { state: ['join', 'visit', 'plunder'], cost: ['free', 'video'] },
  like: button('加入宗门', 'gold', {
    width: 420,
    when: { state: { visit: face('登门拜访', 'gold'), plunder: face('出手掠夺', 'red') } },
  }),
  pivot: 'center',
  children: {
    emblem: picture('clapper', { center: 80, y: 47, size: 58, pressed: { y: 55 }, on: { cost: 'video' } }),
    effectContainer: sweepPlace(),
  },
});

const lead = (words: string, left: number) => detail(words, { left, y: 36, width: 150 });

export const sectMessageComp = component('sectMessageComp', {
  width: 624,
  height: 116,
  pivot: 'center',
  children: {
    body: picture('row-chosen'),
    ttt0: lead('道号', 30),
    t_name: title({ ...fitted(28), left: 30, y: 74, width: 214 }),
    ttt1: lead('修为', 262),
    t_model: title({ left: 262, y: 74, size: 28, width: 160 }),
    ttt4: lead('身家', 440),
    coin: picture('coin', { left: 438, y: 75, size: 30 }),
    t_gold_lv: title({ left: 474, y: 74, size: 28, width: 130, color: COLOR.coins }),
  },
  transitions: { t0: popping() },
});

const FIXED = { move: 0 };

/** Returns two children for the top of a scene: a dark plate, and the name on it. `name` is the name of the text. */
export const placeName = (words: string, name = 'heading') => ({
  plate: pill('ink', { width: 300, height: 64, y: TOP_ROW, ...FIXED }),
  [name]: label(words, { size: 34, y: TOP_ROW - 1, width: 264, edge: '#1c1640', ...FIXED }),
});

const FEET = { pivot: FOOT, anchored: true };
/** Shakes the ground by scaling it. Moving it would show its edges. */
const QUAKE: Moves = { scale: through([1, 1.05, 1.01, 1.03, 1], 320) };

export const SectInteractionScene = component('SectInteractionScene', {
  move: 1,
  children: {
    comp_bg: put('lobby_bg', { top: -320, move: 1, grow: 0 }),
    gate: picture('terrace-gate', { bottom: 910 }),
    ground: picture('terrace', { bottom: 1280 }),
    effectContainer: anchor({ box: [0, 0, 720, 600], ...FIXED }),
    roleComp: put('terraceFigure', { ...FEET, bottom: 980, scale: 0.96 }),
    playerFlyComp: put('terraceFigure', { ...FEET, scale: 0.6, visible: false, ...FIXED }),
    hero1: put('terraceCompanion', { ...FEET, center: 96, bottom: 990 }),
    hero2: put('terraceCompanion', { ...FEET, center: 624, bottom: 990 }),
    blowContainer: anchor({ center: 360, y: 760, width: 2, height: 2, touchable: false }),
    dust: picture('cloud', { y: 950, width: 620, alpha: 0, pivot: 'center' }),
    titlePlate: pill('ink', { box: [217, 964, 286, 48] }),
    t_title: label({ size: 30, y: 987, width: 250, color: COLOR.amber, edge: '#1c1640' }),
    messageComp: put('sectMessageComp', { top: 1020 }),
    btn_operate: put('btn_operat', { top: 1152 }),
    ...placeName('', 't_sectName'),
    g_sectName: group('plate', 't_sectName'),
    btn_close: tool('back', '', { center: 45, y: TOP_ROW, ...FIXED }),
  },
  transitions: {
    quake: transition({
      comp_bg: QUAKE,
      ground: QUAKE,
      gate: { ...QUAKE, dx: through([0, -16, 12, -8, 0], 320) },
    }),
    chase: transition({
      dust: {
        alpha: [
          [0, 0],
          [480, 0],
          [600, 0.85],
          [1000, 0],
        ],
        scale: through([0.3, 0.5, 1.2], 1000),
      },
    }),
  },
});
