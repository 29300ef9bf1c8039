// npm run check FILE_OR_FOLDER ...: formats these files, and compiles and tests them in a copy of the last commit. So changes
// in other files can't affect the result.
import { execFileSync } from 'node:child_process';
import { cpSync, existsSync, mkdtempSync, rmSync, symlinkSync, unlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, relative, resolve } from 'node:path';
import { CACHE, ROOT } from '../resources/build/cache.ts';
import { COMPILE, findTests, MAKE_CLASSES, runSteps } from './steps.ts';

const paths = process.argv.slice(2).map(path => relative(ROOT, resolve(process.env.INIT_CWD ?? '', path)));
const git = (...args: string[]) => execFileSync('git', args, { cwd: ROOT });
const exists = (path: string) => existsSync(join(ROOT, path));
/** Whether the last commit contains this file or folder. It may have been deleted since then. */
const isCommitted = (path: string) => git('ls-tree', 'HEAD', '--', path).length > 0;
const isInside = (path: string) =>
  path !== '' && !path.startsWith('..') && (exists(path) || isCommitted(path));

async function checkOnCopy(): Promise<boolean> {
  const copy = mkdtempSync(join(tmpdir(), 'check-'));
  const modules = join(copy, 'node_modules');
  git('worktree', 'add', '--quiet', '--detach', copy);
  symlinkSync(join(ROOT, 'node_modules'), modules, 'junction');
  try {
    for (const path of paths) {
      rmSync(join(copy, path), { recursive: true, force: true });
      if (exists(path)) cpSync(join(ROOT, path), join(copy, path), { recursive: true });
    }
    const env = { RESOURCE_CACHE: CACHE };
    if (!(await runSteps(copy, [MAKE_CLASSES, COMPILE], env))) return false;
    const tests = findTests(copy, paths);
    if (!tests.length) {
      console.log(
        'No test was run, because these paths have none. Also name a folder of tests that covers them.',
      );
      return true;
    }
    console.log(`Running the tests in ${tests.join(', ')}`);
    return await runSteps(copy, [[['vitest', 'run', '--passWithNoTests', ...tests]]], env);
  } finally {
    unlinkSync(modules);
    git('worktree', 'remove', '--force', copy);
  }
}

if (!paths.length || !paths.every(isInside)) {
  console.error('Name one or more files or folders of the repository: npm run check src/ui');
  process.exit(2);
}
const format = ['biome', 'check', '--write', '--error-on-warnings', ...paths.filter(exists)];
// Without a path, Biome would format the whole repository.
const formatted = !paths.some(exists) || (await runSteps(ROOT, [[format]]));
const passed = formatted && (await checkOnCopy());
const others = git('status', '--short', '--', '.', ...paths.map(path => `:!${path}`));
if (!passed && others.length)
  console.error(`Changed too, but not named and so not part of this check:\n${others}`);
process.exitCode = passed ? 0 : 1;
