import { type Node, native } from '../../../engine/index.ts';
import { type BoxItem, type LaunchOptions, messenger } from '../../../libs/other/tovik/index.ts';
import { uiRoot } from '../../../ui/index.ts';
import { qj_adapter } from '../../qj_adapter/qj_adapter.ts';
import { qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import type { qj_common_userinfo } from '../inner_info/qj_common_userinfo.ts';
import type { AdRequest } from '../inner_rule/adRequest.ts';
import { trace } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';
import type {
  AccountFacts,
  BridgeCommand,
  Callback,
  Host,
  HostShareRequest,
  InstalledApps,
  ModalRequest,
  ToastRequest,
} from './Host.ts';
import { qj_platform_android } from './qj_platform_android.ts';
import { qj_platform_ios } from './qj_platform_ios.ts';
import { qj_platform_web } from './qj_platform_web.ts';
import { qj_platform_wx } from './qj_platform_wx.ts';

type HideableAd = 'banner' | 'express';

/**
 * The game's access to the host that it runs on. Before `_init`, use only `isweb`, `iswxgame`, `isAndroid`, `isIOS` and
 * `userInfo`.
 */
export class qj_common_platform {
  /** The type that was last passed to `login`. */
  loginPlatformType?: string;
  private _host!: Host;
  private _userInfo?: qj_common_userinfo;
  private readonly _timesHidden = { banner: 0, express: 0 };

  constructor(private readonly _common: Framework) {}

  _init(): void {
    this._host = this._pickHost();
    this._host._init();
  }

  get isweb(): boolean {
    return qj_adapter.inst.onPC();
  }

  get iswxgame(): boolean {
    return !!messenger()?.getSystemInfoSync;
  }

  get isAndroid(): boolean {
    return native.system === 'android';
  }

  get isIOS(): boolean {
    return native.system === 'ios';
  }

  get showsModals(): boolean {
    return this._host.showsModals;
  }

  /** Whether the host can install other apps. If not, the lobby doesn't promote any. */
  get offersOtherApps(): boolean {
    return this._host.downloadApp !== undefined;
  }

  get userInfo(): qj_common_userinfo | undefined {
    return this._userInfo;
  }

  set userInfo(user: qj_common_userinfo | undefined) {
    this._userInfo = user;
    this._common.event.event(qj_common_def_event.EVT_USERINFO);
  }

  isNetConnecting(): boolean {
    return this._host.isNetConnecting?.() ?? true;
  }

  phoneMarginTop(): number {
    return this._host.phoneMarginTop?.() ?? 0;
  }

  /** Resolves before the account is ready. The event `EVT_TOVIK_ACCOUNT_OK` tells when it is. */
  login(type: string): Promise<unknown> {
    this.loginPlatformType = type;
    this._common.tovik._stopLoginRetries();
    return this._host.login(type);
  }

  loginPlatform(type: string): Promise<unknown> {
    return this._host.loginPlatform(type);
  }

  isAuthValid(type: string): string | boolean {
    return this._host.isAuthValid?.(type) ?? false;
  }

  syncAccount(account: AccountFacts): void {
    this._host.syncAccount?.(account);
  }

  getUserInfo(): Promise<qj_common_userinfo> {
    return this._host.getUserInfo();
  }

  callBridge(command: BridgeCommand): Promise<string> {
    return this._host.callBridge(command);
  }

  callBridgeDirect(command: BridgeCommand): string | undefined {
    return this._host.callBridgeDirect(command);
  }

  getLaunchOptionsSync(): LaunchOptions | undefined {
    const options = this._host.getLaunchOptionsSync();
    trace('qj_common_platform::getLaunchOptionsSync->', options);
    return options;
  }

  showInBySceneID(scene: number | string): boolean {
    const launchScene = this.getLaunchOptionsSync()?.scene;
    return launchScene !== undefined && String(launchScene) === String(scene);
  }

  getSystemInfoSync(): Record<string, unknown> | undefined {
    const system = this._host.getSystemInfoSync();
    trace('qj_common_platform::getSystemInfoSync->', system);
    return system;
  }

  showModal(request?: ModalRequest): void {
    if (!request) return;
    trace('qj_common_platform::showModal->', request.content);
    this._host.showModal(request);
  }

  showToast(toast?: string | ToastRequest): void {
    if (!toast) return;
    const request = typeof toast === 'string' ? { title: toast } : toast;
    trace('qj_common_platform::showToast->', request.title);
    this._host.showToast(request);
  }

  exit(): void {
    trace('qj_common_platform::exit->退出游戏');
    this._host.exit?.();
  }

  openCustomerServiceConversation(options?: object): void {
    this._host.openCustomerServiceConversation?.(options);
  }

  requestSubscribeMessage(
    templateIds: string[],
    success?: Callback,
    fail?: Callback,
    complete?: Callback,
  ): void {
    this._host.requestSubscribeMessage?.(templateIds, success, fail, complete);
  }

  vibrateShort(): void {
    this._host.vibrateShort?.();
  }

  vibrateLong(): void {
    this._host.vibrateLong?.();
  }

  showLoading(title = '加载中', mask = true): void {
    this._host.showLoading?.(title, mask);
  }

  hideLoading(): void {
    this._host.hideLoading?.();
  }

  setClipboardData(text: string, success?: Callback, fail?: Callback, complete?: Callback): void {
    this._host.setClipboardData?.(text, success, fail, complete);
  }

  saveImageToPhotosAlbum(path: string, success?: Callback, fail?: Callback, complete?: Callback): void {
    this._host.saveImageToPhotosAlbum?.(path, success, fail, complete);
  }

  showWebView(url: string, x = 0, y = 0, width = 640, height = 1280, closable = true): void {
    this._host.showWebView(url, x, y, width, height, closable);
  }

  downloadApp(item: BoxItem, serial: number): void {
    this._host.downloadApp?.(item, serial);
  }

  jumpOtherApp(item: BoxItem, serial: number): void {
    this._host.jumpOtherApp?.(item, serial);
  }

  checkAppInstall(appids: string[]): Promise<InstalledApps> {
    return this._host.checkAppInstall(appids);
  }

  getShareDomainCanvas(stopTime = 0): Node | undefined {
    return this._host.getShareDomainCanvas?.(stopTime);
  }

  postShareDomainMessage(message: object): void {
    this._host.postShareDomainMessage?.(message);
  }

  setShareDomainUserStorage(entries: { key: string; value: string }[]): void {
    this._host.setShareDomainUserStorage?.(entries);
  }

  shareAppMessage(request: HostShareRequest): void {
    this._host.shareAppMessage(request);
  }

  oneKeyShare(request: HostShareRequest): void {
    this._host.oneKeyShare(request);
  }

  loadBannerAd(request: AdRequest): void {
    this._host.loadBannerAd?.(request);
  }

  isBannerAdShowing(request: AdRequest): boolean {
    return this._host.isBannerAdShowing?.(request) ?? false;
  }

  refreshBannerAd(request: AdRequest): void {
    this._host.refreshBannerAd?.(request);
  }

  showBannerAd(request: AdRequest): void {
    this._showOnceTappingStops('banner', () => this._host.showBannerAd(request));
  }

  hideBannerAd(request?: AdRequest): void {
    this._timesHidden.banner++;
    this._host.hideBannerAd?.(request);
  }

  loadInterstitialAd(request: AdRequest): void {
    this._host.loadInterstitialAd?.(request);
  }

  showInterstitialAd(request: AdRequest): void {
    this._host.showInterstitialAd?.(request);
  }

  loadRewardVideoAd(request: AdRequest): void {
    this._host.loadRewardVideoAd?.(request);
  }

  showRewardedVideoAd(request: AdRequest): void {
    this._host.showRewardedVideoAd(request);
  }

  loadFullScreenVideoAd(request: AdRequest): void {
    this._host.loadFullScreenVideoAd?.(request);
  }

  showFullScreenVideo(request: AdRequest): void {
    this._host.showFullScreenVideo(request);
  }

  loadExpressAd(request: AdRequest): void {
    this._host.loadExpressAd?.(request);
  }

  showExpressAd(request: AdRequest): void {
    this._showOnceTappingStops('express', () => this._host.showExpressAd?.(request));
  }

  hideExpressAd(request?: AdRequest): void {
    this._timesHidden.express++;
    this._host.hideExpressAd?.(request);
  }

  /**
   * Returns a function that tells whether an ad of these kinds has been hidden since this call. With it, callers can drop an ad
   * that loads too late.
   */
  createHideCheck(...kinds: HideableAd[]): () => boolean {
    const before = { ...this._timesHidden };
    return () => kinds.some(kind => this._timesHidden[kind] > before[kind]);
  }

  private _showOnceTappingStops(kind: HideableAd, show: () => void): void {
    // The messenger shows banners and express ads in the same way, so hiding either kind hides both.
    const isHidden = this.createHideCheck(...(this.iswxgame ? (['banner', 'express'] as const) : [kind]));
    uiRoot.whenSafeForAds(() => {
      if (!isHidden()) show();
    });
  }

  private _pickHost(): Host {
    if (this.iswxgame) return new qj_platform_wx(this._common, messenger()!);
    if (this.isAndroid) return new qj_platform_android(this._common);
    if (this.isIOS) return new qj_platform_ios(this._common);
    return new qj_platform_web(this._common);
  }
}
