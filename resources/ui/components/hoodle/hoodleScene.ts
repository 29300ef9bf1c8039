/*
 * Assembles the pinball scene from the board and the top bar shared with the arcade, and defines
 * its rules page and its cash dialog. The names given to the top bar become the keys of its
 * children.
 */
import { component, put, SCENE_TOP } from '../../kit.ts';
import { topBarChildren } from '../arcade/topBar.ts';
import { rulesPage } from '../common/rulesPage.ts';
import { cashDialog } from '../payout/cashDialog.ts';

const topBar = topBarChildren(
  { rules: 'btn_question', packetAnchor: 'redBagEffectContainer', bar: 'hoodleRedBag_Prog' },
  SCENE_TOP,
);
/**
 * This key must equal `packetAnchor` above. Overriding it after the spread changes only the scale:
 * the child keeps its other options and its place among the layers.
 */
const packetPlace = topBar.redBagEffectContainer;

export const hoodleScene = component('hoodleScene', {
  children: {
    hoodleView: put('HoodleGame', { top: 0, move: 1 / 2, grow: 0 }),
    ...topBar,
    // The animated packet is made for the lobby, about twice as large as needed here.
    redBagEffectContainer: { ...packetPlace, options: { ...packetPlace.options, scale: 0.56 } },
  },
});

export const winHoodleExplain = rulesPage(
  'winHoodleExplain',
  '弹球规则',
  [
    ['下拉发射', '按住右下角的弹簧向下拉，松手发射。每次消耗1次机会。', 'pinball-plunger'],
    ['落袋得奖', '弹珠落进哪一格，就得哪一格的奖励：仙玉、红包或现金。', 'coins-3'],
    ['获取次数', '看视频或用1元红包兑换，都能再弹一次。', 'clapper'],
    ['必得现金', '看视频攒满顶部进度条，即可提现。', 'packet'],
  ],
  { extraRed: true },
);

export const winGetRedBagCashByHoodle = component(
  'winGetRedBagCashByHoodle',
  cashDialog({
    heading: '弹中现金',
    amount: '现金红包',
    line: '弹进现金槽，可立即提现到微信',
    closable: true,
  }),
);
