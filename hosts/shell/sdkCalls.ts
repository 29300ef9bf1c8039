/*
 * Answers the SDK's questions about the device, the launch link, installed apps and the stored
 * openid. It works on the shell's own `phone` object, so a kept openid outlives the game, and an
 * app that was just downloaded can be opened.
 */
import type { Calls, Shell } from './Shell.ts';

/** Simulates the native app's functions for the SDK. Each function returns its reply directly. */
export function sdkCalls({ phone, screen, system, launchQuery }: Shell): Calls {
  const colon = system === 'ios' ? ':' : '';
  const id = phone.deviceId;
  const device = { oaid: `oaid-${id}`, androidId: `aid-${id}`, mode: 'Lotus 8', imei: id, mac: `mac-${id}` };

  function keepOpenid(openid: string): string {
    // An empty text must not erase the stored openid, because the game also uses it to read the
    // value.
    if (openid) phone.keptOpenid = openid;
    return phone.keptOpenid;
  }

  function openApp(text: string): string {
    const { appid } = JSON.parse(text);
    if (!phone.installedApps.includes(appid)) return '0';
    screen.openApp(appid);
    return '1';
  }

  return {
    // iOS returns the bare model name, but Android returns all device ids as JSON.
    getPhoneModel: () => (system === 'ios' ? device.mode : JSON.stringify(device)),
    getAppLaunchOptions: () => launchQuery,
    clickApp: openApp,
    [`getNativeAppOpenId${colon}`]: keepOpenid,
    [`getMetaDataByKey${colon}`]: key => (key === 'TOVIK_IMEI' ? id : 'development'),
  };
}
