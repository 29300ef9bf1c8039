// The save records on this device, one for each account. The record of the account that has played last is stored under the
// main key. Each other account has its own key.
import { parseJson, traceError } from '../../../../com/index.ts';
import { storage } from '../../../../engine/index.ts';
import { tovik } from '../../../../libs/other/tovik/index.ts';
import { DataDef } from '../../../def/DataDef.ts';
import { maskRecordText } from '../../../model/datavo/identityMask.ts';
import { isUsableRecord, type UsableRecord } from '../../../model/datavo/repair.ts';

const keyOfWaitingRecord = (openid: string) => `${DataDef.GAMEDATA}_${openid}`;

let playingKey: string = DataDef.GAMEDATA;

/** Returns the storage key for the record of the current account. */
export const recordKey = () => playingKey;

/**
 * Whether the record under the main key belongs to another account. If no owner is stored, it belongs to the current account.
 */
export function isAnothersRecord(openid: string): boolean {
  const owner = storage.get(DataDef.GAMEDATA_OWNER);
  return owner !== '' && owner !== openid;
}

/** Moves this account's record to the main key. If another account's record is stored there, moves that one away first. */
export function switchToRecordOf(openid: string): void {
  const owner = storage.get(DataDef.GAMEDATA_OWNER);
  tovik.addSecret(owner);
  // Keep the order of these steps. Then no record is lost or mixed up if the app ends between two of them.
  const isOurs = isAnothersRecord(openid)
    ? move(DataDef.GAMEDATA, keyOfWaitingRecord(owner)) && storage.set(DataDef.GAMEDATA_OWNER, openid)
    : owner === openid || storage.set(DataDef.GAMEDATA_OWNER, openid) || hasMainRecord();
  const isForward = isOurs && (hasMainRecord() || move(keyOfWaitingRecord(openid), DataDef.GAMEDATA));
  // If the device can't write, the record stays under the account's own key.
  playingKey = isForward ? DataDef.GAMEDATA : keyOfWaitingRecord(openid);
}

/** Reads an account's record, no matter under which key it is stored. Changes nothing on the device. */
export function peekRecordOf(openid: string): UsableRecord | undefined {
  const main = isAnothersRecord(openid) ? '' : storage.get(DataDef.GAMEDATA);
  return parseUsableRecord(main || storage.get(keyOfWaitingRecord(openid)));
}

/**
 * Reads the record of the current account. If its text is damaged, returns undefined and keeps a copy of the text for the
 * support team.
 */
export function readRecordOrSetAside(): UsableRecord | undefined {
  const text = storage.get(playingKey);
  const record = parseUsableRecord(text);
  if (record || !text) return record;
  traceError('GameMgr::readRecord->本地存档已损坏');
  storage.set(DataDef.GAMEDATA_BAD, maskRecordText(text));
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

/** Also returns true if there is no record to move. */
function move(from: string, to: string): boolean {
  const text = storage.get(from);
  if (!text) return true;
  if (storage.set(to, text)) {
    storage.remove(from);
    return true;
  }
  // Test whether the device can write at all, by storing the old copy once more.
  if (!storage.set(from, text)) return false;
  // The storage might be too full for two copies, so delete the old one first.
  storage.remove(from);
  if (storage.set(to, text)) return true;
  storage.set(from, text);
  return false;
}
