// Which of two records goes on: that which has grown out of the other, or else the further one.
import { tovik } from '../../../../libs/other/tovik/index.ts';
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import { yuanEarned } from './money.ts';

/** Names this phone in the record, also where its storage keeps nothing. */
let phone: string | undefined;

export function markUpload(record: GameDataVO): void {
  phone ??= tovik.Account.getClientUserId();
  // The clock may have been set back.
  record.saveTime = Math.max(record.saveTime, (record.lastUploads?.[phone] ?? 0) + 1);
  record.lastUploads = { ...record.lastUploads, [phone]: record.saveTime };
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

/** Whether the server's copy goes on in place of the player's own record. */
export function outdoes(copy: GameDataVO, own: GameDataVO, isCopyNewer: boolean): boolean {
  // Only support puts an earlier state there anew.
  if (hasGrownOutOf(own, copy)) return isCopyNewer;
  if (hasGrownOutOf(copy, own) && !hasEarned(own)) return true;
  const lead = leadOf(copy, own);
  return lead > 0 || (lead === 0 && isCopyNewer);
}

/** It knows all uploads that the other does. */
function hasGrownOutOf({ lastUploads: mine }: GameDataVO, { lastUploads: others }: GameDataVO): boolean {
  if (!mine || !others) return false;
  return Object.entries(others).every(([phone, time]) => mine[phone] >= time);
}

/** By level, then by money, which never fall, and then by what both have gained since they parted. */
function leadOf(a: GameDataVO, b: GameDataVO): number {
  if (a.level !== b.level) return a.level - b.level;
  // Of records from before this release nobody knows whether they have parted, or one has spent what the other holds.
  const haveParted = a.lastUploads && b.lastUploads;
  const lead =
    yuanEarned(a) - yuanEarned(b) ||
    (haveParted &&
      (a.currency.RedBaged - b.currency.RedBaged ||
        a.wifes.length - b.wifes.length ||
        // Each period's collection starts anew.
        (a.activeRankKey === b.activeRankKey && partsFound(a) - partsFound(b)) ||
        a.currency.Coin - b.currency.Coin)) ||
    0;
  // One that lacks a withdrawal would only bring that money back.
  return lead * (a.currency.RedBaged - b.currency.RedBaged) < 0 ? 0 : lead;
}

function partsFound({ fiveBlessCar, fiveBlessCarPart }: GameDataVO): number {
  const parts = Object.values(fiveBlessCarPart);
  return parts.reduce((sum, count) => sum + count, parts.length * fiveBlessCar);
}
