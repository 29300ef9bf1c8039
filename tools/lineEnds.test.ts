import { spawnSync } from 'node:child_process';
import { expect, test } from 'vitest';

// As a clone gets it. Who has the sources without Git has them as they are.
const cloned = spawnSync(
  'git',
  ['-c', 'core.autocrlf=true', 'cat-file', '--filters', 'HEAD:./docs/services.md'],
  { encoding: 'utf8' },
);

test.skipIf(cloned.status !== 0)("a clone keeps its line ends with Git for Windows' usual setting", () => {
  expect(cloned.stdout).toContain('\n');
  expect(cloned.stdout).not.toContain('\r');
});
