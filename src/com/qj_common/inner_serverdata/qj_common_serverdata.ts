import { clock, device, http, storage, unzipFromBase64, zipToBase64 } from '../../../engine/index.ts';
import { platform } from '../../platform.ts';
import { qj_common_def_config as settings } from '../inner_config/qj_common_def_config.ts';
import { qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import { qj_common_def_report as report } from '../inner_tovik/qj_common_def_report.ts';
import { isRecord, parseRecord, toJson } from '../inner_utils/json.ts';
import { trace, traceError, traceWarning } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';

const TIMEOUT_MS = 2000;
/** For an upload, which nobody waits for, and for a slow service. */
const LONGEST_TIMEOUT_MS = 10_000;
const QUIZ_TIMEOUT_MS = 5000;
const RETRY_MS = 5000;
const LONGEST_PAUSE_MS = 30_000;
/** Then a player who waits for nothing else, and can do without the server's copy, plays. */
const PATIENCE_MS = 20_000;
/** Who is away for longer may have played on another phone. */
const LONGEST_AD_MS = 180_000;
const TRIES_TO_OPEN_A_COPY = 3;
/** More than another phone can have given while the service doesn't tell the version. */
const UNTOLD_VERSIONS = 100;
const ARCHIVE_ENTRY = 'data.txt';
const NETWORK_FAILURE = '网络连接失败，请重试';

type Fields = Record<string, unknown>;

interface ServerCopy {
  /** Missing when the copy cannot be opened. */
  record?: Fields;
  /** Missing when the service doesn't tell it. */
  version?: number;
}

/** What one round of asking the service came to; "none" is a settled answer too. */
type Outcome = ServerCopy | 'none' | 'failed';

/** Of the server's copy, when that is newer than the last version that the device had in common with it. */
type NewerVersion = { version: number } | 'none' | 'failed';

export interface RemoteSaveRecord {
  gameId: string;
  openId: string;
  version: string;
  /** Base64 of a zip archive with the record's JSON text. */
  data: string;
  dataKey: string;
}

/** The copy of the save record on the server. The game gets it when it may hold what its own lacks. */
export class qj_common_serverdata {
  private startTime = 0;
  private _versionKey = '';
  private _hasLocalRecord: (openid: string) => boolean = () => true;
  private _isAdShown = () => false;
  private _awaitedSince = Number.POSITIVE_INFINITY;
  /** Grows with each failure and stays so: that the version comes quickly says nothing of the large copy. */
  private _timeout = TIMEOUT_MS;
  /** The highest that this phone has given or taken over; 0 if it never had its record in common with the server. */
  version = 0;
  /** From there to that of the next upload. */
  private _versionStep = 1;
  private _isDeviceBehind = false;
  /** The last upload had to wait, or nobody has taken it. The storage knows, too, unless it is full. */
  isUploadOwed = false;
  private _isAsking = false;
  private _nextAsk = 0;
  /** It is known what lies on the server: nothing is uploaded over anything else. */
  isKnown = false;
  /** That copy, while the game has still to weigh it against its own record. */
  private _copy?: ServerCopy;

  constructor(private readonly _common: Framework) {}

  _init(): void {
    this.startTime = clock.wallTime;
    this._common.event.once(qj_common_def_event.EVT_TOVIK_ACCOUNT_OK, this, this._onAccount);
  }

  /** The game's test for a usable record of this player on the device; without one the local version counts as 0. */
  setLocalRecordTest(test: (openid: string) => boolean): void {
    this._hasLocalRecord = test;
  }

  /** A shell's ad hides the game as another app does, and there are dozens a day. */
  setAdTest(isAdShown: () => boolean): void {
    this._isAdShown = isAdShown;
  }

  /** The server's copy, when it may hold what the game's record lacks, and hasn't been weighed against it yet. */
  get copy(): Fields | undefined {
    return this._copy?.record;
  }

  get copyVersion(): number | undefined {
    return this._copy?.version;
  }

  get nextVersion(): number {
    return this.version + this._versionStep;
  }

  /** The game has all else that it needs: the wait for the copy counts from here on, but not while he is away. */
  noteAwaited(): void {
    this._awaitedSince = clock.now;
    device.on('hide', this._onHide, this);
  }

  /** The game has weighed the copy, whose version the device may now claim. `isStored`: it holds the copy, and owes no upload. */
  passOverCopy({ isStored = false } = {}): void {
    if (!this._copy) return;
    const { version = this.version } = this._copy;
    // Uploads that nobody took have raised it, and would hide what another phone brings next.
    this.version = isStored ? version : Math.max(this.version, version);
    if (isStored) this._forgetOwed();
    this._copy = undefined;
    this._storeVersion();
  }

  /** The game tells of every store whether the device took it. */
  noteStore(isStored: boolean): void {
    this._isDeviceBehind = !isStored;
    this._storeVersion();
    if (!isStored) this._common.event.event(qj_common_def_event.EVT_SD_STORE_FAIL);
  }

  /** Uploads the whole record. What fails, or has to wait, stays owed until the next upload, which carries everything again. */
  sendDataToServer(record: object | null | undefined): void {
    const method = 'qj_common_serverdata::sendDataToServer->';
    if (!settings.OPEN_SERVERDATA) {
      traceWarning(method, '远程存档未开启');
      return;
    }
    if (!storage.get(this._owedKey)) storage.set(this._owedKey, storage.get(this._versionKey) || '0');
    this.isUploadOwed = !this.isKnown || this._copy !== undefined;
    if (this.isUploadOwed) {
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
    const body: RemoteSaveRecord = {
      gameId: String(config.gameid),
      openId: String(tovik.openid),
      version: String(version),
      data: zipToBase64(ARCHIVE_ENTRY, text),
      dataKey: String(config.gamePath),
    };
    const headers = { 'Content-Type': 'text/plain;charset=UTF-8' };
    const options = { headers, timeout: LONGEST_TIMEOUT_MS };
    const uploaded = () => {
      trace('qj_common_serverdata::sendDataToServer->上传成功 ', version);
      if (version === this.version && !this.isUploadOwed) this._forgetOwed();
    };
    const failed = () => {
      traceError('qj_common_serverdata::sendDataToServer->上传失败 ', version);
      if (version === this.version) this.isUploadOwed = true;
    };
    http.post(settings.URL_POST_SAVEEND, JSON.stringify(body), options).then(uploaded, failed);
  }

  /** Rejects with the service's reply, or with error 1004 when there is none. */
  async loadQuiz(quizId: string | number): Promise<unknown> {
    const reply = parseRecord(await this._get(settings.URL_GET_QUZI, `&quizId=${quizId}`, QUIZ_TIMEOUT_MS));
    this._common.tovik.reportEvent(report.REPORT_LOADQUIZ_OK, quizId, reply ? String(reply.error) : '1003');
    const quiz = isRecord(reply?.Ques) && reply.Ques.quiz;
    return quiz || Promise.reject(reply ?? { error: 1004 });
  }

  /** Claims the gift that customer service has left for the player. */
  async getOpenCSGift(): Promise<Fields> {
    const reply = parseRecord(await this._get(settings.URL_GET_CSGIFT));
    return reply && String(reply.result) === '1' ? reply : Promise.reject(reply);
  }

  /** Asks anew what lies on the server, until that is known. The answer tells the time, too. */
  look(): void {
    this.isKnown = false;
    void this._ask();
  }

  /** There lies, while an upload is owed, the last version that the device had in common with the server. */
  private get _owedKey(): string {
    return `${this._versionKey}_owed`;
  }

  private _forgetOwed(): void {
    this.isUploadOwed = false;
    storage.remove(this._owedKey);
  }

  private _storeVersion(): void {
    const text = String(this.version);
    if (!this._isDeviceBehind && storage.get(this._versionKey) !== text) storage.set(this._versionKey, text);
  }

  private async _onAccount(): Promise<void> {
    const { config, event, tovik } = this._common;
    this._versionKey = `qjSdVer_${config.gameid}${tovik.openid}`;
    this.version = Number.parseInt(storage.get(this._versionKey), 10) || 0;
    this.isUploadOwed = storage.get(this._owedKey) !== '';
    if (!settings.OPEN_SERVERDATA) {
      clock.setTimeout(() => event.event(qj_common_def_event.EVT_SD_SERVERDATA_OK), 1);
      return;
    }
    this._isAsking = true;
    this._learn(await this._askForCopy());
    event.event(qj_common_def_event.EVT_SD_SERVERDATA_OK, this.copy);
    const tookMs = String(clock.wallTime - this.startTime);
    tovik.reportEvent(report.REPORT_SERVERDATA_OK, this.copy ? '1' : '0', tookMs);
  }

  /** Fails only when the player goes on without knowing what lies there. */
  private async _askForCopy(): Promise<Outcome> {
    const host = this._common.platform;
    const askedSince = clock.now;
    let damagedInARow = 0;
    for (let round = 0; ; round++) {
      const outcome = await this._askForNewerCopy();
      const patienceMs = Math.max(askedSince, this._awaitedSince) + PATIENCE_MS - clock.now;
      if (outcome === 'failed') {
        damagedInARow = 0;
        if (patienceMs <= 0 && device.inForeground && this._canPlayWithoutCopy) return outcome;
      } else if (outcome === 'none' || outcome.record || ++damagedInARow === TRIES_TO_OPEN_A_COPY) {
        return outcome;
      }
      // One dialog is enough: they would pile up, and each offers to end the game.
      if (round === 0) host.showModal({ content: NETWORK_FAILURE, confirmCallback: () => host.exit() });
      if (!host.showsModals) host.showToast(NETWORK_FAILURE);
      // The last try is due when his patience ends.
      await clock.wait(patienceMs > 0 ? Math.min(patienceMs, RETRY_MS) : RETRY_MS);
    }
  }

  /** After a failure it is asked again, ever more seldom. */
  private _learn(outcome: Outcome, pause = RETRY_MS): void {
    this._isAsking = false;
    this.isKnown = outcome !== 'failed';
    // One that cannot be opened has a version, too, or the server would drop the uploads that are to replace it.
    if (typeof outcome === 'object') this._copy = outcome;
    if (this.isKnown) return;
    const nextPause = Math.min(2 * pause, LONGEST_PAUSE_MS);
    this._nextAsk = clock.setTimeout(() => this._ask(nextPause), pause);
  }

  /** `EVT_SD_SERVERDATA_OK` tells that it is known. */
  private async _ask(pause?: number): Promise<void> {
    if (this._isAsking) return;
    clock.clearTimeout(this._nextAsk);
    this._isAsking = true;
    this._learn(await this._askForNewerCopy(true), pause);
    if (this.isKnown) this._common.event.event(qj_common_def_event.EVT_SD_SERVERDATA_OK, this.copy);
  }

  private _onHide(): void {
    const { now, wallTime } = clock;
    const isAdShown = this._isAdShown();
    device.once('show', () => {
      this._awaitedSince += clock.now - now;
      if (isAdShown && clock.wallTime - wallTime < LONGEST_AD_MS) return;
      // He may have played on another phone.
      this.look();
    });
  }

  private get _hasRecord(): boolean {
    return this._hasLocalRecord(this._common.tovik.openid ?? '');
  }

  /** A player who may have progress elsewhere would find himself at the beginning. */
  private get _canPlayWithoutCopy(): boolean {
    return this._hasRecord || this._isFirstStart;
  }

  /** Without the account's answer every player looks like a new one. `newPlayer` may hold at the second start, too. */
  private get _isFirstStart(): boolean {
    const { createTime, lastLoginTime } = this._common.tovik.account ?? {};
    return Boolean(createTime) && !Number(lastLoginTime) && this.version === 0;
  }

  private async _askForNewerCopy(isPlaying = false): Promise<Outcome> {
    const newer = await this._askForNewerVersion();
    this._versionStep = newer === 'failed' ? UNTOLD_VERSIONS : 1;
    if (newer === 'none') return newer;
    // A service that is merely slow would have told it by now. The copy itself tells as much.
    const isRefused = newer === 'failed' && this._timeout === LONGEST_TIMEOUT_MS;
    if (newer === 'failed') return isPlaying && isRefused ? this._download() : newer;
    const copy = await this._download(newer.version);
    // Mostly it is what he has uploaded himself when the app ended: nobody waits for that.
    return copy === 'failed' && this._hasRecord && this.version >= newer.version ? 'none' : copy;
  }

  private async _askForNewerVersion(mayDoubt = true): Promise<NewerVersion> {
    const text = await this._getForGame(settings.URL_GET_VERSIONEND);
    if (!text) return 'failed';
    if (platform.testDebug) return 'none';
    const reply = parseRecord(text);
    // An error reply has neither field. Taken for "new player", it would cost him his copy.
    if (!reply || (reply.version == null && reply.server_time == null)) {
      traceError('qj_common_serverdata::askForNewerVersion->版本应答无效 ', text);
      return 'failed';
    }
    this._common.event.event(qj_common_def_event.EVT_SD_VERSION_OK, reply);
    // An upload that nobody took has raised this phone's version, and would hide what another has brought since.
    const local = this._hasRecord ? Number(storage.get(this._owedKey) || this.version) : 0;
    const server = Number(reply.version ?? 0);
    // Who has uploaded, or has played on another phone, has a copy there: one answer isn't enough to deny it.
    const isExpected = this.version > 0 || !this._canPlayWithoutCopy;
    if (server === 0 && isExpected && mayDoubt) return this._askForNewerVersion(false);
    const isNewer = local === 0 ? server !== 0 : local < server;
    return isNewer ? { version: server || 0 } : 'none';
  }

  private async _download(version?: number): Promise<Outcome> {
    // A start that gives up what another phone has brought would be followed by another.
    const isAwaited = this._hasRecord && (version ?? 0) > this.version;
    const timeout = isAwaited ? LONGEST_TIMEOUT_MS : this._timeout;
    // After a sleep another copy may lie there, of a version that has to be asked for anew.
    const data = parseRecord(await this._getForGame(settings.URL_Get_GetEnd, false, timeout))?.data;
    if (!data) {
      traceError('qj_common_serverdata::download->没有收到存档');
      return 'failed';
    }
    const entry = unzipFromBase64(ARCHIVE_ENTRY, String(data));
    const record = entry.ok && parseRecord(entry.text);
    // One that is nested too deeply can be read, but not stored again.
    if (record && toJson(record)) return { record, version };
    traceError('qj_common_serverdata::download->存档无法解析');
    return { version };
  }

  private async _getForGame(url: string, mayAskAgain = true, timeout = this._timeout): Promise<string> {
    const askedAt = clock.wallTime;
    const text = await this._get(url, `&dataKey=${this._common.config.gamePath}`, timeout);
    // The phone has slept meanwhile: an answer tells what was true then, and none says nothing of the service.
    if (Math.abs(clock.wallTime - askedAt) > 2 * LONGEST_TIMEOUT_MS)
      return mayAskAgain ? this._getForGame(url, false) : '';
    if (!text) this._timeout = Math.min(2 * this._timeout, LONGEST_TIMEOUT_MS);
    return text;
  }

  private _get(url: string, moreQuery = '', timeout = TIMEOUT_MS): Promise<string> {
    const { config, tovik } = this._common;
    return bodyOf(http.get(`${url}?gameId=${config.gameid}&openId=${tovik.openid}${moreQuery}`, { timeout }));
  }
}

/** The empty text stands for every kind of failure, since an empty body is one too. */
function bodyOf(request: Promise<string>): Promise<string> {
  return request.catch(() => '');
}
