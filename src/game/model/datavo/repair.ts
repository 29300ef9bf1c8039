import { isRecord } from '../../../com/index.ts';
import { defaultFields } from './defaultFields.ts';
import type { OpenDeed } from './entries.ts';
import type { GameDataVO } from './GameDataVO.ts';
import { maskCode, maskName } from './identityMask.ts';
import { numberOf } from './numberOf.ts';

type Fields = Record<string, unknown>;

/** Enough of a record to go on with: the repair makes up the rest. */
export type UsableRecord = Fields & { level: number; currency: Fields };

/** Lists that their first writer creates. */
const OPTIONAL_LISTS = [
  'cashlist',
  'friendcashlog',
  'dailyShakeValue',
  'downloadGamePkgList',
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
    // Beyond the safe ones, one level more changes nothing.
    Number.isSafeInteger(value.level) &&
    Number(value.level) >= 1 &&
    isRecord(value.currency)
  );
}

/** Completes an old or damaged record in place. Values that harm no reader stay, and so do unknown fields. */
export function repairRecord(record: UsableRecord, now: number): GameDataVO {
  applyDefaults(record, {
    ...defaultFields(now),
    maxlevel: 1,
    bgLevel: 1,
    CreateTime: numberOf(record.loginTime) ?? now,
    // A record from before the lottery is owed a draw for each of its level-ups.
    lotteryCount: record.level - 1,
    // The day's turns were once read off the wheel, which starts over twice a day.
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
    // The only fields that begin without a value are times.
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

/** What a phone's fast clock has dated ahead would otherwise last until that day. */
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

/** Gods whose report the backend has not answered were once only counted. Nobody composes more than a few in a week. */
function convertUnansweredGods(record: Fields): void {
  const count = Math.min(numberOf(record.unansweredGods) ?? 0, 10);
  const id = Number(record.startDataTime);
  const before = Number(record.fiveBlessCar) - count;
  for (let god = 0; god < count; god++)
    (record.openDraws as OpenDeed[]).push({ kind: 'god', id, yuan: 0, before });
  delete record.unansweredGods;
}

/** The prize of a cash ox once held what the backend had still to hear of its catch. */
function convertCatches(record: Fields): void {
  for (const prize of record.cashPrizes as Fields[]) {
    if (prize.pull === undefined) continue;
    (record.openDraws as OpenDeed[]).push({ ...prize, kind: 'catch', id: Number(prize.pull), yuan: 0 });
    delete prize.pull;
  }
}
