/** Returns the time of a full hour on the local day of `time`. Hour 0 is the day's start, 24 its end. */
export function atHour(time: number, hour: number): number {
  return new Date(time).setHours(hour, 0, 0, 0);
}
