import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import { dependencies } from '../../package.json';

const RESOURCE_MAKERS = ['Microsoft', 'Adobe', 'ZCOOL KuaiLe Project', 'SIL OPEN FONT LICENSE', 'Frank Wen'];

/**
 * Checks that `licenses.txt` has a copyright notice for each package that the build contains. A package without a license text
 * still has a heading in the file, and makes the test fail.
 */
export function expectLicenseNotices(folder: string): void {
  const [, ...notices] = readFileSync(join(folder, 'licenses.txt'), 'utf8').split(/^## /m);
  expect(notices.filter(notice => !/copyright/i.test(notice))).toEqual([]);
  const expected = [...Object.keys(dependencies).map(name => `${name} - `), ...RESOURCE_MAKERS];
  expect(expected.filter(words => !notices.join('').includes(words))).toEqual([]);
}
