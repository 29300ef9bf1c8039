import { describe, expect, test, vi } from 'vitest';
import {
  advance,
  onBricks,
  onSecondEngine,
  onThirdEngine,
} from '../../../../../tests/doubles/foreignEngines.ts';
import { GAME_ID, GAME_PATH, OPENID, runSdkInMessenger } from '../../../../../tests/doubles/sdkRun.ts';

const DEVICE = JSON.stringify({ mode: 'Lotus 8', imei: 'i1', androidId: 'a1', mac: 'm1', oaid: 'o1' });

describe('TTPlatform', () => {
  const onTT = () => runSdkInMessenger(() => vi.stubGlobal('tt', {}));

  test.each([0, 1])(
    'in the host app "tt", a player can log in anonymously after %i failed logins',
    async failures => {
      const { wx, host, control, logIn, sent, params } = await onTT();
      wx.loginFailures = failures;
      control.answer('getTTOpenId.action', { reply: { anonymous_openid: OPENID } });
      expect(await logIn()).toBe(OPENID);
      expect(sent('getTTOpenId.action')).toEqual([
        `gameId=77&code=${OPENID}.CODE1&anonymous_code=&encryptedData=&iv=&unionId=false&sourceType=tovik&sourceId=tovik&model=Phone%209%20Pro`,
      ]);
      wx.show({ query: { type: 'link' } });
      await host.advance(100);
      expect(params('event.action')).toMatchObject([{ eventid: '0', param1: OPENID }]);
      expect([...sent('newUser.action'), ...sent('linkIn.action')]).toEqual([]);
    },
  );

  test('if the host app "tt" refuses every login request, the login fails after six requests', async () => {
    const { wx, logIn } = await onTT();
    wx.loginFailures = 7;
    await expect(logIn()).rejects.toEqual({ errMsg: 'fail login' });
    expect(wx.loginFailures).toBe(1);
  });
});

test.each([
  [0, 1],
  [5, 0],
])(
  'in the host app "qq", only a player without an earlier login is reported to the ad network: last login at %i',
  async (lastLoginTime, times) => {
    const { tovik, control, logIn, params } = await runSdkInMessenger(wx => {
      vi.stubGlobal('qq', wx.api);
      vi.stubGlobal('wx', undefined);
      wx.scopes.add('scope.userInfo');
      wx.launch = { query: { qz_gdt: 'click', adid: '4' } };
    });
    control.answer('getQQOpenId.action', { reply: { openid: OPENID, lastLoginTime } });
    control.answer('add', { reply: {} });
    await logIn();
    expect(params('getQQOpenId.action')).toMatchObject([{ unionId: 'true' }]);
    const record = { click_id: 'click', openid: OPENID, action_type: 'REGISTER', gdt_acid: '', adid: '4' };
    expect(params('conversion')).toEqual(Array(times).fill(record));
    expect(tovik.Platform.instance.writeFile('a', 'text')).toBe('wxfile://usr/tovikadqq/a');
  },
);

describe('BricksPlatform', () => {
  test('in the host app "bricks", a login stores the player\'s account in a file', async () => {
    const { tovik, stored, control } = await onBricks();
    const openid = await tovik.init(GAME_ID, GAME_PATH);
    expect(JSON.parse(stored.get('GameSandBox://tovik_user_account')!)).toMatchObject({ openid });
    expect(tovik.Env.launchOptions).toEqual({ scene: 3, query: { type: 'ad', adid: '5' } });
    const host = tovik.Platform.instance;
    control.answer('b', { reply: { list: [1] } });
    expect(await host.httpRequest('/services/a/b')).toEqual({ list: [1] });
    await expect(host.httpRequest('/services/a/c')).rejects.toBe('HTTP请求失败，statusCode=404');
  });

  test('in the host app "bricks", timers count frames to measure time', async () => {
    const { tovik, state } = await onBricks();
    const [once, again] = [vi.fn(), vi.fn()];
    tovik.Platform.instance.setTimeout(once, 100);
    const interval = tovik.Platform.instance.setInterval(again, 200);
    await advance(450);
    tovik.Platform.instance.clearInterval(interval);
    await advance(450);
    expect([state.tickers, once.mock.calls.length, again.mock.calls.length]).toEqual([[6, 12], 1, 2]);
  });

  test('a game in the host app "bricks" can open another game with parameters', async () => {
    const { tovik, state } = await onBricks();
    const host = tovik.Platform.instance;
    for (const page of ['index?a=1?b', 'a=2']) await host.launchTo({ appid: '12', page });
    expect(state.jumps).toEqual([
      [12, 'a=1?b'],
      [12, 'a=2'],
    ]);
    const heard: unknown[] = [];
    for (state.shareCode of [0, 4])
      host.share(
        { title: '来玩' },
        (...result) => heard.push(result),
        code => heard.push(code),
      );
    expect([heard, state.shares[0].summary]).toEqual([[[1, true], 4], '来玩']);
  });
});

describe('SecondEnginePlatform', () => {
  const answers = {
    getPhoneModel: DEVICE,
    getMetaDataByKey: 'NullPointerException',
    getAppLaunchOptions: 'type=ad&adid=9',
    getNativeAppOpenId: OPENID,
  };

  test('in a game on another engine (SecondEngine), the native shell provides the openid and the device data for the login', async () => {
    const { tovik, control, calls, requests } = await onSecondEngine('Android', answers);
    const login = tovik.init(GAME_ID, GAME_PATH);
    await advance(100);
    expect(await login).toBe(OPENID);
    expect(tovik.Env).toMatchObject({
      tovikImei: 'i1',
      tovikChannel: 'tovik',
      appLaunchOptions: 'type=ad&adid=9',
    });
    expect(calls.filter(call => call.startsWith('getNativeAppOpenId'))).toEqual([
      'getNativeAppOpenId',
      `getNativeAppOpenId ${OPENID}`,
    ]);
    expect(control.requests('GetOpenIdApp.action')).toMatchObject([
      { params: { openId: OPENID, sourceId: '9' } },
    ]);
    expect(requests.find(({ url }) => url.includes('GetOpenIdApp'))!.url).toMatch(/action\?t=\d+&gameId=77/);
  });

  test('in a game on another engine (SecondEngine), the login fails if the native shell does not reply within 10 seconds', async () => {
    const silent = await onSecondEngine('iOS');
    const failing = expect(silent.tovik.init(GAME_ID, GAME_PATH)).rejects.toBeDefined();
    await advance(10_000);
    await failing;
    const broken = await onSecondEngine('iOS', { getNativeAppOpenId: new Error('no bridge') });
    expect(await broken.tovik.init(GAME_ID, GAME_PATH)).toHaveLength(28);
  });

  test.each([
    ['1', true],
    ['0', false],
    [new Error('no bridge'), false],
  ])(
    'in a game on another engine (SecondEngine), launchToSync reports success only if the native shell replies "1": %s',
    async (clickApp, opened) => {
      const { tovik } = await onSecondEngine('iOS', { clickApp });
      const done = vi.fn();
      tovik.Platform.instance.launchToSync({ appid: 'a' }, done);
      await advance(50);
      expect(done.mock.calls).toEqual([[opened]]);
    },
  );
});

describe('ThirdEnginePlatform', () => {
  const TEXT = 'Ljava/lang/String;';

  test.each([
    [
      'Android',
      [
        `getPhoneModel ()${TEXT}`,
        `getAppLaunchOptions ()${TEXT}`,
        `getNativeAppOpenId2 (${TEXT})V id`,
        `getMetaDataByKey (${TEXT})${TEXT} TOVIK_CHANNEL`,
        `setAccountCreateTime (${TEXT})V 5`,
      ],
    ],
    [
      'iOS',
      [
        'getPhoneModel',
        'getAppLaunchOptions',
        'getMetaDataByKey: TOVIK_CHANNEL',
        'getMetaDataByKey: TOVIK_IMEI',
        'setAccountCreateTime: 5',
      ],
    ],
    ['Windows', []],
  ])(
    'in a game on another engine (ThirdEngine), the SDK calls only native functions that the shell has on %s',
    async (os, expected) => {
      const { tovik, calls } = await onThirdEngine(os, {
        getPhoneModel: DEVICE,
        getAppLaunchOptions: 'Exception',
        getMetaDataByKey: 'Exception',
        'getMetaDataByKey:': 'Exception',
      });
      tovik.Platform.instance.onHide('id');
      tovik.Platform.instance.sendCreateTime2Native(5);
      expect(calls).toEqual(expected.map(call => `TovikNativeUtils ${call}`));
      expect(tovik.Env).toMatchObject({ appLaunchOptions: '', tovikChannel: 'tovik' });
    },
  );

  test('in a game on another engine (ThirdEngine), the native shell provides the openid for the login', async () => {
    const { tovik, control } = await onThirdEngine('Android', { getNativeAppOpenId: OPENID });
    expect(await tovik.init(GAME_ID, GAME_PATH)).toBe(OPENID);
    control.answer('b', { status: 399 }, 1);
    control.answer('b', { status: 400 });
    const request = () => tovik.Platform.instance.httpRequest('/services/a/b');
    expect(await request()).toBe('');
    await expect(request()).rejects.toBe('HTTP请求失败，statusCode=400');
  });
});
