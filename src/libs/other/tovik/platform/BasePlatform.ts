import type { BricksShare } from '../foreign/Bricks.ts';
import { log } from '../log.ts';
import type { AccountRecord, BoxItem, Fields, HostUserInfo, LaunchOptions, ShareRequest } from '../types.ts';
import type { LoginReply } from '../utils/login.ts';
import { queryValue } from '../utils/query.ts';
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

/** All that the SDK asks of its host, with the answers of a host that has no files, profiles, shares or shell. */
export abstract class BasePlatform {
  /** A missing key reads as the empty text. */
  abstract getStorage(key: string): unknown;
  abstract setStorage(key: string, value: unknown, sync?: boolean): void;
  /** Every method but "get", spelt exactly so, posts. A reply that is JSON comes parsed, any other as text. */
  abstract httpRequest(url: string, params?: Fields, method?: string, retries?: number): Promise<unknown>;
  abstract getUserAccount(launchOptions?: LaunchOptions): Promise<LoginReply>;
  abstract getSystem(): SystemFacts;
  abstract launchToSync(item: BoxItem, done: (opened: boolean) => void): void;

  /** Free text as one field of a post, whose pairs are joined like a query's. */
  postValue(text?: string): string {
    return queryValue(text);
  }

  /** The path of the stored file; empty when the host keeps no files or refuses. */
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

  /** An address from which the same picture loads: a local copy where there is one. Never rejects. */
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

  /** Despite its name the start-up hook: it installs the show and hide handlers or reads the native shell. */
  onHide(_openid?: string): void {}

  showModal(_modal: Modal): void {}

  handleAfterLogin(_account: Partial<AccountRecord>, _launchOptions?: LaunchOptions): void {}

  setSkipParams(_item: BoxItem): void {}

  sendCreateTime2Native(_time: number): void {}

  sendLastLoginTime2Native(_time: number): void {}

  async getAppHotLaunchOptions(): Promise<string> {
    return '';
  }

  /** Refreshes the device ids in `Env`. */
  async getDeviceInfo(): Promise<string> {
    return '';
  }
}
