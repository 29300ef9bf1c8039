import { isRecord } from '../fields.ts';
import type { Fields, HideOptions, HostUserInfo, LaunchOptions } from '../types.ts';
import type { StrokeContext } from '../utils/drawRoundRect.ts';
import type { Modal } from './BasePlatform.ts';

export interface Callbacks<Result = unknown> {
  success?(result: Result): void;
  fail?(failure: unknown): void;
}

export interface Encrypted {
  encryptedData: string;
  iv: string;
}

export interface MessengerRequest {
  url: string;
  header: Record<string, string>;
  method: 'GET' | 'POST';
  data?: Fields;
}

/** Every operation throws when it can't be done. */
export interface MessengerFileSystem {
  statSync(path: string): { isDirectory(): boolean };
  mkdirSync(path: string): void;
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

export interface MessengerCanvas {
  width: number;
  height: number;
  getContext(kind: '2d'): StrokeContext & {
    drawImage(image: MessengerImage, x: number, y: number, width: number, height: number): void;
  };
  toTempFilePath(options: Callbacks<{ tempFilePath: string }>): void;
}

export interface MessengerAudio {
  src: string;
  loop: boolean;
  volume: number;
  autoplay: boolean;
  play(): void;
  stop(): void;
  seek(seconds: number): void;
  destroy(): void;
}

/** The part of the messenger's API that we call. Optional members exist only in mini-games or mini-programs. */
export interface MessengerApi {
  env: { USER_DATA_PATH: string };
  /** Only mini-programs have pages, so this tells them from mini-games. */
  redirectTo?: unknown;
  login(options: Callbacks<{ code: string }>): void;
  getSetting(options: Callbacks<{ authSetting: Record<string, boolean | undefined> }>): void;
  getUserInfo(
    options: { withCredentials?: boolean } & Callbacks<{ userInfo: HostUserInfo } & Encrypted>,
  ): void;
  getShareInfo(options: { shareTicket: string } & Callbacks<Encrypted>): void;
  getStorageSync(key: string): unknown;
  setStorageSync(key: string, value: unknown): void;
  setStorage(options: { key: string; data: unknown }): void;
  request(options: MessengerRequest & Callbacks<{ statusCode: number; data: unknown }>): void;
  downloadFile(options: { url: string } & Callbacks<{ statusCode: number; tempFilePath: string }>): void;
  getNetworkType(options: Callbacks<{ networkType: string }>): void;
  getSystemInfoSync(): { platform: string; model: string; SDKVersion: string };
  getLaunchOptionsSync?(): LaunchOptions;
  onShow?(handler: (options?: LaunchOptions) => void): void;
  onHide?(handler: (options?: HideOptions) => void): void;
  offHide?(handler: (options?: HideOptions) => void): void;
  onAppShow?(handler: (options?: LaunchOptions) => void): void;
  onAppHide?(handler: (options?: HideOptions) => void): void;
  showModal(options: Modal): void;
  showToast(options: { title: string; icon: string }): void;
  showLoading(options: { title: string; mask: boolean }): void;
  hideLoading(): void;
  navigateToMiniProgram(options: { appId?: string; path?: string } & Callbacks): void;
  previewImage(options: { urls: string[] }): void;
  chooseImage(
    options: { count: number; sizeType: string[]; sourceType: string[] } & Callbacks<{
      tempFilePaths: string[];
    }>,
  ): void;
  exitMiniProgram(options: Callbacks): void;
  getFileSystemManager(): MessengerFileSystem;
  createCanvas(): MessengerCanvas;
  createImage(): MessengerImage;
  createInnerAudioContext(): MessengerAudio;
  createBannerAd(options: Fields): unknown;
  createInterstitialAd(options: Fields): unknown;
  createRewardedVideoAd(options: Fields): unknown;
}

/** The messenger's API, when the game runs inside it. */
export function messenger(): MessengerApi | undefined {
  const { wx } = globalThis as { wx?: MessengerApi };
  return isRecord(wx) ? wx : undefined;
}

/** The same, for code that runs nowhere else. */
export function wx(): MessengerApi {
  const host = messenger();
  if (!host) throw new Error('Only the messenger host can do this.');
  return host;
}

/** A call of the host as a promise. */
export function ask<Result>(call: (callbacks: Callbacks<Result>) => void): Promise<Result> {
  return new Promise((success, fail) => call({ success, fail }));
}

export async function isOffline(): Promise<boolean> {
  const { networkType } = await ask<{ networkType: string }>(callbacks => wx().getNetworkType(callbacks));
  return networkType === 'none';
}
