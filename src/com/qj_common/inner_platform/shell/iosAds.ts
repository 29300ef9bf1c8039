import type { AdExchange, AdProtocol, AdProtocols } from './AdProtocol.ts';
import { androidAds, interstitialClicked } from './androidAds.ts';

const { banner, interstitial, rewardedVideo, fullScreenVideo, express } = androidAds;

/** The iOS shell's ads, as differences from Android's. */
export const iosAds: AdProtocols = {
  // Its answers are only logged, so no rule ever hears of a banner.
  banner: {
    load: { call: banner.load.call, callbackPrefix: banner.load.callbackPrefix },
    show: { call: banner.show.call, callbackPrefix: 'qj_jsbridge_showbanneradback_' },
  },
  rewardedVideo: {
    ...rewardedVideo,
    counterKey: 'qj_common_def_report_videocntpreday',
    load: { ...rewardedVideo.load, call: 'qj_jsbridge_loadrewardvideoad:' },
    show: { ...rewardedVideo.show, call: 'qj_jsbridge_showrewardvideo:' },
  },
  interstitial: uncounted(interstitial, { click: interstitialClicked }),
  fullScreenVideo: uncounted(fullScreenVideo, { click: ad => ad.tell('click') }),
  express: uncounted(express),
};

/** The kind without its daily counter and without the reports that the shell asks for. */
function uncounted({ kindCode, load, show }: AdProtocol, ownWords?: AdExchange['words']): AdProtocol {
  return {
    kindCode,
    load: { ...load, commands: {} },
    show: { ...show, commands: {}, words: { ...show.words, ...ownWords } },
  };
}
