/*
 * Translates the SDK's calls into calls to the object that `bricks()` returns, which the methods
 * fetch when they run. Replies that arrive through callbacks become promises for requests and
 * nicknames, while `share` passes them on to the caller's own callbacks. Storage paths contain
 * `Env.storagePrefix`, so a value is found again only under the prefix with which it was written.
 * Timeouts and intervals share one map of tickers and one series of handles.
 */
import { Env } from '../Env.ts';
import { parseJsonOr, textOf } from '../fields.ts';
import { type Bricks, type BricksBuffer, type BricksShare, bricks } from '../foreign/Bricks.ts';
import { log } from '../log.ts';
import { Share } from '../Share.ts';
import type { BoxItem, Fields, HostUserInfo, LaunchOptions, ShareRequest } from '../types.ts';
import type { LoginReply } from '../utils/login.ts';
import { httpBuildQuery, httpParseQuery, withQuery } from '../utils/query.ts';
import { BasePlatform, type SystemFacts } from './BasePlatform.ts';

/**
 * Converts milliseconds into ticks at 60 frames per second, so 500 ms become 30 ticks.
 */
const FRAMES_PER_MS = 60 / 1000;
/**
 * Ends the loop in `readReply` if a buffer reports a length but keeps returning nothing.
 */
const MAX_READ_ATTEMPTS = 100;

const pathOf = (key: string) => `GameSandBox://${Env.storagePrefix}${key}`;

/** Reads a reply from a buffer. The first reads can return nothing, and the text can have garbage at its end. */
function readReply(buffer: BricksBuffer): unknown {
  let text = '';
  for (let read = 0; !text && buffer.length > 0 && read < MAX_READ_ATTEMPTS; read++)
    text = buffer.readAsString();
  text = text.slice(0, buffer.length);
  // Cuts after the last closing bracket, because trailing characters would make the JSON invalid.
  // In `{"a":1}xx` the last bracket is at index 6, so the first 7 characters remain.
  text = text.slice(0, Math.max(text.lastIndexOf(']'), text.lastIndexOf('}')) + 1);
  return parseJsonOr(text, text);
}

/**
 * Connects the SDK to "bricks", an app that can run games, like the messenger. Timers count frames, and each stored key is a
 * file.
 */
export class BricksPlatform extends BasePlatform {
  /**
   * Holds only running timers, because `clearInterval` removes the entry.
   */
  private readonly _tickers = new Map<number, ReturnType<Bricks['createTicker']>>();
  private _lastHandle = 0;

  getStorage(key: string): unknown {
    const { files } = bricks();
    return files.exists(pathOf(key)) ? parseJsonOr(files.readText(pathOf(key)), '') : '';
  }

  setStorage(key: string, value: unknown): void {
    // `JSON.stringify(undefined)` returns no text, so `undefined` is stored as `null`.
    bricks().files.writeText(pathOf(key), JSON.stringify(value ?? null));
  }

  httpRequest(url: string, params?: Fields, method = 'get'): Promise<unknown> {
    const pairs = httpBuildQuery(params);
    const request = method === 'get' ? { url: withQuery(url, pairs) } : { url, postData: pairs };
    // Any status other than 200 rejects with a plain text, not with an `Error`.
    return new Promise((resolve, reject) =>
      bricks().request(request, (buffer, status) =>
        status === 200 ? resolve(readReply(buffer)) : reject(`HTTP请求失败，statusCode=${status}`),
      ),
    );
  }

  /**
   * Needs no request, because the app already knows the player.
   */
  async getUserAccount(): Promise<LoginReply> {
    return { openid: bricks().GameStatusInfo.openId };
  }

  /**
   * Rejects without a reason if the app returns no nickname, so callers can't rely on an error
   * object.
   */
  override getUserInfo(): Promise<HostUserInfo> {
    const { openId, sex } = bricks().GameStatusInfo;
    return new Promise((resolve, reject) =>
      bricks().getNick(openId, nickName =>
        nickName ? resolve({ nickName, avatarUrl: '1', gender: sex }) : reject(),
      ),
    );
  }

  getSystem(): SystemFacts {
    return { platform: bricks().GameStatusInfo.platform };
  }

  override getLaunchOptions(): LaunchOptions {
    const { src, gameParam } = bricks().GameStatusInfo;
    return { scene: src || 0, query: httpParseQuery(gameParam) };
  }

  override async launchTo({ appid, page = '' }: BoxItem): Promise<void> {
    // Keeps what follows the first question mark: "index?a=1" gives "a=1". Without a question
    // mark, `indexOf` returns -1 and the whole page text is passed on.
    const extendInfo = page.slice(page.indexOf('?') + 1);
    bricks().skipGame(Number(appid), extendInfo);
    log('打开其他程序，desGameId=', Number(appid), 'extendInfo=', extendInfo);
  }

  launchToSync(item: BoxItem): void {
    void super.launchTo(item);
  }

  /**
   * Returns the message at once, before the player has shared or cancelled. The outcome arrives
   * later through `success` or `fail`.
   */
  override share(
    request: ShareRequest,
    success?: (...result: unknown[]) => void,
    fail?: (code: unknown) => void,
    owner?: unknown,
  ): BricksShare {
    const { title, image, localPicPath, serial, params, imageId } = Share.genShareInfo(request);
    const extendInfo = Share.getShareQuery(serial, params, imageId);
    // Spreading an empty or missing `localPicPath` adds nothing, so the key is absent instead of
    // being empty.
    const message = { summary: title, picUrl: image, ...(localPicPath && { localPicPath }), extendInfo };
    log('分享外链参数 extendInfo =', extendInfo);
    bricks().share(message, (code, destination, isFirst) => {
      log('分享结果：(retCode, shareDest, isFirstShare)=>', [code, destination, isFirst]);
      // Code 0 means success. After any other code the share isn't reported.
      if (code !== 0) return fail?.call(owner, code);
      Share.reportShareOut(request.serial, String(imageId), textOf(destination), textOf(isFirst));
      success?.call(owner, destination, isFirst);
    });
    return message;
  }

  override setTimeout(callback: () => void, ms: number): number {
    const handle = this.setInterval(() => {
      // Tickers repeat, so the first tick must stop its own. This happens before the callback, so
      // that an exception there can't leave the ticker running.
      this.clearInterval(handle);
      callback();
    }, ms);
    return handle;
  }

  override setInterval(callback: () => void, ms: number): number {
    // The handle is increased before use, so the first one is 1 and no handle is ever 0.
    this._tickers.set(++this._lastHandle, bricks().createTicker(ms * FRAMES_PER_MS, callback));
    return this._lastHandle;
  }

  override clearTimeout(handle: number): void {
    this.clearInterval(handle);
  }

  override clearInterval(handle: number): void {
    const ticker = this._tickers.get(handle);
    // Unknown handles and timers that have already ended are ignored, so clearing twice does no
    // harm.
    if (!ticker) return;
    this._tickers.delete(handle);
    ticker.paused = true;
    ticker.dispose();
  }

  override checkBannerClick(): boolean {
    throw new Error('Method not implemented.');
  }
}
