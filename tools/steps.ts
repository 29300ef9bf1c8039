import { execFile, spawnSync } from 'node:child_process';
import { existsSync, readdirSync, statSync } from 'node:fs';
import { basename, join, sep } from 'node:path';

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

/** Where in `tests` the tests for a folder are, besides those in its namesake. `windows` covers the screens of all features. */
const MORE_TESTS: Record<string, string | undefined> = {
  cattle: 'arcade',
  com: 'framework',
  components: 'windows',
  dividends: 'blessings',
  fields: 'save/fields.test.ts',
  hoodle: 'arcade',
  inner_rule: 'videos',
  inner_serverdata: 'save',
  jackpot: 'luck',
  loading: 'startUp',
  lottery: 'luck',
  pinball: 'hoodle',
  turtle: 'arcade',
  view: 'windows',
  welfare: 'newcomer',
  winPhone: 'luck',
};

/**
 * Returns where the tests for these folders are: in the folders themselves, and in the folders of `tests` that have the same
 * name as a part of their paths, or as a folder inside them. For example, `tests/quiz` contains the plays for all folders
 * called `quiz`.
 */
export function findTests(root: string, folders: string[]): string[] {
  const paths = folders
    .filter(folder => !folder.startsWith('tests'))
    .flatMap(folder => [folder, ...filesIn(join(root, folder))]);
  const names = new Set(paths.flatMap(path => path.split(sep)));
  const plays = [...names].flatMap(name => [name, MORE_TESTS[name] ?? name]);
  const places = new Set([...folders, ...plays.map(name => join('tests', name))]);
  return [...places].filter(place => filesIn(join(root, place)).some(file => file.endsWith('.test.ts')));
}

/** Returns the relative paths of all files and folders inside this folder. For a file, returns its name. */
function filesIn(path: string): string[] {
  if (!existsSync(path)) return [];
  return statSync(path).isDirectory()
    ? readdirSync(path, { recursive: true, encoding: 'utf8' })
    : [basename(path)];
}
