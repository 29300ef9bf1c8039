import { isRecord, parseRecord } from '../../../com/index.ts';

export interface DividendOwner {
  name: string;
  num: number;
  /** Unchecked: test it before it becomes part of a path. */
  icon: unknown;
}

/** The backend's report on the dividends. Incomes are in yuan, the three counts are of dividend gods. */
export interface RedTowerRank {
  UnitIncome?: number;
  YesterdayIncome?: number;
  TotalIncome?: number;
  TodayRedCar?: number;
  TotalRedCar?: number;
  TotalNoRedCar?: number;
  /** Today's new owners. */
  todayList: DividendOwner[];
  rankList: (DividendOwner & { level: number; income: number })[];
}

/** Undefined when the text is no JSON record. */
export function readRedTowerRank(text: string): RedTowerRank | undefined {
  const reply = parseRecord(text);
  if (!reply) return undefined;
  for (const name of ['todayList', 'rankList']) {
    const owners = reply[name];
    reply[name] = Array.isArray(owners) ? owners.filter(isRecord) : [];
  }
  return reply as unknown as RedTowerRank;
}
