// The main red packet, and what consoles for a failed try at the last level.
import {
  anchor,
  breathing,
  bubble,
  button,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  dialog,
  glory,
  group,
  nothing,
  picture,
  prizeDialog,
  progressBar,
  put,
  quietButton,
  shape,
  title,
  well,
  word,
} from '../../kit.ts';
import { cashDialog } from '../payout/cashDialog.ts';
import { cashPacket } from '../payout/cashPacket.ts';
import { closedPacket } from '../reward/closedPacket.ts';
import { coinSum } from '../reward/prize.ts';

export const winGetLevelUpRedBag = component(
  'winGetLevelUpRedBag',
  cashPacket('修为红包', '已攒满，拆开即可提现到微信'),
);
export const winGetLevelUpRedBagSuccess = component(
  'winGetLevelUpRedBagSuccess',
  cashDialog({ heading: '修为红包' }),
);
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
    ...prizeDialog('修为红包', glory('packet', { y: 376, size: 200 }), { height: 830 }),
    goal: word('攒满0.3元，直接提现到微信', { y: 522, size: 36, width: 560 }),
    progress_cash: progressBar('red', { y: 590, width: 520, height: 40, writes: 'fine percent' }),
    way: detail('每看一段视频，红包就会多一点', { left: 100, y: 656, size: 23, width: 350 }),
    btn_cashlist: put('btn_cashlist', { right: 620, y: 656 }),
    unmet: well({ top: 704, width: 536, height: 100 }),
    rule: detail('攒满之后再提升一级修为<br/>即可拆开红包，提现到微信', {
      y: 754,
      size: 24,
      width: 500,
      height: 76,
      lines: 2,
      rich: true,
    }),
    field: bubble('met', { top: 702, width: 540, height: 104 }),
    txt_money: title({ y: 736, size: 28, width: 500 }),
    g_money: group('field', 'txt_money'),
    txt_tip: detail('再提升一级修为，即可拆开提现', { y: 776, size: 22, width: 500 }),
    btn_sure: put('btn_sure', '去提升修为', { y: 890 }),
    btn_close: cross(DIALOG_CORNER),
    g_All: group(),
  },
  transitions: { t0: breathing('btn_sure') },
});

export const winBuyFail = component('winBuyFail', {
  move: 1 / 2,
  children: {
    frame: dialog('渡劫失败', { top: 160, height: 900 }),
    storm: shape({ box: [84, 268, 552, 420], radius: 28, color: '#3b3470' }),
    roleComp: put('comp_onerole2', { bottom: 672, scale: 0.68, pivot: [0.5, 1] }),
    effectContainer: anchor({ y: 410, width: 480, height: 280 }),
    lead: word('天劫未过，返还部分仙玉', { y: 734, size: 34, width: 540 }),
    coin: picture('coins-2', { center: 150, y: 812, size: 84 }),
    t_count: coinSum({ center: 400, y: 812, size: 68, width: 400 }),
    btn_accept: button('收下仙玉', 'gold', { y: 930, width: 420 }),
    n76: quietButton('不要了', { y: 1116, width: 220 }),
  },
});
