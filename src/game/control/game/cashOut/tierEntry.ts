import { GameDef } from '../../../def/GameDef.ts';
import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import { conditionText } from './conditionText.ts';
import { standingIn, unmet } from './standing.ts';

/** What the lobby's cash-out button says. */
export interface CashOutEntry {
  money: string;
  /** The first condition that is not met, as markup; empty when all are. */
  des: string;
  enable: boolean;
}

const marked = (words: string) => `${GameDef.COLOR_LABEL}${words}</font>`;

/** A double on offer is advertised before the single amount, even when that is ready. */
export function tierEntry(row: CashOutRow): CashOutEntry {
  const standing = standingIn(row);
  if (!standing) return { money: row.moneyDes, des: '', enable: true };
  const [forDouble] = unmet(standing.doubled);
  const next = forDouble ?? standing.missing[0];
  const money = `${standing.yuan * (forDouble ? 2 : 1)}元`;
  if (!next) return { money, des: '', enable: true };
  return {
    money,
    des: `${conditionText(next, marked)}可${forDouble ? '双倍' : '立即'}提现`,
    enable: false,
  };
}
