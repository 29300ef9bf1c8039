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
const COMPILE_GAME: Step = ['tsc', '-p', 'tsconfig.game.json'];
export const COMPILE: Step[] = [['tsc'], COMPILE_GAME];

/** The folders of the game, of its rules, of the scenes and windows that use the rules, and of the parts that windows share. */
const [GAME, RULES, SCREENS, SHARED_PARTS] = [
  'src/game',
  'src/game/control',
  'src/game/view',
  'src/game/view/windows/shared',
].map(normalize);

/**
 * Where in `tests` the tests for a folder or file are, besides those in its namesake. `windows` covers the screens of all
 * features, and `payout` all their rewards.
 */
const MORE_TESTS: Record<string, string | undefined> = {
  'AccountBinding.ts': 'payout',
  'DayChange.ts': 'save',
  'Levels.ts': 'save',
  'Main.ts': 'startUp',
  'MoneyFields.ts': 'payout',
  'ProcessMgr.ts': 'startUp',
  'RecordOwner.ts': 'save',
  'RedPackets.ts': 'save',
  'Session.ts': 'save',
  'WinGetRedBag.ts': 'lobby',
  cattle: 'arcade',
  com: 'framework',
  components: 'windows',
  fields: 'save/fields.test.ts',
  hoodle: 'arcade',
  inner_rule: 'videos',
  inner_serverdata: 'save',
  loading: 'startUp',
  netvo: 'payout',
  pinball: 'hoodle',
  turtle: 'arcade',
  view: 'windows',
  windows: 'payout',
};

/**
 * Returns where the tests for these files and folders are. For a path that has none, returns the nearest folder above it that
 * contains tests, and for the game's code also the plays of the whole game. If `folders` names tests itself, leaves out tests
 * that are only distantly related to the other paths.
 */
export function findTests(root: string, folders: string[]): string[] {
  const namesTests = folders.some(isInTests);
  const found = folders.flatMap(path => {
    const ownTests = path.replace(/(\.test)?\.ts$/, '.test.ts');
    const plays = isInTests(path) ? [] : findPlays(root, path, namesTests);
    const places = [ownTests, ...plays].filter(place => hasTests(root, place));
    if (places.length || (namesTests && !isInTests(path))) return places;
    const wholeGame = path.startsWith(GAME) ? [join('tests', 'wholeGame')] : [];
    return [...findTestsAbove(root, path), ...wholeGame];
  });
  return [...new Set(found)];
}

const isInTests = (path: string) => path.startsWith('tests');
const hasTests = (root: string, path: string) => filesIn(root, path).some(file => file.endsWith('.test.ts'));

/**
 * Returns the folders of `tests` that have the same name as a part of this path, or as a folder inside it. For example,
 * `tests/quiz` contains the plays for all folders called `quiz`. For the rules of the game and for the parts that windows share,
 * also returns the folders for all features whose screens use them, unless `withoutScreens` is true.
 */
function findPlays(root: string, path: string, withoutScreens: boolean): string[] {
  const files = filesIn(root, path);
  const screens = withoutScreens ? [] : findScreensThatUse(root, files);
  const names = new Set([path, ...files, ...screens].flatMap(place => place.split(sep)));
  return [...names].flatMap(name => [name, MORE_TESTS[name] ?? name]).map(name => join('tests', name));
}

/** Returns the nearest folder above this path that contains tests, but never all of `tests` or the whole repository. */
function findTestsAbove(root: string, path: string): string[] {
  const folder = dirname(path);
  if (folder === '.' || folder === 'tests') return [];
  return hasTests(root, folder) ? [folder] : findTestsAbove(root, folder);
}

/**
 * Returns the folders of all scenes and windows that import one of these rules or shared parts, relative to the folder of all
 * screens.
 */
function findScreensThatUse(root: string, files: string[]): string[] {
  const used = files.filter(file => file.startsWith(RULES) || file.startsWith(SHARED_PARTS));
  const usesOne = (screen: string) =>
    [...readFileSync(join(root, screen), 'utf8').matchAll(/from '(\..*?)'/g)].some(([, path]) =>
      used.includes(join(dirname(screen), path)),
    );
  const screens = used.length ? filesIn(root, SCREENS) : [];
  const folders = screens.filter(usesOne).map(screen => relative(SCREENS, dirname(screen)));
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
