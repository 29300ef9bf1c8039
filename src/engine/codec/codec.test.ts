import { zipSync } from 'fflate';
import { expect, test } from 'vitest';
import { encodeQueryValue, parseQuery } from './address.ts';
import { parseDate } from './date.ts';
import { md5, sprintf, toBase64, utf8Bytes } from './text.ts';
import { readZip, unzipFromBase64, zipToBase64 } from './zip.ts';

test('Chinese text is encoded by its UTF-8 bytes', () => {
  expect(toBase64('中文!')).toBe('5Lit5paHIQ==');
  expect(md5('中文')).toBe('a7bac2239fcdcb3a067903d8077c4a07');
});

test('a format without arguments keeps its percent signs', () => {
  expect([sprintf('100%'), sprintf('%02d%%', 5)]).toEqual(['100%', '05%']);
});

test('a value survives a query whatever it holds, and a broken query does not throw', () => {
  const name = 'a&b=#中 %41+';
  expect(parseQuery(`?name=${encodeQueryValue(name)}&bad=%E4&sum=1=1`)).toEqual({
    name,
    bad: '%E4',
    sum: '1=1',
  });
});

test('an archive is read in its own order, without its folders', () => {
  const bytes = zipSync({
    'tables/': new Uint8Array(),
    'b.json': utf8Bytes('乙'),
    'a.json': utf8Bytes('甲'),
  });
  expect(readZip(bytes)).toEqual([
    { name: 'b.json', text: '乙' },
    { name: 'a.json', text: '甲' },
  ]);
});

const archive = zipToBase64('data.txt', '修仙'.repeat(100));

test.each([
  ['whole', 'data.txt', archive, { ok: true, text: '修仙'.repeat(100) }],
  ['without the entry', 'other.txt', archive, { ok: false, reason: 'missing' }],
  ['cut short', 'data.txt', archive.slice(0, 60), { ok: false, reason: 'broken' }],
  ['no base64', 'data.txt', '{坏}', { ok: false, reason: 'broken' }],
  ['empty', 'data.txt', '', { ok: false, reason: 'broken' }],
])('an archive that is %s is told as such', (_state, name, base64, result) => {
  expect(unzipFromBase64(name, base64)).toEqual(result);
});

test.each([
  ['2021-05-01', Date.UTC(2021, 4, 1)],
  ['2021-5-1', Date.UTC(2021, 4, 1)],
  ['2021/05/01 8:30', new Date(2021, 4, 1, 8, 30).getTime()],
])('the date %s reads the same on every host', (text, time) => {
  expect(parseDate(text)).toBe(time);
});
