import { isRecord, parseJson, qj_common, trace } from '../../../../com/index.ts';
import { nameOf } from '../../../model/datavo/nameOf.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSGetActiveRankNetVO } from '../../../model/netvo/activities.ts';
import { readReply } from '../../../model/netvo/reply.ts';
import { NetMgr } from '../../NetMgr.ts';
import { record, upload } from '../save/access.ts';
import { PeriodData } from '../shared/PeriodData.ts';

/**
 * Whether the player has taken the cash or coins for the previous ranking. Also checks the list of paid rankings, because the
 * backend can offer old cash again later.
 */
export function isLastRewardTaken(): boolean {
  const { lastActiveGet, lastActiveKey, drawnRankings } = record();
  return lastActiveGet || drawnRankings.includes(lastActiveKey);
}

/** Saves that the player has received the coins for the previous ranking. */
export function markConsolationTaken(): void {
  record().lastActiveGet = true;
  upload();
}

export interface Collector {
  openId: string;
  name: string;
  gods: number;
}

/** How many coins a player without a cash prize gets when a ranking ends. */
export const CONSOLATION_COINS = 20_000;

type RankedPeriod = 'current' | 'last';

const REFUSAL_LOGS = { current: '读取世界排行出错 =====>', last: '读取上一轮世界排行出错 =====>' };

/** Returns the key by which the backend knows the current or previous ranking. Each period has its own. */
const keyOf = (period: RankedPeriod): string =>
  period === 'current' ? record().activeRankKey : record().lastActiveKey;

/**
 * Fetches the current or previous ranking. `received` gets the players with the best one first, or undefined if the reply
 * contains no ranking. `failed` runs if the backend refuses or no readable reply comes. In the second case, `isLost` is true.
 */
export function requestRanking(
  period: RankedPeriod,
  received: (ranking?: Collector[]) => void,
  failed?: (isLost: boolean) => void,
): void {
  const onReply = (text: string) => {
    const reply = readReply(text);
    if (reply?.error === 0) return received(readRanking(reply.list));
    trace(REFUSAL_LOGS[period], text);
    failed?.(!reply);
  };
  NetMgr.Inst.sendMsg(CSGetActiveRankNetVO.creat(keyOf(period)), null, onReply, () => failed?.(true));
}

/** Returns the current or previous ranking, with the best player first. `show` runs after each answer of the backend. */
export const rankingOfPeriod = (period: RankedPeriod, show: () => void): PeriodData<Collector[]> =>
  new PeriodData<Collector[]>({
    period: () => keyOf(period),
    // The backend can refuse the ranking of a period in which nobody played. So a refusal counts as an answer.
    fetch: answered => requestRanking(period, answered, isLost => isLost || answered()),
    none: [],
    show,
  });

/** Returns the player's rank, starting with 1. Returns 0 if the player isn't in the ranking. */
export function ownPlace(ranking: readonly Collector[]): number {
  // A visitor who has just bound a messenger account has two ids. The ranking can contain either of them.
  const own = [qj_common.platform.userInfo?.openid, qj_common.tovik.openid];
  return ranking.findIndex(({ openId }) => own.includes(openId)) + 1;
}

function readRanking(list: unknown): Collector[] | undefined {
  const entries = typeof list === 'string' ? parseJson(list) : undefined;
  if (!Array.isArray(entries)) return undefined;
  return entries.filter(isRecord).map(({ openId, show, dataValue }) => ({
    openId: String(openId),
    name: nameOf(show),
    gods: numberOf(dataValue) ?? 0,
  }));
}
