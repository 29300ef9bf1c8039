/*
 * Keeps a player's daily counters and replaces them when a call finds that another day's start
 * time is stored.
 */
import type { Call } from '../../action.ts';
import { midnightBefore } from './calendar.ts';

export function newToday(now: number) {
  return { startTime: midnightBefore(now), videos: 0, isSigned: false, visits: 0, plunders: 0 };
}

export function todayOf({ player, now }: Call) {
  if (player.today.startTime !== midnightBefore(now)) player.today = newToday(now);
  return player.today;
}
