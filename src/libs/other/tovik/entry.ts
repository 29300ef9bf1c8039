import { Account } from './Account.ts';
import { Ad } from './Ad.ts';
import { checkUpdate } from './checkUpdate.ts';
import { Env } from './Env.ts';
import { fieldsOf, isPresent, isRecord, parseJsonOr, textOf } from './fields.ts';
import { Hack, requestSwitchboard } from './Hack.ts';
import { log } from './log.ts';
import { Platform } from './platform/Platform.ts';
import { Report } from './Report.ts';
import { friendServiceUrl, get } from './requests.ts';
import { Share } from './Share.ts';
import type { AccountRecord, Fields, LaunchOptions, OPXConfig } from './types.ts';
import { parseAccountSource } from './utils/launch.ts';

type GameId = string | number;

const NO_ACCOUNT_TEXT = '初始化用户账号失败';

/** Whether the report about how the player opened the game has already been sent. */
let isArrivalReported = false;

/** Checks for a newer SDK. Call this after the game engine has started, because `checkUpdate` also detects the engine. */
export function load(): void {
  log('version', Env.version, 'build', Env.build);
  checkUpdate();
}

function storeGameInEnv(gameId: GameId, gamePath: string, isNeedUnionid: boolean): void {
  Env.gameId = gameId;
  Env.gamePath = gamePath;
  Env.init = true;
  Env.isNeedUnionid = isNeedUnionid;
}

/** Logs the player in through the host and resolves with the openid. */
export function init(
  gameId: GameId,
  gamePath: string,
  _launchOptions?: unknown,
  isNeedUnionid = false,
): Promise<string> {
  const host = Platform.instance;
  storeGameInEnv(gameId, gamePath, isNeedUnionid);
  Env.launchOptions = host.getLaunchOptions();
  host.onHide();
  log('SDK初始化/启动参数', { gameId, gamePath, launchOptions: Env.launchOptions });
  return host.getUserAccount(Env.launchOptions).then(
    reply => startAfterLogin(gameId, reply),
    (failure: unknown) => {
      log('初始化失败:', failure);
      throw failure;
    },
  );
}

/** Reports only once how the player opened the game, although logins can be repeated. */
function reportArrivalOnce(): void {
  if (isArrivalReported) return;
  isArrivalReported = true;
  Report.reportAppRun(Env.launchOptions);
}

function startAfterLogin(gameId: GameId, reply: Partial<AccountRecord>): string {
  if (!Account.setAccount(reply)) {
    log(NO_ACCOUNT_TEXT);
    throw NO_ACCOUNT_TEXT;
  }
  // Read the launch options again, because a login through our native app replaces them.
  const { launchOptions } = Env;
  log('上报用户来源成功', parseAccountSource(launchOptions));
  reportArrivalOnce();
  void Account.fetchAgTag();
  void Share.loadShareInfoList();
  Ad.loadAdData();
  Account.fetchUserEarliestTimeSafe();
  void Hack.getOpenLevel('', gameId);
  Platform.instance.handleAfterLogin(reply, launchOptions);
  return textOf(reply.openid);
}

/** Starts the SDK with an account that is already logged in. If the start fails, the promise rejects without a reason. */
export function initWithAccount(
  gameId: GameId,
  gamePath: string,
  account: Partial<AccountRecord>,
  _launchOptions?: LaunchOptions,
  isNeedUnionid = false,
): Promise<void> {
  const host = Platform.instance;
  Env.launchOptions = host.getLaunchOptions();
  host.onHide(account.openid);
  storeGameInEnv(gameId, gamePath, isNeedUnionid);
  void Share.loadShareInfoList();
  Ad.loadAdData();
  void Hack.getOpenLevel('', gameId);
  log('SDK初始化/启动参数', { gameId, gamePath, account, appLaunchOptions: Env.appLaunchOptions });
  const known = Account.getAccount();
  // If the player hasn't changed, keep the stored fields, such as `createTime`, because the server might not send them again.
  const isSame = known.openid === account.openid;
  if (!Account.setAccount(isSame ? { ...known, ...account } : account)) {
    log(NO_ACCOUNT_TEXT);
    return Promise.reject();
  }

  const { sourceType, sourceId } = parseAccountSource(Env.launchOptions);
  const registered = Account.setAccountSource(sourceType, sourceId);
  void Account.fetchAgTag();
  reportArrivalOnce();
  host.handleAfterLogin(account, Env.launchOptions);
  return registered.then(Account.fetchUserEarliestTimeSafe, (failure: unknown) => {
    log('初始化失败:', failure);
    return Promise.reject();
  });
}

export function getOpenLevel(codeVer?: string, gameId?: GameId): Promise<OPXConfig> {
  return Hack.getOpenLevel(codeVer, gameId);
}

/**
 * Requests the game's current settings from our server. Unlike `getOpenLevel`, never uses an earlier reply. Sets `status` to
 * "0" if sensitive features, such as sharing, are restricted in the player's region.
 */
export async function getStatus(gameId = Env.gameId): Promise<Fields> {
  const fail = (reason: string) => {
    log(`获取状态控制参数失败，${reason}`);
    return Promise.reject();
  };
  if (!gameId) return fail('请先初始化SDK或传入gameId参数');
  const { open, check } = fieldsOf(await requestSwitchboard(gameId));
  if (!open) return fail('服务端状态控制参数未设置');
  const status = parseJsonOr(textOf(open), undefined);
  if (!isRecord(status) || !isPresent(check)) return fail('参数解析错误');
  const ipCheck = String(check);
  return { ...status, ipCheck, ...(ipCheck === '0' && { status: '0' }) };
}

export async function getServerTime(): Promise<number> {
  return Number(fieldsOf(await get(friendServiceUrl('getServerTime'))).ServerTime);
}
