// The windows for a newcomer's offers and draws, which are written on a scroll.
import {
  anchor,
  type ButtonColour,
  button,
  type Child,
  COLOR,
  caption,
  component,
  cross,
  detail,
  digits,
  face,
  glory,
  group,
  iconTile,
  ink,
  type ListOptions,
  listWell,
  type Moves,
  type Options,
  type PaperLook,
  paper,
  picture,
  pill,
  popping,
  price,
  put,
  quietButton,
  ribbon,
  scrollList,
  stamp,
  sum,
  timerChip,
  title,
  transition,
  WINDOW_CORNER,
  WITHOUT_FACE,
  word,
} from '../../kit.ts';
import { drifting } from '../common/drifting.ts';
import { rulesPage } from '../common/rulesPage.ts';
import { moneyTicket } from '../payout/moneyTicket.ts';
import { calling } from '../reward/buttons.ts';

const ROW = { width: 560, height: 112 };
const ACTION = { right: 544, y: 56 };
const HINT = { left: 112, y: 82, size: 22, width: 256 };

export const btn_Cash_02 = calling(
  'btn_Cash_02',
  button('提现', 'red', { width: 156, height: 70, when: { c1: { waiting: face('提现', 'grey') } } }),
  { c1: ['ready', 'waiting'] },
);

const videoAction = (colour: ButtonColour, page: string) =>
  button('去观看', colour, {
    ...ACTION,
    icon: 'clapper',
    width: 172,
    height: 70,
    size: 27,
    on: { c1: page },
  });

/** Returns the children that all rows with an amount have. */
const amountRow = (looks: Record<string, PaperLook>) => ({
  itemMask: paper('plain', {
    when: {
      c1: Object.fromEntries(Object.entries(looks).map(([page, look]) => [page, { picture: `row-${look}` }])),
    },
  }),
  flag: iconTile('redBag', { left: 14, size: 84, when: { c1: { drawn: { alpha: 0.5 } } } }),
  moneyNum: price('0.30元', {
    left: HINT.left,
    y: 40,
    size: 38,
    width: HINT.width,
    when: { c1: { drawn: { color: COLOR.faint } } },
  }),
});
const drawnStamp = () => stamp('已提现', { center: 466, on: { c1: 'drawn' } });

export const newCashOne = component('newCashOne', {
  ...ROW,
  controllers: { c1: ['ready', 'videos', 'drawn', 'short'] },
  children: {
    ...amountRow({ ready: 'ready', drawn: 'done' }),
    videoCountLabel: detail({ ...HINT, on: { c1: ['videos', 'short'] }, rich: true }),
    met: detail('条件已达成', { ...HINT, color: COLOR.done, on: { c1: 'ready' } }),
    paid: detail('已转入微信零钱', { ...HINT, on: { c1: 'drawn' } }),
    btn_cashout: put('btn_Cash_02', { ...ACTION, on: { c1: ['ready', 'short'] } }),
    btn_goto: videoAction('jade', 'videos'),
    drawn: drawnStamp(),
  },
  transitions: { t0: popping() },
});

export const newCashTwo = component('newCashTwo', {
  ...ROW,
  controllers: { c1: ['locked', 'unlocked', 'drawn'] },
  children: {
    ...amountRow({ unlocked: 'chosen' }),
    videoCountLabel: detail({ ...HINT, on: { c1: 'locked' }, rich: true }),
    met: detail('分多次提现，首笔0.3元', { ...HINT, color: COLOR.done, on: { c1: 'unlocked' } }),
    btn_cashout: put('btn_Cash_02', '明日再来', { ...ACTION, on: { c1: 'unlocked' } }),
    btn_goto: videoAction('gold', 'locked'),
  },
  transitions: { t0: popping() },
});

export const newCashThree = component('newCashThree', {
  ...ROW,
  controllers: { c1: ['ready', 'waiting', 'later', 'drawn', 'videos', 'short'] },
  children: {
    ...amountRow({ ready: 'ready', waiting: 'chosen', videos: 'chosen', short: 'chosen', drawn: 'done' }),
    met: detail('条件已达成', { ...HINT, color: COLOR.done, on: { c1: 'ready' } }),
    countDownLabel: detail({ ...HINT, color: COLOR.money, changing: true, on: { c1: 'waiting' } }),
    queued: detail('提现上一档后开启', { ...HINT, on: { c1: 'later' } }),
    paid: detail('已转入微信零钱', { ...HINT, on: { c1: 'drawn' } }),
    videoLabel: detail({ ...HINT, on: { c1: ['videos', 'short'] }, rich: true }),
    btn_cashout: put('btn_Cash_02', {
      ...ACTION,
      on: { c1: ['ready', 'waiting', 'later', 'videos', 'short'] },
      when: { c1: { later: WITHOUT_FACE } },
    }),
    lock: picture('icon-locked', { center: 466, size: 48, touchable: false, on: { c1: 'later' } }),
    drawn: drawnStamp(),
  },
  transitions: { t0: popping() },
});

/** A window that looks like a scroll. When the scroll has opened, `written` appears on it, and a figure explains the terms. */
function onScroll(terms: string, written: Record<string, Child>) {
  const writing = {
    ...written,
    call: picture('speech', { left: 236, right: 680, y: 1150, height: 104 }),
    terms: title(terms, { left: 268, y: 1148, size: 25, width: 390, height: 76, lines: 2, rich: true }),
    light: picture('glow', { center: 140, y: 1126, size: 210, color: '#b49cec' }),
    attendant: drifting('attendant', { center: 140, y: 1150, size: 230 }),
  };
  const appearing: Moves = {
    alpha: [
      [0, 0],
      [380, 0],
      [620, 1],
    ],
  };
  return {
    move: 1 / 3,
    children: {
      paper: picture('frame', { y: 570, width: 640, height: 900 }),
      effectContainer: anchor({ y: 570, width: 640, height: 900 }),
      ...writing,
      heading: ribbon('新人提现', { top: 62 }),
      btn_back: cross({ ...WINDOW_CORNER, y: 110 }),
    },
    transitions: {
      unroll: transition(
        Object.fromEntries(['paper', ...Object.keys(writing)].map(name => [name, appearing])),
      ),
    },
  };
}

const rows = (item: string, top: number, bottom: number, options?: ListOptions) =>
  scrollList(item, { width: ROW.width + 16, top, bottom, ...options });
const OPEN = { c1: 'open' };
const AFTER = { c1: ['drawn', 'none'] };

const TICKET = { width: ROW.width, top: 180 };
const ON_TICKET = { y: 294, size: 76, color: '#fff3cf' };
const balance = (y: number) => ({
  purse: pill('red', { right: 624, y, width: 176, height: 40 }),
  balance: ink('余额 0元', { right: 612, y, size: 23, width: 152, align: 'center', color: '#fff3cf' }),
});

/** A picture of the night, with the sum that the player can withdraw from the next day on. */
const tomorrow = {
  night: picture('view-tomorrow', { top: 686, width: ROW.width + 20, height: 288 }),
  nextPackets: picture('packets', { center: 176, y: 774, size: 140 }),
  nextLead: caption('明日起可提现', { left: 272, y: 726, size: 28, width: 220 }),
  nextUnit: sum('元', { left: 432, y: 802, size: 40 }),
};
const nextSum = (on: Options['on']) => sum('18.8', { right: 430, y: 790, width: 164, on });
const previews = (on: Options['on']) => rows('newCashTwo', 844, 972, { on });

export const newCashMainOne = component('newCashMainOne', {
  controllers: { c1: ['open', 'drawn', 'none'], c2: ['one', 'several'] },
  ...onScroll('明日起分多次提现，<br/>每次需看视频，间隔4至24小时', {
    gift: glory('packet-open', { y: 520, size: 180, on: AFTER }),
    ticket: moneyTicket('', TICKET),
    lead: ink('今日共可提现', { left: 276, y: 226, size: 25, width: 220 }),
    moneyNum1: ink('0.3', { ...ON_TICKET, right: 388, width: 116 }),
    todayUnit: ink('元', { ...ON_TICKET, left: 394, y: 306, size: 40 }),
    ...balance(308),
    btn_rule: quietButton('规则', { right: 620, y: 228, width: 112, height: 56 }),
    clock: timerChip('剩余时间', { y: 386, width: 300, height: 46 }),
    countDown: digits('', { right: 494, y: 386, width: 130 }),
    first_list: rows('newCashOne', 418, 672, { on: OPEN, when: { c2: { one: { top: 477, height: 136 } } } }),
    n227: group('first_list'),
    done: word('明天再来，还有更多', { y: 646, size: 34, on: AFTER }),
    ...tomorrow,
    moneyNum: nextSum(OPEN),
    second_list: previews(OPEN),
    moneyNum2: nextSum(AFTER),
    second_list_1: previews(AFTER),
  }),
});

export const newCashMainTwo = component(
  'newCashMainTwo',
  onScroll('按顺序一笔一笔提现，<br/>款项直接转入微信零钱', {
    ticket: moneyTicket('共可提现', TICKET),
    moneyNum: ink('18.80', { ...ON_TICKET, right: 478, width: 206 }),
    unit: ink('元', { ...ON_TICKET, left: 484, y: 306, size: 40 }),
    ...balance(226),
    chip: timerChip('两次提现至少间隔', { y: 386, width: 340, height: 46 }),
    timeInterval: digits('4', { center: 434, y: 386, size: 28, width: 44 }),
    hours: ink('小时', { left: 462, y: 386, size: 20, width: 48, color: COLOR.pale }),
    drawWell: listWell({ top: 424, bottom: 970, width: ROW.width + 16 }),
    cash_list: rows('newCashThree', 424, 970),
  }),
);

export const newCashInfo = rulesPage(
  'newCashInfo',
  '提现规则',
  [
    ['首日提现', '首日的几档提现，看够视频即可解锁，须在倒计时结束前提现，过时失效。', 'icon-alarm-clock'],
    [
      '首日之后',
      '18.8元分多次按顺序提现。每次都要先看够视频，两次提现间隔4至24小时。',
      'icon-spiral-calendar',
    ],
    ['红包余额', '每次提现都从红包余额中扣除，余额不足时无法提现。', 'redBag'],
    ['到账', '提现需绑定微信，能否到账以服务器审核为准。', 'chat-bubbles'],
  ],
  { holder: ['n123', 'infoList'] },
);
