import type { AccountRecord, BoxItem, Fields, HostUserInfo, LaunchOptions, ShareRequest } from '../types.ts';
import type { LoginReply } from '../utils/login.ts';

export interface SystemFacts {
  platform: string;
  model?: string;
}

export interface Modal {
  content: string;
  success?(answer: { confirm?: boolean; cancel?: boolean }): void;
  fail?(failure: unknown): void;
}

export type ShareCallback = (result?: unknown) => void;

/** What the host's own share call takes. */
export interface HostShare {
  title: string;
  imageUrl: string | undefined;
  prefix: string;
  path?: string;
  query?: string;
  success: ShareCallback;
  fail: ShareCallback;
  cancel: ShareCallback;
}

/** All that the SDK asks of its host. */
export interface BasePlatform {
  /** The path of the stored file; empty when the host keeps no files or refuses. */
  writeFile(name: string, content: string): string;
  /** A missing key reads as the empty text. */
  getStorage(key: string): unknown;
  setStorage(key: string, value: unknown, sync?: boolean): void;
  /** Every method but "get", spelt exactly so, posts. A reply that is JSON comes parsed, any other as text. */
  httpRequest(url: string, params?: Fields, method?: string, retries?: number): Promise<unknown>;
  getUserAccount(launchOptions?: LaunchOptions): Promise<LoginReply>;
  getUserInfo(): Promise<HostUserInfo>;
  getSystem(): SystemFacts;
  getLaunchOptions(): LaunchOptions;
  launchTo(item: BoxItem): Promise<void>;
  launchToSync(item: BoxItem, done: (opened: boolean) => void): void;
  share(
    request: ShareRequest,
    success?: ShareCallback,
    fail?: ShareCallback,
    context?: unknown,
  ): HostShare | undefined;
  /** An address from which the same picture loads: a local copy where there is one. Never rejects. */
  getCacheRes(url: string, wait?: boolean): Promise<string>;
  setTimeout(callback: () => void, ms: number): number;
  setInterval(callback: () => void, ms: number): number;
  clearTimeout(handle: number): void;
  clearInterval(handle: number): void;
  checkBannerClick(launchOptions: LaunchOptions): boolean;
  /** Despite its name the start-up hook: it installs the show and hide handlers or reads the native shell. */
  onHide(openid?: string): void;
  showModal(modal: Modal): void;
  handleAfterLogin(account: Partial<AccountRecord>, launchOptions?: LaunchOptions): void;
  setSkipParams(item: BoxItem): void;
  sendCreateTime2Native(time: number): void;
  sendLastLoginTime2Native(time: number): void;
  getAppHotLaunchOptions(): Promise<string>;
  /** Refreshes the device ids in `Env`. */
  getDeviceInfo(): Promise<string>;
}
