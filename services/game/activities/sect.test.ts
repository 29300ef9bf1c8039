import { expect, test } from 'vitest';
import { june, openBackend } from '../testBackend.ts';

test("the day's first visit and plunder are free, the others come with videos", () => {
  const { control, game, watch } = openBackend();
  expect([2, 2, 3, 3].map(type => game('sectLevel', { type }).error)).toEqual([0, 1, 0, 1]);
  for (const extId of [201, 201, 202, 203]) watch(1, { extId });
  const kept = { SectPoint: 5, WorthyMoney: 0.08 };
  expect(game('sectLevel', { type: 0 })).toMatchObject({ ...kept, VisitCount: 3, RavenCount: 2 });
  control.setClock(june(12));
  expect(game('sectLevel', { type: 0 })).toMatchObject({ ...kept, VisitCount: 0, RavenCount: 0 });
});

test('a promotion costs its points and brings a prize that is paid once', () => {
  const { game, watch, paid } = openBackend({ sect: { points: 9 } });
  expect(game('sectLevel', { type: 1 })).toMatchObject({ error: 101, SectLevel: 1, UpState: 0, CanDraw: 1 });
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

test('who only visits and plunders for free rises within a week, and to the highest post within two years', () => {
  const { game, control } = openBackend();
  const daysOfRise: number[] = [];
  for (let day = 1; day <= 2 * 365; day++) {
    control.setClock(june(10 + day));
    for (const type of [2, 3]) game('sectLevel', { type });
    if (game('sectLevel', { type: 1 }).error === 0) daysOfRise.push(day);
  }
  expect(daysOfRise[0]).toBeLessThanOrEqual(7);
  expect(game('sectLevel', { type: 0 }).UpState).toBe(2);
});

test('the highest post ends the climb, and prizes on the way are not lost', () => {
  const { game } = openBackend({ sect: { post: 6, points: 9000 } });
  expect([1, 1, 1].map(type => game('sectLevel', { type }).error)).toEqual([0, 0, 1]);
  const { DrawMoney, ...state } = game('sectLevel', { type: 0 });
  expect(state).toMatchObject({ SectLevel: 8, UpState: 2 });
  expect(DrawMoney).toBeGreaterThanOrEqual(300);
});

test('the extra red packet is paid when it is full, and is empty afterwards', () => {
  const { game, watch, paid } = openBackend({ sect: { packetCents: 29 } });
  expect(game('sectDraw', { type: 1 }).error).toBe(1);
  watch(1, { extId: 203 });
  expect([1, 1].map(type => game('sectDraw', { type }).error)).toEqual([0, 1]);
  expect(game('sectLevel', { type: 0 })).toMatchObject({ WorthyMoney: 0, WorthyDrawState: 0 });
  expect(paid()).toEqual([0.3]);
});
