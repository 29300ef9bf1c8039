import { isRecord } from '../../../com/index.ts';
import { readReply } from '../netvo/reply.ts';
import { nameOf } from './nameOf.ts';
import { numberOf } from './numberOf.ts';

interface DividendOwner {
  name: string;
  num: number;
  /** An unchecked value from the reply. Use `builtInPortraitPath` to get the picture's path. */
  icon: unknown;
}

/** The backend's report about dividend gods, which earn money for their owners every day. All incomes are in yuan. */
export interface RedTowerRank {
  UnitIncome?: number;
  YesterdayIncome?: number;
  TotalIncome?: number;
  // How many dividend gods were won today, how many in total, and how many can still be won today.
  TodayRedCar?: number;
  TotalRedCar?: number;
  TotalNoRedCar?: number;
  /** The players who have won a dividend god today. */
  todayList: DividendOwner[];
  rankList: (DividendOwner & { level: number; income: number })[];
}

/** Returns undefined if the backend has replied with an error or without any data. */
export function readRedTowerRank(text: string): RedTowerRank | undefined {
  const reply = readReply(text);
  if (!reply || reply.error) return undefined;
  const report = {
    UnitIncome: numberOf(reply.UnitIncome),
    YesterdayIncome: numberOf(reply.YesterdayIncome),
    TotalIncome: numberOf(reply.TotalIncome),
    TodayRedCar: numberOf(reply.TodayRedCar),
    TotalRedCar: numberOf(reply.TotalRedCar),
    TotalNoRedCar: numberOf(reply.TotalNoRedCar),
    todayList: recordsIn(reply.todayList).map(readOwner),
    rankList: recordsIn(reply.rankList).map(owner => ({
      ...readOwner(owner),
      level: numberOf(owner.level) ?? 0,
      income: numberOf(owner.income) ?? 0,
    })),
  };
  return Object.values(report).some(hasContent) ? report : undefined;
}

const hasContent = (field: unknown) => (Array.isArray(field) ? field.length > 0 : field !== undefined);
const recordsIn = (list: unknown) => (Array.isArray(list) ? list.filter(isRecord) : []);

function readOwner({ name, num, icon }: Record<string, unknown>): DividendOwner {
  return { name: nameOf(name), num: numberOf(num) ?? 0, icon };
}
