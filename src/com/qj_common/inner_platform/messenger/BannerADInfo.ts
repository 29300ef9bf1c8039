import { device, stage } from '../../../../engine/index.ts';
import type { BannerAd, SystemInfo } from '../../../../libs/other/tovik/index.ts';
import type { AdRequest } from '../../inner_rule/adRequest.ts';
import { qj_common_def_report as report } from '../../inner_tovik/qj_common_def_report.ts';
import { countAdShow } from '../../inner_utils/dailyAdCounter.ts';
import { trace, traceError, traceWarning } from '../../inner_utils/trace.ts';
import type { Framework } from '../../qj_common.ts';
import { adFactories, reportShowNumber } from './adReports.ts';

const COUNTER_KEY = 'qj_localdef_expresscntpreday';
/** Space between the banner and the bottom of the screen, in logical px of the phone. */
const GAP_BELOW = 10;
/** The host doesn't create narrower banners. In logical px of the phone. */
const MIN_WIDTH = 300;
/** No window has buttons in the lowest part of the stage, so a banner can cover that part. Height in stage px. */
const BUTTONLESS_FOOT_HEIGHT = 250;

/** The banner ad of one ad code, at the bottom of the screen. After an error, the next `show` creates a new banner. */
export class BannerADInfo {
  showing = false;
  private _bannerAd?: BannerAd;

  constructor(
    private readonly _common: Framework,
    /** The request that created the banner. Its `error` callback is replaced at each `show`. */
    private _info: AdRequest,
    private readonly _screen: SystemInfo,
  ) {}

  init(): void {
    const { code = '', adIntervals, style = this._styleAtFoot() } = this._info;
    try {
      this._bannerAd = adFactories().createBannerAd({
        adUnitId: code,
        style,
        ...(adIntervals && { adIntervals }),
      });
      this._listenTo(this._bannerAd);
    } catch (error) {
      traceError('qj_platform_wx::BannerADInfo.init->', error);
      this.fail();
    }
  }

  refresh(): void {
    this.destroy();
    this.init();
  }

  /** Creates the banner again after the window's size has changed, because the host can't resize a banner. */
  recreateForWindowSize(): void {
    const { showing } = this;
    this.refresh();
    if (showing) this.show();
  }

  /** If the ad can't be shown, calls the `error` callback of the latest request. */
  show(request = this._info): void {
    this._info = { ...this._info, error: request.error };
    if (!this._bannerAd) this.init();
    const banner = this._bannerAd;
    if (!banner) return;
    this.showing = true;
    // Some hosts return no promise, or throw. This promise handles both. Otherwise, the window would break off while it opens.
    new Promise(resolve => resolve(banner.show()))
      // If the banner appears late, its window may already be closed. Then hide the banner again.
      .then(() => this.showing || this.hide())
      .catch(error => this._onError(banner, error));
    trace('qj_platform_wx::BannerADInfo.show->', this._info.code);
    reportShowNumber(this._common, report.EVENT_EXPRESS_START, this._info, countAdShow(COUNTER_KEY) || 1);
  }

  hide(): void {
    if (!this._bannerAd) return;
    this.showing = false;
    try {
      this._bannerAd.hide();
    } catch (error) {
      traceError('qj_platform_wx::BannerADInfo.hide->', error);
      this.destroy();
    }
    trace('qj_platform_wx::BannerADInfo.hide->', this._info.code);
  }

  /**
   * Makes the banner as wide as the screen. If its height could then cover buttons, makes it narrower, because the height
   * shrinks with the width.
   */
  private _styleAtFoot(): { left: number; top: number; width: number } {
    const { screenWidth, screenHeight } = this._screen;
    const scale = Math.min(screenWidth / stage.width, (screenHeight - device.menuStripHeight) / stage.height);
    const fitting = Math.max(3 * (BUTTONLESS_FOOT_HEIGHT * scale - GAP_BELOW), MIN_WIDTH);
    const width = Math.floor(Math.min(fitting, screenWidth));
    return { left: (screenWidth - width) / 2, top: 0, width };
  }

  private _listenTo(banner: BannerAd): void {
    const { code } = this._info;
    banner.onResize(size => {
      if (size) banner.style.top = this._screen.screenHeight - size.height - GAP_BELOW;
      trace('qj_platform_wx::BannerADInfo.onResize->', size);
    });
    banner.onError(error => this._onError(banner, error));
    banner.onLoad(() => {
      trace('qj_platform_wx::BannerADInfo.onLoad->', code);
      this._info.loadsuccess?.();
      this._common.tovik.reportEvent(report.REPORT_EXPRESSAD_LOAD_SUCCESS, code, '1');
    });
  }

  /** The host can report a failure twice. The first report removes the banner, so the second one is ignored. */
  private _onError(banner: BannerAd, error: unknown): void {
    traceWarning('qj_platform_wx::BannerADInfo.onError->', error);
    if (banner === this._bannerAd) this.fail();
  }

  private fail(): void {
    this.destroy();
    this._info.error?.();
    this._common.tovik.reportEvent(report.REPORT_EXPRESSAD_ERROR, this._info.code, '2');
  }

  private destroy(): void {
    try {
      this._bannerAd?.destroy();
    } catch (error) {
      traceError('qj_platform_wx::BannerADInfo.destroy->', error);
    }
    this._bannerAd = undefined;
    this.showing = false;
  }
}
