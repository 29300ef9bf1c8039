import type { AdExchange, AdProtocol, AdProtocols } from './AdProtocol.ts';
import { androidAds, reportInterstitialClick } from './androidAds.ts';

const { banner, interstitial, rewardedVideo, fullScreenVideo, express } = androidAds;

/** The iOS shell's ads, as differences from Android's. */
export const iosAds: AdProtocols = {
  // Its answers are only logged, so no rule ever hears of a banner.
  banner: {
    load: { callName: banner.load.callName, callbackPrefix: banner.load.callbackPrefix },
    show: { callName: banner.show.callName, callbackPrefix: 'qj_jsbridge_showbanneradback_' },
  },
  rewardedVideo: {
    ...rewardedVideo,
    counterKey: 'qj_common_def_report_videocntpreday',
    load: { ...rewardedVideo.load, callName: 'qj_jsbridge_loadrewardvideoad:' },
    show: { ...rewardedVideo.show, callName: 'qj_jsbridge_showrewardvideo:' },
  },
  interstitial: withoutCounter(interstitial, { click: reportInterstitialClick }),
  fullScreenVideo: withoutCounter(fullScreenVideo, { click: ad => ad.runCallback('click') }),
  express: withoutCounter(express),
};

/** The kind without its daily counter and without the reports that the shell asks for. */
function withoutCounter(
  { kindCode, load, show }: AdProtocol,
  iosStateHandlers?: AdExchange['stateHandlers'],
): AdProtocol {
  return {
    kindCode,
    load: { ...load, commandHandlers: {} },
    show: { ...show, commandHandlers: {}, stateHandlers: { ...show.stateHandlers, ...iosStateHandlers } },
  };
}
