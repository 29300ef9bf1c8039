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

test("a friend's stage is paid once, and his entry says so", () => {
  const { game, draw, paid } = withFriend(10);
  expect([draw(9), draw(9), paid()]).toEqual([0, 44, [0.3]]);
  expect(game('vrkGetPlayerShow2').Data).toMatchObject([
    { FirstDrawTag: 0, TenLevelTag: 2, TwentyLevelTag: 0 },
  ]);
});

test.each([
  ['a friend who has never cashed out', 8, 49, june(1), OPENID, 47],
  ['a friend below the level', 11, 29, june(1), OPENID, 47],
  ['level 20 on his first day', 10, 20, june(11, 9), OPENID, 48],
  ['level 20 on his second day', 10, 20, june(10, 9), OPENID, 0],
  ['level 40 on his second day', 12, 40, june(10, 9), OPENID, 49],
  ['level 49 on his sixth day', 13, 49, june(6, 9), OPENID, 50],
  ["another's friend", 9, 49, june(1), 'somebody', 1],
])('%s', (_, cashId, level, createTime, master, error) => {
  expect(withFriend(level, createTime, master).draw(cashId)).toBe(error);
});
