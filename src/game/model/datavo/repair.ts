import { isRecord } from '../../../com/index.ts';
import { defaultFields } from './defaultFields.ts';
import type { PendingRequest } from './entries.ts';
import type { GameDataVO } from './GameDataVO.ts';
import { maskCode, maskName } from './identityMask.ts';
import { numberOf } from './numberOf.ts';

type Fields = Record<string, unknown>;

/** The least that a record must contain to be repaired: a level and the currency. */
export type UsableRecord = Fields & { level: number; currency: Fields };

/** Optional lists. Each is missing until its feature first adds an entry. */
const OPTIONAL_LISTS = [
  'cashlist',
  'friendcashlog',
  'dailyShakeValue',
  'downloadGamePkgList',
  'openDownloads',
  'sect_showMessageList',
] satisfies (keyof GameDataVO)[];

const LISTS_OF_RECORDS = [
  'owed',
  'openDraws',
  'latelyPaid',
  'openTries',
  'cashPrizes',
  'redBagChangeRecord',
  'levelUpCashList',
  'hoodleCashList',
  'wanyuanCashList',
  'judgeCashList',
  'sectCashList',
  'turtleCashList',
  'cattleCashList',
  'friendcashlog',
  'newPlayerWelfare',
  'completeAchievementMission',
  'dailyFBTaskGetCounts',
  'sect_VisitPlunderMessageList',
  'sect_showMessageList',
  'wifes',
] satisfies (keyof GameDataVO)[];

export function isUsableRecord(value: unknown): value is UsableRecord {
  return (
    isRecord(value) &&
    // Refuse integers that are too large: adding 1 wouldn't change them.
    Number.isSafeInteger(value.level) &&
    Number(value.level) >= 1 &&
    isRecord(value.currency)
  );
}

/**
 * Repairs an old or damaged record in place. Missing fields and fields of the wrong type get their default. Unknown fields are
 * kept.
 */
export function repairRecord(record: UsableRecord, now: number): GameDataVO {
  applyDefaults(record, {
    ...defaultFields(now),
    maxlevel: 1,
    bgLevel: 1,
    CreateTime: numberOf(record.loginTime) ?? now,
    // Records from before the phone lottery existed lack this field. Their players get one draw for each past level-up.
    lotteryCount: record.level - 1,
    // Older records don't count today's spins. Use the wheel's own count instead, which is reset three times a day.
    dailySpinTableCount: numberOf(record.spinTableCount) ?? 0,
  });
  repairCurrency(record.currency, now);
  limitStartsToNow(record, now);
  dropUnreadableParts(record);
  convertUnansweredGods(record);
  convertCatches(record);
  if (record.realName != null) record.realName = maskName(String(record.realName));
  if (record.realCode != null) record.realCode = maskCode(String(record.realCode));
  return record as unknown as GameDataVO;
}

function applyDefaults(record: Fields, defaults: Fields): void {
  for (const [name, fallback] of Object.entries(defaults)) {
    const value = record[name];
    // Times that aren't set yet have the default null. Such a field must contain a number or null.
    if (typeof fallback === 'number' || fallback === null) record[name] = numberOf(value) ?? fallback;
    else if (isRecord(fallback) && isRecord(value)) applyDefaults(value, fallback);
    else if (Array.isArray(fallback) ? !Array.isArray(value) : isRecord(fallback) || value == null) {
      record[name] = fallback;
    }
  }
}

function repairCurrency(currency: Fields, now: number): void {
  for (const name of ['Coin', 'RedBag', 'RedBaged', 'TimeCoin'])
    currency[name] = numberOf(currency[name]) ?? 0;
  currency.LastTimeCoinTime = numberOf(currency.LastTimeCoinTime) ?? now;
}

/** Replaces start times that are in the future by the present time. Such times come from a phone whose clock was wrong. */
function limitStartsToNow(record: Fields, now: number): void {
  const bringBack = (fields: Fields, name: string) => {
    fields[name] = Math.min(Number(fields[name]), now);
  };
  for (const name of ['CreateTime', 'wifeDramaTime']) bringBack(record, name);
  for (const work of ['fishingData', 'fellingData', 'patrolingData'])
    bringBack(record[work] as Fields, 'startTime');
}

function dropUnreadableParts(record: Fields): void {
  for (const name of OPTIONAL_LISTS) {
    if (!Array.isArray(record[name])) delete record[name];
  }
  if (typeof record.wifeCountAfterFree !== 'number') delete record.wifeCountAfterFree;
  for (const name of ['lastUploads', 'uploaded']) if (!isRecord(record[name])) delete record[name];
  for (const name of LISTS_OF_RECORDS) {
    const entries = record[name];
    if (Array.isArray(entries)) record[name] = entries.filter(isRecord);
  }
  for (const day of record.newPlayerWelfare as Fields[]) applyDefaults(day, { gotID: [] });
  const sectDay = record.sect_dailyMessageCache;
  if (isRecord(sectDay) && Array.isArray(sectDay.list)) sectDay.list = sectDay.list.filter(isRecord);
  else delete record.sect_dailyMessageCache;
}

/**
 * The game reports each full set of blessings (god) to the backend. Older records contain only the number of reports without a
 * reply. Creates a pending request for each, but at most 10, in case the number is wrong.
 */
function convertUnansweredGods(record: Fields): void {
  const count = Math.min(numberOf(record.unansweredGods) ?? 0, 10);
  const id = Number(record.startDataTime);
  const before = Number(record.fiveBlessCar) - count;
  for (let god = 0; god < count; god++)
    (record.openDraws as PendingRequest[]).push({ kind: 'god', id, yuan: 0, before });
  delete record.unansweredGods;
}

/**
 * In older records, a cash prize has the field `pull` until the backend has confirmed the player's catch. Creates a pending
 * request for the catch instead.
 */
function convertCatches(record: Fields): void {
  for (const prize of record.cashPrizes as Fields[]) {
    if (prize.pull === undefined) continue;
    (record.openDraws as PendingRequest[]).push({ ...prize, kind: 'catch', id: Number(prize.pull), yuan: 0 });
    delete prize.pull;
  }
}
