// Which of two records goes on: that which has grown out of the other, or else the further one.
import { tovik } from '../../../../libs/other/tovik/index.ts';
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import { yuanEarned } from './money.ts';

const MOST_PHONES = 20;

/** Whether the server's copy goes on in place of the player's own record. */
export function outdoes(copy: GameDataVO, own: GameDataVO, isFromElsewhere: boolean): boolean {
  // Only support puts an earlier state there anew.
  if (hasGrownOutOf(own, copy)) return isFromElsewhere;
  if (hasNothingToAdd(own, copy)) return true;
  // Earlier releases noted no uploads: the two may not have parted.
  const haveParted = own.lastUploads !== undefined && !hasGrownOutOf(copy, own);
  const lead = leadOf(copy, own, haveParted);
  return lead > 0 || (lead === 0 && isFromElsewhere);
}

/** Its last upload has gone into the copy, and nothing was earned since. */
export function hasNothingToAdd(own: GameDataVO, copy: GameDataVO): boolean {
  return hasGrownOutOf(copy, own) && !hasEarned(own);
}

/** It knows all uploads that the other does. */
function hasGrownOutOf({ lastUploads: mine }: GameDataVO, { lastUploads: others }: GameDataVO): boolean {
  if (!mine || !others) return false;
  return Object.entries(others).every(([phone, time]) => mine[phone] >= time);
}

/** By level, then by money, which never fall. All else may have been spent, unless both have gone on since they parted. */
function leadOf(a: GameDataVO, b: GameDataVO, haveParted: boolean): number {
  if (a.level !== b.level) return a.level - b.level;
  const earned = yuanEarned(a) - yuanEarned(b);
  const withdrawn = a.currency.RedBaged - b.currency.RedBaged;
  // The one with more money lacks a withdrawal, and would only bring that back.
  if (earned * withdrawn < 0) return 0;
  if (earned || !haveParted) return earned;
  return (
    withdrawn ||
    a.wifes.length - b.wifes.length ||
    // Each period's collection starts anew.
    (a.activeRankKey === b.activeRankKey && partsFound(a) - partsFound(b)) ||
    a.currency.Coin - b.currency.Coin
  );
}

function partsFound({ fiveBlessCar, fiveBlessCarPart }: GameDataVO): number {
  const parts = Object.values(fiveBlessCarPart);
  return parts.reduce((sum, count) => sum + count, parts.length * fiveBlessCar);
}

/** The record goes on in place of the other, too, and so knows its uploads from here on. */
export function succeed(record: GameDataVO, other: GameDataVO): void {
  const uploads = { ...record.lastUploads };
  for (const [phone, time] of Object.entries(other.lastUploads ?? {}))
    uploads[phone] = Math.max(time, uploads[phone] ?? 0);
  record.lastUploads = uploads;
}

/** Names this phone in the record, also where its storage keeps nothing. */
let thisPhone: string | undefined;

export function markUpload(record: GameDataVO): void {
  thisPhone ??= tovik.Account.getClientUserId();
  const { [thisPhone]: last = 0, ...others } = record.lastUploads ?? {};
  // The clock may have been set back.
  record.saveTime = Math.max(record.saveTime, last + 1);
  // A phone whose storage keeps nothing has another name at each start.
  const latest = Object.entries(others)
    .sort(([, a], [, b]) => b - a)
    .slice(0, MOST_PHONES - 1);
  record.lastUploads = { ...Object.fromEntries(latest), [thisPhone]: record.saveTime };
  record.uploaded = earningsOf(record);
}

/** Who gains anything gains some of this in the same minutes. Nearly all else changes by itself. */
export function earningsOf({ currency, owed, wifes }: GameDataVO) {
  return {
    coins: currency.Coin,
    yuan: currency.RedBag,
    /** Still to be credited. */
    rewards: owed.length,
    companions: wifes.length,
  };
}

/** Since its last upload. */
export function hasEarned(record: GameDataVO): boolean {
  return JSON.stringify(earningsOf(record)) !== JSON.stringify(record.uploaded);
}
