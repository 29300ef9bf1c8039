import { ActiveType, NewUserLogEnum } from './constant.ts';
import { Env } from './Env.ts';
import { deepCopy, fieldsOf, isPresent, isRecord, sameValue, textOf } from './fields.ts';
import { log } from './log.ts';
import { addSecret } from './mask.ts';
import { Platform } from './platform/Platform.ts';
import {
  deviceIds,
  friendServiceUrl,
  gameLogUrl,
  get,
  playerParams,
  post,
  sendOnceLoggedIn,
  waitForAccount,
} from './requests.ts';
import type { AccountRecord, Fields, HostUserInfo } from './types.ts';
import { sourceParams, useShellLaunchOptions } from './utils/launch.ts';
import { createClientUUID } from './utils/login.ts';
import { encodeSeparators } from './utils/query.ts';
import { deepCompare } from './utils/records.ts';
import { dayOf, getFormatNowDate, now } from './utils/time.ts';
import { waitUntilKnown } from './utils/wait.ts';

const ACCOUNT_KEY = 'user_account';
// The typing error must stay: the players' devices have stored data under this key.
const CLIENT_UUID_KEY = 'sdk-clent-uuid';
const PARAMETER_KEY = 'tovik_user_parameter';
const DEFAULT_AD_TAG = '6';
const SEVEN_DAYS = 7 * 24 * 60 * 60 * 1000;

export type AdTag = string | number;

interface UserValue {
  ARPU_UserAccumulativeEcpm: number;
  ARPU_UserPreviousEcpm: number;
  ARPU_UserRoi: number;
}

interface AccountParameters {
  parameter1: number;
  parameter2: number;
}

const UNKNOWN_USER_VALUE: UserValue = {
  ARPU_UserAccumulativeEcpm: -1,
  ARPU_UserPreviousEcpm: -1,
  ARPU_UserRoi: -1,
};

const readStorage = (key: string) => Platform.instance.getStorage(key);
const writeStorage = (key: string, value: unknown) => Platform.instance.setStorage(key, value);

/** The account record, if the device's storage was too full to save it. Lost when the game is closed. */
let unstoredAccount: Partial<AccountRecord> | undefined;

/**
 * Returns an empty text for a missing id. Our servers and native apps send the word null for such an id, sometimes with quotes.
 */
const idOrEmpty = (id: unknown) => (!id || id === 'null' || id === '"null"' ? '' : String(id));

/** The player's account: its stored record, and requests to the services that belong to the account. */
export class Account {
  static adTag: AdTag = '';
  static isReportDeviceInfo = false;
  static mUserEarliestTime = 0;
  static mUserValue?: UserValue;
  static blackNamesPromise?: Promise<void>;

  static setAccount(account: Partial<AccountRecord>): boolean {
    if (!account.openid) {
      log('设置用户帐号失败，请至少设置openid，account=', account);
      return false;
    }
    const openid = String(account.openid);
    const record = {
      ...account,
      openid,
      unionid: idOrEmpty(account.unionid),
      sourceOpenId: idOrEmpty(account.sourceOpenId),
    };
    if (record.createTime) record.sid = String(record.createTime).slice(2, -4) + openid.slice(-4);
    writeStorage(ACCOUNT_KEY, record);
    unstoredAccount = deepCompare(readStorage(ACCOUNT_KEY), deepCopy(record)) ? undefined : record;
    log('更新openid成功', Account.getOpenId());
    return true;
  }

  /** Returns the stored account record. Before the first login, its openid is empty. */
  static getAccount(): AccountRecord {
    const record: Partial<AccountRecord> = unstoredAccount ?? fieldsOf(readStorage(ACCOUNT_KEY));
    const { openid, unionid = '' } = record;
    if (!openid) return { openid: '', unionid: '', lastLoginTime: 0, createTime: 0 };
    addSecret(openid);
    addSecret(unionid);
    return { ...record, openid, unionid };
  }

  static getOpenId(): string {
    return Account.getAccount().openid;
  }

  static isOpenIdExist(): boolean {
    return Account.getOpenId() !== '';
  }

  static isUnionIdExist(): boolean {
    return Boolean(Account.getAccount().unionid);
  }

  /** Waits until the account has an openid, then returns the record. Rejects after 30 seconds. */
  static getAccountSafe(): Promise<AccountRecord> {
    return waitUntilKnown(() => {
      const account = Account.getAccount();
      return account.openid ? account : undefined;
    });
  }

  /** In epoch seconds. */
  static async getLastShareTime(): Promise<number | undefined> {
    const { shareTime, createTime } = await Account.getAccountSafe();
    if (shareTime) return Number(shareTime);
    const isNewToday = createTime && dayOf(Number(createTime)) === getFormatNowDate();
    return isNewToday ? Math.floor(createTime / 1000) : undefined;
  }

  /**
   * Reports to the friend service how the player found the game. Copies the account fields of the reply into the stored record.
   */
  static async setAccountSource(sourceType: string, sourceId: string): Promise<void> {
    const launch = useShellLaunchOptions();
    const account = await waitForAccount('上报用户来源');
    const { imei, ...otherIds } = deviceIds();
    const reply = await get(friendServiceUrl('setAccountLogin'), {
      ...playerParams(account),
      unionId: account.unionid,
      ...sourceParams(launch),
      imei,
      sourceOpenId: encodeSeparators(launch.query?.userid),
      ...otherIds,
    });
    log('上报用户来源成功', { sourceType, sourceId }, reply);
    Account.setAccountForAccountLogin(reply);
  }

  static setAccountForAccountLogin(reply: unknown): void {
    if (!reply) return;
    const given: Partial<AccountRecord> = fieldsOf(reply);
    const known = Account.getAccount();
    const account = {
      ...known,
      createTime: given.createTime ?? known.createTime,
      lastLoginTime: given.lastLoginTime ?? known.lastLoginTime,
    };
    for (const field of ['sourceId', 'sourceType', 'sourceOpenId', 'unionid'] as const) {
      if (idOrEmpty(given[field])) account[field] = given[field];
    }
    Account.setAccount(account);
    Account.reportDeviceInfo(account).catch(() => {});
  }

  static async reportDeviceInfo({ openid, createTime }: Partial<AccountRecord>): Promise<void> {
    try {
      await Platform.instance.getDeviceInfo();
      await get(friendServiceUrl('setAccount4info'), {
        gameId: Env.gameId,
        openId: openid,
        ...deviceIds(),
        createTime: createTime ?? '',
      });
    } catch (failure) {
      log('上报设备信息失败', failure);
      throw failure;
    }
    Account.isReportDeviceInfo = true;
  }

  /** Asks the server when this device was first seen, once the device's ids have been reported. */
  static fetchUserEarliestTimeSafe(): void {
    const ask = () => {
      Account.isReportDeviceInfo = false;
      void Account.fetchUserEarliestTime();
    };
    if (Account.isReportDeviceInfo) ask();
    else waitUntilKnown(() => Account.isReportDeviceInfo, 100).then(ask, () => {});
  }

  /** Returns when this device was first seen, or 0 if the service doesn't know. */
  static async fetchUserEarliestTime(): Promise<number> {
    const request = post(`${Env.userGYServer}/sdk/get.do`, { gameId: Env.gameId, ...deviceIds() });
    const { code, data, message } = await request.then(fieldsOf, (): Fields => ({ message: '网络错误' }));
    if (!sameValue(code, 0)) {
      log('获取用户最早时间失败', { code, message });
      return 0;
    }
    Account.mUserEarliestTime = Number(data) || 0;
    return Account.mUserEarliestTime;
  }

  static getUserEarliestTime(): number {
    return Account.mUserEarliestTime;
  }

  static is7DayUser(): boolean {
    return Account.mUserEarliestTime !== 0 && now() < Account.mUserEarliestTime + SEVEN_DAYS;
  }

  static getADTag(): AdTag {
    return Account.adTag;
  }

  static setAdTag(tag: AdTag): void {
    Account.adTag = tag;
  }

  /** Waits until the player's ad tag is known. Rejects after 30 seconds. */
  static getADTagSafe(): Promise<AdTag> {
    return waitUntilKnown(Account.getADTag);
  }

  /** Loads the player's ad tag. If that fails, keeps the previous tag or sets the default, so that no ad has to wait. */
  static async fetchAgTag(): Promise<void> {
    const useDefault = (reason: string) => {
      log(`${reason},采用默认值`);
      Account.setAdTag(Account.adTag || DEFAULT_AD_TAG);
    };
    const account = await Account.getAccountSafe().catch(() => undefined);
    if (!account) return useDefault('openid超时未就绪,获取ADTAG数据失败');
    const url = `${Env.adTagServer}/MiniVideoTag/data/requestTag/v1`;
    const reply = await get(url, playerParams(account)).then(fieldsOf, () => undefined);
    if (!reply) return useDefault('获取ADTAG数据失败(网络错误)');
    if (!isPresent(reply.code)) return useDefault('获取ADTAG数据失败');
    log('获取ADTAG数据成功', reply);
    Account.setAdTag(reply.code as AdTag);
  }

  static getUserValueSafe(): Promise<UserValue> {
    return waitUntilKnown(() => Account.mUserValue, 200, 5000);
  }

  static setSingleUserValue(value: UserValue): void {
    log('单用户价值数据', value);
    Account.mUserValue = value;
  }

  static async fetchSingleUserValue(): Promise<void> {
    const reply = await waitForAccount('获取单用户价值数据')
      .then(account => get(`${Env.userValueServer}/MiniUserRoi/data/requestARPU/v1`, playerParams(account)))
      .catch(() => undefined);
    const { error } = fieldsOf(reply);
    const found = sameValue(error, 0) || sameValue(error, 200);
    log(found ? '获取单用户价值数据成功' : '获取单用户价值数据失败,采用默认值');
    Account.setSingleUserValue(found ? (reply as UserValue) : { ...UNKNOWN_USER_VALUE });
  }

  /** Uploads the player's profile if it has changed. Always resolves with false, and doesn't wait for the upload. */
  static async setAccountInfo(userInfo: HostUserInfo): Promise<boolean> {
    if (deepCompare(readStorage('user_info'), userInfo)) return false;
    writeStorage('user_info', userInfo);
    const show = encodeURIComponent(JSON.stringify(userInfo));
    sendOnceLoggedIn({
      task: '上报用户信息',
      url: friendServiceUrl('setAccountShow'),
      params: account => ({ ...playerParams(account), unionId: account.unionid, show }),
    });
    return false;
  }

  static setAccountProperty(column: string, value: string | number): void {
    sendOnceLoggedIn({
      task: '更新账号属性',
      url: gameLogUrl('updateAccount'),
      params: ({ openid }) => ({ gameid: Env.gameId, userid: openid, column, value }),
    });
  }

  /**
   * Reports whether the player has started the game or allowed access to their profile (see `ActiveType`). Skips a value that
   * the service has already confirmed.
   */
  static setAccountActive(type: number, value: number): void {
    const key = `activeType_${type}`;
    if (sameValue(readStorage(key), value)) {
      log('重复激活，不再上报数据');
      return;
    }
    sendOnceLoggedIn({
      task: '账号激活',
      url: friendServiceUrl('setAccountStatus'),
      params: account => ({
        ...playerParams(account),
        ...(type === ActiveType.GET_USER_INFO && { acceptStatus: value }),
        ...(type === ActiveType.START_GAME && { startGame: value }),
      }),
      onReply: () => {
        writeStorage(key, value);
        log('账号激活成功');
      },
    });
  }

  static async saveData(dataKey: string, dataValue: string | number): Promise<void> {
    const account = await waitForAccount('更新账号数据');
    await askDataStore('saveData', { ...playerParams(account), dataKey, dataValue });
    log('更新账号数据成功');
  }

  static async getData(dataKey: string, openId?: string): Promise<unknown> {
    const { openid } = await waitForAccount('获取账号数据');
    const reply = await askDataStore('getData', { gameId: Env.gameId, openId: openId || openid, dataKey });
    return reply.value;
  }

  static setAccountParameter(parameter: number | null | undefined, type = 1): void {
    if (!isPresent(parameter)) {
      log('设置用户扩展信息失败: params is null.');
      return;
    }
    const task = '设置用户parameter信息';
    sendOnceLoggedIn({
      task,
      url: friendServiceUrl('setAccountPar'),
      params: account => ({ ...playerParams(account), type, parameter }),
      onReply: reply => {
        const { error } = fieldsOf(reply);
        if (!isPresent(error)) return log(`${task}失败。`);
        if (sameValue(error, 1)) return log(`${task}失败，type参数错误。`);
        if (sameValue(error, 2)) return log(`${task}失败，账号不存在。`);
        if (!sameValue(error, 0)) return log(`${task}失败。error:`, reply);
        writeStorage(PARAMETER_KEY + type, parameter);
        log(`${task}成功`);
      },
    });
  }

  static setAccountParameter1(parameter: number): void {
    Account.setAccountParameter(parameter, 1);
  }

  static setAccountParameter2(parameter: number): void {
    Account.setAccountParameter(parameter, 2);
  }

  /**
   * Returns the two numbers that a game can store in the player's account. Asks the service only if both are 0 on the device.
   */
  static async getAccountParameters(): Promise<AccountParameters> {
    const pair = (first: unknown, second: unknown) => ({
      parameter1: Number(first) || 0,
      parameter2: Number(second) || 0,
    });
    const kept = pair(readStorage(`${PARAMETER_KEY}1`), readStorage(`${PARAMETER_KEY}2`));
    if (kept.parameter1 || kept.parameter2) return kept;

    const reply = await waitForAccount('获取用户parameters')
      .then(account => get(friendServiceUrl('getAccountPar'), playerParams(account)))
      .then(fieldsOf, (): Fields => ({}));
    if (!isPresent(reply.error)) return kept;
    if (sameValue(reply.error, 2)) log('获取用户parameters失败，账号不存在。');
    else if (!sameValue(reply.error, 0)) log('获取用户parameters失败。error:', reply);
    const fetched = pair(reply.parameter1, reply.parameter2);
    writeStorage(`${PARAMETER_KEY}1`, fetched.parameter1);
    writeStorage(`${PARAMETER_KEY}2`, fetched.parameter2);
    return fetched;
  }

  static getClientUUID(): string {
    return textOf(readStorage(CLIENT_UUID_KEY));
  }

  static clearClientUUID(): void {
    writeStorage(CLIENT_UUID_KEY, '');
  }

  /** Returns the user id for a report about the login. Until the login has ended, this is a random id of the device. */
  static getClientUserId(step: number = NewUserLogEnum.ACTION_PT_LOGIN_END): string {
    if (step > NewUserLogEnum.ACTION_PT_LOGIN_END && Account.isOpenIdExist()) return Account.getOpenId();
    const kept = Account.getClientUUID();
    if (kept) return kept;
    const created = createClientUUID();
    writeStorage(CLIENT_UUID_KEY, created);
    return created;
  }

  /** Stores a list of blocked names for games that need one. Downloads it once per start, and only in the messenger. */
  static loadBlackNames(): Promise<void> {
    Account.blackNamesPromise ??= updateBlackNames().catch(failure => log('加载名单失败', failure));
    return Account.blackNamesPromise;
  }
}

async function askDataStore(action: string, params: Fields): Promise<Fields> {
  const reply = await get(`${Env.loginServer}/MiniGame/data/${action}.action`, params).catch(() => {
    throw '网络错误';
  });
  if (!sameValue(fieldsOf(reply).error, 0)) throw reply;
  return fieldsOf(reply);
}

async function updateBlackNames(): Promise<void> {
  if (Platform.platformType !== 'wx') return;
  const versions = fieldsOf(await get(`${Env.cdnServer}/black_names_ver.json`));
  if (!versions.wx || sameValue(versions.wx, fieldsOf(readStorage('black_names_ver')).wx)) return;
  const names = await get(`${Env.cdnServer}/black_names_wx.json`);
  if (!isRecord(names)) return;
  writeStorage('black_names_ver', versions);
  writeStorage('black_names_data', names);
}
