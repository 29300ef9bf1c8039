// The windows for the main packet, and for a failed try at the last level.
import {
  ACCEPTING,
  anchor,
  breathing,
  bubble,
  button,
  component,
  cross,
  DECLINING,
  DIALOG_CORNER,
  detail,
  dialog,
  glory,
  group,
  type Key,
  type Moves,
  nothing,
  picture,
  prizeDialog,
  progressBar,
  put,
  quietButton,
  title,
  transition,
  well,
  word,
} from '../../kit.ts';
import { cashDialog, receipt } from '../payout/cashDialog.ts';
import { cashPacket } from '../payout/cashPacket.ts';
import { wayToCash } from '../payout/wayToCash.ts';
import { closedPacket } from '../reward/closedPacket.ts';
import { coinSum } from '../reward/prize.ts';

export const winGetLevelUpRedBag = component(
  'winGetLevelUpRedBag',
  cashPacket('修为红包', '已攒满，拆开即可提现到微信'),
);
export const winGetLevelUpRedBagSuccess = component('winGetLevelUpRedBagSuccess', receipt('修为红包'));
export const winGetRedBagByBuyFail = component(
  'winGetRedBagByBuyFail',
  closedPacket('再接再厉', '天道酬勤，送你一个现金红包'),
);
export const winGetRedBagCashByBuyFail = component(
  'winGetRedBagCashByBuyFail',
  cashDialog({ heading: '安慰红包' }),
);

export const winCashProgress = component('winCashProgress', {
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('修为红包', glory('packet', { y: 380, size: 186 }), { height: 830 }),
    goal: title('攒满[color=#e0243f]0.3元[/color]，直接提现到微信', {
      y: 516,
      size: 34,
      width: 560,
      rich: true,
    }),
    progress_cash: progressBar('red', { y: 580, width: 536, height: 40, writes: 'fine percent' }),
    way: detail('看视频，红包就会多一点', { left: 96, y: 646, size: 23, width: 350 }),
    btn_cashlist: put('btn_cashlist', { right: 628, y: 646 }),
    steps: wayToCash(
      [
        ['clapper', '看视频攒满'],
        ['icon-crown', '点提升修为'],
        ['packet-open', '拆开提现'],
      ],
      { top: 694, width: 536 },
    ),
    field: bubble('met', { top: 692, width: 540, height: 120 }),
    txt_money: title({ y: 732, size: 28, width: 500, rich: true }),
    g_money: group('field', 'txt_money'),
    // Also true on the top level, where the attempt to rise fails, but opens the packet.
    txt_tip: detail('花仙玉点提升修为，即可拆开提现', { y: 774, size: 22, width: 500 }),
    btn_sure: put('btn_sure', '去提升修为', { y: 890 }),
    btn_close: cross(DIALOG_CORNER),
    g_All: group(),
  },
  transitions: { t0: breathing('btn_sure') },
});

/** Two quick flashes of lightning at this time, in ms. */
const flashing = (at: number): Moves => ({
  alpha: [[0, 0], ...[0, 1, 0.2, 1, 0.8, 0].map((alpha, step): Key => [at + step * 80, alpha])],
});

export const winBuyFail = component('winBuyFail', {
  move: 1 / 3,
  children: {
    frame: dialog('渡劫失败', { height: 900 }),
    storm: picture('view-storm', { top: 276 }),
    leftBolt: picture('lightning', { center: 166, top: 330, rotation: -8, alpha: 0 }),
    rightBolt: picture('lightning', { center: 556, top: 330, rotation: 8, flipX: true, alpha: 0 }),
    roleComp: put('comp_onerole2', { bottom: 684, scale: 0.68, pivot: [0.5, 1] }),
    effectContainer: anchor({ y: 456, width: 480, height: 280 }),
    lead: word('天劫未过，返还部分仙玉', { y: 742, size: 34, width: 540 }),
    field: well({ y: 832, width: 552, height: 100 }),
    leftCoins: picture('coins-2', { center: 134, y: 830, size: 72 }),
    rightCoins: picture('coins-2', { center: 586, y: 830, size: 72 }),
    t_count: coinSum({ y: 830, size: 64, width: 360 }),
    n76: quietButton('不要了', { ...DECLINING, y: 968 }),
    btn_accept: button('收下仙玉', 'gold', { ...ACCEPTING, y: 966 }),
  },
  transitions: {
    thunder: transition(
      { leftBolt: flashing(300), rightBolt: flashing(1500) },
      { duration: 2800, endless: true },
    ),
  },
});
