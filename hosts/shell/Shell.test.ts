/*
 * Drives the simulated phone app through its bridge, in the game's place, and checks the texts
 * that come back through callbacks. A test that expects replies registers its callbacks first,
 * then makes the call and advances the host's clock, because replies arrive in a later frame and
 * some follow a simulated delay. The scripted screen decides how ads, shares and downloads turn
 * out. Each call of `shellOf` boots a new run, so state passes from one run to another only
 * through a `device` in the options.
 */
import { expect, test } from 'vitest';
import { type BootOptions, boot } from '../../tests/player/boot.ts';

const BRIDGES = { android: 'demo.JSBridge', ios: 'JSBridge' };
const AD = JSON.stringify({ id: 'A', channel: 'csj' });

/** Starts the simulated native app without the game. The test calls it as the game would. */
async function shellOf(host: keyof typeof BRIDGES = 'android', options?: BootOptions) {
  const run = await boot({ host, ...options });
  const { native } = run.engine;
  return {
    ...run,
    call: native.createBridge(BRIDGES[host])!.call,
    /** Registers a callback, and returns the list of texts that it gets. Ignores ad statistics, which contain "cmd". */
    listen(callback: string): string[] {
      const texts: string[] = [];
      // The `||` skips the push when the text contains "cmd". So a started ad adds "start" to the
      // list, but not the JSON text of its "reportstart".
      native.setCallback(callback, text => text.includes('"cmd"') || texts.push(text));
      return texts;
    },
  };
}

// On iOS, the names for the login and the rewarded video end with a colon, but the one for the
// banner doesn't. The iOS banner also answers to `showbanneradback`, where Android uses
// `showbannerback`.
test.each([
  ['android', 'qj_jsbridge_clientready', '', 'qj_jsbridge_clientreadyback'],
  ['android', 'qj_jsbridge_loginplatform', 'wx', 'qj_jsbridge_logincomplete'],
  ['android', 'qj_jsbridge_callbridge', '{"index":7}', 'qj_jsbridge_callbridgeback_7'],
  ['android', 'qj_jsbridge_checkappinstall', 'a,b', 'qj_jsbridge_checkappinstallcomplete'],
  ['android', 'qj_jsbridge_downloadgame', '{"appid":"a"}', 'qj_jsbridge_downloadpercent'],
  ['android', 'qj_jsbridge_share', '{}', 'qj_jsbridge_onpause'],
  ['android', 'qj_jsbridge_loadexpressad', AD, 'qj_jsbridge_loadexpressback_A'],
  ['android', 'qj_jsbridge_showinterstitialad', AD, 'qj_jsbridge_showinterstitialback_A'],
  ['ios', 'qj_jsbridge_loginplatform:', 'wx', 'qj_jsbridge_logincomplete'],
  ['ios', 'qj_jsbridge_showrewardvideo:', AD, 'qj_jsbridge_showrewardvideoback_A'],
  ['ios', 'qj_jsbridge_showbannerad', AD, 'qj_jsbridge_showbanneradback_A'],
] as const)('the %s shell replies to %s by a callback', async (system, name, text, callback) => {
  const { call, listen, host } = await shellOf(system);
  const answers = listen(callback);
  // The call itself returns an empty text, because the reply comes by callback. This also holds
  // for the login, which returns a promise: the shell passes on only strings.
  expect(call(name, text)).toBe('');
  await host.advance(100);
  expect(answers).not.toEqual([]);
});

test.each([
  ['android', 'JSBridge', 'qj_jsbridge_loginplatform:'],
  ['ios', 'demo.JSBridge', 'qj_jsbridge_loginplatform'],
] as const)(
  'the native app for %s lacks the class "%s" and the function "%s" of the other phone system',
  async (system, className, name) => {
    const { call, listen, host, engine } = await shellOf(system);
    const logins = listen('qj_jsbridge_logincomplete');
    // The shell ignores an unknown name without an error, so the missing function shows only in
    // the empty list of logins.
    call(name, 'wx');
    await host.advance(100);
    expect(logins).toEqual([]);
    expect(engine.native.createBridge(className)).toBeUndefined();
  },
);

// The download reports step / 10, beginning with step 0. A complete one gives 11 texts, from "0"
// to "1". A broken one fails at step 6, after 6 texts that end with "0.5". With `other.apk`, the
// id in the address doesn't match at step 10, so 10 texts arrive and the last is "0.9".
test.each([
  { isBroken: false, file: 'app', last: '1', steps: 11, failures: [], installed: '{"app":1}' },
  { isBroken: true, file: 'app', last: '0.5', steps: 6, failures: ['app'], installed: '{"app":0}' },
  { isBroken: false, file: 'other', last: '0.9', steps: 10, failures: ['app'], installed: '{"app":0}' },
])(
  'an app counts as installed only after its download is complete: last progress $last, reported state $installed',
  async ({ isBroken, file, last, steps, failures, installed }) => {
    const { call, listen, host, screen } = await shellOf();
    if (isBroken) screen.brokenDownloads = ['app'];
    const fractions = listen('qj_jsbridge_downloadpercent');
    const failed = listen('qj_jsbridge_downloadfail');
    const checks = listen('qj_jsbridge_checkappinstallcomplete');
    call(
      'qj_jsbridge_downloadgame',
      JSON.stringify({ appid: 'app', download_url: `https://apps.example.com/${file}.apk` }),
    );
    // This check runs while the download is at its first step, so it reports 0. The download's ten
    // pauses of 300 ms take 3000 ms, so the check after 5000 ms sees the final state.
    call('qj_jsbridge_checkappinstall', 'app');
    await host.advance(5000);
    call('qj_jsbridge_checkappinstall', 'app');
    await host.advance(100);
    expect([fractions[0], fractions.at(-1), fractions.length]).toEqual(['0', last, steps]);
    expect(failed).toEqual(failures);
    expect(checks).toEqual(['{"app":0}', installed]);
  },
);

test('sharing sends the game to the background and then back to the foreground', async () => {
  const { call, host, engine } = await shellOf();
  // The three callbacks share one list, because the test is about their order.
  const heard: string[] = [];
  for (const name of ['onpause', 'sharecomplete', 'onresume'])
    engine.native.setCallback(`qj_jsbridge_${name}`, () => heard.push(name));
  call('qj_jsbridge_share', '{}');
  await host.advance(1000);
  expect(heard).toEqual(['onpause', 'sharecomplete', 'onresume']);
});

test.each([
  { started: false, words: ['error'] },
  { started: true, words: ['start', 'error', 'close'] },
])(
  'a video that fails (started: $started) sends the events $words, and no more after them',
  async ({ started, words }) => {
    const { call, listen, host, screen } = await shellOf();
    const heard = listen('qj_jsbridge_showfullscreenvideoback_A');
    // With "waiting", the ad stays in `screen.ads` without being started, so the test can choose
    // whether it starts before it fails.
    screen.adOutcomes.fullScreen = 'waiting';
    call('qj_jsbridge_showfullscreenvideo', AD);
    const [ad] = screen.ads;
    if (started) ad.start();
    ad.fail();
    // The ad is already over after `fail`, so neither the tap nor the finish may add a word.
    ad.tap();
    ad.finish();
    await host.advance(100);
    expect(heard).toEqual(words);
  },
);

test('a new native ad replaces the previous one, and can be closed only by its own id or without an id', async () => {
  const { call, screen } = await shellOf();
  const shown = () => screen.adsOnScreen.map(({ code, top }) => `${code} at ${top}`);
  call('qj_jsbridge_showexpressad', AD);
  call('qj_jsbridge_showexpressad', '{"id":"B","channel":"gdt","top":830}');
  // This id belongs to the ad that B has replaced, so B stays. The banner call below doesn't
  // affect B either, because each kind of ad remembers its own shown ad.
  call('qj_jsbridge_closeexpressad', AD);
  call('qj_jsbridge_closebannerad', '{}');
  expect(shown()).toEqual(['B at 830']);
  call('qj_jsbridge_closeexpressad', '{}');
  expect(shown()).toEqual([]);
});

test("the phone still has a visitor's openid after a restart of the game", async () => {
  const askSdkClass = async (text: string, options?: BootOptions) => {
    const { engine, device } = await shellOf('ios', options);
    return {
      device,
      kept: engine.native.createBridge('TovikNativeUtils')!.call('getNativeAppOpenId:', text),
    };
  };
  const { device, kept } = await askSdkClass('');
  expect(kept).toBe('');
  // A text that isn't empty replaces the stored openid. An empty one only reads it, as the next
  // run does on the same device.
  await askSdkClass('oVisitor', { device });
  expect((await askSdkClass('', { device })).kept).toBe('oVisitor');
});
