const DAY = 86_400_000;
/** The epoch began on a Thursday, four days into a week that starts on Sunday. */
const EPOCH_WEEKDAY = 4;

/** Times are epoch milliseconds, calendar fields are local. */
export class TimeUtils {
  static IsSameDay(a: number, b: number): boolean {
    return new Date(a).setHours(0, 0, 0, 0) === new Date(b).setHours(0, 0, 0, 0);
  }

  /** Like `IsSameDay`, for days of 24 hours that begin at the start's time of day. */
  static IsSameDayByStart(start: number, a: number, b: number): boolean {
    return Math.floor((a - start) / DAY) === Math.floor((b - start) / DAY);
  }

  static GetDayCntFromTime2(later: number, earlier: number): number {
    return Math.floor((later - earlier) / DAY);
  }

  /** Weeks change on Sunday at 00:00 UTC. */
  static isSameWeek(a: number, b: number): boolean {
    const weekOf = (time: number) => Math.floor((Math.floor(time / DAY) + EPOCH_WEEKDAY) / 7);
    return weekOf(a) === weekOf(b);
  }

  /** The month counts from 1. */
  static getMonthTotalDay(year: number, month: number): number {
    return new Date(year, month, 0).getDate();
  }

  static getMonthRangeStr(time: number): string {
    const date = new Date(time);
    const year = date.getFullYear();
    const month = date.getMonth() + 1;
    return `${year}年${month}月1日-${year}年${month}月${TimeUtils.getMonthTotalDay(year, month)}日`;
  }

  static fix0(value: number): string {
    return value < 10 ? `0${value}` : String(value);
  }

  /** A duration as "01:02:03"; the hours go on past 24. */
  static getHHMMSS(duration: number): string {
    const seconds = wholeSeconds(duration);
    return twoDigits([Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60], ':');
  }

  /** A countdown, which reads like any other duration. */
  static getTimeHHMMSS0(duration: number): string {
    return TimeUtils.getHHMMSS(duration);
  }

  /** A countdown as "02:03"; the minutes go on past 60. */
  static getTimeMMSS(duration: number): string {
    const seconds = wholeSeconds(duration);
    return twoDigits([Math.floor(seconds / 60), seconds % 60], ':');
  }

  static getYMDHHMS(time: number, dateSeparator: string, middle: string, timeSeparator: string): string {
    const date = new Date(time);
    const timeOfDay = twoDigits([date.getHours(), date.getMinutes(), date.getSeconds()], timeSeparator);
    return TimeUtils.getYYMMDD(time, dateSeparator) + middle + timeOfDay;
  }

  static getYYMMDD(time: number, separator: string): string {
    const date = new Date(time);
    return twoDigits([date.getFullYear(), date.getMonth() + 1, date.getDate()], separator);
  }
}

/** A countdown that has run out stays at 0. */
function wholeSeconds(duration: number): number {
  return duration > 0 ? Math.floor(duration / 1000) : 0;
}

function twoDigits(values: number[], separator: string): string {
  return values.map(TimeUtils.fix0).join(separator);
}
