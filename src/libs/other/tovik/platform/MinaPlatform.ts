import { Account } from '../Account.ts';
import { NewUserLogEnum, NewUserLogStatusEnum } from '../constant.ts';
import { Env } from '../Env.ts';
import { fieldsOf, sameValue } from '../fields.ts';
import { Hack } from '../Hack.ts';
import { log } from '../log.ts';
import { Report } from '../Report.ts';
import { accountFor } from '../requests.ts';
import { Share } from '../Share.ts';
import type { BoxItem, Fields, HideOptions, HostUserInfo, LaunchOptions, ShareRequest } from '../types.ts';
import { sourceParams } from '../utils/launch.ts';
import { type LoginReply, serverLogin } from '../utils/login.ts';
import { getQueryString, httpBuildQuery, withQuery } from '../utils/query.ts';
import { now } from '../utils/time.ts';
import {
  BasePlatform,
  type HostShare,
  type Modal,
  type ShareCallback,
  type SystemFacts,
} from './BasePlatform.ts';
import type {
  BannerAd,
  BannerOptions,
  Encrypted,
  InterstitialAd,
  MessengerRequest,
  RewardedVideoAd,
} from './MessengerApi.ts';
import { ask, isOffline, wx } from './messenger.ts';
import { downloadQueue, getCacheRes, mkdirRecursiveSync, writeFile } from './messengerFiles.ts';

const LOGIN_ATTEMPTS = 3;
const SCENE_BACK_FROM_OTHER_APP = 1038;
const NO_PROFILE: Encrypted = { encryptedData: '', iv: '' };

const hostLogin = () => ask<{ code: string }>(callbacks => wx().login(callbacks));

const hostProfile = () =>
  ask<{ userInfo: HostUserInfo } & Encrypted>(callbacks =>
    wx().getUserInfo({ withCredentials: true, ...callbacks }),
  );

async function mayReadProfile(): Promise<boolean> {
  const { authSetting } = await ask<{ authSetting: Fields }>(callbacks => wx().getSetting(callbacks));
  return Boolean(authSetting['scope.userInfo']);
}

/** The encrypted profile, from which the login service reads the unionid. The login goes on without it. */
async function credentials(): Promise<Encrypted> {
  const without = (reason: string) => {
    log(`${reason},继续服务器端登录 `);
    return NO_PROFILE;
  };
  if (!Env.isNeedUnionid) return without('微信登录成功,不需要获取授权信息');
  const allowed = await mayReadProfile().catch(() => undefined);
  if (allowed === undefined) return without('微信获取授权状态失败');
  if (!allowed) return without('微信未授权');
  const profile = await hostProfile().catch(() => undefined);
  if (!profile) return NO_PROFILE;
  log('微信授权成功,继续服务器端登录 ');
  return { encryptedData: profile.encryptedData, iv: profile.iv };
}

async function sendOnce(request: MessengerRequest): Promise<unknown> {
  const reply = await ask<{ statusCode: number; data: unknown }>(callbacks =>
    wx().request({ ...request, ...callbacks }),
  );
  if (reply.statusCode < 200 || reply.statusCode >= 400) throw reply;
  return reply.data;
}

function shown(options?: LaunchOptions): void {
  Report.reportAppRun(options);
  Report.reportHotLaunch(options);
  Hack.onShow();
}

function hidden(options?: HideOptions): void {
  Report.reportOnlineTimeCountOnHide();
  Hack.checkRewardedVideoAd2Back(options);
  const { openid, unionid, lastLoginTime, createTime, shareTime, sid, anonymous_openid } =
    Account.getAccount();
  const { gameId, gamePath, launchOptions } = Env;
  const account = { openid, unionid, lastLoginTime, createTime, shareTime, sid, anonymous_openid };
  const hideRecord = { gameId, gamePath, ...account, options, launchOptions };
  Hack.onHide(hideRecord);
}

/** The adapter for the messenger's mini-games and mini-programs. */
export class MinaPlatform extends BasePlatform {
  private isListening = false;

  static get downloadQueue(): readonly string[] {
    return downloadQueue;
  }

  override writeFile(name: string, content: string): string {
    return writeFile(name, content);
  }

  mkdirRecursiveSync(path: string): string {
    return mkdirRecursiveSync(path);
  }

  override getCacheRes(url: string, wait = false): Promise<string> {
    return getCacheRes(url, wait);
  }

  getStorage(key: string): unknown {
    return wx().getStorageSync(Env.storagePrefix + key);
  }

  setStorage(key: string, value: unknown, sync = true): void {
    try {
      if (sync) wx().setStorageSync(Env.storagePrefix + key, value);
      else wx().setStorage({ key: Env.storagePrefix + key, data: value });
    } catch {
      // A full storage must not stop the game.
    }
  }

  async httpRequest(url: string, params?: Fields, method = 'get', retries = 2): Promise<unknown> {
    if (await isOffline()) throw '当前网络不可用';
    const header = { 'Content-Type': 'application/json;charset=UTF-8' };
    const request: MessengerRequest =
      method === 'get'
        ? { url: withQuery(url, httpBuildQuery(params)), header, method: 'GET' }
        : { url, header, method: 'POST', data: params };
    for (let retry = 1; retry <= retries; retry++) {
      try {
        return await sendOnce(request);
      } catch {
        // Without the query, which may hold a login code.
        log(`HTTP请求重试(${retry})`, url);
      }
    }
    return sendOnce(request);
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

  async getUserAccountOnce(launchOptions?: LaunchOptions): Promise<LoginReply> {
    const { ACTION_WX_LOGIN_BEGIN, ACTION_WX_LOGIN_END } = NewUserLogEnum;
    const { STATUS_REPORT_SUCCESS, STATUS_REPORT_FAILS } = NewUserLogStatusEnum;
    const start = now();
    Report.reportNewUserLog(ACTION_WX_LOGIN_BEGIN);
    const { code } = await hostLogin().catch((failure: unknown) => {
      log('微信登录失败: ', failure);
      Report.reportNewUserLog(
        ACTION_WX_LOGIN_END,
        STATUS_REPORT_FAILS,
        `微信登录失败:${JSON.stringify(failure)}`,
      );
      throw failure;
    });
    const profile = await credentials();
    Report.reportNewUserLog(ACTION_WX_LOGIN_END, STATUS_REPORT_SUCCESS, String(start));
    return this.login({ code, ...profile }, launchOptions);
  }

  /** Trades the host's login code for the account. A code serves only once, so the request is never repeated. */
  login(
    { code, encryptedData, iv }: { code: string } & Encrypted,
    launchOptions?: LaunchOptions,
  ): Promise<LoginReply> {
    const params = {
      gameId: Env.gameId,
      code,
      encryptedData: encodeURIComponent(encryptedData),
      iv: encodeURIComponent(iv),
      unionId: String(Boolean(encryptedData && iv)),
      ...sourceParams(launchOptions),
      model: encodeURIComponent(wx().getSystemInfoSync().model),
    };
    const url = `${Env.newLoginServer}/MiniLogin/data/getOpenId2.action`;
    return serverLogin(() => this.httpRequest(url, params, 'get', 0));
  }

  override async getUserInfo(): Promise<HostUserInfo> {
    const allowed = await mayReadProfile().catch(() => false);
    const profile = allowed && (await hostProfile().catch(() => undefined));
    return profile ? profile.userInfo : Promise.reject();
  }

  getSystem(): SystemFacts {
    const { platform, model } = wx().getSystemInfoSync();
    return { platform, model };
  }

  override getLaunchOptions(): LaunchOptions {
    const options = wx().getLaunchOptionsSync?.();
    if (!options) throw new Error('小程序启动参数请从app.js的onLaunch回调函数中获取');
    return options;
  }

  override launchTo(item: BoxItem): Promise<void> {
    return new Promise((resolve, reject) =>
      this.launchToSync(item, opened => (opened ? resolve() : reject())),
    );
  }

  /** Opens a promoted app, or shows its code picture for the player to scan. */
  launchToSync({ appid, page, ad_image = '' }: BoxItem, done: (opened: boolean) => void): void {
    const host = wx();
    const showCode = () => {
      host.previewImage({ urls: [ad_image] });
      done(true);
    };
    // Compared as text, not as versions.
    if (!host.redirectTo && host.getSystemInfoSync().SDKVersion < '2.2.0') {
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

  override share(
    request: ShareRequest,
    success?: ShareCallback,
    fail?: ShareCallback,
    context?: unknown,
  ): HostShare {
    const { title, image, prefix, serial, params, imageId } = Share.genShareInfo(request);
    const target = wx().redirectTo
      ? { path: Share.getShareLink(serial, request.path || undefined, params, imageId) }
      : { query: Share.getShareQuery(serial, params, imageId) };
    const failed: ShareCallback = result => fail?.call(context, result);
    Share.reportShareOut(serial, String(imageId), '', '', getQueryString(target.query ?? '', 'sharetime'));
    return {
      title,
      imageUrl: image && Share.genImagePath(image),
      prefix,
      ...target,
      success: result => success?.call(context, result),
      fail: failed,
      cancel: failed,
    };
  }

  /** The group in which a share was opened. */
  async parseShareTicket(shareTicket?: string): Promise<Fields> {
    if (!shareTicket) throw 'shareTicket required';
    const { code } = await hostLogin();
    const { encryptedData, iv } = await ask<Encrypted>(callbacks =>
      wx().getShareInfo({ shareTicket, ...callbacks }),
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

  /** Registers the player for a template message, unless the last registration still holds. */
  async subscribe(clockId: string | number, formId: string, parameters = ''): Promise<void> {
    if (formId === 'the formId is a mock one') return log('只能在真机环境下才能订阅模板消息');
    if (!this.subscribeEnable(clockId)) return log('订阅有效期内无需重复订阅');
    const { openid } = await accountFor('注册模板消息');
    const params = { clockId, gameId: Env.gameId, openId: openid, formId, parameters };
    const { time } = fieldsOf(
      await this.httpRequest(`${Env.loginServer}/MiniGame/data/regNotify.action`, params),
    );
    wx().setStorageSync(`regnotify_${clockId}_endtime`, time);
    wx().setStorageSync(`regnotify_${clockId}_starttime`, now());
    log('注册模板消息成功', params, '有效期至', new Date(Number(time)).toLocaleString());
  }

  subscribeEnable(clockId: string | number): boolean {
    const stored = (name: string) => Number(wx().getStorageSync(`regnotify_${clockId}_${name}`)) || 0;
    return now() < stored('starttime') || now() > stored('endtime');
  }

  override checkBannerClick({ scene, referrerInfo }: LaunchOptions): boolean {
    return sameValue(scene, SCENE_BACK_FROM_OTHER_APP) && Boolean(referrerInfo?.appId);
  }

  /** A repeated login comes here again. */
  override onHide(): void {
    if (this.isListening) return;
    this.isListening = true;
    const host = wx();
    host.onAppShow?.(shown);
    host.onAppHide?.(hidden);
    host.onShow?.(shown);
    host.onHide?.(hidden);
  }

  override showModal(modal: Modal): void {
    wx().showModal?.(modal);
  }

  createBannerAd(options: BannerOptions): BannerAd {
    return wx().createBannerAd(options);
  }

  createInterstitialAd(options: { adUnitId: string }): InterstitialAd | undefined {
    return wx().createInterstitialAd?.(options);
  }

  createRewardedVideoAd(options: { adUnitId: string; multiton?: boolean }): RewardedVideoAd {
    return wx().createRewardedVideoAd(options);
  }
}
