/*
 * Checks the random pickers, list removal and number formatting by their results alone. The random
 * cases run through one table: each row's draw function is called thousands of times and its
 * rounded shares are compared with the expected ones, so no seed or mocked generator is needed.
 * The amount tests also depend on a static counter that `getSize` leaves behind for
 * `changeCompanyNumber`.
 */
import { expect, test } from 'vitest';
import { cutDecimals } from './cutDecimals.ts';
import { MathUtils } from './MathUtils.ts';

/** Calls `draw` 5000 times. Returns how often each result came, in percent, rounded to tens. */
function countShares(draw: () => unknown): Record<string, number> {
  const counts = new Map<string, number>();
  for (const result of Array.from({ length: 5000 }, draw).map(String))
    counts.set(result, (counts.get(result) ?? 0) + 1);
  // 500 of 5000 draws are 10 %, so an expected 40 passes with 1750 to 2249 hits. A result drawn
  // only a few times still gets an entry with 0, so an item of weight 0 that turns up even once
  // fails the comparison.
  return Object.fromEntries([...counts].map(([result, count]) => [result, Math.round(count / 500) * 10]));
}

test.each([
  ['a range without its upper end', () => MathUtils.randomBetween_Int(3, 5), { 3: 50, 4: 50 }],
  ['an empty range', () => MathUtils.randomBetween_Int(5, 5), { 5: 100 }],
  ['a range from 0', () => Math.floor(MathUtils.randomBetween(2)), { 0: 50, 1: 50 }],
  ['a weighted text', () => MathUtils.getRDFromStr_1('gold:70,red:30'), { gold: 70, red: 30 }],
  ['a weight that is no number', () => MathUtils.getRDFromStr_1('gold:x,red:5'), { red: 100 }],
  ['no weights at all', () => MathUtils.getRDFromStr_1('gold:0,red'), { gold: 100 }],
  ['records', () => MathUtils.getRDFromProbList([{ value: 'a' }, { value: 'b', prob: 1 }]), { b: 100 }],
  ['weights', () => MathUtils.GetRandomIndexByWeight([1, 0, 4]), { 0: 20, 2: 80 }],
  ['weights that are all 0', () => MathUtils.GetRandomIndexByWeight([0, 0]), { 0: 100 }],
  [
    'pairs',
    () =>
      MathUtils.weightByArray([
        [0.6, 2],
        [0.7, 3],
      ]),
    { 0.6: 40, 0.7: 60 },
  ],
  [
    'a shuffled list',
    () => MathUtils.getRDListFromList([1, 2, 3, 4, 5], 1),
    { 1: 20, 2: 20, 3: 20, 4: 20, 5: 20 },
  ],
  ['too short a list', () => MathUtils.getRDListFromList([1], 2), { undefined: 100 }],
])('in 5000 random picks, each result comes as often as its weight demands: %s', (_from, draw, expected) => {
  expect(countShares(draw)).toEqual(expected);
});

test('spliceOneItemFromList removes only the last occurrence of an item', () => {
  const list = ['a', 'b', 'a', 'c'];
  expect(['a', 'x'].map(item => MathUtils.spliceOneItemFromList(list, item))).toEqual([true, false]);
  expect(list).toEqual(['a', 'b', 'c']);
});

test.each([
  [0.9, '0'],
  [999_999.9, '999999'],
  [1_000_000, '100万'],
  [113_000_000, '1.13亿'],
  [1_239_999, '123.9万'],
  [99_999_999, '9999万'],
  [125_000_000, '1.25亿'],
  [3e12, '3兆'],
  [2.5e52, '2.5aa'],
])('the amount %d is shown as %s', (amount, text) => {
  // The whole part decides the decimals: 1,239,999 becomes 123.9999, whose three digits leave room
  // for one decimal, hence 123.9. 2.5e52 takes 13 divisions, one more than the named units cover,
  // so the letters start at "aa".
  expect(MathUtils.changeCompanyNumber(amount)).toBe(text);
});

test('getSize stores in `comp` how often it divided a large amount by 10,000, but small amounts leave `comp` unchanged', () => {
  expect(MathUtils.getSize(123_456_789)).toBeCloseTo(1.23456789, 10);
  // 5000 returns before the counter is reset, so the 2 still comes from the call above; the order
  // of these two checks matters.
  expect([MathUtils.getSize(5000), MathUtils.comp]).toEqual([5000, 2]);
});

test.each([
  [0.29, 0.29],
  [0.1 + 0.7, 0.8],
  [0.129, 0.12],
  [0.299, 0.29],
])('%d yuan is rounded down to %d', (value, cut) => {
  expect(cutDecimals(value)).toBe(cut);
});
