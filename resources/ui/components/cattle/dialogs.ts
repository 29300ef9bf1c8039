import { component, glory, group, nothing, prizeDialog, put, title } from '../../kit.ts';
import { rulesPage } from '../common/rulesPage.ts';

export const CattleHelp = rulesPage(
  'CattleHelp',
  '套牛规则',
  [
    '点击屏幕甩出绳圈，套住最靠近中间的牛，每次消耗1次机会。',
    '套住后快速点击屏幕用力拉，普通的牛就很难挣脱。',
    '牛背上的气泡就是奖励，标有倍数的仙玉奖励会翻倍。牛跑了也有一半作为安慰奖。',
    '戴铃铛的金牛是现金牛，套中可提现[color=#e0243f]1元[/color]。能否套中要看运气，跑了没有安慰奖。',
    '看视频可获得次数，看满上方进度条必得随机现金奖励。',
  ],
  { cross: false, extraRed: true },
);

export const winWordTips = component('winWordTips', {
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('好可惜', glory('emblem-cattle', { y: 400, size: 220 }), { height: 620 }),
    t_wordTips: title({ y: 570, size: 31, width: 540, lines: 2 }),
    btn_sure: put('btn_sure', '知道了', { y: 690 }),
    g_All: group(),
  },
});
