import type { SoundPlayer } from '../../../../engine/index.ts';
import type { Fields, HideOptions, HostUserInfo, LaunchOptions } from '../types.ts';
import type { StrokeContext } from '../utils/drawRoundRect.ts';
import type { Modal } from './BasePlatform.ts';

export interface Callbacks<Result = unknown> {
  success?(result: Result): void;
  fail?(failure: unknown): void;
  complete?(): void;
}

export interface Encrypted {
  encryptedData: string;
  iv: string;
}

export interface Settings {
  /** By scope, such as "scope.userInfo". */
  authSetting: Record<string, boolean | undefined>;
}

export type Profile = { userInfo: HostUserInfo } & Encrypted;

export type SystemInfo = {
  platform: string;
  model: string;
  SDKVersion: string;
  screenWidth: number;
  screenHeight: number;
  statusBarHeight?: number;
};

export interface MessengerRequest {
  url: string;
  header?: Record<string, string>;
  method: 'GET' | 'POST';
  data?: Fields;
}

/** Every operation throws when it can't be done. */
export interface MessengerFileSystem {
  statSync(path: string): { isDirectory(): boolean };
  mkdirSync(path: string, recursive?: boolean): void;
  rmdirSync(path: string, recursive: boolean): void;
  readdirSync(path: string): string[];
  unlinkSync(path: string): void;
  writeFileSync(path: string, content: string, encoding: 'utf8'): void;
  saveFileSync(tempPath: string, path: string): void;
}

export interface MessengerImage {
  src: string;
  width: number;
  height: number;
  onload?: () => void;
  onerror?: (failure: unknown) => void;
}

export interface MessengerPen extends StrokeContext {
  font: string;
  fillStyle: unknown;
  textAlign: string;
  textBaseline: string;
  drawImage(image: MessengerImage, x: number, y: number, width: number, height: number): void;
  fillText(text: string, x: number, y: number): void;
  strokeText(text: string, x: number, y: number): void;
}

export interface MessengerCanvas {
  width: number;
  height: number;
  getContext(kind: '2d'): MessengerPen;
  /** The whole canvas, unless a region and its size in the file are given. */
  toTempFilePath(
    options: Partial<Record<'x' | 'y' | 'width' | 'height' | 'destWidth' | 'destHeight', number>> &
      Callbacks<{ tempFilePath: string }>,
  ): void;
}

export interface MessengerModal extends Modal {
  title?: string;
  confirmText?: string;
  cancelText?: string;
  showCancel?: boolean;
}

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
  onClose(listener: Listener): void;
  offLoad(listener: Listener): void;
  offError(listener: Listener): void;
  offClose(listener: Listener): void;
}

/**
 * The part of the messenger's API that the SDK and the framework call. Optional members exist only in mini-games,
 * only in mini-programs, or only in newer hosts.
 */
export interface MessengerApi {
  env: { USER_DATA_PATH: string };
  /** Only mini-programs have pages, so this tells them from mini-games. */
  redirectTo?: unknown;

  /** Hosts that let a player in without signing in answer with an anonymous code, unless they are forced. */
  login(options: { force?: boolean } & Callbacks<{ code: string; anonymousCode?: string }>): void;
  getSetting(options: Callbacks<Settings>): void;
  authorize(options: { scope: string } & Callbacks): void;
  getUserInfo(options: { withCredentials?: boolean; lang?: string } & Callbacks<Profile>): void;
  createUserInfoButton(options: { type: 'text'; text: string; style: Fields }): UserInfoButton;

  getStorageSync(key: string): unknown;
  setStorageSync(key: string, value: unknown): void;
  setStorage(options: { key: string; data: unknown }): void;
  getFileSystemManager(): MessengerFileSystem;

  request(options: MessengerRequest & Callbacks<{ statusCode: number; data: unknown }>): void;
  downloadFile(options: { url: string } & Callbacks<{ statusCode: number; tempFilePath: string }>): void;
  getNetworkType(options: Callbacks<{ networkType: string }>): void;
  onNetworkStatusChange(listener: (status: { isConnected: boolean; networkType: string }) => void): void;

  getSystemInfoSync(): SystemInfo;
  getLaunchOptionsSync?(): LaunchOptions;
  onShow?(handler: (options?: LaunchOptions) => void): void;
  onHide?(handler: (options?: HideOptions) => void): void;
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

  showModal?(options: MessengerModal): void;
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

  createCanvas(): MessengerCanvas;
  createImage(): MessengerImage;
  createInnerAudioContext(): SoundPlayer;
  createWorker(path: string): MessengerWorker;
  createBannerAd(options: BannerOptions): BannerAd;
  createInterstitialAd?(options: { adUnitId: string }): InterstitialAd | undefined;
  createRewardedVideoAd(options: { adUnitId: string; multiton?: boolean }): RewardedVideoAd;
}
