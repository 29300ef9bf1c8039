import type { Colour } from '../../../pictures/kit/palette.ts';
import {
  anchor,
  button,
  component,
  digits,
  edgeOf,
  group,
  ink,
  label,
  list,
  loader,
  picture,
  pill,
  put,
  SCENE_TOP,
  shade,
  through,
  transition,
} from '../../kit.ts';
import { handAtPacket, topBarChildren } from '../arcade/topBar.ts';
import { calling } from '../reward/buttons.ts';

const topBar = topBarChildren({ caption: 't_desc', packetAnchor: 'redEffectContainer' });

export const cattle_top = component('cattle_top', {
  width: 720,
  height: 100,
  controllers: { cashState: ['waiting', 'claimable'] },
  children: {
    ...topBar,
    guide_finger: handAtPacket(0, { on: { cashState: 'claimable' } }),
  },
});

export const btn_turtleStart = calling('btn_turtleStart', button('开始游戏', 'gold', { width: 420 }));

export const FoldTurtle = component('FoldTurtle', {
  children: { backdrop: picture('backdrop-shore', { top: -160 }) },
});

const chest = (metal: string) => picture(`ladder-chest-${metal}`, { center: 104, y: 54, on: { c1: metal } });

export const TurtleHead = component('TurtleHead', {
  width: 104,
  height: 104,
  pivot: 'center',
  controllers: { c1: ['copper', 'silver', 'gold'] },
  children: {
    imgLight: picture('ladder-light', { pivot: 'center' }),
    face: picture('ladder-disc'),
    loadIcon: loader({ y: 46, size: 74 }),
    imgMask: picture('ladder-shade'),
    plate: pill('ink', { y: 92, width: 72, height: 32 }),
    t_floor: ink({ y: 91, size: 24, width: 64 }),
    copper: chest('copper'),
    silver: chest('silver'),
    gold: chest('gold'),
  },
  transitions: { select: transition({ imgLight: { scale: through([0.94, 1.08, 0.94], 900) } }) },
});

const tip = (page: string, words: string, colour: Colour) =>
  label(words, { size: 72, width: 360, edge: edgeOf(colour), on: { c1: page } });

export const ComTips = component('ComTips', {
  width: 360,
  height: 90,
  pivot: 'center',
  controllers: { c1: ['close', 'high', 'fallen'] },
  children: {
    close: tip('close', '刚刚好！', 'jade'),
    high: tip('high', '好厉害！', 'gold'),
    fallen: tip('fallen', '太大啦！', 'red'),
  },
});

/** The scene of the turtle tower. The game adds the board with the turtles behind all these children. */
export const TurtleScene = component('TurtleScene', {
  move: 1 / 2,
  children: {
    pole: picture('ladder-pole', { center: 68, top: 312 }),
    listTurtle: list('TurtleHead', { box: [16, 330, 104, 600], gapY: 20, fixed: true, touchable: false }),
    comTips: put('ComTips', { top: 420, visible: false, touchable: false }),
    imgGuide2: picture('turtle-hint', { y: 700, visible: false }),
    clock: picture('turtle-clock', { center: 650, y: 184, move: 0 }),
    t_countdown: digits('20', { center: 650, y: 183, size: 44, width: 70, move: 0 }),
    g_countdown: group('clock', 't_countdown'),
    btn_start: put('btn_turtleStart', { top: 640 }),
    startFingerComp: put('lobbyscene_finger', { left: 490, top: 700, touchable: false }),
    topCamp: put('cattle_top', { top: SCENE_TOP, move: 0 }),
    touchmaskByReward: shade({ move: 0, grow: 1, fillAlpha: 0.55, blocking: false }),
    effectContainer: anchor({ center: 360, y: 620 }),
    g_rewardEffect: group('touchmaskByReward', 'effectContainer', { visible: false }),
  },
  transitions: {
    t0: transition({
      comTips: {
        scale: through([0.3, 1], 260, 'backOut'),
        dy: [
          [700, 0],
          [1100, -40, 'quadIn'],
        ],
        alpha: [
          [0, 0],
          [100, 1],
          [800, 1],
          [1100, 0],
        ],
      },
    }),
  },
});
