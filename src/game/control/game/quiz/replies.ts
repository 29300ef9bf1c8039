// What the backend says of the quiz, checked once.

import { isRecord } from '../../../../com/index.ts';
import { nameOf } from '../../../model/datavo/nameOf.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import type { Reply } from '../../../model/netvo/reply.ts';

export interface JudgeServerMessage {
  /** The ids of the current game's idioms, in the order in which they are asked. */
  wordList: number[];
  /** The player's place in the running season, and the yuan that it would win; 0 for none. */
  currOrder: number;
  currRewardValue: number;
  /** The yuan won in the last settled season, and 1 when they have been claimed. */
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
  /** `usort` is the player's place, or 0. */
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

/** What a reply leaves out of the game and its places stays as it was. A prize or a full packet has to be named each time. */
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
