import type { Callbacks, MiniGameHost } from '../../../../engine/platform/messenger/MiniGameHost.ts';
import type { Fields, HideOptions, HostUserInfo, LaunchOptions } from '../types.ts';

export type {
  Callbacks,
  HostImage,
  HostPen,
  HostRequest,
  SystemInfo,
} from '../../../../engine/platform/messenger/MiniGameHost.ts';

export interface Encrypted {
  encryptedData: string;
  iv: string;
}

export interface Settings {
  /** By scope, such as "scope.userInfo". */
  authSetting: Record<string, boolean | undefined>;
}

export type Profile = { userInfo: HostUserInfo } & Encrypted;

export interface MessengerShare {
  title: string;
  imageUrl?: string;
  query: string;
}

export interface UserInfoButton {
  /** Without the profile when the player refuses. */
  onTap(listener: (answer: Partial<Profile> & { errMsg?: string }) => void): void;
  destroy(): void;
}

export interface MessengerWorker {
  postMessage(message: Fields): void;
  onMessage(listener: (message: Fields) => void): void;
  onError?(listener: (failure: unknown) => void): void;
  terminate(): void;
}

type Listener = (detail?: unknown) => void;

interface Ad {
  onLoad(listener: Listener): void;
  onError(listener: Listener): void;
  /** Rejects when the ad cannot be shown. */
  show(): Promise<unknown>;
}

export interface BannerOptions {
  adUnitId: string;
  adIntervals?: number;
  /** In the screen's points. The host chooses the height. */
  style: { left: number; top: number; width: number };
}

export interface BannerAd extends Ad {
  style: { top: number };
  onResize(listener: (size?: { width: number; height: number }) => void): void;
  hide(): void;
  destroy(): void;
}

export interface RewardedVideoAd extends Ad {
  load(): Promise<unknown>;
  /** Old hosts give no result. */
  onClose(listener: (result?: { isEnded?: boolean }) => void): void;
}

export interface InterstitialAd extends Ad {
  load(): Promise<unknown>;
  onClose(listener: Listener): void;
  offLoad(listener: Listener): void;
  offError(listener: Listener): void;
  offClose(listener: Listener): void;
}

/** Missing in mini-programs, or in some of the hosts that speak the messenger's language. */
type NotEverywhere = 'onShow' | 'onHide' | 'showModal';

/**
 * All that the SDK and the framework call. Optional members exist only in mini-games, only in mini-programs, or only in
 * newer hosts.
 */
export interface MessengerApi
  extends Omit<MiniGameHost, NotEverywhere>,
    Partial<Pick<MiniGameHost, NotEverywhere>> {
  env: { USER_DATA_PATH: string };
  /** Only mini-programs have pages, so this tells them from mini-games. */
  redirectTo?: unknown;

  /** Hosts that let a player in without signing in answer with an anonymous code, unless they are forced. */
  login(options: { force?: boolean } & Callbacks<{ code: string; anonymousCode?: string }>): void;
  getSetting(options: Callbacks<Settings>): void;
  authorize(options: { scope: string } & Callbacks): void;
  getUserInfo(options: { withCredentials?: boolean; lang?: string } & Callbacks<Profile>): void;
  createUserInfoButton(options: { type: 'text'; text: string; style: Fields }): UserInfoButton;

  downloadFile(options: { url: string } & Callbacks<{ statusCode: number; tempFilePath: string }>): void;
  getNetworkType(options: Callbacks<{ networkType: string }>): void;
  onNetworkStatusChange(listener: (status: { isConnected: boolean; networkType: string }) => void): void;

  getLaunchOptionsSync?(): LaunchOptions;
  offHide?(handler: (options?: HideOptions) => void): void;
  onAppShow?(handler: (options?: LaunchOptions) => void): void;
  onAppHide?(handler: (options?: HideOptions) => void): void;
  navigateToMiniProgram(options: { appId?: string; path?: string } & Callbacks): void;
  exitMiniProgram?(options?: Callbacks): void;

  /** Nobody is told how it ends. */
  shareAppMessage(share: MessengerShare): void;
  updateShareMenu(options: { withShareTicket: boolean }): void;
  showShareMenu(options: { withShareTicket: boolean }): void;
  onShareAppMessage(content: () => MessengerShare): void;
  getShareInfo(options: { shareTicket: string } & Callbacks<Encrypted>): void;
  /** The script that alone may read the friends' data, and the canvas that it draws on. */
  getOpenDataContext(): { canvas: { width: number; height: number }; postMessage(message: object): void };
  setUserCloudStorage(options: { KVDataList: { key: string; value: string }[] } & Callbacks): void;

  showToast?(options: { title: string; icon?: string; duration?: number }): void;
  showLoading?(options: { title: string; mask: boolean }): void;
  hideLoading?(): void;
  vibrateShort?(options: object): void;
  vibrateLong?(options: object): void;
  setClipboardData(options: { data: string } & Callbacks): void;
  openCustomerServiceConversation?(options?: object): void;
  requestSubscribeMessage?(options: { tmplIds: string[] } & Callbacks): void;
  previewImage(options: { urls: string[] }): void;
  saveImageToPhotosAlbum(options: { filePath: string } & Callbacks): void;
  chooseImage(
    options: { count: number; sizeType: string[]; sourceType: string[] } & Callbacks<{
      tempFilePaths: string[];
    }>,
  ): void;

  createWorker(path: string): MessengerWorker;
  createBannerAd(options: BannerOptions): BannerAd;
  createInterstitialAd?(options: { adUnitId: string }): InterstitialAd | undefined;
  createRewardedVideoAd(options: { adUnitId: string; multiton?: boolean }): RewardedVideoAd;
}
