/*
 * Looks up the prize for a place in a ranking, and lists all prizes with the ranks they cover.
 * Both the list here and the ranking rows draw through `showPrize`, so a prize looks alike in
 * each.
 */
import type { Component, Controller, List, TextField } from '../../../../ui/index.ts';
import type { RankPrize } from '../../../model/confvo/activityRows.ts';
import { showRank, type TableRow } from './RankIcon.ts';

export interface PrizeCell {
  /** 0 shows yuan, 1 shows coins. */
  c3: Controller;
  money: TextField;
}

type PrizeRow = Component & TableRow & PrizeCell & { c1: Controller; ranknum: TextField };

type Prize = Pick<RankPrize, 'type' | 'num'>;

const CASH_PRIZE_TYPE = 2;

const isCash = (prize: Prize): boolean => prize.type === CASH_PRIZE_TYPE;

export function showPrize(cell: PrizeCell, prize: Prize | undefined, unit = '元'): void {
  // Without a prize this also picks page 0, beside the dashes.
  cell.c3.selectedIndex = prize && !isCash(prize) ? 1 : 0;
  cell.money.text = prize ? `${prize.num}${isCash(prize) ? unit : ''}` : '---';
}

export class PrizeTable {
  constructor(private readonly _prizes: readonly RankPrize[] = []) {}

  /**
   * Both ends count: rank [4, 10] covers places 4 and 10. The first match wins; a place outside
   * all ranges gives undefined, which `showPrize` accepts.
   */
  prizeOf(place: number): RankPrize | undefined {
    return this._prizes.find(({ rank: [first, last] }) => first <= place && place <= last);
  }

  /** Shows one row for each prize. The first three rows get medals, even if a prize covers several ranks. */
  showIn<Row extends PrizeRow>(list: List<Row>): void {
    list.itemRenderer = (index, row) => {
      const [first, last] = this._prizes[index].rank;
      row.c1.selectedIndex = index % 2;
      row.ranknum.text = first === last ? first : `${first}-${last}`;
      showRank(row, index + 1);
      showPrize(row, this._prizes[index]);
    };
    list.numItems = this._prizes.length;
  }
}
