import {
  BUTTON_Y,
  component,
  detail,
  glory,
  group,
  mark,
  nothing,
  prizeDialog,
  put,
  sum,
  title,
} from '../../kit.ts';
import { aboutTheVideo, arriving, raisedOn, TRIED_THE_AD, TRY_THE_AD } from './prize.ts';

const raised = raisedOn('c1', 'video', 'tapped');

export const winHasGetRedBag = component('winHasGetRedBag', {
  controllers: { c1: ['plain', 'video', 'tapped'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('获得红包', glory('packet-open', { y: 390, size: 236, when: raised(346, 0.68) })),
    t_number: sum('0.00元', { y: 568, size: 96, width: 540, pivot: 'center', when: raised(478) }),
    t_descVideo_1: detail('已存入红包余额', { y: 642, size: 24, width: 552, when: raised(552) }),
    offer: aboutTheVideo(TRY_THE_AD, '双倍奖励', { on: { c1: 'video' } }),
    result: aboutTheVideo(TRIED_THE_AD, '双倍奖励', { on: { c1: 'tapped' } }),
    btn_sure: put('btn_sure', '开心收下', { y: BUTTON_Y }),
    g_All: group(),
  },
  transitions: { reveal: arriving('t_number') },
});

export const winGetCashSuccess = component('winGetCashSuccess', {
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('提现成功', glory('packet', { y: 406 })),
    tick: mark('done', { center: 436, y: 486, size: 72 }),
    message: title('现金正转入微信零钱', { y: 576, size: 40 }),
    hint: detail('请留意微信零钱的到账通知', { y: 634, size: 24 }),
    btn_sure: put('btn_sure', '好的', { y: BUTTON_Y }),
    g_All: group(),
  },
});
