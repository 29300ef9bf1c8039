import { normalize } from 'node:path';
import { expect, test } from 'vitest';
import { ROOT } from '../resources/build/cache.ts';
import { findTests, runSteps } from './steps.ts';

const FAILS = ['node', '--eval', 'process.exit(1)'];

// Skipped on Windows: there, a missing program looks like a program that has failed.
test.skipIf(process.platform === 'win32')(
  'if a build step needs a program that is not installed, the error message names this program',
  async () => {
    await expect(runSteps(ROOT, [[['no-such-tool']]])).rejects.toThrow('no-such-tool');
    await expect(runSteps(ROOT, [[['no-such-tool'], FAILS]])).rejects.toThrow('no-such-tool');
    expect(await runSteps(ROOT, [[FAILS]])).toBe(false);
    expect(await runSteps(ROOT, [[FAILS, FAILS]])).toBe(false);
  },
);

test.each([
  ['src/game/view/windows/pastimes', ['tests/windows', 'tests/payout', 'tests/pastimes']],
  [
    'src/game/control/game/sect',
    ['src/game/control/game/sect', 'tests/sect', 'tests/windows', 'tests/payout'],
  ],
  ['src/engine/text/Text.ts', ['src/engine/text/Text.test.ts']],
  [
    'src/game/control/game/WifeMgr.ts',
    ['tests/companions', 'tests/lobby', 'tests/sect', 'tests/windows', 'tests/payout'],
  ],
  [
    'src/com/qj_common/inner_platform',
    ['src/com/qj_common/inner_platform', 'tests/framework', 'tests/messenger'],
  ],
  [
    'src/game/view/windows/shared/PrizeTable.ts',
    ['tests/windows', 'tests/payout', 'tests/blessings', 'tests/quiz'],
  ],
  ['src/game/view/turtle', ['tests/windows', 'tests/turtle', 'tests/arcade']],
  ['tests/save/lives', ['tests/save/lives']],
  // If the command names tests itself, the tests of the screens are left out.
  ['src/game/control/game/WifeMgr.ts tests/companions', ['tests/companions']],
  // These files and folders have no tests of their own.
  ['src/engine/text/Face.ts', ['src/engine/text']],
  ['src/engine/text/Face.ts src/ui/list/newFile.ts', ['src/engine/text', 'src/ui/list']],
  ['src/game/def/GameDef.ts', ['src/game', 'tests/wholeGame']],
  ['src/Main.ts', ['tests/startUp']],
  ['resources/landscapes', ['resources']],
  ['tests/sect/steps.ts', ['tests/sect']],
  ['tests/player settings.json', []],
])('the tests for %s are in %j', (folder, places) => {
  expect(findTests(ROOT, normalize(folder).split(' ')).sort()).toEqual(places.map(normalize).sort());
});
