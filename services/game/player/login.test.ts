/*
 * Checks what the backend stores and returns when a player logs in, reports progress or binds an
 * account. The tests prepare a player through `openBackend` or `setPlayer`, move the clock, and
 * read the effect from the replies. Each `vrkLogin` can itself count a day, so a test that only
 * reads counters through it must mind the date.
 */
import { expect, test } from 'vitest';
import { june, OPENID, openBackend } from '../testBackend.ts';

test("the first login returns the services' time and the counters of a new player", () => {
  expect(openBackend().game('vrkLogin')).toMatchObject({
    error: 0,
    nowTime: june(11),
    CreateTime: june(11),
    LoginDayCount: 1,
    UserLevel: 1,
    Teacher: '',
    DiscipleNum: 0,
    RegisterUserVideoCount: 0,
    NewCashOutVideoCount10: 0,
    LevelFailRewardState: 0,
  });
});

test('each calendar day with a login counts once, and setting the clock back adds no day', () => {
  const { control, game } = openBackend();
  // Going back from the 20th to the 13th adds nothing but stores the 13th as the last login day,
  // so the 14th counts again.
  const times = [june(11, 23, 59), june(12, 0), june(12, 20), june(20), june(13), june(14)];
  const days = times.map(time => {
    control.setClock(time);
    return game('vrkLogin').LoginDayCount;
  });
  expect(days).toEqual([1, 2, 2, 3, 3, 4]);
});

test("once a player's series of small withdrawals opens, videos and login days count toward the next unpaid withdrawal", () => {
  // The first round of the loop brings the login days from 19 to 20 and opens the series, so only
  // the second round's video and day count. They go to withdrawal 12, because 11 is already paid
  // and 13 has to wait for 12.
  const { control, game, watch } = openBackend({ profile: { loginDays: 19 }, cashOut: { draws: { 11: 1 } } });
  for (const day of [12, 13]) {
    watch();
    control.setClock(june(day));
    game('vrkLogin');
  }
  expect(game('vrkLogin')).toMatchObject({
    CashOutNormalLoginDayCounts: { 11: 0, 12: 1, 13: 0 },
    CashOutNormalVideoCounts: { 11: 0, 12: 1, 13: 0 },
  });
});

test('a doubled withdrawal requires videos and login days, which count only from the moment of the offer', () => {
  const { control, game, watch } = openBackend();
  // Logs in to read the counters, so the first call on a new day also adds that day.
  const doubles = () => {
    const reply = game('vrkLogin');
    return [reply.DoubleCashTimes, reply.DoubleCashLoginDayCounts, reply.DoubleCashVideoCounts];
  };
  // These three videos come before the offer and must not appear in its counter later.
  watch(3);
  expect(doubles()).toEqual([{}, {}, {}]);
  control.setPlayer(OPENID, { cashOut: { doubled: { 2: 1 } } });
  expect(doubles()).toEqual([{ 2: 1 }, { 2: 0 }, { 2: 0 }]);
  watch(2);
  control.setClock(june(12));
  expect(doubles()).toEqual([{ 2: 1 }, { 2: 1 }, { 2: 2 }]);
});

// In the refused cases `kept` is 1, the level of a new player. A valid level isn't stored if the
// balance beside it is unreadable.
test.each([
  { level: 12, redBag: 1.5, error: 0, kept: 12 },
  { level: 'NaN', redBag: 1, error: 1, kept: 1 },
  { level: 12, redBag: 'undefined', error: 1, kept: 1 },
  { level: 2.5, redBag: 1, error: 1, kept: 1 },
])(
  'the reported level is stored only if both level and balance are valid: level $level, balance $redBag',
  ({ level, redBag, error, kept }) => {
    const { game } = openBackend();
    expect(game('zubSyncData', { level, redBag }).error).toBe(error);
    expect(game('vrkGetPlayerShow2').UserLevel).toBe(kept);
  },
);

test('a visitor gets no payment before binding an account, and stays bound at the next login', () => {
  const { game, paid } = openBackend({ sect: { prizeCents: 30 } });
  expect(game('vrkLogin', { isVisitor: 1 }).isBind).toBe(false);
  // The refused payment leaves the prize in place, so the same draw succeeds after binding.
  expect(game('sectDraw', { type: 0 }).error).toBe(43);
  expect([game('bindWX', { wxId: 'w' }).error, game('bindWX', { wxId: 'w' }).error]).toEqual([0, 40]);
  // The login marks the player as a visitor again, but the stored `wxId` keeps the account bound.
  expect(game('vrkLogin', { isVisitor: 1 }).isBind).toBe(true);
  expect(game('sectDraw', { type: 0 }).error).toBe(0);
  expect(paid()).toEqual([0.3]);
});
