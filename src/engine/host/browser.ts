import { platform } from '../platform/current.ts';
import type { BrowserFacilities } from '../platform/Platform.ts';
import { device } from './device.ts';

export const browser: BrowserFacilities = {
  get launchQuery() {
    return platform().browser.launchQuery;
  },
  alert: message => platform().browser.alert(message),
  openUrl: url => platform().browser.openUrl(url),
  startAnew() {
    // A shell could not log him in, and under an ad he would lose its reward.
    if (device.inForeground) platform().browser.startAnew();
  },
  offerFile: (name, text) => platform().browser.offerFile(name, text),
};
