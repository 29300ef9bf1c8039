// Messages, the player's own log, and the table of posts.
import {
  badge,
  button,
  type Child,
  COLOR,
  component,
  cross,
  detail,
  emptyState,
  group,
  LIST_BODY,
  LIST_TOP,
  largeWindow,
  note,
  nothing,
  paper,
  picture,
  price,
  put,
  scrollList,
  title,
  WINDOW_CORNER,
  well,
  word,
} from '../../kit.ts';

const LIST_END = 1004;

/** A large window with the sect's extra red packet at its foot. */
const overExtraRed = (heading: string, content: Record<string, Child>) => ({
  bg_black: nothing(),
  frame: largeWindow(heading, LIST_BODY),
  ...content,
  extraRed: put('extraRed', { top: 1018, move: 1 }),
  btn_close: cross({ ...WINDOW_CORNER, ...LIST_TOP }),
  g_All: group(),
});

const log = (heading: string, item: string, [icon, line, hint]: string[]) => ({
  controllers: { filled: ['no', 'yes'] },
  children: overExtraRed(heading, {
    field: well({ top: 160, bottom: LIST_END, width: 624, on: { filled: 'no' }, ...LIST_BODY }),
    empty: emptyState(icon, line, hint, { y: 560, move: 0.55, on: { filled: 'no' } }),
    list_message: scrollList(item, { top: 154, bottom: LIST_END, ...LIST_BODY }),
  }),
});

const ANSWER = { width: 124, height: 68 };
export const btnReturnVisit = component('btnReturnVisit', { like: button('回访', 'jade', ANSWER) });
export const btnRevenge = component('btnRevenge', { like: button('复仇', 'red', ANSWER) });

export const sectMessageItem = component('sectMessageItem', {
  width: 624,
  height: 156,
  controllers: { state: ['visit', 'plunder'] },
  children: {
    body: paper(),
    headIconComp: put('headicon', { left: 14 }),
    t_Dsec: detail({ box: [112, 14, 366, 100], size: 22, lines: 3, color: COLOR.title }),
    t_time: note({ left: 112, y: 130, width: 300, color: COLOR.faint }),
    btn_returnVisit: put('btnReturnVisit', { right: 610, on: { state: 'visit' } }),
    btn_revenge: put('btnRevenge', { right: 610, on: { state: 'plunder' } }),
  },
});

export const winSectMessage = component(
  'winSectMessage',
  log('宗门消息', 'sectMessageItem', ['icon-teapot', '山门清静，无人来访', '有道友登门或来犯，都会记在这里']),
);

export const sectContributionMessageItem = component('sectContributionMessageItem', {
  width: 624,
  height: 98,
  children: {
    body: paper(),
    t_Dsec: title({ left: 24, y: 34, size: 24, width: 576 }),
    t_time: note({ left: 24, y: 69, width: 300, color: COLOR.faint }),
    t_addDesc: title({ right: 600, y: 68, size: 22, width: 200, color: COLOR.done }),
  },
});

export const winSectContributionMessage = component(
  'winSectContributionMessage',
  log('我的贡献', 'sectContributionMessageItem', [
    'icon-scroll',
    '功劳簿上还是一片空白',
    '每次拜访或掠夺，都能记上一笔',
  ]),
);

/** The middles of the columns, in a row. */
const COLUMNS = { 职位: 90, 所需贡献: 226, 晋升红包: 364, 每日俸禄: 526 };

export const sectPostItem = component('sectPostItem', {
  width: 624,
  height: 88,
  controllers: { salaryType: ['coins', 'packet'], nowLevel: ['other', 'held'] },
  children: {
    body: paper('plain', { when: { nowLevel: { held: { picture: 'row-chosen' } } } }),
    t_post: word({ center: COLUMNS.职位, size: 29, width: 140 }),
    t_contribution: title({ center: COLUMNS.所需贡献, width: 110, color: COLOR.detail }),
    t_UpRedDesc: price({ center: COLUMNS.晋升红包, size: 25, width: 140 }),
    coin: picture('coin', {
      center: 466,
      size: 32,
      when: { salaryType: { packet: { picture: 'packet', size: 38 } } },
    }),
    money: title({ left: 490, size: 25, width: 122, color: COLOR.coins, on: { salaryType: 'coins' } }),
    packet: price('红包', { left: 490, size: 25, width: 122, on: { salaryType: 'packet' } }),
    held: badge('现任', { left: 4, top: -6, scale: 0.9, on: { nowLevel: 'held' } }),
  },
});

const columnHeads = Object.entries(COLUMNS).map(([words, center], index) => [
  `head${index}`,
  detail(words, { center: 48 + center, y: 174, size: 22, width: 130, ...LIST_TOP }),
]);

export const winSectPost = component('winSectPost', {
  children: overExtraRed('宗门职位', {
    ...Object.fromEntries(columnHeads),
    list_post: scrollList('sectPostItem', { top: 196, bottom: LIST_END, virtual: true, ...LIST_BODY }),
  }),
});
