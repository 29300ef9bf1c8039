import { expect, test } from 'vitest';
import { june, OPENID, openBackend } from '../testBackend.ts';

const FRIEND = 'oSecondTestFriend00000000002';

function withFriend(level: number, createTime = june(11, 9), master = OPENID) {
  const backend = openBackend();
  backend.control.setPlayer(FRIEND, { profile: { level, master }, account: { createTime } });
  return {
    ...backend,
    draw: (cashId: number) => backend.game('redBagDraw', { friendId: FRIEND, cashId }).error,
  };
}

test("the reward for a friend's level is paid once, and then marked in the friend's entry", () => {
  const { game, draw, paid } = withFriend(10);
  expect([draw(9), draw(9), paid()]).toEqual([0, 44, [0.3]]);
  expect(game('vrkGetPlayerShow2').Data).toMatchObject([
    { FirstDrawTag: 0, TenLevelTag: 2, TwentyLevelTag: 0 },
  ]);
});

test.each([
  ['refused before the first withdrawal of the friend', 8, 49, june(1), OPENID, 47],
  ['refused below the required level', 11, 29, june(1), OPENID, 47],
  ["refused for level 20 on the friend's first day", 10, 20, june(11, 9), OPENID, 48],
  ["paid for level 20 on the friend's second day", 10, 20, june(10, 9), OPENID, 0],
  ["refused for level 40 on the friend's second day", 12, 40, june(10, 9), OPENID, 49],
  ["refused for level 49 on the friend's sixth day", 13, 49, june(6, 9), OPENID, 50],
  ['refused for a friend of another player', 9, 49, june(1), 'somebody', 1],
])(
  'an invited friend brings a reward only after reaching a certain level and day in the game: reward %s',
  (_, cashId, level, createTime, master, error) => {
    expect(withFriend(level, createTime, master).draw(cashId)).toBe(error);
  },
);
