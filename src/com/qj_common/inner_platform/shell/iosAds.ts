import type { AdExchange, AdProtocol, AdProtocols } from './AdProtocol.ts';
import { androidAds, reportInterstitialClick } from './androidAds.ts';

const { banner, interstitial, rewardedVideo, fullScreenVideo, express } = androidAds;

/** How the game loads and shows ads through our iOS app. Lists only the differences from the Android app. */
export const iosAds: AdProtocols = {
  // The iOS app's replies about banners have no handlers here, so the game never learns whether a banner was shown.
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
  interstitial: withoutCounterAndCommands(interstitial, { click: reportInterstitialClick }),
  fullScreenVideo: withoutCounterAndCommands(fullScreenVideo, { click: ad => ad.runCallback('click') }),
  express: withoutCounterAndCommands(express),
};

/**
 * Copies an ad definition, but leaves out `counterKey`, so that these ads aren't counted. Also drops the `commandHandlers`, so
 * that the game ignores the native app's requests to send reports.
 */
function withoutCounterAndCommands(
  { kindCode, load, show }: AdProtocol,
  iosStateHandlers?: AdExchange['stateHandlers'],
): AdProtocol {
  return {
    kindCode,
    load: { ...load, commandHandlers: {} },
    show: { ...show, commandHandlers: {}, stateHandlers: { ...show.stateHandlers, ...iosStateHandlers } },
  };
}
