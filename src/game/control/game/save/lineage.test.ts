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

test.each<[string, { copy: Outline; phone: Outline; version?: number; isTaken: boolean }]>([
  [
    'an older copy is ignored',
    { copy: { uploads: OLD, coins: 9, uploadVersion: 4 }, phone: { uploads: GROWN }, isTaken: false },
  ],
  [
    'a copy from support is taken',
    {
      copy: { uploads: OLD, uploadVersion: 1 },
      phone: { uploads: GROWN, level: 6, earned: 9 },
      isTaken: true,
    },
  ],
  [
    'a copy from support is taken, even if an earlier release has uploaded it',
    { copy: { uploads: OLD }, phone: { uploads: GROWN, level: 6 }, isTaken: true },
  ],
  [
    'a copy that continues the record is taken',
    { copy: { uploads: GROWN, uploadVersion: 4 }, phone: { uploads: OLD, coins: 9 }, isTaken: true },
  ],
  [
    'a copy that continues the record is taken, even if the phone has new earnings',
    { copy: { uploads: GROWN, uploadVersion: 4 }, phone: { uploads: OLD, earned: 9 }, isTaken: true },
  ],
  [
    'a diverged copy with a higher level is taken',
    {
      copy: { uploads: GROWN, level: 6 },
      phone: { uploads: PARTED, yuan: 9 },
      version: GIVEN,
      isTaken: true,
    },
  ],
  [
    'a diverged copy with less money is ignored',
    { copy: { uploads: GROWN, coins: 9 }, phone: { uploads: PARTED, yuan: 1 }, isTaken: false },
  ],
  [
    'a diverged copy with more coins is taken',
    { copy: { uploads: GROWN, coins: 9 }, phone: { uploads: PARTED }, version: GIVEN, isTaken: true },
  ],
  [
    'a diverged copy with fewer coins is ignored',
    { copy: { uploads: GROWN }, phone: { uploads: PARTED, coins: 9 }, isTaken: false },
  ],
  [
    'a newer copy replaces the record of an early release',
    { copy: { uploads: OLD }, phone: { coins: 9 }, isTaken: true },
  ],
  [
    "the phone's own upload doesn't replace the record of an early release, even with more coins",
    { copy: { uploads: OLD, coins: 9 }, phone: {}, version: GIVEN, isTaken: false },
  ],
])(
  "the server's copy replaces the phone's save record only if the copy is newer or shows more progress: %s",
  (_, { copy, phone, version = NEWER, isTaken }) => {
    expect(shouldReplaceRecord(recordOf(copy), recordOf(phone), GIVEN, version)).toBe(isTaken);
  },
);
