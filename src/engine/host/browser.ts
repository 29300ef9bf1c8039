import { platform } from '../platform/current.ts';
import type { BrowserFacilities } from '../platform/Platform.ts';

export const browser: BrowserFacilities = {
  get launchQuery() {
    return platform().browser.launchQuery;
  },
  alert: message => platform().browser.alert(message),
  openUrl: url => platform().browser.openUrl(url),
  offerFile: (name, text) => platform().browser.offerFile(name, text),
};
