import type { Component, Controller, List, TextField, UIObject } from '../../../../ui/index.ts';
import { ownName } from '../../../control/game/payout/binding.ts';
import type { WindowPart } from '../WindowBase.ts';
import { Pager, type PagerControls, Pages } from './Pager.ts';
import { type PrizeCell, type PrizeTable, showPrize } from './PrizeTable.ts';
import { shortName } from './players.ts';
import { showRank, type TableRow } from './RankIcon.ts';

export type Period = 'current' | 'last';

type RankRow = Component & TableRow & PrizeCell & { c1: Controller; rank: TextField; playername: TextField };

/** A panel made with `rankingPanel` in `resources/ui/components/common/ranking.ts`. */
interface RankingPane<Row extends RankRow> extends PagerControls {
  c1: Controller;
  list: List<Row>;
  last_list: List<Row>;
  myself: Row;
  last_myself: Row;
  rank_left: UIObject & { c1: Controller };
  rank_right: UIObject & { c1: Controller };
}

const ROWS_PER_PAGE = 10;

/** A ranking with a tab for this period and one for the last, and the player's own row below. Opens with this period. */
export class RankBoard<Entry extends { name: string }, Row extends RankRow> implements WindowPart {
  private readonly _rankings = {
    current: new Pages<Entry>(ROWS_PER_PAGE),
    last: new Pages<Entry>(ROWS_PER_PAGE),
  };
  private readonly _pager: Pager<Entry, Row>;
  private _period: Period = 'current';

  /** The board itself fills in rank, name and prize. `fillScore` fills in the columns that only this ranking has. */
  constructor(
    private readonly _pane: RankingPane<Row>,
    private readonly _prizes: PrizeTable,
    fillScore: (row: Row, entry: Entry) => void,
  ) {
    this._pager = new Pager<Entry, Row>(_pane, (row, entry, place) => {
      row.c1.selectedIndex = (place + 1) % 2;
      row.playername.text = shortName(entry.name);
      row.rank.text = place;
      showRank(row, place);
      showPrize(row, _prizes.prizeOf(place));
      fillScore(row, entry);
    });
    _pane.rank_left.onClick(() => this._selectPeriod('current'));
    _pane.rank_right.onClick(() => this._selectPeriod('last'));
    this.showOwnRank('current');
    this.showOwnRank('last');
  }

  onShow(): void {
    this._selectPeriod('current');
  }

  /** The entries must be sorted by rank. Pass undefined while they aren't known. */
  setEntries(period: Period, entries: readonly Entry[] | undefined): void {
    this._rankings[period].entries = entries;
    this._selectPeriod(this._period);
  }

  /**
   * Shows the player's rank, or that they have none if `place` is 0 or less. Without a `place`, shows that the rank isn't known
   * yet. Returns the row, so that the caller can fill in the score.
   */
  showOwnRank(period: Period, place?: number): Row {
    const row = period === 'current' ? this._pane.myself : this._pane.last_myself;
    row.playername.text = ownName('未绑定');
    if (place === undefined) row.rank.text = '…';
    else row.rank.text = place > 0 ? place : '未上榜';
    showRank(row, place ?? 0);
    showPrize(row, this._prizes.prizeOf(place ?? 0), '');
    return row;
  }

  private _selectPeriod(period: Period): void {
    const { c1, rank_left, rank_right, list, last_list } = this._pane;
    const isCurrent = period === 'current';
    this._period = period;
    c1.selectedIndex = isCurrent ? 0 : 1;
    rank_left.c1.selectedIndex = isCurrent ? 0 : 1;
    rank_right.c1.selectedIndex = isCurrent ? 3 : 2;
    this._pager.show(this._rankings[period], isCurrent ? list : last_list);
  }
}
