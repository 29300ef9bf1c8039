/** The full hour of the local day in which `time` lies. 0 is its first moment, 24 that of the next day. */
export function atHour(time: number, hour: number): number {
  return new Date(time).setHours(hour, 0, 0, 0);
}
