const DAY = 86_400_000;
/** Epoch time starts on a Thursday, and our weeks start on Sunday, so 4 days of the first week had already passed. */
const EPOCH_WEEKDAY = 4;

/** Helpers for times and durations. All times are in epoch ms, and dates are in the device's time zone. */
export class TimeUtils {
  static IsSameDay(a: number, b: number): boolean {
    return new Date(a).setHours(0, 0, 0, 0) === new Date(b).setHours(0, 0, 0, 0);
  }

  /** Whether both times are on the same day. Here, a day begins at the time of day of `start`, not at midnight. */
  static IsSameDayByStart(start: number, a: number, b: number): boolean {
    return Math.floor((a - start) / DAY) === Math.floor((b - start) / DAY);
  }

  static GetDayCntFromTime2(later: number, earlier: number): number {
    return Math.floor((later - earlier) / DAY);
  }

  /** Whether both times are in the same week. Weeks begin on Sunday at 00:00 UTC. */
  static isSameWeek(a: number, b: number): boolean {
    const weekOf = (time: number) => Math.floor((Math.floor(time / DAY) + EPOCH_WEEKDAY) / 7);
    return weekOf(a) === weekOf(b);
  }

  /** Returns the number of days in a month. `month` is 1 for January. */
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

  /** Formats a duration in ms as "01:02:03". Hours can exceed 24. */
  static getHHMMSS(duration: number): string {
    const seconds = wholeSeconds(duration);
    return twoDigits([Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60], ':');
  }

  static getTimeHHMMSS0(duration: number): string {
    return TimeUtils.getHHMMSS(duration);
  }

  /** Formats a duration in ms as "02:03". Minutes can exceed 60. */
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

function wholeSeconds(duration: number): number {
  return duration > 0 ? Math.floor(duration / 1000) : 0;
}

function twoDigits(values: number[], separator: string): string {
  return values.map(TimeUtils.fix0).join(separator);
}
