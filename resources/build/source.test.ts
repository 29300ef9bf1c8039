import { join } from 'node:path';
import { runInThisContext } from 'node:vm';
import { expect, test } from 'vitest';
import { ROOT } from './cache.ts';
import { callerOutside } from './source.ts';

test('a mistake is reported with the right file and line, even if the name of its folder contains brackets', () => {
  const filename = join(ROOT, "Bob's games (1)/icons.ts");
  const callInSecondLine = runInThisContext('\nfunc => func()', { filename });
  expect(callInSecondLine(callerOutside)()).toBe("Bob's games (1)/icons.ts:2");
});
