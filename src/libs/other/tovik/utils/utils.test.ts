/*
 * Checks the text, time, weighting and comparison helpers of `tovik.utils`, and the number
 * encoding of `EngineUtility`, against fixed inputs and results. Where a result depends on chance
 * or on the clock, the test sets `Math.random` or the engine's wall time first, so that runs are
 * repeatable.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { startHeadless } from '../../../../engine/platform/headless/startHeadless.ts';
import { tovik } from '../index.ts';

const { utils, EngineUtility } = tovik;

// Without this, a fixed `Math.random` would leak into the tests that follow.
afterEach(() => vi.restoreAllMocks());

// Text after a second "?" is dropped, and so is text after a second "=". Values stay encoded:
// "%20" isn't turned into a space.
test.each([
  ['a=1&b=2', { a: '1', b: '2' }],
  ['page?a=1&b=2?c=3', { a: '1', b: '2' }],
  ['a=1=2&b=%20&a2', { a: '1', b: '%20', a2: undefined }],
  ['page?', {}],
  [undefined, {}],
])('httpParseQuery returns the parameters of the query %s as the fields of an object', (text, query) => {
  expect(utils.httpParseQuery(text)).toEqual(query);
});

// A bare "time=1" doesn't count, and "sharetime=2" must not be mistaken for "time".
test.each([
  ['time=1', ''],
  ['?time=1&time=2', '1'],
  ['a=1&sharetime=2&time=3&b=4', '3'],
])('getQueryString returns the first parameter "time" that follows a "?" or "&": %s', (text, value) => {
  expect(utils.getQueryString(text, 'time')).toBe(value);
});

test('encodeSeparators encodes only "&", "=", "#" and white space, which would break up the parameters of a web address', () => {
  // The "%26" stays as it is, so text that is already encoded isn't encoded twice.
  expect(utils.encodeSeparators('o-A_b%26修.+/')).toBe('o-A_b%26修.+/');
  expect(utils.encodeSeparators('a&b=c#d e\n')).toBe('a%26b%3Dc%23d%20e%0A');
});

test.each([
  [{ type: 'share', shareid: 's1' }, 's1'],
  [{ type: 'wxad', adid: '7', weixinadinfo: '8.9' }, '7.8.9'],
  [{ type: 'link', adid: '7', sgid: '5' }, 'link_5_7'],
  [{ type: 'ad', adid: '7' }, '7'],
  [{ adid: '7' }, 'tovik'],
])('parseAccountSource returns the source of the launch %j', (query, sourceId) => {
  expect(utils.parseAccountSource({ query })).toEqual({ sourceType: 'tovik', sourceId });
});

test('tableAlgorithm puts the heaviest items first, drops items without weight, and converts weights to numbers', () => {
  const list = [{ w: '1' }, { w: 0 }, { w: 'x' }, { w: '3' }, { w: 100 }];
  vi.spyOn(Math, 'random').mockReturnValue(0.25);
  expect(utils.tableAlgorithm(list, 'w', false, 100)).toEqual([{ w: 100 }, { w: 3 }, { w: 1 }]);
  vi.spyOn(Math, 'random').mockReturnValue(0.24);
  // The usable weights 1 and 3 add up to 4, so the first item's share ends at 0.25, and 0.24 falls
  // just inside it. `toBe` demands the item itself, not a copy.
  expect(utils.tableAlgorithm(list.slice(0, 4), 'w')).toBe(list[0]);
  expect(utils.tableAlgorithm([{ w: 0 }], 'w')).toBeUndefined();
});

test('tableAlgorithm picks the last item if the random number matches none', () => {
  // The real `Math.random` stays below 1, so this value lies past the share of the last item.
  vi.spyOn(Math, 'random').mockReturnValue(1);
  expect(utils.tableAlgorithm([{ w: 1 }, { w: 2 }, { w: 3 }], 'w', false)).toEqual([
    { w: 3 },
    { w: 2 },
    { w: 1 },
  ]);
});

// "8" gets 24 as its end, and "-9" gets 0 as its start. In "_9" the separator is at index 0, so
// the text is split at "-" instead and parses to NaN, which no hour matches. "22-6" doesn't wrap
// around midnight: 23 <= 6 is false.
test.each([
  ['8-22', 'shown', 22, true],
  ['8_22', 'hidden', 23, false],
  ['8', 'shown', 23, true],
  ['-9', 'shown', 0, true],
  ['_9', 'hidden', 5, false],
  ['22-6', 'hidden', 23, false],
  ['1-2,9-10', 'shown', 9, true],
  ['', 'shown', 9, true],
])(
  'with the opening times "%s", a promoted app is %s in the last minute of hour %i',
  (openTimes, _state, hour, open) => {
    // Built from local time, because `currentHour` reads the local hour. Minute 59 shows that the
    // end hour counts in full.
    startHeadless({ wallTime: new Date(2024, 4, 15, hour, 59).getTime() });
    expect(utils.checkMultiOpenTimesLimit({ openTimes })).toBe(open);
  },
);

test('deepCompare compares structure and content, and treats objects that contain themselves as different', () => {
  const cycle = () => {
    const record: Record<string, unknown> = {};
    return Object.assign(record, { self: record });
  };
  expect(utils.deepCompare({ a: [1, Number.NaN] }, { a: [1, Number.NaN] })).toBe(true);
  expect(utils.deepCompare({ a: 1 }, { a: 1 }, { a: '1' })).toBe(false);
  // Both values are undefined, so only a check of the field names can tell these objects apart.
  expect(utils.deepCompare({ a: undefined }, { b: undefined })).toBe(false);
  expect(utils.deepCompare([], {})).toBe(false);
  expect(utils.deepCompare(cycle(), cycle())).toBe(false);
});

test('utils.value returns the fallback if the path is broken, but not if the value at its end is null', () => {
  expect(utils.value({ a: { b: null } }, 'a.b', 1)).toBeNull();
  expect(utils.value({ a: null }, 'a.b', 1)).toBe(1);
});

test('a text with one character per byte can be decoded as UTF-8', () => {
  // The characters take one, two and three bytes, so each branch of `_utf8_decode` runs. For "é",
  // the bytes 195 and 169 give (3 << 6) | 41 = 233.
  const bytes = utils.buffer2String(new TextEncoder().encode('aé修').buffer);
  expect(utils._utf8_decode(bytes)).toBe('aé修');
  expect(utils.buffer2String(utils.string2Buffer(bytes))).toBe(bytes);
});

// Up to 20901, the number is the distance from U+4E00. Larger numbers take two characters in base
// 20901: 1234567 = 59 * 20901 + 1408, and U+4E3B and U+5380 lie 59 and 1408 above U+4E00.
test.each([
  [0, '\u4e00'],
  [20901, '\u9fa5'],
  [20902, '\u4e01\u4e01'],
  [1234567, '\u4e3b\u5380'],
])('the number %i can be encoded as Chinese characters and decoded again', (value, text) => {
  expect(EngineUtility.EncodeNumberToUtf8Character(value)).toBe(text);
  expect(EngineUtility.DecodeUtf8CharacterToNumber(text)).toBe(value);
});

test('EncodeNumberToUtf8Character throws if the number is too large for two Chinese characters', () => {
  startHeadless();
  // 20901 * 20901 + 20900 = 436872701. The next number would need 20902 as its first digit, which
  // is past U+9FA5.
  expect(() => EngineUtility.EncodeNumberToUtf8Character(436872701)).not.toThrow();
  expect(() => EngineUtility.EncodeNumberToUtf8Character(436872702)).toThrow('EngineAssert');
});
