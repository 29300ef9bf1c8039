import {
  COLOR,
  CONTENT,
  component,
  cross,
  emptyState,
  iconTile,
  LIST_TOP,
  note,
  paper,
  price,
  scrollList,
  title,
  WINDOW_CORNER,
} from '../../kit.ts';
import { recordPage, recordRows } from '../common/recordPage.ts';

const ROW = { width: CONTENT.width, height: 108 };
const WORDS = { left: 108, width: 300 };
/** Moves a text up in the records of withdrawals, because they have a third line. */
const inThree = (y: number) => ({ isCash: { withdrawal: { y } } });

/**
 * A row in a list of records. By default, it shows a payment to the player. In a list that contains only such payments, the
 * game sets just the time and the amount.
 */
export const redBagDetailsItem = component('redBagDetailsItem', {
  ...ROW,
  controllers: { state: ['out', 'in'], isCash: ['other', 'withdrawal'] },
  page: { state: 'in' },
  children: {
    face: paper(),
    tile: iconTile('redBag', { left: 14, size: 78, when: { state: { out: { alpha: 0.55 } } } }),
    txt_type: title('提现到微信', { ...WORDS, y: 37, when: inThree(26) }),
    txt_time: note({ ...WORDS, y: 73, when: inThree(57) }),
    t_desc: note({ left: WORDS.left, width: 496, y: 84, color: COLOR.done, on: { isCash: 'withdrawal' } }),
    txt_money: price({
      right: 604,
      width: 196,
      size: 32,
      y: 54,
      when: { state: { out: { color: COLOR.title } }, ...inThree(42) },
    }),
  },
});

/** The panel for the game's class `RecordList`. `hint` explains how records get into the list. */
export function recordsPanel(heading: string, hint: string, close = 'btn_back') {
  const middle = { move: 0.5 };
  const band = { heading, figure: 'attendant', lead: '每一笔都记着呢', hint };
  return {
    children: {
      ...recordPage(band),
      list: scrollList('redBagDetailsItem', { ...recordRows(), virtual: true }),
      empty: emptyState('redBag', '', '有了第一笔，就会记在这里', { top: 540, ...middle }),
      txt_nodata: title('暂无记录', { y: 745, ...middle }),
      [close]: cross({ ...WINDOW_CORNER, ...LIST_TOP }),
    },
  };
}

export const winRedBagDetails = component(
  'winRedBagDetails',
  recordsPanel('红包明细', '升级、签到、做任务都能领到红包', 'btn_close'),
);

export const winRedCashListCommon = component('winRedCashListCommon', {
  alias: 'WinRedCashListCommon',
  ...recordsPanel('提现记录', '红包攒满0.3元，就能提现到微信'),
});
