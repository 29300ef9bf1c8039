import {
  anchor,
  button,
  CONTENT,
  component,
  cross,
  face,
  largeWindow,
  nothing,
  numbered,
  paper,
  picture,
  popping,
  price,
  progressBar,
  put,
  quietButton,
  shape,
  stamp,
  title,
  WINDOW_CORNER,
  WITHOUT_FACE,
  well,
  word,
} from '../../kit.ts';
import { rulesPage } from '../common/rulesPage.ts';
import { calling } from '../reward/buttons.ts';

const BUTTON = { width: 140, height: 68 };
const CARD_HEIGHT = 160;
const PITCH = 172;
const FIRST_CARD = 344;
const STANDINGS = ['locked', 'ready', 'taken'];
const FIRST_THREE = ['level15', 'level30', 'level45'];
const LAST = { state: 'level50' };

export const btnHowToLevelUp = component('btnHowToLevelUp', {
  like: quietButton('如何升级', { width: 156, height: 56 }),
});

export const btnGetLevelReward = calling(
  'btnGetLevelReward',
  button('领取', 'jade', {
    ...BUTTON,
    when: { state: { locked: face('未达成', 'grey'), taken: WITHOUT_FACE } },
  }),
  { state: STANDINGS },
);
export const btnGetLevelReward2 = calling('btnGetLevelReward2', button('暂未开放', 'grey', BUTTON));

export const levelRewardDescComp = component('levelRewardDescComp', {
  width: 568,
  height: CARD_HEIGHT,
  controllers: { state: ['level15', 'level30', 'level45', 'level50'], standing: STANDINGS },
  children: {
    face: paper('plain', {
      on: { state: FIRST_THREE },
      when: { standing: { ready: { picture: 'row-ready' }, taken: { picture: 'row-done' } } },
    }),
    lastFace: paper('chosen', { on: LAST }),
    sky: shape({
      box: [12, 12, 148, 136],
      radius: 22,
      color: '#4a9cf5',
      when: {
        state: {
          level30: { color: '#6b3fd0' },
          level45: { color: '#109a83' },
          level50: { color: '#c9183f' },
        },
      },
    }),
    light: picture('halo', { center: 86, size: 150, alpha: 0.8 }),
    roleComp: put('comp_onerole2', { center: 86, bottom: 146, scale: 0.275, pivot: [0.5, 1] }),
    lead: title('修为达到', { left: 176, y: 50, width: 108 }),
    t_level: price({ center: 310, y: 48, size: 34, width: 52 }),
    unit: title('级', { left: 338, y: 50, width: 30 }),
    packet: picture('packet', { center: 194, y: 108, size: 50 }),
    t_num: price({ left: 220, y: 108, size: 42, width: 170 }),
    btn_get: put('btnGetLevelReward', { right: 548, on: { state: FIRST_THREE } }),
    taken: stamp('已领取', { center: 478, touchable: false, on: { standing: 'taken' } }),
    btn_getCash: put('btnGetLevelReward2', { right: 548, on: LAST }),
  },
  transitions: { t0: popping() },
});

const stretch = (index: number) => progressBar('jade', { left: index * PITCH, width: PITCH, height: 20 });

/** A horizontal progress bar, which `levelRewardComp` turns upright. */
export const levelRewardProgComp = component('levelRewardProgComp', {
  width: 3 * PITCH,
  height: 36,
  children: {
    prog1: stretch(0),
    prog2: stretch(1),
    prog3: stretch(2),
    ...numbered('stop', 4, index => picture('coin', { center: index * PITCH, size: 38 })),
  },
});

export const levelRewardComp = component('levelRewardComp', {
  width: 36,
  height: 3 * PITCH,
  children: { levelRewardProgComp: put('levelRewardProgComp', { rotation: 90, pivot: 'center' }) },
});

export const winLevelReward = component('winLevelReward', {
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    frame: largeWindow('等级奖励', { bottom: 1064 }),
    field: well({ ...CONTENT, top: 166, height: 158 }),
    headEffectContainer: anchor({
      center: 128,
      y: 245,
      width: 120,
      height: 120,
      scale: 0.6,
      pivot: 'center',
    }),
    headComp: put('headicon', { center: 128, y: 245, scale: 1.25, pivot: 'center' }),
    lead: word('当前等级', { left: 210, y: 214, size: 32, width: 140 }),
    t_level: price({ left: 354, y: 212, size: 48, width: 90 }),
    btn_howToLevelUp: put('btnHowToLevelUp', { right: 652, y: 212 }),
    coin: picture('coin', { center: 226, y: 278, size: 38 }),
    prog_top: progressBar('gold', { left: 252, y: 278, width: 400, height: 30, writes: 'percent' }),
    levelProgComp: put('levelRewardComp', { left: 50, top: FIRST_CARD + CARD_HEIGHT / 2 }),
    ...numbered('levelRewardDescComp', 4, index =>
      put('levelRewardDescComp', { left: 104, top: FIRST_CARD + index * PITCH }),
    ),
    guide: put('lobbyscene_finger', { left: 580, top: FIRST_CARD + 36, touchable: false }),
    btn_close: cross(WINDOW_CORNER),
    g_All: nothing(),
  },
});

export const winHowToLevelUp = rulesPage('winHowToLevelUp', '如何升级', [
  ['提升修为', '攒够仙玉后，点大厅下方的“提升修为”，即可升一级。', 'icon-crown'],
  ['收取仙玉', '聚宝盆会自己攒仙玉；免费仙玉、摇一摇、任务和视频也都有。', 'coins-2'],
  [
    '最高等级',
    '49级是目前能达到的最高等级。冲击50级总会失败，所以50级的奖励暂时无法领取。',
    'icon-light-bulb',
  ],
]);
