import { expect, test } from 'vitest';
import {
  readDelaysBeforeInterstitial,
  readInterstitialGate,
  readInterstitialRatesByOccasion,
  readNoticeReward,
  readOffersBeforeForcedVideo,
} from './switchboard.ts';

test.each([undefined, '', ' ', 'many', ',', 'a,b;c'])(
  'an ad setting with the value "%s" counts as not set',
  text => {
    expect(readInterstitialGate(text)).toEqual([1, 1, 1]);
    expect(readDelaysBeforeInterstitial(text)).toEqual([500, 2000]);
    expect(readInterstitialRatesByOccasion(text).join(';')).toBe('1,35,50;2,40,70;3,50,90');
    expect(readOffersBeforeForcedVideo(text, 1)).toBe(0);
  },
);

test('a 0 in an ad setting counts as a value, and a typo in one row does not affect the other rows', () => {
  expect(readInterstitialGate('0, 5, 0')).toEqual([0, 5, 0]);
  expect(readInterstitialRatesByOccasion('1,0,0;x;3,10,20;').join(';')).toBe('1,0,0;3,10,20');
  expect([1, '3', 4].map(tag => readOffersBeforeForcedVideo('1,;3,2', tag))).toEqual([0, 2, 0]);
});

test.each([
  ['0', '0,0,0'],
  ['2,100,50,', '2,100,50'],
  ['2,,100,50', '2,100,50'],
  ['2,100', '2,100,0'],
  ['1，35，50；2，40，70', '1,35,50;2,40,70'],
])(
  'the setting for how often interstitial ads appear can contain typing errors: "%s" is read as %s',
  (text, rates) => {
    expect(readInterstitialRatesByOccasion(text).join(';')).toBe(rates);
  },
);

test.each([
  ['1,1,0,', [1, 1, 0]],
  ['1,,0', [1, 1, 0]],
  ['0', [0, 1, 1]],
])('the conditions for interstitials "%s" are read as %o', (text, gate) => {
  expect(readInterstitialGate(text)).toEqual(gate);
});

test.each([
  ['1_20000', { type: 1, value: 20_000 }],
  ['2_0.3', { type: 2, value: 0.3 }],
  ['2_5', { type: 2, value: 1 }],
  ['0_100', { type: 0, value: 1 }],
  ['2000', undefined],
  ['1_2_3', undefined],
  [undefined, undefined],
])('the setting "%s" for the gift that comes with news from the developers is read as %o', (text, reward) => {
  expect(readNoticeReward(text)).toEqual(reward);
});
