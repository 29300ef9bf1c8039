import type { BricksShare } from '../foreign/Bricks.ts';
import { log } from '../log.ts';
import type { AccountRecord, BoxItem, Fields, HostUserInfo, LaunchOptions, ShareRequest } from '../types.ts';
import type { LoginReply } from '../utils/login.ts';
import { encodeSeparators } from '../utils/query.ts';
import { engineTimers, type Timers } from './timers.ts';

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

/** The arguments of the host's own share function. */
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

/**
 * Base class for access to the app or engine in which the game runs (the host). The default methods suit a host without files,
 * profiles, sharing or native code.
 */
export abstract class BasePlatform {
  /** Returns an empty text if the key is missing. */
  abstract getStorage(key: string): unknown;
  abstract setStorage(key: string, value: unknown, sync?: boolean): void;
  /**
   * Sends a GET request if `method` is "get" in lower case, otherwise a POST request. Resolves with the parsed JSON, or with
   * the text if the reply isn't JSON.
   */
  abstract httpRequest(url: string, params?: Fields, method?: string, retries?: number): Promise<unknown>;
  abstract getUserAccount(launchOptions?: LaunchOptions): Promise<LoginReply>;
  abstract getSystem(): SystemFacts;
  abstract launchToSync(item: BoxItem, done: (opened: boolean) => void): void;

  encodeForPost(text?: string): string {
    return encodeSeparators(text);
  }

  /** Stores a text file and returns its path. Returns an empty text if the host can't store it. */
  writeFile(_name: string, _content: string): string {
    return '';
  }

  async getUserInfo(): Promise<HostUserInfo> {
    return { nickName: 'TestNickName', avatarUrl: '', gender: -1 };
  }

  getLaunchOptions(): LaunchOptions {
    return { scene: 0, query: {} };
  }

  async launchTo({ appid, page }: BoxItem): Promise<void> {
    log('打开其他程序，appId=', appid, 'path=', page);
  }

  share(
    _request: ShareRequest,
    success?: ShareCallback,
    fail?: ShareCallback,
    context?: unknown,
  ): HostShare | BricksShare | undefined {
    log('测试分享，success和fail都调用，方便调试');
    success?.call(context);
    fail?.call(context);
    return undefined;
  }

  /**
   * Returns `url` unchanged. Hosts that can store files override this method, to return the address of a local copy of the
   * picture.
   */
  async getCacheRes(url: string, _wait?: boolean): Promise<string> {
    return url;
  }

  protected get timers(): Timers {
    return engineTimers;
  }

  setTimeout(callback: () => void, ms: number): number {
    return this.timers.setTimeout(callback, ms);
  }

  setInterval(callback: () => void, ms: number): number {
    return this.timers.setInterval(callback, ms);
  }

  clearTimeout(handle: number): void {
    this.timers.clearTimeout(handle);
  }

  clearInterval(handle: number): void {
    this.timers.clearInterval(handle);
  }

  checkBannerClick(_launchOptions: LaunchOptions): boolean {
    return false;
  }

  /** Despite its name, runs when the SDK is initialized. Subclasses then add their listeners, or read data about the device. */
  onHide(_openid?: string): void {}

  showModal(_modal: Modal): void {}

  handleAfterLogin(_account: Partial<AccountRecord>, _launchOptions?: LaunchOptions): void {}

  setSkipParams(_item: BoxItem): void {}

  sendCreateTime2Native(_time: number): void {}

  sendLastLoginTime2Native(_time: number): void {}

  async getAppHotLaunchOptions(): Promise<string> {
    return '';
  }

  /** Returns an empty text. The classes for our native apps override this method, to read the device's ids into `Env`. */
  async getDeviceInfo(): Promise<string> {
    return '';
  }
}
