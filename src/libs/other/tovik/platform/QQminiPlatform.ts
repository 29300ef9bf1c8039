/*
 * Logs players in on the `qq` host and reports newly registered players who came through an ad. A
 * login gets a code from the host, adds the encrypted profile and hands both to `login`, which
 * exchanges them with the server. The user folder is one object for the whole module, so the
 * static `downloadQueue` shows the same downloads that an adapter instance starts.
 */
import { Env } from '../Env.ts';
import { log } from '../log.ts';
import type { AccountRecord, LaunchOptions } from '../types.ts';
import type { LoginReply } from '../utils/login.ts';
import type { SystemFacts } from './BasePlatform.ts';
import { hostObject } from './hostObject.ts';
import type { MessengerApi } from './MessengerApi.ts';
import { type LoginCode, MiniHostPlatform } from './MiniHostPlatform.ts';
import { UserFolder } from './UserFolder.ts';

const PROFILE_LOG_TEXTS = { granted: 'QQ授权成功', notGranted: 'QQ未授权', noSettings: 'QQ授权失败' };
const REGISTRATION_LOG_TEXT = '上报QQ-GTD广告转化新用户注册事件';

/**
 * Looks the host up at each call, so this module can also be loaded where `qq` doesn't exist. The
 * `!` checks nothing at run time.
 */
const qq = () => hostObject<MessengerApi>('qq')!;
const userFolder = new UserFolder(qq, 'tovikadqq', true);

/** The adapter for the "qq" host. It has the messenger's API, but on the global object `qq`. */
export class QQminiPlatform extends MiniHostPlatform {
  protected readonly userFolder = userFolder;

  static get downloadQueue(): readonly string[] {
    return userFolder.downloadQueue;
  }

  protected get host(): MessengerApi {
    return qq();
  }

  setStorage(key: string, value: unknown): void {
    this.host.setStorageSync(Env.storagePrefix + key, value);
  }

  async getUserAccountOnce(launchOptions?: LaunchOptions): Promise<LoginReply> {
    // Logs the failure and throws it again, so that the caller's promise rejects and no profile is
    // requested without a code.
    const { code } = await this.hostLogin().catch((failure: unknown) => {
      log('QQ登录失败: ', failure);
      throw failure;
    });
    return this.login({ code, ...(await this.fetchEncryptedProfile(PROFILE_LOG_TEXTS)) }, launchOptions);
  }

  login(codes: LoginCode, launchOptions?: LaunchOptions): Promise<LoginReply> {
    return this.logLoginResult(this.exchangeCode('getQQOpenId', codes, launchOptions));
  }

  getSystem(): SystemFacts {
    return { platform: this.host.getSystemInfoSync().platform };
  }

  launchToSync(): void {}

  override handleAfterLogin(account: Partial<AccountRecord>, launchOptions?: LaunchOptions): void {
    this.reportGDTRegistEvent(account, launchOptions);
  }

  /** Reports to the ad network that a new player came through its ad. */
  reportGDTRegistEvent(
    { openid, lastLoginTime }: Partial<AccountRecord>,
    launchOptions?: LaunchOptions,
  ): void {
    if (!launchOptions?.query?.qz_gdt || !openid) return;
    // Both 0 and '0' mark a new player. A missing `lastLoginTime` becomes NaN, which differs from
    // 0, so such an account isn't reported either.
    if (Number(lastLoginTime) !== 0) {
      log('非新用户无需上报QQ-GTD广告转化注册事件');
      return;
    }
    const { qz_gdt = '', gdt_acid = '', adid = '' } = Env.launchOptions?.query ?? {};
    const record = { click_id: qz_gdt, openid, action_type: 'REGISTER', gdt_acid, adid };
    log(`${REGISTRATION_LOG_TEXT}参数`, record);
    // Nothing waits for this request, and both outcomes are handled, so a failed report neither
    // delays the login nor leaves an unhandled rejection.
    this.httpRequest(`${Env.qqGdtServer}/push/add`, record, 'post').then(
      () => log(`${REGISTRATION_LOG_TEXT}成功.`),
      () => log(`${REGISTRATION_LOG_TEXT}失败;`),
    );
  }
}
