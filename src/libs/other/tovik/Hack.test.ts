import { expect, test, vi } from 'vitest';
import { GAME_ID, OPENID, runSdk, runSdkInMessenger } from '../../../../tests/doubles/sdkRun.ts';
import type { LaunchOptions, OPXConfig } from './index.ts';

const SHARING_LEVELS = { 'most strictly': '0', moderately: '1', 'least strictly': '2' };

test.each<[keyof typeof SHARING_LEVELS, string, { switches?: Record<string, string>; check: unknown }]>([
  ['least strictly', 'the settings are empty', { check: 1 }],
  [
    'least strictly',
    'the settings contain a level of their own',
    { switches: { level: '0' }, check: undefined },
  ],
  [
    'most strictly',
    'this version of the game is under review',
    { switches: { codeVer: '1.3.2', status: '0' }, check: 1 },
  ],
  [
    'least strictly',
    'the review of this version is over',
    { switches: { codeVer: '1.3.2', status: '1' }, check: 1 },
  ],
  [
    'least strictly',
    'only another version is under review',
    { switches: { codeVer: '1.3.1', status: '0' }, check: 1 },
  ],
  ['most strictly', "the player's region is blocked", { switches: { 'time9-18': '0' }, check: 0 }],
  ['least strictly', 'the mark of a blocked region is a text instead of a number', { check: '0' }],
  ['moderately', 'it is one of the restricted hours', { switches: { 'time9-18': '0' }, check: 1 }],
  [
    'least strictly',
    'only other hours are restricted',
    {
      switches: { 'time9-17': '0', 'time9-18': '1', 'time17-6': '0', 'xtime9-18': '0' },
      check: 1,
    },
  ],
])('sharing is restricted %s if %s', async (strictness, _situation, { switches = {}, check }) => {
  const { tovik, control, finish } = await runSdk({ wallTime: new Date(2024, 4, 15, 18, 59).getTime() });
  control.answer('switchboard', { reply: { open: JSON.stringify(switches), check, city: '杭州' } });
  expect(await finish(tovik.getOpenLevel('1.3.2', GAME_ID))).toEqual({
    ...switches,
    level: SHARING_LEVELS[strictness],
    ipAddr: '',
    ipArea: { country: '', province: '', city: '杭州' },
  });
});

test.each([
  [{ status: 500 }, '2'],
  ['nonsense', '2'],
  [{ error: 1 }, '2'],
  [{ reply: { open: '{' } }, '0'],
  [{ reply: { open: '5' } }, '0'],
  [{ reply: { open: '[]' } }, '0'],
] as const)(
  'if the server sends no readable settings, sharing is restricted most strictly: reply %j',
  async (order, next) => {
    const { tovik, control, finish } = await runSdk();
    control.answer('switchboard', order, 1);
    expect(await finish(tovik.getOpenLevel('1.3.2', GAME_ID))).toEqual({ level: '0' });
    expect(await finish(tovik.getOpenLevel('1.3.2', GAME_ID))).toMatchObject({ level: next });
  },
);

test('a version is under review, even if its number or status has spaces at the ends', async () => {
  const { tovik, control, finish } = await runSdk();
  control.setSwitches({ codeVer: '1.3.2 ', status: ' 0' });
  expect(await finish(tovik.getOpenLevel('1.3.2', GAME_ID))).toMatchObject({ level: '0' });
});

test('`getOpenLevel` loads the settings only once, even if it is called twice at the same time', async () => {
  const { tovik, control, finish, sent } = await runSdk();
  expect(await tovik.getOpenLevel('1.3.2')).toEqual({ level: '0' });
  control.setSwitches({ codeVer: '1.3.2', status: '0' });
  const [game, own] = await finish(
    Promise.all([tovik.getOpenLevel('1.3.2', GAME_ID), tovik.getOpenLevel('', 5)]),
  );
  expect([game.level, own.level]).toEqual(['0', '2']);
  expect(tovik.Hack.appStatus).toBe(game);
  expect(tovik.Env.openLevelData).toBe(own);
  expect(sent('getIp.action')).toEqual(['gameId=77']);
});

test('players in the listed cities and provinces, or outside mainland China, are not forced to share links', async () => {
  const { tovik } = await runSdk();
  const limited = (sharemodecity: string, country: string, province: string, city: string) => {
    const config: OPXConfig = { level: '2', sharemodecity, ipArea: { country, province, city } };
    return tovik.Hack.checkShareCityLimit(config);
  };
  expect(limited('北京,浙江', '中国', '浙江', '杭州')).toBe(true);
  expect(limited('北京,杭州', '中国', '浙江', '杭州')).toBe(true);
  expect(limited('all', '中国', '浙江', '杭州')).toBe(true);
  expect(limited('', '中国', '香港', '')).toBe(true);
  expect(limited('', '法国', '', '')).toBe(true);
  expect(limited('北京', '', '', '')).toBe(false);
});

test.each<[LaunchOptions, string, boolean]>([
  [{ scene: 1037, referrerInfo: { appId: 'assistant' } }, '', false],
  [{ scene: 1037, referrerInfo: { appId: 'other' } }, '', true],
  [{ scene: '1048', query: {} }, '', false],
  [{ scene: 1048, query: { type: 'share' } }, '', true],
  [{ scene: 1005 }, '', false],
  [{ scene: '1005' }, '', true],
  [{ scene: 1044 }, '1011', false],
  [{ scene: 1044 }, '1048', false],
  [{ scene: 'tovik' }, 'tovik', true],
])(
  'players who come from certain places, such as a scanned code, are not urged to share: opened %j, first source "%s", urged %s',
  async (launch, sourceId, allowed) => {
    const { tovik } = await runSdk();
    tovik.Env.launchOptions = launch;
    tovik.Account.setAccount({ openid: OPENID, sourceId });
    expect(tovik.Hack.isStrongFission('assistant')).toBe(allowed);
  },
);

test('a visit to the About page is reported once, with its duration', async () => {
  const { wx, host, logIn, params } = await runSdkInMessenger();
  await logIn();
  wx.hide({ targetAction: 8, targetPagePath: 'NewWAProfileViewController' });
  await host.advance(2500);
  wx.show({});
  wx.show({});
  await host.advance(50);
  expect(params('event.action')).toMatchObject([
    { eventid: '12345', param1: '192.0.2.10' },
    { eventid: '123451', param2: '2.5' },
  ]);
});

test('with `outCheckEnable`, sending the mini-game to the background closes it, except once after a call of `outRequest`', async () => {
  const { tovik, wx, screen } = await runSdkInMessenger();
  tovik.Hack.outCheckEnable = true;
  tovik.Hack.outCheckEnable = true;
  tovik.Hack.outRequest();
  wx.hide({});
  expect(screen.hasExited).toBe(false);
  const exit = vi.spyOn(screen, 'exit');
  wx.hide({});
  tovik.Hack.outCheckEnable = false;
  wx.hide({});
  expect(exit).toHaveBeenCalledOnce();
});
