import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { charactersIn } from './characters.ts';

test('the fonts contain the characters of sources and tables, but not those that occur only in tests', () => {
  const root = mkdtempSync(join(tmpdir(), 'fonts-'));
  onTestFinished(() => rmSync(root, { recursive: true }));
  mkdirSync(join(root, 'src/deep'), { recursive: true });
  writeFileSync(join(root, 'src/deep/toast.ts'), "toast('仙玉𠮷')");
  writeFileSync(join(root, 'src/words.csv'), '成,仙');
  writeFileSync(join(root, 'src/toast.test.ts'), '测');

  const characters = [...charactersIn(root, ['src'])];

  expect(characters).toEqual(expect.arrayContaining([...'仙玉𠮷成…~ 0']));
  expect(characters).not.toContain('测');
});
