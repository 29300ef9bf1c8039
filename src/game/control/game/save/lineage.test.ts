import { expect, test } from 'vitest';
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import { earningsOf, shouldReplaceRecord } from './lineage.ts';

/** The values in which the save records of this test differ. */
interface Outline {
  /** The time of the last upload in each run of the game. The two runs are called `a` and `b`. */
  uploads?: { a: number; b?: number };
  /** How many coins the player has earned since the last upload. */
  earned?: number;
  level?: number;
  coins?: number;
  yuan?: number;
  /**
   * The version number that the phone has written into the record at its upload. Records from earlier releases of the game lack
   * this number.
   */
  uploadVersion?: number;
}

function recordOf({
  uploads,
  earned = 0,
  level = 5,
  coins = 0,
  yuan = 0,
  uploadVersion,
}: Outline): GameDataVO {
  const record = {
    lastUploads: uploads,
    upload: uploadVersion && { version: uploadVersion, time: 1 },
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

/** Version numbers of the server's copy: the last one that this phone has uploaded, and a newer one from elsewhere. */
const [GIVEN, NEWER] = [3, 4];

/** The `uploads` of a record that only run `a` of the game has uploaded. */
const OLD = { a: 1 };
/** Run `b` has continued the record `OLD`. */
const GROWN = { a: 1, b: 2 };
/** Run `a` has continued the record `OLD`, too. So `GROWN` and `PARTED` lack each other's progress. */
const PARTED = { a: 3 };

// Columns: title, server's copy, phone's record, version of the copy, and whether the copy replaces the record.
test.each<[string, Outline, Outline, number, boolean]>([
  [
    'an older copy is ignored',
    { uploads: OLD, coins: 9, uploadVersion: 4 },
    { uploads: GROWN },
    NEWER,
    false,
  ],
  [
    'a copy from support is taken',
    { uploads: OLD, uploadVersion: 1 },
    { uploads: GROWN, level: 6, earned: 9 },
    NEWER,
    true,
  ],
  [
    'a copy from support is taken, even if an earlier release has uploaded it',
    { uploads: OLD },
    { uploads: GROWN, level: 6 },
    NEWER,
    true,
  ],
  [
    'a copy that continues the record is taken',
    { uploads: GROWN, uploadVersion: 4 },
    { uploads: OLD, coins: 9 },
    NEWER,
    true,
  ],
  [
    'a copy that continues the record is taken, even if the phone has new earnings',
    { uploads: GROWN, uploadVersion: 4 },
    { uploads: OLD, earned: 9 },
    NEWER,
    true,
  ],
  [
    'a diverged copy with a higher level is taken',
    { uploads: GROWN, level: 6 },
    { uploads: PARTED, yuan: 9 },
    GIVEN,
    true,
  ],
  [
    'a diverged copy with less money is ignored',
    { uploads: GROWN, coins: 9 },
    { uploads: PARTED, yuan: 1 },
    NEWER,
    false,
  ],
  [
    'a diverged copy with more coins is taken',
    { uploads: GROWN, coins: 9 },
    { uploads: PARTED },
    GIVEN,
    true,
  ],
  [
    'a diverged copy with fewer coins is ignored',
    { uploads: GROWN },
    { uploads: PARTED, coins: 9 },
    NEWER,
    false,
  ],
  ['a newer copy replaces the record of an early release', { uploads: OLD }, { coins: 9 }, NEWER, true],
  [
    "the phone's own upload doesn't replace the record of an early release, even with more coins",
    { uploads: OLD, coins: 9 },
    {},
    GIVEN,
    false,
  ],
])(
  "the server's copy replaces the phone's save record only if the copy is newer or shows more progress: %s",
  (_, copy, own, version, givesWay) => {
    expect(shouldReplaceRecord(recordOf(copy), recordOf(own), GIVEN, version)).toBe(givesWay);
  },
);
