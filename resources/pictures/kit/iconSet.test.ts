import { expect, test } from 'vitest';
import { readIcon } from './iconSet.ts';

test.each(['1st-place-medal', 'lotus', 'zzz'])('reads the complete icon %s from the icon set', name => {
  expect(readIcon(name).body).toMatch(/^<g.*<\/g>$/);
});

test.each([
  ['no-such-thing', 'has no icon no-such-thing'],
  ['backhand-index-pointing-right', 'only stands for backhand-index-pointing-left'],
])('asking for the icon %s throws an error that explains the problem', (name, mistake) => {
  expect(() => readIcon(name)).toThrow(mistake);
});
