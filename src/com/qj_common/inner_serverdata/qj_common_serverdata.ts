import { clock, device, http, insist, storage, unzipFromBase64, zipToBase64 } from '../../../engine/index.ts';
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
/** Then a player who waits for nothing else, and can do without the server's copy, plays. */
const PATIENCE_MS = 20_000;
const TRIES_TO_OPEN_A_COPY = 3;
const ARCHIVE_ENTRY = 'data.txt';
const NETWORK_FAILURE = '网络连接失败，请重试';

type Fields = Record<string, unknown>;

interface ServerCopy {
  /** Missing when the copy cannot be opened. */
  record?: Fields;
  version: number;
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
  private _isOutdoneBy: (copy: Fields) => boolean = () => false;
  private _upload = () => {};
  /** It is known which copy is the newer one. */
  private _isSettled = false;
  private _awaitedSince = Number.POSITIVE_INFINITY;
  /** Grows with each failure and stays so: that the version comes quickly says nothing of the large copy. */
  private _timeout = TIMEOUT_MS;
  /** The version of a delivered copy that the game hasn't stored yet. */
  private _deliveredVersion?: number;
  /** That of the record which the run plays with. */
  private version = 0;
  /** That which the device claims for its record: never more than the record that it really holds. */
  private _storedVersion = 0;
  private _isDeviceBehind = false;
  private _uploadsUnderWay = 0;
  /** What another phone has uploaded while the app stood in the background here. */
  private _othersCopy?: ServerCopy;
  private _lookUntil = 0;
  /** The game wanted to upload while it looked for others. */
  private _isPostponed = false;

  constructor(private readonly _common: Framework) {}

  _init(): void {
    this.startTime = clock.wallTime;
    this._common.event.once(qj_common_def_event.EVT_TOVIK_ACCOUNT_OK, this, this._onAccount);
  }

  /** The game's test for a usable record of this player on the device; without one the local version counts as 0. */
  setLocalRecordTest(test: (openid: string) => boolean): void {
    this._hasLocalRecord = test;
  }

  /** The game's test whether another phone's copy holds more than its own record, which must not replace it then. */
  setComparison(isOutdoneBy: (copy: Fields) => boolean, upload: () => void): void {
    this._isOutdoneBy = isOutdoneBy;
    this._upload = upload;
  }

  /** The last upload failed, or there was nobody to take it. */
  get isUploadOwed(): boolean {
    return storage.get(this._owedKey) !== '';
  }

  /** The device once had its record in common with the server. */
  get hasVersion(): boolean {
    return this._storedVersion > 0;
  }

  /** More uploads lie behind the delivered copy than were tried from here. */
  get isCopyNewer(): boolean {
    return (this._deliveredVersion ?? 0) > this._storedVersion;
  }

  /** An upload is owed, and none is under way. */
  get hasUploadFailed(): boolean {
    return this.isUploadOwed && this._uploadsUnderWay === 0;
  }

  /** The game has all else that it needs: the wait for the copy counts from here on, but not while he is away. */
  noteAwaited(): void {
    this._awaitedSince = clock.now;
    device.on('hide', this._onHide, this);
  }

  /** The game has stored the delivered record, so the device may now claim that version. */
  confirmRecordStored(): void {
    if (this._deliveredVersion === undefined) return;
    this.version = this._deliveredVersion;
    this._deliveredVersion = undefined;
    storage.remove(this._owedKey);
    this._storeVersion();
  }

  /** The game tells of every store whether the device took it. */
  noteStore(isStored: boolean): void {
    this._isDeviceBehind = !isStored;
    this._storeVersion();
    if (!isStored) this._common.event.event(qj_common_def_event.EVT_SD_STORE_FAIL);
  }

  /** Uploads the whole record. What fails stays owed until the next upload, which carries everything again. */
  sendDataToServer(record: object | null | undefined): void {
    const text = this._textToUpload(record);
    if (!this.isUploadOwed) storage.set(this._owedKey, String(this._storedVersion));
    if (!text) return;
    const { config, tovik } = this._common;
    const version = Math.max(this.version, this._othersCopy?.version ?? 0) + 1;
    this.version = version;
    this._othersCopy = undefined;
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
      if (version === this.version) storage.remove(this._owedKey);
    };
    this._uploadsUnderWay++;
    http
      .post(settings.URL_POST_SAVEEND, JSON.stringify(body), options)
      .then(uploaded, () => traceError('qj_common_serverdata::sendDataToServer->上传失败 ', version))
      .then(() => this._uploadsUnderWay--);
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

  /** For a device whose clock can't be trusted. Nothing without an answer. */
  async askForTime(): Promise<unknown> {
    return parseRecord(await this._getForGame(settings.URL_GET_VERSIONEND))?.server_time;
  }

  /** There lies, while an upload is owed, the last version that the device had in common with the server. */
  private get _owedKey(): string {
    return `${this._versionKey}_owed`;
  }

  /** An upload that nobody took has raised the device's version, too, and would hide what another phone has brought since. */
  private get _commonVersion(): number {
    return this.isUploadOwed ? Number(storage.get(this._owedKey)) : this._storedVersion;
  }

  private _storeVersion(): void {
    if (this._isDeviceBehind || this.version === this._storedVersion) return;
    if (storage.set(this._versionKey, String(this.version))) this._storedVersion = this.version;
  }

  private async _onAccount(): Promise<void> {
    const { config, event, tovik } = this._common;
    this._versionKey = `qjSdVer_${config.gameid}${tovik.openid}`;
    this._storedVersion = Number.parseInt(storage.get(this._versionKey), 10) || 0;
    this.version = this._storedVersion;
    if (!settings.OPEN_SERVERDATA) {
      clock.setTimeout(() => event.event(qj_common_def_event.EVT_SD_SERVERDATA_OK), 1);
      return;
    }
    const copy = await this._askForCopy();
    // Of a copy that cannot be opened too, or the server would drop the uploads that are to replace it.
    this._deliveredVersion = copy?.version;
    event.event(qj_common_def_event.EVT_SD_SERVERDATA_OK, copy?.record);
    tovik.reportEvent(
      report.REPORT_SERVERDATA_OK,
      copy?.record ? '1' : '0',
      String(clock.wallTime - this.startTime),
    );
  }

  /** The server's copy, when it may hold what the device's record lacks. */
  private async _askForCopy(): Promise<ServerCopy | undefined> {
    const host = this._common.platform;
    const askedSince = clock.now;
    let damagedInARow = 0;
    for (let round = 0; ; round++) {
      const outcome = await this._askForNewerCopy();
      const patienceMs = Math.max(askedSince, this._awaitedSince) + PATIENCE_MS - clock.now;
      if (outcome === 'failed') {
        damagedInARow = 0;
        if (patienceMs <= 0 && device.inForeground && this._canPlayWithoutCopy) {
          this._settleLater();
          return undefined;
        }
      } else if (outcome === 'none' || outcome.record || ++damagedInARow === TRIES_TO_OPEN_A_COPY) {
        this._isSettled = true;
        return outcome === 'none' ? undefined : outcome;
      }
      // One dialog is enough: they would pile up, and each offers to end the game.
      if (round === 0) host.showModal({ content: NETWORK_FAILURE, confirmCallback: () => host.exit() });
      if (!host.showsModals) host.showToast(NETWORK_FAILURE);
      // The last try is due when his patience ends.
      await clock.wait(patienceMs > 0 ? Math.min(patienceMs, RETRY_MS) : RETRY_MS);
    }
  }

  /** Until it is known that they overwrite nothing newer, there are no uploads. A newer copy comes at the next start. */
  private async _settleLater(): Promise<void> {
    const newer = await insist(
      () => this._askForNewerVersion().then(unlessFailed),
      () => true,
    );
    this._isSettled = newer === 'none' || this._isAsNewAs(newer!.version);
  }

  private _onHide(): void {
    const hiddenAt = clock.now;
    device.once('show', () => {
      this._awaitedSince += clock.now - hiddenAt;
      this._lookForOthers();
    });
  }

  /** He may have played on another phone. Until that is known, there are no uploads either. */
  private async _lookForOthers(): Promise<void> {
    // Also of a look that he has cut short: the phone may have slept since.
    this._lookUntil = clock.now + PATIENCE_MS;
    if (!this._isSettled) return;
    this._isSettled = false;
    this._isPostponed = false;
    const copy = await insist(
      () => this._askForNewerCopy().then(unlessFailed),
      () => clock.now < this._lookUntil,
    );
    if (copy && copy !== 'none') this._othersCopy = copy;
    this._isSettled = true;
    if (this._isPostponed) this._upload();
  }

  private _isAsNewAs(version: number): boolean {
    return this._hasRecord && this._storedVersion >= version;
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
    return Boolean(createTime) && !Number(lastLoginTime) && this._storedVersion === 0;
  }

  private async _askForNewerCopy(): Promise<Outcome> {
    const newer = await this._askForNewerVersion();
    if (typeof newer === 'string') return newer;
    const copy = await this._download(newer.version);
    // Mostly it is what he has uploaded himself when the app ended: nobody waits for that.
    return copy === 'failed' && this._isAsNewAs(newer.version) ? 'none' : copy;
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
    const local = this._hasRecord ? this._commonVersion : 0;
    const server = Number(reply.version ?? 0);
    // Who has uploaded, or has played on another phone, has a copy there: one answer isn't enough to deny it.
    const isExpected = this._storedVersion > 0 || !this._canPlayWithoutCopy;
    if (server === 0 && isExpected && mayDoubt) return this._askForNewerVersion(false);
    const isNewer = local === 0 ? server !== 0 : local < server;
    return isNewer ? { version: server || 0 } : 'none';
  }

  private async _download(version: number): Promise<Outcome> {
    const data = parseRecord(await this._getForGame(settings.URL_Get_GetEnd))?.data;
    if (!data) {
      traceError('qj_common_serverdata::download->没有收到存档');
      return 'failed';
    }
    const entry = unzipFromBase64(ARCHIVE_ENTRY, String(data));
    const record = entry.ok && parseRecord(entry.text);
    if (record) return { record, version };
    traceError('qj_common_serverdata::download->存档无法解析');
    return { version };
  }

  private _textToUpload(record: object | null | undefined): string | undefined {
    const method = 'qj_common_serverdata::sendDataToServer->';
    if (!settings.OPEN_SERVERDATA) {
      traceWarning(method, '远程存档未开启');
      return undefined;
    }
    // Whatever the game holds before it has stored the server's copy would overwrite that copy.
    if (!this._isSettled || this._deliveredVersion !== undefined) {
      traceWarning(method, '存档尚未就绪,不上传');
      this._isPostponed = true;
      return undefined;
    }
    const others = this._othersCopy?.record;
    if (others && this._isOutdoneBy(others)) {
      traceWarning(method, '另一设备的存档更新,不上传');
      return undefined;
    }
    const text = record ? toJson(record) : undefined;
    if (!text) traceError(method, '存档为空或无法转为Json');
    return text;
  }

  private async _getForGame(url: string, mayAskAgain = true): Promise<string> {
    const askedAt = clock.wallTime;
    const text = await this._get(url, `&dataKey=${this._common.config.gamePath}`, this._timeout);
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

function unlessFailed<Answer>(answer: Answer): Exclude<Answer, 'failed'> | undefined {
  return answer === 'failed' ? undefined : (answer as Exclude<Answer, 'failed'>);
}

/** The empty text stands for every kind of failure, since an empty body is one too. */
function bodyOf(request: Promise<string>): Promise<string> {
  return request.catch(() => '');
}
