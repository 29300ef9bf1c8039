/*
 * Checks text encoding, query values and reading zip archives, mostly with non-ASCII text, where
 * bytes and characters differ. The archives are built in memory, and some are then damaged to test
 * how reading fails.
 */
import { zipSync } from 'fflate';
import { expect, test } from 'vitest';
import { encodeQueryValue } from './address.ts';
import { md5, sprintf, toBase64, utf8Bytes } from './text.ts';
import { readZip, unzipFromBase64, zipToBase64 } from './zip.ts';

test('Chinese text is encoded by its UTF-8 bytes', () => {
  expect(toBase64('中文!')).toBe('5Lit5paHIQ==');
  expect(md5('中文')).toBe('a7bac2239fcdcb3a067903d8077c4a07');
});

test('sprintf keeps a percent sign that belongs to the text', () => {
  expect([sprintf('100%'), sprintf('%02d%%', 5)]).toEqual(['100%', '05%']);
});

test('`encodeQueryValue` can put any text into an address, and special characters arrive unchanged', () => {
  const name = 'a&b=#中 %41+';
  // Left unencoded, "&" would end the value, "#" would end the query, "+" would arrive as a space
  // and "%41" as "A".
  expect(new URL(`https://a.example/?name=${encodeQueryValue(name)}`).searchParams.get('name')).toBe(name);
  // The slice leaves half of a surrogate pair, for which `encodeURIComponent` would throw.
  expect(encodeQueryValue('😀'.slice(0, 1))).toMatch(/^(%[\dA-F]{2})+$/);
});

test('readZip returns the files in the order of the archive, without its folders', () => {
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

test('a file that is larger than its archive declares is cut off at the declared size', () => {
  const bytes = zipSync({ 'a.json': utf8Bytes('[]'.repeat(1e6)) });
  const fields = new DataView(bytes.buffer);
  // Without an archive comment, the end record's last six bytes start with the offset of the
  // central directory. In the directory's first entry, the unpacked size is at byte 24. Writing 10
  // there changes `bytes` itself, since both share one buffer.
  const directory = fields.getUint32(bytes.length - 6, true);
  fields.setUint32(directory + 24, 10, true);
  expect(readZip(bytes)).toEqual([{ name: 'a.json', text: '[]'.repeat(5) }]);
});

/**
 * Built outside the tests because the table below needs it while the tests are still being
 * registered.
 */
const archive = zipToBase64('data.txt', '修仙'.repeat(100));

test.each([
  ['a complete archive', 'data.txt', archive, { ok: true, text: '修仙'.repeat(100) }],
  ['an archive without the file', 'other.txt', archive, { ok: false, reason: 'missing' }],
  ['an archive that is cut short', 'data.txt', archive.slice(0, 60), { ok: false, reason: 'broken' }],
  ['a text that is no base64', 'data.txt', '{坏}', { ok: false, reason: 'broken' }],
  ['an empty text', 'data.txt', '', { ok: false, reason: 'broken' }],
  [
    'a file that is too large',
    'data.txt',
    zipToBase64('data.txt', ' '.repeat(17e6)),
    { ok: false, reason: 'broken' },
  ],
])(
  'reading a file from a base64-encoded zip archive returns the text or the reason of the failure: %s',
  (_state, name, base64, result) => {
    // Failures come back as values instead of exceptions, and "missing" is kept apart from
    // "broken". The shortened archive has 60 characters, a multiple of four, so it is still valid
    // base64 and only the zip data is incomplete.
    expect(unzipFromBase64(name, base64)).toEqual(result);
  },
);
