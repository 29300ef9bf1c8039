import { execFile, spawnSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { dirname, join, normalize, relative, sep } from 'node:path';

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

/** The folders of the game's rules, and of the scenes and windows that use them. */
const [RULES, SCREENS] = ['src/game/control', 'src/game/view'].map(normalize);

/** Where in `tests` the tests for a folder are, besides those in its namesake. `windows` covers the screens of all features. */
const MORE_TESTS: Record<string, string | undefined> = {
  cattle: 'arcade',
  com: 'framework',
  components: 'windows',
  fields: 'save/fields.test.ts',
  hoodle: 'arcade',
  inner_rule: 'videos',
  inner_serverdata: 'save',
  loading: 'startUp',
  pinball: 'hoodle',
  turtle: 'arcade',
  view: 'windows',
};

/**
 * Returns where the tests for these files and folders are: beside them, and in the folders of `tests` that have the same name
 * as a part of their paths, or as a folder inside them. For example, `tests/quiz` contains the plays for all folders called
 * `quiz`. For the rules of the game, this also finds the tests of all features whose screens use them, unless `folders` names
 * tests itself.
 */
export function findTests(root: string, folders: string[]): string[] {
  const sources = folders.filter(folder => !folder.startsWith('tests'));
  const files = sources.flatMap(source => filesIn(root, source));
  const screens = sources.length === folders.length ? findScreensThatUse(root, files) : [];
  const names = new Set([...sources, ...files, ...screens].flatMap(path => path.split(sep)));
  const plays = [...names].flatMap(name => [name, MORE_TESTS[name] ?? name]);
  const ownTests = folders.map(path => path.replace(/(\.test)?\.ts$/, '.test.ts'));
  const places = new Set([...ownTests, ...plays.map(name => join('tests', name))]);
  return [...places].filter(place => filesIn(root, place).some(file => file.endsWith('.test.ts')));
}

/** Returns the folders of all scenes and windows that import one of these files, relative to the folder of all screens. */
function findScreensThatUse(root: string, files: string[]): string[] {
  const rules = files.filter(file => file.startsWith(RULES));
  const usesRules = (screen: string) =>
    [...readFileSync(join(root, screen), 'utf8').matchAll(/from '(\..*?)'/g)].some(([, path]) =>
      rules.includes(join(dirname(screen), path)),
    );
  const screens = rules.length ? filesIn(root, SCREENS) : [];
  const folders = screens.filter(usesRules).map(screen => relative(SCREENS, dirname(screen)));
  return folders.filter(folder => folder !== '');
}

/** Returns the paths of all source files in this folder. For a file, returns its own path. */
function filesIn(root: string, path: string): string[] {
  const place = join(root, path);
  if (!existsSync(place)) return [];
  if (!statSync(place).isDirectory()) return [path];
  const names = readdirSync(place, { recursive: true, encoding: 'utf8' });
  return names.filter(name => name.endsWith('.ts')).map(name => join(path, name));
}
