/*
 * Checks the account code from the outside: `runSdk` starts the SDK against simulated storage,
 * clock and services. Tests set replies with `control.answer`, let simulated time pass with
 * `finish` or `host.advance`, and compare getters, storage or sent requests. Replies for the login
 * must be set before `logIn`, because the login itself triggers requests. `Account` keeps its
 * state in static fields and in storage, so each test starts its own SDK.
 */
import { expect, test } from 'vitest';
import { OPENID, runSdk, runSdkInMessenger } from '../../../../tests/doubles/sdkRun.ts';

const DAY = 86_400_000;

// The `sid` joins a part of the creation time to the end of the openid: '1604999912345' without
// its first two and last four digits is '0499991', and OPENID ends in 'WXYZ'.
test('setAccount empties account fields that contain the text "null", and refuses an account without an openid', async () => {
  const { tovik, host } = await runSdk();
  tovik.Account.setAccount({
    openid: OPENID,
    createTime: 1604999912345,
    unionid: 'null',
    sourceOpenId: '"null"',
  });
  // `setAccount` refuses before it writes, so the first record must still be in storage.
  expect(tovik.Account.setAccount({ openid: '' })).toBe(false);
  expect(JSON.parse(host.storage.get('tovik_user_account')!)).toEqual({
    openid: OPENID,
    createTime: 1604999912345,
    unionid: '',
    sourceOpenId: '',
    sid: '0499991WXYZ',
  });
});

// `finish` rejects with 'still pending' if the promise hasn't settled within the given time. The
// two calls add up: 29,900 + 100 ms reach the limit of 30 seconds.
test('getAccountSafe resolves within 200 ms after the login, or rejects after 30 seconds', async () => {
  const { tovik, finish } = await runSdk();
  const inVain = tovik.Account.getAccountSafe();
  await expect(finish(inVain, 29_900)).rejects.toThrow('still pending');
  await expect(finish(inVain, 100)).rejects.toBeUndefined();

  const waiting = tovik.Account.getAccountSafe();
  tovik.Account.setAccount({ openid: OPENID });
  expect(await finish(waiting, 200)).toMatchObject({ openid: OPENID });
});

test('the login succeeds even if the friend service replies with an error, but the account then has no creation time', async () => {
  const { tovik, control, logIn } = await runSdk();
  control.answer('setAccountLogin.action', { error: 3 });
  await logIn();
  expect(tovik.Account.getAccount()).toEqual({ openid: OPENID, unionid: '', sourceOpenId: '' });
});

test('an error reply at a later login does not delete the creation time of the account', async () => {
  const { tovik, control, logIn } = await runSdk();
  await logIn();
  const { createTime } = tovik.Account.getAccount();
  control.answer('setAccountLogin.action', { error: 3 });
  await logIn();
  // `expect.any(Number)` makes sure that the first login did store a time; otherwise, two
  // undefined values would pass as equal.
  expect([createTime, tovik.Account.getAccount().createTime]).toEqual([expect.any(Number), createTime]);
});

// Only a reply with a `code` sets a tag, which keeps its type: 3 stays a number, while the default
// is the text '6'.
test.each([
  [{ reply: { code: 3 } }, 3],
  [{ error: 1 }, '6'],
  ['nonsense', '6'],
  [{ status: 500 }, '6'],
] as const)('after the reply %j from the service for ad tags, the ad tag is %j', async (order, tag) => {
  const { tovik, control, logIn } = await runSdk();
  control.answer('ad-tag', order);
  await logIn();
  expect(await tovik.Account.getADTagSafe()).toBe(tag);
});

test('if loading a new ad tag fails, the old one is kept', async () => {
  const { tovik, control, logIn, finish } = await runSdk();
  control.answer('ad-tag', { reply: { code: 3 } }, 1);
  await logIn();
  // The login has used up the single reply with code 3. `fetchAgTag` resolves even on failure, so
  // the outcome shows only in the tag.
  control.answer('ad-tag', { status: 500 });
  await finish(tovik.Account.fetchAgTag());
  expect(tovik.Account.getADTag()).toBe(3);
});

test('on the day of registration, getLastShareTime returns the registration time if the player has not shared yet', async () => {
  const { tovik, host } = await runSdk();
  // Each call replaces the whole record, so the `shareTime` of the first call doesn't reach the
  // later ones.
  const lastShare = (fields: object) => {
    tovik.Account.setAccount({ openid: OPENID, ...fields });
    return tovik.Account.getLastShareTime();
  };
  const today = host.wallTime();
  expect(await lastShare({ createTime: today, shareTime: '1600000000' })).toBe(1600000000);
  // Rounding down to seconds drops the 999 ms. The simulated clock stands at a full second, so
  // `today / 1000` is a whole number.
  expect(await lastShare({ createTime: today + 999 })).toBe(today / 1000);
  expect(await lastShare({ createTime: today - DAY })).toBeUndefined();
});

test('is7DayUser is true until seven days after the device was first seen', async () => {
  const { tovik, host, control, logIn } = await runSdk();
  control.answer('get.do', { reply: { code: 0, data: String(host.wallTime() - 6 * DAY) } });
  await logIn();
  expect(tovik.Account.is7DayUser()).toBe(true);
  // Exactly seven days have passed now, and the limit itself no longer counts as within them.
  host.jumpWallTime(DAY);
  expect(tovik.Account.is7DayUser()).toBe(false);
});

test('if the SDK cannot report the device, it does not request the date on which the device was first seen', async () => {
  const { host, control, logIn, sent } = await runSdk();
  control.answer('setAccount4info.action', { status: 500 });
  await logIn();
  // Outlasts the 30 seconds for which `fetchUserEarliestTimeSafe` waits for a successful device
  // report.
  await host.advance(31_000);
  expect(sent('get.do')).toEqual([]);
});

test('the SDK repeats the report that the player has started the game until the service confirms the report', async () => {
  const { tovik, host, control, logIn, sent } = await runSdk();
  await logIn();
  control.answer('setAccountStatus.action', { status: 500 }, 1);
  control.answer('setAccountStatus.action', { error: 0 });
  // Round 1 fails, round 2 is confirmed and stores the value, and round 3 finds it stored and
  // sends nothing: two reports. The profile is stored before its upload, so only round 1 sends it.
  for (let round = 0; round < 3; round++) {
    tovik.Account.setAccountActive(tovik.constant.ActiveType.START_GAME, 1);
    tovik.Account.setAccountInfo({ nickName: 'A&B', avatarUrl: '', gender: 1 });
    await host.advance(100);
  }
  expect(sent('setAccountStatus.action')).toEqual(Array(2).fill(`gameId=77&openId=${OPENID}&startGame=1`));
  expect(
    control.requests('setAccountShow.action').map(({ params }) => JSON.parse(params.show!).nickName),
  ).toEqual(['A&B']);
});

test('account parameters are loaded from the service only while the device has no stored parameter', async () => {
  const { tovik, host, control, logIn, finish, sent } = await runSdk();
  await logIn();
  expect(await finish(tovik.Account.getAccountParameters())).toEqual({ parameter1: 0, parameter2: 0 });
  control.answer('setAccountPar.action', { error: 0 });
  tovik.Account.setAccountParameter2(9);
  await host.advance(100);
  // The key starts with `tovik_` twice, because the storage adds this prefix to a key that already
  // has it.
  expect(host.storage.get('tovik_tovik_user_parameter2')).toBe('9');
  expect(await tovik.Account.getAccountParameters()).toEqual({ parameter1: 0, parameter2: 9 });
  // The first call found only zeros on the device and asked. The stored 9 makes the second call
  // skip the service, although parameter 1 is still 0.
  expect(sent('getAccountPar.action')).toHaveLength(1);
});

test('saveData and getData reject with the reason of the failure', async () => {
  const { tovik, control, logIn, finish } = await runSdk();
  await expect(finish(tovik.Account.getData('k'), 30_000)).rejects.toBe('openid超时未就绪，获取账号数据失败');
  await logIn();
  await expect(finish(tovik.Account.saveData('k', 1))).rejects.toBe('网络错误');
  control.answer('saveData.action', { error: 4 });
  // A refusal by the service is passed on as the whole reply, whereas a failed request becomes a
  // text.
  await expect(finish(tovik.Account.saveData('k', 1))).rejects.toEqual({ error: 4 });
  control.answer('getData.action', { reply: { error: 0, value: 'v' } });
  expect(await finish(tovik.Account.getData('k'))).toBe('v');
});

test("if the SDK cannot load a player's value for advertisers, all fields of that value are -1", async () => {
  const { tovik, logIn, finish } = await runSdk();
  await logIn();
  await expect(finish(tovik.Account.getUserValueSafe(), 5000)).rejects.toBeUndefined();
  // The wait above ended after 5 seconds without a value. The -1 values count as known, so the
  // next wait succeeds.
  tovik.Account.fetchSingleUserValue();
  expect(Object.values(await finish(tovik.Account.getUserValueSafe()))).toEqual([-1, -1, -1]);
});

// Both calls share `blackNamesPromise`. The two requests are the version and the list; the
// messenger is needed because other platforms skip the download.
test('if loadBlackNames is called twice at the same time, its list is downloaded only once', async () => {
  const { tovik, wx, control, finish } = await runSdkInMessenger();
  control.answer('black_names_ver.json', { reply: { wx: 2 } });
  control.answer('black_names_wx.json', { reply: ['name'] });
  await finish(Promise.all([tovik.Account.loadBlackNames(), tovik.Account.loadBlackNames()]));
  expect(wx.api.getStorageSync('tovik_black_names_data')).toEqual(['name']);
  expect(control.requests('cdn')).toHaveLength(2);
});
