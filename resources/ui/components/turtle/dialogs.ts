import { component, detail, glory, put, title } from '../../kit.ts';
import { gameDialog } from '../arcade/tries.ts';
import { rulesPage } from '../common/rulesPage.ts';
import { cashDialog } from '../payout/cashDialog.ts';

export const winTurtleExplain = rulesPage(
  'winTurtleExplain',
  '叠龟规则',
  [
    '每局消耗1次机会。天上的乌龟时大时小，点击屏幕把它放下。',
    '不比下面那只宽就能叠稳，太大则失败。每局可看视频重来一次。',
    '每只乌龟限时[color=#e0243f]20秒[/color]，超时本局没有奖励。',
    '叠得越高奖励越多，叠满[color=#e0243f]6层[/color]有机会获得可提现的现金。',
    '看视频可获得次数，看满上方进度条必得随机现金奖励。',
  ],
  { cross: false, extraRed: true },
);

export const winTurtleTimeOver = gameDialog(
  'winTurtleTimeOver',
  '时间到',
  glory('emblem-sleepy', { y: 404, size: 230 }),
  {
    news: title('乌龟都等睡着啦', { y: 574, size: 36 }),
    hint: detail('每只乌龟要在20秒内放下哦', { y: 626, size: 24 }),
    btn_sure: put('btn_sure', '知道了', { y: 730 }),
  },
);

export const winIsTurtleReplay = gameDialog(
  'winIsTurtleReplay',
  '再试一次',
  glory('emblem-weeping', { y: 374, size: 220 }),
  {
    t_desc: title({ y: 526, size: 32, width: 540, lines: 2, rich: true }),
    btn_VideoGet: put('btn_getByVideo', '免费重来', { y: 642 }),
    btn_noNeed: put('btn_noNeed', { y: 750 }),
  },
);

export const winGetRedBagCashByTurtle = component(
  'winGetRedBagCashByTurtle',
  cashDialog({ heading: '六层大奖', closable: true, amount: '现金红包' }),
);
