import { NewUserLogEnum, NewUserLogStatusEnum } from '../constant.ts';
import { Env } from '../Env.ts';
import { log } from '../log.ts';
import { Report } from '../Report.ts';
import { Share } from '../Share.ts';
import type { BoxItem, HideOptions, LaunchOptions } from '../types.ts';
import { type LoginReply, runAndReportLogin } from '../utils/login.ts';
import { now } from '../utils/time.ts';
import type { Modal, SystemFacts } from './BasePlatform.ts';
import type {
  BannerAd,
  BannerOptions,
  InterstitialAd,
  MessengerApi,
  RewardedVideoAd,
} from './MessengerApi.ts';
import { type LoginCode, logLoginContinues, MiniHostPlatform, NO_PROFILE } from './MiniHostPlatform.ts';
import { wx } from './messenger.ts';
import { UserFolder } from './UserFolder.ts';

const PROFILE_LOG_TEXTS = {
  granted: '微信授权成功',
  notGranted: '微信未授权',
  noSettings: '微信获取授权状态失败',
};

const userFolder = new UserFolder(wx, 'tovikadwx');

/** The adapter for the messenger's mini-games and mini-programs. */
export class MinaPlatform extends MiniHostPlatform {
  protected readonly userFolder = userFolder;
  protected override readonly requestHeader = { 'Content-Type': 'application/json;charset=UTF-8' };

  static get downloadQueue(): readonly string[] {
    return userFolder.downloadQueue;
  }

  protected get host(): MessengerApi {
    return wx();
  }

  setStorage(key: string, value: unknown, sync = true): void {
    try {
      if (sync) wx().setStorageSync(Env.storagePrefix + key, value);
      else wx().setStorage({ key: Env.storagePrefix + key, data: value });
    } catch {
      // Ignore the error. Otherwise a full storage would stop the game.
    }
  }

  async getUserAccountOnce(launchOptions?: LaunchOptions): Promise<LoginReply> {
    const { ACTION_WX_LOGIN_BEGIN, ACTION_WX_LOGIN_END } = NewUserLogEnum;
    const { STATUS_REPORT_SUCCESS, STATUS_REPORT_FAILS } = NewUserLogStatusEnum;
    const start = now();
    Report.reportNewUserLog(ACTION_WX_LOGIN_BEGIN);
    const { code } = await this.hostLogin().catch((failure: unknown) => {
      log('微信登录失败: ', failure);
      Report.reportNewUserLog(
        ACTION_WX_LOGIN_END,
        STATUS_REPORT_FAILS,
        `微信登录失败:${JSON.stringify(failure)}`,
      );
      throw failure;
    });
    if (!Env.isNeedUnionid) logLoginContinues('微信登录成功,不需要获取授权信息');
    const profile = Env.isNeedUnionid ? await this.fetchEncryptedProfile(PROFILE_LOG_TEXTS) : NO_PROFILE;
    Report.reportNewUserLog(ACTION_WX_LOGIN_END, STATUS_REPORT_SUCCESS, String(start));
    return this.login({ code, ...profile }, launchOptions);
  }

  login(codes: LoginCode, launchOptions?: LaunchOptions): Promise<LoginReply> {
    return runAndReportLogin(() => this.exchangeCode('getOpenId2', codes, launchOptions));
  }

  getSystem(): SystemFacts {
    const { platform, model } = wx().getSystemInfoSync();
    return { platform, model };
  }

  launchToSync(item: BoxItem, done: (opened: boolean) => void): void {
    this.openApp(item, done);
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

  /** Mini-programs use `onAppShow` and `onAppHide`. The base class adds the listeners to the events of mini-games. */
  protected override listen(
    onShow: (options?: LaunchOptions) => void,
    onHide: (options?: HideOptions) => void,
  ): void {
    wx().onAppShow?.(onShow);
    wx().onAppHide?.(onHide);
    super.listen(onShow, onHide);
  }

  protected override shareImageOf(image: string): string {
    return Share.genImagePath(image);
  }
}
