/** Phones this much higher than wide have a notch, for which the game leaves so many stage px free. */
export const NOTCHED_PHONE_RATIO = 1.9;
export const NOTCH_MARGIN = 60;
