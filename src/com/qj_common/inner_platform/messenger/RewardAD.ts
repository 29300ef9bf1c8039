import { type RewardedVideoAd, tovik } from '../../../../libs/other/tovik/index.ts';
import { qj_common_def_event } from '../../inner_event/qj_common_def_event.ts';
import { type AdRequest, runCallback } from '../../inner_rule/adRequest.ts';
import { qj_common_def_report as report } from '../../inner_tovik/qj_common_def_report.ts';
import { adsShownToday, countAdShow } from '../../inner_utils/dailyAdCounter.ts';
import { trace } from '../../inner_utils/trace.ts';
import type { Framework } from '../../qj_common.ts';
import { adFactories, channelAndCode, reportShowNumber, reportStep, serialOf } from './adReports.ts';

const COUNTER_KEY = 'qj_localdef_videocntpreday';
const DAILY_COUNT_EVENTS = new Map([
  [10, report.EVENT_VIDEO_END_DAY10],
  [20, report.EVENT_VIDEO_END_DAY20],
]);

/** Loads and shows the rewarded videos of one ad id in the messenger app. */
export class RewardAD {
  private readonly _rewardedVideoAd: RewardedVideoAd;
  private _state: 'idle' | 'asked' | 'onScreen' = 'idle';

  constructor(
    private readonly _common: Framework,
    /** The latest request. Its callbacks run when the video is shown and when it is closed. */
    private _info: AdRequest,
  ) {
    const video = adFactories().createRewardedVideoAd({ adUnitId: _info.code ?? '', multiton: true });
    video.onLoad(() => trace('qj_platform_wx::RewardAD.onLoad->', _info.code));
    video.onClose(result => this.onClose(result?.isEnded === true));
    video.onError(error => trace('qj_platform_wx::RewardAD.onError->', error));
    this._rewardedVideoAd = video;
  }

  load(request: AdRequest): void {
    this._rewardedVideoAd.load().then(
      () => request.loadsuccess?.(),
      () => {
        request.loadfail?.();
        reportStep(this._common, report.REPORT_VIDEOAD_LOAD_ERROR, request);
      },
    );
  }

  show(request: AdRequest): void {
    const { _common: common, _rewardedVideoAd: video } = this;
    this._info = request;
    // If the messenger refuses because a video is still on the screen, keep "onScreen", so that closing that video still
    // counts.
    const ifRefused = this._state === 'onScreen' ? 'onScreen' : 'idle';
    this._state = 'asked';
    reportStep(common, report.REPORT_VIDEOAD_START, request);
    common.tovik.reportEvent(report.EVENT_VIDEO_TOSTART, channelAndCode(request), serialOf(request));
    const reloadAndShow = (reason: unknown) => {
      trace('qj_platform_wx::RewardAD.show->重新加载 ', reason);
      return video.load().then(() => video.show());
    };
    video
      .show()
      .catch(reloadAndShow)
      .then(
        () => this.onShown(),
        () => {
          if (this._state === 'asked') this._state = ifRefused;
          request.error?.();
          reportStep(common, report.REPORT_VIDEOAD_ERROR, request);
        },
      );
  }

  private onShown(): void {
    if (this._state !== 'asked') return;
    this._state = 'onScreen';
    const request = this._info;
    const nth = adsShownToday(COUNTER_KEY) + 1;
    runCallback(request, 'start');
    reportStep(this._common, report.REPORT_VIDEOAD_EXPOSURE, request);
    reportShowNumber(this._common, report.EVENT_VIDEO_START, request, nth);
  }

  private onClose(isEnded: boolean): void {
    trace('qj_platform_wx::RewardAD.onClose->', isEnded);
    // The messenger can report the end of a video twice. Ignore the second report.
    if (this._state === 'idle') return;
    this.onShown();
    this._state = 'idle';
    const request = this._info;
    const nth = countAdShow(COUNTER_KEY);
    if (isEnded) this._onWatched(request, nth);
    else {
      request.skip?.();
      reportStep(this._common, report.REPORT_VIDEOAD_SKIP, request);
    }
    runCallback(request, 'close');
    this._common.event.event(qj_common_def_event.EVT_VIDEO_END, request);
  }

  private _onWatched(request: AdRequest, nth: number): void {
    const { _common: common } = this;
    request.success?.();
    tovik.Report.reportVideoTimeEvent();
    runCallback(request, 'end');
    reportStep(common, report.REPORT_VIDEOAD_REWARD, request);
    reportShowNumber(common, report.EVENT_VIDEO_END, request, nth, '_0');
    const milestone = DAILY_COUNT_EVENTS.get(nth);
    if (milestone) common.tovik.reportEvent(milestone, '0', serialOf(request));
  }
}
