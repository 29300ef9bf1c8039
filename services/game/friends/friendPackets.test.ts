/*
 * Checks when an invited friend brings the player a reward. `withFriend` stores a friend with a
 * chosen level, account age and inviter, and its `draw` asks for one reward by `cashId`. The tests
 * then compare error codes, payments and the tags in the friend list.
 */
import { expect, test } from 'vitest';
import { june, OPENID, openBackend } from '../testBackend.ts';

const FRIEND = 'oSecondTestFriend00000000002';

function withFriend(level: number, createTime = june(11, 9), master = OPENID) {
  const backend = openBackend();
  // Writes the link directly into the friend's record, so the checks of `vrkAddDisciple` don't
  // limit the account ages that a test can use.
  backend.control.setPlayer(FRIEND, { profile: { level, master }, account: { createTime } });
  return {
    ...backend,
    draw: (cashId: number) => backend.game('redBagDraw', { friendId: FRIEND, cashId }).error,
  };
}

test("the reward for a friend's level is paid once, and then marked in the friend's entry", () => {
  const { game, draw, paid } = withFriend(10);
  expect([draw(9), draw(9), paid()]).toEqual([0, 44, [0.3]]);
  // The list must have exactly one entry: the first simulated friend joins only two days after the
  // player's start.
  expect(game('vrkGetPlayerShow2').Data).toMatchObject([
    { FirstDrawTag: 0, TenLevelTag: 2, TwentyLevelTag: 0 },
  ]);
});

// The level is checked before the account's age, so a case that expects 48, 49 or 50 needs a level
// that is high enough. Otherwise it would get 47.
test.each<[string, { cashId: number; level: number; createTime: number; master?: string; error: number }]>([
  [
    'refused before the first withdrawal of the friend',
    { cashId: 8, level: 49, createTime: june(1), error: 47 },
  ],
  ['refused below the required level', { cashId: 11, level: 29, createTime: june(1), error: 47 }],
  [
    "refused for level 20 on the friend's first day",
    { cashId: 10, level: 20, createTime: june(11, 9), error: 48 },
  ],
  [
    "paid for level 20 on the friend's second day",
    { cashId: 10, level: 20, createTime: june(10, 9), error: 0 },
  ],
  [
    "refused for level 40 on the friend's second day",
    { cashId: 12, level: 40, createTime: june(10, 9), error: 49 },
  ],
  [
    "refused for level 49 on the friend's sixth day",
    { cashId: 13, level: 49, createTime: june(6, 9), error: 50 },
  ],
  [
    'refused for a friend of another player',
    { cashId: 9, level: 49, createTime: june(1), master: 'somebody', error: 1 },
  ],
])(
  'an invited friend brings a reward only after reaching a certain level and day in the game: reward %s',
  (_, { cashId, level, createTime, master, error }) => {
    expect(withFriend(level, createTime, master).draw(cashId)).toBe(error);
  },
);
