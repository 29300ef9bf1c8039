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
  readRecord,
  recordKey,
  switchToRecordOf,
} from '../save/deviceRecords.ts';
import { gameTime } from '../save/gameTime.ts';
import {
  earningsOf,
  hasEarned,
  hasNothingToAdd,
  isGift,
  markUpload,
  outdoes,
  succeed,
} from '../save/lineage.ts';

/** Stands in `lastUploads` for all phones with an earlier release. */
const EARLIER_RELEASES = 'earlier';

/**
 * Loads, holds and stores the save record. `GameMgr.Inst` is the same object, extended by the rest of the game's state.
 *
 * The record is uploaded by `SaveData(true)`, and when the player leaves with new earnings. A failed upload is repeated when
 * the player leaves or starts the game again. Uploads wait until the server's copy is known, and never replace a copy that is
 * better (`lineage.ts`).
 */
export class RecordOwner {
  private static _inst: RecordOwner | undefined;

  static get Inst(): RecordOwner {
    RecordOwner._inst ??= new RecordOwner();
    return RecordOwner._inst;
  }

  /** Runs a step as soon as a restart of the game doesn't disturb the player. */
  whenQuiet: (step: () => void) => void = step => step();

  /** The developer panel clears this after emptying the storage, so that it stays empty. */
  canSave = true;

  private readonly _remote = qj_common.serverdata;
  private _data?: GameDataVO;
  /** The account for which the storage was last put in order. */
  private _openid?: string;
  private _isNewUser = false;
  private _due?: { upload: boolean };

  get data(): GameDataVO {
    return this.loadRecord();
  }

  /** Returns the record. The first call loads or creates it, and so settles whether the player is new. */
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
   * Stores the record on the phone and, if asked, on the server. All changes of one tap, reply or frame are stored together
   * at its end. So a reward is never stored without the mark that it was claimed.
   */
  SaveData(upload = false): void {
    if (this._due) this._due.upload ||= upload;
    else {
      this._due = { upload };
      void Promise.resolve().then(() => this.storeDue());
    }
  }

  /** Stores at once what `SaveData` would store at the end of the step. */
  storeDue(): void {
    const due = this._due;
    this._due = undefined;
    if (!due || !this.canSave) return;
    if (due.upload) {
      // Mark the record before comparing it: the new progress may outdo a copy that was better until now.
      markUpload(this.data);
      this._passOverCopy();
    }
    // For an upload, this marks the record again: it may have taken over later marks from the copy.
    this._store(due.upload);
    if (!due.upload) return;
    const upload = { version: this._remote.nextVersion, time: this.data.saveTime };
    this._remote.sendDataToServer({ ...this.data, upload });
  }

  /** Uploads new earnings when the player leaves, because they may continue on another phone. */
  uploadEarnings(): void {
    if (hasEarned(this.data)) this.SaveData(true);
    this._uploadOwed();
    this.storeDue();
    if (this._remote.isKnown || this._remote.owedUpload === 'none') return;
    // Ask for the copy now, and upload then. The next timer may be due long after the app has ended.
    this._remote.owedUpload = 'waiting';
    this._remote.askForCopy();
  }

  /** Whether the phone has a record to compare with the server's copy. Without one, any copy is taken. */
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
      this.storeDue();
    }
    tovik.addSecret(this.data.phoneNum);
    qj_common.event.on(qj_common_def_event.EVT_SD_SERVERDATA_OK, this, this._onKnown);
    this._uploadOwed();
    if (!this._remote.isKnown) return;
    // Records of earlier releases lack these marks. Set them only now, after the comparison with the copy.
    this.data.lastUploads ??= { [EARLIER_RELEASES]: this.data.saveTime };
    this.data.uploaded ??= earningsOf(this.data);
  }

  /** Runs when the server's copy has become known during play. */
  private _onKnown(): void {
    // Wait for the copy's version. Without it, the restarted game would take a copy from support twice, and lose new earnings.
    const isOutdone = () => this.canSave && this._remote.copyVersion && this._copyToTake(this._remote.copy);
    // Store the copy before the restart, so that the restarted game needs no answer from the server.
    const restart = () => browser.startAnew(() => this._takeBetterCopy());
    if (isOutdone()) this.whenQuiet(() => isOutdone() && restart());
    // Don't repeat a failed upload at each return.
    else if (this._remote.owedUpload === 'waiting') this._uploadOwed();
  }

  /** Returns the server's copy if it is to replace this record. */
  private _copyToTake(serverCopy: unknown): GameDataVO | undefined {
    const { version, copyVersion } = this._remote;
    const copy = readCopy(serverCopy);
    // Without a version in common with the server, the record may belong to another account.
    const givesWay = this.data.isProvisional || !version;
    return copy && (givesWay || outdoes(copy, this.data, version, copyVersion)) ? copy : undefined;
  }

  /** Uploads what had to wait or has failed, and what the server's copy lacks. */
  private _uploadOwed(): void {
    const copy = readCopy(this._remote.copy);
    // The last upload may have arrived, and another phone may have continued from it. So wait until the copy is known.
    if (!this._remote.isKnown || this._copyToTake(copy)) return;
    // The last upload got no answer, but it has arrived.
    if (copy && hasNothingToAdd(this.data, copy)) this._remote.markCopyCompared({ isStored: true });
    else if (copy || this._remote.owedUpload !== 'none') {
      this._passOverCopy();
      this.SaveData(true);
    }
  }

  /** Lets the next upload replace the server's copy, unless the copy is better. */
  private _passOverCopy(): void {
    const copy = readCopy(this._remote.copy);
    if (this._copyToTake(copy)) return;
    if (copy) succeed(this.data, copy);
    this._remote.markCopyCompared();
  }

  private _turnTo(openid: string): void {
    // The record may have been loaded before the account was known.
    if (isAnothersRecord(openid)) this._data = undefined;
    this._openid = openid;
    switchToRecordOf(openid);
  }

  private _setNullData(): GameDataVO {
    const stored = readRecord();
    this._isNewUser = !stored || stored.isProvisional === true;
    // Mark a new record as provisional. If this run ends while loading, the next must not take it for the player's progress.
    this._data = stored
      ? repairRecord(stored, gameTime())
      : { ...newRecord(gameTime()), isProvisional: true };
    this.SaveData();
    this.storeDue();
    return this._data;
  }

  /** Replaces the record with the server's copy, if that is better. Returns whether it was. */
  private _takeBetterCopy(serverCopy: unknown = this._remote.copy): boolean {
    const copy = this._copyToTake(serverCopy);
    if (!copy) return false;
    // Let a copy from support replace the records of the player's other phones, too. But leave out the mark of a failed upload:
    // they don't know it, and the phones' records would diverge.
    const isShared = this._remote.owedUpload === 'none';
    if (isShared && isGift(copy, this._remote.copyVersion)) succeed(copy, this.data);
    this._data = copy;
    this._isNewUser = false;
    copy.uploaded = earningsOf(copy);
    // The older record must not stay behind under the newer one's version.
    if (!this._store()) deleteRecord();
    this._remote.markCopyCompared({ isStored: true });
    return true;
  }

  private _store(forUpload = false): boolean {
    const { data } = this;
    data.saveTime = gameTime();
    if (forUpload) markUpload(data);
    const isStored = DataMgr.Inst.setDataByKey(recordKey(), data, EDataType.Any);
    this._remote.noteStoreResult(isStored);
    return isStored;
  }
}

/** Returns the server's copy as a whole record, or nothing if it is damaged. */
function readCopy(serverCopy: unknown): GameDataVO | undefined {
  if (!isUsableRecord(serverCopy)) {
    if (serverCopy) traceError('GameMgr::readCopy->服务器存档已损坏');
    return undefined;
  }
  const copy = repairRecord(serverCopy, gameTime());
  const { saveTime = 0 } = copy;
  // An earlier release uploads the marks that it has found, without updating them.
  if (copy.upload?.time !== saveTime) delete copy.upload;
  if (!Object.values(copy.lastUploads ?? {}).includes(saveTime))
    copy.lastUploads = { ...copy.lastUploads, [EARLIER_RELEASES]: saveTime };
  return copy;
}
