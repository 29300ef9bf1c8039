import { component, detail, group, halo, note, nothing, prizeDialog, put, well } from '../../kit.ts';
import { arriving, BUTTON_Y, coinSum, raisedOn, VIDEO_FIELD, VIDEO_LINES } from './prize.ts';

const raised = raisedOn('state', 'video', 'tapped');

export const winGetCoin = component('winGetCoin', {
  controllers: { state: ['plain', 'video', 'tapped'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('获得仙玉', halo('coin', { y: 410, when: raised(356, 0.76) })),
    t_count: coinSum({ when: raised(478) }),
    t_decwords: detail('仙玉已存入，可用于提升修为', { y: 638, size: 24, width: 552, when: raised(550) }),
    field: well({ ...VIDEO_FIELD, on: { state: ['video', 'tapped'] } }),
    n76: note({ ...VIDEO_LINES, on: { state: 'video' } }),
    t_descVideo: note({ ...VIDEO_LINES, on: { state: 'tapped' } }),
    btn_sure: put('btn_sure', '收下', { y: BUTTON_Y }),
    g_All: group(),
  },
  transitions: { reveal: arriving('t_count') },
});
