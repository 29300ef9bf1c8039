/*
 * Builds the windows about dividends: a ranking by income, a window with totals, the player's
 * progress and today's new owners, and two pages of rules. Both lists draw their rows with
 * `rankrender`, whose `use` controller turns a ranking row into a simpler one for today's owners.
 * The totals come from small tables of names and words, which `figureRow` turns into children that
 * the window spreads among its own. Places shared by several children are constants, so that these
 * children move together. The numbers written here are only starting values such as 0.
 */
import {
  bar,
  COLOR,
  CONTENT,
  component,
  cross,
  detail,
  digits,
  entrance,
  fitted,
  ink,
  largeWindow,
  listWell,
  note,
  nothing,
  paper,
  picture,
  piece,
  price,
  put,
  ribbon,
  scrollList,
  sectionTitle,
  shape,
  title,
  tool,
  WINDOW_CORNER,
} from '../../kit.ts';
import { drifting } from '../common/drifting.ts';
import { festiveLight, STAGE_CORNER, STAGE_HELP } from '../common/festive.ts';
import { PLACE_COLUMN, pageOfRows, paging, tableHead, tableRow } from '../common/ranking.ts';
import { rulesPage } from '../common/rulesPage.ts';

/**
 * `nameLeft` also places the heading above the names in `winrank`, so that the column stays
 * aligned.
 */
const OWNER = { height: 96, nameLeft: 182 };
const row = tableRow('txt_rank', { height: OWNER.height, medal: 'gload_rank', pages: 'rank3' });
/**
 * Changes for the list of today's new owners. It shows neither rank nor income, so the portrait and the name move to the left.
 */
const today = (change: object) => ({ use: { today: change } });

/**
 * The spreads inside `controllers` and `children` are needed, because a plain object here would
 * replace those of `row` altogether. In a ranking, the income stands at y 32 above the count at
 * 68. For `today`, the income vanishes and the count moves to 48, the middle of a row of 96.
 */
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

/**
 * `n84` is a single row outside the list, in its `own` look. It covers 952 to 1048, below the
 * list, which ends at 920, and above the paging at 1126. The last heading ends at 604 like the
 * income in `rankrender`, so move both together.
 */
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
    footnote: note('分红神每天分得收益，目前无法获得', { y: 1198, size: 22, width: CONTENT.width }),
    btn_back: cross(WINDOW_CORNER),
  },
});

/**
 * The card is 164 high. The incomes stand at 728 with labels at 759, the line at 781, and the
 * counts at 806 with labels at 837.
 */
const FIGURES = { top: 700, bottom: 864 };
/**
 * Each pair is the name of a child and the words below it. The names end up among the window's
 * children, so they must differ from all others there.
 */
const INCOMES = [
  ['t_yesterday', '昨日总收益'],
  ['t_total', '累计总收益'],
];
const COUNTS = [
  ['t_totalCarCount', '已有分红神'],
  ['t_todayCarOut', '今日新增'],
  ['t_todayWillOut', '今日未出'],
];

/** Returns a row of numbers, each above its name. */
function figureRow(figures: string[][], zero: string, y: number, color: string) {
  const width = CONTENT.width / figures.length;
  // Each figure yields two entries, the number and its label. `flatMap` joins them into one flat
  // list, as `Object.fromEntries` needs it.
  const cells = figures.flatMap(([name, words], index) => {
    // Adding 0.5 gives the middle of a column: three figures are centred at 1/6, 1/2 and 5/6 of
    // the width. Taking off 20 keeps the texts of neighbours apart.
    const column = { center: CONTENT.left + (index + 0.5) * width, width: width - 20 };
    return [
      [name, price(zero, { ...column, y, size: 30, color })],
      [`${name}Label`, note(words, { ...column, y: y + 31, size: 20 })],
    ];
  });
  return Object.fromEntries(cells);
}

/**
 * Shared by the bar, the text on it and the emblem, whose centre sits on the bar's right end.
 */
const PROGRESS = { left: 216, right: 640, y: 912 };
/**
 * 216 high: two rows of 96 with a gap of 6 take 198, and further ones need scrolling.
 */
const OWNERS = { top: 1006, bottom: 1222 };

/** Shown while the list is empty. It is wide, because the list isn't high enough for the usual `emptyState`. */
const nobodyToday = piece(
  {
    width: 560,
    height: 170,
    children: {
      plinth: picture('plinth', { left: 0, size: 170 }),
      emblem: picture('dividend-head', { center: 85, y: 76, size: 96, alpha: 0.85 }),
      line: title('今天还没有人获得', { left: 190, y: 62 }),
      hint: detail('有道友请到分红神，就会出现在这里', { left: 190, y: 102 }),
    },
  },
  { y: (OWNERS.top + OWNERS.bottom) / 2 },
);

/**
 * The order sets the depth: the clouds cover the lower part of the god, and the plaque, from 562
 * to 686, overlaps the frame that starts at 632. `nobodyToday` lies over the middle of the list
 * and has no `on`, so the code that fills the list must also show or hide it. The rows need `use`
 * set to `today`.
 */
export const winShareBonusDetails = component('winShareBonusDetails', {
  move: 0.45,
  children: {
    ...festiveLight(330),
    god: drifting('dividend-god', { size: 700, y: 352 }),
    clouds: picture('wufu-clouds', { y: 622 }),
    heading: ribbon('分红神', { top: 22, height: 92 }),
    frame: picture('frame', { width: 680, top: 632, bottom: 1256 }),
    plaque: picture('panel-ink', { width: 500, top: 562, height: 124 }),
    lead: ink('每位分红神昨日分得', { y: 592, width: 460, color: COLOR.pale }),
    t_yesterday2: digits('0.00元', { y: 642, size: 60, width: 460, height: 76 }),
    card: paper('plain', { ...CONTENT, ...FIGURES }),
    ...figureRow(INCOMES, '0元', FIGURES.top + 28, COLOR.money),
    rule: shape({ color: '#f0d9ae', width: 576, height: 2, y: FIGURES.top + 81 }),
    ...figureRow(COUNTS, '0', FIGURES.top + 106, COLOR.done),
    progressTitle: sectionTitle('我的进度', { y: PROGRESS.y }),
    pb_redcar: put('ProgressBarInCenter', PROGRESS),
    txt_progress: bar('0.00%', { ...PROGRESS, align: 'center' }),
    goal: picture('dividend-head', { center: PROGRESS.right, y: PROGRESS.y, size: 64 }),
    ownersTitle: sectionTitle('今日获得分红神', { y: OWNERS.top - 32 }),
    field: listWell(OWNERS),
    list_player: scrollList('rankrender', { ...OWNERS, gapY: 6 }),
    empty: nobodyToday,
    btn_progressStatement: entrance('icon-chart-increasing', '如何提升', { center: 64, y: 216, size: 96 }),
    btn_GameStrategy: entrance('icon-open-book', '游戏攻略', { center: 656, y: 216, size: 96 }),
    btn_statement: tool('?', '', STAGE_HELP),
    btn_back: cross(STAGE_CORNER),
  },
});

export const winShareProgressStatement = rulesPage('winShareProgressStatement', '分红进度', [
  ['每日登录', '每天首次登录都会增加分红神进度。', 'icon-spiral-calendar'],
  ['提升修为', '每提升一级修为，进度都会增加。', 'icon-chart-increasing'],
  ['请到分红神', '进度越高涨得越慢，最多到99.9%，目前还不能靠它获得分红神。', 'dividend-head'],
]);

/**
 * The formula ties three numbers of `winShareBonusDetails` together: `t_yesterday` divided by
 * `t_totalCarCount` gives `t_yesterday2`. With 100 yuan and 50 owners, each gets 2.
 */
export const winIncomeStatement = rulesPage('winIncomeStatement', '收益说明', [
  ['收益来源', '每天的部分广告收益，平分给所有分红神。', 'packets'],
  ['如何计算', '每位分红神的收益 = 昨日总收益 ÷ 已有分红神的数量。', 'ingot'],
  ['关于分红神', '目前无法获得。冲击50级会花掉仙玉，也不会成功。', 'dividend-head'],
  ['每日更新', '收益每天更新一次，随平台的实际收益浮动。', 'icon-alarm-clock'],
]);
