import type { Node } from '../../../engine/index.ts';
import type { BoxItem, LaunchOptions, ShareRequest } from '../../../libs/other/tovik/index.ts';
import type { qj_common_userinfo } from '../inner_info/qj_common_userinfo.ts';
import type { AdRequest } from '../inner_rule/adRequest.ts';

export type Callback = () => void;

export interface ModalRequest {
  /** Ignored: all hosts use the same fixed title. */
  title?: string;
  content: string;
  confirmCallback?: Callback;
  cancelCallback?: Callback;
  showCancel?: boolean;
  confirmText?: string;
  cancelText?: string;
}

export interface ToastRequest {
  title: string;
  /** `icon` and `duration` have an effect only in the messenger. */
  icon?: string;
  duration?: number;
}

export interface HostShareRequest extends ShareRequest {
  /** The app or place to share to, as a code of `qj_common_def_platformtype`. */
  platform?: string;
  success?: Callback;
  fail?: Callback;
}

export interface BridgeCommand {
  cmd: string;
  [field: string]: unknown;
}

/** Maps each app id to 1 or true if the app is installed. */
export type InstalledApps = Record<string, number | boolean>;

export interface AccountFacts {
  openid?: string;
  accountCreateTime?: number | string;
}

/**
 * Everything that the game can ask of its host. If a host lacks an optional method, `qj_common_platform` returns a default
 * value, such as 0 or false.
 */
export interface Host {
  /** If false, `showModal` shows nothing to the player. */
  readonly showsModals: boolean;
  _init(): void;
  isNetConnecting?(): boolean;
  phoneMarginTop?(): number;

  /** Logs in to the host, then starts the SDK's login. */
  login(type: string): Promise<unknown>;
  /** Logs in to the host, but not to the SDK. Used to link the host's account with the account that the player already has. */
  loginPlatform(type: string): Promise<unknown>;
  isAuthValid?(type: string): string | boolean | undefined;
  syncAccount?(account: AccountFacts): void;
  getUserInfo(): Promise<qj_common_userinfo>;

  callBridge(command: BridgeCommand): Promise<string>;
  callBridgeDirect(command: BridgeCommand): string | undefined;
  getLaunchOptionsSync(): LaunchOptions | undefined;
  getSystemInfoSync(): Record<string, unknown> | undefined;
  showModal(request: ModalRequest): void;
  showToast(request: ToastRequest): void;
  exit?(): void;
  openCustomerServiceConversation?(options?: object): void;
  requestSubscribeMessage?(
    templateIds: string[],
    success?: Callback,
    fail?: Callback,
    complete?: Callback,
  ): void;
  vibrateShort?(): void;
  vibrateLong?(): void;
  showLoading?(title: string, mask: boolean): void;
  hideLoading?(): void;
  setClipboardData?(text: string, success?: Callback, fail?: Callback, complete?: Callback): void;
  saveImageToPhotosAlbum?(path: string, success?: Callback, fail?: Callback, complete?: Callback): void;
  showWebView(url: string, x: number, y: number, width: number, height: number, closable: boolean): void;

  downloadApp?(item: BoxItem, serial: number): void;
  jumpOtherApp?(item: BoxItem, serial: number): void;
  checkAppInstall(appids: string[]): Promise<InstalledApps>;

  getShareDomainCanvas?(stopTime: number): Node | undefined;
  postShareDomainMessage?(message: object): void;
  setShareDomainUserStorage?(entries: { key: string; value: string }[]): void;
  shareAppMessage(request: HostShareRequest): void;
  oneKeyShare(request: HostShareRequest): void;

  loadBannerAd?(request: AdRequest): void;
  isBannerAdShowing?(request: AdRequest): boolean;
  refreshBannerAd?(request: AdRequest): void;
  showBannerAd(request: AdRequest): void;
  hideBannerAd?(request?: AdRequest): void;
  loadInterstitialAd?(request: AdRequest): void;
  showInterstitialAd?(request: AdRequest): void;
  loadRewardVideoAd?(request: AdRequest): void;
  showRewardedVideoAd(request: AdRequest): void;
  loadFullScreenVideoAd?(request: AdRequest): void;
  showFullScreenVideo(request: AdRequest): void;
  loadExpressAd?(request: AdRequest): void;
  showExpressAd?(request: AdRequest): void;
  hideExpressAd?(request?: AdRequest): void;
}
