import { expect, test } from 'vitest';
import { builtInPortraitPath } from './builtInPortraitPath.ts';

test('a profile picture with a number from 1 to 316 has a file, even if the number is sent as text', () => {
  expect([1, '316'].map(builtInPortraitPath)).toEqual(['res/rankicon/1.jpg', 'res/rankicon/316.jpg']);
});

test.each([0, 317, 1.5, '', '../fui/game', '1/../../x', true, null, undefined, [7]].map(icon => ({ icon })))(
  'a profile picture with the invalid number $icon has no file',
  ({ icon }) => expect(builtInPortraitPath(icon)).toBeUndefined(),
);
