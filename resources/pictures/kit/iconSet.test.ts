import { expect, test } from 'vitest';
import { readIcon } from './iconSet.ts';

test.each(['1st-place-medal', 'lotus', 'zzz'])(
  '`readIcon` returns the SVG code of an icon from the first to the last tag: %s',
  name => {
    expect(readIcon(name).body).toMatch(/^<g.*<\/g>$/);
  },
);

test.each([
  ['no-such-thing', 'has no icon no-such-thing'],
  ['backhand-index-pointing-right', 'only stands for backhand-index-pointing-left'],
])(
  '`readIcon` throws an error if an icon does not exist or is only an alias of another icon: %s',
  (name, mistake) => {
    expect(() => readIcon(name)).toThrow(mistake);
  },
);
