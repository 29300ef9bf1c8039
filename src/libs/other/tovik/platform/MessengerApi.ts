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
  /** Permissions by their name, such as "scope.userInfo". */
  authSetting: Record<string, boolean | undefined>;
}

export type Profile = { userInfo: HostUserInfo } & Encrypted;

export interface MessengerShare {
  title: string;
  imageUrl?: string;
  query: string;
}

export interface UserInfoButton {
  /** If the player refuses, the listener is called without a profile. */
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
  /** Rejects if the ad can't be shown. */
  show(): Promise<unknown>;
}

export interface BannerOptions {
  adUnitId: string;
  adIntervals?: number;
  /** In logical px of the phone. The host decides the height. */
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
  /** Old versions of the host pass no result. */
  onClose(listener: (result?: { isEnded?: boolean }) => void): void;
}

export interface InterstitialAd extends Ad {
  load(): Promise<unknown>;
  onClose(listener: Listener): void;
  offLoad(listener: Listener): void;
  offError(listener: Listener): void;
  offClose(listener: Listener): void;
}

/** Methods that are missing in mini-programs, or in some other hosts with the same API. */
type NotEverywhere = 'onShow' | 'onHide' | 'showModal';

/**
 * The functions of the messenger that the SDK and the framework use. Optional functions are missing in some hosts or versions.
 */
export interface MessengerApi
  extends Omit<MiniGameHost, NotEverywhere>,
    Partial<Pick<MiniGameHost, NotEverywhere>> {
  env: { USER_DATA_PATH: string };
  /** Exists only in mini-programs, so it tells them apart from mini-games. */
  redirectTo?: unknown;

  /** Some hosts let players in without a login and then return an anonymous code. `force` requires a real login. */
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

  /** The messenger doesn't report whether the player has sent the share. */
  shareAppMessage(share: MessengerShare): void;
  updateShareMenu(options: { withShareTicket: boolean }): void;
  showShareMenu(options: { withShareTicket: boolean }): void;
  onShareAppMessage(content: () => MessengerShare): void;
  getShareInfo(options: { shareTicket: string } & Callbacks<Encrypted>): void;
  /** Gives access to the open-data script, the only code that can read the friends' data, and to the canvas it draws on. */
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
