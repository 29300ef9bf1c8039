import { expect, test } from 'vitest';
import type { Patch } from '../../Players.ts';
import type { PlayerRecord } from '../../playerRecord.ts';
import { OPENID, openBackend } from '../testBackend.ts';

const veteran = { loginDays: 20, level: 49 };
const doubled = { doubled: { 1: 1 }, doubleDays: { 1: 5 }, doubleVideos: { 1: 10 } };
const firstStep = { ladderDays: { 11: 1 }, videos: { 11: 30 } };
const limited = (limits: object) => ({ profile: veteran, cashOut: { limits } });

test.each<[string, { cashId: number; player?: Patch<PlayerRecord>; isDouble?: number; error: number }]>([
  ['on the first day', { cashId: 1, error: 2006 }],
  ['without a video', { cashId: 1, player: { profile: { loginDays: 2 } }, error: 2101 }],
  ['one login day too early', { cashId: 2, player: { profile: { loginDays: 4, level: 40 } }, error: 2007 }],
  ['one level too low', { cashId: 2, player: { profile: { loginDays: 5, level: 39 } }, error: 2008 }],
  [
    'by an old player without videos',
    { cashId: 2, player: { profile: { ...veteran, isOld: true } }, error: 2101 },
  ],
  ['before the previous withdrawal', { cashId: 3, player: { profile: veteran }, error: 2103 }],
  [
    'from too small a balance',
    { cashId: 2, player: { profile: { ...veteran, balance: 0.49 } }, error: 2000 },
  ],
  ['after too many withdrawals on one day', { cashId: 2, player: limited({ timesADay: 0 }), error: 2002 }],
  ['above the daily sum', { cashId: 2, player: limited({ yuanADay: 0.4 }), error: 2001 }],
  ['above the total sum', { cashId: 2, player: limited({ yuanInAll: 0.4 }), error: 2003 }],
  ['without a sign-in', { cashId: 18, error: 2102 }],
  [
    'for the entry that only opens the ladder of small withdrawals',
    { cashId: 10, player: { profile: veteran }, error: 1 },
  ],
  ['before the ladder of small withdrawals opens', { cashId: 11, player: { cashOut: firstStep }, error: 1 }],
  ['before the previous small withdrawal', { cashId: 12, player: { profile: veteran }, error: 2103 }],
  ['doubled without an offer', { cashId: 2, player: { profile: veteran }, isDouble: 1, error: 1 }],
  [
    'doubled one day too early',
    { cashId: 1, player: { cashOut: { ...doubled, doubleDays: { 1: 4 } } }, isDouble: 1, error: 2007 },
  ],
])(
  'the backend refuses a withdrawal if its conditions are not met: %s',
  (_, { cashId, player = {}, isDouble = 0, error }) => {
    const { game, paid } = openBackend(player);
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
