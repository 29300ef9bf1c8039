import { describe, expect, test, vi } from 'vitest';
import type { BannerAd } from '../../src/libs/other/tovik/index.ts';
import {
  ids,
  type Launch,
  type LaunchOptions,
  launch,
  loggedIn,
  recordCallbacks,
} from '../framework/launch.ts';

const SHARES_ALWAYS_WORK = { first_sharefail: '0', sharefail_chance: '-1' };

async function inMessenger(options: LaunchOptions = {}) {
  const run = await loggedIn({ host: 'messenger', ...options });
  return { ...run, wx: run.messenger!, host: run.host, platform: run.qj_common.platform };
}

/** Replaces functions of each banner ad that the messenger creates from now on. */
function changeBanners(
  { api }: NonNullable<Launch['messenger']>,
  change: (banner: BannerAd) => Partial<BannerAd>,
): void {
  const create = api.createBannerAd;
  api.createBannerAd = options => {
    const banner = create(options);
    return { ...banner, ...change(banner) };
  };
}

/** Shares a message, and comes back to the game after `awayMs`. Returns the names of the callbacks that ran. */
async function share(
  { screen, qj_common, advance }: Pick<Launch, 'screen' | 'qj_common' | 'advance'>,
  awayMs: number,
) {
  const heard: string[] = [];
  screen.shareMs = awayMs;
  qj_common.platform.shareAppMessage({
    serial: 5,
    success: () => heard.push('success'),
    fail: () => heard.push('fail'),
  });
  await advance(awayMs + 300);
  return heard;
}

describe('a share', () => {
  test.each([
    ['the player was away for three seconds', SHARES_ALWAYS_WORK, [2800, 3000], ['fail', 'success']],
    ["it isn't the player's first share", { sharefail_chance: '-1' }, [5000, 5000], ['fail', 'success']],
    ["the server's settings allow it", { first_sharefail: '0', sharefail_chance: '1' }, [5000], ['fail']],
  ])('the player is rewarded for a share only if %s', async (_, switches, stays, outcomes) => {
    const run = await inMessenger({ switches });
    const heard = [];
    for (const awayMs of stays) heard.push(...(await share(run, awayMs)));
    expect(heard).toEqual(outcomes);
    expect(run.screen.shares[0].url).toContain('shareid=share_1001_5');
  });

  test.each([
    ['nobody has opened it', { reply: 0, awayMs: 5000, outcome: 'fail', failType: 1 }],
    ['the player returned after a second', { reply: 1, awayMs: 1000, outcome: 'fail', failType: 2 }],
    ['both conditions are met', { reply: 1, awayMs: 5000, outcome: 'success', failType: 0 }],
  ])(
    'a share is rewarded only if a friend has opened it and the player was away long enough (%s)',
    async (_, { reply, awayMs, outcome, failType }) => {
      const run = await inMessenger({ switches: SHARES_ALWAYS_WORK });
      run.tovik.Share.genImagePath('picture.png');
      run.services.answer('check.php', { reply });
      expect(await share(run, awayMs)).toEqual([outcome]);
      expect(run.qj_common.rule_shareorvideo.shareFailType).toBe(failType);
    },
  );

  test('a share is rewarded only once, even if the player returns to the game twice while the share is checked', async () => {
    const run = await inMessenger({ switches: SHARES_ALWAYS_WORK });
    vi.spyOn(run.tovik.Share, 'checkValidShare').mockImplementation(() =>
      run.engine.clock.wait(2000).then(() => true),
    );
    const first = await share(run, 4000);
    run.wx.show();
    await run.advance(300);
    const second = await share(run, 4000);
    await run.advance(2000);
    expect([first, second]).toEqual([['success'], ['success']]);
  });
});

describe("the player's profile", () => {
  test("if the game requests the player's profile twice at once, the player must give permission only once", async () => {
    const { wx, platform, advance, host, heard } = await inMessenger();
    const both = Promise.all([platform.getUserInfo(), platform.getUserInfo()]);
    await advance(50);
    expect(heard('EVT_CREATEUSERINFOBUTTON')).toHaveLength(1);
    wx.touch('up', 10, 10);
    const { nickname: nickName } = wx.phone.user;
    expect(await both).toMatchObject([{ nickName }, { nickName }]);
    expect([platform.userInfo?.nickName, wx.userInfoButtons]).toEqual([nickName, []]);
    expect(JSON.stringify(host.logs)).not.toMatch(/CIPHER|VECTOR/);
  });

  test('if the player refuses to share their profile, the request for it fails with the code 2', async () => {
    const { wx, platform, advance, screen } = await inMessenger();
    screen.loginEnding = 'cancel';
    const asked = platform.getUserInfo();
    await advance(50);
    wx.touch('up', 10, 10);
    await expect(asked).rejects.toBe(2);
  });
});

test.each([
  ['agrees', 'complete', ['shot.png'], []],
  ['refuses', 'cancel', [], ['在右上角设置中打开相册权限才能保存成功哦']],
] as const)(
  'a picture is saved to the album only with permission; otherwise, a message appears (the player %s)',
  async (_, ending, saved, toasts) => {
    const { wx, platform, advance, screen } = await inMessenger();
    Object.assign(screen, { loginEnding: ending });
    wx.album = [];
    platform.saveImageToPhotosAlbum('shot.png');
    await advance(50);
    expect([wx.album, screen.toasts]).toEqual([saved, toasts]);
  },
);

test("the framework knows whether the network is connected, and how much space the screen's notch needs", async () => {
  const run = await launch({ host: 'messenger' });
  Object.assign(run.messenger!.hardware.screen, { screenWidth: 375, screenHeight: 812, statusBarHeight: 44 });
  await run.start();
  run.messenger!.setNetwork('none');
  const { platform } = run.qj_common;
  expect([platform.phoneMarginTop(), platform.isNetConnecting()]).toEqual([60, false]);
});

describe('ads', () => {
  const video = { code: 'v', channel: 'wx', serial: 9 };

  test('the tenth video of the day is reported to the log service, even if the player has skipped some', async () => {
    const { platform, advance, screen, device, host, reports } = await inMessenger();
    device.storage.set('qj_localdef_videocntpreday', JSON.stringify({ stamp: host.wallTime(), cnt: 8 }));
    const heard: string[] = [];
    for (const outcome of ['skipped', 'watched'] as const) {
      screen.adOutcomes.rewarded = outcome;
      platform.showRewardedVideoAd({ ...video, ...recordCallbacks(heard) });
      await advance(3500);
    }
    expect(heard).toEqual(['start', 'skip', 'close', 'start', 'success', 'end', 'close']);
    expect(reports().filter(line => /^99933[1-3]/.test(line))).toEqual([
      '999331 v 9_9',
      '999331 v 10_9',
      '999332 v 10_9_0',
      '999333 0 9',
    ]);
  });

  test('a video that closes without a result counts as skipped', async () => {
    const { wx, platform, advance, screen } = await inMessenger();
    const create = wx.api.createRewardedVideoAd;
    wx.api.createRewardedVideoAd = options => {
      const ad = create(options);
      return { ...ad, onClose: listener => ad.onClose(() => listener()) };
    };
    const heard: string[] = [];
    platform.showRewardedVideoAd({ ...video, ...recordCallbacks(heard) });
    await advance(3500);
    screen.adOutcomes.rewarded = 'none';
    platform.loadRewardVideoAd({ ...video, loadfail: () => heard.push('loadfail') });
    await advance(50);
    expect(heard).toEqual(['start', 'skip', 'close', 'loadfail']);
  });

  test('a video pays only once, even if the messenger reports twice that the video has ended', async () => {
    const { wx, platform, advance } = await inMessenger();
    const create = wx.api.createRewardedVideoAd;
    wx.api.createRewardedVideoAd = options => {
      const ad = create(options);
      const show = () => ad.show().then(() => new Promise<void>(answer => ad.onClose(() => answer())));
      const onClose: typeof ad.onClose = listener =>
        ad.onClose(result => {
          listener(result);
          listener(result);
        });
      return { ...ad, show, onClose };
    };
    const heard: string[] = [];
    platform.showRewardedVideoAd({ ...video, ...recordCallbacks(heard) });
    await advance(3500);
    expect(heard).toEqual(['start', 'success', 'end', 'close']);
  });

  test('after a banner ad has failed, the next request creates the ad again', async () => {
    const { platform, advance, screen } = await inMessenger();
    const heard: string[] = [];
    const show = async (name: string) => {
      platform.showBannerAd({ code: 'b', channel: 'wx', error: () => heard.push(name) });
      await advance(50);
      return screen.adsOnScreen.length;
    };
    screen.adOutcomes.banner = 'none';
    platform.loadBannerAd({ code: 'b', channel: 'wx' });
    await advance(50);
    expect([await show('first'), await show('second'), heard]).toEqual([0, 0, ['first', 'second']]);
    screen.adOutcomes.banner = 'watched';
    expect([await show('third'), platform.isBannerAdShowing({ code: 'b' }), heard.length]).toEqual([
      1,
      true,
      2,
    ]);
  });

  test("if the messenger can't create a video, the request fails at once, so that the player doesn't wait for it", async () => {
    const { wx, platform } = await inMessenger();
    wx.api.createRewardedVideoAd = () => {
      throw new Error('The ads are missing');
    };
    const heard: string[] = [];
    platform.showRewardedVideoAd({ ...video, ...recordCallbacks(heard) });
    expect(heard).toEqual(['error']);
  });

  test('a banner ad appears even if the host returns no promise for it', async () => {
    const { wx, platform, advance, screen } = await inMessenger();
    changeBanners(wx, banner => ({ show: () => void banner.show() as never }));
    platform.showBannerAd({ code: 'b', channel: 'wx' });
    await advance(50);
    expect(screen.adsOnScreen).toHaveLength(1);
  });

  test('a banner ad disappears even if the host throws when it should be hidden', async () => {
    const { wx, platform, advance, screen } = await inMessenger();
    const hide = () => {
      throw new Error('The banner is missing');
    };
    changeBanners(wx, () => ({ hide }));
    platform.showBannerAd({ code: 'b', channel: 'wx' });
    await advance(50);
    platform.hideBannerAd();
    expect([screen.ads.length, screen.adsOnScreen]).toEqual([1, []]);
  });

  test('a banner ad that appears late disappears at once if it has been hidden in the meantime', async () => {
    const { wx, platform, advance, screen, engine } = await inMessenger();
    changeBanners(wx, banner => ({ show: () => engine.clock.wait(1000).then(banner.show) }));
    platform.showBannerAd({ code: 'b', channel: 'wx' });
    await advance(500);
    platform.hideBannerAd();
    await advance(1000);
    expect([screen.ads.length, screen.adsOnScreen]).toEqual([1, []]);
  });

  test('an interstitial ad that loads slowly is kept for the next request', async () => {
    const { wx, platform, advance, screen, engine } = await inMessenger();
    screen.adOutcomes.interstitial = 'watched';
    const create = wx.api.createInterstitialAd!;
    wx.api.createInterstitialAd = options => {
      const ad = create(options)!;
      let show = () => Promise.reject();
      const load = async () => {
        await engine.clock.wait(1000);
        show = ad.show as typeof show;
      };
      return { ...ad, load, show: () => show() };
    };
    const request = { code: 'i', channel: 'wx', end: vi.fn() };
    platform.showInterstitialAd(request);
    await advance(1500);
    expect([screen.ads, request.end.mock.calls.length]).toEqual([[], 1]);
    platform.showInterstitialAd(request);
    await advance(50);
    expect(screen.adsOnScreen).toHaveLength(1);
  });

  test('an interstitial ad that was loaded in advance appears at once', async () => {
    const { wx, platform, advance, screen, engine } = await inMessenger();
    screen.adOutcomes.interstitial = 'watched';
    const create = wx.api.createInterstitialAd!;
    wx.api.createInterstitialAd = options => {
      const ad = create(options)!;
      const readyAt = engine.clock.now + 3000;
      const isReady = () => engine.clock.now >= readyAt;
      const load = () => engine.clock.wait(3000).then(ad.load);
      return { ...ad, load, show: () => (isReady() ? ad.show() : Promise.reject()) };
    };
    const request = { code: 'i', channel: 'wx', end: vi.fn() };
    platform.loadInterstitialAd(request);
    await advance(3100);
    platform.showInterstitialAd(request);
    await advance(50);
    expect(screen.adsOnScreen).toHaveLength(1);
    await advance(3500);
    request.end.mockClear();

    Reflect.deleteProperty(wx.api, 'createInterstitialAd');
    platform.showInterstitialAd(request);
    expect(request.end).toHaveBeenCalledOnce();
  });

  test('the game creates only one interstitial ad object in the messenger, and uses it for all ad ids', async () => {
    const { platform, advance, screen, reports } = await inMessenger();
    screen.adOutcomes.interstitial = 'watched';
    for (const code of ['first', 'second']) {
      platform.showInterstitialAd({ code, channel: 'wx', serial: 1 });
      await advance(3500);
    }
    expect(screen.ads.map(ad => ad.code)).toEqual(['first', 'first']);
    expect(reports().filter(line => line.startsWith('-48'))).toEqual(['-48 1 wx&first', '-48 1 wx&second']);
  });

  test("an interstitial ad that can't be shown is reported once, and one that was shown isn't reported as an error", async () => {
    const { platform, advance, screen, reports } = await inMessenger();
    const errors = () => reports().filter(line => line.startsWith('-43'));
    screen.adOutcomes.interstitial = 'watched';
    platform.showInterstitialAd({ code: 'i', channel: 'wx', serial: 1 });
    await advance(1000);
    // The messenger loads the next ad when this one closes.
    screen.adOutcomes.interstitial = 'none';
    await advance(5000);
    expect(errors()).toEqual([]);
    platform.showInterstitialAd({ code: 'i', channel: 'wx', serial: 2 });
    await advance(1000);
    expect(errors()).toEqual(['-43 2 wx&i']);
  });
});

describe('a reward by share or video', () => {
  const switches = {
    ...SHARES_ALWAYS_WORK,
    rewardads: ids('v'),
    sharepoint: { default: [{ point: [101, 202] }] },
  };

  /** Asks for the reward. Returns the list of answers, which grows with each later answer. */
  async function askForReward(
    { qj_common, advance }: Pick<Launch, 'qj_common' | 'advance'>,
    way: 'normalGet' | 'videoGet',
  ) {
    const heard: unknown[] = [];
    const note = (word: unknown) => heard.push(word);
    qj_common.rule_shareorvideo[way]({
      success: note,
      successargs: ['paid'],
      fail: note,
      failargs: ['unpaid'],
    });
    await advance(4000);
    return heard;
  }

  test('a setting decides whether the next reward is for a share or for a video, even after a restart', async () => {
    let run = await inMessenger({ switches });
    const ways = [];
    for (let count = 0; count < 4; count++) {
      if (count === 2) run = await inMessenger({ switches, world: run.world, device: run.device });
      run.screen.shareMs = 3200;
      const sharesBefore = run.screen.shares.length;
      expect(await askForReward(run, 'normalGet')).toEqual(['paid']);
      ways.push(run.screen.shares.length > sharesBefore ? 'share' : 'video');
    }
    expect(ways).toEqual(['share', 'video', 'video', 'share']);
  });

  test('if the video for a reward fails, the player is asked to share instead, and can repeat a failed share', async () => {
    const run = await inMessenger({ switches: { ...switches, forceshare_tipstype: '0' } });
    run.screen.adOutcomes.rewarded = 'none';
    const heard = await askForReward(run, 'videoGet');
    for (const [index, confirmed] of [true, false].entries()) {
      expect(run.screen.modals[index]).toMatchObject({
        content: '分享失败,请重新尝试',
        confirmText: '去分享',
        cancelText: '取消',
      });
      run.screen.modals[index].answer(confirmed);
      await run.advance(1000);
    }
    expect([heard, run.screen.shares.length]).toEqual([['unpaid'], 2]);
  });

  test("if the host can't ask whether to continue a skipped video, the reward is refused at once", async () => {
    const run = await loggedIn({ switches: { ...switches, videoclose_tipstype: '1' } });
    run.screen.adOutcomes.rewarded = 'skipped';
    expect(await askForReward(run, 'videoGet')).toEqual(['unpaid']);
  });

  test.each([
    ['is rewarded even if the record of earlier shares is damaged', { count: 'x', sharepointlist: 7 }, true],
    ["isn't rewarded after 1000 shares in two hours", { sharecount: 1000 }, false],
    [
      'is rewarded again after 1000 shares if two hours have passed',
      { sharecount: 1000, starttime: 1 },
      true,
    ],
  ])('sharing %s', async (_, fields, canShare) => {
    const run = await launch({ host: 'messenger', switches });
    const record = {
      key: 'default',
      count: 0,
      sharecount: 0,
      starttime: run.host.wallTime(),
      sharepointindex: 0,
      ...fields,
    };
    run.device.storage.set('QJSHARECYCILIST_1001', JSON.stringify({ default: record }));
    await run.start();
    expect(run.qj_common.rule_shareorvideo.canShare()).toBe(canShare);
  });
});
