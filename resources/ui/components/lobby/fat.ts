import { type Child, LETTERS, label, type TextOptions } from '../../kit.ts';

const letters: typeof LETTERS.label = {
  ...LETTERS.label,
  name: 'fat',
  style: (size, edge) => ({ ...LETTERS.label.style(size, edge), thicken: Math.round(size * 0.04) }),
};

/** A heavier label, for the few large words whose letters are open enough to bear it. */
export const fat = (words: string, options: TextOptions): Child => label(words, { letters, ...options });
