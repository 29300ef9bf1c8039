import { ACCEPTING, BUTTON_Y, component, DECLINING, detail, put, title } from '../../kit.ts';
import { gameDialog, sceneDialog } from '../arcade/tries.ts';
import { rulesPage } from '../common/rulesPage.ts';
import { cashDialog } from '../payout/cashDialog.ts';

export const winTurtleExplain = rulesPage(
  'winTurtleExplain',
  '叠乌龟规则',
  [
    ['看准大小', '天上的乌龟时大时小，点击屏幕把它放下。每局消耗1次机会。', 'finger'],
    ['越叠越高', '不比下面那只宽就能叠稳，太大则失败。每局可看视频重来一次。', 'emblem-turtle'],
    ['抓紧时间', '每只限时[color=#e0243f]20秒[/color]，超时本局没有奖励。', 'icon-alarm-clock'],
    ['六层大奖', '越高奖励越多，叠满[color=#e0243f]6层[/color]有机会得现金。', 'chest-gold'],
    ['必得现金', '看视频可得次数，攒满进度条即可提现。', 'packet'],
  ],
  { extraRed: true },
);

export const winTurtleTimeOver = gameDialog('winTurtleTimeOver', {
  ...sceneDialog('时间到', 'asleep'),
  news: title('乌龟都等睡着啦', { y: 576, size: 36 }),
  hint: detail('20秒内没放下乌龟，本局没有奖励', { y: 632, size: 24 }),
  btn_sure: put('btn_sure', '知道了', { y: BUTTON_Y }),
});

export const winIsTurtleReplay = gameDialog('winIsTurtleReplay', {
  ...sceneDialog('再试一次', 'toppled'),
  t_desc: title({ y: 600, size: 34, width: 540, lines: 2, rich: true }),
  btn_noNeed: put('btn_noNeed', DECLINING),
  btn_VideoGet: put('btn_getMoneyTwo', '免费重来', ACCEPTING),
});

export const winGetRedBagCashByTurtle = component(
  'winGetRedBagCashByTurtle',
  cashDialog({ heading: '六层大奖', closable: true, amount: '现金红包', line: '叠满六层，可立即提现到微信' }),
);
