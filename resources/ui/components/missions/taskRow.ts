import { type Change, CONTENT, type Options } from '../../kit.ts';

/** The layout of all task rows: an icon at the left, texts and a progress bar beside it, and a button at the right. */
export const ROW = { width: CONTENT.width, height: 116 };
export const WORDS = { left: 118, right: 464, align: 'left' } as const;
export const ACTION_SIZE = { width: 140, height: 68 };
export const ACTION: Options = { right: ROW.width - 14 };

/** Fades the pictures of a row when the player has taken the reward. */
export const PALE: Change = { alpha: 0.5 };

export const filledWith = (colour: 'jade' | 'grey'): Change => ({
  inner: { bar: { picture: `bar-${colour}` } },
});
