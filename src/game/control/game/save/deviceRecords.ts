// The records on this device. That of the account which played last lies under the main key; the others wait
// under keys of their own.
import { parseJson, traceError } from '../../../../com/index.ts';
import { storage } from '../../../../engine/index.ts';
import { tovik } from '../../../../libs/other/tovik/index.ts';
import { DataDef } from '../../../def/DataDef.ts';
import { maskInText } from '../../../model/datavo/identityMask.ts';
import { isUsableRecord, type UsableRecord } from '../../../model/datavo/repair.ts';

const keyOfWaitingRecord = (openid: string) => `${DataDef.GAMEDATA}_${openid}`;

let playingKey: string = DataDef.GAMEDATA;

/** Where the record of the account that plays is stored. */
export const recordKey = () => playingKey;

/** A record without a stored owner belongs to whoever plays. */
export function isAnothersRecord(openid: string): boolean {
  const owner = storage.get(DataDef.GAMEDATA_OWNER);
  return owner !== '' && owner !== openid;
}

/**
 * Puts the account's own record under the main key. Cut off after any write, it has lost and mixed nothing.
 * Where the device refuses a step, the account plays on from the key under which its record waits.
 */
export function switchToRecordOf(openid: string): void {
  const owner = storage.get(DataDef.GAMEDATA_OWNER);
  tovik.addSecret(owner);
  const isOurs = isAnothersRecord(openid)
    ? move(DataDef.GAMEDATA, keyOfWaitingRecord(owner)) && storage.set(DataDef.GAMEDATA_OWNER, openid)
    : owner === openid || storage.set(DataDef.GAMEDATA_OWNER, openid) || hasMainRecord();
  const isForward = isOurs && (hasMainRecord() || move(keyOfWaitingRecord(openid), DataDef.GAMEDATA));
  playingKey = isForward ? DataDef.GAMEDATA : keyOfWaitingRecord(openid);
}

/** The account's record, wherever it lies. Nothing is moved. */
export function peekRecordOf(openid: string): UsableRecord | undefined {
  const main = isAnothersRecord(openid) ? '' : storage.get(DataDef.GAMEDATA);
  return parseUsableRecord(main || storage.get(keyOfWaitingRecord(openid)));
}

/** The record of the account that plays. A text that is none is set aside, where support can still look at it. */
export function readRecord(): UsableRecord | undefined {
  const text = storage.get(playingKey);
  const record = parseUsableRecord(text);
  if (record || !text) return record;
  traceError('GameMgr::readRecord->本地存档已损坏');
  storage.set(DataDef.GAMEDATA_BAD, maskInText(text));
  deleteRecord();
  return undefined;
}

export function deleteRecord(): void {
  storage.remove(playingKey);
}

function parseUsableRecord(text: string): UsableRecord | undefined {
  const value = parseJson(text);
  return isUsableRecord(value) ? value : undefined;
}

const hasMainRecord = () => storage.get(DataDef.GAMEDATA) !== '';

/** False when the record is still where it was. */
function move(from: string, to: string): boolean {
  const text = storage.get(from);
  if (!text) return true;
  if (storage.set(to, text)) {
    storage.remove(from);
    return true;
  }
  // A full device has no room for two copies, but has for one. One that takes nothing would keep neither.
  if (!storage.set(from, text)) return false;
  storage.remove(from);
  if (storage.set(to, text)) return true;
  storage.set(from, text);
  return false;
}
