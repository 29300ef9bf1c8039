import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import { dependencies } from '../../package.json';

const RESOURCE_MAKERS = ['Microsoft', 'Adobe', 'ZCOOL KuaiLe Project', 'SIL OPEN FONT LICENSE', 'Frank Wen'];

/** The build heads a notice for every package that the bundler took into a script, also where it found no text for it. */
export function expectLicenseNotices(folder: string): void {
  const [, ...notices] = readFileSync(join(folder, 'licenses.txt'), 'utf8').split(/^## /m);
  expect(notices.filter(notice => !/copyright/i.test(notice))).toEqual([]);
  const expected = [...Object.keys(dependencies).map(name => `${name} - `), ...RESOURCE_MAKERS];
  expect(expected.filter(words => !notices.join('').includes(words))).toEqual([]);
}
