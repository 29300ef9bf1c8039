import {
  bar,
  COLOR,
  CONTENT,
  component,
  cross,
  detail,
  emptyState,
  fitted,
  ink,
  LIST_BODY,
  LIST_TOP,
  largeWindow,
  note,
  nothing,
  picture,
  piece,
  price,
  put,
  quietButton,
  scrollList,
  sectionTitle,
  sum,
  ticket,
  title,
  WINDOW_CORNER,
  well,
} from '../../kit.ts';
import { PLACE_COLUMN, pageOfRows, paging, tableHead, tableRow } from '../common/ranking.ts';
import { rulesPage } from '../common/rulesPage.ts';

const OWNER = { height: 96, nameLeft: 182 };
const row = tableRow('txt_rank', { height: OWNER.height, medal: 'gload_rank', pages: 'rank3' });
/** Today's owners have no rank and no income: head and name move up to the edge. */
const today = (change: object) => ({ use: { today: change } });

export const rankrender = component('rankrender', {
  ...row,
  controllers: { ...row.controllers, state: ['owner', 'own'], use: ['ranking', 'today'] },
  children: {
    ...row.children,
    gload_head: put('headicon', { center: 134, scale: 0.86, pivot: 'center', when: today({ center: 56 }) }),
    txt_name: title({ left: OWNER.nameLeft, y: 32, width: 240, ...fitted(26), when: today({ left: 106 }) }),
    txt_lv: detail({ left: OWNER.nameLeft, y: 68, width: 120, when: today({ left: 106 }) }),
    txt_count: price({ right: 604, y: 32, size: 28, width: 176, on: { use: 'ranking' } }),
    txt_num: title({ right: 604, y: 68, size: 22, width: 176, color: COLOR.coins, when: today({ y: 48 }) }),
    ttttt: nothing(),
  },
});

const ROOM = { top: 212, bottom: 920 };

export const winrank = component('winrank', {
  move: 1 / 2,
  children: {
    frame: largeWindow('分红榜'),
    head: tableHead(
      [
        PLACE_COLUMN,
        { heading: '道友', place: { left: OWNER.nameLeft } },
        { heading: '累计分红', place: { right: 604 } },
      ],
      { y: 186 },
    ),
    list: pageOfRows('rankrender', ROOM),
    n84: put('rankrender', {
      y: 1000,
      page: { paper: 'own', state: 'own' },
      inner: { txt_rank: { text: '999' }, txt_num: { text: '分红神*0' }, txt_count: { text: '0元' } },
    }),
    ...paging(1126, ROOM, '还没有人上榜', '拥有分红神的道友会出现在这里'),
    footnote: note('拥有分红神，每天都能分得收益', { y: 1198, size: 22, width: CONTENT.width }),
    btn_back: cross(WINDOW_CORNER),
  },
});

const ON_TICKET = '#ffe9d2';
const COUNTS = [
  ['t_totalCarCount', '已产出分红神'],
  ['t_todayCarOut', '今日产出'],
  ['t_todayWillOut', '待产出'],
];
const counts = COUNTS.flatMap(([name, words], index) => [
  [name, title('0', { center: 152 + index * 208, y: 486, size: 32, width: 190, color: COLOR.done })],
  [`${name}Label`, note(words, { center: 152 + index * 208, y: 526, size: 21, width: 190 })],
]);
const income = (name: string, words: string, left: number) => ({
  [`${name}Label`]: note(words, { left, y: 404, size: 21, width: 116 }),
  [name]: price('0元', { left: left + 120, y: 403, size: 26, width: 180 }),
});
const OWNERS = { ...LIST_BODY, top: 776, bottom: 1228 };

export const winShareBonusDetails = component('winShareBonusDetails', {
  move: LIST_TOP.move,
  children: {
    frame: largeWindow('分红神', LIST_BODY),
    ticket: ticket({ ...CONTENT, top: 168, height: 200 }),
    god: picture('wufu_body', { center: 150, y: 264, size: 148 }),
    lead: ink('每尊分红神昨日分得', { left: 246, y: 214, size: 24, color: ON_TICKET }),
    t_yesterday2: sum('0.00元', {
      left: 242,
      y: 294,
      size: 72,
      width: 400,
      color: '#fff3c4',
      edge: '#b3123a',
    }),
    btn_statement: quietButton('说明', { width: 112, height: 56, right: 650, y: 212 }),
    ...income('t_yesterday', '昨日总收益', 56),
    ...income('t_total', '累计总收益', 368),
    field: well({ ...CONTENT, top: 444, height: 114 }),
    ...Object.fromEntries(counts),
    progressTitle: sectionTitle('我的进度', { y: 606 }),
    btn_progressStatement: quietButton('如何提升', { width: 156, height: 56, right: 504, y: 606 }),
    btn_GameStrategy: quietButton('游戏攻略', { width: 156, height: 56, right: 672, y: 606 }),
    pb_redcar: put('ProgressBarInCenter', { ...CONTENT, y: 670 }),
    txt_progress: bar('0.00%', { y: 670, width: 200 }),
    ownersTitle: sectionTitle('今日获得分红神', { y: 742 }),
    list_player: scrollList('rankrender', { ...OWNERS, gapY: 6 }),
    empty: piece(
      {
        width: CONTENT.width,
        height: OWNERS.bottom - OWNERS.top,
        children: {
          field: well(),
          message: emptyState('wufu_body', '今天还没有人获得', '进度满100%即可获得一尊分红神', { move: 0.5 }),
        },
      },
      OWNERS,
    ),
    btn_back: cross(WINDOW_CORNER),
  },
});

const statement = { cross: false } as const;

export const winShareProgressStatement = rulesPage(
  'winShareProgressStatement',
  '分红进度',
  [
    ['每日签到', '每次签到都会增加分红神进度。', 'icon-spiral-calendar'],
    ['提升修为', '每提升一级修为，进度都会增加。', 'icon-chart-increasing'],
    ['请到分红神', '进度达到100%即可获得一尊分红神，每天参与分红。', 'wufu_body'],
  ],
  statement,
);

export const winIncomeStatement = rulesPage(
  'winIncomeStatement',
  '收益说明',
  [
    '每天的部分广告收益，平分给所有分红神。',
    '每尊分红神的收益 = 昨日总收益 ÷ 已产出的分红神数量。',
    '分红神数量有限，拥有越多，分得越多。',
    '收益每天更新一次，随平台的实际收益浮动。',
  ],
  statement,
);
