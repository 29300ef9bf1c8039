// The tables of rankings and their prizes. The game fills them with `Pager`, `RankBoard` and `PrizeTable`.

import {
  arrowButton,
  CHOSEN_TAB,
  type Child,
  COLOR,
  CONTENT,
  component,
  cross,
  type Draft,
  detail,
  emptyState,
  fitted,
  largeWindow,
  list,
  loader,
  note,
  type Options,
  paper,
  picture,
  piece,
  price,
  put,
  type StripLook,
  scrollList,
  strip,
  tab,
  tabGroove,
  tabPlace,
  title,
  WINDOW_CORNER,
  well,
} from '../../kit.ts';
import { BANNER_HEIGHT } from './banner.ts';

/** A column of a table: its heading, and its place in a row that is 624 px wide. */
export interface Column {
  heading: string;
  place: Pick<Options, 'left' | 'center' | 'right' | 'width'>;
}

const STRIPS: StripLook[] = ['gold', 'silver', 'bronze', 'odd', 'even'];
const ROW_HEIGHT = 62;
const ROW_GAP = 6;
export const PLACE_COLUMN: Column = { heading: '排名', place: { center: 48, width: 74 } };

export interface RowOptions {
  height?: number;
  column?: Column;
  /**
   * `medal` is the name of the child that shows the medal. `pages` is the controller that shows either the medal or the number.
   */
  medal?: string;
  pages?: string;
}

/**
 * Returns the basis of a table row: its background, and the medal or the number of the place. `placeText` is the name of the
 * number's text.
 */
export function tableRow(placeText: string, options: RowOptions = {}): Draft {
  const { height = ROW_HEIGHT, column = PLACE_COLUMN, medal = 'rankicon', pages = 'c2' } = options;
  const papers = Object.fromEntries(STRIPS.map(look => [look, { picture: `strip-${look}` }]));
  return {
    width: CONTENT.width,
    height,
    controllers: { paper: [...STRIPS, 'own'], [pages]: ['medal', 'number'] },
    page: { paper: 'odd', [pages]: 'number' },
    children: {
      face: strip('odd', { height, on: { paper: STRIPS }, when: { paper: papers } }),
      ownFace: paper('chosen', { width: CONTENT.width + 16, height: height + 22, on: { paper: 'own' } }),
      [medal]: loader({
        center: column.place.center,
        size: Math.min(68, height - 8),
        on: { [pages]: 'medal' },
      }),
      [placeText]: title({ ...column.place, size: 27, on: { [pages]: 'number' } }),
    },
  };
}

/** The headings above the columns of a table. */
export function tableHead(columns: Column[], options: Options): Child {
  const headings = columns.map(({ heading, place }, index) => [
    `column${index}`,
    note(heading, { ...place, size: 22 }),
  ]);
  return piece({ width: CONTENT.width, height: 30, children: Object.fromEntries(headings) }, options);
}

/** A list of fixed rows. It doesn't scroll, because the player turns its pages with arrows. */
export const pageOfRows = (item: string, options: Options): Child =>
  list(item, { width: CONTENT.width, gapY: ROW_GAP, fixed: true, touchable: false, ...options });

/**
 * Returns two arrows and the page number at `y`, and three children for a list without entries: a picture that fills `room`, a
 * sign that the game waits for the entries, and the message that there are none.
 */
export function paging(y: number, room: { top: number; bottom: number }, missing: string, hint: string) {
  const height = room.bottom - room.top;
  const middle = room.top + height / 2 - 40;
  const children = {
    field: well(),
    hills: picture('well-hills', { width: CONTENT.width - 4, height: 273, bottom: height - 2 }),
  };
  return {
    well: piece({ width: CONTENT.width, height, children }, { top: room.top, visible: false }),
    empty: emptyState('icon-trophy', missing, hint, { y: middle, visible: false }),
    waiting: put('waitingSign', { y: middle, visible: false }),
    btn_left: arrowButton('left', { center: 220, y }),
    txt_page: title('…', { y: y - 2, size: 28, width: 170 }),
    btn_right: arrowButton('right', { center: 500, y }),
  };
}

/** Returns the prize in a table row. The controller `c3` decides whether it is money or coins. */
function prizeCell(left: number, width: number): Record<string, Child> {
  return {
    gifticon: picture('redBag', { center: left + 15, size: 34, on: { c3: 'money' } }),
    coin: picture('coin', { center: left + 15, size: 32, on: { c3: 'coins' } }),
    money: price({
      left: left + 36,
      width: width - 36,
      size: 25,
      when: { c3: { coins: { color: COLOR.coins } } },
    }),
  };
}

const PRIZE_LEFT = 482;
const NAME_LEFT = 100;

export const btn_rank_change = component('btn_rank_change', {
  controllers: { c1: ['left chosen', 'left', 'right chosen', 'right'], c2: ['plain'] },
  like: tab('', { width: 307, when: { c1: { 'left chosen': CHOSEN_TAB, 'right chosen': CHOSEN_TAB } } }),
});

export interface Ranking {
  /** Names of the two components: the window's panel, and a row of its list. */
  panel: string;
  row: string;
  heading: string;
  /** The columns of this ranking, by the names of their texts. They must lie between x = 290 and x = 476. */
  scores: Record<string, Column>;
  /** Shown while the ranking is empty: how players get into it. */
  hint: string;
  footnote: string;
}

/** Returns two components: a window with the current and the previous ranking, and its row. */
export function rankingPanel({ panel, row, heading, scores, hint, footnote }: Ranking) {
  const base = tableRow('rank');
  const scoreTexts = Object.entries(scores).map(([name, { place }]) => [
    name,
    title('…', { ...place, size: 25, color: COLOR.done }),
  ]);
  const columns = [
    PLACE_COLUMN,
    { heading: '道友', place: { left: NAME_LEFT } },
    ...Object.values(scores),
    { heading: '奖励', place: { left: PRIZE_LEFT } },
  ];
  const room = { top: 292, bottom: 966 };
  const own = (page: string) => put(row, { y: 1026, on: { c1: page }, page: { c1: 'own', paper: 'own' } });
  return [
    component(row, {
      ...base,
      controllers: { ...base.controllers, c1: ['odd', 'even', 'own'], c3: ['money', 'coins'] },
      children: {
        ...base.children,
        playername: title({ left: NAME_LEFT, width: 188, ...fitted(25) }),
        ...Object.fromEntries(scoreTexts),
        ...prizeCell(PRIZE_LEFT, 134),
      },
    }),
    component(panel, {
      controllers: { c1: ['current', 'last'] },
      move: 1 / 2,
      children: {
        frame: largeWindow(heading),
        groove: tabGroove({ ...CONTENT, top: 164 }),
        rank_left: put('btn_rank_change', '本期排名', tabPlace(0, 2, CONTENT.left, 164)),
        rank_right: put('btn_rank_change', '上期排名', {
          ...tabPlace(1, 2, CONTENT.left, 164),
          page: { c1: 'right' },
        }),
        head: tableHead(columns, { y: 264 }),
        list: pageOfRows(row, { ...room, on: { c1: 'current' } }),
        last_list: pageOfRows(row, { ...room, on: { c1: 'last' } }),
        myself: own('current'),
        last_myself: own('last'),
        ...paging(1126, room, '还没有人上榜', hint),
        footnote: note(footnote, { y: 1198, size: 22, width: CONTENT.width }),
        btn_back: cross(WINDOW_CORNER),
      },
    }),
  ];
}

const RULE_STEP = 36;
const ruleLinesHeight = (rules: string[]) => 28 + rules.length * RULE_STEP;

/** A field with rules, one per line. */
export function ruleLines(rules: string[], options: Options): Child {
  const lines = rules.flatMap((rule, index) => {
    const y = 32 + index * RULE_STEP;
    return [
      [`bead${index}`, picture('bead', { center: 30, y, size: 14 })],
      [`rule${index}`, detail(rule, { left: 48, right: CONTENT.width - 16, y, size: 22, align: 'left' })],
    ];
  });
  const children = { field: well(), ...Object.fromEntries(lines) };
  return piece({ width: CONTENT.width, height: ruleLinesHeight(rules), children }, options);
}

export interface Prizes extends Pick<Ranking, 'panel' | 'row' | 'heading'> {
  /** These rules stand above the table. Each has one line of at most 25 characters. */
  rules: string[];
  /** A `banner` above the rules. */
  banner?: Child;
  /** How many rows are visible without scrolling. Default: 6. */
  visibleRows?: number;
}

/** Returns two components: a window with the prizes for each rank, and its row. */
export function prizePanel({ panel, row, heading, rules, banner, visibleRows = 6 }: Prizes) {
  const ranks = { heading: '名次', place: { center: 150, width: 220 } };
  const base = tableRow('ranknum', { column: ranks });
  const bannerRoom = banner ? BANNER_HEIGHT + 12 : 0;
  const height = bannerRoom + ruleLinesHeight(rules);
  const tableHeight = 68 + visibleRows * (ROW_HEIGHT + ROW_GAP);
  const top = Math.max(164, Math.round((1280 - height - tableHeight) / 2));
  const headY = top + height + 32;
  const bottom = Math.min(1222, top + height + tableHeight);
  return [
    component(row, {
      ...base,
      controllers: { ...base.controllers, c1: ['odd', 'even'], c3: ['money', 'coins'] },
      children: { ...base.children, ...prizeCell(390, 200) },
    }),
    component(panel, {
      move: 1 / 2,
      children: {
        frame: largeWindow(heading, { top: top - 72, bottom: bottom + 34 }),
        ...(banner && { banner: piece({ like: banner }, { top }) }),
        rules: ruleLines(rules, { top: top + bannerRoom }),
        head: tableHead([ranks, { heading: '奖励', place: { left: 390 } }], { y: headY }),
        list: scrollList(row, { top: headY + 20, bottom, gapY: ROW_GAP, virtual: true }),
        btn_back: cross({ ...WINDOW_CORNER, y: top - 70 }),
      },
    }),
  ];
}
