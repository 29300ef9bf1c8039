import settings from '#settings';
import {
  type BoxItem,
  type InstalledApps,
  qj_common,
  qj_common_def_event,
  traceWarning,
} from '../../../../../com/index.ts';
import { Patience } from '../../../../../engine/index.ts';
import { tovik } from '../../../../../libs/other/tovik/index.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { numberOf } from '../../../../model/datavo/numberOf.ts';
import { Notice } from '../../../component/Notice.ts';

/** The pages of an app's row or card. */
export enum AppState {
  lacking,
  downloading,
  installed,
}

/** The ids under which a window's downloads are reported. `source` is what the platform is told. */
export interface AppReports {
  source: number;
  click: number;
  begin: number;
  jump: number;
  failure: number;
  success: number;
}

/** `DOWNLOADINDEX` while nothing is loading, while this window's app is, and while another window's is. */
const [IDLE, OWN, ELSEWHERE] = [-1, 0, 99_999];

/** Without progress for so long, the app makes way for another. */
const STALLED_AFTER_MS = 60_000;

export const percentOf = (fraction: number) => (fraction ? `${(fraction * 100).toFixed(2)}%` : '0%');

export const idsOf = (apps: BoxItem[]) => apps.flatMap(app => app.appid ?? []);

/**
 * One window's way to download and open promoted apps. Only one loads at a time, since not all that the shell tells
 * says whose it is. It is known by itself, not by its row: lists are sorted anew meanwhile.
 */
export class AppDownload {
  /** From 0 to 1. */
  fraction = 0;
  private DOWNLOADINDEX = IDLE;
  private _app?: BoxItem;
  /** Those that the shell was given and that have not arrived, by their ids: what was given up may still come. */
  private readonly _unfinished = new Map<string | undefined, BoxItem>();
  /** The last that was given up. */
  private _lastStalled?: BoxItem;
  private _stallTimer?: Patience;

  /** `_changed` gets the app that has just arrived, if one has. */
  constructor(
    private readonly _reports: AppReports,
    private readonly _changed: (arrived?: BoxItem) => void,
  ) {
    qj_common.event.on(qj_common_def_event.EVT_DOWNLOADAPP_PERCENT, this, this._onPercent);
    qj_common.event.on(qj_common_def_event.EVT_DOWNLOADAPP_PROGRESS, this, this._onNamedPercent);
    qj_common.event.on(qj_common_def_event.EVT_DOWNLOADAPP_FAIL, this, this._onFailure);
  }

  get isRunning(): boolean {
    return this._app !== undefined;
  }

  stateOf({ appid = '' }: BoxItem, installed?: InstalledApps | null): AppState {
    if (installed?.[appid]) return AppState.installed;
    return appid === this._app?.appid ? AppState.downloading : AppState.lacking;
  }

  /** False when another app is still loading. */
  start(app: BoxItem): boolean {
    QJCommonMgr.Inst.playButton();
    if (this.DOWNLOADINDEX !== IDLE) {
      Notice.show('正在下载其他游戏');
      return false;
    }
    this.DOWNLOADINDEX = OWN;
    this._app = app;
    this._restartStallTimer();
    this._changed();
    tovik.Ad.reportAppClick(app, this._reports.click);
    tovik.Report.reportEventDownloadBegin(app, this._reports.begin);
    // The shell installs what it is given, so nothing is handed over that could be changed on its way.
    const address = app.download_url || settings.game.fallbackPackageURL;
    if (/^https:\/\//i.test(address)) {
      this._unfinished.set(app.appid, app);
      qj_common.platform.downloadApp({ ...app, download_url: address }, this._reports.source);
    } else this._onFailure();
    return true;
  }

  open(app: BoxItem): void {
    tovik.Ad.reportAppClick(app, this._reports.click);
    tovik.Ad.reportSkipEvent(app, this._reports.jump);
    qj_common.platform.jumpOtherApp(app, this._reports.source);
  }

  /** It doesn't say whose it is: what was given up last goes on while nothing else loads. */
  private _onPercent(text: string): void {
    this._onProgress(text, this._app ?? this._lastStalled);
  }

  /** The shell tells each step twice, and only here says whose it is. Who has heard this needs the other no more. */
  private _onNamedPercent({ appid, percent }: { appid?: unknown; percent?: unknown }): void {
    qj_common.event.off(qj_common_def_event.EVT_DOWNLOADAPP_PERCENT, this, this._onPercent);
    this._onProgress(percent, this._unfinished.get(String(appid)));
  }

  private _onProgress(percent: unknown, app?: BoxItem): void {
    const fraction = numberOf(percent) ?? 0;
    if (!app)
      traceWarning(this.DOWNLOADINDEX === IDLE ? '没有游戏正在下载,但是触发了进度' : '其他地方正在下载');
    if (fraction >= 1) this._onArrival(app);
    // What was given up may go on beside the app that took its place.
    else if (!this._app || this._app === app) {
      this.DOWNLOADINDEX = app ? OWN : ELSEWHERE;
      this._app = app;
      this.fraction = fraction;
      this._restartStallTimer();
      if (app) this._changed();
    }
  }

  private _onArrival(app?: BoxItem): void {
    if (this._app === app) this._reset();
    if (!app) return;
    this._unfinished.delete(app.appid);
    tovik.Report.reportEventDownloadSuccess(app, this._reports.success);
    countDownload(app);
    this._changed(app);
  }

  private _restartStallTimer(): void {
    this._stallTimer?.end();
    this._stallTimer = new Patience(STALLED_AFTER_MS, () => {
      const app = this._app;
      this._onFailure();
      this._lastStalled = app;
    });
  }

  private _onFailure(appid?: string): void {
    // One that was given up may fail while another loads.
    if (appid && this._app && this._app.appid !== appid) return;
    if (this._app) {
      tovik.Report.reportEventDownloadFail(this._app, this._reports.failure);
      Notice.show('下载失败，请检查网络后重试');
    } else traceWarning('没有游戏下载,但是触发了失败');
    this._reset();
    this._changed();
  }

  private _reset(): void {
    this._stallTimer?.end();
    this.DOWNLOADINDEX = IDLE;
    this._app = undefined;
    this._lastStalled = undefined;
    this.fraction = 0;
  }
}

/** Each app earns its red packet once. */
function countDownload({ appid = '' }: BoxItem): void {
  const fields = GameDataMgr.Inst;
  if (fields.downloadGameList.includes(appid)) return;
  fields.addDownloadGameList(appid);
  fields.addDownloadGameCount();
}
