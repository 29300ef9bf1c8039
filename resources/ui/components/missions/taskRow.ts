import { type Change, CONTENT, type Options } from '../../kit.ts';

/** What all rows of tasks share: a tile at the left, words and a bar beside it, one action at the right. */
export const ROW = { width: CONTENT.width, height: 116 };
export const WORDS = { left: 118, right: 464, align: 'left' } as const;
export const ACTION_SIZE = { width: 140, height: 68 };
export const ACTION: Options = { right: ROW.width - 14 };

/** Of a picture on a row whose reward is taken. */
export const PALE: Change = { alpha: 0.5 };

export const filledWith = (colour: 'jade' | 'grey'): Change => ({
  inner: { bar: { picture: `bar-${colour}` } },
});
