import { BUTTON_Y, component, detail, glory, group, nothing, prizeDialog, put, sum } from '../../kit.ts';
import { prizePanel, rankingPanel } from '../common/ranking.ts';
import { closedPacket } from '../reward/closedPacket.ts';
import { recipe } from './recipe.ts';

export const rankings = rankingPanel({
  panel: 'winfiveblesscarnewrank',
  row: 'fiveblesscaritem',
  heading: '五福榜',
  scores: { redcarnum: { heading: '五福神', place: { center: 380, width: 130 } } },
  hint: '集齐五神合成五福神，就能上榜',
  footnote: '每期结束后按名次发奖',
});

export const prizes = prizePanel({
  panel: 'winfiveblesscardetail',
  row: 'fiveblesscardetailitem',
  heading: '排名奖励',
  banner: recipe('五神各一位，合成一位五福神'),
  rules: [
    '看视频、做任务、转转盘，都能请到神仙',
    '每期按五福神数量排名，结算后发奖',
    '神仙和五福神只在本期有效，下期清零',
    '未获得现金奖励的道友，可领20000仙玉',
  ],
});

export const winGetRankRedBag = component(
  'winGetRankRedBag',
  closedPacket('榜上有名', '上期五福榜的现金奖励'),
);

export const winHasGetRankRedBag = component('winHasGetRankRedBag', {
  controllers: { c1: ['plain'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('五福榜奖励', glory('packet-open', { y: 390, size: 236 })),
    t_number: sum('0元', { y: 568, size: 96, width: 540 }),
    hint: detail('已提现，请留意微信零钱的到账通知', { y: 642, size: 24, width: 552 }),
    btn_sure: put('btn_sure', '开心收下', { y: BUTTON_Y }),
    g_All: group(),
  },
});
