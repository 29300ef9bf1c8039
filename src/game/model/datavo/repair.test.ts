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
])('%j is no usable record', value => {
  expect(isUsableRecord(value)).toBe(false);
});

test('a new record comes back from storage unchanged', () => {
  const text = JSON.stringify(newRecord(NOW));
  expect(repairRecord(JSON.parse(text), NOW + 5000)).toEqual(JSON.parse(text));
});

test('records share no list', () => {
  repaired({}).fishingData.arr.push(1);
  const other = repaired({});
  other.fellingData.arr.push(2);
  expect(other.fishingData.arr).toEqual([]);
});

test.each<[string, Record<string, unknown>, Record<string, unknown>]>([
  ['a record older than the lottery is owed its draws', {}, { lotteryCount: 11, lotteryRed: 55 }],
  ['missing times are now', {}, { loginTime: NOW, CreateTime: NOW, spinTableLastRefreshTime: NOW }],
  ['the creation time falls back to the last login', { loginTime: 5 }, { CreateTime: 5 }],
  ['null is missing', { sect_level: null, wifes: null }, { sect_level: 1, wifes: [] }],
  [
    '0, false and the empty text are values',
    { lotteryCount: 0, lastActiveGet: false, activeRankKey: '' },
    { lotteryCount: 0, lastActiveGet: false, activeRankKey: '' },
  ],
  ['unknown fields and harmless values stay', { pet: [1], phoneNum: 7 }, { pet: [1], phoneNum: 7 }],
  [
    'every number field holds a number',
    { redCarPb: 'x', signCount: '3', judge_curStartTime: {}, onlineData: { time: [] } },
    { redCarPb: 0, signCount: 3, judge_curStartTime: null, onlineData: { time: 0, task: {} } },
  ],
  [
    'lists and records of another kind get their default',
    { wifes: 3, LevelRedBagCache: {}, newSignData: [], onlineData: 'x' },
    {
      wifes: [],
      LevelRedBagCache: [],
      newSignData: { signDay: 1, isSign: false },
      onlineData: { time: 0, task: {} },
    },
  ],
  [
    'half an inner record is completed',
    { missionActiveAward: { activeValue: 40 }, fishingData: { arr: 7, startTime: 9 } },
    {
      missionActiveAward: { activeValue: 40, awardIndex: [], time: 0 },
      fishingData: { arr: [], startTime: 9 },
    },
  ],
  [
    'nothing has begun after now',
    { CreateTime: NOW + 9, wifeDramaTime: 0, fellingData: { arr: [1], startTime: NOW + 9 } },
    { CreateTime: NOW, wifeDramaTime: 0, fellingData: { arr: [1], startTime: NOW } },
  ],
  ['entries that are no records go', { wifes: [null, { id: 1 }, 4] }, { wifes: [{ id: 1 }] }],
  [
    'the currency holds numbers only',
    { currency: { Coin: '120.5', RedBag: 'x', RedBaged: 0.3, TimeCoin: null } },
    { currency: { Coin: 120.5, RedBag: 0, RedBaged: 0.3, TimeCoin: 0, LastTimeCoinTime: NOW } },
  ],
  [
    'a readable identity is masked',
    { realName: '𠮷小明', realCode: '11010519491231002X' },
    { realName: '𠮷**', realCode: '****************2X' },
  ],
  ['a masked identity stays', { realName: '张*', realCode: '***2X' }, { realName: '张*', realCode: '***2X' }],
])('%s', (_, fields, expected) => {
  expect(repaired(fields)).toEqual(expect.objectContaining(expected));
});

test('fields that their feature creates stay absent, and go when they are of another kind', () => {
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

test('the thresholds of the high-grade blessing are drawn below their upper bounds', () => {
  const drawn = Array.from({ length: 300 }, () => repaired({}));
  const span = (values: number[]) => [Math.min(...values), Math.max(...values)];
  expect(span(drawn.map(record => record.highFiveBlessCarPartVideo1))).toEqual([15, 24]);
  expect(span(drawn.map(record => record.highFiveBlessCarPartVideo2))).toEqual([80, 99]);
  expect(span(drawn.map(record => record.highFiveBlessCarPartVideo3))).toEqual([140, 159]);
});
