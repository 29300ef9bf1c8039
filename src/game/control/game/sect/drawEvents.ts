// Simulates visits and plunders by members of other sects. There are no real players behind them.

import { MathUtils } from '../../../../com/index.ts';
import { EnumInteractType } from '../../../def/EnumInteractType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import type { SectEvent } from '../../../model/datavo/entries.ts';
import { atHour } from '../../../utils/atHour.ts';

/** The probability weights for 0, 1, 2, 3, 4 and 5 visits in a day. The same weights apply to plunders. */
const EVENTS_PER_DAY_WEIGHTS = [1, 10, 50, 100, 100, 150];
const NIGHT_CHANCE = 0.2;
const NIGHT_END_MS = 7 * GameDef.ONEHOUR;
const DAY_END_MS = GameDef.ONEDAY - 1000;
const RIVAL_PLUNDER_SUCCESS_CHANCE = 0.7;

const visit = () => EnumInteractType.visit;
const plunder = () =>
  Math.random() < RIVAL_PLUNDER_SUCCESS_CHANCE
    ? EnumInteractType.plunderSuccess
    : EnumInteractType.plunderFail;

/** Simulates the events of the day to which `time` belongs. Returns them with the oldest first. */
export function drawDay(time: number): SectEvent[] {
  const midnight = atHour(time, 0);
  return [...drawEventsOfKind(midnight, plunder), ...drawEventsOfKind(midnight, visit)].sort(byTime);
}

/**
 * Simulates the events of all whole days between `since` and `now`. Returns at most `limit` events: the newest ones, in the
 * order of their times.
 */
export function drawMissedDays(since: number, now: number, limit: number): SectEvent[] {
  const days = startsOfWholeDaysBetween(since, now);
  const events: SectEvent[] = [];
  const gather = (kind: () => EnumInteractType, enough: number) => {
    for (const midnight of days)
      events.push(...drawEventsOfKind(midnight, kind).slice(0, Math.max(1, enough - events.length)));
  };
  gather(plunder, limit);
  gather(visit, 2 * limit);
  return events.sort(byTime).slice(-limit);
}

function drawEventsOfKind(midnight: number, kind: () => EnumInteractType): SectEvent[] {
  return Array.from({ length: MathUtils.GetRandomIndexByWeight(EVENTS_PER_DAY_WEIGHTS) }, () => ({
    time: midnight + drawTimeOfDay(),
    type: kind(),
  }));
}

function drawTimeOfDay(): number {
  return Math.random() < NIGHT_CHANCE
    ? MathUtils.randomBetween_Int(0, NIGHT_END_MS)
    : MathUtils.randomBetween_Int(NIGHT_END_MS, DAY_END_MS);
}

/** Returns the beginning of each whole day between the two times, starting with yesterday. */
function startsOfWholeDaysBetween(since: number, now: number): number[] {
  const dayBefore = (midnight: number) => atHour(midnight - 1, 0);
  const midnights: number[] = [];
  for (let day = dayBefore(atHour(now, 0)); day > since; day = dayBefore(day)) midnights.push(day);
  return midnights;
}

function byTime(a: SectEvent, b: SectEvent): number {
  return a.time - b.time;
}
