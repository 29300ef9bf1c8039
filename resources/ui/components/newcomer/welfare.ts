// The tasks of a new player's first week, and the withdrawal that they unlock.
import {
  anchor,
  breathing,
  button,
  COLOR,
  CONTENT,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  dot,
  edgeOf,
  face,
  glory,
  iconTile,
  ink,
  largeWindow,
  list,
  listWell,
  nothing,
  paper,
  picture,
  price,
  prizeDialog,
  progressBar,
  put,
  scene,
  scrollList,
  sum,
  title,
  WINDOW_CORNER,
  well,
  word,
} from '../../kit.ts';
import { attendedTicket } from '../payout/moneyTicket.ts';

const ICONS = { level: 'icon-crown', video: 'clapper', daily: 'icon-scroll', redBag: 'packet' };

export const welfareProgress = component('welfareProgress', {
  like: progressBar('red', { width: 540, height: 34 }),
  children: { effectContainer: anchor({ left: 0, width: 1, height: 34 }) },
});

export const btn_getWelfare = component('btn_getWelfare', {
  controllers: { ready: ['no', 'yes'] },
  like: button('提现', 'gold', { width: 180, height: 84, when: { ready: { no: face(undefined, 'grey') } } }),
  transitions: { t0: breathing() },
});

const DAY = { width: 84, height: 112 };
const dayWords = (look: 'other' | 'shown', edge: string) =>
  scene({ size: 21, y: 93, width: 78, edge, on: { c1: look } });

export const btn_day = component('btn_day', {
  kind: 'button',
  ...DAY,
  controllers: { c1: ['other', 'shown'], red: ['hidden', 'due'] },
  children: {
    face: picture('card-plain', { when: { c1: { shown: { picture: 'card-chosen' } } } }),
    gift: picture('icon-wrapped-gift', { y: 39, size: 52 }),
    day: dayWords('other', edgeOf('violet')),
    day1: dayWords('shown', edgeOf('gold')),
    lock: picture('icon-locked', { center: 62, y: 52, size: 34 }),
    dot: dot({ center: 72, y: 8, on: { red: 'due' } }),
  },
});

const faded = { taken: { yes: { color: COLOR.faint } } };

export const welfareItem = component('welfareItem', {
  width: CONTENT.width,
  height: 116,
  controllers: { btnType: ['claim', 'go'], taken: ['no', 'yes'], kind: Object.keys(ICONS) },
  children: {
    face: paper('ready', { on: { btnType: 'claim' }, when: { taken: { yes: { picture: 'row-done' } } } }),
    openFace: paper('plain', { on: { btnType: 'go' } }),
    ...Object.fromEntries(
      Object.entries(ICONS).map(([kind, icon]) => [
        `${kind}Icon`,
        iconTile(icon, { left: 14, on: { kind }, when: { taken: { yes: { alpha: 0.5 } } } }),
      ]),
    ),
    des: title({ left: 116, y: 38, width: 340, when: faded }),
    awardLabel: price({ left: 116, y: 80, size: 23, width: 140, when: faded }),
    progress: title({ left: 256, y: 80, size: 23, width: 204, rich: true }),
    btn_get: put('btn_get2', { right: 610, on: { btnType: 'claim' } }),
    btn_goto: put('btn_goto', { right: 610, on: { btnType: 'go' } }),
  },
});

const TASKS = {
  top: 644,
  bottom: 1160,
  // Makes room for `wayToHalve`.
  when: { targets: { doubled: { top: 662, height: 510 } } },
};

export const winNewPlayerWelfare = component('winNewPlayerWelfare', {
  controllers: { targets: ['normal', 'doubled'] },
  move: 1 / 3,
  children: {
    bg: largeWindow('七日福利', { bottom: 1196 }),
    totalAwardTips: attendedTicket('进度满100，提现到微信', { top: 186 }),
    totalAward: ink('5元', { left: 258, y: 298, size: 78, width: 190, color: '#fff3cf' }),
    btn_welfare: put('btn_getWelfare', { right: 644, y: 302 }),
    field: well({ ...CONTENT, top: 380, height: 108 }),
    welfareProgressValue: title('提现进度：0/100', { left: 76, y: 410, width: 400 }),
    welfareProgress: put('welfareProgress', { left: 72, y: 452 }),
    goal: picture('redBag', { center: 620, y: 440, size: 76, rotation: 8 }),
    btnList: list('btn_day', {
      ...CONTENT,
      top: 498,
      height: 132,
      layout: 'row',
      gapX: 6,
      padding: { top: 12, left: 0, right: 0, bottom: 0 },
    }),
    wayToHalve: title('完成前六天的全部任务，以下次数和金额减半', {
      y: 642,
      size: 22,
      color: COLOR.money,
      on: { targets: 'doubled' },
    }),
    taskWell: listWell(TASKS),
    itemList: scrollList('welfareItem', TASKS),
    btn_back: cross(WINDOW_CORNER),
  },
});

const GAINED = { c1: ['gained', 'full'] };

export const winNewPlayerWelfareAward = component('winNewPlayerWelfareAward', {
  controllers: { c1: ['gained', 'short', 'full'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('七日福利', glory('attendant', { y: 388, size: 226 }), { height: 740 }),
    tips: sum('提现进度+0', { y: 546, size: 58, width: 520, changing: true, on: GAINED }),
    des1: word('进度还不够哦', { y: 546, size: 46, on: { c1: 'short' } }),
    value: title('提现进度：0/100', { y: 620, width: 400 }),
    welfareProgress: put('welfareProgress', { y: 664 }),
    des: detail('完成每天的任务，进度满100即可提现', {
      y: 714,
      size: 23,
      width: 540,
      when: { c1: { full: { text: '进度已满，可以提现了' } } },
    }),
    btn_sure: button('继续做任务', 'gold', {
      y: 812,
      width: 420,
      when: { c1: { full: { text: '去提现' } } },
    }),
    btn_back: cross(DIALOG_CORNER),
    g_All: nothing(),
  },
});
