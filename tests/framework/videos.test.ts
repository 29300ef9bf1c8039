import { expect, test } from 'vitest';
import { DAY } from '../player/time.ts';
import { ids, type Launch, launch, loggedIn, recordCallbacks } from './launch.ts';

const SHOW_REWARDED = 'qj_jsbridge_showrewardvideo';
const LOAD_REWARDED = 'qj_jsbridge_loadrewardvideoad';
const VIDEO_LISTS = { rewardads: ids('A', 'B@hyad', 'C'), fullads: ids('A', 'B@hyad', 'C') };
const KINDS = [
  { rule: 'rule_rewardad', kind: 'rewarded', call: SHOW_REWARDED },
  { rule: 'rule_fullad', kind: 'fullScreen', call: 'qj_jsbridge_showfullscreenvideo' },
] as const;

const requestedIds = (run: Launch, call: string) => run.messages(call).map(message => message.id);

test.each(
  (['android', 'ios'] as const).flatMap(host => [
    { host, ...KINDS[0], outcome: 'watched', expected: ['start', 'end', 'success', 'close'] } as const,
    {
      host,
      ...KINDS[0],
      outcome: 'tapped',
      expected: ['start', 'click', 'end', 'success', 'close'],
    } as const,
    { host, ...KINDS[0], outcome: 'skipped', expected: ['start', 'skip', 'close'] } as const,
    { host, ...KINDS[0], outcome: 'silent', expected: ['start'] } as const,
    { host, ...KINDS[0], outcome: 'none', expected: ['error'] } as const,
    { host, ...KINDS[1], outcome: 'watched', expected: ['start', 'end', 'success', 'close'] } as const,
    {
      host,
      ...KINDS[1],
      outcome: 'tapped',
      expected: ['start', 'click', 'end', 'success', 'close'],
    } as const,
    { host, ...KINDS[1], outcome: 'skipped', expected: ['start', 'skip', 'close'] } as const,
    { host, ...KINDS[1], outcome: 'none', expected: ['error'] } as const,
  ]),
)(
  'a $kind video on $host with the outcome $outcome calls the callbacks $expected',
  async ({ host, rule, kind, outcome, expected }) => {
    const run = await loggedIn({ host, switches: VIDEO_LISTS });
    const heard: string[] = [];
    run.screen.adOutcomes[kind] = outcome;
    run.qj_common[rule].show(recordCallbacks(heard));
    await run.advance(4000);
    expect(heard).toEqual(expected);
  },
);

test('in a plain browser, a simulated full-screen video ends after 2 s, and a rewarded one pays after 5 s', async () => {
  const run = await loggedIn({ host: 'browser', switches: VIDEO_LISTS });
  const heard: string[] = [];
  run.qj_common.rule_rewardad.show(recordCallbacks(heard));
  run.qj_common.rule_fullad.show(recordCallbacks(heard));
  await run.advance(4900);
  expect(heard).toEqual(['end']);
  await run.advance(200);
  expect(heard).toEqual(['end', 'success']);
});

test.each(KINDS)(
  'the game tries the ad ids for a $kind video in turn, and waits for a loading video only at the last id',
  async ({ rule, kind, call }) => {
    const run = await loggedIn({ switches: VIDEO_LISTS });
    const heard: string[] = [];
    run.screen.adOutcomes[kind] = code => (code === 'A' ? 'none' : 'waiting');
    run.qj_common[rule].show(recordCallbacks(heard));
    await run.advance(200);
    run.screen.ads[0].tell('loading');
    run.screen.ads[0].fail();
    await run.advance(200);
    run.screen.ads[1].tell('loading');
    await run.advance(200);
    expect(run.messages(call)).toEqual([
      { id: 'A', channel: 'csj', wait: false },
      { id: 'B', channel: 'hyad', wait: false },
      { id: 'C', channel: 'csj', wait: true },
    ]);
    expect(heard).toEqual([]);
  },
);

test.each(KINDS)(
  'if the shell throws in the call that shows a $kind video, the game shows the next one instead',
  async ({ rule }) => {
    const run = await launch({ switches: VIDEO_LISTS });
    const create = run.shell!.createBridge.bind(run.shell);
    run.shell!.createBridge = name => ({
      call(call, text) {
        if (text?.includes('"id":"A"')) throw new Error('The ad network is missing');
        return create(name)!.call(call, text);
      },
    });
    await run.start();
    const heard: string[] = [];
    run.qj_common[rule].show(recordCallbacks(heard));
    await run.advance(4000);
    expect(heard).toEqual(['start', 'end', 'success', 'close']);
  },
);

test.each(KINDS)(
  '$kind videos of a disabled ad network are skipped, even if a request names that network',
  async ({ rule, kind, call }) => {
    const run = await loggedIn({ switches: VIDEO_LISTS });
    const errors: unknown[] = [];
    const request = { error: (params: unknown) => errors.push(params), errorparams: 7 };
    run.screen.adOutcomes[kind] = 'none';
    run.qj_common[rule].addFilter('hyad');
    run.qj_common[rule].show(request);
    run.qj_common[rule].show({ ...request, code: 'X', channel: 'hyad' });
    await run.advance(300);
    expect(requestedIds(run, call)).toEqual(['A', 'C']);
    expect(errors).toEqual([7, 7]);

    run.qj_common[rule].removeFilter('hyad');
    run.qj_common[rule].show({ code: 'X', channel: 'hyad' });
    await run.advance(100);
    expect(run.messages(call).at(-1)).toEqual({ id: 'X', channel: 'hyad', wait: true });
  },
);

test("the game requests a video with the ad ids of the video's group first, and then with the general ad ids", async () => {
  const run = await launch({
    switches: { rewardads: ids('C@topon', 'A@gdt'), rewardads_2_3: ids('A@csj', 'B@gdt') },
  });
  run.services.setPlayer(run.device.phone.user.openid, { ads: { tag: 3 } });
  await run.start();
  run.screen.adOutcomes.rewarded = 'none';
  run.services.clearRequests();
  run.qj_common.rule_rewardad.show({ idgroup: 2, serial: 55 });
  await run.advance(300);
  expect(run.messages(SHOW_REWARDED).map(({ id, channel }) => `${id}@${channel}`)).toEqual([
    'B@gdt',
    'C@topon',
    'A@gdt',
  ]);
  expect(run.reports().slice(0, 2)).toEqual(['999337 2 55', '-101 3 rewardads_2_3']);
});

test("if the player's group for ads is unknown, a video uses the ad ids meant for all players", async () => {
  const run = await launch({ switches: VIDEO_LISTS });
  run.services.answer('ad-tag', { reply: { code: 0 } });
  await run.start();
  run.qj_common.rule_rewardad.preload();
  run.qj_common.rule_rewardad.show({ idgroup: 1, serial: 55 });
  await run.advance(2500);
  expect(requestedIds(run, SHOW_REWARDED)).toEqual(['A']);
  await run.advance(30_000);
  expect(requestedIds(run, LOAD_REWARDED)).toEqual([]);
  expect(run.reports()).toContain('-102 55 1');
});

test('if no list of videos is configured, the default list is used, and without any list the caller gets an error', async () => {
  const run = await loggedIn();
  const heard: string[] = [];
  run.qj_common.rule_fullad.show(recordCallbacks(heard));
  await run.advance(100);
  expect(heard).toEqual(['error']);
  run.qj_common_def_config.DEFAULT_PFCONFIG_FULLADS = ids('D');
  run.qj_common.rule_fullad.show(recordCallbacks(heard));
  await run.advance(100);
  expect(run.screen.ads).toMatchObject([{ code: 'D' }]);
});

test.each([
  { second: ids('X'), loaded: ['W', 'X', 'A', 'C'] },
  { second: '[{"code":', loaded: ['W', 'X'] },
])(
  'preloading rewarded videos waits for the configuration and then loads $loaded',
  async ({ second, loaded }) => {
    const run = await launch({
      switches: { ...VIDEO_LISTS, rewardads_1_3: ids('W', 'X', 'Y'), rewardads_2_3: second },
    });
    run.services.setPlayer(run.device.phone.user.openid, { ads: { tag: 3 } });
    run.services.answer('getIp.action', { delay: 1500 });
    run.screen.adOutcomes.rewarded = code => ('WA'.includes(code) ? 'none' : 'watched');
    await run.start();
    run.qj_common.rule_rewardad.addFilter('hyad');
    run.qj_common.rule_rewardad.preload([1, 2]);
    await run.advance(2000);
    expect(requestedIds(run, LOAD_REWARDED)).toEqual(loaded);
  },
);

test("a rewarded video that was already shown or loaded isn't preloaded again", async () => {
  const run = await loggedIn({ switches: VIDEO_LISTS });
  run.qj_common.rule_rewardad.show({});
  for (let round = 0; round < 3; round++) {
    await run.advance(200);
    run.qj_common.rule_rewardad.preload();
  }
  await run.advance(200);
  expect(requestedIds(run, LOAD_REWARDED)).toEqual(['B', 'C']);
});

test('if a request to preload a video names no group, the game uses the groups of the previous request', async () => {
  const run = await loggedIn({ switches: { rewardads: ids('P'), rewardads_1_6: ids('A', 'B') } });
  run.tovik.Account.setAdTag(6);
  for (const groups of [[1], []]) {
    run.qj_common.rule_rewardad.preload(groups);
    await run.advance(200);
  }
  expect(requestedIds(run, LOAD_REWARDED)).toEqual(['A', 'P', 'B']);
});

test.each([
  {
    outcome: 'tapped',
    reports: [
      ...['-32 55 csj&A', '10000005 0 55_0', '10000008 0 55', '999331 A 1_55', '10000010 0 55'],
      ...['10000009 0 55_0', '-34 55 csj&A', '999332 A 1_55_1'],
    ],
  },
  {
    outcome: 'skipped',
    reports: [
      '-32 55 csj&A',
      '10000005 0 55_0',
      '10000008 0 55',
      '999331 A 1_55',
      '-35 55 csj&A',
      '10000009 0 55_2',
    ],
  },
  {
    outcome: 'none',
    reports: ['-39 A_csj csj&A', '-33 55 csj&A', '10000005 0 55_1', '10000006 0 55_1', '10000009 0 55_1'],
  },
] as const)(
  'every step of a rewarded video with the outcome $outcome is reported to the log service',
  async ({ outcome, reports }) => {
    const run = await loggedIn();
    run.screen.adOutcomes.rewarded = outcome;
    run.qj_common.platform.showRewardedVideoAd({ code: 'A', channel: 'csj', serial: 55 });
    await run.advance(4000);
    expect(run.reports()).toEqual(['-31 55 csj&A', '10000006 0 55_0', '999330 csj&A 55', ...reports]);
    expect(run.services.requests('video-time')).toHaveLength(outcome === 'tapped' ? 1 : 0);
  },
);

test.each([
  { host: 'android', key: 'qj_localdef_videocntpreday' },
  { host: 'ios', key: 'qj_common_def_report_videocntpreday' },
] as const)(
  'on $host, the tenth and the twentieth rewarded video of a day are reported, and the next day starts at zero',
  async ({ host, key }) => {
    const run = await loggedIn({ host });
    run.screen.adOutcomes.rewarded = 'silent';
    const watch = async (serial: number) => {
      run.qj_common.platform.showRewardedVideoAd({ code: 'A', channel: 'csj', serial });
      run.screen.ads.at(-1)?.finish();
      await run.advance(50);
    };
    for (let serial = 1; serial <= 21; serial++) await watch(serial);
    expect(run.reports().filter(line => /^99933[34]/.test(line))).toEqual(['999333 0 10', '999334 0 20']);

    run.host.jumpWallTime(DAY);
    await watch(22);
    expect(JSON.parse(run.device.storage.get(key)!)).toMatchObject({ cnt: 1 });
  },
);

test.each([
  { rule: 'rule_rewardad', kind: 'rewarded' },
  { rule: 'rule_fullad', kind: 'fullScreen' },
] as const)(
  'if the game requests a $kind video twice before it starts, the first request fails and the second request succeeds',
  async ({ rule, kind }) => {
    const run = await loggedIn({ switches: { rewardads: ids('A'), fullads: ids('A') } });
    const heard: string[][] = [[], [], []];
    for (const [index, outcome] of (['waiting', 'watched', 'watched'] as const).entries()) {
      run.screen.adOutcomes[kind] = outcome;
      run.qj_common[rule].show(recordCallbacks(heard[index]));
      await run.advance(5000);
    }
    expect(heard[0]).toEqual(['error']);
    expect(heard[1]).toContain('end');
    expect(heard[1]).not.toContain('error');
  },
);
