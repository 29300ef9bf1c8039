/*
 * Compares log lines before and after `mask`, first for values that follow a sensitive name, then
 * for values registered with `addSecret`.
 */
import { expect, test } from 'vitest';
import { addSecret, mask } from './mask.ts';

// The last two rows must stay unchanged: their values are already masked, empty or `false`, or
// `sign` stands inside a longer word.
test.each([
  [
    'a.action?openId=oAbcdefghijk&gameId=77&sign=0cc175b9c0f1b6a8',
    'a.action?openId=oAbc***&gameId=77&sign=0cc1***',
  ],
  [
    '{"UNIONID": "uAbcdefghijk","mobile":13800138000,"level":3}',
    '{"UNIONID": "uAbc***","mobile":1380***,"level":3}',
  ],
  [String.raw`{"text":"{\"imei\":\"490154203237518\"}"}`, String.raw`{"text":"{\"imei\":\"4901***\"}"}`],
  ['{"mac":"02:00:5E:10:00:01","sourceOpenId":"oFriend12345"}', '{"mac":"02:0***","sourceOpenId":"oFri***"}'],
  ['deviceInfo[androidId]==9774d56d682e549c', 'deviceInfo[androidId]==9774***'],
  ['userid=oAbc***&oaId=&unionId=false', 'userid=oAbc***&oaId=&unionId=false'],
  ['WinSign::show->design=classic {"IsSign":1}', 'WinSign::show->design=classic {"IsSign":1}'],
])(
  'ids and other sensitive values in a log line are masked, and all other text stays unchanged: %s',
  (line, masked) => {
    expect(mask(line)).toBe(masked);
  },
);

// No sensitive name precedes these numbers, so only `addSecret` can hide them. "1234567" is one
// character too short.
test('a known secret is masked everywhere in a log line if the secret is long enough', () => {
  addSecret('13912345678');
  addSecret('1234567');
  expect(mask('bound 13912345678, again 13912345678, coins 1234567')).toBe(
    'bound 1391***, again 1391***, coins 1234567',
  );
});
