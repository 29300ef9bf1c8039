import {
  anchor,
  breathing,
  button,
  COLOR,
  CONTENT,
  card,
  cardLook,
  component,
  cross,
  digits,
  edgeOf,
  fadingIn,
  group,
  label,
  largeWindow,
  list,
  mark,
  note,
  nothing,
  numbered,
  picture,
  pill,
  progressBar,
  put,
  sectionTitle,
  timerChip,
  title,
  videoButton,
  WINDOW_CORNER,
  well,
} from '../../kit.ts';
import { PALE } from './taskRow.ts';

const DAY = { width: 147, height: 174 };
const PRIZE = { y: 58, when: { state: { done: PALE } } };
const AMOUNT = { y: 117, size: 23, width: 136, when: { state: { done: { color: COLOR.faint } } } };

export const winSignRward = component('winSignRward', {
  ...DAY,
  controllers: { state: ['later', 'today', 'done'], typeState: ['coins', 'packet'], last: ['no', 'yes'] },
  children: {
    face: card('', 'plain', {
      left: 0,
      right: DAY.width,
      when: { state: { today: cardLook('chosen'), done: cardLook('done') } },
    }),
    light: picture('halo', {
      y: 62,
      width: 290,
      height: 150,
      on: { last: 'yes', state: ['later', 'today'] },
    }),
    coin: picture('coin', { ...PRIZE, size: 76, on: { typeState: 'coins', last: 'no' } }),
    heap: picture('chest-gold-open', { ...PRIZE, size: 98, y: 53, on: { typeState: 'coins', last: 'yes' } }),
    packet: picture('packet', { ...PRIZE, size: 88, on: { typeState: 'packet' } }),
    t_count: title('+0', { ...AMOUNT, color: COLOR.coins, on: { typeState: 'coins' } }),
    packetWords: title('随机红包', { ...AMOUNT, color: COLOR.money, on: { typeState: 'packet' } }),
    t_day: label('第1天', {
      size: 22,
      bottom: DAY.height - 5,
      edge: '#4a359a',
      when: { state: { today: { edge: edgeOf('gold') }, done: { edge: '#8a7148' } } },
    }),
    tick: mark('done', { y: 58, size: 52, on: { state: 'done' } }),
    effectContainer: anchor(),
  },
});

const COIN_DAY = { on: { state: 'coins' } };

export const winSignBtn_3 = component('winSignBtn_3', {
  controllers: { state: ['coins', 'packet'] },
  pivot: 'center',
  like: videoButton('三倍领取', {
    width: 368,
    when: { state: { packet: { text: '领取红包', inner: { emblem: { picture: 'packet' } } } } },
  }),
  children: {
    effectContainer: anchor({ top: 0, bottom: 95, alpha: 0.5 }),
    tag: pill('ink', { ...COIN_DAY, box: [134, -24, 222, 38] }),
    t_count: digits('+0', { ...COIN_DAY, left: 146, right: 300, y: -5, size: 22, align: 'center' }),
    ttt: digits('×3', { ...COIN_DAY, left: 300, right: 344, y: -5, color: COLOR.white }),
  },
  transitions: { breathing: breathing() },
});

const STEPS = [
  { share: 0.18, time: '1分钟' },
  { share: 0.45, time: '2分钟' },
  { share: 0.72, time: '5分钟' },
  { share: 1, time: '10分钟' },
];
const LADDER = { width: 540, height: 24 };
const TAKEN = ['none', 'one', 'two', 'three', 'all'];

const atStep = (step: number, dx = 0) => ({ center: LADDER.width * STEPS[step].share + dx });
const onceTaken = (step: number) => TAKEN.slice(step + 1);

export const OnlineProgressBar = component('OnlineProgressBar', {
  controllers: { state: TAKEN },
  like: progressBar('jade', LADDER),
  children: {
    ...numbered('packet', STEPS.length, step =>
      picture('packet', {
        ...atStep(step),
        y: -30,
        size: 62,
        when: { state: Object.fromEntries(onceTaken(step).map(page => [page, PALE])) },
      }),
    ),
    ...numbered('tick', STEPS.length, step =>
      mark('done', { ...atStep(step, 20), y: -8, size: 30, on: { state: onceTaken(step) } }),
    ),
    ...numbered('t_redBagNum', STEPS.length, step => note({ ...atStep(step), width: 80, visible: false })),
    ...numbered('t_timeDesc', STEPS.length, step =>
      title(STEPS[step].time, { ...atStep(step), y: 46, width: 90, size: 21, color: COLOR.detail }),
    ),
  },
});

const WAITING = { on: { state: 'waiting' } };

export const btnGetOnlineReward = component('btnGetOnlineReward', {
  width: 280,
  height: 76,
  pivot: 'center',
  controllers: { state: ['waiting', 'ready'] },
  children: {
    chip: timerChip('还需', { ...WAITING, width: 250, height: 60 }),
    t_time: digits('00:00:00', { ...WAITING, left: 126, right: 252, size: 27 }),
    claim: button('领取红包', 'red', { width: 280, height: 76, on: { state: 'ready' } }),
  },
  transitions: { breathing: breathing() },
});

const CLAIM_Y = 626;
const UNSIGNED = { on: { state: 'unsigned' } };

export const winSign = component('winSign', {
  // Without the plain button of the coin days, the other one stands in the middle.
  controllers: { state: ['unsigned', 'signed'], day: ['coins', 'packet'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    frame: largeWindow('每日签到', { bottom: 1064 }),
    list_sign: list('winSignRward', {
      box: [CONTENT.left, 168, CONTENT.width, 360],
      layout: 'grid',
      columns: 4,
      gapX: 12,
      gapY: 12,
      fixed: true,
    }),
    btn_normalGet: button('领取', 'jade', { ...UNSIGNED, left: CONTENT.left, width: 212, y: CLAIM_Y + 2 }),
    btn_videoGet: put('winSignBtn_3', {
      ...UNSIGNED,
      center: 474,
      y: CLAIM_Y,
      when: { day: { packet: { center: 360 } } },
    }),
    g_notSign: group('btn_normalGet', 'btn_videoGet'),
    btn_Sure: button('明天再来', 'jade', { width: 340, y: CLAIM_Y - 8, on: { state: 'signed' } }),
    online: sectionTitle('在线奖励', { y: 720 }),
    aboutOnline: note('今日在线满时长即可领取', { right: 668, width: 300, y: 722 }),
    field: well({ ...CONTENT, top: 752, bottom: 916 }),
    prog_onlineTime: put('OnlineProgressBar', { left: 72, top: 836 }),
    allTaken: title('今日在线奖励已领完', { y: 976, color: COLOR.done }),
    btn_get: put('btnGetOnlineReward', { y: 976 }),
    btn_close: cross(WINDOW_CORNER),
    g_All: group(),
  },
  transitions: { t0: fadingIn(['btn_normalGet', 'btn_close']) },
});
