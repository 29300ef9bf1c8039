import {
  ACCEPTING,
  component,
  cross,
  DECLINING,
  DIALOG_CORNER,
  detail,
  dialog,
  group,
  halo,
  nothing,
  picture,
  prizeDialog,
  put,
  shape,
  title,
  vignette,
} from '../../kit.ts';
import { aboutTheVideo, coinSum, raisedOn, TRY_THE_AD } from './prize.ts';

const raised = raisedOn('c1', 'video');

const doubleOffer = (heading: string) => ({
  bg_black: nothing(),
  ...prizeDialog(heading, halo('coins-3', { y: 404, size: 230, when: raised(376, 0.84) })),
  t_count: coinSum({ when: raised(516) }),
  hint: detail('看一段视频，仙玉奖励翻倍', { y: 638, size: 24, on: { c1: 'plain' } }),
  aboutVideo: aboutTheVideo(TRY_THE_AD, '四倍奖励', { on: { c1: 'video' } }),
  btn_get: put('btn_getMoneyOne', DECLINING),
  btn_doubleGet: put('btn_getMoneyTwo', ACCEPTING),
  g_All: group(),
});

export const winGetCoinDouble = component('winGetCoinDouble', {
  controllers: { c1: ['plain', 'video'] },
  move: 1 / 3,
  children: doubleOffer('突破奖励'),
});

export const winGetCoinDoubleCommon = component('winGetCoinDoubleCommon', {
  controllers: { c1: ['plain', 'video'], c2: ['alone', 'extraRed'] },
  move: 1 / 3,
  children: {
    ...doubleOffer('收获仙玉'),
    extraRed: put('extraRed', { top: 848, on: { c2: 'extraRed' } }),
  },
});

const TICK_Y = 758;

export const winGetCoinByNoCoinNew = component('winGetCoinByNoCoinNew', {
  controllers: { c1: ['ticked', 'empty'], c2: ['plain'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    frame: dialog('仙玉不足'),
    prize: vignette('coins-2', { y: 368, size: 170 }),
    t_count: coinSum({ y: 508, size: 76 }),
    t_descVideo: detail('看一段视频即可获得，助你突破', { y: 574, size: 24 }),
    btn_videoGet: put('btn_getByVideo', { y: 664 }),
    tickArea: shape({ y: TICK_Y, width: 300, height: 68 }),
    tick: picture('check-on', { center: 268, y: TICK_Y, when: { c1: { empty: { picture: 'check-off' } } } }),
    tickWords: title('今日不再提示', { left: 298, y: TICK_Y, size: 26, width: 200 }),
    g_isShow: group('tickArea', 'tick', 'tickWords'),
    btn_close: cross(DIALOG_CORNER),
    g_All: group(),
  },
});
