import { clock } from '../../../../engine/index.ts';
import type { InterstitialAd, MessengerApi } from '../../../../libs/other/tovik/index.ts';
import { type AdRequest, runCallback } from '../../inner_rule/adRequest.ts';
import { qj_common_def_report as report } from '../../inner_tovik/qj_common_def_report.ts';
import { countAdShow } from '../../inner_utils/dailyAdCounter.ts';
import { trace, traceWarning } from '../../inner_utils/trace.ts';
import type { Framework } from '../../qj_common.ts';
import { adFactories, reportShowNumber, reportStep } from './adReports.ts';

const COUNTER_KEY = 'qj_localdef_interstitialcntpreday';
/** After this time, the player may have opened a window, which the ad would cover. */
const LONGEST_LOAD_MS = 300;
const TAG = 'qj_platform_wx::showInterstitialAd->';

/**
 * Shows interstitial ads. All requests share one ad object, which keeps the ad code of the first request. Calls only the `end`
 * callback of a request.
 */
export class Interstitial {
  private _ad?: InterstitialAd;
  private _stopListening?: () => void;

  constructor(
    private readonly _common: Framework,
    private readonly _wx: MessengerApi,
  ) {}

  /** Creates the ad object early, so that the first ad appears without a delay. */
  load(request: AdRequest): void {
    try {
      if (this._wx.createInterstitialAd) this._getOrCreateAd(request);
    } catch (error) {
      traceWarning(TAG, '创建失败', error);
    }
  }

  show(request: AdRequest): void {
    if (!this._wx.createInterstitialAd) {
      traceWarning(TAG, '版本低,不显示插屏广告');
      runCallback(request, 'end');
      return;
    }
    const step = (id: number, words: string, detail: unknown = '') => {
      trace(TAG, words, detail);
      reportStep(this._common, id, request);
    };
    const over = (id: number, words: string, detail?: unknown) => {
      runCallback(request, 'end');
      step(id, words, detail);
    };
    try {
      reportStep(this._common, report.REPORT_INTERSAD_START, request);
      const ad = this._getOrCreateAd(request);
      if (!ad) {
        runCallback(request, 'end');
        return;
      }
      this._listen(ad, {
        close: () => over(report.REPORT_INTERSAD_END, '关闭'),
        // Only log this error. If the ad can't be shown, `show` fails, too, and that is reported below. After the ad has closed,
        // the error means that the next one hasn't loaded.
        error: error => trace(TAG, '出错 ', error),
        load: () => step(report.REPORT_INTERSAD_LOAD_SUCCESS, '加载成功'),
      });
      // `show` fails if the ad hasn't been loaded yet. Then load it. If that takes long, keep the ad for the next request.
      const latest = clock.now + LONGEST_LOAD_MS;
      const loadAndShow = () =>
        ad.load().then(() => (clock.now > latest ? Promise.reject('太迟') : ad.show()));
      ad.show()
        .catch(loadAndShow)
        .then(
          () => this.onShown(request),
          reason => over(report.REPORT_INTERSAD_ERROR, '显示失败 ', reason),
        );
    } catch (error) {
      over(report.REPORT_INTERSAD_ERROR, ' 未知错误', error);
    }
  }

  private _getOrCreateAd({ code = '' }: AdRequest): InterstitialAd | undefined {
    this._ad ??= adFactories().createInterstitialAd({ adUnitId: code });
    return this._ad;
  }

  /** Replaces the listeners of the previous request. Otherwise they would report that request a second time. */
  private _listen(
    ad: InterstitialAd,
    { close, error, load }: Record<'close' | 'error' | 'load', (detail?: unknown) => void>,
  ): void {
    this._stopListening?.();
    ad.onClose(close);
    ad.onError(error);
    ad.onLoad(load);
    this._stopListening = () => {
      ad.offClose(close);
      ad.offError(error);
      ad.offLoad(load);
    };
  }

  private onShown(request: AdRequest): void {
    reportStep(this._common, report.REPORT_INTERSAD_EXPOSURE, request);
    reportShowNumber(this._common, report.EVENT_INTERSTITIAL_START, request, countAdShow(COUNTER_KEY) || 1);
  }
}
