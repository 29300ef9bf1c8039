import { type Child, LETTERS, label, type TextOptions } from '../../kit.ts';

const letters: typeof LETTERS.label = {
  ...LETTERS.label,
  name: 'fat',
  style: (size, edge) => ({ ...LETTERS.label.style(size, edge), thicken: Math.round(size * 0.04) }),
};

/** A bolder `label`. Use it only for a few large words, because it fills the gaps inside dense characters. */
export const fat = (words: string, options: TextOptions): Child => label(words, { letters, ...options });
