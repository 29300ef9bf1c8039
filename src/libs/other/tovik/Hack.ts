import settings from '#settings';
import { Account } from './Account.ts';
import { Env } from './Env.ts';
import { fieldsOf, isRecord, parseJsonOr, sameValue, textOf } from './fields.ts';
import { log } from './log.ts';
import { messenger } from './platform/messenger.ts';
import { Platform } from './platform/Platform.ts';
import { Report } from './Report.ts';
import { get } from './requests.ts';
import type { Fields, HideOptions, OPXConfig } from './types.ts';
import { isInRestrictedRegion } from './utils/region.ts';
import { checkOpenTimesLimit, isHourWithin, now } from './utils/time.ts';

const SCENE_FROM_OTHER_APP = 1037;
const SCENE_SCANNED_PICTURE_CODE = 1048;
/**
 * The messenger's codes for some places where players can open the game. The game doesn't urge players who come from these
 * places to share links.
 */
const SCENES_WITHOUT_STRONG_SHARING = [
  1000, 1005, 1006, 1011, 1012, 1013, 1017, 1025, 1027, 1030, 1031, 1032, 1042, 1047, 1049, 1053, 1054, 1084,
  1106, 2001, 2970,
];
const OPEN_ABOUT_PAGE_ACTION = 8;
const ABOUT_PAGES = ['NewWAProfileViewController', 'com.tencent.mm.plugin.appbrand.ui.AppBrandProfileUI'];
/** If the configuration is unreadable, it is requested again after this time. */
const RETRY_AFTER_BAD_CONFIG_MS = 60_000;

export const requestSwitchboard = (gameId: string | number) =>
  get(`${Env.loginServer}/MiniGame/data/getIp.action?gameId=${gameId}`);

export const isUnderReview = (config: Fields, codeVer: string): boolean =>
  sameValue(config.codeVer, codeVer) && sameValue(config.status, '0');

function mostProtectedConfig(reason: string): OPXConfig {
  log(`获取功能限制级别失败，默认启用高级限制保护（${reason}）`);
  return { level: '0' };
}

function isProtectedHour(config: Fields): boolean {
  return Object.entries(config).some(([key, value]) => {
    const window = /^time(\d+)-(\d+)$/.exec(key);
    return window && sameValue(value, '0') && isHourWithin(Number(window[1]), Number(window[2]));
  });
}

function protectionLevelOf(config: Fields, check: unknown, codeVer: string): [OPXConfig['level'], string] {
  if (isUnderReview(config, codeVer)) return ['0', '当前应用版本受到高级限制保护'];
  if (check === 0) return ['0', '当前地域受到高级限制保护'];
  if (isProtectedHour(config)) return ['1', '当前时段受到中级限制保护'];
  return ['2', '当前处于低级保护'];
}

/**
 * Removes spaces at the ends of a switch. They are easily typed by accident, and would end up in addresses and versions. Keeps
 * those at the beginning of a notice, because they indent its first paragraph.
 */
function trimmed([key, value]: [string, unknown]): [string, unknown] {
  if (typeof value !== 'string') return [key, value];
  return [key, key === 'notice_content' ? value.trimEnd() : value.trim()];
}

function parseConfig({ open }: Fields): Fields | undefined {
  const config = parseJsonOr(textOf(open), undefined);
  if (!isRecord(config) || Array.isArray(config)) return undefined;
  return Object.fromEntries(Object.entries(config).map(trimmed));
}

function configWithProtectionLevel(reply: Fields, codeVer: string): OPXConfig {
  const config = parseConfig(reply);
  if (!config) return mostProtectedConfig('解析服务端参数错误');
  const { check, country, province, city, ip } = reply;
  const [level, reason] = protectionLevelOf(config, check, codeVer);
  log(reason);
  const ipArea = { country: textOf(country), province: textOf(province), city: textOf(city) };
  return { ...config, ipArea, ipAddr: textOf(ip), level };
}

/**
 * Loads the game's configuration from the switchboard, which is one of our services. The switches in it decide which features
 * this player can use.
 */
export class Hack {
  /** The request for the configuration, shared by all callers. Cleared after a failure, so that the next caller tries again. */
  static serverConfigPromise?: Promise<Fields>;
  /** True once a readable configuration has arrived. The game then uses that configuration until it is closed. */
  static hasServerConfig = false;
  /**
   * The configuration that decides what the player can share. Set only by calls of `getOpenLevel` with a `codeVer`, because its
   * `level` must show whether that version is under review.
   */
  static appStatus?: OPXConfig;
  static isIntoAboutPage = false;
  static lastOnHideTime = 0;
  static outPermission = false;

  /**
   * Returns the configuration. Its `level` tells how much the game must restrict features like sharing, for example while the
   * version `codeVer` is under review. If the configuration can't be loaded, returns the strictest `level`, "0".
   */
  static async getOpenLevel(codeVer = '', gameId?: string | number): Promise<OPXConfig> {
    Env.codeVer = codeVer;
    const id = gameId || Env.gameId;
    const config = id
      ? await Hack._fetchServerConfig(id).then(
          reply => configWithProtectionLevel(reply, codeVer),
          (reason: string) => mostProtectedConfig(reason),
        )
      : mostProtectedConfig('请先初始化SDK或传入gameId参数');
    Env.openLevelData = config;
    if (codeVer) Hack.appStatus = config;
    if (Hack.hasServerConfig) {
      Env.shareUrl = textOf(config.shareUrl);
      Env.wxpublicUrl = textOf(config.wxpublicUrl);
    }
    return config;
  }

  private static _fetchServerConfig(id: string | number): Promise<Fields> {
    const allowNextRequest = () => {
      Hack.serverConfigPromise = undefined;
    };
    const fail = (reason: string) => {
      allowNextRequest();
      throw reason;
    };
    Hack.serverConfigPromise ??= requestSwitchboard(id).then(
      answer => {
        const reply = fieldsOf(answer);
        if (!reply.open) return fail('服务端参数未设置');
        if (parseConfig(reply)) Hack.hasServerConfig = true;
        else Platform.instance.setTimeout(allowNextRequest, RETRY_AFTER_BAD_CONFIG_MS);
        return reply;
      },
      () => fail('拉取服务端配置失败'),
    );
    return Hack.serverConfigPromise;
  }

  static checkAdTimeLimit(config: OPXConfig): boolean {
    return checkOpenTimesLimit(textOf(config.link_time));
  }

  static checkAdCityLimit(config: OPXConfig): boolean {
    return isInRestrictedRegion(config, config.link_city);
  }

  static checkAdScoreLimit(config: OPXConfig, score: number): boolean {
    return score < Number.parseInt(textOf(config.link_enable_level) || '1', 10);
  }

  static checkShareCityLimit(config: OPXConfig): boolean {
    return isInRestrictedRegion(config, config.sharemodecity);
  }

  static checkCityLimit(config: OPXConfig, key: string): boolean {
    log('目标城市：', config[key], ' ; 当前城市：', config.ipArea?.city);
    return isInRestrictedRegion(config, config[key]);
  }

  static checkHideStatus({ sdk_hide_status: status, sdk_hide_time: hours }: OPXConfig): boolean {
    if (!status || status === '0') return false;
    if (!hours) return true;
    const [first, last] = textOf(hours).split('-');
    return isHourWithin(Number(first), Number(last || 24));
  }

  /**
   * Whether the game may urge the player to share links. Depends on how the player opened the game now, and how they first
   * found it.
   */
  static isStrongFission(assistantAppId = settings.sdk.assistantAppId): boolean {
    const { scene, query, referrerInfo } = Env.launchOptions ?? {};
    const refuse = (...reason: unknown[]) => {
      log(...reason);
      return false;
    };
    if (sameValue(scene, SCENE_FROM_OTHER_APP) && referrerInfo?.appId === assistantAppId) {
      return refuse('小游戏助手进入，不可强烈变');
    }
    if (sameValue(scene, SCENE_SCANNED_PICTURE_CODE) && !query?.type) {
      return refuse('本地强烈变检查：长按图片识别小程序码进入, 不可强烈变；当前场景值：', scene);
    }
    if (typeof scene === 'number' && SCENES_WITHOUT_STRONG_SHARING.includes(scene)) {
      return refuse('本地强烈变检查：不可强烈变；当前场景值：', scene);
    }
    const source = Number(Account.getAccount().sourceId || 0);
    if (source === SCENE_SCANNED_PICTURE_CODE)
      return refuse('服务器端强烈变检查：长按图片识别小程序码进入，不可强烈变');
    const allowed = !SCENES_WITHOUT_STRONG_SHARING.includes(source);
    log('服务器端强烈变检查：强烈变状态：', allowed, '；来源：', source, '；当前场景值：', scene);
    return allowed;
  }

  /** Reports when the player opens the game's About page in the messenger. */
  static onHide(hideRecord: { options?: HideOptions }): void {
    log('onHide', hideRecord);
    const { targetAction, targetPagePath = '' } = hideRecord.options ?? {};
    const ip = Env.openLevelData?.ipAddr;
    if (!ip || !sameValue(targetAction, OPEN_ABOUT_PAGE_ACTION) || !ABOUT_PAGES.includes(targetPagePath))
      return;
    Hack.lastOnHideTime = now();
    Hack.isIntoAboutPage = true;
    Report.reportEvent(12345, ip);
    log('上报用户进入关于页面事件,ID=12345 ， ip:', ip);
  }

  /** Reports how long the player stayed on the game's About page. */
  static onShow(): void {
    if (!Hack.isIntoAboutPage) return;
    Hack.isIntoAboutPage = false;
    const ip = Env.openLevelData?.ipAddr;
    if (!ip) return;
    const seconds = String((now() - Hack.lastOnHideTime) / 1000);
    Report.reportEvent(123451, ip, seconds);
    log('上报用户进入关于页面事件,ID=123451 ， ip:', ip, ', 耗时[s]：', seconds);
  }

  /**
   * If the player leaves the game while the prompt of `Ad.showRewardedVideoAdDialog` is visible, notes that they have probably
   * opened the advertised app.
   */
  static checkRewardedVideoAd2Back(options?: HideOptions): void {
    if (!options || !Env.isRewardedVideoAdDialogShow) return;
    // iOS never reports where the player goes. So on iOS, assume that they have opened the advertised app.
    if (!options.targetPagePath && Platform.instance.getSystem().platform !== 'ios') return;
    Env.isRewardedVideoAd2Back = true;
    Env.isRewardedVideoAdDialogShow = false;
    Report.reportEvent(123464);
    log('上报激励广告切换后台事件,ID=123464');
  }

  /** Keeps the mini-game running the next time the player leaves it. Otherwise, `outCheck` could close it. */
  static outRequest(): void {
    Hack.outPermission = true;
  }

  static set outCheckEnable(enabled: boolean) {
    const host = messenger();
    host?.offHide?.(Hack.outCheck);
    if (enabled) host?.onHide?.(Hack.outCheck);
  }

  /** Closes the mini-game when the player leaves it. After a call of `outRequest`, lets it run on once. */
  static outCheck(): void {
    const host = messenger();
    if (!host || host.redirectTo) return;
    if (Hack.outPermission) {
      Hack.outPermission = false;
      return;
    }
    host.exitMiniProgram?.({
      success: () => log('退出小游戏成功'),
      fail: failure => log('退出小游戏失败', failure),
    });
  }
}
