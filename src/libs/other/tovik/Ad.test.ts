/*
 * Checks how promoted apps are loaded, filtered, linked and reported. Most tests prepare replies
 * and switches, log in, ask `tovik.Ad` for a list or tap an app, and then check the result or the
 * requests, native calls and notices that it caused. `startSdkWithCatalogue` does the preparation
 * for tests that need their own list. The last group runs in the messenger, where `wx` and
 * `screen` simulate its interface.
 */
import { describe, expect, test } from 'vitest';
import { OPENID, runSdk, runSdkInMessenger, tableShell } from '../../../../tests/doubles/sdkRun.ts';
import type { BoxItem } from './index.ts';

/**
 * Starts the SDK with `list` as the server's list of apps. The version file names the file to
 * load, here own.json. Replies and switches are set before the login, so that its requests already
 * get them.
 */
async function startSdkWithCatalogue(
  list: unknown,
  switches: Record<string, string> = {},
  icons: BoxItem[] = [],
) {
  const run = await runSdk();
  run.control.answer('version.json', { reply: { ver: 'own.json' } });
  run.control.answer('own.json', { reply: list });
  run.control.answer('advlist.json', { reply: icons });
  run.control.setSwitches(switches);
  await run.logIn();
  return run;
}

const ids = (list: BoxItem[]) => list.map(item => item.aid);

test('getSuggestList returns the promoted apps with complete addresses, and reports them as shown', async () => {
  const { tovik, logIn, finish, params } = await runSdk();
  await logIn();
  const list = await finish(tovik.Ad.getSuggestList());
  expect(list[0]).toMatchObject({
    icon: '/services/cdn/ad/images/koi.png',
    page: 'index?type=link&adid=10101&gender=-1&uservalue=0&sgid=77&gameid=101',
    clicked: false,
  });
  expect(await finish(tovik.Ad.getExcitationList(false, 2))).toHaveLength(2);
  // Each list is reported in one request, with one value per app, joined by commas in list order.
  // The second list was limited to two apps, so it has only two values.
  expect(params('showEvent2.action')).toMatchObject([
    { show_game_id: '101,102,103', show_ad_id: '10101,10201,10301', param1: '1,1,1' },
    { param1: '12,12' },
  ]);
});

test.each([
  ['is unchanged', undefined],
  ['cannot be loaded', { status: 500 }],
  ['is unreadable', 'nonsense'],
] as const)(
  'the stored list of promoted apps is used until the server reports a newer version of the list: version number %s',
  async (_case, order) => {
    const first = await runSdk();
    await first.logIn();
    const listed = await first.finish(first.tovik.Ad.getSuggestList());

    // A second start on the same device: it takes over the storage that the first start has
    // filled.
    const { tovik, control, logIn, finish } = await runSdk({ storage: first.host.storage });
    if (order) control.answer('cdn', order);
    await logIn();
    expect(await finish(tovik.Ad.getSuggestList())).toEqual(listed);
    expect(control.requests('cdn').filter(({ path }) => path.includes('list_'))).toEqual([]);
  },
);

test('a promoted app is shown only to players who match its filters', async () => {
  const shown: BoxItem[] = [
    { category: '4' },
    { sex: '3' },
    { city_show: '杭州' },
    { city_hide: '北京' },
    { openTimes: '9-10' },
  ];
  // The two groups pin down the simulated player: in 杭州, which lies in 浙江, so a filter for the
  // province applies too, and at an hour within 9-10.
  const hidden: BoxItem[] = [
    { category: 5 },
    { platform: 'android' },
    { sex: 1 },
    { audi: '2' },
    { city_hide: '浙江' },
    { city_hide: 'all' },
    { city_show: '北京' },
    { openTimes: '11-12' },
    { only_seven_day_show: '1' },
  ];
  // Each app gets its position as `aid`: the shown ones are 0 to 4, the hidden ones 5 to 13.
  const { tovik, finish } = await startSdkWithCatalogue(
    [...shown, ...hidden].map((item, aid) => ({ aid, category: 0, ...item })),
  );
  expect(ids(await finish(tovik.Ad.getSuggestList()))).toEqual([0, 1, 2, 3, 4]);
});

// Each entry holds the arguments of one case: first a list with one app of category '12', then an
// object that isn't a list at all.
test.each([[[{ category: '12' }]], [{ error: 1 }]])(
  "asking for promoted apps fails with an error if the server's list contains no suitable app: %j",
  async list => {
    const { tovik, finish } = await startSdkWithCatalogue(list);
    await expect(finish(tovik.Ad.getExcitationList())).rejects.toBe('没有符合条件的项目');
  },
);

test('while the game is under review, only three promoted apps and no banners are shown', async () => {
  const games = ['10', '9', '8', '7', '6'].map(aid => ({ aid, category: 1 }));
  // The review then applies all day, wherever the player is.
  const review = { link_time: '0-24', link_city: 'all' };
  const { tovik, finish } = await startSdkWithCatalogue(
    [...games, { category: 13 }],
    review,
    games.slice(0, 4),
  );
  // Of the apps 10, 9, 8 and 7 in advlist.json, the three with the lowest numbers are returned.
  // Compared as texts, '10' would come before '7'. App 6 is absent, because only the catalogue has
  // it.
  expect(ids(await finish(tovik.Ad.getSuggestList()))).toEqual(['7', '8', '9']);
  await expect(finish(tovik.Ad.getBannerInfoList())).rejects.toBe('审核状态下,屏蔽banner广告.');
  expect(await finish(tovik.Ad.getSuggestList(true, 0, 1))).toHaveLength(5);
});

test('a promoted app that can only be reached through another app gets a link to that other app', async () => {
  const { tovik } = await runSdk();
  const campaign = { start_time: 1, end_time: 2, plan_number: 3 };
  const item = {
    ...campaign,
    appid: 'far',
    page: 'home?bridge_appid=near&bridge_path=hop&x=1',
    icon: 'https://a/b.png',
  };
  // The link leads to 'near' with the path 'hop', and the real target moves into its parameters:
  // 'far' and 'home' become `bridge2appid` and `bridge2path`, while x=1 is kept. A complete icon
  // address stays unchanged.
  expect(tovik.Ad.dataFixPip([item], 1, 0)[0]).toMatchObject({
    appid: 'near',
    page: 'hop?bridge2appid=far&bridge2path=home&x=1',
    icon: 'https://a/b.png',
  });
  // The caller's item must keep its own target, so the link has to be built on a copy.
  expect(item.appid).toBe('far');
});

test('when the player taps a promoted app, the native shell receives the link of this app', async () => {
  const shell = tableShell('ios');
  const { tovik, logIn, finish, sent } = await runSdk({ native: shell });
  await logIn();
  const [item] = await finish(tovik.Ad.getSuggestList());
  tovik.Ad.reportAppClick(item, 1501);
  // The shell gets only the part of the page after the question mark, in Base64 behind a prefix.
  expect(shell.calls.at(-1)).toBe(`setSkipParams: gcdqt${btoa(item.page!.split('?')[1])}`);
  expect((await finish(tovik.Ad.getSuggestList()))[0]).toMatchObject({ clicked: true, table: 5 });
  expect(sent('linkEvent.action')).toEqual([
    `gameid=77&userid=${OPENID}&link_to_game_id=101&link_ad_id=10101&param1=1501`,
  ]);
});

test('during a review of the game, the list of promoted apps contains only the apps that reviewers may see', async () => {
  const { tovik, control, logIn, finish } = await runSdk();
  // `a` and `f` occur twice in the data but once in the result, and `x` is left out because it
  // isn't among the permitted ids. The remaining six fill the categories in order: four, then two.
  const data = [...'aabcdefx'].map(appid => ({ appid, category: '1' }));
  control.answer('box', {
    reply: { category: [{ category: '4' }, { category: '5' }], data: [{ appid: 'f', audi: '2' }, ...data] },
  });
  control.setSwitches({ codeVer: '1.0', status: '0' });
  await logIn();
  const box = await finish(tovik.Ad.getBoxDataList('1.0', -1, 0, [...'abcdef']));
  expect(box.category.map(({ children }) => children!.map(item => item.appid).join(''))).toEqual([
    'abcd',
    'ef',
  ]);
  // `toBe` requires the same object: the finished list is kept, not built again.
  expect(await tovik.Ad.getBoxDataList()).toBe(box);
});

test('an unreadable reply does not replace the stored list of promoted apps', async () => {
  const storage = new Map([['tovik_cache_data_list', '{"category":[],"data":[{"appid":"a"}]}']]);
  const { tovik, control, finish } = await runSdk({ storage });
  // This reply counts for one request. If it had replaced the stored list, the next call, whose
  // request fails, couldn't fall back on app `a`.
  control.answer('box', 'nonsense', 1);
  await expect(finish(tovik.Ad.getBoxDataList())).rejects.toBe('获取数据失败');
  control.answer('box', { status: 500 });
  expect((await finish(tovik.Ad.getBoxDataList())).data).toEqual([{ appid: 'a' }]);
});

describe('in the messenger', () => {
  test('a tap on a promoted app while the phone is offline shows a notice instead of opening the app', async () => {
    const { tovik, wx, screen, finish } = await runSdkInMessenger();
    wx.networkType = 'none';
    await expect(finish(tovik.Ad.click({ adid: '4' }, 0, true))).rejects.toBeUndefined();
    expect(screen.toasts).toEqual(['网络已断开，无法跳转...']);
    // Without the third argument, `click` answers at once instead of returning a promise. The
    // second tap on the same app gets false, although its id is a number instead of a text.
    expect([tovik.Ad.click({ adid: '4' }), tovik.Ad.click({ adid: 4 })]).toEqual([true, false]);
    const answers = await finish(
      new Promise(resolve => tovik.Ad.clickSync({ adid: 5 }, 0, (...both) => resolve(both))),
    );
    expect(answers).toEqual([false, true]);
  });

  test.each([
    ['numbers', false],
    ['text', true],
  ])(
    'a new player who came through an ad is reported as registered, whatever format the services use for numbers: %s',
    async (_format, numbersAsTexts) => {
      const { tovik, host, control, logIn, params } = await runSdkInMessenger();
      // In the second case, the services send numbers as texts, so a check for 0 must accept '0'
      // as well.
      control.setManner({ numbersAsTexts });
      await logIn();
      tovik.Ad.trackAdConversion({ gdt_vid: 'g', weixinadinfo: '1.2' }, 'x=1');
      await host.advance(50);
      expect(params('conversion')[0]).toEqual({
        product_id: '77',
        openid: OPENID,
        action_type: 'REGISTER',
        url: 'x=1&gdt_vid=g&weixinadinfo=1.2',
        source: '',
      });
    },
  );

  test('the SDK recognises that a player has opened the advertised app during a video', async () => {
    const { tovik, wx, screen, host, control, logIn, params } = await runSdkInMessenger();
    control.setSwitches({ video_ad_show_prob: '100' });
    await logIn();
    tovik.Ad.showRewardedVideoAdDialog('tap below', 1);
    await host.advance(900);
    expect(tovik.Ad.getRewardedVideoAdClickStatus()).toBe(false);
    tovik.Ad.showRewardedVideoAdDialog('tap below', 1);
    await host.advance(1100);
    wx.hide({});
    // The game was hidden without a target page, which doesn't count as a visit to the advertised
    // app. The next event names one.
    expect(tovik.Env.isRewardedVideoAd2Back).toBe(false);
    wx.hide({ targetPagePath: 'store' });
    screen.modals[0].answer(true);
    await host.advance(50);
    expect(tovik.Ad.getRewardedVideoAdClickStatus()).toBe(true);
    // The ids are compared in order, and each occurs once, although the dialog was requested
    // twice.
    expect(params('event.action').map(({ eventid }) => eventid)).toEqual(['123461', '123464', '123463']);
  });
});
