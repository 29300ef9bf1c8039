import {
  anchor,
  breathing,
  COLOR,
  component,
  edgeOf,
  group,
  ink,
  label,
  loader,
  nothing,
  picture,
  piece,
  pill,
  put,
  SCENE_TOP,
  shape,
  through,
  transition,
} from '../../kit.ts';
import { hangingLine, topBarChildren } from '../arcade/topBar.ts';

/**
 * The game places this component 40 px below the top of the stage. `TOP` compensates for that, so that the bar is as high as in
 * the other cash games.
 */
const PLACED_AT = 40;
const TOP = SCENE_TOP - PLACED_AT;

export const cattle_top_1 = component('cattle_top_1', {
  width: 720,
  height: 100,
  children: {
    t_rec0: nothing(),
    ...hangingLine('t_rec1', TOP, 12, 244),
    ...topBarChildren({}, TOP),
  },
});

export const cattleWord = component('cattleWord', {
  width: 400,
  height: 44,
  children: {
    face: pill('red'),
    emblem: picture('packet', { center: 26, y: 18, size: 58, rotation: -8 }),
    title: ink('现金牛来了，套中可提现！', { left: 62, size: 26, width: 326, color: COLOR.amber }),
  },
});

export const CattleSprite = component('CattleSprite', {
  width: 330,
  height: 210,
  controllers: { c1: ['running', 'caught'] },
  children: {
    loadCattle: loader({ box: [0, 0, 330, 210] }),
    loadAward: loader({ center: 218, y: -46, size: 120, when: { c1: { caught: { center: 134, y: -104 } } } }),
    mulpFace: picture('badge', { box: [73, -112, 84, 48] }),
    tfMulp: label({ center: 115, y: -88, size: 34, width: 80, edge: edgeOf('red') }),
    boxMulp: group('mulpFace', 'tfMulp'),
    finger: put('lobbyscene_finger', { left: 190, top: 60, touchable: false, on: { c1: 'running' } }),
  },
  transitions: { t0: transition({ tfMulp: { scale: through([1, 1.15, 1], 600) } }, { endless: true }) },
});

const JOLT = { dy: through([0, 8, 0, 5, 0, 2, 0], 330) };

/**
 * Everything except the top bar keeps its distance from the lower edge of the stage. `t0` shakes the ground when an ox falls.
 */
export const CattleGame = component('CattleGame', {
  children: {
    imgBg: loader({ box: [0, -320, 720, 1600], move: 1 }),
    loadNpc: loader({ box: [0, 280, 720, 160], move: 1 }),
    boxRailings1: picture('fair-fence', { top: 420, move: 1 }),
    comCattle: piece({ width: 720, height: 740 }, { top: 540, move: 1, touchable: false }),
    handPlace: anchor({ center: 360, y: 1280, move: 1 }),
    loadTitle: loader({ box: [80, 470, 560, 150], move: 1 }),
    loadClick: loader({ box: [470, 900, 220, 260], move: 1 }),
    throwHint: piece(
      {
        width: 480,
        height: 260,
        children: {
          words: label('点一下，抛出绳套', { y: 36, size: 50, width: 480, edge: edgeOf('red') }),
          hand: put('fingerAniComp', { left: 320, top: 130 }),
        },
        transitions: { call: breathing('words', { endless: true }) },
      },
      { center: 360, top: 800, move: 1, touchable: false },
    ),
    cashCattleWord: put('cattleWord', { top: 150, move: 1, touchable: false }),
    clickMask: shape({ box: [0, -320, 720, 1600], move: 1 }),
    cattle_top: put('cattle_top_1', { top: PLACED_AT }),
  },
  transitions: { t0: transition({ imgBg: JOLT, loadNpc: JOLT, boxRailings1: JOLT, comCattle: JOLT }) },
});
