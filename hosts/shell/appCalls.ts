import type { Calls, Shell } from './Shell.ts';

const DOWNLOAD_STEPS = 10;
const DOWNLOAD_STEP_MS = 300;
const INSTALLER_MS = 500;

/** Returns the id of the app that an installation file contains. In the simulation, this is the file's name. */
const appIdIn = (address = '') => /([^/]+)\.apk$/.exec(address)?.[1];

/** Simulates the native app's functions for other apps: checks whether they are installed, downloads them and opens them. */
export function appCalls(shell: Shell): Calls {
  const { phone, screen } = shell;

  /** Installs an app. The phone's installer covers the game for a moment. */
  function install(appid: string): void {
    phone.installedApps.push(appid);
    shell.toBackground();
    shell.later(INSTALLER_MS, () => shell.toForeground());
  }

  function download(appid: string, address: string | undefined, step: number): void {
    const breaksOff = step > DOWNLOAD_STEPS / 2 && !screen.canDownload(appid);
    const isAnotherApp = step === DOWNLOAD_STEPS && appIdIn(address) !== appid;
    if (breaksOff || isAnotherApp) {
      shell.answer('qj_jsbridge_downloadfail', appid);
      return;
    }
    const percent = step / DOWNLOAD_STEPS;
    shell.answer('qj_jsbridge_downloadpercent', String(percent));
    shell.answer('qj_jsbridge_downloadprogress', JSON.stringify({ appid, percent }));
    if (percent === 1) install(appid);
    else shell.later(DOWNLOAD_STEP_MS, () => download(appid, address, step + 1));
  }

  return {
    qj_jsbridge_downloadgame(text) {
      const { appid, download_url } = JSON.parse(text);
      download(appid, download_url, 0);
    },
    qj_jsbridge_jumpotherapp: text => screen.openApp(JSON.parse(text).appid),
    qj_jsbridge_checkappinstall(text) {
      const flags = text.split(',').map(appid => [appid, phone.installedApps.includes(appid) ? 1 : 0]);
      shell.answer('qj_jsbridge_checkappinstallcomplete', JSON.stringify(Object.fromEntries(flags)));
    },
  };
}
