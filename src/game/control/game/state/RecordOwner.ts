import { qj_common, qj_common_def_event, traceError } from '../../../../com/index.ts';
import { browser } from '../../../../engine/index.ts';
import { tovik } from '../../../../libs/other/tovik/index.ts';
import { type GameDataVO, newRecord } from '../../../model/datavo/GameDataVO.ts';
import { isUsableRecord, repairRecord } from '../../../model/datavo/repair.ts';
import { DataMgr, EDataType } from '../../DataMgr.ts';
import {
  bringForward,
  forgetRecord,
  isAnothersRecord,
  peekRecordOf,
  readRecord,
  recordKey,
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

/** Stands for all phones with an earlier release. */
const EARLIER = 'earlier';

/**
 * Loads, holds and stores the save record. `GameMgr.Inst` is the same object, with all else that it offers.
 *
 * An upload goes out with `SaveData(true)`, when the player leaves with new earnings, and anew at a start or leave if it has
 * failed. It waits until it is known what lies on the server, and never replaces a copy that is better (`lineage.ts`).
 */
export class RecordOwner {
  private static _inst: RecordOwner | undefined;

  static get Inst(): RecordOwner {
    RecordOwner._inst ??= new RecordOwner();
    return RecordOwner._inst;
  }

  /** Runs a step as soon as a new start costs the player nothing. */
  whenQuiet: (step: () => void) => void = step => step();

  /** The developer panel clears this after emptying the storage, so that it stays empty. */
  canSave = true;

  private readonly _remote = qj_common.serverdata;
  private _data?: GameDataVO;
  /** The account for which the storage was last put in order. */
  private _openid?: string;
  private _isNewUser = false;
  private _due?: { upload: boolean };
  /** Until it is known what lies on the server. One that has failed isn't repeated at each return. */
  private _isUploadWaiting = false;

  get data(): GameDataVO {
    return this.loadRecord();
  }

  /** The first call loads the record, or creates one, and so settles whether the player is new. */
  loadRecord(): GameDataVO {
    const { openid } = qj_common.tovik;
    if (openid && openid !== this._openid) this._turnTo(openid);
    return this._data ?? this._setNullData();
  }

  /** Neither the device nor the server had a record of his play. */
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
   * Has the record stored on the device and, when asked, on the server too. All that one tap, reply or frame changes
   * is stored once, at its end: a reward and the mark of its claim are kept together, or neither is.
   */
  SaveData(upload = false): void {
    if (this._due) this._due.upload ||= upload;
    else {
      this._due = { upload };
      void Promise.resolve().then(() => this.storeDue());
    }
  }

  /** For whoever cannot wait for the end of the step. */
  storeDue(): void {
    const due = this._due;
    this._due = undefined;
    if (!due || !this.canSave) return;
    // It has parted from a copy that has gone on, too. Stored, it is marked again: it may know later uploads by then.
    if (due.upload) markUpload(this.data);
    if (due.upload) this._passOverCopy();
    this._store(due.upload);
    if (!due.upload) return;
    const upload = { version: this._remote.nextVersion, time: this.data.saveTime };
    this._isUploadWaiting = !this._remote.isKnown;
    // Only noted as owed while it isn't known what lies there, or that is better.
    this._remote.sendDataToServer({ ...this.data, upload });
  }

  /** For a player who leaves, and may go on with another phone: most of what he earns is not uploaded by itself. */
  uploadEarnings(): void {
    if (hasEarned(this.data)) this.SaveData(true);
    this._uploadOwed();
    this.storeDue();
    // The next question may be due long after the app has ended.
    if (this._remote.isUploadOwed && !this._remote.isKnown) this._remote.look();
  }

  /** Whether the device's record may be weighed against the server's copy, or has to give way to any. */
  hasUsableRecordOf(openid: string): boolean {
    const stored = peekRecordOf(openid);
    return stored !== undefined && !stored.isProvisional;
  }

  /** The record to go on with. */
  chooseRecord(serverCopy: unknown): GameDataVO {
    return this._copyToTake(serverCopy) ?? this.data;
  }

  /** The run plays with the chosen record from here on, and device and server get it. */
  settleRecord(serverCopy: unknown): void {
    const copy = this._copyToTake(serverCopy);
    if (copy) {
      this._setServerData(copy);
      this._remote.passOverCopy({ isStored: true });
    } else {
      delete this.data.isProvisional;
      this.SaveData();
      this.storeDue();
    }
    tovik.addSecret(this.data.phoneNum);
    qj_common.event.on(qj_common_def_event.EVT_SD_SERVERDATA_OK, this, this._onKnown);
    this._uploadOwed();
    if (!this._remote.isKnown) return;
    // What earlier releases have uploaded until now has been weighed.
    this.data.lastUploads ??= { [EARLIER]: this.data.saveTime };
    this.data.uploaded ??= earningsOf(this.data);
  }

  /** It is known anew what lies on the server. */
  private _onKnown(): void {
    // Without its version, a start would not ask for the copy either.
    const isOutdone = () => this.canSave && this._remote.copyVersion && this._copyToTake(this._remote.copy);
    // He has played on with another phone: what he earned here from now on would give way to that.
    if (isOutdone()) this.whenQuiet(() => isOutdone() && browser.startAnew());
    else if (this._isUploadWaiting) this._uploadOwed();
  }

  /** The server's copy, if it is to go on in place of this record. */
  private _copyToTake(serverCopy: unknown): GameDataVO | undefined {
    const { version, copyVersion } = this._remote;
    const copy = readCopy(serverCopy);
    // One that the device never had in common with the server may be another account's.
    const givesWay = this.data.isProvisional || !version;
    return copy && (givesWay || outdoes(copy, this.data, version, copyVersion)) ? copy : undefined;
  }

  /** What had to wait, or has failed: at the next start or leave, or as soon as the wait is over. */
  private _uploadOwed(): void {
    const copy = readCopy(this._remote.copy);
    if (this._copyToTake(copy)) return;
    // Nobody has answered the last upload, but it is there.
    if (copy && hasNothingToAdd(this.data, copy)) this._remote.passOverCopy({ isStored: true });
    // The last one may have arrived, and the other phone has gone on from it: that wouldn't know another.
    else if (!this._remote.isKnown) this._isUploadWaiting ||= this._remote.isUploadOwed;
    else if (copy || this._remote.isUploadOwed) {
      this._passOverCopy();
      this.SaveData(true);
    }
  }

  /** This record goes on in place of the server's copy, unless that is better: then the next start takes it. */
  private _passOverCopy(): void {
    const copy = readCopy(this._remote.copy);
    if (this._copyToTake(copy)) return;
    if (copy) succeed(this.data, copy);
    this._remote.passOverCopy();
  }

  private _turnTo(openid: string): void {
    // The record may have been loaded before anybody knew who plays.
    if (isAnothersRecord(openid)) this._data = undefined;
    this._openid = openid;
    bringForward(openid);
  }

  private _setNullData(): GameDataVO {
    const stored = readRecord();
    // An earlier release has gone on with it: that lists its uploads there, and leaves the others as they were.
    if (stored?.uploads) for (const name of ['uploads', 'uploaded', 'lastUploads']) delete stored[name];
    this._isNewUser = !stored || stored.isProvisional === true;
    // Unmarked, a new record left by a run that ended while loading would pass for the player's progress.
    this._data = stored
      ? repairRecord(stored, gameTime())
      : { ...newRecord(gameTime()), isProvisional: true };
    this.SaveData();
    this.storeDue();
    return this._data;
  }

  private _setServerData(copy: GameDataVO): void {
    // It goes on in place of all that he has, also on his other phone.
    if (isGift(copy, this._remote.copyVersion)) {
      succeed(copy, this.data);
      this.SaveData(true);
    }
    this._data = copy;
    this._isNewUser = false;
    copy.uploaded = earningsOf(copy);
    // The older record must not stay behind under the newer one's version.
    if (!this._store()) forgetRecord();
  }

  private _store(forUpload = false): boolean {
    const { data } = this;
    data.saveTime = gameTime();
    if (forUpload) markUpload(data);
    const isStored = DataMgr.Inst.setDataByKey(recordKey(), data, EDataType.Any);
    this._remote.noteStore(isStored);
    return isStored;
  }
}

function readCopy(serverCopy: unknown): GameDataVO | undefined {
  if (!isUsableRecord(serverCopy)) {
    if (serverCopy) traceError('GameMgr::readCopy->服务器存档已损坏');
    return undefined;
  }
  delete serverCopy.uploads;
  const copy = repairRecord(serverCopy, gameTime());
  const { saveTime = 0 } = copy;
  // An earlier release has uploaded it, and left these as they were.
  if (copy.upload?.time !== saveTime) delete copy.upload;
  if (!Object.values(copy.lastUploads ?? {}).includes(saveTime))
    copy.lastUploads = { ...copy.lastUploads, [EARLIER]: saveTime };
  return copy;
}
