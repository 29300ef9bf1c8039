/*
 * Plays the sect feature through its two actions and through video reports, and checks counters,
 * points, posts and money after the steps. Some tests start from a prepared record to reach a late
 * state at once. `DrawMoney` in the replies is in cents, while `paid` lists the payouts in yuan.
 */
import { expect, test } from 'vitest';
import { june, openBackend } from '../testBackend.ts';

test('the first visit to another sect and the first plunder of a day are free, and each further one needs a video', () => {
  const { control, game, watch } = openBackend();
  expect([2, 2, 3, 3].map(type => game('sectLevel', { type }).error)).toEqual([0, 1, 0, 1]);
  for (const extId of [201, 201, 202, 203]) watch(1, { extId });
  // There are 3 visits, 1 free and 2 from the videos with `extId` 201, and 2 plunders, 1 free and
  // 1 from 202. Each gives a point, hence 5. A new day resets the counts, but not the points or
  // the packet.
  const kept = { SectPoint: 5, WorthyMoney: 0.08 };
  expect(game('sectLevel', { type: 0 })).toMatchObject({ ...kept, VisitCount: 3, RavenCount: 2 });
  control.setClock(june(12));
  expect(game('sectLevel', { type: 0 })).toMatchObject({ ...kept, VisitCount: 0, RavenCount: 0 });
});

test('a promotion in the sect costs points, and its cash prize is paid once', () => {
  const { game, watch, paid } = openBackend({ sect: { points: 9 } });
  expect(game('sectLevel', { type: 1 })).toMatchObject({ error: 101, SectLevel: 1, UpState: 0, CanDraw: 1 });
  // This makes 11 points; the promotion costs 10 and leaves 1.
  watch(2, { extId: 201 });
  expect(game('sectLevel', { type: 0 }).UpState).toBe(1);
  const promoted = game('sectLevel', { type: 1 });
  expect(promoted).toMatchObject({
    error: 0,
    SectLevel: 2,
    SectPoint: 1,
    LevelUpSectPoint: 30,
    CanDraw: 0,
  });
  const { DrawMoney } = promoted;
  expect(DrawMoney >= 30 && DrawMoney <= 100).toBe(true);
  expect(game('sectDraw', { type: 0 })).toEqual({ error: 0, DrawMoney });
  expect(game('sectDraw', { type: 0 }).error).toBe(1);
  expect(game('sectLevel', { type: 0 }).CanDraw).toBe(1);
  expect(paid()).toEqual([DrawMoney / 100]);
});

test('a player with only free visits and plunders is promoted within a week, and has the highest post within two years', () => {
  const { game, control } = openBackend();
  const daysOfRise: number[] = [];
  for (let day = 1; day <= 2 * 365; day++) {
    control.setClock(june(10 + day));
    for (const type of [2, 3]) game('sectLevel', { type });
    // The two free errands give 2 points a day, so the first promotion, which costs 10, comes on
    // day 5.
    if (game('sectLevel', { type: 1 }).error === 0) daysOfRise.push(day);
  }
  expect(daysOfRise[0]).toBeLessThanOrEqual(7);
  expect(game('sectLevel', { type: 0 }).UpState).toBe(2);
});

test("a player with the highest post in the sect can't be promoted, and the unpaid prizes of several promotions add up", () => {
  const { game } = openBackend({ sect: { post: 6, points: 9000 } });
  // Two promotions lead from post 6 to post 8, and the third request finds no higher post.
  expect([1, 1, 1].map(type => game('sectLevel', { type }).error)).toEqual([0, 0, 1]);
  const { DrawMoney, ...state } = game('sectLevel', { type: 0 });
  expect(state).toMatchObject({ SectLevel: 8, UpState: 2 });
  expect(DrawMoney).toBeGreaterThanOrEqual(300);
});

test("the sect's extra red packet is paid only when it is full, and is then empty", () => {
  // One cent short of the 0.3 yuan that is paid below.
  const { game, watch, paid } = openBackend({ sect: { packetCents: 29 } });
  expect(game('sectDraw', { type: 1 }).error).toBe(1);
  watch(1, { extId: 203 });
  expect([1, 1].map(type => game('sectDraw', { type }).error)).toEqual([0, 1]);
  expect(game('sectLevel', { type: 0 })).toMatchObject({ WorthyMoney: 0, WorthyDrawState: 0 });
  expect(paid()).toEqual([0.3]);
});
