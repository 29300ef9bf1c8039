// Which of two records goes on: that which has grown out of the other, or else the further one.
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import { yuanEarned } from './money.ts';

const MOST_STARTS = 20;

/** Whether the server's copy goes on in place of the player's own record. `version`: the highest that this phone has given. */
export function outdoes(copy: GameDataVO, own: GameDataVO, version: number, copyVersion = 0): boolean {
  const isFromElsewhere = copyVersion > version;
  if (isGift(copy, copyVersion)) return true;
  // It holds all of the copy. One of an earlier release notes no version: then support has put it back if it is newer.
  if (hasGrownOutOf(own, copy)) return isFromElsewhere && !copy.upload;
  if (hasNothingToAdd(own, copy)) return true;
  // Level and money never fall.
  const lead = copy.level - own.level || yuanEarned(copy) - yuanEarned(own);
  if (lead) return lead > 0;
  // Coins may have been spent, unless both have gone on since they parted.
  return hasGrownOutOf(copy, own) ? isFromElsewhere : copy.currency.Coin > own.currency.Coin;
}

/** Support has put it there: an upload notes its own version. */
export function isGift({ upload }: GameDataVO, copyVersion = 0): boolean {
  return copyVersion > 0 && upload !== undefined && upload.version !== copyVersion;
}

/** Its last upload has gone into the copy, and nothing was earned since. */
export function hasNothingToAdd(own: GameDataVO, copy: GameDataVO): boolean {
  return hasGrownOutOf(copy, own) && !hasEarned(own);
}

/** It knows the other's last upload. */
function hasGrownOutOf({ lastUploads: mine = {} }: GameDataVO, { lastUploads: others }: GameDataVO): boolean {
  const [last] = latestFirst(others);
  return !last || mine[last[0]] >= last[1];
}

function latestFirst(uploads: GameDataVO['lastUploads'] = {}): [start: string, time: number][] {
  return Object.entries(uploads).sort(([, a], [, b]) => b - a);
}

/** The record goes on in place of the other, too, and so knows its uploads from here on. */
export function succeed(record: GameDataVO, { lastUploads }: GameDataVO): void {
  const uploads = { ...lastUploads, ...record.lastUploads };
  for (const [start, time] of latestFirst(lastUploads)) uploads[start] = Math.max(time, uploads[start]);
  record.lastUploads = uploads;
}

/** Not of the phone: that may lose its last writes, and another may get all that it has stored. */
const thisStart = Math.random().toString(36).slice(2, 10);

export function markUpload(record: GameDataVO): void {
  const [[, last] = ['', 0]] = latestFirst(record.lastUploads);
  // The clock may have been set back.
  record.saveTime = Math.max(record.saveTime, last + 1);
  const uploads = latestFirst({ ...record.lastUploads, [thisStart]: record.saveTime });
  record.lastUploads = Object.fromEntries(uploads.slice(0, MOST_STARTS));
  record.uploaded = earningsOf(record);
}

/** Who gains anything gains some of this in the same minutes. Nearly all else changes by itself. */
export function earningsOf({ currency, owed, cashPrizes, openDraws, wifes }: GameDataVO) {
  return {
    coins: currency.Coin,
    yuan: currency.RedBag,
    /** Still to be credited, or payments whose outcome isn't known. */
    rewards: owed.length + cashPrizes.length + openDraws.filter(({ yuan }) => yuan > 0).length,
    companions: wifes.length,
  };
}

/** Since its last upload. */
export function hasEarned(record: GameDataVO): boolean {
  return JSON.stringify(earningsOf(record)) !== JSON.stringify(record.uploaded);
}
