import { mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { basename, dirname, join, relative, resolve, sep } from 'node:path';
import { build, type Plugin } from 'vite';
import { ROOT } from '../../resources/build/cache.ts';
import type { Entry } from '../../resources/build/Workshop.ts';
import { FACES } from '../../resources/fonts/faces.ts';
import { cutFont } from '../../resources/fonts/index.ts';
import { type PackingList, pathInBuiltGame } from '../../src/engine/platform/messenger/Packages.ts';
import { findUnreachableAddresses } from '../addresses.ts';
import { makeAllResources } from '../bundle.ts';
import { writeLicenseNotices } from '../licenseNotices.ts';
import { replacePrivateMembers } from '../plainMembers.ts';
import { viteConfig } from '../viteConfig.ts';
import { type GameFile, pack } from './packing.ts';
import { renameFont } from './renameFont.ts';

const MB = 1024 * 1024;
const MAIN_PACKAGE_MAX_BYTES = 4 * MB;
const FOLDER_MAX_BYTES = 30 * MB;
/** The mini-game's time-out for all requests. The SDK sets none, and the game's start waits for one of the SDK's requests. */
const REQUEST_TIMEOUT_MS = 10_000;
const SHORTEST_MUSIC_MS = 10_000;

/** The source of each built script, by the script's path in the built folder. */
const ENTRY_OF_SCRIPT = {
  'game.js': 'game.ts',
  'workers/gif.js': 'gifWorker.ts',
  'openData/index.js': 'openData.ts',
};

async function toGameFile({ path, file, duration = 0 }: Entry): Promise<GameFile> {
  if (!path.endsWith('.woff2'))
    return { url: path, content: readFileSync(file), isMusic: duration >= SHORTEST_MUSIC_MS };
  const face = basename(path, '.woff2') as keyof typeof FACES;
  const family = `Game${Object.keys(FACES).indexOf(face) + 1}`;
  return { url: path, content: renameFont(await cutFont(FACES[face].file, 'sfnt'), family) };
}

async function buildScript(
  entry: string,
  target: string,
  settingsFile: string,
  list: PackingList,
  noticesPlugin: Plugin,
): Promise<void> {
  await build({
    ...viteConfig,
    resolve: { alias: { '#settings': resolve(settingsFile) } },
    plugins: [replacePrivateMembers(), noticesPlugin],
    define: { PACKING_LIST: JSON.stringify(list) },
    logLevel: 'warn',
    build: {
      target: 'es2017',
      outDir: dirname(target),
      emptyOutDir: false,
      modulePreload: false,
      chunkSizeWarningLimit: MAIN_PACKAGE_MAX_BYTES / 1024,
      rolldownOptions: {
        input: join(ROOT, 'hosts/messenger/entry', entry),
        // Replace `import.meta`, which is a syntax error in a script that isn't a module.
        transform: { define: { 'import.meta': '{}' } },
        output: { format: 'iife', entryFileNames: basename(target), codeSplitting: false },
      },
    },
  });
}

/** Returns the size of each package in bytes, starting with the main package. */
function measurePackages(folder: string, subpackages: string[]): Map<string, number> {
  const sizes = new Map(['main', ...subpackages].map(name => [name, 0]));
  for (const entry of readdirSync(folder, { recursive: true, withFileTypes: true }).filter(each =>
    each.isFile(),
  )) {
    const file = join(entry.parentPath, entry.name);
    const [top] = relative(folder, file).split(sep);
    const name = sizes.has(top) ? top : 'main';
    sizes.set(name, sizes.get(name)! + statSync(file).size);
  }
  return sizes;
}

/** Builds the game for the messenger into `outDir`. Returns the size of the main package and of each subpackage, in bytes. */
export async function bundleForMessenger(outDir: string, settingsFile: string): Promise<Map<string, number>> {
  const unreachable = findUnreachableAddresses(JSON.parse(readFileSync(settingsFile, 'utf8')));
  if (unreachable.length) {
    throw new Error(
      `The messenger needs https addresses. Name a file in SETTINGS that has them for: ${unreachable.join(', ')}.`,
    );
  }
  const files = await Promise.all((await makeAllResources()).map(toGameFile));
  const list = pack(files);
  const subpackages = [...new Set(Object.values(list).flatMap(({ subpackage }) => subpackage ?? []))].sort();
  const write = (path: string, content: string | Buffer) => {
    mkdirSync(dirname(join(outDir, path)), { recursive: true });
    writeFileSync(join(outDir, path), content);
  };

  rmSync(outDir, { recursive: true, force: true });
  for (const { url, content } of files) write(pathInBuiltGame(url, list[url]), content);
  // Add a `game.js` to each subpackage. The messenger runs it once the subpackage is loaded, and refuses a subpackage without
  // it.
  for (const name of subpackages) write(`${name}/game.js`, '// Resources only.\n');
  const manifest = {
    deviceOrientation: 'portrait',
    showStatusBar: false,
    networkTimeout: { request: REQUEST_TIMEOUT_MS },
    workers: 'workers',
    openDataContext: 'openData',
    subpackages: subpackages.map(name => ({ name, root: `${name}/` })),
  };
  write('game.json', JSON.stringify(manifest, null, 2));
  const noticesPlugin = writeLicenseNotices(outDir);
  for (const [target, entry] of Object.entries(ENTRY_OF_SCRIPT))
    await buildScript(entry, join(outDir, target), settingsFile, list, noticesPlugin);

  const sizes = measurePackages(outDir, subpackages);
  const total = [...sizes.values()].reduce((sum, size) => sum + size, 0);
  for (const [what, size, limit] of [
    ['The main package', sizes.get('main')!, MAIN_PACKAGE_MAX_BYTES],
    ['The folder', total, FOLDER_MAX_BYTES],
  ] as const) {
    if (size > limit) throw new Error(`${what} has ${size} bytes; the messenger takes ${limit}.`);
  }
  return sizes;
}
