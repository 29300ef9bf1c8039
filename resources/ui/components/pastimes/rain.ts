// The red-packet rain, which falls on the rooftops on New Year's night.

import { GameDef } from '../../../../src/game/def/GameDef.ts';
import {
  anchor,
  breathing,
  component,
  digits,
  edgeOf,
  type Key,
  label,
  loader,
  nothing,
  picture,
  pillBar,
  put,
  ribbon,
  scene,
  through,
  transition,
} from '../../kit.ts';

const RAINING = { on: { state: 'raining' }, touchable: false };

export const redBagInRain = component('redBagInRain', {
  width: 132,
  height: 168,
  children: { face: picture('rain-packet') },
});

export const introduceRain = component('introduceRain', {
  blocking: true,
  move: 1 / 2,
  children: {
    rays: picture('halo', { y: 620, size: 900, alpha: 0.6, additive: true }),
    heading: ribbon('红包雨', { top: 300, height: 110 }),
    left: picture('rain-packet', { center: 200, y: 650, size: 190, rotation: -20 }),
    right: picture('rain-packet', { center: 520, y: 650, size: 190, rotation: 20 }),
    packet: picture('rain-packet', { y: 610, size: 310, pivot: 'center' }),
    rule: scene('10秒之内，点到的红包都归你', { y: 830, size: 30, width: 600 }),
    call: label('点击开始', { y: 904, size: 56, width: 400, edge: edgeOf('red') }),
    handComp: put('handAniComp', { left: 400, top: 660, touchable: false }),
  },
  transitions: { beckon: breathing('packet', { endless: true }) },
});

/**
 * How the counter jumps when the player catches a packet. It is large at once, because the next catch can come quickly and
 * starts the jump again.
 */
const JUMP: Key[] = [
  [0, 1.5],
  [80, 2],
  [160, 1.9],
  [360, 1, 'quadInOut'],
];

export const redBagRainSecen = component('redBagRainSecen', {
  controllers: { state: ['ready', 'countdown', 'raining'] },
  children: {
    bg: picture('rain-night', { box: [0, -320, 720, 1600], move: 1 }),
    stars: nothing(),
    fireworks: anchor({ box: [0, 0, 720, 1280], grow: 1, touchable: false }),
    roofs: picture('rain-roofs', { bottom: 1280, move: 1 }),
    lanterns: picture('rain-lanterns', { top: -10, pivot: [0.5, 0] }),
    readyComp: put('introduceRain', { box: [0, 0, 720, 1280], grow: 1, on: { state: 'ready' } }),
    img_countdown: loader({
      picture: 'rain_3',
      box: [160, 440, 400, 320],
      pivot: 'center',
      move: 1 / 2,
      on: { state: 'countdown' },
    }),
    redBagContainer: anchor({ grow: 1 }),
    redBagBoomContainer: anchor({ grow: 1, touchable: false }),
    score: pillBar('packet', { y: 230, width: 220, height: 64, ...RAINING }),
    t_caught: digits('×0', { center: 390, y: 230, size: 40, width: 130, pivot: 'center', ...RAINING }),
    track: picture('bar', { y: 286, width: 300, height: 18, ...RAINING }),
    timeLeft: picture('bar-gold', { y: 286, width: 296, height: 14, pivot: [0, 0.5], ...RAINING }),
  },
  transitions: {
    slam: transition({
      img_countdown: { scale: through([2, 1], 220, 'backOut'), alpha: through([0, 1], 90) },
    }),
    go: transition({
      lanterns: { rotation: through([0, 2, -1.6, 1, -0.5, 0], 900), dy: through([0, 10, 0], 300) },
    }),
    counted: transition({
      t_caught: { scale: JUMP, rotation: through([-14, 0], 360, 'backOut') },
      score: { dy: through([0, -12, 0], 300) },
    }),
    running: transition({ timeLeft: { scaleX: through([1, 0], GameDef.Duration_InRain_ms, 'linear') } }),
  },
});
