import { clock, isEngineRunning } from '../../../../engine/index.ts';
import { Env } from '../Env.ts';
import { page } from '../platform/page.ts';

/** Returns the device's time in epoch ms. */
export const now = (): number => (isEngineRunning() ? clock.wallTime : page().Date.now());

export const currentHour = (): number => new Date(now()).getHours();

export const isHourWithin = (first: number, last: number): boolean =>
  first <= currentHour() && currentHour() <= last;

/** Returns the local date of a time, such as "2020-11-10". */
export function dayOf(time: number): string {
  const date = new Date(time);
  const twoDigits = (value: number) => String(value).padStart(2, '0');
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

export const getFormatNowDate = (): string => dayOf(now());

export function checkAndResetOnlineTimeTotal(date: string): void {
  if (date !== getFormatNowDate()) Env.onlineTimeTotal = 0;
}

/** Whether the current hour is in a range such as "8-22" or "8_22", both ends included. "8" means from 8 to midnight. */
export function checkOpenTimesLimit(window: string): boolean {
  if (!window) return false;
  const [first, last] = window.split(window.indexOf('_') > 0 ? '_' : '-');
  return isHourWithin(Number.parseInt(first || '0', 10), Number.parseInt(last || '24', 10));
}

/** Whether the current hour is in one of the ranges in `openTimes`. Without ranges, always true. */
export function checkMultiOpenTimesLimit({ openTimes }: { openTimes?: string }): boolean {
  return !openTimes || String(openTimes).split(',').some(checkOpenTimesLimit);
}
