import type { ShareRequest } from '../../../libs/other/tovik/index.ts';
import { qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import type { Callback, ModalRequest } from '../inner_platform/Host.ts';
import { qj_common_def_report } from '../inner_tovik/qj_common_def_report.ts';
import { trace } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';
import { ShareCycles } from './ShareCycles.ts';
import { ShareFailure } from './ShareFailure.ts';

export interface ShareOrVideoRequest {
  /** The kind of reward. Each kind has its own sequence of shares and videos. */
  sharekey?: string;
  /** Tells analytics where in the game the reward was requested. */
  serial?: number | string;
  idgroup?: number;
  code?: string;
  shareparam?: ShareRequest['params'];
  /** The `this` value for `success` and `fail`. */
  caller?: unknown;
  success?(...args: unknown[]): void;
  successargs?: unknown[];
  fail?(...args: unknown[]): void;
  failargs?: unknown[];
}

/** Value of `sharepoint_advancetype`: watching a video counts as a step in the sequence of shares and videos. */
const ADVANCE_BY_WATCHING = 0;
/** Value of `sharepoint_advancetype`: cancelling a share or video counts as a step, but watching a video doesn't. */
const ADVANCE_BY_GIVING_UP = 1;

const DEFAULT_KEY = 'default';

/** Gives a reward for sharing a link or for watching a video. A configured sequence decides which of the two comes next. */
export class qj_rule_shareorvideo_wx {
  shareFailType: number = ShareFailure.unchecked;
  private _lastTrueShareTm = 0;
  private _cycles!: ShareCycles;

  constructor(private readonly _common: Framework) {}

  /** When the player last shared, in epoch seconds. 0 if unknown. */
  get lastTrueShareTime(): number {
    return this._lastTrueShareTm;
  }

  _init(): void {
    this._cycles = new ShareCycles(this._common);
    this._common.event.on(qj_common_def_event.EVT_TOVIK_LASTTRUESHARETM_OK, this, this._setLastShareTime);
  }

  normalGet(request: ShareOrVideoRequest): void {
    if (this.canShare(request.sharekey)) this.shareGet(request);
    else this.videoGet(request);
  }

  /** Whether the next reward of this kind needs a share instead of a video. */
  canShare(key = DEFAULT_KEY): boolean {
    const { config } = this._common;
    const refuse = (reason: string) => {
      trace('qj_rule_shareorvideo_wx::canShare->', reason);
      return false;
    };
    if (!config.safe || config.onlyVideoByCity || !config.isStrongFission) return refuse('不可分享,配置限制');
    return this._cycles._checkCycLimit(key) ? refuse('分享周期次数限制') : this._cycles.isShareNext(key);
  }

  addCycCnt(key = DEFAULT_KEY, isShare = false): void {
    this._cycles.countReward(key, isShare);
  }

  /** If `counts` is false, the video doesn't count as a step in the sequence of shares and videos. */
  videoGet(request: ShareOrVideoRequest, counts = true): void {
    const { config, event, platform, rule_rewardad } = this._common;
    const { sharekey = DEFAULT_KEY, serial, idgroup, code } = request;
    const countIf = (advanceType: number) =>
      counts && config.sharepoint_advancetype === advanceType && this.addCycCnt(sharekey);
    const success = () => {
      platform.showToast('视频播放成功成功');
      event.event(qj_common_def_event.EVT_VIDEO_SUCCESS);
      countIf(ADVANCE_BY_WATCHING);
      runResultCallback(request, 'success');
    };
    const giveUp = () => {
      platform.showToast('视频未看完，无法获得奖励');
      countIf(ADVANCE_BY_GIVING_UP);
      runResultCallback(request, 'fail');
    };
    const skip = () => {
      if (config.videoclose_tipstype !== 1) return giveUp();
      const dialog = {
        content: '视频未看完,无法获得奖励,是否重新观看',
        confirmText: '继续观看',
        showCancel: true,
      };
      this._offerRetry(dialog, () => this.videoGet(request, counts), giveUp);
    };
    const error = () => {
      if (config.safe && !this._cycles._checkCycLimit(sharekey)) return this.shareGet(request, counts);
      platform.showToast('视频无法播放，过一会再试试吧。');
      runResultCallback(request, 'fail');
    };
    rule_rewardad.show({ serial, idgroup, code, success, skip, error });
  }

  shareGet(request: ShareOrVideoRequest, counts = true): void {
    const { config, event, platform, tovik } = this._common;
    const { sharekey, serial, shareparam } = request;
    const report = (step: string) =>
      tovik.reportEvent(qj_common_def_report.REPORT_SHARE, String(serial ?? ''), step);
    const success = () => {
      report('1');
      event.event(qj_common_def_event.EVT_SHARE_SUCCESS);
      if (counts) this.addCycCnt(sharekey, true);
      runResultCallback(request, 'success');
    };
    const giveUp = () => {
      if (counts && config.sharepoint_advancetype === ADVANCE_BY_GIVING_UP) this.addCycCnt(sharekey, true);
      runResultCallback(request, 'fail');
    };
    const fail = () => {
      report('2');
      if (!request.success && !request.fail) return;
      const dialog = { content: this._failureText, confirmText: '去分享', showCancel: !config.forceShare };
      this._offerRetry(dialog, () => this.shareGet(request, counts), giveUp);
    };
    report('0');
    platform.shareAppMessage({ serial, params: shareparam, success, fail });
  }

  private get _failureText(): string {
    const { config } = this._common;
    switch (this.shareFailType) {
      case ShareFailure.unchecked:
        return config.sharefail_modaltips;
      case ShareFailure.neverOpened:
        return config.sharefail_secondui;
      case ShareFailure.openedButRefused:
        return config.sharefail_modaltips_android;
      default:
        return '';
    }
  }

  /** Offers another try in a dialog. If the host can't show dialogs, gives up at once. */
  private _offerRetry(dialog: ModalRequest, confirmCallback: Callback, cancelCallback: Callback): void {
    const { platform } = this._common;
    const cancelText = dialog.showCancel ? '取消' : undefined;
    if (platform.showsModals) platform.showModal({ ...dialog, cancelText, confirmCallback, cancelCallback });
    else cancelCallback();
  }

  private _setLastShareTime(time = 0): void {
    this._lastTrueShareTm = time;
    this._cycles.canRedrawPoints = true;
  }
}

function runResultCallback(request: ShareOrVideoRequest, outcome: 'success' | 'fail'): void {
  request[outcome]?.apply(request.caller, request[`${outcome}args`] ?? []);
}
