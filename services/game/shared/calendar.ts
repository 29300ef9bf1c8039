export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** The day on which dividends and jackpot began, 1 January 2025, in days since 1970. */
export const OPENING_DAY = 20_089;

/** Returns the calendar day in the machine's time zone, as a number of days since 1970. */
export const dayOf = (time: number) => Math.floor((time - new Date(time).getTimezoneOffset() * MINUTE) / DAY);

export const timeOnDay = (day: number, hour = 0) => new Date(1970, 0, 1 + day, hour).getTime();

export const midnightBefore = (time: number) => timeOnDay(dayOf(time));
