import { execFile, spawnSync } from 'node:child_process';
import { existsSync, readdirSync, statSync } from 'node:fs';
import { join, sep } from 'node:path';

type Step = string[];

const missingToolError = (tool: string, { message }: Error) =>
  new Error(`Can't run the program "${tool}" (${message}). "npm ci" installs it, and "npm run" finds it.`);

/**
 * Runs programs from `node_modules`, group after group, until one fails. The programs of a group run in parallel. Returns
 * whether all have succeeded, and rejects if one can't be started.
 */
export async function runSteps(cwd: string, groups: Step[][], env: NodeJS.ProcessEnv = {}): Promise<boolean> {
  const options = { cwd, env: { ...process.env, ...env }, shell: process.platform === 'win32' };
  const runAlone = ([tool, ...args]: Step) => {
    const { status, error } = spawnSync(tool, args, { ...options, stdio: 'inherit' });
    if (error) throw missingToolError(tool, error);
    return status === 0;
  };
  // Print each program's output in one piece when it has ended. Otherwise, the outputs would mix.
  const runInParallel = ([tool, ...args]: Step) =>
    new Promise<boolean>((resolve, reject) => {
      execFile(tool, args, { ...options, maxBuffer: Infinity }, (failure, output, errors) => {
        process.stdout.write(output + errors);
        // The code is a string if the program couldn't be started, and a number if it ran and failed.
        if (typeof failure?.code === 'string') reject(missingToolError(tool, failure));
        else resolve(!failure);
      });
    });
  for (const group of groups) {
    const passed = group.length > 1 ? await Promise.all(group.map(runInParallel)) : group.map(runAlone);
    if (passed.includes(false)) return false;
  }
  return true;
}

/** Generates the classes of the UI components, without which the game doesn't compile. */
export const MAKE_CLASSES: Step[] = [['tsx', 'resources/build/main.ts', '--data']];
export const COMPILE_GAME: Step = ['tsc', '-p', 'tsconfig.game.json'];
export const COMPILE: Step[] = [['tsc'], COMPILE_GAME];

/**
 * For folders that have no namesake in `tests`: the folder with their tests. `tests/windows` covers the screens of all features.
 */
const TEST_FOLDERS: Record<string, string | undefined> = {
  com: 'framework',
  components: 'windows',
  jackpot: 'luck',
  loading: 'startUp',
  lottery: 'luck',
  view: 'windows',
  welfare: 'newcomer',
  winPhone: 'luck',
};

/**
 * Returns where the tests for these folders are: in the folders themselves, and in the folders of `tests` that have the same
 * name as a part of their paths. For example, `tests/quiz` contains the plays for all folders called `quiz`.
 */
export function findTests(root: string, folders: string[]): string[] {
  const names = folders.flatMap(folder => (folder.startsWith('tests') ? [] : folder.split(sep)));
  const plays = names.map(name => join('tests', TEST_FOLDERS[name] ?? name));
  return [...new Set([...folders, ...plays])].filter(folder => hasTests(join(root, folder)));
}

function hasTests(path: string): boolean {
  if (!existsSync(path)) return false;
  const files = statSync(path).isDirectory() ? readdirSync(path, { recursive: true }) : [path];
  return files.some(file => file.toString().endsWith('.test.ts'));
}
