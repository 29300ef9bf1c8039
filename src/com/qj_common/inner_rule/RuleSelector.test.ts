import { afterEach, expect, test, vi } from 'vitest';
import { freshEngine } from '../../../engine/platform/headless/startHeadless.ts';

afterEach(() => vi.unstubAllGlobals());

/** Starts the ad classes as in the messenger. The returned `shown` lists the method and the ad id of each ad that was shown. */
async function startRulesInMessenger() {
  vi.stubGlobal('wx', { getSystemInfoSync: () => ({}) });
  const { host } = await freshEngine();
  const { qj_common } = await import('../../index.ts');
  const list = (code: string) => JSON.stringify([{ code, channel: 'wxxyx' }]);
  const lists = Object.fromEntries(
    ['bannerads', 'expressads', 'fullads', 'rewardads'].map(key => [key, list(key)]),
  );
  qj_common.config._setOPXConfig({ level: '2', xinxiliu_and_daochu: '5,5', ...lists });
  qj_common.tovik.getADTag = async () => 1;
  qj_common.tovik.reportEvent = () => {};
  const shown: string[] = [];
  for (const name of [
    'showBannerAd',
    'showExpressAd',
    'showFullScreenVideo',
    'showRewardedVideoAd',
  ] as const) {
    qj_common.platform[name] = ({ code }) => shown.push(`${name} ${code}`);
  }
  return { host, qj_common, shown };
}

test.each([
  ['rule_banner', 'showExpressAd expressads'],
  ['rule_express', 'showExpressAd expressads'],
  ['rule_fullad', 'showRewardedVideoAd rewardads'],
] as const)(
  'in the messenger, the ad class %s shows an ad with this method and ad id: %s',
  async (rule, expected) => {
    const { host, qj_common, shown } = await startRulesInMessenger();
    qj_common[rule].show();
    qj_common.rule_express.showWithDeepLink();
    qj_common.rule_express.showZFExpress({}, true);
    await host.advance(100);
    expect(shown).toEqual([expected]);
  },
);
