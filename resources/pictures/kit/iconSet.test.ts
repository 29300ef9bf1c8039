import { expect, test } from 'vitest';
import { readIcon } from './iconSet.ts';

test.each(['1st-place-medal', 'lotus', 'zzz'])('the icon %s is read whole from the set', name => {
  expect(readIcon(name).body).toMatch(/^<g.*<\/g>$/);
});

test.each([
  ['no-such-thing', 'has no icon no-such-thing'],
  ['backhand-index-pointing-right', 'only stands for backhand-index-pointing-left'],
])('asking for %s says what is wrong', (name, mistake) => {
  expect(() => readIcon(name)).toThrow(mistake);
});
