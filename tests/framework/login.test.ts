import { expect, test } from 'vitest';
import { DAY } from '../player/time.ts';
import { newDevice, World } from '../player/World.ts';
import { launch, loggedIn } from './launch.ts';

const HOSTS = ['android', 'ios', 'browser'] as const;
const RETRY_TOAST = '登陆失败，5秒后尝试重新进入游戏';
const LOGIN_REQUEST = 'setAccountLogin.action';

test.each(HOSTS)(
  "on %s, a login delivers the user, the account, the server's time and the save record, in this order",
  async host => {
    const run = await launch({ host });
    run.services.setClock(run.host.wallTime() + 3 * DAY);
    await run.start();

    const chain = ['EVT_USERINFO', 'EVT_TOVIK_ACCOUNT_OK', 'EVT_SD_VERSION_OK', 'EVT_SD_SERVERDATA_OK'];
    expect(run.events.map(event => event.name).filter(name => chain.includes(name))).toEqual(chain);
    expect(run.heard('EVT_TOVIK_OPXCONFIG_OK')).toMatchObject([{ level: '2', active: '1' }]);
    const { platform, tovik, servertime, rule_shareorvideo } = run.qj_common;
    expect(tovik.openid).toBe(platform.userInfo?.openid);
    expect(run.services.players()).toEqual([tovik.openid]);
    expect(tovik.newPlayer).toBe(true);
    expect(Math.abs(servertime.now - run.services.now())).toBeLessThan(100);
    expect(run.heard('EVT_TOVIK_LASTTRUESHARETM_OK')).toHaveLength(1);
    expect(rule_shareorvideo.lastTrueShareTime).toBe(0);
    expect(run.reports().filter(line => /^-[1-4] 1 \d+$/.test(line))).toHaveLength(3);
    expect(run.reports()).toContainEqual(expect.stringMatching(/^-4 0 \d+$/));
    expect(run.toasts()).toEqual([]);
  },
);

test('if the shell throws, the login and the check for installed apps fail, so that the game does not wait for them', async () => {
  const run = await launch();
  const call = () => {
    throw new Error('The messenger is missing');
  };
  run.shell!.createBridge = () => ({ call });
  const { login } = await run.start();
  const check = run.qj_common.platform.checkAppInstall(['app']).catch(() => 'rejected');
  await run.advance(20);
  expect(await Promise.race([login, 'pending'])).toHaveProperty('rejected');
  expect(await Promise.race([check, 'pending'])).toBe('rejected');
});

test.each(['android', 'ios'] as const)(
  "after a login on %s, the game knows the player's name and picture from the native app",
  async host => {
    const run = await launch({ host });
    const { login } = await run.start();
    const { user } = run.device.phone;
    const { openid, unionid } = user;

    expect(await login).toEqual({ resolved: user });
    expect(run.qj_common.platform.userInfo).toEqual({
      openid,
      unionid,
      nickName: user.nickname,
      avatarUrl: user.headimgurl,
      gender: 1,
    });
    expect(run.qj_common.tovik.shortid).toBe(openid.substring(11, 15) + openid.substring(24));
    expect(run.messages('qj_common_syncaccountinfo')).toEqual([
      { openid, accountCreateTime: run.services.player(openid)?.account.createTime },
    ]);
  },
);

test('`tovik.newPlayer` is false for a player who has logged in before', async () => {
  const [world, device] = [new World(), newDevice()];
  await loggedIn({ world, device });
  world.services.control.setPlayer(device.phone.user.openid, {
    account: { lastLoginTime: world.now() + DAY },
  });
  const run = await loggedIn({ world, device });
  expect(run.qj_common.tovik.newPlayer).toBe(false);
});

test.each(HOSTS)(
  'on %s, a player can start the game as a visitor, without being asked to log in',
  async host => {
    const run = await launch({ host });
    const { login } = await run.start('tovik');
    expect(await login).toEqual({ resolved: undefined });
    expect(run.qj_common.tovik.openid).toBeTruthy();
    expect(run.heard('EVT_SD_SERVERDATA_OK')).toEqual([undefined]);
    expect(run.calls.filter(call => call.name.includes('loginplatform'))).toEqual([]);
  },
);

test.each([
  ['error', '授权失败'],
  ['cancel', '用户取消'],
] as const)(
  'if the shell\'s login ends with "%s", the game\'s login fails too, and no player account is created',
  async (ending, text) => {
    const run = await launch();
    run.screen.loginEnding = ending;
    const { login } = await run.start();
    expect(await login).toEqual({ rejected: text });
    expect(run.qj_common.platform.userInfo).toBeUndefined();
    expect(run.services.players()).toEqual([]);
  },
);

test.each(['android', 'ios'] as const)(
  'on %s, each step of the login is reported once, and only after the player is known',
  async host => {
    const run = await launch({ host });
    run.screen.loginEnding = 'cancel';
    await run.start();
    run.qj_common.platform.login('wx').catch(() => {});
    await run.advance(1000);
    expect(run.reports()).toEqual([]);
    run.screen.loginEnding = 'complete';
    run.qj_common.platform.login('wx');
    await run.advance(1000);
    expect(run.reports().filter(line => line.startsWith('-7'))).toEqual(['-7 wx 0', '-7 wx 3', '-7 wx 1']);
  },
);

test('if the shell sends an unreadable user record, the login fails and the previous user is kept', async () => {
  const run = await loggedIn();
  const { platform } = run.qj_common;
  const user = platform.userInfo;
  run.screen.login = () => new Promise(() => {});
  const refused = expect(platform.login('wx')).rejects.toThrow(SyntaxError);
  run.shell?.answer('qj_jsbridge_logincomplete', '<html>');
  await run.advance(100);
  await refused;
  expect(platform.userInfo).toBe(user);
});

test("if the player logs in again with another messenger account, the player's game account stays the same", async () => {
  const run = await loggedIn();
  const { openid } = run.qj_common.tovik;
  run.device.phone.user = newDevice().phone.user;
  run.qj_common.platform.loginPlatform('wx');
  await run.advance(500);
  expect(run.qj_common.platform.userInfo?.openid).toBe(run.device.phone.user.openid);
  expect(run.qj_common.tovik.openid).toBe(openid);
  expect(run.reports()).toEqual(['-7 wx 0', '-7 wx 1']);
  expect(run.heard('EVT_TOVIK_ACCOUNT_OK')).toHaveLength(1);
});

const OUTAGES = [
  ['down', { status: 500 }],
  ['silent', 'nothing'],
  ['too late', { delay: 15_000 }],
] as const;

test.each(HOSTS.flatMap(host => OUTAGES.map(([how, order]) => ({ host, how, order }))))(
  'on $host, if the account service is $how, the player sees a message, and the start continues when it works again',
  async ({ host, order }) => {
    const run = await launch({ host });
    run.services.answer(LOGIN_REQUEST, order);
    await run.start();
    for (let seconds = 0; seconds < 90 && run.toasts().length < 2; seconds++) await run.advance(1000);
    expect(run.toasts()).toEqual([RETRY_TOAST, RETRY_TOAST]);
    expect(run.screen.modals.map(modal => modal.content)).toEqual(
      host === 'ios' ? ['登陆失败，请重试()'] : [],
    );
    expect(run.heard('EVT_TOVIK_ACCOUNT_OK')).toEqual([]);

    run.services.lift();
    await run.advance(6000);
    expect(run.heard('EVT_TOVIK_ACCOUNT_OK')).toHaveLength(1);
    expect(run.heard('EVT_SD_SERVERDATA_OK')).toHaveLength(1);
  },
);

test("an unreadable reply from the account service doesn't stop the start, because the shell already knows the player", async () => {
  const run = await launch();
  run.services.answer(LOGIN_REQUEST, 'nonsense');
  await run.start();
  expect(run.qj_common.tovik.account?.openid).toBe(run.device.phone.user.openid);
  expect(run.heard('EVT_SD_SERVERDATA_OK')).toHaveLength(1);
});

test('a start without any network continues by itself when the network is back', async () => {
  const run = await launch();
  run.services.answer('*', { status: 502 });
  await run.start();
  await run.advance(20_000);
  expect(run.toasts()).toContain(RETRY_TOAST);
  run.services.lift();
  await run.advance(6000);
  expect(run.heard('EVT_SD_SERVERDATA_OK')).toHaveLength(1);
  expect(await run.qj_common.tovik.getADTag()).toBeTruthy();
});

test.each([
  ['complete', 1],
  ['cancel', 0],
] as const)(
  'a new login that ends with "%s" stops the retries of the login before it',
  async (ending, accounts) => {
    const run = await launch();
    run.services.answer(LOGIN_REQUEST, { status: 500 });
    await run.start();
    run.screen.loginEnding = ending;
    run.qj_common.platform.login('wx').catch(() => {});
    await run.advance(1000);
    run.services.lift();
    await run.advance(12_000);
    expect(run.heard('EVT_TOVIK_ACCOUNT_OK')).toHaveLength(accounts);
  },
);

test.each([
  ['网络错误', '网络错误'],
  [new Error('timeout'), 'timeout'],
  [{ errMsg: 'request:fail' }, 'request:fail'],
  [{ code: 3 }, ''],
  [undefined, ''],
])(
  'a visitor\'s login that fails with %o shows an error message with "%s" in brackets',
  async (reason, words) => {
    const run = await launch({ host: 'ios' });
    run.tovik.init = () => Promise.reject(reason);
    const { login } = await run.start('tovik');
    expect(await login).toHaveProperty('rejected');
    expect(run.screen.modals).toMatchObject([{ title: '提示', content: `登陆失败，请重试(${words})` }]);
  },
);

test('if the account never becomes ready, a dialog offers to close the game', async () => {
  const run = await launch({ host: 'ios' });
  run.tovik.Account.getAccountSafe = () => Promise.reject();
  run.tovik.initWithAccount = async () => {};
  await run.start();
  expect(run.screen.modals).toMatchObject([{ content: '账号初始化失败，请重新打开游戏' }]);
  run.screen.modals[0].answer(true);
  await run.advance(100);
  expect(run.screen.hasExited).toBe(true);
});

test.each([...OUTAGES, ['talking nonsense', 'nonsense']] as const)(
  'if the service that switches features on and off is %s, the game starts with the default settings',
  async (_how, order) => {
    const run = await launch();
    run.services.answer('getIp.action', order);
    await run.start();
    expect(run.heard('EVT_SD_SERVERDATA_OK')).toHaveLength(1);
    await run.advance(35_000);
    expect(run.heard('EVT_TOVIK_OPXCONFIG_OK')).toEqual([{ level: '0' }]);
    expect(run.qj_common.config.safe).toBe(true);
    expect(run.toasts()).toEqual([]);
  },
);

test('the game starts without error messages even if the services for logs and ads fail', async () => {
  const run = await launch();
  for (const service of ['log', 'cdn', 'ad-tag', 'earliest-sighting'])
    run.services.answer(service, 'nothing');
  await run.start();
  expect(run.heard('EVT_SD_SERVERDATA_OK')).toHaveLength(1);
  await run.advance(35_000);
  expect(run.toasts()).toEqual([]);
});

test('an invitation is accepted only if it comes from another player', async () => {
  const device = newDevice();
  const accept = async (launchQuery: string) => {
    const run = await loggedIn({ device, launchQuery });
    const accepted = run.qj_common.tovik.invateAccept('9', 5, 'bargain').then(
      () => true,
      () => false,
    );
    await run.advance(500);
    return {
      accepted: await accepted,
      sent: run.services.requests('setSource.action').map(({ params }) => params),
    };
  };
  expect(await accept('')).toEqual({ accepted: false, sent: [] });
  expect(await accept(`userid=${device.phone.user.openid}`)).toEqual({ accepted: false, sent: [] });
  expect(await accept('userid=friend#1&haggle=9')).toMatchObject({
    accepted: true,
    sent: [{ sourceId: 'friend#1', param: '9', type: '5', extend: 'bargain' }],
  });
});

test('an analytics report sends "null" for each of its two parameters that is missing', async () => {
  const run = await loggedIn();
  run.qj_common.tovik.reportEvent(4711);
  await run.advance(100);
  expect(run.reports()).toEqual(['4711 null null']);
});

test.each(HOSTS)(
  'on %s, no line of the log contains an id of the player or of the friend who invited them',
  async host => {
    const inviter = newDevice().phone.user.openid;
    const run = await launch({ host, launchQuery: `userid=${inviter}` });
    run.services.answer(
      'getBigDataVersion.action',
      { reply: { error: 1, openId: run.device.phone.user.openid } },
      1,
    );
    await run.start();
    await run.advance(6000);
    const { platform, serverdata } = run.qj_common;
    platform.shareAppMessage({ serial: 1, platform: 'wx' });
    serverdata.sendDataToServer({ mobile: '13800138000' });
    run.trace('Test::trace->', platform.userInfo, ` and again ${platform.userInfo?.unionid}`);
    await run.advance(1000);

    const log = run.host.logs.map(line => line.text).join('\n');
    const { openid, unionid } = platform.userInfo!;
    expect(log).toContain(`${openid?.slice(0, 4)}***`);
    for (const secret of [openid, unionid, inviter, run.device.phone.deviceId, '13800138000']) {
      expect(log).not.toContain(secret);
    }
  },
);
