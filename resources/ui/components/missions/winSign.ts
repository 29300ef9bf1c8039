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
  sweepPlace,
  timerChip,
  title,
  videoButton,
  WINDOW_CORNER,
  well,
} from '../../kit.ts';
import { headBand } from '../common/headBand.ts';
import { PALE } from './taskRow.ts';

const DAY = { width: 147, height: 150 };
const PRIZE = { y: 45, when: { state: { done: PALE } } };
const AMOUNT = { y: 94, size: 23, width: 136 };
const LAST_AMOUNT = { last: { yes: { center: 146, y: 80, size: 28 } } };
const NOT_TAKEN = ['later', 'today'];

const LAST_COINS = { typeState: 'coins', last: 'yes' };

export const winSignRward = component('winSignRward', {
  ...DAY,
  controllers: { state: ['later', 'today', 'done'], typeState: ['coins', 'packet'], last: ['no', 'yes'] },
  children: {
    face: card('', 'plain', {
      left: 0,
      right: DAY.width,
      height: DAY.height,
      when: { state: { today: cardLook('chosen'), done: cardLook('done') } },
    }),
    light: picture('halo', {
      left: -6,
      y: 56,
      size: 160,
      on: { last: 'yes', state: NOT_TAKEN },
    }),
    coin: picture('coin', { ...PRIZE, size: 62, on: { typeState: 'coins', last: 'no' } }),
    chest: picture('chest-gold-open', { ...PRIZE, left: 18, y: 54, size: 112, on: LAST_COINS }),
    call: label('七日大礼', {
      right: DAY.width - 14,
      y: 36,
      size: 34,
      width: 160,
      edge: edgeOf('red'),
      on: LAST_COINS,
    }),
    packet: picture('packet', { ...PRIZE, size: 70, on: { typeState: 'packet' } }),
    t_count: title('+0', {
      ...AMOUNT,
      color: COLOR.coins,
      on: { typeState: 'coins', state: NOT_TAKEN },
      when: LAST_AMOUNT,
    }),
    packetWords: title('随机红包', {
      ...AMOUNT,
      color: COLOR.money,
      on: { typeState: 'packet', state: NOT_TAKEN },
    }),
    // Don't show the sum. The player may have got a different sum, because it rises with the level and a video triples it.
    taken: title('已领取', { ...AMOUNT, color: COLOR.faint, on: { state: 'done' }, when: LAST_AMOUNT }),
    t_day: label('第1天', {
      size: 22,
      bottom: DAY.height - 5,
      edge: '#4a359a',
      when: { state: { today: { edge: edgeOf('gold') }, done: { edge: '#8a7148' } } },
    }),
    tick: mark('done', {
      y: 46,
      size: 48,
      on: { state: 'done' },
      when: { last: { yes: { center: -6, y: 54 } } },
    }),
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
    effectContainer: sweepPlace(),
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
  kind: 'button',
  width: 230,
  height: 64,
  pivot: 'center',
  controllers: { state: ['waiting', 'ready'] },
  children: {
    chip: timerChip('还需', { ...WAITING, width: 230, height: 52 }),
    t_time: digits('00:00:00', { ...WAITING, left: 100, right: 218, size: 25 }),
    claim: button('领取红包', 'red', { width: 230, height: 64, on: { state: 'ready' } }),
  },
  transitions: { breathing: breathing() },
});

const CLAIM_Y = 736;
const ONLINE_Y = 842;
const UNSIGNED = { on: { state: 'unsigned' } };

export const winSign = component('winSign', {
  // On days with a red packet, the plain button is hidden, and the other one stands in the middle.
  controllers: { state: ['unsigned', 'signed'], day: ['coins', 'packet'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    frame: largeWindow('每日签到', { bottom: 1064 }),
    ...headBand({ figure: 'attendant', lead: '天天签到，天天有礼', hint: '七天一轮，送仙玉和红包' }),
    list_sign: list('winSignRward', {
      box: [CONTENT.left, 334, CONTENT.width, 312],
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
    btn_Sure: button('明天再来', 'jade', { width: 340, y: CLAIM_Y - 12, on: { state: 'signed' } }),
    online: sectionTitle('在线奖励', { y: ONLINE_Y }),
    field: well({ ...CONTENT, top: 882, bottom: 1032 }),
    prog_onlineTime: put('OnlineProgressBar', { left: 72, top: 958 }),
    allTaken: title('今日已领完', { right: 660, width: 200, y: ONLINE_Y, color: COLOR.done }),
    btn_get: put('btnGetOnlineReward', { right: 666, y: ONLINE_Y }),
    btn_close: cross(WINDOW_CORNER),
    g_All: group(),
  },
  transitions: { t0: fadingIn(['btn_normalGet', 'btn_close']) },
});
