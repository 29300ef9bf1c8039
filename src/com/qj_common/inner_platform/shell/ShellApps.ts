import { type BoxItem, tovik } from '../../../../libs/other/tovik/index.ts';
import { qj_common_def_event } from '../../inner_event/qj_common_def_event.ts';
import { parseRecord } from '../../inner_utils/json.ts';
import { trace } from '../../inner_utils/trace.ts';
import type { Framework } from '../../qj_common.ts';
import type { InstalledApps } from '../Host.ts';
import type { ShellBridge } from './ShellBridge.ts';

/** Downloads and opens other apps through the shell, and checks which are installed. */
export class ShellApps {
  private readonly _downloadMap = new Map<string | undefined, { data: BoxItem; serial: number }>();
  private _checks: { appids: string[]; resolve(flags: InstalledApps): void }[] = [];

  constructor(
    private readonly _common: Framework,
    private readonly _bridge: ShellBridge,
    private readonly _logTag: string,
  ) {
    // Listen from the start, because a download goes on while the game's page loads again.
    this._listenToDownloads();
  }

  download(item: BoxItem, serial: number): void {
    if (!this._bridge.isConnected) return;
    this._bridge.send('qj_jsbridge_downloadgame', item);
    tovik.Ad.reportAppClick(item, serial);
    tovik.Report.reportEventDownloadBegin(item, serial);
    this._downloadMap.set(item.appid, { data: item, serial });
    trace(this._logTag, '::downloadApp->', item.id);
  }

  open(item: BoxItem, serial: number): void {
    if (!this._bridge.isConnected) return;
    this._bridge.send('qj_jsbridge_jumpotherapp', item);
    tovik.Ad.reportAppClick(item, serial);
    tovik.Ad.reportSkipEvent(item, serial);
  }

  checkInstalled(appids?: string[]): Promise<InstalledApps> {
    if (!appids?.length) return Promise.reject();
    return new Promise((resolve, reject) => {
      this._checks.push({ appids, resolve });
      this._bridge.on('qj_jsbridge_checkappinstallcomplete', text => {
        const flags = parseRecord(text);
        if (flags) return this._answerChecks(flags as InstalledApps);
        trace(this._logTag, '::checkAppInstall->(error)json解析错误 ', text);
        reject(new SyntaxError('The answer to the install check is no JSON object'));
      });
      this._bridge.call('qj_jsbridge_checkappinstall', appids.join(','), reject);
    });
  }

  /** Resolves each check whose apps are all in the reply. If there is none, resolves the latest check. */
  private _answerChecks(flags: InstalledApps): void {
    const covered = this._checks.filter(({ appids }) => appids.every(appid => appid in flags));
    const served = covered.length ? covered : this._checks.slice(-1);
    this._checks = this._checks.filter(check => !served.includes(check));
    for (const { resolve } of served) resolve(flags);
  }

  private _listenToDownloads(): void {
    this._bridge.on('qj_jsbridge_downloadpercent', fraction =>
      this._common.event.event(qj_common_def_event.EVT_DOWNLOADAPP_PERCENT, fraction),
    );
    this._bridge.on('qj_jsbridge_downloadprogress', text => this._onProgress(text));
    this._bridge.on('qj_jsbridge_downloadfail', appid => this._onFailure(appid));
  }

  private _onProgress(text: string): void {
    const progress = parseRecord(text);
    if (!progress) trace(this._logTag, '::qj_jsbridge_downloadprogress->(error)json解析错误 ', text);
    if (!progress?.appid || progress.percent == null) return;
    this._common.event.event(qj_common_def_event.EVT_DOWNLOADAPP_PROGRESS, progress);
    const download = this._downloadMap.get(String(progress.appid));
    if (download && Number(progress.percent) === 1) {
      tovik.Report.reportEventDownloadSuccess(download.data, download.serial);
    }
  }

  private _onFailure(appid: string): void {
    trace(this._logTag, '::downloadFail appid ', appid);
    this._common.event.event(qj_common_def_event.EVT_DOWNLOADAPP_FAIL, appid);
    const download = this._downloadMap.get(appid);
    if (download) tovik.Report.reportEventDownloadFail(download.data, download.serial);
  }
}
