import settings from '#settings';
import {
  type BoxItem,
  type InstalledApps,
  qj_common,
  qj_common_def_event,
  traceWarning,
} from '../../../../../com/index.ts';
import { StallTimeout } from '../../../../../engine/index.ts';
import { tovik } from '../../../../../libs/other/tovik/index.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { numberOf } from '../../../../model/datavo/numberOf.ts';
import { Notice } from '../../../component/Notice.ts';

/** The state of an app. The number selects the look of its row or card. */
export enum AppState {
  lacking,
  downloading,
  installed,
}

/** The ids under which a window reports its downloads. */
export interface AppReports {
  /** Tells the native app (shell) which window has started the download or opened the app. */
  source: number;
  click: number;
  begin: number;
  jump: number;
  failure: number;
  success: number;
}

/** The values of `DOWNLOADINDEX`: nothing is loading, an app of this window is loading, or an app of another window. */
const [IDLE, OWN, ELSEWHERE] = [-1, 0, 99_999];

/** A download without progress for this long is given up, so that another can start. */
const STALLED_AFTER_MS = 60_000;

export const percentOf = (fraction: number) => (fraction ? `${(fraction * 100).toFixed(2)}%` : '0%');

export const idsOf = (apps: BoxItem[]) => apps.flatMap(app => app.appid ?? []);

/**
 * Downloads and opens promoted apps for one window. Only one app loads at a time, because not all progress events name their
 * app.
 */
export class AppDownload {
  /** The downloads of all windows. */
  private static readonly _all: AppDownload[] = [];

  fraction = 0;
  private DOWNLOADINDEX = IDLE;
  private _app?: BoxItem;
  /**
   * The apps whose download hasn't finished, by id. Includes downloads that were given up, or that began before this start of
   * the game, because they can still finish. Each app belongs to only one window. Otherwise, both would report how it ends.
   */
  private readonly _unfinished = new Map<string | undefined, BoxItem>();
  /** The app whose download was given up last. */
  private _lastStalled?: BoxItem;
  private _stallTimer?: StallTimeout;

  /** `_changed` gets the app whose download has just finished, if there is one. */
  constructor(
    private readonly _reports: AppReports,
    private readonly _changed: (arrived?: BoxItem) => void,
  ) {
    for (const appid of GameDataMgr.Inst.openDownloads)
      if (!AppDownload._all.some(({ _unfinished }) => _unfinished.has(appid)))
        this._unfinished.set(appid, { appid });
    AppDownload._all.push(this);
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

  start(app: BoxItem): boolean {
    QJCommonMgr.Inst.playButton();
    if (this.DOWNLOADINDEX !== IDLE || AppDownload._all.some(({ isRunning }) => isRunning)) {
      Notice.show('正在下载其他游戏');
      return false;
    }
    this.DOWNLOADINDEX = OWN;
    this._app = app;
    this._restartStallTimer();
    this._changed();
    tovik.Ad.reportAppClick(app, this._reports.click);
    tovik.Report.reportEventDownloadBegin(app, this._reports.begin);
    // The downloaded file gets installed. So accept only HTTPS, where nobody can change the file on its way.
    const address = app.download_url || settings.game.fallbackPackageURL;
    if (/^https:\/\//i.test(address)) {
      for (const each of AppDownload._all) {
        each._unfinished.delete(app.appid);
        each._lastStalled = undefined;
      }
      this._unfinished.set(app.appid, app);
      GameDataMgr.Inst.addOpenDownload(app.appid ?? '');
      qj_common.platform.downloadApp({ ...app, download_url: address }, this._reports.source);
    } else this._onFailure();
    return true;
  }

  open(app: BoxItem): void {
    tovik.Ad.reportAppClick(app, this._reports.click);
    tovik.Ad.reportSkipEvent(app, this._reports.jump);
    qj_common.platform.jumpOtherApp(app, this._reports.source);
  }

  /**
   * Handles progress events that don't name their app. If nothing is loading, they belong to the last download that stalled,
   * because it can continue by itself.
   */
  private _onPercent(text: string): void {
    this._onProgress(text, this._app ?? this._lastStalled);
  }

  /** Handles progress events that name their app. Then ignores nameless events, because they only repeat the same progress. */
  private _onNamedPercent({ appid, percent }: { appid?: unknown; percent?: unknown }): void {
    qj_common.event.off(qj_common_def_event.EVT_DOWNLOADAPP_PERCENT, this, this._onPercent);
    this._onProgress(percent, this._unfinished.get(String(appid)));
  }

  private _onProgress(percent: unknown, app?: BoxItem): void {
    const fraction = numberOf(percent) ?? 0;
    if (!app)
      traceWarning(this.DOWNLOADINDEX === IDLE ? '没有游戏正在下载,但是触发了进度' : '其他地方正在下载');
    if (fraction >= 1) this._recordFinishedDownload(app);
    // A download that was given up can continue in the background. Show its progress only if no other app is loading.
    else if (!this._app || this._app === app) {
      this.DOWNLOADINDEX = app ? OWN : ELSEWHERE;
      this._app = app;
      this.fraction = fraction;
      this._restartStallTimer();
      if (app) this._changed();
    }
  }

  private _recordFinishedDownload(app?: BoxItem): void {
    if (this._app === app) this._reset();
    if (!app) return;
    this._unfinished.delete(app.appid);
    tovik.Report.reportEventDownloadSuccess(app, this._reports.success);
    GameDataMgr.Inst.countDownload(app.appid ?? '');
    this._changed(app);
  }

  private _restartStallTimer(): void {
    this._stallTimer?.end();
    this._stallTimer = new StallTimeout(STALLED_AFTER_MS, () => {
      const app = this._app;
      this._onFailure();
      this._lastStalled = app;
    });
  }

  private _onFailure(appid?: string): void {
    // A download that was given up can fail while another app is loading. Ignore that.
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
