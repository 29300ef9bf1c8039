// The backend lives in its players' time zone, which here is the machine's.
export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** New Year's Day 2025, on which dividends and jackpot began. */
export const OPENING_DAY = 20_089;

/** Calendar days since 1970. */
export const dayOf = (time: number) => Math.floor((time - new Date(time).getTimezoneOffset() * MINUTE) / DAY);

export const timeOnDay = (day: number, hour = 0) => new Date(1970, 0, 1 + day, hour).getTime();

export const midnightBefore = (time: number) => timeOnDay(dayOf(time));
