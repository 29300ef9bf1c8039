import { clock, device, http, storage, unzipFromBase64, zipToBase64 } from '../../../engine/index.ts';
import { platform } from '../../platform.ts';
import { qj_common_def_config as settings } from '../inner_config/qj_common_def_config.ts';
import { qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import { qj_common_def_report as report } from '../inner_tovik/qj_common_def_report.ts';
import { isNestedDeeperThan, isRecord, parseRecord, toJson } from '../inner_utils/json.ts';
import { trace, traceError, traceWarning } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';

const TIMEOUT_MS = 2000;
/** The usual time-out is doubled after each failure, up to this limit. Uploads always use this limit. */
const LONGEST_TIMEOUT_MS = 10_000;
const LOAD_QUIZ_TIMEOUT_MS = 5000;
const RETRY_MS = 5000;
const LONGEST_RETRY_PAUSE_MS = 30_000;
/**
 * How long the start of the game waits for a save service that doesn't reply. There is no limit for players who have no record
 * on this phone, but could have one on another.
 */
const START_TIMEOUT_MS = 20_000;
/** If an ad hides the game for longer than this, the game asks the server for newer progress when the player returns. */
const MAX_AD_ABSENCE_MS = 180_000;
const TRIES_TO_OPEN_A_COPY = 3;
/**
 * The server ignores an upload if its version number is too low. If the server's number is unknown, the next upload adds this
 * much to the last known number.
 */
const VERSION_STEP_IF_UNKNOWN = 100;
const ARCHIVE_ENTRY = 'data.txt';
/** How deeply arrays and objects can be nested in a save record. Real records have only a few levels. */
const MAX_RECORD_LEVELS = 100;
const NETWORK_FAILURE = '网络连接失败，请重试';

type Fields = Record<string, unknown>;

interface ServerCopy {
  /** Undefined if the copy can't be opened. */
  record?: Fields;
  /** The copy's version number. Undefined if the service doesn't report it. */
  version?: number;
}

/**
 * The result of asking whether the server has a newer save record. "none": it hasn't. "own": the download has failed, but the
 * record on the server is probably this phone's own upload.
 */
type Outcome = ServerCopy | 'none' | 'own' | 'failed';

/**
 * Uploads the save record to the server, and downloads the server's copy if that could be newer. Until the game knows whether
 * it is newer, uploads have to wait, so that they can't overwrite the copy.
 */
export class qj_common_serverdata {
  private _versionKey = '';
  private _hasLocalRecord: (openid: string) => boolean = () => true;
  private _isAdShown = () => false;
  private _awaitedSince = Number.POSITIVE_INFINITY;
  /** Doubled after each failure. Never reset, because a quick small reply doesn't mean that a large download will be quick. */
  private _timeout = TIMEOUT_MS;
  /** The version of the last record that this phone has uploaded, or received from the server. 0 if there was none. */
  version = 0;
  private _versionStep = 1;
  private _isStoredRecordOutdated = false;
  /**
   * An upload that has to be repeated. "waiting": as soon as the game knows whether the server has a newer record. "failed":
   * when the player leaves the game, or at the next start.
   */
  owedUpload: 'none' | 'waiting' | 'failed' = 'none';
  /**
   * Whether the game knows if the server has a newer save record. "starting": the player waits for the server's reply.
   * "asking": the game asks during play. "unknown": a timer will ask again.
   */
  private _state: 'starting' | 'asking' | 'unknown' | 'known' = 'unknown';
  private _nextAsk = 0;
  private _copy?: ServerCopy;

  constructor(private readonly _common: Framework) {}

  _init(): void {
    const startTime = clock.wallTime;
    this._common.event.once(qj_common_def_event.EVT_TOVIK_ACCOUNT_OK, this, () => this._onAccount(startTime));
  }

  /** Sets the function that tells whether the phone has a usable record of this player. */
  setLocalRecordTest(test: (openid: string) => boolean): void {
    this._hasLocalRecord = test;
  }

  /**
   * Sets the function that tells whether an ad is on the screen. An ad can hide the game, which looks as if the player had
   * left.
   */
  setAdTest(isAdShown: () => boolean): void {
    this._isAdShown = isAdShown;
  }

  get isKnown(): boolean {
    return this._state === 'known';
  }

  /** The server's copy of the save record. Undefined once the game has compared the copy with its own record. */
  get copy(): Fields | undefined {
    return this._copy?.record;
  }

  get copyVersion(): number | undefined {
    return this._copy?.version;
  }

  get nextVersion(): number {
    return this.version + this._versionStep;
  }

  /** Call this when the start waits only for the server's copy of the save record. `START_TIMEOUT_MS` counts from then on. */
  noteAwaited(): void {
    this._awaitedSince = clock.now;
    device.on('hide', this._askForCopyOnReturn, this);
  }

  /**
   * Call this when the game has compared the server's copy of the save record with its own. Pass `needsNoUpload` if both have
   * the same progress, so that no upload is needed.
   */
  markCopyCompared({ needsNoUpload = false } = {}): void {
    if (!this._copy) return;
    const { version = this.version } = this._copy;
    // Failed uploads have raised `this.version`. Undo that if no upload follows. Otherwise, newer records from other phones
    // would seem old.
    this.version = needsNoUpload ? version : Math.max(this.version, version);
    if (needsNoUpload) this._clearOwedUpload();
    this._copy = undefined;
    this._storeVersion();
  }

  /**
   * Call this after each attempt to store the record on the phone. After a failure, `_storeVersion` does nothing, because the
   * stored version must match the stored record.
   */
  storeVersionIfRecordStored(isStored: boolean): void {
    this._isStoredRecordOutdated = !isStored;
    this._storeVersion();
    if (!isStored) this._common.event.event(qj_common_def_event.EVT_SD_STORE_FAIL);
  }

  /** Uploads the whole record. If the upload has to wait or fails, it is repeated later (see `owedUpload`). */
  sendDataToServer(record: object | null | undefined): void {
    const method = 'qj_common_serverdata::sendDataToServer->';
    if (!settings.OPEN_SERVERDATA) {
      traceWarning(method, '远程存档未开启');
      return;
    }
    if (!storage.get(this._lastCommonVersionKey))
      storage.set(this._lastCommonVersionKey, storage.get(this._versionKey) || '0');
    this.owedUpload = this.isKnown && !this._copy ? 'none' : 'waiting';
    if (this.owedUpload === 'waiting') {
      traceWarning(method, '服务器存档未知或更新,不上传');
      return;
    }
    const text = record ? toJson(record) : undefined;
    if (!text) {
      traceError(method, '存档为空或无法转为Json');
      return;
    }
    const { config, tovik } = this._common;
    const version = this.nextVersion;
    this.version = version;
    this._storeVersion();
    const body = {
      gameId: String(config.gameid),
      openId: String(tovik.openid),
      version: String(version),
      data: zipToBase64(ARCHIVE_ENTRY, text),
      dataKey: String(config.gamePath),
    };
    const headers = { 'Content-Type': 'text/plain;charset=UTF-8' };
    const options = { headers, timeout: LONGEST_TIMEOUT_MS };
    const onReply = (text: string) => {
      // The service can refuse an upload with the status 200 and an error number. All other replies mean success.
      if (Number(parseRecord(text)?.error)) return failed();
      trace('qj_common_serverdata::sendDataToServer->上传成功 ', version);
      if (version === this.version && this.owedUpload === 'none') this._clearOwedUpload();
    };
    const failed = () => {
      traceError('qj_common_serverdata::sendDataToServer->上传失败 ', version);
      if (version === this.version && this.owedUpload === 'none') this.owedUpload = 'failed';
    };
    http.post(settings.URL_POST_SAVEEND, JSON.stringify(body), options).then(onReply, failed);
  }

  /** Rejects with the service's reply if it contains no quiz, or with error 1004 if there is no readable reply. */
  async loadQuiz(quizId: string | number): Promise<unknown> {
    const reply = parseRecord(
      await this._get(settings.URL_GET_QUZI, `&quizId=${quizId}`, LOAD_QUIZ_TIMEOUT_MS),
    );
    this._common.tovik.reportEvent(report.REPORT_LOADQUIZ_OK, quizId, reply ? String(reply.error) : '1003');
    const quiz = isRecord(reply?.Ques) && reply.Ques.quiz;
    return quiz || Promise.reject(reply ?? { error: 1004 });
  }

  /** Claims the gift that customer service has left for the player. */
  async getOpenCSGift(): Promise<Fields> {
    const reply = parseRecord(await this._get(settings.URL_GET_CSGIFT));
    return reply && String(reply.result) === '1' ? reply : Promise.reject(reply);
  }

  /** Asks the server for a newer save record, and retries until the server replies. */
  askForCopy(): void {
    if (this._state === 'unknown' || this._state === 'known') void this._ask();
  }

  /**
   * Storage key that exists while an upload is under way or has to be repeated. Its value is the last version that phone and
   * server had in common.
   */
  private get _lastCommonVersionKey(): string {
    return `${this._versionKey}_owed`;
  }

  private _clearOwedUpload(): void {
    this.owedUpload = 'none';
    storage.remove(this._lastCommonVersionKey);
  }

  private _storeVersion(): void {
    const text = String(this.version);
    if (!this._isStoredRecordOutdated && storage.get(this._versionKey) !== text)
      storage.set(this._versionKey, text);
  }

  private async _onAccount(startTime: number): Promise<void> {
    const { config, event, tovik } = this._common;
    this._versionKey = `qjSdVer_${config.gameid}${tovik.openid}`;
    this.version = Number.parseInt(storage.get(this._versionKey), 10) || 0;
    if (storage.get(this._lastCommonVersionKey)) this.owedUpload = 'waiting';
    if (!settings.OPEN_SERVERDATA) {
      clock.setTimeout(() => event.event(qj_common_def_event.EVT_SD_SERVERDATA_OK), 1);
      return;
    }
    this._state = 'starting';
    this._keepOutcomeOrRetry(await this._fetchNewerCopyAtStart());
    event.event(qj_common_def_event.EVT_SD_SERVERDATA_OK, this.copy);
    const tookMs = String(clock.wallTime - startTime);
    tovik.reportEvent(report.REPORT_SERVERDATA_OK, this.copy ? '1' : '0', tookMs);
  }

  /**
   * Asks the server for a newer save record until it replies. Gives up after `START_TIMEOUT_MS` if the player can start without
   * a reply.
   */
  private async _fetchNewerCopyAtStart(): Promise<Outcome> {
    const host = this._common.platform;
    const askedSince = clock.now;
    let damagedInARow = 0;
    for (let round = 0; ; round++) {
      const outcome = await this._askForNewerCopy();
      const startTimeLeftMs = Math.max(askedSince, this._awaitedSince) + START_TIMEOUT_MS - clock.now;
      if (outcome === 'failed') {
        damagedInARow = 0;
        if (startTimeLeftMs <= 0 && device.inForeground && this._canPlayWithoutCopy) return outcome;
      } else if (typeof outcome === 'string' || outcome.record || ++damagedInARow === TRIES_TO_OPEN_A_COPY) {
        return outcome;
      }
      // Show the dialog only once. Otherwise, several would pile up.
      if (round === 0) host.showModal({ content: NETWORK_FAILURE, confirmCallback: () => host.exit() });
      if (!host.showsModals) host.showToast(NETWORK_FAILURE);
      // Pause before the next request. If the time limit for the start ends during this pause, ask again at that moment.
      await clock.wait(startTimeLeftMs > 0 ? Math.min(startTimeLeftMs, RETRY_MS) : RETRY_MS);
    }
  }

  /** If it is still unknown whether the server has a newer save record, asks again after `pause` ms. */
  private _keepOutcomeOrRetry(outcome: Outcome, pause = RETRY_MS): void {
    this._state = outcome === 'failed' || outcome === 'own' ? 'unknown' : 'known';
    // Keep a damaged copy too, because the next upload needs a higher version number than the copy has.
    if (typeof outcome === 'object') this._copy = outcome;
    if (this.isKnown) return;
    const nextPause = Math.min(2 * pause, LONGEST_RETRY_PAUSE_MS);
    this._nextAsk = clock.setTimeout(() => this._ask(nextPause), pause);
  }

  /** Asks during play whether the server has a newer save record. Sends `EVT_SD_SERVERDATA_OK` when the game knows. */
  private async _ask(pause?: number): Promise<void> {
    clock.clearTimeout(this._nextAsk);
    this._state = 'asking';
    this._keepOutcomeOrRetry(await this._askForNewerCopy(), pause);
    if (this.isKnown) this._common.event.event(qj_common_def_event.EVT_SD_SERVERDATA_OK, this.copy);
  }

  private _askForCopyOnReturn(): void {
    const { now, wallTime } = clock;
    const isAdShown = this._isAdShown();
    device.once('show', () => {
      this._awaitedSince += clock.now - now;
      if (isAdShown && clock.wallTime - wallTime < MAX_AD_ABSENCE_MS) return;
      // Ask for a newer copy, because the player could have played on another phone.
      this.askForCopy();
    });
  }

  private get _hasRecordOnPhone(): boolean {
    return this._hasLocalRecord(this._common.tovik.openid ?? '');
  }

  /** False if the player could have progress on another phone, and would start from the beginning here. */
  private get _canPlayWithoutCopy(): boolean {
    return this._hasRecordOnPhone || this._isAccountNew;
  }

  /** Whether this is the account's first start on any phone. `tovik.newPlayer` can still be true at the second start. */
  private get _isAccountNew(): boolean {
    const { createTime, lastLoginTime } = this._common.tovik.account ?? {};
    return Boolean(createTime) && !Number(lastLoginTime) && this.version === 0;
  }

  private async _askForNewerCopy(): Promise<Outcome> {
    const newer = await this._askForNewerVersion();
    this._versionStep = newer === 'failed' ? VERSION_STEP_IF_UNKNOWN : 1;
    if (typeof newer === 'number') return this._download(newer);
    // If the version of the server's copy can't be loaded even with the longest time-out, download the copy anyway. Otherwise,
    // uploads would wait forever.
    const isRefused = newer === 'failed' && this._timeout === LONGEST_TIMEOUT_MS;
    return isRefused && this._state === 'asking' ? this._download() : newer;
  }

  /**
   * Resolves with the version of the server's copy, if it is higher than the last version that phone and server had in common.
   */
  private async _askForNewerVersion(mayAskAgain = true): Promise<number | 'none' | 'failed'> {
    const text = await this._getForGame(settings.URL_GET_VERSIONEND);
    if (!text) return 'failed';
    if (platform.testDebug) return 'none';
    const reply = parseRecord(text);
    // An error reply has neither field. Don't take it for "no copy". Otherwise, a new phone would start from the beginning.
    if (!reply || (reply.version == null && reply.server_time == null)) {
      traceError('qj_common_serverdata::askForNewerVersion->版本应答无效 ', text);
      return 'failed';
    }
    this._common.event.event(qj_common_def_event.EVT_SD_VERSION_OK, reply);
    // Failed uploads have raised `this.version`. So prefer the stored version that phone and server last had in common.
    // Otherwise, a newer upload of another phone could seem old.
    const local = this._hasRecordOnPhone
      ? Number(storage.get(this._lastCommonVersionKey) || this.version)
      : 0;
    const server = Number(reply.version ?? 0);
    // If the server should have a save record of this player, but reports none, ask once more.
    const isExpected = this.version > 0 || !this._canPlayWithoutCopy;
    if (server === 0 && isExpected && mayAskAgain) return this._askForNewerVersion(false);
    const isNewer = local === 0 ? server !== 0 : local < server;
    return isNewer ? server || 0 : 'none';
  }

  private async _download(version?: number): Promise<Outcome> {
    const isFromElsewhere = version === undefined || version > this.version;
    // If the server's record could be newer than the one on this phone, allow a slow download the longest time.
    const timeout = this._hasRecordOnPhone && isFromElsewhere ? LONGEST_TIMEOUT_MS : undefined;
    const text = await this._getForGame(settings.URL_Get_GetEnd, false, timeout);
    const reply = parseRecord(text);
    if (!reply?.data) {
      traceError('qj_common_serverdata::download->没有收到存档');
      if (isFromElsewhere || !this._hasRecordOnPhone) return 'failed';
      return reply && !reply.error ? 'none' : 'own';
    }
    const entry = unzipFromBase64(ARCHIVE_ENTRY, String(reply.data));
    const record = entry.ok && parseRecord(entry.text);
    // Refuse a record that is nested too deeply. Otherwise, `JSON.stringify` would fail when the game stores this record. Don't
    // call it here to find out: in new browsers, it can succeed now, and still fail after the game has added missing fields.
    if (record && !isNestedDeeperThan(MAX_RECORD_LEVELS, record)) return { record, version };
    traceError('qj_common_serverdata::download->存档无法解析');
    return { version };
  }

  private async _getForGame(url: string, mayAskAgain = true, timeoutMs?: number): Promise<string> {
    // In the state "asking", the player doesn't wait for the reply, so the request can take longer.
    const timeout = timeoutMs ?? (this._state === 'asking' ? LONGEST_TIMEOUT_MS : this._timeout);
    const askedAt = clock.wallTime;
    const text = await this._get(url, `&dataKey=${this._common.config.gamePath}`, timeout);
    // If the phone has slept during the request, the reply is outdated, so ask again.
    if (Math.abs(clock.wallTime - askedAt) > 2 * LONGEST_TIMEOUT_MS)
      return mayAskAgain ? this._getForGame(url, false) : '';
    if (!text) this._timeout = Math.min(2 * this._timeout, LONGEST_TIMEOUT_MS);
    return text;
  }

  private _get(url: string, moreQuery = '', timeout = TIMEOUT_MS): Promise<string> {
    const { config, tovik } = this._common;
    const query = `gameId=${config.gameid}&openId=${tovik.openid}${moreQuery}`;
    // Return an empty text if the request fails. Callers treat an empty reply as a failure anyway, so one check is enough.
    return http.get(`${url}?${query}`, { timeout }).catch(() => '');
  }
}
