/*
 * Runs the login, status and update functions of the SDK against test doubles and checks the
 * requests, log lines and account data that result. Each test creates a run of its own, sets the
 * service's replies through `control`, and lets `finish` bring the returned promise to its end.
 * The recorded requests are then read back by service, path or action. Order matters in many
 * tests: replies, region and switches must be set before the call that is meant to meet them.
 */
import { describe, expect, test } from 'vitest';
import {
  GAME_ID,
  GAME_PATH,
  OPENID,
  runSdk,
  runSdkInMessenger,
  tableShell,
} from '../../../../tests/doubles/sdkRun.ts';

/**
 * The login test expects these values in the request, and the log test searches the log for the
 * ids. The shell's key is `mode`, but the request sends the same value as `model`, with the space
 * encoded: `Phone%209`.
 */
const DEVICE = {
  oaid: 'oaid-1234-5678',
  androidId: '9774d56d682e549c',
  mode: 'Phone 9',
  imei: '490154203237518',
  mac: '02:00:5E:10:00:01',
};
/**
 * The reply `store` of `getMetaDataByKey` comes back as `sourceType` in the login request.
 */
const android = (launch = '') =>
  tableShell('android', {
    getPhoneModel: JSON.stringify(DEVICE),
    getMetaDataByKey: 'store',
    getAppLaunchOptions: launch,
  });

describe('init', () => {
  test('the visitor login creates an account at the first start, and uses the same account at the next start', async () => {
    const { tovik, host, finish, control } = await runSdk();
    // Copies the list of requests as soon as `init` resolves, so that requests sent later can't
    // satisfy the check of the order below.
    const login = tovik
      .init(GAME_ID, GAME_PATH)
      .then(openid => ({ openid, asked: host.requests.map(({ url }) => url).join() }));
    const { openid, asked } = await finish(login);
    expect(openid).toHaveLength(28);
    expect(asked).toMatch(/share\.json.*advlist\.json.*version\.json.*getIp\.action/);
    expect(tovik.Account.getAccount()).toMatchObject({ openid, lastLoginTime: 0, sourceId: 'tovik' });
    expect(tovik.Account.getADTag()).toBe(6);
    expect(control.players()).toEqual([openid]);

    // The second run gets nothing from the first but its storage, so the same openid can only come
    // back if the login kept the account there.
    const next = await runSdk({ storage: host.storage });
    expect(await next.finish(next.tovik.init(GAME_ID, GAME_PATH))).toBe(openid);
  });

  test('the visitor login sends the device, channel and inviter that the native shell provides', async () => {
    const { tovik, finish, sent, params } = await runSdk({
      native: android('type=share&shareid=share_77_1&userid=oFriend'),
    });
    const openid = await finish(tovik.init(GAME_ID, GAME_PATH));
    // Compares the whole query as one text, so a changed order of parameters fails too. `openId`
    // is still empty at a first start, and `shareid` and `userid` of the launch text become
    // `sourceId` and `sourceOpenId`.
    expect(sent('GetOpenIdApp.action')).toEqual([
      'gameId=77&unionId=false&sourceType=store&sourceId=share_77_1&model=Phone%209&openId=&imei=490154203237518' +
        '&sourceOpenId=oFriend&androidId=9774d56d682e549c&oaId=oaid-1234-5678&mac=02:00:5E:10:00:01',
    ]);
    const client = tovik.Account.getClientUUID();
    // Steps 3 and 4 are the begin and end of our own service's login. The begin can only name the
    // client's UUID as the user, because the openid isn't known until the login has succeeded.
    expect(params('newUser.action')).toMatchObject([
      { stepid: '3', userid: client },
      { stepid: '4', userid: openid, param1: '1', param2: `${client}_success_50` },
    ]);
    expect(params('shareIn.action')).toMatchObject([{ from_share_userid: 'oFriend' }]);
    expect(tovik.Account.is7DayUser()).toBe(true);
  });

  // In the first two cases a reply arrives but contains no account, and `init` rejects with a
  // text. In the last two the request itself fails, and `init` rejects with an object that holds
  // the `reason`.
  test.each([
    [{ error: 5 }, '初始化用户账号失败', 'errorcode=5'],
    ['nonsense', '初始化用户账号失败', 'errorcode=undefined'],
    [{ status: 500 }, { reason: 'status' }, '服务器登录失败：'],
    ['nothing', { reason: 'timeout' }, '服务器登录失败：'],
  ] as const)(
    'if the login service replies %j, the visitor login fails and starts no background downloads',
    async (order, reason, detail) => {
      const { tovik, finish, control, params } = await runSdk();
      control.answer('login', order);
      // Turns the rejection into a value that can be compared. If the login succeeded by mistake,
      // the result would be a plain openid and the next check would fail. The longer time lets the
      // case without a reply reach its timeout.
      const failure = await finish(tovik.init(GAME_ID, GAME_PATH), 10_500).catch(error => ({ error }));
      expect(failure).toMatchObject({ error: reason });
      // Index 0 is the report of the login's begin, index 1 that of its end.
      expect(params('newUser.action')[1]).toMatchObject({
        param1: '0',
        param2: expect.stringContaining(detail),
      });
      expect(control.requests().filter(({ service }) => !['login', 'log'].includes(service))).toEqual([]);
    },
  );
});

describe('initWithAccount', () => {
  test('the login with an account of the native shell loads the account before it reports the device', async () => {
    const { tovik, logIn, control } = await runSdk({ native: android() });
    control.setPlayer(OPENID, { account: { createTime: 1604999912345, lastLoginTime: 1605000000000 } });
    control.setSwitches({ shareUrl: 'https://example.com/in' });
    await logIn();
    expect(tovik.Account.getAccount()).toMatchObject({ sid: '0499991WXYZ', lastLoginTime: 1605000000000 });
    // Checks only the order of the three paths; other requests may lie between them.
    expect(
      control
        .requests()
        .map(({ path }) => path)
        .join(),
    ).toMatch(/setAccountLogin.*setAccount4info.*get\.do/);
    expect(tovik.Account.getUserEarliestTime()).toBe(1604999912345);
    expect(tovik.Account.is7DayUser()).toBe(false);
    expect(tovik.Env).toMatchObject({ shareUrl: 'https://example.com/in', wxpublicUrl: '' });
  });

  test('the login with an account of the native shell fails if the openid is empty', async () => {
    const { tovik, finish, sent } = await runSdk();
    await expect(finish(tovik.initWithAccount(GAME_ID, GAME_PATH, { openid: '' }))).rejects.toBeUndefined();
    // `initWithAccount` starts these downloads before it checks the account, so they are expected
    // once each although the login fails. The friend service must not be asked, because
    // registering the source comes after the check.
    const counts = ['share.json', 'advlist.json', 'getIp.action', 'friend'].map(
      action => sent(action).length,
    );
    expect(counts).toEqual([1, 1, 1, 0]);
  });

  test('a login that failed because the friend service was down succeeds when the service works again', async () => {
    const { logIn, control } = await runSdk();
    control.answer('friend', { status: 503 }, 1);
    await expect(logIn()).rejects.toBeUndefined();
    await expect(logIn()).resolves.toBeUndefined();
  });
});

test('opening the game through a share is reported once, even if the login is repeated', async () => {
  const { logIn, control, params } = await runSdk({ native: android('type=share&shareid=share_77_1') });
  control.answer('friend', { status: 500 }, 3);
  // The arrival is reported before the registration has its result, so a login that fails later
  // has already sent the report. The flag that prevents a second one must therefore survive failed
  // logins.
  for (let tries = 0; tries < 4; tries++) await logIn().catch(() => {});
  expect(params('shareIn.action')).toMatchObject([{ from_share_id: 'share_77_1' }]);
});

test('values from a launch link cannot add or replace parameters of a request', async () => {
  // Unencoded, the `&` parts would become parameters of their own, and the `#` would cut off the
  // rest of the address.
  const evil = 'x&openId=victim&userid=victim&gameid=1 #';
  const query = { shareid: evil, userid: evil, shareinfoid: evil, sharetime: evil, spt: evil, page_id: evil };
  const adQuery = { adid: evil, sgid: evil, gdt_vid: evil, weixinadinfo: evil };
  const { tovik, wx, host, logIn, control, params } = await runSdkInMessenger(wx => {
    wx.launch = { scene: 1007, query: { type: 'share', ...query } };
  });
  await logIn();
  for (const type of ['wxad', 'link', 'ad']) wx.show({ query: { type, ...adQuery } });
  tovik.SNS.inviteAccept(evil, evil, 5, 0);
  await host.advance(100);

  // Makes sure that the text really reached each of these requests. Otherwise the search below
  // could pass just because the values were never sent.
  for (const action of ['getOpenId2', 'shareIn', 'wxadIn', 'linkIn', 'sdkLogin', 'setSource']) {
    expect(Object.values(params(`${action}.action`)[0]).join(), action).toContain(evil);
  }
  expect(
    control.requests().filter(({ url }) => /&(openId=victim|userid=victim|gameid=1)|#/.test(url)),
  ).toEqual([]);
});

test.each(['visitor', 'shell'])('the log of the first %s login contains no unmasked ids', async kind => {
  const { tovik, finish, logged, host } = await runSdk({ native: android() });
  const unionid = 'uUnion9876543210abcdef';
  // The two logins resolve with different types, one with the openid and one with nothing, hence
  // `unknown`.
  await finish<unknown>(
    kind === 'shell'
      ? tovik.initWithAccount(GAME_ID, GAME_PATH, { openid: OPENID, unionid })
      : tovik.init(GAME_ID, GAME_PATH),
  );
  tovik.Report.reportEvent(1);
  tovik.Share.commonShare({ serial: 1 });
  await host.advance(200);

  const openid = tovik.Account.getOpenId();
  // Shows that the log was captured and that the openid appears with only its first four
  // characters, which gives the negative checks below their meaning.
  expect(logged()).toContain(`tovik更新openid成功${openid.slice(0, 4)}***`);
  for (const id of [openid, unionid, DEVICE.imei, DEVICE.androidId, DEVICE.oaid, DEVICE.mac]) {
    expect(logged()).not.toContain(id);
  }
});

test("each call of getStatus asks the server again whether sharing is restricted in the player's region", async () => {
  const { tovik, finish, control } = await runSdk();
  // Without `init` or an argument there is no game id, so the call rejects without a reason.
  await expect(tovik.getStatus()).rejects.toBeUndefined();
  expect(await finish(tovik.getStatus(GAME_ID))).toMatchObject({ status: '1', ipCheck: '1' });
  // With `check` at 0, `status` must turn from "1" to "0" although the settings themselves haven't
  // changed. A reused earlier reply would still give "1".
  control.setRegion({ check: 0 });
  expect(await finish(tovik.getStatus(GAME_ID))).toMatchObject({ status: '0', ipCheck: '0' });
});

test('in the developer tool, a newer SDK is announced once per half day, even if showLog is off', async () => {
  const { tovik, host, control, sent, logged } = await runSdkInMessenger(wx => {
    wx.platform = 'devtools';
  });
  await host.advance(50);
  tovik.Env.showLog = false;
  tovik.checkUpdate();
  control.answer('version.php', { reply: { version: '3.5.0', build: '1' } }, 1);
  host.jumpWallTime(2 * 3_600_000);
  // The expected total of 3 + 1 leaves room for only one request from this check and the one
  // before the time jump together.
  tovik.checkUpdate();
  tovik.log('quiet');
  await host.advance(50);
  // The first check can't reach the service, so the adapter sends that request three times.
  expect(sent('version.php')).toHaveLength(3 + 1);
  expect(logged()).toContain('最新版本号：3.5.0 build 1');
  expect(logged()).not.toContain('quiet');
});
