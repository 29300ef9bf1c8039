import type { Controller, Loader } from '../../../../ui/index.ts';

export enum RankIcon {
  one = 'ui://game/1',
  two = 'ui://game/2',
  three = 'ui://game/3',
}

export enum GiftType {
  redbag = 'ui://game/redBag',
  dollar = 'ui://game/dollar',
}

/** A row made with `tableRow` in `resources/ui/components/common/ranking.ts`. */
export interface TableRow {
  /** The background of the row. */
  paper: Controller<'gold' | 'silver' | 'bronze' | 'odd' | 'even' | 'own'>;
  c2: Controller;
  rankicon: Loader;
}

const MEDALS = [RankIcon.one, RankIcon.two, RankIcon.three];
export const HAT_MEDALS = [0, 1, 2].map(index => `ui://game/rankhat_${index}`);

/** Shows a medal if there is one for this place. The best place is 1. */
export function showRank(row: TableRow, place: number, medals: readonly string[] = MEDALS): void {
  const medal = medals[place - 1];
  row.c2.selectedIndex = medal ? 0 : 1;
  row.rankicon.url = medal;
  if (row.paper.selectedPage === 'own') return;
  row.paper.selectedIndex = medal ? place - 1 : MEDALS.length + ((place + 1) % 2);
}
