// Decides whether the player continues with the save record on the phone or with the server's copy. If one of the two is a
// later state of the other, the later one wins. Otherwise, the one with more progress wins.
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import { yuanEarned } from './money.ts';

const MAX_UPLOAD_MARKS = 20;

/**
 * Whether the server's copy replaces the phone's record. `version` is the highest version number among the copies that this
 * phone has uploaded or taken over.
 */
export function shouldReplaceRecord(
  copy: GameDataVO,
  own: GameDataVO,
  version: number,
  copyVersion = 0,
): boolean {
  const isFromElsewhere = copyVersion > version;
  if (isFromCustomerSupport(copy, copyVersion)) return true;
  // The phone's record already has all progress of the copy, so keep it. Exception: customer support has restored a copy from
  // an earlier release of the game. Such a copy has a newer version, but no `upload`.
  if (containsLastUploadOf(own, copy)) return isFromElsewhere && !copy.upload;
  if (hasNothingToAdd(own, copy)) return true;
  // Level and earned money never fall, so the record with more of them has more progress.
  const lead = copy.level - own.level || yuanEarned(copy) - yuanEarned(own);
  if (lead) return lead > 0;
  // A later state of the phone's record can have fewer coins, because the player has spent some. So compare the coins only if
  // the copy isn't such a later state.
  return containsLastUploadOf(copy, own) ? isFromElsewhere : copy.currency.Coin > own.currency.Coin;
}

/** Whether customer support has put this copy on the server. Such a copy has a higher version number than its `upload` says. */
export function isFromCustomerSupport({ upload }: GameDataVO, copyVersion = 0): boolean {
  return upload !== undefined && upload.version < copyVersion;
}

/**
 * Whether the copy already has all progress of the phone's record: the copy continues the record's last upload, and the player
 * has earned nothing on the phone since.
 */
export function hasNothingToAdd(own: GameDataVO, copy: GameDataVO): boolean {
  return containsLastUploadOf(copy, own) && !haveEarningsChangedSinceUpload(own);
}

/** Whether the first record has all progress that the second record had at its last upload. */
function containsLastUploadOf(
  { lastUploads: mine = {} }: GameDataVO,
  { lastUploads: others }: GameDataVO,
): boolean {
  const [last] = latestFirst(others);
  return !last || mine[last[0]] >= last[1];
}

function latestFirst(uploads: GameDataVO['lastUploads'] = {}): [start: string, time: number][] {
  return Object.entries(uploads).sort(([, a], [, b]) => b - a);
}

/** Marks the record as the successor of the other one, by adding the other one's `lastUploads` to its own. */
export function succeed(record: GameDataVO, { lastUploads }: GameDataVO): void {
  const uploads = { ...lastUploads, ...record.lastUploads };
  for (const [start, time] of latestFirst(lastUploads)) uploads[start] = Math.max(time, uploads[start]);
  record.lastUploads = uploads;
}

/**
 * A random id for this start of the game. An id from the phone's storage wouldn't be unique, because the storage can be copied
 * to a new phone.
 */
const thisStart = Math.random().toString(36).slice(2, 10);

/** Saves the time of this upload in the record's `lastUploads`, under the id of this start of the game. */
export function markUpload(record: GameDataVO): void {
  const [[, last] = ['', 0]] = latestFirst(record.lastUploads);
  // Make this upload's time later than all earlier ones, even if the clock was set back.
  record.saveTime = Math.max(record.saveTime, last + 1);
  const uploads = latestFirst({ ...record.lastUploads, [thisStart]: record.saveTime });
  record.lastUploads = Object.fromEntries(uploads.slice(0, MAX_UPLOAD_MARKS));
  record.uploaded = earningsOf(record);
}

/** Returns the fields that show whether the player has earned anything. */
export function earningsOf({ currency, owed, cashPrizes, openDraws, wifes }: GameDataVO) {
  return {
    coins: currency.Coin,
    yuan: currency.RedBag,
    /** Rewards that are still to be credited, and payments whose outcome isn't known. */
    rewards: owed.length + cashPrizes.length + openDraws.filter(({ yuan }) => yuan > 0).length,
    companions: wifes.length,
  };
}

export function haveEarningsChangedSinceUpload(record: GameDataVO): boolean {
  return JSON.stringify(earningsOf(record)) !== JSON.stringify(record.uploaded);
}
