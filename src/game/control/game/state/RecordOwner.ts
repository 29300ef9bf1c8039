import { qj_common, traceError } from '../../../../com/index.ts';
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
import { yuanEarned } from '../save/money.ts';

const MOST_UPLOADS = 50;

/** Loads, holds and stores the save record. `GameMgr.Inst` is the same object, with all else that it offers. */
export class RecordOwner {
  private static _inst: RecordOwner | undefined;

  static get Inst(): RecordOwner {
    RecordOwner._inst ??= new RecordOwner();
    return RecordOwner._inst;
  }

  /** The developer panel clears this after emptying the storage, so that it stays empty. */
  canSave = true;

  private _data?: GameDataVO;
  /** The account for which the storage was last put in order. */
  private _openid?: string;
  private _isNewUser = false;
  private _due?: { upload: boolean };
  /** In the server's copy, as far as this device knows. */
  private _uploaded?: ReturnType<typeof earningsOf>;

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
      Promise.resolve().then(() => this.storeDue());
    }
  }

  /** For whoever cannot wait for the end of the step. */
  storeDue(): void {
    const due = this._due;
    this._due = undefined;
    if (!due || !this.canSave) return;
    this._store(due.upload);
    if (!due.upload) return;
    this._uploaded = earningsOf(this.data);
    qj_common.serverdata.sendDataToServer(this.data);
  }

  /** For a player who leaves, and may go on with another phone: most of what he earns is not uploaded by itself. */
  uploadEarnings(): void {
    const hasEarned = JSON.stringify(earningsOf(this.data)) !== JSON.stringify(this._uploaded);
    if (!hasEarned && !qj_common.serverdata.hasUploadFailed) return;
    this.SaveData(true);
    this.storeDue();
  }

  /** Whether the device's record may be weighed against the server's copy, or has to give way to any. */
  hasUsableRecordOf(openid: string): boolean {
    const stored = peekRecordOf(openid);
    return stored !== undefined && !stored.isProvisional;
  }

  /** Whether a copy that another phone has uploaded holds more than the record of this run. */
  isOutdoneBy(serverCopy: unknown): boolean {
    const copy = readCopy(serverCopy);
    return copy !== undefined && !isEarlier(copy, this.data) && holdsMore(copy, this.data);
  }

  /**
   * The server's copy, unless the player is as far here. That it is newer tells only that it was uploaded later: not all that he
   * does is uploaded, and the save service may have been away.
   */
  chooseRecord(serverCopy: unknown): GameDataVO {
    const copy = readCopy(serverCopy);
    return copy && this._givesWayTo(copy) ? copy : this.data;
  }

  /** The run plays with the chosen record from here on, and device and server get it. */
  settleRecord(serverCopy: unknown): void {
    const { data } = this;
    delete data.isProvisional;
    const copy = readCopy(serverCopy);
    if (copy && this._givesWayTo(copy)) this._setServerData(copy);
    else {
      if (serverCopy && !copy) traceError('GameMgr::settleRecord->服务器存档已损坏');
      this.SaveData();
      this.storeDue();
    }
    // Another phone would take an upload that brings nothing new for one that outdoes its own record.
    const isUploadDue = copy ? lacks(copy, this.data) : qj_common.serverdata.isUploadOwed;
    this._uploaded = earningsOf(copy ?? this.data);
    tovik.addSecret(this.data.phoneNum);
    qj_common.serverdata.confirmRecordStored();
    if (isUploadDue) this.SaveData(true);
  }

  private _givesWayTo(copy: GameDataVO): boolean {
    const { data } = this;
    const { hasVersion, isCopyNewer, isUploadOwed } = qj_common.serverdata;
    // One that the device never had in common with the server may be another account's.
    if (this._isNewUser || !hasVersion) return true;
    if (isEarlier(copy, data)) return false;
    // Where both phones have earned, the versions tell only which has uploaded more often.
    const isAhead = isUploadOwed && !hasHeard(copy, data) ? holdsMore : isFurther;
    return isAhead(copy, data) || (isCopyNewer && !isAhead(data, copy));
  }

  private _turnTo(openid: string): void {
    // The record may have been loaded before anybody knew who plays.
    if (isAnothersRecord(openid)) this._data = undefined;
    this._openid = openid;
    bringForward(openid);
  }

  private _setNullData(): GameDataVO {
    const stored = readRecord();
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
    this._data = copy;
    this._isNewUser = false;
    // The older record must not stay behind under the newer one's version.
    if (!this._store()) forgetRecord();
  }

  private _store(forUpload = false): boolean {
    const { data } = this;
    data.saveTime = gameTime();
    if (forUpload) data.uploads = [...(data.uploads ?? []).slice(-MOST_UPLOADS), data.saveTime];
    // Coins that he loses, as to a plunder while he only looks in, are nothing to upload. What he earns after that is.
    if (this._uploaded) this._uploaded.coins = Math.min(this._uploaded.coins, data.currency.Coin);
    const isStored = DataMgr.Inst.setDataByKey(recordKey(), data, EDataType.Any);
    qj_common.serverdata.noteStore(isStored);
    return isStored;
  }
}

function readCopy(serverCopy: unknown): GameDataVO | undefined {
  return isUsableRecord(serverCopy) ? repairRecord(serverCopy, gameTime()) : undefined;
}

/** Who gains anything gains some of this in the same minutes. Nearly all else changes by itself. */
function earningsOf({ currency, owed, wifes }: GameDataVO) {
  return {
    coins: currency.Coin,
    yuan: currency.RedBag,
    /** Still to be credited. */
    rewards: owed.length,
    companions: wifes.length,
  };
}

/** The copy is what this record once was. */
const isEarlier = (copy: GameDataVO, { uploads }: GameDataVO) => uploads?.includes(copy.saveTime) ?? false;

/** The copy has grown out of this record's last upload: that has arrived, though no answer came. */
const hasHeard = (copy: GameDataVO, { uploads = [] }: GameDataVO) =>
  uploads.length > 0 && (copy.uploads?.includes(uploads.at(-1)!) ?? false);

/** By level, then by money. But at the same level, one that lacks a withdrawal would only bring that money back. */
function isFurther(record: GameDataVO, other: GameDataVO): boolean {
  if (record.level !== other.level) return record.level > other.level;
  return yuanEarned(record) > yuanEarned(other) && record.currency.RedBaged >= other.currency.RedBaged;
}

/** By all that an upload is made for, where neither is further. */
function holdsMore(record: GameDataVO, other: GameDataVO): boolean {
  if (isFurther(record, other)) return true;
  if (isFurther(other, record)) return false;
  const lead =
    record.wifes.length - other.wifes.length ||
    // Each period's collection starts anew.
    (record.activeRankKey === other.activeRankKey && partsFound(record) - partsFound(other)) ||
    record.currency.Coin - other.currency.Coin;
  return lead > 0 && record.currency.RedBaged >= other.currency.RedBaged;
}

/** Whether the server's copy lacks anything of a record that uploads are made for. */
function lacks(copy: GameDataVO, record: GameDataVO): boolean {
  return (
    isFurther(record, copy) ||
    record.currency.RedBaged > copy.currency.RedBaged ||
    partsFound(record) > partsFound(copy)
  );
}

function partsFound({ fiveBlessCar, fiveBlessCarPart }: GameDataVO): number {
  const parts = Object.values(fiveBlessCarPart);
  return parts.reduce((sum, count) => sum + count, parts.length * fiveBlessCar);
}
