// The records on this device. That of the account which played last lies under the main key; the others wait
// under keys of their own.
import { parseJson, traceError } from '../../../../com/index.ts';
import { storage } from '../../../../engine/index.ts';
import { DataDef } from '../../../def/DataDef.ts';
import { maskInText } from '../../../model/datavo/identityMask.ts';
import { isUsableRecord, type UsableRecord } from '../../../model/datavo/repair.ts';

const waitingKey = (openid: string) => `${DataDef.GAMEDATA}_${openid}`;

/** A record without a stored owner belongs to whoever plays. */
export function isAnothersRecord(openid: string): boolean {
  const owner = storage.get(DataDef.GAMEDATA_OWNER);
  return owner !== '' && owner !== openid;
}

/** Puts the account's own record under the main key. Cut off after any write, it has lost and mixed nothing. */
export function bringForward(openid: string): void {
  if (isAnothersRecord(openid)) move(DataDef.GAMEDATA, waitingKey(storage.get(DataDef.GAMEDATA_OWNER)));
  storage.set(DataDef.GAMEDATA_OWNER, openid);
  if (!storage.get(DataDef.GAMEDATA)) move(waitingKey(openid), DataDef.GAMEDATA);
}

/** The account's record, wherever it lies. Nothing is moved. */
export function peekRecordOf(openid: string): UsableRecord | undefined {
  const main = isAnothersRecord(openid) ? '' : storage.get(DataDef.GAMEDATA);
  return usableIn(main || storage.get(waitingKey(openid)));
}

/** The record under the main key. A text that is none is set aside, where support can still look at it. */
export function readRecord(): UsableRecord | undefined {
  const text = storage.get(DataDef.GAMEDATA);
  const record = usableIn(text);
  if (record || !text) return record;
  traceError('GameMgr::readRecord->本地存档已损坏');
  storage.set(DataDef.GAMEDATA_BAD, maskInText(text));
  forgetRecord();
  return undefined;
}

export function forgetRecord(): void {
  storage.remove(DataDef.GAMEDATA);
}

function usableIn(text: string): UsableRecord | undefined {
  const value = parseJson(text);
  return isUsableRecord(value) ? value : undefined;
}

function move(from: string, to: string): void {
  const text = storage.get(from);
  if (!text) return;
  const isCopied = storage.set(to, text);
  storage.remove(from);
  // A full device has no room for two copies, but has for one.
  if (!isCopied) storage.set(to, text);
}
