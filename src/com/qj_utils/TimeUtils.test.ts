/*
 * Checks day, week and month boundaries and the text forms of times and durations. Day and date
 * tests use local times, while the week test uses UTC, matching how each helper computes its
 * boundary.
 */
import { expect, test } from 'vitest';
import { TimeUtils } from './TimeUtils.ts';

/**
 * A text with a time but no "Z" is parsed as local time; with "Z" it is UTC.
 */
const at = (text: string) => new Date(text).getTime();

test('a day ends at local midnight', () => {
  const lastSecond = at('2020-02-09T23:59:59');
  const others = ['2020-02-09T00:00:00', '2020-02-10T00:00:00', '2020-03-09T12:00:00'];
  expect(others.map(text => TimeUtils.IsSameDay(lastSecond, at(text)))).toEqual([true, false, false]);
});

test('if an event starts at 18:00, each of its days begins at 18:00 instead of midnight', () => {
  const start = at('2020-01-01T18:00');
  const others = ['2020-02-10T17:59', '2020-02-10T18:00', '2020-02-09T17:59'];
  // 18:00 on 9 February is exactly 39 days after `start`. One minute before 18:00 the next day
  // still gives 39, 18:00 gives 40, and 17:59 on the 9th gives 38.
  const answers = others.map(text => TimeUtils.IsSameDayByStart(start, at('2020-02-09T18:00'), at(text)));
  expect(answers).toEqual([true, false, false]);
  expect(TimeUtils.GetDayCntFromTime2(at('2020-01-04T17:59'), start)).toBe(2);
});

test('a new week begins on Sunday at 00:00 UTC', () => {
  const saturday = at('2020-02-08T23:59Z');
  const others = ['2020-02-02T00:00Z', '2020-02-09T00:00Z'];
  expect(others.map(text => TimeUtils.isSameWeek(saturday, at(text)))).toEqual([true, false]);
});

test.each([
  [3_723_999, '01:02:03', '62:03'],
  [90_000_000, '25:00:00', '1500:00'],
  [-1500, '00:00:00', '00:00'],
])('a duration of %i ms is shown as %s with hours, and as %s without', (duration, withHours, withMinutes) => {
  // 3,723,999 ms drops its last 999 ms to give 3723 s, which is 1 h 2 min 3 s or 62 min 3 s.
  // Negative durations count as 0.
  expect([TimeUtils.getTimeHHMMSS0(duration), TimeUtils.getTimeMMSS(duration)]).toEqual([
    withHours,
    withMinutes,
  ]);
});

test('getYMDHHMS writes a date with leading zeros, but getMonthRangeStr writes the first and last day without them', () => {
  const time = at('2020-02-09T07:05:03');
  expect(TimeUtils.getYMDHHMS(time, '-', ' ', ':')).toBe('2020-02-09 07:05:03');
  expect(TimeUtils.getMonthRangeStr(time)).toBe('2020年2月1日-2020年2月29日');
});
