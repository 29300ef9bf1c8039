import { browser, type Node } from '../../../engine/index.ts';
import {
  type LaunchOptions,
  type MessengerApi,
  type SystemInfo,
  tovik,
} from '../../../libs/other/tovik/index.ts';
import { qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import type { qj_common_userinfo } from '../inner_info/qj_common_userinfo.ts';
import type { AdRequest } from '../inner_rule/adRequest.ts';
import { qj_common_def_report } from '../inner_tovik/qj_common_def_report.ts';
import { trace, traceError, traceWarning } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';
import type { Callback, Host, HostShareRequest, InstalledApps, ModalRequest, ToastRequest } from './Host.ts';
import { BannerADInfo } from './messenger/BannerADInfo.ts';
import { Interstitial } from './messenger/Interstitial.ts';
import { Permissions } from './messenger/Permissions.ts';
import { qj_platform_sharecanvas_wx } from './messenger/qj_platform_sharecanvas_wx.ts';
import { RewardAD } from './messenger/RewardAD.ts';
import { Sharing } from './messenger/Sharing.ts';
import { NOTCH_MARGIN, NOTCHED_PHONE_RATIO } from './notch.ts';

const NOTCHED_STATUS_BAR_HEIGHT = 25;
/** The messenger refuses to show a dialog if the text of a button has more letters. */
const MAX_BUTTON_LETTERS = 4;
const NO_OTHER_LOGIN_TEXT = '微信平台一般不能登录第三方平台,请确认需求';

/** Connects the game to the messenger app. */
export class qj_platform_wx implements Host {
  /** The messenger's code for the way in which the player opened the game. */
  private _loginSceneId?: number | string;
  /** The query of the latest friend's link that has opened the game while it was already running. */
  private _laterQuery?: LaunchOptions['query'];
  private _netConnect = true;
  private _sysInfo!: SystemInfo;
  private _shareCanvas!: qj_platform_sharecanvas_wx;
  private _openDataContext!: ReturnType<MessengerApi['getOpenDataContext']>;
  private readonly _bannerAdMap = new Map<string | undefined, BannerADInfo>();
  private readonly _rewardAdMap = new Map<string | undefined, RewardAD>();
  private readonly _interstitial: Interstitial;
  private readonly _permissions: Permissions;
  private readonly _sharing: Sharing;

  constructor(
    private readonly _common: Framework,
    private readonly _wx: MessengerApi,
  ) {
    this._interstitial = new Interstitial(_common, _wx);
    this._permissions = new Permissions(_common, _wx);
    this._sharing = new Sharing(_common, _wx);
  }

  get showsModals(): boolean {
    return this._wx.showModal !== undefined;
  }

  _init(): void {
    const { _wx: wx } = this;
    this._sysInfo = wx.getSystemInfoSync();
    this._permissions.loadUserSilently();
    wx.onShow?.(options => this.onShow(options));
    wx.onHide?.(options => this._common.event.event(qj_common_def_event.EVT_PLATFORM_ONHIDE, [options]));
    wx.onWindowResize?.(() => this._fitBannersToWindow());
    this._watchNetwork();
    this._openDataContext = wx.getOpenDataContext();
    this._shareCanvas = new qj_platform_sharecanvas_wx(this._openDataContext.canvas);
    this.postShareDomainMessage({ command: 'loadop' });
    this._sharing.enableMenuShare();
  }

  isNetConnecting(): boolean {
    return this._netConnect;
  }

  phoneMarginTop(): number {
    const { statusBarHeight = 0, screenWidth, screenHeight } = this._sysInfo;
    return statusBarHeight >= NOTCHED_STATUS_BAR_HEIGHT && screenHeight / screenWidth > NOTCHED_PHONE_RATIO
      ? NOTCH_MARGIN
      : 0;
  }

  login(): Promise<void> {
    return this._common.tovik._initTovik();
  }

  loginPlatform(): Promise<never> {
    traceWarning('qj_platform_wx::loginPlatform->', NO_OTHER_LOGIN_TEXT);
    return Promise.reject();
  }

  isAuthValid(): boolean {
    traceWarning('qj_platform_wx::isAuthValid->', NO_OTHER_LOGIN_TEXT);
    return false;
  }

  getUserInfo(): Promise<qj_common_userinfo> {
    return this._permissions.getUserInfo();
  }

  async callBridge(): Promise<string> {
    return '';
  }

  callBridgeDirect(): string {
    return '';
  }

  getLaunchOptionsSync(): LaunchOptions | undefined {
    const options = this._wx.getLaunchOptionsSync?.();
    return options && this._laterQuery ? { ...options, query: this._laterQuery } : options;
  }

  getSystemInfoSync(): SystemInfo {
    return this._sysInfo;
  }

  showModal({
    content,
    cancelText = '取消',
    confirmText = '确定',
    showCancel = true,
    confirmCallback,
    cancelCallback,
  }: ModalRequest): void {
    this._wx.showModal?.({
      title: '提示',
      content,
      cancelText: cancelText.slice(0, MAX_BUTTON_LETTERS),
      confirmText: confirmText.slice(0, MAX_BUTTON_LETTERS),
      showCancel,
      success: ({ confirm, cancel }) => {
        if (confirm) confirmCallback?.();
        else if (cancel) cancelCallback?.();
      },
    });
  }

  showToast(request: ToastRequest): void {
    // Without `none`, the messenger shows a tick, even for a failure, and cuts the text after seven characters.
    this._wx.showToast?.({ icon: 'none', ...request });
  }

  exit(): void {
    this._wx.exitMiniProgram?.();
  }

  openCustomerServiceConversation(options?: object): void {
    this._wx.openCustomerServiceConversation?.(options);
  }

  requestSubscribeMessage(tmplIds: string[], success?: Callback, fail?: Callback, complete?: Callback): void {
    if (this._wx.requestSubscribeMessage)
      this._wx.requestSubscribeMessage({ tmplIds, success, fail, complete });
    else trace('qj_platform_wx::requestSubscribeMessage->微信版本低,不支持订阅功能');
  }

  vibrateShort(): void {
    this._wx.vibrateShort?.({});
  }

  vibrateLong(): void {
    this._wx.vibrateLong?.({});
  }

  showLoading(title: string, mask: boolean): void {
    this._wx.showLoading?.({ title, mask });
  }

  hideLoading(): void {
    this._wx.hideLoading?.();
  }

  setClipboardData(data: string, success?: Callback, fail?: Callback, complete?: Callback): void {
    this._wx.setClipboardData({ data, success, fail, complete });
  }

  saveImageToPhotosAlbum(filePath: string, success?: Callback, fail?: Callback, complete?: Callback): void {
    this._permissions.saveToAlbum({ filePath, success, fail, complete });
  }

  showWebView(url: string): void {
    browser.openUrl(url);
  }

  /** Reports all apps as not installed, because the messenger can't tell. */
  async checkAppInstall(appids: string[]): Promise<InstalledApps> {
    return Object.fromEntries(appids.map(appid => [appid, 0]));
  }

  compareVersion(first: string, second: string): number {
    return tovik.utils.compareVersion(first, second);
  }

  getShareDomainCanvas(stopTime: number): Node {
    this._shareCanvas.stopTime = stopTime;
    return this._shareCanvas.shareSprite;
  }

  postShareDomainMessage(message: object): void {
    this._openDataContext.postMessage(message);
  }

  setShareDomainUserStorage(KVDataList: { key: string; value: string }[]): void {
    this._wx.setUserCloudStorage({
      KVDataList,
      success: () => trace('qj_platform_wx::setShareDomainUserStorage->success'),
      fail: failure => trace('qj_platform_wx::setShareDomainUserStorage->fail ', failure),
    });
  }

  shareAppMessage(request: HostShareRequest): void {
    this._sharing.share(request);
  }

  oneKeyShare(request: HostShareRequest): void {
    trace('qj_platform_wx::oneKeyShare->', request);
  }

  _makeShareImageDemo(characters: string, words: string): Promise<void> {
    return this._sharing.shareIdiom(characters, words);
  }

  loadBannerAd(request?: AdRequest): void {
    if (!request) traceError('qj_platform_wx::loadBannerAd->加载广告信息不能为空');
    else if (!this._bannerAdMap.has(request.code)) this._bannerFor(request).init();
  }

  isBannerAdShowing({ code }: AdRequest): boolean {
    return this._bannerAdMap.get(code)?.showing ?? false;
  }

  refreshBannerAd({ code }: AdRequest): void {
    this._bannerAdMap.get(code)?.refresh();
  }

  showBannerAd(request: AdRequest): void {
    this._bannerFor(request).show(request);
  }

  hideBannerAd(request?: AdRequest): void {
    for (const [code, banner] of this._bannerAdMap) if (!request || code === request.code) banner.hide();
  }

  loadExpressAd(request: AdRequest): void {
    this.loadBannerAd(request);
  }

  showExpressAd(request: AdRequest): void {
    this.showBannerAd(request);
  }

  hideExpressAd(request?: AdRequest): void {
    this.hideBannerAd(request);
  }

  loadInterstitialAd(request: AdRequest): void {
    this._interstitial.load(request);
  }

  showInterstitialAd(request: AdRequest): void {
    this._interstitial.show(request);
  }

  loadRewardVideoAd(request?: AdRequest): void {
    if (!request) {
      traceError('qj_platform_wx::loadRewardVideoAd->加载信息为空');
      return;
    }
    try {
      const video = this._rewardAdMap.get(request.code) ?? new RewardAD(this._common, request);
      this._rewardAdMap.set(request.code, video);
      video.load(request);
    } catch (error) {
      traceWarning('qj_platform_wx::loadRewardVideoAd->', error);
      request.loadfail?.();
    }
  }

  showRewardedVideoAd(request?: AdRequest): void {
    if (!request) {
      traceError('qj_platform_wx::showRewardedVideoAd->播放信息为空');
      return;
    }
    if (!this._rewardAdMap.has(request.code)) this.loadRewardVideoAd(request);
    const video = this._rewardAdMap.get(request.code);
    if (video) video.show(request);
    else request.error?.();
  }

  showFullScreenVideo(): void {}

  private _bannerFor(request: AdRequest): BannerADInfo {
    const banner =
      this._bannerAdMap.get(request.code) ?? new BannerADInfo(this._common, request, this._sysInfo);
    this._bannerAdMap.set(request.code, banner);
    return banner;
  }

  private _fitBannersToWindow(): void {
    Object.assign(this._sysInfo, this._wx.getSystemInfoSync());
    for (const banner of this._bannerAdMap.values()) banner.recreateForWindowSize();
  }

  private onShow(options?: LaunchOptions): void {
    trace('qj_platform_wx::onShow->', options);
    this._loginSceneId ??= options?.scene;
    if (options?.query?.userid) this._laterQuery = options.query;
    this._sharing.onReturn();
    this._common.tovik.reportEvent(qj_common_def_report.REPORT_ONSHOW, String(this._loginSceneId ?? ''));
    this._common.event.event(qj_common_def_event.EVT_PLATFORM_ONSHOW, [options]);
  }

  private _watchNetwork(): void {
    this._wx.getNetworkType({
      success: ({ networkType }) => {
        this._netConnect = networkType !== 'none';
        this._wx.onNetworkStatusChange(status => {
          this._netConnect = status.isConnected && status.networkType !== 'none';
        });
      },
    });
  }
}
