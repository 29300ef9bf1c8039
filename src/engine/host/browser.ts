import { platform } from '../platform/current.ts';
import type { BrowserFacilities } from '../platform/Platform.ts';
import { device } from './device.ts';

export const browser: BrowserFacilities = {
  get launchQuery() {
    return platform().browser.launchQuery;
  },
  alert: message => platform().browser.alert(message),
  openUrl: url => platform().browser.openUrl(url),
  startAnew(prepare) {
    // Restart only in the foreground. During an ad, the game is in the background, and a restart would lose the ad's reward.
    if (device.inForeground) platform().browser.startAnew(prepare);
  },
  offerFile: (name, text) => platform().browser.offerFile(name, text),
};
