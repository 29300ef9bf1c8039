import { RequestLane } from '../../../../engine/platform/messenger/RequestLane.ts';
import { Account } from '../Account.ts';
import { Env } from '../Env.ts';
import { fieldsOf, sameValue } from '../fields.ts';
import { Hack } from '../Hack.ts';
import { log } from '../log.ts';
import { Report } from '../Report.ts';
import { isReport, mustSendOnlyOnce, waitForAccount } from '../requests.ts';
import { Share } from '../Share.ts';
import type { BoxItem, Fields, HideOptions, HostUserInfo, LaunchOptions, ShareRequest } from '../types.ts';
import { sourceParams } from '../utils/launch.ts';
import type { LoginReply } from '../utils/login.ts';
import { getQueryString, httpBuildQuery, withQuery } from '../utils/query.ts';
import { compareVersion } from '../utils/text.ts';
import { now } from '../utils/time.ts';
import { BasePlatform, type HostShare, type ShareCallback } from './BasePlatform.ts';
import type { Encrypted, HostRequest, MessengerApi, Profile, Settings } from './MessengerApi.ts';
import { ask, isOffline, OFFLINE_ERROR } from './messenger.ts';
import type { UserFolder } from './UserFolder.ts';

const LOGIN_ATTEMPTS = 3;
const SCENE_BACK_FROM_OTHER_APP = 1038;

export const NO_PROFILE: Encrypted = { encryptedData: '', iv: '' };

/** The data that the login service needs to find the player's account. */
export type LoginCode = { code: string; anonymous_code?: string } & Encrypted;

/** Log texts for each result of asking for the player's profile. */
type ProfileLogTexts = Record<'granted' | 'notGranted' | 'noSettings', string> & { unreadable?: string };

export const logLoginContinues = (reason: string) => log(`${reason},继续服务器端登录 `);

function reportReturnToGame(options?: LaunchOptions): void {
  Report.reportAppRun(options);
  Report.reportHotLaunch(options);
  Hack.onShow();
}

function reportWherePlayerWent(options?: HideOptions): void {
  void Report.reportOnlineTimeCountOnHide();
  Hack.checkRewardedVideoAd2Back(options);
  const { openid, unionid, lastLoginTime, createTime, shareTime, sid, anonymous_openid } =
    Account.getAccount();
  const { gameId, gamePath, launchOptions } = Env;
  const account = { openid, unionid, lastLoginTime, createTime, shareTime, sid, anonymous_openid };
  const hideRecord = { gameId, gamePath, ...account, options, launchOptions };
  Hack.onHide(hideRecord);
}

/** Base class for the messenger and other apps that run mini-games and offer the same functions (`MessengerApi`). */
export abstract class MiniHostPlatform extends BasePlatform {
  protected abstract readonly userFolder: UserFolder;
  protected readonly requestHeader: Record<string, string> = {};
  private readonly _requestLane = new RequestLane(2);
  /** Analytics reports have a queue of their own, so that they don't delay other requests. */
  private readonly _reportLane = new RequestLane(2);
  private _isListening = false;

  protected abstract get host(): MessengerApi;
  abstract getUserAccountOnce(launchOptions?: LaunchOptions): Promise<LoginReply>;

  override writeFile(name: string, content: string): string {
    return this.userFolder.writeFile(name, content);
  }

  mkdirRecursiveSync(path: string): string {
    return this.userFolder.mkdirRecursiveSync(path);
  }

  override getCacheRes(url: string, wait = false): Promise<string> {
    return this.userFolder.getCacheRes(url, wait);
  }

  getStorage(key: string): unknown {
    return this.host.getStorageSync(Env.storagePrefix + key);
  }

  async httpRequest(
    url: string,
    params?: Fields,
    method = 'get',
    retries = mustSendOnlyOnce(url) ? 0 : 2,
  ): Promise<unknown> {
    if (await isOffline(this.host)) throw OFFLINE_ERROR;
    const header = this.requestHeader;
    const request: HostRequest =
      method === 'get'
        ? { url: withQuery(url, httpBuildQuery(params)), header, method: 'GET' }
        : { url, header, method: 'POST', data: params };
    for (let retry = 1; retry <= retries; retry++) {
      try {
        return await this._sendOnce(request);
      } catch {
        // Log the address without its query, which can contain a login code.
        log(`HTTP请求重试(${retry})`, url);
      }
    }
    return this._sendOnce(request);
  }

  /** Returns the text unchanged, because the host encodes the request's body itself. */
  override encodeForPost(text = ''): string {
    return text;
  }

  async getUserAccount(launchOptions?: LaunchOptions): Promise<LoginReply> {
    for (let attempt = 1; ; attempt++) {
      try {
        return await this.getUserAccountOnce(launchOptions);
      } catch (failure) {
        if (attempt < LOGIN_ATTEMPTS) continue;
        log('login retry over.');
        throw failure;
      }
    }
  }

  override async getUserInfo(): Promise<HostUserInfo> {
    const allowed = await this._mayReadProfile().catch(() => false);
    const profile = allowed && (await this._fetchProfile().catch(() => undefined));
    return profile ? profile.userInfo : Promise.reject();
  }

  override getLaunchOptions(): LaunchOptions {
    const options = this.host.getLaunchOptionsSync?.();
    if (!options) throw new Error('小程序启动参数请从app.js的onLaunch回调函数中获取');
    return options;
  }

  override launchTo(item: BoxItem): Promise<void> {
    return new Promise((resolve, reject) => this.openApp(item, opened => (opened ? resolve() : reject())));
  }

  override share(
    request: ShareRequest,
    success?: ShareCallback,
    fail?: ShareCallback,
    context?: unknown,
  ): HostShare {
    const { title, image, prefix, serial, params, imageId } = Share.genShareInfo(request);
    const target = this.host.redirectTo
      ? { path: Share.getShareLink(serial, request.path || undefined, params, imageId) }
      : { query: Share.getShareQuery(serial, params, imageId) };
    const failed: ShareCallback = result => fail?.call(context, result);
    Share.reportShareOut(serial, String(imageId), '', '', getQueryString(target.query ?? '', 'sharetime'));
    return {
      title,
      imageUrl: image && this.shareImageOf(image),
      prefix,
      ...target,
      success: result => success?.call(context, result),
      fail: failed,
      cancel: failed,
    };
  }

  /** Returns the chat group in which a shared link was opened. */
  async parseShareTicket(shareTicket?: string): Promise<Fields> {
    if (!shareTicket) throw 'shareTicket required';
    const { code } = await this.hostLogin();
    const { encryptedData, iv } = await ask<Encrypted>(callbacks =>
      this.host.getShareInfo({ shareTicket, ...callbacks }),
    );
    const reply = await this.httpRequest(`${Env.loginServer}/MiniGame/data/getShareInfo.action`, {
      gameId: Env.gameId,
      code: encodeURIComponent(code),
      encryptedData: encodeURIComponent(encryptedData),
      iv,
    });
    if (!fieldsOf(reply).openGId) throw reply;
    return fieldsOf(reply);
  }

  /** Registers the player for a notification. Does nothing while the previous registration is still valid. */
  async subscribe(clockId: string | number, formId: string, parameters = ''): Promise<void> {
    if (formId === 'the formId is a mock one') return log('只能在真机环境下才能订阅模板消息');
    if (!this.subscribeEnable(clockId)) return log('订阅有效期内无需重复订阅');
    const { openid } = await waitForAccount('注册模板消息');
    const params = { clockId, gameId: Env.gameId, openId: openid, formId, parameters };
    const { time } = fieldsOf(
      await this.httpRequest(`${Env.loginServer}/MiniGame/data/regNotify.action`, params),
    );
    this.host.setStorageSync(`regnotify_${clockId}_endtime`, time);
    this.host.setStorageSync(`regnotify_${clockId}_starttime`, now());
    log('注册模板消息成功', params, '有效期至', new Date(Number(time)).toLocaleString());
  }

  subscribeEnable(clockId: string | number): boolean {
    const stored = (name: string) => Number(this.host.getStorageSync(`regnotify_${clockId}_${name}`)) || 0;
    return now() < stored('starttime') || now() > stored('endtime');
  }

  override checkBannerClick({ scene, referrerInfo }: LaunchOptions): boolean {
    return sameValue(scene, SCENE_BACK_FROM_OTHER_APP) && Boolean(referrerInfo?.appId);
  }

  /** Despite its name, runs at each login attempt. Adds the listeners for show and hide at the first one. */
  override onHide(): void {
    if (this._isListening) return;
    this._isListening = true;
    this.listen(reportReturnToGame, reportWherePlayerWent);
  }

  protected listen(onShow: typeof reportReturnToGame, onHide: typeof reportWherePlayerWent): void {
    this.host.onShow?.(onShow);
    this.host.onHide?.(onHide);
  }

  protected shareImageOf(image: string): string {
    return image;
  }

  /** Opens a promoted app. If that isn't possible, shows a picture with a code that the player can scan. */
  protected openApp(
    { appid = '', page = '', ad_image = '' }: BoxItem,
    done: (opened: boolean) => void,
  ): void {
    const { host } = this;
    const showCode = () => {
      host.previewImage({ urls: [ad_image] });
      done(true);
    };
    if (!host.redirectTo && compareVersion(host.getSystemInfoSync().SDKVersion, '2.2.0') < 0) {
      showCode();
      return;
    }
    host.showLoading?.({ title: '请稍候...', mask: true });
    this.setTimeout(() => host.hideLoading?.(), 5000);
    host.navigateToMiniProgram({
      appId: appid,
      path: page,
      success: () => {
        host.hideLoading?.();
        done(true);
        log('打开其他程序成功，appId=', appid, 'path=', page);
      },
      fail: failure => {
        host.hideLoading?.();
        if (/\.(?:jpg|gif|png)$/.test(ad_image)) {
          showCode();
          log('直接跳转失败，拉起小程序码，appId=', appid);
        } else {
          done(false);
          log('直接跳转失败，小程序码未设置，appId=', appid, failure);
        }
      },
    });
  }

  protected hostLogin(options: { force?: boolean } = {}) {
    return ask<{ code: string; anonymousCode?: string }>(callbacks =>
      this.host.login({ ...options, ...callbacks }),
    );
  }

  /**
   * Returns the encrypted profile, from which the login service reads the unionid. If there is none, the login continues
   * without it.
   */
  protected async fetchEncryptedProfile(words: ProfileLogTexts): Promise<Encrypted> {
    const allowed = await this._mayReadProfile().catch(() => undefined);
    if (!allowed) {
      logLoginContinues(allowed === undefined ? words.noSettings : words.notGranted);
      return NO_PROFILE;
    }
    const profile = await this._fetchProfile().catch(() => undefined);
    const outcome = profile ? words.granted : words.unreadable;
    if (outcome) logLoginContinues(outcome);
    return profile ? { encryptedData: profile.encryptedData, iv: profile.iv } : NO_PROFILE;
  }

  /** Sends the host's login code to the login service. Never retries, because each code is valid only once. */
  protected exchangeCode(
    action: string,
    { encryptedData, iv, ...codes }: LoginCode,
    launchOptions?: LaunchOptions,
  ) {
    const params = {
      gameId: Env.gameId,
      ...codes,
      encryptedData: encodeURIComponent(encryptedData),
      iv: encodeURIComponent(iv),
      unionId: String(Boolean(encryptedData && iv)),
      ...sourceParams(launchOptions),
      model: encodeURIComponent(this.host.getSystemInfoSync().model),
    };
    return this.httpRequest(`${Env.newLoginServer}/MiniLogin/data/${action}.action`, params, 'get', 0);
  }

  /** Logs the result of a login, for hosts that don't report the single steps of the login. */
  protected async logLoginResult(login: Promise<unknown>): Promise<LoginReply> {
    try {
      const reply: LoginReply = fieldsOf(await login);
      log('服务端登录成功', reply);
      return reply;
    } catch (failure) {
      log('服务端登录失败', failure);
      throw failure;
    }
  }

  private _fetchProfile(): Promise<Profile> {
    return ask(callbacks => this.host.getUserInfo({ withCredentials: true, ...callbacks }));
  }

  private async _mayReadProfile(): Promise<boolean> {
    const { authSetting } = await ask<Settings>(callbacks => this.host.getSetting(callbacks));
    return Boolean(authSetting['scope.userInfo']);
  }

  private async _sendOnce(request: HostRequest): Promise<unknown> {
    const lane = isReport(request.url) ? this._reportLane : this._requestLane;
    const reply = await ask<{ statusCode: number; data: unknown }>(callbacks =>
      lane.send(this.host, { ...request, ...callbacks }),
    );
    if (reply.statusCode < 200 || reply.statusCode >= 400) throw reply;
    return reply.data;
  }
}
