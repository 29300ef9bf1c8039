/**
 * A phone whose height is more than this many times its width has a notch. The game then leaves `NOTCH_MARGIN` px free at the
 * top.
 */
export const NOTCHED_PHONE_RATIO = 1.9;
export const NOTCH_MARGIN = 60;
