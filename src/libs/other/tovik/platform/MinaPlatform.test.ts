import { describe, expect, test } from 'vitest';
import { GAME_ID, GAME_PATH, OPENID, runSdkInMessenger } from '../../../../../tests/doubles/sdkRun.ts';

describe('httpRequest', () => {
  test.each([
    ['/services/a/b', 302, 1, 'resolved'],
    ['/services/a/b', 404, 3, 'rejected'],
    ['/services/a/MiniGameLog/log/event.action', 504, 1, 'rejected'],
    ['/services/a/VideoTimeReport/data/report.action', 504, 1, 'rejected'],
  ])(
    'a request to %s that always gets status %i is sent %i times and finally %s',
    async (address, status, sends, outcome) => {
      const { tovik, control, finish } = await runSdkInMessenger();
      control.answer('*', { status });
      const request = finish(tovik.Platform.instance.httpRequest(address));
      expect(
        await request.then(
          () => 'resolved',
          () => 'rejected',
        ),
      ).toBe(outcome);
      expect(control.requests()).toHaveLength(sends);
    },
  );

  test('no request is sent while the phone is offline', async () => {
    const { tovik, wx, control, finish } = await runSdkInMessenger();
    wx.networkType = 'none';
    await expect(finish(tovik.Platform.instance.httpRequest('/services/a/b'))).rejects.toBe('当前网络不可用');
    expect(control.requests()).toEqual([]);
  });
});

describe('login', () => {
  test('the messenger login succeeds at the third attempt, and the log contains no login code', async () => {
    const { wx, logIn, sent, params, logged } = await runSdkInMessenger();
    wx.scopes.add('scope.userInfo');
    wx.loginFailures = 2;
    expect(await logIn(true)).toBe(OPENID);
    expect(sent('getOpenId2.action')).toEqual([
      `gameId=77&code=${OPENID}.CODE1&encryptedData=CIPHER%2B%3D%3D&iv=VECTOR%3D%3D&unionId=true` +
        '&sourceType=tovik&sourceId=tovik&model=Phone%209%20Pro',
    ]);
    const steps = params('newUser.action');
    expect(steps.map(({ stepid, param1 }) => `${stepid}:${param1}`).join(' ')).toBe('1: 2:0 2:1 3: 4:1');
    expect(wx.api.getStorageSync('tovik_user_account')).toMatchObject({ openid: OPENID });
    expect(logged()).not.toMatch(/CODE1|CIPHER|VECTOR/);
  });

  test('if the login service keeps failing, the messenger login gives up after three requests', async () => {
    const { tovik, control, finish, params } = await runSdkInMessenger();
    control.answer('login', { status: 500 });
    await expect(finish(tovik.init(GAME_ID, GAME_PATH))).rejects.toMatchObject({ statusCode: 500 });
    expect(params('login').map(({ unionId }) => unionId)).toEqual(['false', 'false', 'false']);
  });
});

test.each<[string, string, { version?: string; jumps?: boolean; ad_image?: string }]>([
  ['the other app', 'allows this', { jumps: true }],
  ['a code to scan', 'refuses', {}],
  ['nothing', 'refuses, and the picture with the code has the wrong format', { ad_image: 'code.webp' }],
  ['a code to scan', 'has version 2.1.9', { version: '2.1.9', jumps: true }],
  ['the other app', 'has version 2.10.0', { version: '2.10.0', jumps: true }],
])(
  'if a mini-game in the messenger tries to open another app, the player sees %s (the messenger %s)',
  async (seen, _reason, { version = '2.9.0', jumps = false, ad_image = 'code.png' }) => {
    const { tovik, wx, screen, finish } = await runSdkInMessenger();
    Object.assign(wx, { SDKVersion: version, opensOtherApps: jumps });
    expect(
      await finish(tovik.Platform.instance.launchTo({ ad_image })).then(
        () => true,
        () => false,
      ),
    ).toBe(seen !== 'nothing');
    expect(screen.opened.filter(opened => opened === ad_image)).toHaveLength(
      seen === 'a code to scan' ? 1 : 0,
    );
  },
);

test('the SDK registers a player for a notification again only after the previous registration has expired', async () => {
  const { tovik, host, control, logIn, finish, sent } = await runSdkInMessenger();
  await logIn();
  control.answer('regNotify.action', { reply: { time: host.wallTime() + 60_000 } });
  const subscribe = () => finish(new tovik.MinaPlatform().subscribe(1, 'form'));
  await subscribe();
  await subscribe();
  host.jumpWallTime(60_000);
  await subscribe();
  expect(sent('regNotify.action')).toHaveLength(2);
});

describe('files', () => {
  test('getCacheRes returns the web address of a picture at first, and the path of its local copy after the download', async () => {
    const { tovik, wx, host } = await runSdkInMessenger();
    const cached = (url: string, wait = false) => tovik.Platform.instance.getCacheRes(url, wait);
    const url = 'https://cdn.example/ad/a.png';
    expect(await Promise.all([cached(url), cached(url, true)])).toEqual([url, url]);
    await host.advance(50);
    expect(await cached(url)).toBe('wxfile://usr/tovik/cdn.example/ad/a.png');
    wx.downloadStatus = 404;
    expect(await cached('https://cdn.example/b.png', true)).toBe('https://cdn.example/b.png');
    expect(tovik.MinaPlatform.downloadQueue).toEqual([]);
  });

  test.each([
    'http://cdn.example/a.png',
    'https://cdn.example',
    'https://cdn.example/',
    'https://cdn.example/../../save',
    'https://cdn.example/./a.png',
    'https://cdn.example/..\\save',
  ])('downloading a picture from the unsafe address %s changes no file', async url => {
    const { tovik, wx } = await runSdkInMessenger();
    await tovik.Platform.instance.getCacheRes('https://cdn.example/a.png', true);
    const before = new Map(wx.files);
    expect(await tovik.Platform.instance.getCacheRes(url, true)).toBe(url);
    expect(wx.files).toEqual(before);
  });

  test('when writeFile writes "list_2", it deletes the older version "list_1", but it never overwrites an existing "list_2"', async () => {
    const { tovik, wx } = await runSdkInMessenger();
    const write = (name: string, content = name) => tovik.Platform.instance.writeFile(name, content);
    for (const name of ['list_1', 'lists_1', 'list_2']) write(name);
    expect(write('list_2', 'other')).toBe('wxfile://usr/tovikadwx/list_2');
    expect(['..', 'a/b', 'a\\b', ''].map(name => write(name))).toEqual(['', '', '', '']);
    expect([...wx.files.values()].filter(Boolean)).toEqual(['lists_1', 'list_2']);
  });
});
