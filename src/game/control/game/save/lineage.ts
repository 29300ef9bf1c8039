// Decides which of two save records continues: the one that has grown out of the other, or else the one that got further.
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import { yuanEarned } from './money.ts';

const MAX_UPLOAD_MARKS = 20;

/** Whether the server's copy replaces the phone's record. `version`: the highest that this phone has given or taken over. */
export function outdoes(copy: GameDataVO, own: GameDataVO, version: number, copyVersion = 0): boolean {
  const isFromElsewhere = copyVersion > version;
  if (isGift(copy, copyVersion)) return true;
  // The record contains all of the copy. Copies of earlier releases note no version: support has put a newer one there.
  if (hasGrownOutOf(own, copy)) return isFromElsewhere && !copy.upload;
  if (hasNothingToAdd(own, copy)) return true;
  // Level and money never fall, so the higher ones are the progress.
  const lead = copy.level - own.level || yuanEarned(copy) - yuanEarned(own);
  if (lead) return lead > 0;
  // Coins can be spent, so they only decide between records that have both changed since they parted.
  return hasGrownOutOf(copy, own) ? isFromElsewhere : copy.currency.Coin > own.currency.Coin;
}

/** Whether support has put the copy there. Support raises the version, but an upload notes its own. */
export function isGift({ upload }: GameDataVO, copyVersion = 0): boolean {
  return upload !== undefined && upload.version < copyVersion;
}

/** Whether the copy contains the record's last upload, and the player has earned nothing since. */
export function hasNothingToAdd(own: GameDataVO, copy: GameDataVO): boolean {
  return hasGrownOutOf(copy, own) && !hasEarned(own);
}

/** Whether the first record contains the last upload of the second. */
function hasGrownOutOf({ lastUploads: mine = {} }: GameDataVO, { lastUploads: others }: GameDataVO): boolean {
  const [last] = latestFirst(others);
  return !last || mine[last[0]] >= last[1];
}

function latestFirst(uploads: GameDataVO['lastUploads'] = {}): [start: string, time: number][] {
  return Object.entries(uploads).sort(([, a], [, b]) => b - a);
}

/** Lets the record replace the other one, by adding the other's upload marks to its own. */
export function succeed(record: GameDataVO, { lastUploads }: GameDataVO): void {
  const uploads = { ...lastUploads, ...record.lastUploads };
  for (const [start, time] of latestFirst(lastUploads)) uploads[start] = Math.max(time, uploads[start]);
  record.lastUploads = uploads;
}

/** Identifies this start of the game, not the phone: a phone may lose its last writes, or hand its storage to a new one. */
const thisStart = Math.random().toString(36).slice(2, 10);

/** Marks the record as uploaded by this start of the game. */
export function markUpload(record: GameDataVO): void {
  const [[, last] = ['', 0]] = latestFirst(record.lastUploads);
  // Stay above the last mark, even if the clock was set back.
  record.saveTime = Math.max(record.saveTime, last + 1);
  const uploads = latestFirst({ ...record.lastUploads, [thisStart]: record.saveTime });
  record.lastUploads = Object.fromEntries(uploads.slice(0, MAX_UPLOAD_MARKS));
  record.uploaded = earningsOf(record);
}

/** Returns the fields that show whether the player has earned anything. Most other fields change by themselves. */
export function earningsOf({ currency, owed, cashPrizes, openDraws, wifes }: GameDataVO) {
  return {
    coins: currency.Coin,
    yuan: currency.RedBag,
    /** Rewards that are still to be credited, and payments whose outcome isn't known. */
    rewards: owed.length + cashPrizes.length + openDraws.filter(({ yuan }) => yuan > 0).length,
    companions: wifes.length,
  };
}

/** Whether the player's earnings have changed since the record's last upload. */
export function hasEarned(record: GameDataVO): boolean {
  return JSON.stringify(earningsOf(record)) !== JSON.stringify(record.uploaded);
}
