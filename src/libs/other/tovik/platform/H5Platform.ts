import { Env } from '../Env.ts';
import { parseJsonOr } from '../fields.ts';
import type { BoxItem, Fields } from '../types.ts';
import type { LoginReply } from '../utils/login.ts';
import { httpBuildQuery, withQuery } from '../utils/query.ts';
import { BasePlatform, type SystemFacts } from './BasePlatform.ts';
import { page } from './page.ts';
import type { Timers } from './timers.ts';

/** The adapter for a plain web page without the engine. Always logs in with the same test account. */
export class H5Platform extends BasePlatform {
  getStorage(key: string): unknown {
    return parseJsonOr(page().localStorage.getItem(Env.storagePrefix + key) ?? '', '');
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
        if (status === 200) resolve(parseJsonOr(responseText, responseText));
        else reject(`HTTP请求失败，statusCode=${status}`);
      };
      request.open(isGet ? 'GET' : 'POST', isGet ? withQuery(url, query) : url);
      request.send(isGet ? undefined : query);
    });
  }

  async getUserAccount(): Promise<LoginReply> {
    return { openid: 'debug-user-openid' };
  }

  getSystem(): SystemFacts {
    return { platform: page().navigator.platform };
  }

  launchToSync(item: BoxItem): void {
    void this.launchTo(item);
  }

  protected override get timers(): Timers {
    return page();
  }

  override checkBannerClick(): boolean {
    throw new Error('Method not implemented.');
  }
}
