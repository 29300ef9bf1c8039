import { expect, test } from 'vitest';
import { newRecord } from './GameDataVO.ts';
import { isUsableRecord, repairRecord } from './repair.ts';

const NOW = 1_750_000_000_000;

const repaired = (fields: Record<string, unknown>) =>
  repairRecord({ level: 12, currency: {}, ...fields }, NOW);

test.each([
  null,
  [],
  'text',
  {},
  { level: 3 },
  { level: 3, currency: [] },
  { level: 3, currency: null },
  { level: 0, currency: {} },
  { level: 2.5, currency: {} },
  { level: '3', currency: {} },
  { level: 1e308, currency: {} },
])('%j is not a usable save record', value => {
  expect(isUsableRecord(value)).toBe(false);
});

test('a new save record stays the same when it is stored and loaded', () => {
  const text = JSON.stringify(newRecord(NOW));
  expect(repairRecord(JSON.parse(text), NOW + 5000)).toEqual(JSON.parse(text));
});

test('changing a list in a save record changes no other list and no other save record', () => {
  repaired({}).fishingData.arr.push(1);
  const other = repaired({});
  other.fellingData.arr.push(2);
  expect(other.fishingData.arr).toEqual([]);
});

test.each<[string, Record<string, unknown>, Record<string, unknown>]>([
  [
    'a record from before the lottery gets a draw for each level-up',
    {},
    { lotteryCount: 11, lotteryRed: 55 },
  ],
  ['missing times are set to now', {}, { loginTime: NOW, CreateTime: NOW, spinTableLastRefreshTime: NOW }],
  ['a missing creation time is set to the last login', { loginTime: 5 }, { CreateTime: 5 }],
  ['null counts as a missing value', { sect_level: null, wifes: null }, { sect_level: 1, wifes: [] }],
  [
    '0, false and empty texts are kept',
    { lotteryCount: 0, lastActiveGet: false, activeRankKey: '' },
    { lotteryCount: 0, lastActiveGet: false, activeRankKey: '' },
  ],
  ['unknown fields and harmless values are kept', { pet: [1], phoneNum: 7 }, { pet: [1], phoneNum: 7 }],
  [
    'texts in number fields are converted or replaced',
    { redCarPb: 'x', signCount: '3', judge_curStartTime: {}, onlineData: { time: [] } },
    { redCarPb: 0, signCount: 3, judge_curStartTime: null, onlineData: { time: 0, task: {} } },
  ],
  [
    'lists and objects of the wrong type get their default',
    { wifes: 3, LevelRedBagCache: {}, newSignData: [], onlineData: 'x' },
    {
      wifes: [],
      LevelRedBagCache: [],
      newSignData: { signDay: 1, isSign: false },
      onlineData: { time: 0, task: {} },
    },
  ],
  [
    'missing fields of inner objects are filled in',
    { missionActiveAward: { activeValue: 40 }, fishingData: { arr: 7, startTime: 9 } },
    {
      missionActiveAward: { activeValue: 40, awardIndex: [], time: 0 },
      fishingData: { arr: [], startTime: 9 },
    },
  ],
  [
    'start times in the future are set to now',
    { CreateTime: NOW + 9, wifeDramaTime: 0, fellingData: { arr: [1], startTime: NOW + 9 } },
    { CreateTime: NOW, wifeDramaTime: 0, fellingData: { arr: [1], startTime: NOW } },
  ],
  ['list entries that are not objects are removed', { wifes: [null, { id: 1 }, 4] }, { wifes: [{ id: 1 }] }],
  [
    'invalid numbers in `currency` are replaced',
    { currency: { Coin: '120.5', RedBag: 'x', RedBaged: 0.3, TimeCoin: null } },
    { currency: { Coin: 120.5, RedBag: 0, RedBaged: 0.3, TimeCoin: 0, LastTimeCoinTime: NOW } },
  ],
  [
    'a readable name and identity number are masked',
    { realName: '𠮷小明', realCode: '11010519491231002X' },
    { realName: '𠮷**', realCode: '****************2X' },
  ],
  [
    'a masked name and identity number stay the same',
    { realName: '张*', realCode: '***2X' },
    { realName: '张*', realCode: '***2X' },
  ],
])('when a save record is loaded, missing and invalid values are corrected: %s', (_, fields, expected) => {
  expect(repaired(fields)).toEqual(expect.objectContaining(expected));
});

test('optional fields of a save record stay missing, and are removed if they have the wrong type', () => {
  const record = repaired({ cashlist: 1, dailyShakeValue: 'x', sect_dailyMessageCache: { time: 1 } });
  for (const name of [
    'cashlist',
    'dailyShakeValue',
    'sect_dailyMessageCache',
    'wifeCountAfterFree',
    'realName',
  ]) {
    expect(record).not.toHaveProperty(name);
  }
});

test('how many videos a new player must watch for a rare blessing part is random, within fixed limits', () => {
  const drawn = Array.from({ length: 300 }, () => repaired({}));
  const span = (values: number[]) => [Math.min(...values), Math.max(...values)];
  expect(span(drawn.map(record => record.highFiveBlessCarPartVideo1))).toEqual([15, 24]);
  expect(span(drawn.map(record => record.highFiveBlessCarPartVideo2))).toEqual([80, 99]);
  expect(span(drawn.map(record => record.highFiveBlessCarPartVideo3))).toEqual([140, 159]);
});
