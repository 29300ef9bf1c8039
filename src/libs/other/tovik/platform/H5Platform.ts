import { Env } from '../Env.ts';
import { parseOr } from '../fields.ts';
import type { BoxItem, Fields, HostUserInfo, LaunchOptions, ShareRequest } from '../types.ts';
import type { LoginReply } from '../utils/login.ts';
import { httpBuildQuery, withQuery } from '../utils/query.ts';
import type { BasePlatform, ShareCallback, SystemFacts } from './BasePlatform.ts';
import { page } from './page.ts';
import { testLaunch, testProfile, testShare } from './testAnswers.ts';

/** The adapter for a bare web page without the engine, with a fixed test account. */
export class H5Platform implements BasePlatform {
  writeFile(): string {
    return '';
  }

  getStorage(key: string): unknown {
    return parseOr(page().localStorage.getItem(Env.storagePrefix + key) ?? '', '');
  }

  setStorage(key: string, value: unknown): void {
    page().localStorage.setItem(Env.storagePrefix + key, JSON.stringify(value));
  }

  httpRequest(url: string, params?: Fields, method = 'get'): Promise<unknown> {
    const query = httpBuildQuery(params);
    const isGet = method === 'get';
    return new Promise((resolve, reject) => {
      const request = new (page().XMLHttpRequest)();
      request.onloadend = () => {
        const { status, responseText } = request;
        if (status === 200) resolve(parseOr(responseText, responseText));
        else reject(`HTTP请求失败，statusCode=${status}`);
      };
      request.open(isGet ? 'GET' : 'POST', isGet ? withQuery(url, query) : url);
      request.send(isGet ? undefined : query);
    });
  }

  async getUserAccount(): Promise<LoginReply> {
    return { openid: 'debug-user-openid' };
  }

  async getUserInfo(): Promise<HostUserInfo> {
    return testProfile();
  }

  getSystem(): SystemFacts {
    return { platform: page().navigator.platform };
  }

  getLaunchOptions(): LaunchOptions {
    return { scene: 0, query: {} };
  }

  async launchTo(item: BoxItem): Promise<void> {
    testLaunch(item);
  }

  launchToSync(item: BoxItem): void {
    testLaunch(item);
  }

  share(_request: ShareRequest, success?: ShareCallback, fail?: ShareCallback, context?: unknown): undefined {
    testShare(success, fail, context);
  }

  async getCacheRes(url: string): Promise<string> {
    return url;
  }

  setTimeout(callback: () => void, ms: number): number {
    return page().setTimeout(callback, ms);
  }

  setInterval(callback: () => void, ms: number): number {
    return page().setInterval(callback, ms);
  }

  clearTimeout(handle: number): void {
    page().clearTimeout(handle);
  }

  clearInterval(handle: number): void {
    page().clearInterval(handle);
  }

  checkBannerClick(): boolean {
    throw new Error('Method not implemented.');
  }

  onHide(): void {}

  showModal(): void {}

  handleAfterLogin(): void {}

  setSkipParams(): void {}

  sendCreateTime2Native(): void {}

  sendLastLoginTime2Native(): void {}

  async getAppHotLaunchOptions(): Promise<string> {
    return '';
  }

  async getDeviceInfo(): Promise<string> {
    return '';
  }
}
