import { expect, test } from 'vitest';
import { OPENID, runSdk } from '../../../../tests/doubles/sdkRun.ts';

test('accepting an invitation sends its type only if the type is not 0', async () => {
  const { tovik, control, logIn, finish, sent } = await runSdk();
  await logIn();
  await finish(tovik.SNS.inviteAccept('oFriend', undefined, 0, 123, ''));
  await finish(tovik.SNS.inviteAccept('oFriend', '12', 5, '123', 'haggle'));
  expect(sent('setSource.action')).toEqual([
    `gameId=77&openId=${OPENID}&sourceId=oFriend`,
    `gameId=77&openId=${OPENID}&sourceId=oFriend&param=12&type=5&lastLoginTime=123&extend=haggle`,
  ]);
  expect(control.player(OPENID).account.sourceOpenId).toBe('oFriend');
  await expect(finish(tovik.SNS.inviteAccept(OPENID))).rejects.toEqual({ error: 1 });
});

test.each([
  [{ reply: { error: 0, friends: [1] } }, { error: 0, friends: [1] }],
  [{ reply: { error: '0' } }, undefined],
  [{ status: 500 }, undefined],
])('after the reply %j, inviteResultList returns %j', async (order, list) => {
  const { tovik, control, logIn, finish } = await runSdk();
  await logIn();
  control.answer('getFriendShow.action', order);
  expect(await finish(tovik.SNS.inviteResultList(1))).toEqual(list);
});

test('a ranking, lottery or prize request is not sent if a parameter is missing, but a score of 0 is sent', async () => {
  const { tovik, host, control, logIn } = await runSdk();
  await logIn();
  control.clearRequests();
  tovik.SNS.rankUpload('', 1);
  tovik.SNS.rankUpload('level', null);
  tovik.SNS.joinLottery('a', '');
  await expect(tovik.SNS.consumePrize('u', 1, '')).rejects.toBe('参数错误');
  tovik.SNS.rankUpload('level', 0, 'x');
  await host.advance(50);
  expect(control.requests().map(({ url }) => url)).toEqual([
    `/services/friend/MiniFriend/data/setData.action?gameId=77&openId=${OPENID}&unionId=&show=x&dataKey=level&dataValue=0`,
  ]);
});

test('checkPrize finds a prize in the launch data only if unionId, prize_type and prize_id are present', async () => {
  const { tovik } = await runSdk();
  const prizeOf = (extraData: Record<string, string>) =>
    tovik.SNS.checkPrize({ referrerInfo: { extraData } });
  expect(prizeOf({ unionId: 'u', prize_type: '1' })).toBeUndefined();
  expect(prizeOf({ unionId: 'u', prize_type: '1', prize_id: '2' })).toEqual({
    unionId: 'u',
    prizeType: '1',
    prizeId: '2',
  });
});
