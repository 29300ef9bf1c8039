import { describe, expect, test, vi } from 'vitest';
import { launch, loggedIn } from './launch.ts';

const TEAHOUSE = {
  appid: 'com.example.teahouse',
  aid: 102,
  adid: 2,
  download_url: 'com.example.teahouse.apk',
};
const PANDA = { appid: 'com.example.panda', aid: 103, adid: 3, download_url: 'panda.apk' };

test.each([
  ['android', { isAndroid: true, isIOS: false, isweb: false }],
  ['ios', { isAndroid: false, isIOS: true, isweb: false }],
  ['browser', { isAndroid: false, isIOS: false, isweb: true }],
] as const)('as soon as the framework is loaded, it knows where the game runs: %s', async (host, answers) => {
  const { isAndroid, isIOS, isweb, iswxgame } = (await launch({ host })).qj_common.platform;
  expect({ isAndroid, isIOS, isweb, iswxgame }).toEqual({ ...answers, iswxgame: false });
});

describe.each(['android', 'ios'] as const)('in the %s shell', host => {
  test('commands to the shell are numbered from 0, and each one gets its own reply', async () => {
    const run = await loggedIn({ host });
    const commands = [{ cmd: 'first' }, { cmd: 'second' }];
    run.shell?.answer('qj_jsbridge_callbridgeback_1', 'for the second');
    const answers = Promise.all(commands.map(command => run.qj_common.platform.callBridge(command)));
    await run.advance(100);
    expect(await answers).toEqual(['ok', 'for the second']);
    expect(commands).toEqual([
      { cmd: 'first', index: 0 },
      { cmd: 'second', index: 1 },
    ]);
    expect(run.messages('qj_jsbridge_callbridge')).toEqual(commands);
  });

  test('the framework raises an event when the app goes to the background, and one when it comes back', async () => {
    const run = await loggedIn({ host });
    run.shell?.toBackground();
    run.shell?.toForeground();
    await run.advance(100);
    expect(run.events.slice(-2)).toEqual([
      { name: 'EVT_PLATFORM_ONHIDE', data: [''] },
      { name: 'EVT_PLATFORM_ONSHOW', data: [''] },
    ]);
  });

  test('copying a text to the clipboard is confirmed by a toast', async () => {
    const run = await loggedIn({ host });
    const [success, fail, complete] = [vi.fn(), vi.fn(), vi.fn()];
    run.qj_common.platform.setClipboardData('AB12CD34', success, fail, complete);
    await run.advance(100);
    expect(run.screen).toMatchObject({ clipboard: 'AB12CD34', toasts: ['复制成功'] });
    expect([success, fail, complete].map(callback => callback.mock.calls.length)).toEqual([1, 0, 1]);
  });

  test.each([
    ['complete', '分享成功', 'success'],
    ['error', '分享失败', 'fail'],
    ['cancel', '分享取消', 'fail'],
  ] as const)(
    'a share that ends in %s shows the toast %s and calls the %s callback',
    async (ending, toast, callback) => {
      const run = await loggedIn({ host });
      const heard: string[] = [];
      run.screen.shareEnding = ending;
      const callbacks = { success: () => heard.push('success'), fail: () => heard.push('fail') };
      run.qj_common.platform.shareAppMessage({
        serial: 3,
        platform: 'pyq',
        params: { haggle: 9 },
        ...callbacks,
      });
      await run.advance(1000);
      expect(run.screen.shares).toMatchObject([
        { platform: 'pyq', url: expect.stringContaining('haggle=9') },
      ]);
      expect(run.toasts()).toEqual([toast]);
      expect(heard).toEqual([callback]);
    },
  );

  test('the framework reports the start and the end of each app download, and raises events with the progress', async () => {
    const run = await loggedIn({ host });
    const { platform } = run.qj_common;
    // This download was running when the page was loaded again.
    run.shell!.answer('qj_jsbridge_downloadfail', 'earlier');
    await run.advance(100);
    run.screen.brokenDownloads = [PANDA.appid];
    platform.downloadApp(TEAHOUSE, 11);
    platform.downloadApp(PANDA, 22);
    await run.advance(4000);
    expect(run.heard('EVT_DOWNLOADAPP_PERCENT').at(-1)).toBe('1');
    expect(run.heard('EVT_DOWNLOADAPP_PROGRESS').at(0)).toEqual({ appid: TEAHOUSE.appid, percent: 0 });
    expect(run.heard('EVT_DOWNLOADAPP_FAIL')).toEqual(['earlier', PANDA.appid]);
    expect(run.reports()).toEqual(['-991 102 2_11', '-991 103 3_22', '-993 103 3_22', '-992 102 2_11']);

    const installed = platform.checkAppInstall([TEAHOUSE.appid, PANDA.appid]);
    platform.jumpOtherApp(TEAHOUSE, 11);
    await run.advance(100);
    expect(await installed).toEqual({ [TEAHOUSE.appid]: 1, [PANDA.appid]: 0 });
    expect(run.screen.opened).toEqual([TEAHOUSE.appid]);
    await expect(platform.checkAppInstall([])).rejects.toBeUndefined();
  });
});

test('an iOS dialog calls the callback of the button that was pressed, if there is one', async () => {
  const run = await loggedIn({ host: 'ios' });
  const confirmCallback = vi.fn();
  for (const [index, confirmed] of [false, true].entries()) {
    run.qj_common.platform.showModal({ content: '继续吗', confirmCallback });
    run.screen.modals[index].answer(confirmed);
    await run.advance(100);
    expect(confirmCallback).toHaveBeenCalledTimes(index);
  }
  expect(run.messages('showModal')[0]).toEqual({ title: '提示', content: '继续吗' });
});

test.each([
  [1280, 0],
  [1368, 60],
])(
  "on a stage %i px high, the framework reserves %i px at the top for the phone's camera notch",
  async (stageHeight, margin) => {
    const run = await loggedIn({ stageHeight });
    expect(run.qj_common.platform.phoneMarginTop()).toBe(margin);
  },
);

test('if the shell has no bridge class, the framework sends it no calls and keeps working', async () => {
  const run = await launch();
  run.shell!.createBridge = () => undefined;
  await run.start('tovik');
  run.services.clearRequests();
  const { platform } = run.qj_common;
  platform.showToast('你好');
  platform.showRewardedVideoAd({ code: 'A', channel: 'csj' });
  platform.downloadApp(PANDA, 1);
  platform.hideBannerAd();
  await run.advance(100);
  expect(run.calls).toEqual([]);
  expect(run.reports()).toEqual([]);
});

test('in a plain browser, dialogs and shares are confirmed at once, and no other app counts as installed', async () => {
  const { platform } = (await loggedIn({ host: 'browser' })).qj_common;
  const [yes, no] = [vi.fn(), vi.fn()];
  platform.showModal({ content: '继续吗', showCancel: true, confirmCallback: yes, cancelCallback: no });
  platform.shareAppMessage({ success: yes, fail: no });
  expect([yes.mock.calls.length, no.mock.calls.length]).toEqual([2, 0]);
  expect(await platform.checkAppInstall(['a'])).toEqual({ a: 0 });
  expect(await platform.callBridge({ cmd: 'hidelurvlogo' })).toBe('');
  expect(platform.showInBySceneID(1001)).toBe(false);
});
