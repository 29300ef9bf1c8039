import { GameDef } from '../../../def/GameDef.ts';
import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import { conditionText } from './conditionText.ts';
import { statusOfTier } from './withdrawalStatus.ts';

/** The content of the lobby's cash-out button. */
export interface CashOutEntry {
  money: string;
  /** The first missing condition, as markup. If there are others, only their number follows. Empty if nothing is missing. */
  des: string;
  enable: boolean;
}

const marked = (words: string) => `${GameDef.COLOR_LABEL}${words}</font>`;

/**
 * Returns what the lobby's cash-out button shows for a tier. If the backend offers to double the tier's sum, the button shows
 * the double sum, even when the player can already withdraw the single sum.
 */
export function cashOutButtonContent(row: CashOutRow): CashOutEntry {
  const status = statusOfTier(row);
  if (!status) return { money: row.moneyDes, des: '', enable: true };
  const isForDouble = status.missingForDouble.length > 0;
  const [next, ...others] = isForDouble ? status.missingForDouble : status.missing;
  const money = `${status.yuan * (isForDouble ? 2 : 1)}元`;
  if (!next) return { money, des: '', enable: true };
  const ending = isForDouble ? '可双倍提现' : '可立即提现';
  const des = conditionText(next, marked) + (others.length > 0 ? `，另有${others.length}项条件` : ending);
  return { money, des, enable: false };
}
