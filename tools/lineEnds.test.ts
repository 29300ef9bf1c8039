import { spawnSync } from 'node:child_process';
import { expect, test } from 'vitest';

// Reads a file as Git for Windows would check it out. Outside a Git repository, the command fails, and the test is skipped.
const cloned = spawnSync(
  'git',
  ['-c', 'core.autocrlf=true', 'cat-file', '--filters', 'HEAD:./docs/services.md'],
  { encoding: 'utf8' },
);

test.skipIf(cloned.status !== 0)(
  'files keep their Unix line ends when Git for Windows clones the repository with its usual settings',
  () => {
    expect(cloned.stdout).toContain('\n');
    expect(cloned.stdout).not.toContain('\r');
  },
);
