import { expect, test } from 'vitest';
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import { earningsOf, outdoes } from './lineage.ts';

interface Outline {
  /** When the phones a and b last uploaded it. */
  uploads?: { a: number; b?: number };
  /** Coins and yuan earned since the last of these. */
  earned?: number;
  won?: number;
  level?: number;
  coins?: number;
  yuan?: number;
  paid?: number;
}

function recordOf({
  uploads,
  earned = 0,
  won = 0,
  level = 5,
  coins = 0,
  yuan = 0,
  paid = 0,
}: Outline): GameDataVO {
  const record = {
    lastUploads: uploads,
    level,
    currency: { Coin: coins, RedBag: yuan, RedBaged: paid },
    redBagSpent: 0,
    owed: [],
    wifes: [],
    fiveBlessCar: 0,
    fiveBlessCarPart: {},
  } as unknown as GameDataVO;
  record.uploaded = earningsOf(record);
  record.currency.Coin += earned;
  record.currency.RedBag += won;
  return record;
}

const KNOWN = false;
const NEWER = true;

const OLD = { a: 1 };
const GROWN = { a: 1, b: 2 };
const PARTED = { a: 3 };

test.each<[string, Outline, Outline, boolean, boolean]>([
  ['an earlier state of the own record', { uploads: OLD, coins: 9 }, { uploads: GROWN }, KNOWN, false],
  ['one that support has put back', { uploads: OLD }, { uploads: GROWN, level: 6, earned: 9 }, NEWER, true],
  ['one that has grown out of the own record', { uploads: GROWN }, { uploads: OLD, coins: 9 }, KNOWN, true],
  [
    'the same, but coins were earned here since',
    { uploads: GROWN },
    { uploads: OLD, earned: 9 },
    NEWER,
    true,
  ],
  ['the same, but money was earned here since', { uploads: GROWN }, { uploads: OLD, won: 9 }, NEWER, false],
  [
    'the same, but with less money than there was',
    { uploads: GROWN },
    { uploads: OLD, yuan: 9 },
    NEWER,
    true,
  ],
  ['a parted one with fewer coins', { uploads: GROWN }, { uploads: PARTED, coins: 9 }, NEWER, false],
  ['a parted one with more coins', { uploads: GROWN, coins: 9 }, { uploads: PARTED }, KNOWN, true],
  [
    'a parted one with more money, but without a withdrawal',
    { uploads: GROWN, yuan: 5 },
    { uploads: PARTED, yuan: 1, paid: 3 },
    KNOWN,
    false,
  ],
  ['a newer one, where the record of an earlier release has more coins', {}, { coins: 9 }, NEWER, true],
  ['a known one, where that has spent coins', { coins: 9 }, {}, KNOWN, false],
  ['a known one with more levels than that', { level: 6 }, {}, KNOWN, true],
])('%s: %j against %j', (_, copy, own, isCopyNewer, wins) => {
  expect(outdoes(recordOf(copy), recordOf(own), isCopyNewer)).toBe(wins);
});
