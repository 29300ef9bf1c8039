// The withdrawals of a newcomer's first and following days, written on a scroll.
import {
  anchor,
  button,
  type Child,
  COLOR,
  component,
  cross,
  detail,
  digits,
  face,
  glory,
  ink,
  type ListOptions,
  type Moves,
  note,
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
  transition,
  videoButton,
  word,
} from '../../kit.ts';
import { rulesPage } from '../common/rulesPage.ts';
import { calling } from '../reward/buttons.ts';

const ROW = { width: 560, height: 112 };
const ACTION = { right: 544, y: 56 };
const HINT = { left: 104, y: 84, size: 22, width: 272 };

export const btn_Cash_02 = calling(
  'btn_Cash_02',
  button('提现', 'red', { width: 156, height: 70, when: { c1: { waiting: face('提现', 'grey') } } }),
  { c1: ['ready', 'waiting'] },
);

const videoAction = (page: string) =>
  videoButton('去观看', { ...ACTION, width: 172, height: 70, size: 27, on: { c1: page } });

/** What every row of an amount begins with. */
const amountRow = (looks: Record<string, PaperLook>) => ({
  itemMask: paper('plain', {
    when: {
      c1: Object.fromEntries(Object.entries(looks).map(([page, look]) => [page, { picture: `row-${look}` }])),
    },
  }),
  flag: picture('packet', { center: 56, size: 76, rotation: -6 }),
  moneyNum: price('0.30元', { left: 104, y: 40, size: 40, width: 260 }),
});
const drawnStamp = () => stamp('已提现', { center: 466, on: { c1: 'drawn' } });

export const newCashOne = component('newCashOne', {
  ...ROW,
  controllers: { c1: ['ready', 'videos', 'drawn'] },
  children: {
    ...amountRow({ ready: 'ready', drawn: 'done' }),
    videoCountLabel: detail({ ...HINT, on: { c1: 'videos' } }),
    met: detail('条件已达成', { ...HINT, color: COLOR.done, on: { c1: 'ready' } }),
    paid: detail('已转入微信零钱', { ...HINT, on: { c1: 'drawn' } }),
    btn_cashout: put('btn_Cash_02', { ...ACTION, on: { c1: 'ready' } }),
    btn_goto: videoAction('videos'),
    drawn: drawnStamp(),
  },
  transitions: { t0: popping() },
});

export const newCashTwo = component('newCashTwo', {
  ...ROW,
  controllers: { c1: ['locked', 'unlocked', 'drawn'] },
  children: {
    ...amountRow({ unlocked: 'chosen' }),
    videoCountLabel: detail({ ...HINT, on: { c1: 'locked' } }),
    met: detail('已解锁，明天再来', { ...HINT, color: COLOR.done, on: { c1: 'unlocked' } }),
    btn_cashout: put('btn_Cash_02', '明日提', { ...ACTION, on: { c1: 'unlocked' } }),
    btn_goto: videoAction('locked'),
  },
  transitions: { t0: popping() },
});

export const newCashThree = component('newCashThree', {
  ...ROW,
  controllers: { c1: ['ready', 'waiting', 'later', 'drawn', 'videos'] },
  children: {
    ...amountRow({ ready: 'ready', waiting: 'chosen', videos: 'chosen', drawn: 'done' }),
    met: detail('条件已达成', { ...HINT, color: COLOR.done, on: { c1: 'ready' } }),
    countDownLabel: detail({ ...HINT, color: COLOR.money, changing: true, on: { c1: 'waiting' } }),
    queued: detail('提现上一档后开启', { ...HINT, on: { c1: 'later' } }),
    paid: detail('已转入微信零钱', { ...HINT, on: { c1: 'drawn' } }),
    videoLabel: detail({ ...HINT, on: { c1: 'videos' } }),
    btn_cashout: put('btn_Cash_02', { ...ACTION, on: { c1: ['ready', 'waiting', 'later', 'videos'] } }),
    drawn: drawnStamp(),
  },
  transitions: { t0: popping() },
});

/** The scroll with its heading. What is written on it appears when it has unrolled. */
function onScroll(heading: string, writing: Record<string, Child>) {
  const appearing: Moves = {
    alpha: [
      [0, 0],
      [380, 0],
      [620, 1],
    ],
  };
  return {
    move: 1 / 2,
    children: {
      paper: picture('frame', { y: 570, width: 640, height: 900 }),
      effectContainer: anchor({ y: 570, width: 640, height: 900 }),
      ...writing,
      heading: ribbon(heading, { top: 62, height: 96 }),
      btn_back: cross({ y: 1130, size: 76 }),
    },
    transitions: {
      unroll: transition(Object.fromEntries(Object.keys(writing).map(name => [name, appearing]))),
    },
  };
}

const rows = (item: string, top: number, bottom: number, options?: ListOptions) =>
  scrollList(item, { width: ROW.width + 16, top, bottom, ...options });
const OPEN = { c1: 'open' };
const AFTER = { c1: ['drawn', 'none'] };

export const newCashMainOne = component('newCashMainOne', {
  controllers: { c1: ['open', 'drawn', 'none'], c2: ['one', 'several'] },
  ...onScroll('新人提现', {
    today: word('今日可提现', { left: 88, y: 236, size: 40, width: 214, on: OPEN }),
    moneyNum1: sum('0.3', { center: 372, y: 228, size: 84, width: 140, on: OPEN }),
    todayUnit: price('元', { left: 444, y: 242, on: OPEN }),
    btn_rule: quietButton('规则', { right: 636, y: 236, width: 112, height: 56 }),
    clock: timerChip('今日剩余', { y: 316, width: 420, height: 46 }),
    countDown: digits('', { right: 552, y: 316, width: 250 }),
    first_list: rows('newCashOne', 358, 616, { on: OPEN, when: { c2: { one: { top: 420, height: 136 } } } }),
    n227: picture('cloud', { y: 668, width: 150, on: OPEN }),
    tomorrow: word('明日起可提现', { left: 88, y: 756, size: 40, width: 256, on: OPEN }),
    moneyNum: sum({ center: 446, y: 748, size: 84, width: 196, on: OPEN }),
    tomorrowUnit: price('元', { left: 548, y: 762, on: OPEN }),
    second_list: rows('newCashTwo', 804, 940, { on: OPEN }),
    done: word('今日已提完', { left: 88, y: 236, size: 40, width: 300, on: { c1: 'drawn' } }),
    gift: glory('packet-open', { y: 480, size: 210, on: AFTER }),
    afterLead: word('明日起可提现', { left: 88, y: 706, size: 40, width: 256, on: AFTER }),
    moneyNum2: sum({ center: 446, y: 698, size: 84, width: 196, on: AFTER }),
    afterUnit: price('元', { left: 548, y: 712, on: AFTER }),
    second_list_1: rows('newCashTwo', 770, 940, { on: AFTER }),
    terms: note('明日起分多次提现，每次需间隔数小时并观看视频', { y: 966, size: 22, width: 560 }),
  }),
});

export const newCashMainTwo = component(
  'newCashMainTwo',
  onScroll('新人提现', {
    lead: word('共可提现', { left: 100, y: 236, size: 40, width: 180 }),
    moneyNum: sum('18.80', { center: 416, y: 228, size: 88, width: 260 }),
    unit: price('元', { left: 552, y: 242 }),
    chip: pill('ink', { y: 316, width: 460, height: 46 }),
    wait: ink('两次提现至少间隔', { left: 196, y: 316, size: 24, width: 200, color: COLOR.pale }),
    timeInterval: digits('4', { center: 428, y: 316, size: 28, width: 56 }),
    hours: ink('小时', { left: 464, y: 316, size: 24, width: 60, color: COLOR.pale }),
    cash_list: rows('newCashThree', 358, 984),
  }),
);

export const newCashInfo = rulesPage(
  'newCashInfo',
  '提现规则',
  [
    '首日的几档提现，看够视频即可解锁，须在倒计时结束前提现，过时失效。',
    '次日起，18.8元分多次按顺序提现。每次提现前需等待数小时，并再看几段视频。',
    '每次提现都从红包余额中扣除，余额不足时无法提现。',
    '提现需绑定微信，能否到账以服务器审核为准。',
  ],
  { holder: ['n123', 'infoList'] },
);
