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
const STALLED_MS = 60_000;

export const percentOf = (fraction: number) => (fraction ? `${(fraction * 100).toFixed(2)}%` : '0%');

export const idsOf = (apps: BoxItem[]) => apps.flatMap(app => app.appid ?? []);

/**
 * One window's way to download and open promoted apps. The shell's progress doesn't say whose it is, so only one
 * app loads at a time, and it is known by itself, not by its row: lists are sorted anew meanwhile.
 */
export class AppDownload {
  /** From 0 to 1. */
  fraction = 0;
  private DOWNLOADINDEX = IDLE;
  private _app?: BoxItem;
  private _patience?: Patience;

  /** `_changed` gets the app that has just arrived, if one has. */
  constructor(
    private readonly _reports: AppReports,
    private readonly _changed: (arrived?: BoxItem) => void,
  ) {
    qj_common.event.on(qj_common_def_event.EVT_DOWNLOADAPP_PERCENT, this, this._onProgress);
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
    this._hearOfIt();
    this._changed();
    tovik.Ad.reportAppClick(app, this._reports.click);
    tovik.Report.reportEventDownloadBegin(app, this._reports.begin);
    // The shell installs what it is given, so nothing is handed over that could be changed on its way.
    const address = app.download_url || settings.game.fallbackPackageURL;
    if (/^https:\/\//i.test(address))
      qj_common.platform.downloadApp({ ...app, download_url: address }, this._reports.source);
    else this._onFailure();
    return true;
  }

  open(app: BoxItem): void {
    tovik.Ad.reportAppClick(app, this._reports.click);
    tovik.Ad.reportSkipEvent(app, this._reports.jump);
    qj_common.platform.jumpOtherApp(app, this._reports.source);
  }

  private _onProgress(text: string): void {
    const fraction = numberOf(text) ?? 0;
    const app = this._app;
    this._hearOfIt();
    if (!app) {
      traceWarning(this.DOWNLOADINDEX === IDLE ? '没有游戏正在下载,但是触发了进度' : '其他地方正在下载');
      if (fraction < 1) this.DOWNLOADINDEX = ELSEWHERE;
      else this._end();
    } else if (fraction < 1) {
      this.fraction = fraction;
      this._changed();
    } else {
      tovik.Report.reportEventDownloadSuccess(app, this._reports.success);
      countDownload(app);
      this._end();
      this._changed(app);
    }
  }

  private _hearOfIt(): void {
    this._patience?.end();
    this._patience = new Patience(STALLED_MS, () => this._onFailure());
  }

  private _onFailure(): void {
    if (this._app) {
      tovik.Report.reportEventDownloadFail(this._app, this._reports.failure);
      Notice.show('下载失败，请检查网络后重试');
    } else traceWarning('没有游戏下载,但是触发了失败');
    this._end();
    this._changed();
  }

  private _end(): void {
    this._patience?.end();
    this.DOWNLOADINDEX = IDLE;
    this._app = undefined;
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
