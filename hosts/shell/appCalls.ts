import type { Calls, Shell } from './Shell.ts';

const DOWNLOAD_STEPS = 10;
const DOWNLOAD_STEP_MS = 300;

/** Other apps: which are installed, downloading and opening them. */
export function appCalls(shell: Shell): Calls {
  const { phone, screen } = shell;

  function download(appid: string, step: number): void {
    if (step > DOWNLOAD_STEPS / 2 && !screen.canDownload(appid)) {
      shell.answer('qj_jsbridge_downloadfail', appid);
      return;
    }
    const percent = step / DOWNLOAD_STEPS;
    if (percent === 1) phone.installedApps.push(appid);
    else shell.later(DOWNLOAD_STEP_MS, () => download(appid, step + 1));
    shell.answer('qj_jsbridge_downloadpercent', String(percent));
    shell.answer('qj_jsbridge_downloadprogress', JSON.stringify({ appid, percent }));
  }

  return {
    qj_jsbridge_downloadgame: text => download(JSON.parse(text).appid, 0),
    qj_jsbridge_jumpotherapp: text => screen.openApp(JSON.parse(text).appid),
    qj_jsbridge_checkappinstall(text) {
      const flags = text.split(',').map(appid => [appid, phone.installedApps.includes(appid) ? 1 : 0]);
      shell.answer('qj_jsbridge_checkappinstallcomplete', JSON.stringify(Object.fromEntries(flags)));
    },
  };
}
