/*
 * Builds the native functions that load, show and close ads, from one table of names for the five
 * kinds. Each kind gets its own closure, which remembers the ad shown last. The player's actions
 * reach the game through the `ShownAd`, whose words go to a callback that contains the ad's id.
 */
import type { Calls, Shell } from './Shell.ts';
import { type AdKind, type AdMessage, ShownAd } from './ShownAd.ts';

interface AdNames {
  load: string;
  show: string;
  close?: string;
  /** The word for this kind of ad in the names of callbacks: `qj_jsbridge_load{back}back_{id}`. */
  back: string;
}

const CALL_NAMES: Record<AdKind, AdNames> = {
  rewarded: { load: 'loadrewardvideoad', show: 'showrewardvideo', back: 'rewardvideo' },
  fullScreen: { load: 'loadfullscreenvideo', show: 'showfullscreenvideo', back: 'fullscreenvideo' },
  interstitial: { load: 'loadinterstitialad', show: 'showinterstitialad', back: 'interstitial' },
  banner: { load: 'loadbannerad', show: 'showbannerad', close: 'closebannerad', back: 'banner' },
  express: { load: 'loadexpressad', show: 'showexpressad', close: 'closeexpressad', back: 'express' },
};

export function adCalls(shell: Shell): Calls {
  const kinds = Object.keys(CALL_NAMES) as AdKind[];
  return Object.assign({}, ...kinds.map(kind => callsOf(kind, shell)));
}

function callsOf(kind: AdKind, shell: Shell): Calls {
  const { screen, system } = shell;
  const names = CALL_NAMES[kind];
  // Only the callback for showing differs on iOS: ad A answers to
  // `qj_jsbridge_showbanneradback_A`, but loading it still answers to
  // `qj_jsbridge_loadbannerback_A`.
  const showBack = kind === 'banner' && system === 'ios' ? 'bannerad' : names.back;
  const colon = kind === 'rewarded' && system === 'ios' ? ':' : '';
  let shown: ShownAd | undefined;

  // Loading creates no ad and keeps nothing. It only reports whether the screen has an ad for this
  // id, so `show` asks again.
  function load(text: string): void {
    const { id }: AdMessage = JSON.parse(text);
    const callback = `qj_jsbridge_load${names.back}back_${id}`;
    shell.answer(callback, 'start');
    shell.answer(callback, screen.isAdAvailable({ kind, code: id }) ? 'success' : 'fail');
  }

  function show(text: string): void {
    const message: AdMessage = JSON.parse(text);
    // The arrow function can use `ad` before it is assigned, because the constructor of `ShownAd`
    // sends no words.
    const ad = new ShownAd(kind, message, word =>
      shell.answer(`qj_jsbridge_show${showBack}back_${ad.code}`, word),
    );
    if (!screen.isAdAvailable(ad)) {
      // The ad hasn't started, so the game gets "error" without "close". A previous banner or
      // native ad stays on the screen.
      ad.fail();
      return;
    }
    // Banners and native ads stay until they are closed. So close the previous one before a new one is shown.
    if (names.close) shown?.end();
    shown = ad;
    screen.showAd(ad);
  }

  function close(text: string): void {
    const { id }: Partial<AdMessage> = JSON.parse(text);
    // A call without an id closes whatever is shown. If B is shown, the id "A" does nothing. A
    // second close is harmless, because an ad that is over ignores `end`.
    if (id === undefined || id === shown?.code) shown?.end('end');
  }

  return {
    [`qj_jsbridge_${names.load}${colon}`]: load,
    [`qj_jsbridge_${names.show}${colon}`]: show,
    ...(names.close && { [`qj_jsbridge_${names.close}`]: close }),
  };
}
