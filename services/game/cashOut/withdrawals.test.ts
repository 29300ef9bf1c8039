import { expect, test } from 'vitest';
import type { Patch } from '../../Players.ts';
import type { PlayerRecord } from '../../playerRecord.ts';
import { OPENID, openBackend } from '../testBackend.ts';

const veteran = { loginDays: 20, level: 49 };
const doubled = { doubled: { 1: 1 }, doubleDays: { 1: 5 }, doubleVideos: { 1: 10 } };
const firstStep = { ladderDays: { 11: 1 }, videos: { 11: 30 } };
const limited = (limits: object) => ({ profile: veteran, cashOut: { limits } });

test.each<[string, number, Patch<PlayerRecord>, number, number?]>([
  ['on the first day', 1, {}, 2006],
  ['without a video', 1, { profile: { loginDays: 2 } }, 2101],
  ['one login day too early', 2, { profile: { loginDays: 4, level: 40 } }, 2007],
  ['one level too low', 2, { profile: { loginDays: 5, level: 39 } }, 2008],
  ['by an old player without videos', 2, { profile: { ...veteran, isOld: true } }, 2101],
  ['before the previous withdrawal', 3, { profile: veteran }, 2103],
  ['from too small a balance', 2, { profile: { ...veteran, balance: 0.49 } }, 2000],
  ['after too many withdrawals on one day', 2, limited({ timesADay: 0 }), 2002],
  ['above the daily sum', 2, limited({ yuanADay: 0.4 }), 2001],
  ['above the total sum', 2, limited({ yuanInAll: 0.4 }), 2003],
  ['without a sign-in', 18, {}, 2102],
  ['for the entry that only opens the ladder of small withdrawals', 10, { profile: veteran }, 1],
  ['before the ladder of small withdrawals opens', 11, { cashOut: firstStep }, 1],
  ['before the previous small withdrawal', 12, { profile: veteran }, 2103],
  ['doubled without an offer', 2, { profile: veteran }, 1, 1],
  ['doubled one day too early', 1, { cashOut: { ...doubled, doubleDays: { 1: 4 } } }, 2007, 1],
])(
  'the backend refuses a withdrawal if its conditions are not met: %s (withdrawal id %i)',
  (_, cashId, fields, error, isDouble = 0) => {
    const { game, paid } = openBackend(fields);
    expect(game('redMoneyDrawNew', { cashId, isDouble })).toEqual({ error });
    expect(paid()).toEqual([]);
  },
);

test.each<[number, number, number, Patch<PlayerRecord>]>([
  [2, 0, 0.5, { profile: veteran }],
  [1, 1, 0.6, { cashOut: doubled }],
  [
    3,
    1,
    2,
    { profile: veteran, cashOut: { doubled: { 3: 1 }, doubleDays: { 3: 5 }, doubleVideos: { 3: 50 } } },
  ],
  [11, 0, 1, { profile: veteran, cashOut: firstStep }],
])('withdrawal number %i (doubled: %i) pays %d yuan, but only once', (cashId, isDouble, yuan, fields) => {
  const { game, paid } = openBackend(fields);
  const errors = [1, 2].map(() => game('redMoneyDrawNew', { cashId, isDouble }).error);
  expect([errors, paid()]).toEqual([[0, 44], [yuan]]);
});

test('a withdrawal is refused if payments to other players have used up the daily fund', () => {
  const { game, control } = openBackend({ profile: veteran });
  control.setPlayer('oOther', { payouts: [{ time: control.now(), reason: 'jackpot', yuan: 10_000 }] });
  expect(game('redMoneyDrawNew', { cashId: 2 }).error).toBe(2004);
});

test("the main red packet is paid when 15 videos have filled it, and doesn't count as one of the regular withdrawals", () => {
  const { game, watch, paid } = openBackend();
  watch(14);
  expect(game('levelUpFailDraw').error).toBe(1);
  watch();
  expect([game('levelUpFailDraw'), game('levelUpFailDraw').error]).toEqual([{ error: 0, VideoCount: 15 }, 1]);
  expect([paid(), game('vrkGetPlayerShow2').CashOutCountNew]).toEqual([[0.3], {}]);
});

test('the backend stores level 49, the highest level, even if the game reports level 50', () => {
  const { game, control } = openBackend({ profile: veteran });
  game('zubSyncData', { level: 50, redBag: 1 });
  expect(control.player(OPENID).profile.level).toBe(49);
});
