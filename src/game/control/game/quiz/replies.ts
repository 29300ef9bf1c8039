// Reads the backend's replies for the quiz, and replaces invalid values.

import { isRecord } from '../../../../com/index.ts';
import { nameOf } from '../../../model/datavo/nameOf.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import type { Reply } from '../../../model/netvo/reply.ts';

export interface JudgeServerMessage {
  /** The ids of the current game's idioms, in the order in which they are asked. */
  wordList: number[];
  /** The player's rank in the current season, and the prize for this rank in yuan. Both are 0 without a rank. */
  currOrder: number;
  currRewardValue: number;
  /** The player's prize in the last finished season, in yuan. `rewardIsGet` is 1 if it was already withdrawn. */
  rewardValue: number;
  rewardIsGet: number;
  WorthyMoney: number;
  WorthyDrawState: number;
}

export interface Score {
  rightCount: number;
  /** In seconds. */
  useTime: number;
}

export interface Contestant extends Score {
  name: string;
}

export interface Ranking {
  entries: Contestant[];
  /** The player's own result. `usort` is their rank, or 0 if they have none. */
  own: Score & { usort: number };
}

const toList = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
const toRecord = (value: unknown): Reply => (isRecord(value) ? value : {});
const toCount = (value: unknown) => Math.max(numberOf(value) ?? 0, 0);
const toScore = ({ rightCount, useTime }: Reply) => ({
  rightCount: toCount(rightCount),
  useTime: toCount(useTime),
});

const EMPTY_MESSAGE = { wordList: [] as number[], currOrder: 0, currRewardValue: 0, WorthyMoney: 0 };

/**
 * Fills in missing fields from `known`. Only a missing `rewardValue`, `rewardIsGet` or `WorthyDrawState` is reset, because it
 * means that there is nothing to withdraw.
 */
export function messageOf(reply: Reply, known = EMPTY_MESSAGE): JudgeServerMessage {
  const { wordList, currOrder, currRewardValue, WorthyMoney } = { ...known, ...reply };
  return {
    wordList: toList(wordList).flatMap(id => numberOf(id) ?? []),
    currOrder: Math.floor(toCount(currOrder)),
    currRewardValue: toCount(currRewardValue),
    rewardValue: toCount(reply.rewardValue),
    rewardIsGet: toCount(reply.rewardIsGet),
    WorthyMoney: toCount(WorthyMoney),
    WorthyDrawState: numberOf(reply.WorthyDrawState) ?? -1,
  };
}

export function rankingOf(list: unknown, own: unknown): Ranking {
  const entries = toList(list)
    .map(toRecord)
    .map(entry => ({ name: nameOf(entry.nickName), ...toScore(entry) }));
  const usort = toCount(toRecord(own).usort);
  return { entries, own: { usort, ...toScore(usort ? toRecord(own) : {}) } };
}
