// The first week's tasks and their withdrawal.
import {
  anchor,
  breathing,
  button,
  CONTENT,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  dot,
  glory,
  iconTile,
  ink,
  largeWindow,
  list,
  nothing,
  paper,
  picture,
  price,
  prizeDialog,
  progressBar,
  put,
  scrollList,
  shape,
  sum,
  title,
  WINDOW_CORNER,
  word,
} from '../../kit.ts';
import { moneyTicket } from '../payout/moneyTicket.ts';

const ICONS = { level: 'icon-crown', video: 'clapper', daily: 'icon-scroll', redBag: 'packet' };

export const welfareProgress = component('welfareProgress', {
  like: progressBar('red', { width: 540, height: 34 }),
  children: { effectContainer: anchor({ left: 0, width: 1, height: 34 }) },
});

export const btn_getWelfare = component('btn_getWelfare', {
  like: button('提现', 'gold', { width: 180, height: 84 }),
  transitions: { t0: breathing() },
});

export const btn_day = component('btn_day', {
  kind: 'button',
  width: 84,
  height: 84,
  controllers: { c1: ['other', 'shown'], red: ['hidden', 'due'] },
  children: {
    face: picture('tile'),
    chosen: shape({ radius: 20, color: '#f4434a', on: { c1: 'shown' } }),
    day: title({ size: 23, width: 78, on: { c1: 'other' } }),
    day1: ink({ size: 23, width: 78, on: { c1: 'shown' } }),
    lock: picture('icon-locked', { center: 68, y: 12, size: 28 }),
    dot: dot({ center: 72, y: 10, on: { red: 'due' } }),
  },
});

export const welfareItem = component('welfareItem', {
  width: CONTENT.width,
  height: 128,
  controllers: { btnType: ['claim', 'go'], kind: Object.keys(ICONS) },
  children: {
    face: paper(),
    ...Object.fromEntries(
      Object.entries(ICONS).map(([kind, icon]) => [
        `${kind}Icon`,
        iconTile(icon, { left: 20, on: { kind } }),
      ]),
    ),
    des: title({ left: 126, y: 42, size: 28, width: 330 }),
    awardLabel: price({ left: 126, y: 86, size: 23, width: 140 }),
    progress: detail({ left: 262, y: 86, size: 22, width: 196 }),
    btn_get: put('btn_get2', { right: 604, on: { btnType: 'claim' } }),
    btn_goto: put('btn_goto', { right: 604, on: { btnType: 'go' } }),
  },
});

export const winNewPlayerWelfare = component('winNewPlayerWelfare', {
  move: 1 / 2,
  children: {
    bg: largeWindow('七日福利', { bottom: 1190 }),
    totalAwardTips: moneyTicket('进度满100，提现到微信', { top: 166 }),
    totalAward: ink('5元', { left: 242, y: 278, size: 78, width: 200, color: '#fff3cf' }),
    btn_welfare: put('btn_getWelfare', { right: 640, y: 282 }),
    welfareProgressValue: title('提现进度：0/100', { y: 378, width: 400 }),
    welfareProgress: put('welfareProgress', { y: 422 }),
    btnList: list('btn_day', {
      ...CONTENT,
      top: 468,
      height: 96,
      layout: 'row',
      gapX: 6,
      padding: { top: 8, left: 0, right: 0, bottom: 0 },
    }),
    itemList: scrollList('welfareItem', { top: 578, bottom: 1152 }),
    btn_back: cross(WINDOW_CORNER),
  },
});

const GAINED = { c1: 'gained' };

export const winNewPlayerWelfareAward = component('winNewPlayerWelfareAward', {
  controllers: { c1: ['gained', 'short'] },
  move: 1 / 2,
  children: {
    bg_black: nothing(),
    ...prizeDialog('七日福利', glory('packet', { y: 452, size: 190 }), { top: 240, height: 720 }),
    tips: sum('提现进度+0', { y: 606, size: 58, width: 520, changing: true, on: GAINED }),
    des1: word('进度还不够哦', { y: 606, size: 46, on: { c1: 'short' } }),
    value: title('提现进度：0/100', { y: 680, width: 400 }),
    welfareProgress: put('welfareProgress', { y: 724 }),
    des: detail('完成每天的任务，进度满100即可提现', { y: 774, size: 23, width: 540 }),
    btn_sure: button('继续做任务', 'gold', { y: 868, width: 420 }),
    btn_back: cross({ ...DIALOG_CORNER, y: 290 }),
    g_All: nothing(),
  },
});
