import type { AdExchange, AdProtocol, AdProtocols } from './AdProtocol.ts';
import { androidAds, reportInterstitialClick } from './androidAds.ts';

const { banner, interstitial, rewardedVideo, fullScreenVideo, express } = androidAds;

/** The ad calls of the iOS shell. They reuse the Android definitions and list only the differences. */
export const iosAds: AdProtocols = {
  // The shell's replies about banners have no handlers here, so the game never learns whether a banner was shown.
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
  interstitial: withoutDailyCounter(interstitial, { click: reportInterstitialClick }),
  fullScreenVideo: withoutDailyCounter(fullScreenVideo, { click: ad => ad.runCallback('click') }),
  express: withoutDailyCounter(express),
};

/**
 * Copies an ad definition without its daily counter. Also removes the `commandHandlers`, so that the game ignores the shell's
 * requests to send reports.
 */
function withoutDailyCounter(
  { kindCode, load, show }: AdProtocol,
  iosStateHandlers?: AdExchange['stateHandlers'],
): AdProtocol {
  return {
    kindCode,
    load: { ...load, commandHandlers: {} },
    show: { ...show, commandHandlers: {}, stateHandlers: { ...show.stateHandlers, ...iosStateHandlers } },
  };
}
