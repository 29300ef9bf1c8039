import { isRecord, parseJson, qj_common, trace } from '../../../../com/index.ts';
import { nameOf } from '../../../model/datavo/nameOf.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSGetActiveRankNetVO } from '../../../model/netvo/activities.ts';
import { readReply } from '../../../model/netvo/reply.ts';
import { NetMgr } from '../../NetMgr.ts';
import { record, upload } from '../save/access.ts';

/** Cash or coins of the last ranking. Cash that was taken may be named again in a later period. */
export function isLastRewardTaken(): boolean {
  const { lastActiveGet, lastActiveKey, drawnRankings } = record();
  return lastActiveGet || drawnRankings.includes(lastActiveKey);
}

/** Marks the coins that the player got for the last ranking as taken. */
export function markConsolationTaken(): void {
  record().lastActiveGet = true;
  upload();
}

export interface Collector {
  openId: string;
  name: string;
  gods: number;
}

/** What a player without a cash prize gets when a period is over. */
export const CONSOLATION_COINS = 20_000;

const REFUSAL_LOGS = { current: '读取世界排行出错 =====>', last: '读取上一轮世界排行出错 =====>' };

/** Only a reply that says yes is `received`: with its ranking, best first, if it holds one. A refusal is not `isLost`. */
export function requestRanking(
  period: 'current' | 'last',
  received: (ranking?: Collector[]) => void,
  failed?: (isLost: boolean) => void,
): void {
  const key = period === 'current' ? record().activeRankKey : record().lastActiveKey;
  const onReply = (text: string) => {
    const reply = readReply(text);
    if (reply?.error === 0) return received(readRanking(reply.list));
    trace(REFUSAL_LOGS[period], text);
    failed?.(!reply);
  };
  NetMgr.Inst.sendMsg(CSGetActiveRankNetVO.creat(key), null, onReply, () => failed?.(true));
}

/** From 1; 0 for a player who is not in it. */
export function ownPlace(ranking: readonly Collector[]): number {
  // A visitor who has just bound his messenger account has two.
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
