import { expect, test } from 'vitest';
import { ROOT } from '../resources/build/cache.ts';
import { runSteps } from './steps.ts';

const FAILS = ['node', '--eval', 'process.exit(1)'];

// In Windows the shell reports a missing program, by the code of a failure.
test.skipIf(process.platform === 'win32')('a missing program is named, and is no failed step', async () => {
  await expect(runSteps(ROOT, [[['no-such-tool']]])).rejects.toThrow('no-such-tool');
  await expect(runSteps(ROOT, [[['no-such-tool'], FAILS]])).rejects.toThrow('no-such-tool');
  expect(await runSteps(ROOT, [[FAILS]])).toBe(false);
  expect(await runSteps(ROOT, [[FAILS, FAILS]])).toBe(false);
});
