/*
 * Runs the SDK against a fake native shell that answers from a table and records each call as the
 * method name followed by its argument. Together the tests fix which shell methods are called on
 * each system, how odd or failing replies are handled, and how requests and storage behave in
 * `EnginePlatform`.
 */
import { expect, test } from 'vitest';
import { GAME_ID, GAME_PATH, OPENID, runSdk, tableShell } from '../../../../../tests/doubles/sdkRun.ts';

const LAUNCH = { getAppLaunchOptions: 'a=1' };
/**
 * The values that remain in `Env` if no reply is usable. The channel then has its default.
 */
const NOTHING_READ = { phoneModel: '', tovikImei: '', tovikChannel: 'tovik', appLaunchOptions: '' };

// An exception text only empties its own value, and a failing `getNativeAppOpenId2` is caught on
// the spot, so the launch options are still read. Text that isn't JSON makes the parser throw,
// which ends all further reading. That is why the third row expects no launch options although the
// shell offers them.
test.each([
  [
    'android',
    {
      getPhoneModel: '{"mode":"P9","imei":"49"}',
      getMetaDataByKey: 'store',
      getNativeAppOpenId2: new Error(),
      ...LAUNCH,
    },
    { phoneModel: 'P9', tovikImei: '49', tovikChannel: 'store', appLaunchOptions: 'a=1' },
  ],
  [
    'android',
    { getPhoneModel: 'SecurityException', getMetaDataByKey: 'NullPointerException', ...LAUNCH },
    { ...NOTHING_READ, appLaunchOptions: 'a=1' },
  ],
  ['android', { getPhoneModel: 'not JSON', ...LAUNCH }, NOTHING_READ],
  [
    'ios',
    { getPhoneModel: 'P9', 'getMetaDataByKey: TOVIK_IMEI': '49', ...LAUNCH },
    { phoneModel: 'P9', tovikImei: '49', tovikChannel: 'tovik', appLaunchOptions: 'a=1' },
  ],
] as const)(
  'the SDK reads device and channel from the replies of the %s shell, and ignores error texts: %j',
  async (system, answers, facts) => {
    const { tovik, logIn } = await runSdk({ native: tableShell(system, answers) });
    await logIn();
    expect(tovik.Env).toMatchObject(facts);
  },
);

// The order matters, because `toEqual` compares the whole list. On iOS, methods that take an
// argument have a colon at the end of their name.
test.each([
  [
    'android',
    [
      'getPhoneModel',
      `getNativeAppOpenId2 ${OPENID}`,
      'getMetaDataByKey TOVIK_CHANNEL',
      'getAppLaunchOptions',
    ],
  ],
  [
    'ios',
    [
      'getPhoneModel',
      'getMetaDataByKey: TOVIK_CHANNEL',
      'getMetaDataByKey: TOVIK_IMEI',
      'getAppLaunchOptions',
    ],
  ],
] as const)('the SDK calls the %s shell with the method names of that system', async (system, calls) => {
  // The table is empty here, so this also shows that missing answers don't stop the reading early.
  const shell = tableShell(system);
  const { tovik } = await runSdk({ native: shell });
  tovik.Platform.instance.onHide(OPENID);
  expect(shell.calls).toEqual(calls);
});

test('a visitor whose storage was deleted gets the account back from the native shell', async () => {
  const shell = tableShell('ios', { 'getNativeAppOpenId:': OPENID });
  const { tovik, finish, logged } = await runSdk({ native: shell });
  expect(await finish(tovik.init(GAME_ID, GAME_PATH))).toBe(OPENID);
  // This call has the openid as its argument, so it is the one that writes the account back after
  // the login.
  expect(shell.calls).toContain(`getNativeAppOpenId: ${OPENID}`);
  // The log line with the openid has no quote or equals sign after the name, so the name pattern
  // of `mask` misses it. It stays hidden because `addSecret` runs before `log`.
  expect(logged()).not.toContain(OPENID);
});

test('an exception text from the native shell is not used as an openid', async () => {
  const { tovik, finish } = await runSdk({
    native: tableShell('android', { getNativeAppOpenId: 'java.io.IOException' }),
  });
  // The exception text contains dots, so it could never match this pattern.
  expect(await finish(tovik.init(GAME_ID, GAME_PATH))).toMatch(/^o\w{27}$/);
});

// In the last row there is no shell at all. The missing bridge throws inside `launchToSync`, which
// must still answer `false`.
test.each([
  ['1', true],
  ['0', false],
  [new Error('gone'), false],
  [undefined, false],
])('another app counts as opened only if the native shell replies "1": %s', async (clickApp, opened) => {
  const { tovik, logIn } = await runSdk({
    native: (clickApp && tableShell('android', { clickApp })) || undefined,
  });
  await logIn();
  const answers: boolean[] = [];
  tovik.Ad.clickSync({ appid: 'a', page: '?x=1' }, 0, answer => answers.push(answer));
  // Nothing is awaited after the click, so the single answer must arrive before `clickSync`
  // returns.
  expect(answers).toEqual([opened]);
});

test('requests use GET only for the method "get" in lower case, and never encode their parameters', async () => {
  const { tovik, host } = await runSdk();
  for (const [url, params, method] of [
    ['/a', {}],
    ['/a?x=1', { y: 'b&c' }],
    ['/a', { y: 2, z: null }, 'GET'],
  ] as const) {
    // No reply is awaited, because the request is already sent when `httpRequest` returns its
    // promise.
    tovik.Platform.instance.httpRequest(url, params, method);
  }
  // An address that already has a query is extended with `&`, empty parameters add no question
  // mark, and `null` is sent as the word "null".
  expect(host.requests).toMatchObject([
    { method: 'GET', url: '/a' },
    { method: 'GET', url: '/a?x=1&y=b&c' },
    { method: 'POST', url: '/a', body: 'y=2&z=null' },
  ]);
});

test('missing or unreadable storage keys give an empty text', async () => {
  // A single `{` is incomplete JSON, so parsing fails and the fallback is returned.
  const { tovik } = await runSdk({ storage: new Map([['tovik_broken', '{']]) });
  expect(['broken', 'missing'].map(key => tovik.Platform.instance.getStorage(key))).toEqual(['', '']);
});
