import { expect, test } from 'vitest';
import { EnumInteractType } from '../../../def/EnumInteractType.ts';
import type { SectEvent } from '../../../model/datavo/entries.ts';
import { drawDay, drawMissedDays } from './drawEvents.ts';

const june = (day: number, hour = 0) => new Date(2025, 5, day, hour).getTime();
const isSorted = (events: SectEvent[]) =>
  events.every(({ time }, index) => index === 0 || events[index - 1].time <= time);

test("a player's sect gets about four visits and four plunders a day, few of them at night, and most plunders succeed", () => {
  const days = Array.from({ length: 2000 }, () => drawDay(june(11, 10)));
  const events = days.flat();
  const share = (holds: (event: SectEvent) => boolean) => events.filter(holds).length / events.length;
  expect(days.every(isSorted)).toBe(true);
  expect(share(({ time }) => time >= june(11) && time < june(12))).toBe(1);
  expect(events.length / days.length / 2).toBeCloseTo(3.8, 1);
  expect(share(({ time }) => time < june(11, 7))).toBeCloseTo(0.2, 1);
  expect(share(({ type }) => type === EnumInteractType.visit)).toBeCloseTo(0.5, 1);
  expect(share(({ type }) => type === EnumInteractType.plunderSuccess)).toBeCloseTo(0.35, 1);
});

test.each([
  { since: june(12, 9), days: [] },
  { since: june(11, 9), days: [] },
  { since: june(10), days: [] },
  { since: june(9, 23), days: [10] },
  { since: june(8), days: [9, 10] },
])(
  'visits by other sects are simulated for each full day on which the player was away: visits on June $days',
  ({ since, days }) => {
    const events = drawMissedDays(since, june(11, 10), 20);
    expect([...new Set(events.map(({ time }) => new Date(time).getDate()))]).toEqual(days);
  },
);

test('a player who returns after years is told only about the newest visits and plunders by other sects', () => {
  const events = drawMissedDays(june(-2000), june(11, 10), 20);
  expect(events).toHaveLength(20);
  expect(isSorted(events)).toBe(true);
  expect(events[0].time).toBeGreaterThan(june(1));
});
