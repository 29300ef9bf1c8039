import { expect, test } from 'vitest';
import { rankIconPath } from './rankIconPath.ts';

test("the valid numbers of players' pictures lead to a file, even if they are sent as texts", () => {
  expect([1, '316'].map(rankIconPath)).toEqual(['res/rankicon/1.jpg', 'res/rankicon/316.jpg']);
});

test.each([0, 317, 1.5, '', '../fui/game', '1/../../x', true, null, undefined, [7]].map(icon => ({ icon })))(
  "the invalid number $icon leads to no player's picture",
  ({ icon }) => expect(rankIconPath(icon)).toBeUndefined(),
);
