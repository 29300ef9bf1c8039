import { expect, test } from 'vitest';
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import { earningsOf, outdoes } from './lineage.ts';

interface Outline {
  /** When the starts a and b last uploaded it. */
  uploads?: { a: number; b?: number };
  /** Coins earned since the last of these. */
  earned?: number;
  level?: number;
  coins?: number;
  yuan?: number;
  /** The version that its upload has noted. */
  noted?: number;
}

function recordOf({ uploads, earned = 0, level = 5, coins = 0, yuan = 0, noted }: Outline): GameDataVO {
  const record = {
    lastUploads: uploads,
    upload: noted && { version: noted, time: 1 },
    level,
    currency: { Coin: coins, RedBag: yuan, RedBaged: 0 },
    redBagSpent: 0,
    owed: [],
    cashPrizes: [],
    openDraws: [],
    wifes: [],
  } as unknown as GameDataVO;
  if (uploads) record.uploaded = earningsOf(record);
  record.currency.Coin += earned;
  return record;
}

/** This phone has given version 3. */
const [GIVEN, NEWER] = [3, 4];

const OLD = { a: 1 };
const GROWN = { a: 1, b: 2 };
const PARTED = { a: 3 };

test.each<[string, Outline, Outline, number, boolean]>([
  ['an earlier state of it', { uploads: OLD, coins: 9, noted: 4 }, { uploads: GROWN }, NEWER, false],
  ['one from support', { uploads: OLD, noted: 1 }, { uploads: GROWN, level: 6, earned: 9 }, NEWER, true],
  ['one from support, by an earlier release', { uploads: OLD }, { uploads: GROWN, level: 6 }, NEWER, true],
  ['one that has grown out of it', { uploads: GROWN, noted: 4 }, { uploads: OLD, coins: 9 }, NEWER, true],
  ['the same, with earnings here', { uploads: GROWN, noted: 4 }, { uploads: OLD, earned: 9 }, NEWER, true],
  ['a parted one with more levels', { uploads: GROWN, level: 6 }, { uploads: PARTED, yuan: 9 }, GIVEN, true],
  ['a parted one with less money', { uploads: GROWN, coins: 9 }, { uploads: PARTED, yuan: 1 }, NEWER, false],
  ['a parted one with more coins', { uploads: GROWN, coins: 9 }, { uploads: PARTED }, GIVEN, true],
  ['a parted one with fewer coins', { uploads: GROWN }, { uploads: PARTED, coins: 9 }, NEWER, false],
  ['a newer one than that of an early release', { uploads: OLD }, { coins: 9 }, NEWER, true],
  ['a known one, where that has spent coins', { uploads: OLD, coins: 9 }, {}, GIVEN, false],
])('%s: %j against %j', (_, copy, own, version, givesWay) => {
  expect(outdoes(recordOf(copy), recordOf(own), GIVEN, version)).toBe(givesWay);
});
