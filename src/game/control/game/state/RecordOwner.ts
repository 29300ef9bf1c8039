import { qj_common, qj_common_def_event, traceError } from '../../../../com/index.ts';
import { browser } from '../../../../engine/index.ts';
import { tovik } from '../../../../libs/other/tovik/index.ts';
import { type GameDataVO, newRecord } from '../../../model/datavo/GameDataVO.ts';
import { isUsableRecord, repairRecord } from '../../../model/datavo/repair.ts';
import { DataMgr, EDataType } from '../../DataMgr.ts';
import {
  deleteRecord,
  isAnothersRecord,
  peekRecordOf,
  readRecordOrSetAside,
  recordKey,
  switchToRecordOf,
} from '../save/deviceRecords.ts';
import { gameTime } from '../save/gameTime.ts';
import {
  earningsOf,
  hasNothingToAdd,
  haveEarningsChangedSinceUpload,
  isFromCustomerSupport,
  markUpload,
  shouldReplaceRecord,
  succeed,
} from '../save/lineage.ts';

/**
 * Earlier releases of the game upload records without updating `lastUploads`. This release adds their uploads under this key.
 */
const EARLIER_RELEASES_KEY = 'earlier';

/**
 * Loads, holds and stores the save record. Uploads wait until the server's copy is known, and don't replace a better copy (see
 * `lineage.ts`).
 */
export class RecordOwner {
  private static _inst: RecordOwner | undefined;

  static get Inst(): RecordOwner {
    RecordOwner._inst ??= new RecordOwner();
    return RecordOwner._inst;
  }

  /**
   * Runs the given function immediately. `allowRestartOnlyInQuiet` replaces this default with a function that first waits until
   * a restart of the game doesn't disturb the player.
   */
  whenQuiet: (step: () => void) => void = step => step();

  /** False if this page must not write to the storage any more, for example because the game was opened in a newer tab. */
  canSave = true;

  private readonly _remote = qj_common.serverdata;
  private _data?: GameDataVO;
  /** The account for which `switchToRecordOf` was last called. */
  private _openid?: string;
  private _isNewUser = false;
  private _due?: { upload: boolean };

  get data(): GameDataVO {
    return this.loadRecord();
  }

  /** Returns the record. The first call loads or creates it, and sets `isNewUser`. */
  loadRecord(): GameDataVO {
    const { openid } = qj_common.tovik;
    if (openid && openid !== this._openid) this._turnTo(openid);
    return this._data ?? this._setNullData();
  }

  /** Whether neither the phone nor the server had a record of this player. */
  get isNewUser(): boolean {
    return this._isNewUser;
  }

  get level(): number {
    return this.data.level;
  }

  get maxlevel(): number {
    return this.data.maxlevel;
  }

  /**
   * Stores the record on the phone, and with `upload` also on the server. Waits until the current tap, reply or frame is
   * handled, so that all its changes are stored together.
   */
  SaveData(upload = false): void {
    if (this._due) this._due.upload ||= upload;
    else {
      this._due = { upload };
      void Promise.resolve().then(() => this.flushPendingSave());
    }
  }

  /** Stores the record immediately if a call of `SaveData` is still waiting to do so. */
  flushPendingSave(): void {
    const due = this._due;
    this._due = undefined;
    if (!due || !this.canSave) return;
    if (due.upload) {
      // Mark the upload first. This tells `_allowReplacingCopy` that the record has progress that the server's copy lacks.
      markUpload(this.data);
      this._allowReplacingCopy();
    }
    // `_store` marks the upload a second time. This makes it the latest one in `lastUploads`, even if `_allowReplacingCopy` has
    // just added uploads by other phones.
    this._store(due.upload);
    if (!due.upload) return;
    const upload = { version: this._remote.nextVersion, time: this.data.saveTime };
    this._remote.sendDataToServer({ ...this.data, upload });
  }

  /** Uploads new earnings when the player leaves the game, because the player may continue on another phone. */
  uploadEarnings(): void {
    if (haveEarningsChangedSinceUpload(this.data)) this.SaveData(true);
    this._uploadOwed();
    this.flushPendingSave();
    if (this._remote.isKnown || this._remote.owedUpload === 'none') return;
    // The server's copy isn't known yet. Request it now, and upload after the reply.
    this._remote.owedUpload = 'waiting';
    this._remote.askForCopy();
  }

  /** Whether the phone has a record to compare with the server's copy. If it has none, the game takes any copy. */
  hasUsableRecordOf(openid: string): boolean {
    const stored = peekRecordOf(openid);
    return stored !== undefined && !stored.isProvisional;
  }

  /** Returns the record that `settleRecord` will choose. */
  chooseRecord(serverCopy: unknown): GameDataVO {
    return this._copyToTake(serverCopy) ?? this.data;
  }

  /** Chooses between the server's copy and the phone's record for this run, and brings phone and server up to date. */
  settleRecord(serverCopy: unknown): void {
    if (!this._takeBetterCopy(serverCopy)) {
      delete this.data.isProvisional;
      this.SaveData();
      this.flushPendingSave();
    }
    tovik.addSecret(this.data.phoneNum);
    qj_common.event.on(qj_common_def_event.EVT_SD_SERVERDATA_OK, this, this._restartForBetterCopy);
    this._uploadOwed();
    if (!this._remote.isKnown) return;
    // Records of earlier releases lack these two fields. Add them only now, because the comparison with the server's copy
    // (above) treats records without them differently.
    this.data.lastUploads ??= { [EARLIER_RELEASES_KEY]: this.data.saveTime };
    this.data.uploaded ??= earningsOf(this.data);
  }

  /** Runs when the server's copy arrives while the game is already running. */
  private _restartForBetterCopy(): void {
    // Restart only if the copy's version number is known. The restarted game needs this number to recognize that it already has
    // the copy.
    const isOutdone = () => this.canSave && this._remote.copyVersion && this._copyToTake(this._remote.copy);
    // Store the copy before the restart, so that the restarted game needs no answer from the server.
    const restart = () => browser.startAnew(() => this._takeBetterCopy());
    if (isOutdone()) this.whenQuiet(() => isOutdone() && restart());
    // Make an upload that had to wait for the server's copy. A failed upload isn't repeated here, but when the player leaves
    // the game.
    else if (this._remote.owedUpload === 'waiting') this._uploadOwed();
  }

  /** Returns the server's copy if it is to replace this record. */
  private _copyToTake(serverCopy: unknown): GameDataVO | undefined {
    const { version, copyVersion } = this._remote;
    const copy = readCopy(serverCopy);
    // Without a `version`, the phone's record was never synchronized with the server. Nothing then proves that the record
    // belongs to this account, so take the server's copy.
    const givesWay = this.data.isProvisional || !version;
    return copy && (givesWay || shouldReplaceRecord(copy, this.data, version, copyVersion))
      ? copy
      : undefined;
  }

  /** Uploads the record if an earlier upload had to wait or has failed, or if the server's copy is out of date. */
  private _uploadOwed(): void {
    const copy = readCopy(this._remote.copy);
    // Another phone may have uploaded new progress. Don't overwrite it: wait until the server's copy is known, and keep the
    // copy if it is better.
    if (!this._remote.isKnown || this._copyToTake(copy)) return;
    // If the copy already has all progress of the record, the last upload has arrived, and only its reply was lost.
    if (copy && hasNothingToAdd(this.data, copy)) this._remote.markCopyCompared({ needsNoUpload: true });
    else if (copy || this._remote.owedUpload !== 'none') {
      this._allowReplacingCopy();
      this.SaveData(true);
    }
  }

  /** Lets the next upload replace the server's copy. Does nothing if the player should continue with the copy instead. */
  private _allowReplacingCopy(): void {
    const copy = readCopy(this._remote.copy);
    if (this._copyToTake(copy)) return;
    if (copy) succeed(this.data, copy);
    this._remote.markCopyCompared();
  }

  private _turnTo(openid: string): void {
    // The record may have been loaded before the account was known. If it belongs to another account, drop it.
    if (isAnothersRecord(openid)) this._data = undefined;
    this._openid = openid;
    switchToRecordOf(openid);
  }

  private _setNullData(): GameDataVO {
    const stored = readRecordOrSetAside();
    this._isNewUser = !stored || stored.isProvisional === true;
    // Mark a new record as provisional. If the game is closed while it loads, the next start must not take this record for the
    // player's progress.
    this._data = stored
      ? repairRecord(stored, gameTime())
      : { ...newRecord(gameTime()), isProvisional: true };
    this.SaveData();
    this.flushPendingSave();
    return this._data;
  }

  /** Replaces the record with the server's copy if `_copyToTake` prefers the copy. Returns whether it has done so. */
  private _takeBetterCopy(serverCopy: unknown = this._remote.copy): boolean {
    const copy = this._copyToTake(serverCopy);
    if (!copy) return false;
    // The player's other phones recognize a newer record by its `lastUploads`. So add this phone's uploads to the copy from
    // customer support, because the other phones may already have them.
    const isShared = this._remote.owedUpload === 'none';
    if (isShared && isFromCustomerSupport(copy, this._remote.copyVersion)) succeed(copy, this.data);
    this._data = copy;
    this._isNewUser = false;
    copy.uploaded = earningsOf(copy);
    // Customer support may have changed level and balance. So the next login reports both to the backend.
    if (!copy.openDraws.some(({ kind }) => kind === 'balance'))
      copy.openDraws.push({ kind: 'balance', id: 0, yuan: 0 });
    // If the phone can't store the copy, delete the old record. The next start then loads the copy from the server, and doesn't
    // continue with the old record.
    if (!this._store()) deleteRecord();
    this._remote.markCopyCompared({ needsNoUpload: true });
    return true;
  }

  private _store(forUpload = false): boolean {
    const { data } = this;
    data.saveTime = gameTime();
    if (forUpload) markUpload(data);
    const isStored = DataMgr.Inst.setDataByKey(recordKey(), data, EDataType.Any);
    this._remote.storeVersionIfRecordStored(isStored);
    return isStored;
  }
}

/** Fills in what the server's copy lacks, and returns it. Returns undefined if the copy is damaged. */
function readCopy(serverCopy: unknown): GameDataVO | undefined {
  if (!isUsableRecord(serverCopy)) {
    if (serverCopy) traceError('GameMgr::readCopy->服务器存档已损坏');
    return undefined;
  }
  const copy = repairRecord(serverCopy, gameTime());
  const { saveTime = 0 } = copy;
  // Earlier releases of the game don't update `upload` and `lastUploads` when they upload a record. If these fields don't match
  // the record's `saveTime`, correct them.
  if (copy.upload?.time !== saveTime) delete copy.upload;
  if (!Object.values(copy.lastUploads ?? {}).includes(saveTime))
    copy.lastUploads = { ...copy.lastUploads, [EARLIER_RELEASES_KEY]: saveTime };
  return copy;
}
