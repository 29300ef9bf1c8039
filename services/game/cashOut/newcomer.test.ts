import { expect, test } from 'vitest';
import { june, OPENID, openBackend } from '../testBackend.ts';

test('a first-day withdrawal needs a number of videos and enough balance, and is paid once', () => {
  const { control, game, watch, paid } = openBackend();
  const draw = () => game('newPlayerDrawNew', { cashId: 1 }).error;
  game('zubSyncData', { level: 4, redBag: 0.29 });
  watch();
  expect(draw()).toBe(2101);
  watch();
  expect(draw()).toBe(2000);
  game('zubSyncData', { level: 5, redBag: 0.41 });
  expect([draw(), draw()]).toEqual([0, 44]);
  expect(paid()).toEqual([0.3]);
  expect(control.player(OPENID).profile.balance).toBe(0.11);
});

test.each([
  [
    'today at 17:00',
    'only a first-day withdrawal',
    { hour: 17, isOld: false, type: 1, day: 11, errors: [0, 2006] },
  ],
  [
    'yesterday at 17:00',
    'only a second-day withdrawal',
    { hour: 17, isOld: false, type: 1, day: 12, errors: [1, 0] },
  ],
  [
    'yesterday at 18:00',
    'only a first-day withdrawal',
    { hour: 18, isOld: false, type: 2, day: 12, errors: [0, 2006] },
  ],
  [
    'two days ago at 18:00',
    'only a second-day withdrawal',
    { hour: 18, isOld: false, type: 2, day: 13, errors: [1, 0] },
  ],
  ['long ago', 'none', { hour: 17, isOld: true, type: 0, day: 11, errors: [1, 1] }],
])(
  'the time of registration decides which withdrawals a new player can make: registered %s, allowed: %s',
  (_since, _withdrawals, row) => {
    const fields = { profile: { isOld: row.isOld }, newcomer: { videos: 10, videosSinceDraw: 10 } };
    const { control, game } = openBackend(fields, june(11, row.hour));
    control.setClock(june(row.day, 22));
    expect(game('newPlayerDataLogin').RegisterType).toBe(row.type);
    expect([1, 0].map(cashId => game('newPlayerDrawNew', { cashId }).error)).toEqual(row.errors);
  },
);

test("a new player can't make a second-day withdrawal on the first day, even after 99 videos", () => {
  const { game } = openBackend({ newcomer: { videos: 99 } });
  expect(game('newPlayerDrawNew', { cashId: 3 }).error).toBe(1);
});

test('after each second-day withdrawal, a new player has to wait and watch videos again before the next one', () => {
  const { control, game, watch, paid } = openBackend();
  const draw = () => game('newPlayerDrawNew', { cashId: 0 }).error;
  watch(12);
  control.setClock(june(12, 9));
  expect(draw()).toBe(0);
  expect(game('vrkLogin')).toMatchObject({
    RegisterUserCashIndex: 1,
    RegisterUserCashLastTime: june(12, 9),
    RegisterUserSplitVideoCount: 0,
    CashOutCountNew: { 1: 1 },
  });
  watch(9);
  control.setClock(june(12, 12, 59));
  expect(draw()).toBe(2006);
  control.setClock(june(12, 13));
  expect(draw()).toBe(2101);
  watch();
  expect(draw()).toBe(0);
  expect(paid()).toEqual([0.3, 0.5]);

  control.setPlayer(OPENID, { newcomer: { drawIndex: 8, videosSinceDraw: 10, lastDrawTime: 0 } });
  expect(draw()).toBe(44);
});

test('a new player gets the 5 yuan for the first-week tasks only once, and not before the seventh day', () => {
  const { control, game, paid } = openBackend();
  const errors = [june(16, 23), june(17, 0), june(18)].map(time => {
    control.setClock(time);
    return game('missionDraw').error;
  });
  expect(errors).toEqual([2006, 0, 44]);
  expect(paid()).toEqual([5]);
});
