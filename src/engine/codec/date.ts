const DATE_TEXT = /^(\d{4})[-/](\d{1,2})[-/](\d{1,2})(?:[ T](\d{1,2}):(\d{1,2})(?::(\d{1,2}))?)?$/;

/**
 * Epoch milliseconds of a date text, the same on every host. A bare day (2021-05-01, 2021-5-1, 2021/05/01) is
 * 00:00 UTC; a day with a time is local. Any other form is left to the language, which may answer NaN.
 */
export function parseDate(text: string): number {
  const match = DATE_TEXT.exec(text.trim());
  if (!match) return Date.parse(text);
  const [year, month, day, hour, minute, second] = match.slice(1).map(Number);
  if (Number.isNaN(hour)) return Date.UTC(year, month - 1, day);
  return new Date(year, month - 1, day, hour, minute, second || 0).getTime();
}
