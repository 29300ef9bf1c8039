/*
 * Checks how invited friends are linked and listed, by sending actions to a fresh test backend.
 * The first tests enter invite codes and read the link back from both sides, as the inviter and as
 * the invited player. The last ones cover simulated players, who can be inviters and, as the clock
 * advances, friends.
 */
import { expect, test } from 'vitest';
import type { Patch } from '../../Players.ts';
import type { PlayerRecord } from '../../playerRecord.ts';
import { simulatedPlayers } from '../shared/simulatedPlayers.ts';
import { june, OPENID, openBackend } from '../testBackend.ts';

const CODE = 'laye0001';
const FRIEND = { openId: 'oSecondTestFriend00000000002' };
/**
 * Characters 11 to 14 and 24 to 27 of the friend's openid, "Frie" and "0002", which is how
 * `inviteCodeOf` builds a code.
 */
const FRIEND_CODE = 'Frie0002';

test("after a player has entered a friend's invite code, the backend tells each of them about the other", () => {
  const { game } = openBackend();
  game('vrkLogin', { nickName: '师父' });
  game('vrkLogin', { ...FRIEND, nickName: '徒弟', avatarUrl: 'https://heads.example/a.jpg?s=1' });
  game('zubSyncData', { ...FRIEND, level: 49, redBag: 0 });
  expect(game('vrkAddDisciple', { ...FRIEND, code: CODE })).toEqual({ error: 0, Teacher: OPENID });

  expect(game('vrkLogin', FRIEND).Teacher).toBe(OPENID);
  // Logging in with the name 'null' must not overwrite the stored name: the next check still
  // expects the name from the first login.
  expect(game('vrkLogin', { nickName: 'null' }).DiscipleNum).toBe(1);
  expect(game('vrkGetPlayerShow', { ...FRIEND, id: OPENID }).Data).toEqual([{ nickName: '师父' }]);
  expect(game('vrkGetPlayerShow2')).toMatchObject({
    DailyFriendCount: 1,
    MaxLevelFriendCount: 1,
    Data: [{ ...FRIEND, nickName: '徒弟', avatarUrl: 'https%3A%2F%2Fheads.example%2Fa.jpg%3Fs%3D1' }],
  });
});

type Known = Patch<PlayerRecord>;

test.each<[string, { code: string; player?: Known; friend?: Known; error: number }]>([
  ['a code that is too short', { code: 'abc', error: 1 }],
  ["the player's own code", { code: CODE, error: 1 }],
  ['an unknown code', { code: 'zzzzzzzz', error: 27 }],
  [
    'an account older than a day',
    { code: FRIEND_CODE, player: { account: { createTime: june(10, 9) } }, error: 32 },
  ],
  ['a second inviter', { code: FRIEND_CODE, player: { profile: { master: 'somebody' } }, error: 33 }],
  ["a friend's own code", { code: FRIEND_CODE, friend: { profile: { master: OPENID } }, error: 34 }],
])('when a player enters an invite code, %s is refused', (_, { code, player = {}, friend = {}, error }) => {
  // `player` patches the account that enters the code, `friend` the owner of `FRIEND_CODE`. The
  // friend's record must exist, or the last case would end in error 27 instead of 34.
  const { control, game } = openBackend(player);
  control.setPlayer(FRIEND.openId, friend);
  expect(game('vrkAddDisciple', { code })).toEqual({ error });
});

test('the invite code of a simulated player is accepted, although the backend has no record of that player', () => {
  const { control, game } = openBackend();
  const [{ openid, name }] = simulatedPlayers();
  const { Teacher } = game('vrkAddDisciple', { code: openid.slice(11, 15) + openid.slice(24) });
  expect(game('vrkGetPlayerShow', { id: Teacher }).Data).toEqual([{ nickName: name }]);
  // Looking up the simulated inviter must not create a record for that player.
  expect(control.players()).toEqual([OPENID]);
});

test('three simulated friends join in the first week, and level up at different speeds', () => {
  const { control, game } = openBackend();
  control.setClock(june(13));
  const early = game('vrkGetPlayerShow2');
  control.setClock(june(20));
  const late = game('vrkGetPlayerShow2');
  expect([early.Data.length, early.DailyFriendCount, late.DailyFriendCount]).toEqual([1, 1, 0]);
  // The player starts on June 11, so the friends join on June 13, 14 and 16. By June 20 the first
  // would have 3 + 9 * 8 = 75 levels, but is capped at 49. The second has 3 + 4 * 7 = 31, the
  // third 3 + 1 * 5 = 8.
  expect(late.Data).toMatchObject([
    { openId: early.Data[0].openId, UserLevel: 49 },
    { UserLevel: 31 },
    { UserLevel: 8 },
  ]);
});
