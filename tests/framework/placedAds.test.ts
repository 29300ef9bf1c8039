import { expect, test } from 'vitest';
import { promotedApps } from '../../services/outside/catalogue.ts';
import { DAY } from '../player/time.ts';
import { newDevice } from '../player/World.ts';
import { ids, type Launch, type LaunchOptions, launch, loggedIn } from './launch.ts';

const THREE_AD_IDS = ids('A', 'B@hyad', 'C');
const AD_LISTS = {
  bannerads: THREE_AD_IDS,
  expressads: THREE_AD_IDS,
  interstitialads: THREE_AD_IDS,
  fullads: THREE_AD_IDS,
};
const SHOW_EXPRESS = 'qj_jsbridge_showexpressad';
const KINDS = [
  { rule: 'rule_banner', kind: 'banner', name: 'bannerad' },
  { rule: 'rule_express', kind: 'express', name: 'expressad' },
  { rule: 'rule_interstitial', kind: 'interstitial', name: 'interstitialad' },
] as const;

const requestedIds = (run: Launch, call: string) =>
  run.messages(`qj_jsbridge_${call}`).map(message => message.id);

/**
 * Logs in with a catalogue of three apps (category 13) and three shops (category 14) to advertise. The shops have the same
 * names as the apps.
 */
async function withPromotions(options: LaunchOptions, delay = 0): Promise<Launch> {
  const run = await launch(options);
  const list = [13, 14].flatMap(category =>
    promotedApps.map(app => ({ ...app, adid: app.aid * 100 + category, category, table: 10 })),
  );
  run.services.answer('version.json', { reply: { ver: 'promotions.json' } });
  run.services.answer('promotions.json', { reply: list });
  // Delay the reply with the feature switches. The SDK returns the list of promoted apps only after this reply.
  run.services.answer('getIp.action', { delay });
  await run.start();
  return run;
}

/** Shows the ad of a dialog several times, one after the other. Returns the channel of each ad. */
async function adsUnderDialogs(run: Launch, dialogs: number): Promise<string[]> {
  const channels = [];
  for (let dialog = 0; dialog < dialogs; dialog++) {
    run.qj_common.rule_express.show({ top: 670 });
    await run.advance(200);
    channels.push(run.screen.adsOnScreen[0]?.channel ?? 'nothing');
    run.qj_common.platform.hideExpressAd();
  }
  return channels;
}

const promotedAppNames = (run: Launch, channel: string) =>
  run
    .messages(SHOW_EXPRESS)
    .flatMap(message => (message.channel === channel ? message.extra.appid.split('.')[2] : []));

test.each(KINDS)(
  'a request for a $kind ad tries the ids of all allowed networks, and reports one error if all fail',
  async ({ rule, kind, name }) => {
    const run = await loggedIn({ switches: AD_LISTS });
    let errors = 0;
    run.screen.adOutcomes[kind] = 'none';
    run.qj_common[rule].addFilter('hyad');
    run.qj_common[rule].show({ error: () => errors++ });
    await run.advance(300);
    expect(requestedIds(run, `show${name}`).slice(0, 2)).toEqual(['A', 'C']);
    expect(errors).toBe(1);

    run.screen.adOutcomes[kind] = 'watched';
    run.qj_common[rule].show();
    await run.advance(300);
    expect(run.screen.adsOnScreen).toMatchObject([{ kind, code: 'A' }]);
  },
);

test.each([...KINDS, { rule: 'rule_fullad', kind: 'fullScreen', name: 'fullscreenvideo' } as const])(
  'preloading a $kind ad waits for the list of ids, stays with an id that works, and starts over if none does',
  async ({ rule, kind, name }) => {
    const run = await launch({ switches: AD_LISTS });
    run.services.answer('getIp.action', { delay: 1500 });
    await run.start();
    const preload = async (working: string) => {
      run.screen.adOutcomes[kind] = code => (working.includes(code) ? 'watched' : 'none');
      run.calls.length = 0;
      run.qj_common[rule].preload();
      await run.advance(1000);
      return requestedIds(run, `load${name}`).join('');
    };
    expect([await preload('B'), await preload('B'), await preload(''), await preload('A')]).toEqual([
      'AB',
      'B',
      'BC',
      'A',
    ]);
  },
);

test('if a failed load is reported twice, the game loads only one other ad instead', async () => {
  const run = await loggedIn({ switches: AD_LISTS });
  const answer = run.shell!.answer.bind(run.shell);
  run.shell!.answer = () => {};
  run.qj_common.rule_interstitial.preload();
  for (const text of ['fail', 'fail']) answer('qj_jsbridge_loadinterstitialback_A', text);
  await run.advance(100);
  expect(requestedIds(run, 'loadinterstitialad')).toEqual(['A', 'B']);
});

test('two interstitial ads requested at the same time both try the whole list of ids', async () => {
  const run = await loggedIn({ switches: AD_LISTS });
  run.screen.adOutcomes.interstitial = 'waiting';
  const refuse = async (index: number) => {
    run.screen.ads[index].fail();
    await run.advance(100);
  };
  run.qj_common.rule_interstitial.show();
  await refuse(0);
  run.qj_common.rule_interstitial.show();
  await refuse(1);
  await refuse(2);
  expect(requestedIds(run, 'showinterstitialad').join('')).toBe('ABACB');
});

test('a setting decides how many interstitial ads the game requests with one ad id before using the next id', async () => {
  const run = await loggedIn({
    switches: { interstitialads: [{ code: 'A', channel: 'csj', more: 3 }, ...ids('B')] },
  });
  let errors = 0;
  run.qj_common.rule_interstitial.show({ error: () => errors++ });
  await run.advance(300);
  const sent = run.messages('qj_jsbridge_showinterstitialad').map(({ id, more }) => `${id}${more}`);
  expect(sent).toEqual(['A3', 'A3', 'A3', 'B0']);
  expect(errors).toBe(1);
});

test('if an interstitial ad is set to be shown several times in a row, its end is reported only after the last time', async () => {
  const run = await loggedIn({ switches: { interstitialads: [{ code: 'A', channel: 'csj', more: 2 }] } });
  run.screen.adOutcomes.interstitial = 'waiting';
  let ends = 0;
  run.qj_common.rule_interstitial.show({ end: () => ends++ });
  for (const over of [0, 1]) {
    run.screen.ads[over].finish();
    await run.advance(100);
    expect(ends).toBe(over);
  }
});

test.each([
  { host: 'android', message: { id: 'A', channel: 'csj_back', top: 0 }, isShowing: true },
  { host: 'ios', message: { id: 'A', channel: 'csj' }, isShowing: false },
] as const)(
  'a banner ad on $host stays on the screen until it is closed',
  async ({ host, message, isShowing }) => {
    const run = await loggedIn({ host, switches: AD_LISTS });
    const { platform, rule_banner } = run.qj_common;
    rule_banner.show();
    await run.advance(100);
    expect(run.messages('qj_jsbridge_showbannerad')).toEqual([message]);
    expect(platform.isBannerAdShowing({ code: 'A' })).toBe(isShowing);
    rule_banner.closeAll();
    expect(run.messages('qj_jsbridge_closebannerad')).toEqual([{}]);
    expect(run.screen.adsOnScreen).toEqual([]);
    expect(platform.isBannerAdShowing({ code: 'A' })).toBe(false);
  },
);

test.each([
  ['android', 'showBannerAd', 'banner', '-81 10000006 -82 -87'],
  [
    'android',
    'showInterstitialAd',
    'interstitial',
    '-41 10000006 -42 10000005 10000008 999409 -47 10000010 999410 -48 10000009',
  ],
  ['android', 'showFullScreenVideo', 'fullScreen', '-71 -72 999407 999408 -74'],
  ['android', 'showExpressAd', 'express', '-61 10000006 -62 10000005 10000008 999411 -67 10000010'],
  ['ios', 'showBannerAd', 'banner', ''],
  [
    'ios',
    'showInterstitialAd',
    'interstitial',
    '-41 10000006 -42 10000005 10000008 -47 10000010 -48 10000009',
  ],
  ['ios', 'showFullScreenVideo', 'fullScreen', '-71 -72 -74'],
  ['ios', 'showExpressAd', 'express', '-61 10000006 -62 10000005 10000008 -67 10000010'],
] as const)(
  'on %s, showing and tapping an ad sends exactly the reports defined for this kind of ad: %s',
  async (host, show, kind, steps) => {
    const run = await loggedIn({ host });
    run.screen.adOutcomes[kind] = 'tapped';
    run.qj_common.platform[show]({ code: 'A', channel: 'csj', serial: 55 });
    await run.advance(3500);
    expect(
      run
        .reports()
        .map(line => line.split(' ')[0])
        .join(' '),
    ).toBe(steps);
    expect([...run.device.storage.keys()].filter(key => key.endsWith('cntpreday'))).toHaveLength(
      host === 'ios' ? 0 : 1,
    );
  },
);

test('the reports about an ad say where in the game the ad was requested', async () => {
  const run = await loggedIn();
  run.screen.adOutcomes.interstitial = 'tapped';
  run.qj_common.platform.showInterstitialAd({ code: 'A', channel: 'csj', serial: 55 });
  await run.advance(3500);
  expect(run.reports()).toEqual([
    '-41 55 csj&A',
    '10000006 1 55_0',
    '-42 55 csj&A',
    '10000005 1 55_0',
    '10000008 1 55',
    '999409 A 1_55',
    '-47 55 csj&A',
    '10000010 1 55',
    '999410 A 1_55',
    '-48 55 csj&A',
    '10000009 1 55_0',
  ]);
});

test.each([
  ['loadBannerAd', { kind: 'banner', start: ['-84'], success: ['-85'], failure: '-86' }],
  [
    'loadInterstitialAd',
    { kind: 'interstitial', start: ['-44', '10000002 1'], success: ['-45', '10000004 1'], failure: '-46' },
  ],
  [
    'loadRewardVideoAd',
    { kind: 'rewarded', start: ['-36', '10000002 0'], success: ['-37', '10000004 0'], failure: '-38' },
  ],
  ['loadFullScreenVideoAd', { kind: 'fullScreen', start: ['-76'], success: ['-77'], failure: '-78' }],
  [
    'loadExpressAd',
    { kind: 'express', start: ['-64', '10000002 2'], success: ['-65', '10000004 2'], failure: '-66' },
  ],
] as const)(
  'the log service gets a report when `%s` starts to load an ad, and another one with the outcome',
  async (load, { kind, start, success, failure }) => {
    const run = await loggedIn();
    for (const outcome of ['watched', 'none'] as const) {
      run.screen.adOutcomes[kind] = outcome;
      run.qj_common.platform[load]({ code: 'A', channel: 'csj', serial: 55 });
      await run.advance(300);
    }
    const withValues = (step: string) => (step.includes(' ') ? `${step} null` : `${step} 55 csj&A`);
    expect(run.reports()).toEqual([...start, ...success, ...start, failure].map(withValues));
  },
);

test('unknown messages from the shell about an ad are ignored', async () => {
  const run = await loggedIn();
  run.screen.adOutcomes.express = 'waiting';
  run.qj_common.platform.showExpressAd({ code: 'A', channel: 'csj' });
  await run.advance(100);
  run.services.clearRequests();
  for (const word of ['reward', 'constructor', '{"cmd":"toString"}', '{', 'null', ''])
    run.screen.ads[0].tell(word);
  await run.advance(100);
  expect(run.reports()).toEqual([]);
});

test.each([
  { quotas: '', channels: 'csj csj csj' },
  { quotas: '0,0', channels: 'csj csj csj' },
  { quotas: '2,1', channels: 'deeplink zf zf deeplink' },
  { quotas: '1,0,3', channels: 'deeplink deeplink deeplink csj nothing deeplink' },
  { quotas: 'x,1', channels: 'deeplink csj csj csj' },
])(
  'a setting decides how many ads of each kind dialogs show in turn (setting: $quotas, ads: $channels)',
  async ({ quotas, channels }) => {
    const run = await withPromotions({ switches: { ...AD_LISTS, xinxiliu_and_daochu: quotas } });
    const expected = channels.split(' ');
    expect(await adsUnderDialogs(run, expected.length)).toEqual(expected);
    expect(new Set(run.screen.ads.map(ad => ad.top))).toEqual(new Set([670]));
  },
);

test("dialogs show different kinds of ads in turn, and an ad that code requests by its id doesn't disturb this order", async () => {
  const run = await withPromotions({ switches: { ...AD_LISTS, xinxiliu_and_daochu: '1,1' } });
  run.qj_common.rule_express.show({ code: 'X', channel: 'gdt' });
  expect(run.screen.ads).toMatchObject([{ code: 'X' }]);
  expect(await adsUnderDialogs(run, 2)).toEqual(['deeplink', 'zf']);
});

test('each promoted shop is shown only a number of times a day, even after restarts, and again on the next day', async () => {
  const options = {
    device: newDevice(),
    switches: { ...AD_LISTS, xinxiliu_and_daochu: '99', deeplink_showcnt_oneday: '2' },
  };
  const first = await withPromotions(options);
  await adsUnderDialogs(first, 4);
  const second = await withPromotions(options);
  expect(await adsUnderDialogs(second, 3)).toEqual(['deeplink', 'deeplink', 'csj']);
  const shown = [...promotedAppNames(first, 'deeplink'), ...promotedAppNames(second, 'deeplink')];
  expect(shown.sort()).toEqual(['koi', 'koi', 'panda', 'panda', 'teahouse', 'teahouse']);

  second.host.jumpWallTime(DAY);
  expect(await adsUnderDialogs(second, 1)).toEqual(['deeplink']);
});

test("a promoted shop that the player has tapped isn't shown again on the same day", async () => {
  const run = await withPromotions({ switches: { ...AD_LISTS, xinxiliu_and_daochu: '99' } });
  run.device.storage.set('_QJ_RULE_DEEPLINK_CLKPREDAY', 'unreadable');
  run.qj_common.rule_express.show();
  await run.advance(200);
  run.screen.ads[0].tap();
  await run.advance(100);
  await adsUnderDialogs(run, 8);
  const [tapped, ...later] = promotedAppNames(run, 'deeplink');
  expect(later).toHaveLength(6);
  expect(later).not.toContain(tapped);
});

test("only apps that aren't installed are promoted, and if all are installed, an ordinary ad is shown", async () => {
  const run = await withPromotions({ switches: { ...AD_LISTS, xinxiliu_and_daochu: '99,0' } });
  await adsUnderDialogs(run, 7);
  expect(new Set(promotedAppNames(run, 'zf'))).toEqual(new Set(['teahouse', 'panda']));
  run.device.phone.installedApps.push('com.example.teahouse', 'com.example.panda');
  expect(await adsUnderDialogs(run, 1)).toEqual(['csj']);
});

test("if the catalogue of promoted apps can't be loaded, ordinary ads are shown instead", async () => {
  const run = await launch({ switches: { ...AD_LISTS, xinxiliu_and_daochu: '1,1' } });
  run.services.answer('cdn', { status: 500 });
  await run.start();
  expect(await adsUnderDialogs(run, 2)).toEqual(['csj', 'csj']);
});

test('if the ad of a promoted shop fails, the ad networks are tried, then one promoted app, and nothing after that', async () => {
  const run = await withPromotions({ switches: { ...AD_LISTS, xinxiliu_and_daochu: '1' } });
  run.screen.adOutcomes.express = 'none';
  run.qj_common.rule_express.show();
  await run.advance(2000);
  expect(run.messages(SHOW_EXPRESS).map(message => message.channel)).toEqual([
    'deeplink',
    'csj',
    'hyad',
    'csj',
    'zf',
  ]);
});

test.each([
  { rule: 'rule_banner', kind: 'banner', source: 'an ad network', quotas: '' },
  { rule: 'rule_express', kind: 'express', source: 'an ad network', quotas: '' },
  { rule: 'rule_express', kind: 'express', source: 'a promoted shop', quotas: '1' },
] as const)(
  'if a $kind ad from $source fails after the game has closed it, no other ad replaces it',
  async ({ rule, kind, quotas }) => {
    const run = await withPromotions({ switches: { ...AD_LISTS, xinxiliu_and_daochu: quotas } });
    run.screen.adOutcomes[kind] = 'waiting';
    run.qj_common[rule].show();
    await run.advance(200);
    run.qj_common[rule].closeAll();
    run.screen.ads[0].tell('error');
    await run.advance(500);
    expect(run.screen.ads).toHaveLength(1);
  },
);

test.each([
  { waitsFor: 'the list of shops', show: 'showWithDeepLink', listDelay: 3000 },
  { waitsFor: 'the list of apps', show: 'showZFExpress', listDelay: 3000 },
  { waitsFor: 'the install check', show: 'showZFExpress', listDelay: 0 },
] as const)(
  'an ad that the game closes while the ad still waits for $waitsFor never appears',
  async ({ show, listDelay }) => {
    const run = await withPromotions({ switches: AD_LISTS }, listDelay);

    run.qj_common.rule_express[show]({}, true);
    await run.advance(0);
    expect(run.calls.some(call => call.name.endsWith('checkappinstall'))).toBe(listDelay === 0);
    run.qj_common.platform.hideExpressAd();
    await run.advance(8000);
    expect(run.screen.ads).toEqual([]);
  },
);
