import { clock, insist } from '../../../engine/index.ts';
import { type AccountRecord, type AdTag, type BoxItem, tovik } from '../../../libs/other/tovik/index.ts';
import { platform } from '../../platform.ts';
import { qj_common_def_config } from '../inner_config/qj_common_def_config.ts';
import { qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import { isRecord } from '../inner_utils/json.ts';
import { trace, traceError } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';
import { qj_common_def_report as report } from './qj_common_def_report.ts';

const LOGIN_RETRY_MS = 5000;
/** How long to retry a failed login before the game starts anyway. The login then continues in the background. */
const START_WITHOUT_LOGIN_AFTER_MS = 30_000;
const FULL_OPENID_LENGTH = 28;

type Value = string | number;

/** Logs the player in through our SDK (`tovik`), holds the player's account, and sends all analytics reports. */
export class qj_common_tovik {
  /** At first, the account that is stored on the device. Replaced by the current account after the login. */
  account?: AccountRecord;
  friendlist: unknown[] = [];
  friendOpenidlist: unknown[] = [];

  private _ownOpenid?: string;
  private startTime = 0;
  /** Increases with each login. Earlier logins then stop their retries. */
  private _latestLoginNumber = 0;
  private _hasShownLoginFailure = false;

  constructor(private readonly _common: Framework) {}

  get openid(): string | undefined {
    return this._ownOpenid || this.account?.openid || undefined;
  }

  get shortid(): string | undefined {
    const openid = this._ownOpenid ?? '';
    return openid.length < FULL_OPENID_LENGTH ? undefined : openid.slice(11, 15) + openid.slice(24, 28);
  }

  get newPlayer(): boolean {
    if (qj_common_def_config.DEBUG_NEWPLAYER) return true;
    if (!this.account) return false;
    const [last, first] = [this.account.lastLoginTime, this.account.createTime].map(Number);
    return !last || last === first;
  }

  _init(): void {
    this.startTime = clock.wallTime;
    void insist(
      () => this._loadServerSettings(),
      () => true,
    );
  }

  /** Logs in without a known openid (the player's id). The SDK finds or creates one. */
  async _initTovik(): Promise<void> {
    const { config, platform: host } = this._common;
    try {
      this._ownOpenid = await tovik.init(config.gameid, config.gamePath, host.getLaunchOptionsSync());
    } catch (reason) {
      this._showLoginFailureOnce(reason);
      throw reason;
    }
    this._onLoggedIn();
  }

  /** Logs in with a known account. `isReported` is true if the game has already started and reported its login. */
  async _initWithAccount(openid?: string, unionid?: string, isReported = false): Promise<void> {
    const { config, platform: host } = this._common;
    this._ownOpenid = openid;
    tovik.addSecret(openid);
    tovik.addSecret(unionid);
    try {
      await tovik.initWithAccount(
        config.gameid,
        config.gamePath,
        { openid, unionid },
        host.getLaunchOptionsSync(),
      );
    } catch (reason) {
      this._showLoginFailureOnce(reason);
      throw reason;
    }
    this._onLoggedIn(isReported);
  }

  /**
   * Retries `_initWithAccount` until it succeeds. If the openid is known, starts the game after `START_WITHOUT_LOGIN_AFTER_MS`
   * anyway.
   */
  async _loginUntilSuccess(openid?: string, unionid?: string): Promise<void> {
    const login = ++this._latestLoginNumber;
    const isLatest = () => login === this._latestLoginNumber;
    const retryUntil = clock.now + START_WITHOUT_LOGIN_AFTER_MS;
    while (isLatest()) {
      try {
        return await this._initWithAccount(openid, unionid);
      } catch {
        if (openid && isLatest() && clock.now >= retryUntil) break;
        this._common.platform.showToast('登陆失败，5秒后尝试重新进入游戏');
        await clock.wait(LOGIN_RETRY_MS);
      }
    }
    if (!isLatest()) return;
    // Start the game now, and continue the login in the background.
    this._onLoggedIn();
    void insist(() => this._initWithAccount(openid, unionid, true).then(() => true), isLatest);
  }

  _stopLoginRetries(): void {
    this._latestLoginNumber++;
  }

  /** Sends an analytics event. The log service receives a missing parameter as the text "null". */
  reportEvent(id: Value, param1: Value | null = null, param2: Value | null = null): void {
    trace('qj_common_tovik::reportEvent->', id, ' ', param1, ' ', param2);
    tovik.Report.reportEvent(id, param1, param2);
  }

  /** Returns the player's ad tag, which selects the list of videos. Rejects if there is none within 30 seconds. */
  getADTag(): Promise<AdTag> {
    return tovik.Account.getADTagSafe();
  }

  /**
   * Accepts the invitation whose link opened the game. Rejects if there is none, or if the player opened their own invitation.
   */
  async invateAccept(param: Value | null | undefined, type: number, extend: string): Promise<void> {
    const inviter = this._common.platform.getLaunchOptionsSync()?.query?.userid;
    if (!inviter || inviter === this._ownOpenid) return Promise.reject();
    const { lastLoginTime } = await tovik.Account.getAccountSafe();
    await tovik.SNS.inviteAccept(inviter, param, type, lastLoginTime, extend);
  }

  async updateInvateList(): Promise<void> {
    const results = await tovik.SNS.inviteResultList(1);
    if (!results) return Promise.reject();
    this.friendlist = results.friends ?? [];
    this.friendOpenidlist = results.openId ?? [];
  }

  rankUpload(dataKey: string, dataValue: Value, show?: Value): void {
    tovik.SNS.rankUpload(dataKey, dataValue, show);
  }

  rankList(dataKey: string): Promise<unknown> {
    return tovik.SNS.rankList(dataKey);
  }

  getSuggestList(): Promise<BoxItem[]> {
    return tovik.Ad.getSuggestList();
  }

  _getPasstime(): number {
    return clock.wallTime - this.startTime;
  }

  /**
   * Loads the game's settings from our server, and returns whether they have arrived. Without them, the game uses default
   * values.
   */
  private async _loadServerSettings(): Promise<boolean> {
    const { config } = this._common;
    const isFirst = !config.OPXConfig;
    const record = await tovik.getOpenLevel(platform.version, config.gameid);
    if (isFirst || tovik.Hack.hasServerConfig) config._setOPXConfig(record);
    if (isFirst) this._reportStep(report.REPORT_PLATFORMCONFIG_OK, true);
    return tovik.Hack.hasServerConfig;
  }

  private _onLoggedIn(isReported = false): void {
    if (!isReported) {
      tovik.Report.reportLogin(0, 0, 0);
      this._reportStep(report.REPORT_TOVIKINIT, true);
    }
    void this._initAccount(isReported);
  }

  private async _initAccount(isReported: boolean): Promise<void> {
    const { event, platform: host } = this._common;
    this.account = tovik.Account.getAccount();
    const account = await tovik.Account.getAccountSafe().catch(() => undefined);
    if (!account) {
      this._reportStep(report.REPORT_ACCOUNT_OK, false);
      host.showModal({ content: '账号初始化失败，请重新打开游戏', confirmCallback: () => host.exit() });
      return;
    }
    this.account = account;
    this._getLastTrueShareTime();
    event.event(qj_common_def_event.EVT_TOVIK_ACCOUNT_OK);
    if (!isReported) this._reportStep(report.REPORT_ACCOUNT_OK, true);
    host.syncAccount({ openid: this.openid, accountCreateTime: account.createTime });
  }

  private _getLastTrueShareTime(): void {
    tovik.Account.getLastShareTime().then(
      time => this._common.event.event(qj_common_def_event.EVT_TOVIK_LASTTRUESHARETM_OK, time),
      reason => traceError('qj_common_tovik::_getLastTrueShareTime->', reason),
    );
  }

  /** Shows only the first failure. Otherwise each retry would open another dialog. */
  private _showLoginFailureOnce(reason: unknown): void {
    if (this._hasShownLoginFailure) return;
    this._hasShownLoginFailure = true;
    this._reportStep(report.REPORT_TOVIKINIT, false);
    this._common.platform.showModal({ content: `登陆失败，请重试(${reasonForPlayer(reason)})` });
  }

  private _reportStep(id: number, succeeded: boolean): void {
    this.reportEvent(id, succeeded ? '1' : '0', String(this._getPasstime()));
  }
}

/** Returns the part of an error that a player can read, or an empty text. */
function reasonForPlayer(reason: unknown): string {
  const words = isRecord(reason) ? reason.message || reason.errMsg : reason;
  return typeof words === 'string' ? words : '';
}
