import { BUTTON_Y, component, group, nothing, put, title } from '../../kit.ts';
import { sceneDialog } from '../arcade/tries.ts';
import { rulesPage } from '../common/rulesPage.ts';

export const CattleHelp = rulesPage(
  'CattleHelp',
  '套牛规则',
  [
    ['甩出绳圈', '点击屏幕套住中间的牛，消耗1次机会。', 'finger'],
    ['用力拉住', '套住后快速点击，普通的牛就很难挣脱。', 'emblem-ox'],
    ['气泡有奖', '牛背上的气泡就是奖励，仙玉按所标倍数发放。牛跑了也有一半作安慰奖。', 'coins-3'],
    [
      '现金牛',
      '套中戴铃铛的金牛可提现[color=#e0243f]1元[/color]。能否套中要看运气，跑了没有安慰奖。',
      'emblem-cattle',
    ],
    ['必得现金', '看视频可得次数，攒满进度条即可提现。', 'packet'],
  ],
  { extraRed: true },
);

export const winWordTips = component('winWordTips', {
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...sceneDialog('好可惜', 'escape'),
    t_wordTips: title({ y: 600, size: 32, width: 380, lines: 2 }),
    btn_sure: put('btn_sure', '知道了', { y: BUTTON_Y }),
    g_All: group(),
  },
});
