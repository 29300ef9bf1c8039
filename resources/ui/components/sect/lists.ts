// The windows with the sect's messages, the player's contributions, and the table of posts.
import {
  badge,
  button,
  type Child,
  COLOR,
  component,
  cross,
  detail,
  edgeOf,
  emptyState,
  group,
  iconTile,
  LIST_TOP,
  label,
  loader,
  note,
  nothing,
  paper,
  picture,
  pill,
  price,
  put,
  scrollList,
  title,
  WINDOW_CORNER,
  word,
} from '../../kit.ts';
import { type RecordPage, recordPage, recordRows } from '../common/recordPage.ts';

const LIST_END = 1000;

/** Returns the children of a large window that shows the sect's extra packet at the bottom. */
const overExtraRed = (content: Record<string, Child>) => ({
  bg_black: nothing(),
  ...content,
  extraRed: put('extraRed', { top: 1018, move: 1 }),
  btn_close: cross({ ...WINDOW_CORNER, ...LIST_TOP }),
  g_All: group(),
});

const log = (page: RecordPage, item: string, [icon, line, hint]: string[]) => ({
  controllers: { filled: ['no', 'yes'] },
  children: overExtraRed({
    ...recordPage({ ...page, bottom: LIST_END }),
    empty: emptyState(icon, line, hint, { y: 640, move: 0.55, on: { filled: 'no' } }),
    list_message: scrollList(item, recordRows(LIST_END)),
  }),
});

const ANSWER = { width: 124, height: 68 };
export const btnReturnVisit = component('btnReturnVisit', { like: button('回访', 'jade', ANSWER) });
export const btnRevenge = component('btnRevenge', { like: button('复仇', 'red', ANSWER) });

const DEED = { center: 58, y: 114, width: 76 };

export const sectMessageItem = component('sectMessageItem', {
  width: 624,
  height: 148,
  controllers: { state: ['visit', 'plunder'] },
  children: {
    body: paper(),
    headIconComp: put('headicon', { left: 14, y: 62 }),
    deed: pill('jade', { ...DEED, height: 32, when: { state: { plunder: { picture: 'pill-red' } } } }),
    deedWord: label('来访', {
      ...DEED,
      size: 22,
      edge: edgeOf('jade'),
      when: { state: { plunder: { text: '来犯', edge: edgeOf('red') } } },
    }),
    t_Dsec: detail({ box: [116, 12, 362, 96], size: 22, lines: 3, color: COLOR.title, rich: true }),
    t_time: note({ left: 116, y: 122, width: 300, color: COLOR.faint }),
    btn_returnVisit: put('btnReturnVisit', { right: 610, on: { state: 'visit' } }),
    btn_revenge: put('btnRevenge', { right: 610, on: { state: 'plunder' } }),
  },
});

export const winSectMessage = component(
  'winSectMessage',
  log(
    { heading: '宗门消息', figure: 'keeper', lead: '有来有往', hint: '该回访的回访，该复仇的复仇' },
    'sectMessageItem',
    ['icon-teapot', '山门清静，无人来访', '有道友登门或来犯，都会记在这里'],
  ),
);

export const sectContributionMessageItem = component('sectContributionMessageItem', {
  width: 624,
  height: 116,
  children: {
    body: paper(),
    tile: iconTile('', { left: 14 }),
    img_hall: loader({ center: 58, y: 56, width: 84, height: 78 }),
    t_Dsec: title({ left: 118, y: 40, size: 24, width: 486, rich: true }),
    t_time: note({ left: 118, y: 80, width: 260, color: COLOR.faint }),
    t_addDesc: title({ right: 604, y: 80, size: 24, width: 200, color: COLOR.done }),
  },
});

export const winSectContributionMessage = component(
  'winSectContributionMessage',
  log(
    { heading: '我的贡献', figure: 'herald', lead: '宗门功劳簿', hint: '贡献攒够即可晋升，领现金大奖' },
    'sectContributionMessageItem',
    ['icon-scroll', '功劳簿上还是一片空白', '每次拜访或掠夺，都能记上一笔'],
  ),
);

const SECRET = { when: { stage: { secret: { color: COLOR.faint } } } };
const AMOUNT = { y: 74, size: 26, width: 124, ...SECRET };
/** The x of the two columns: the prize for a promotion, and the salary. */
const [PRIZE, SALARY] = [278, 456];

export const sectPostItem = component('sectPostItem', {
  width: 624,
  height: 112,
  controllers: {
    salaryType: ['coins', 'packet'],
    nowLevel: ['other', 'held'],
    stage: ['reached', 'next', 'secret'],
  },
  children: {
    body: paper('plain', {
      when: { stage: { next: { picture: 'row-ready' }, secret: { picture: 'row-done' } } },
    }),
    heldBody: paper('chosen', { on: { nowLevel: 'held' } }),
    light: picture('halo', { center: 62, size: 140, on: { nowLevel: 'held' } }),
    img_token: loader({ center: 62, size: 96 }),
    t_post: word({ left: 120, y: 38, size: 32, width: 150 }),
    needed: note('贡献', { left: 122, y: 77, size: 21, width: 46 }),
    t_contribution: title({ ...AMOUNT, left: 170, y: 76, size: 24, width: 96, color: COLOR.done }),
    prize: note('晋升红包', { left: PRIZE + 4, y: 36, size: 21, width: 120 }),
    prizePacket: picture('packet', { center: PRIZE + 16, y: AMOUNT.y, size: 36 }),
    t_UpRedDesc: price({ ...AMOUNT, left: PRIZE + 38 }),
    salary: note('每日俸禄', { left: SALARY + 2, y: 36, size: 21, width: 120 }),
    coin: picture('coin', {
      center: SALARY + 16,
      y: AMOUNT.y,
      size: 32,
      when: { salaryType: { packet: { picture: 'packet', size: 36 } } },
    }),
    money: title({ ...AMOUNT, left: SALARY + 38, color: COLOR.coins, on: { salaryType: 'coins' } }),
    packet: price('红包', { ...AMOUNT, left: SALARY + 38, on: { salaryType: 'packet' } }),
    lock: picture('icon-locked', { center: 92, y: 86, size: 36, on: { stage: 'secret' } }),
    held: badge('现任', { left: 2, top: -4, on: { nowLevel: 'held' } }),
  },
});

export const winSectPost = component('winSectPost', {
  children: overExtraRed({
    ...recordPage({
      heading: '宗门职位',
      figure: 'attendant',
      lead: '步步高升',
      hint: '职位越高，红包越大，俸禄越厚',
      bottom: LIST_END,
    }),
    list_post: scrollList('sectPostItem', { ...recordRows(LIST_END), virtual: true }),
  }),
});
