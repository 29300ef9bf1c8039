import { existsSync, readFileSync, realpathSync, rmSync } from 'node:fs';
import { basename, dirname, join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build, type InlineConfig, normalizePath, type Plugin, type Rolldown } from 'vite';
import { CACHE, digest, ROOT, writeWhole } from '../../resources/build/cache.ts';

/** Vite names files without symbolic links, and with slashes on Windows too. */
const PROJECT_FOLDER = normalizePath(realpathSync(ROOT));
const BUNDLE_FOLDER = normalizePath(join(CACHE, 'tests'));
const GAME_MODULES_FILE = `${PROJECT_FOLDER}/tests/player/gameModules.ts`;
const PIXI_FILE = `${PROJECT_FOLDER}/src/engine/pixi.ts`;
const IS_PIXI = /\/pixi\.ts$/;

interface PreparedGame {
  /** Exports `loadGame`, which gives `gameModules` anew. */
  script: string;
  pixi: string;
  /** The names that each of the modules exports, by its file. */
  exports: Map<string, string[]>;
}

/** One script, in which every module still runs only when it is first asked for. */
async function bundleToOneScript(entry: string, config: InlineConfig): Promise<Rolldown.OutputChunk> {
  const { output } = (await build({
    ...config,
    configFile: false,
    root: PROJECT_FOLDER,
    logLevel: 'error',
    build: {
      ssr: entry,
      write: false,
      minify: false,
      sourcemap: true,
      target: 'esnext',
      rolldownOptions: {
        treeshake: false,
        output: {
          codeSplitting: false,
          strictExecutionOrder: true,
          keepNames: true,
          sourcemapPathTransform: (source, map) => resolve(dirname(map), source),
        },
      },
    },
  })) as Rolldown.RolldownOutput;
  return output[0];
}

/** PixiJS is seven hundred files, which stay the same from run to run and are loaded once. */
async function preparePixi(): Promise<string> {
  const sources = [
    PIXI_FILE,
    join(PROJECT_FOLDER, 'src/engine/polyfills.ts'),
    join(PROJECT_FOLDER, 'package-lock.json'),
  ];
  const file = `${BUNDLE_FOLDER}/pixi-${digest(...sources.map(source => readFileSync(source)))}.mjs`;
  if (!existsSync(file))
    await writeWhole(file, (await bundleToOneScript(PIXI_FILE, { ssr: { noExternal: true } })).code);
  return file;
}

async function prepare(): Promise<PreparedGame> {
  const pixi = await preparePixi();
  const exports = new Map<string, string[]>();
  const plugin: Plugin = {
    name: 'game-of-tests',
    enforce: 'pre',
    resolveId: source =>
      IS_PIXI.test(source) ? { id: pathToFileURL(pixi).href, external: 'absolute' } : undefined,
    transform(code, id) {
      // Tests read exports when they import them.
      if (/^export let /m.test(code)) throw new Error(`${id} exports a variable, not a constant.`);
    },
    generateBundle() {
      for (const id of this.getModuleInfo(GAME_MODULES_FILE)!.dynamicallyImportedIds)
        exports.set(id, this.getModuleInfo(id)?.exports ?? []);
    },
  };
  const { code, map } = await bundleToOneScript(GAME_MODULES_FILE, { plugins: [plugin] });
  const script = `${BUNDLE_FOLDER}/game-${process.pid}.mjs`;
  process.once('exit', () => {
    for (const file of [script, `${script}.map`]) rmSync(file, { force: true });
  });
  await writeWhole(`${script}.map`, map!.toString());
  // As a function, it is read once and runs anew for each load. All lines stay where they are.
  const body = code
    .replace(/^(?!import )/m, 'export const loadGame = () => { ')
    .replace('export { gameModules };', 'return gameModules; };');
  await writeWhole(script, `${body}\n//# sourceMappingURL=${basename(script)}.map`);
  return { script, pixi, exports };
}

/**
 * Gives the game to tests as one script. File by file, its thousand modules would take each test file seconds.
 * An import from `src/` finds the same module as ever, and `vi.resetModules()` starts all of them anew.
 */
export function prepareGame(): Plugin {
  let isWatching = false;
  let preparing: Promise<PreparedGame | undefined> | undefined;
  const prepared = () => {
    preparing ??= prepare().catch(error => {
      console.warn(`The game is loaded file by file, since it can't be prepared: ${error.message}`);
      return undefined;
    });
    return preparing;
  };

  return {
    name: 'prepare-game',
    enforce: 'pre',
    config: () => ({ test: { server: { deps: { external: [/\/(pixi|game)-\w+\.mjs$/] } } } }),
    configureVitest({ vitest }) {
      // Then a change must find the tests that import its file.
      isWatching = vitest.config.watch;
    },
    async resolveId(source) {
      if (!isWatching && IS_PIXI.test(source)) return (await prepared())?.pixi;
    },
    async load(id) {
      if (isWatching || !/\/(src|tests\/player)\//.test(id)) return;
      const game = await prepared();
      if (id === GAME_MODULES_FILE && game)
        return `import { loadGame } from '${game.script}'; export const gameModules = loadGame();`;
      const names = game?.exports.get(id);
      if (!names) return;
      return `import { gameModules } from '${GAME_MODULES_FILE}';
        const module = await gameModules['${id.slice(PROJECT_FOLDER.length)}']();
        export const { ${names.filter(name => name !== 'default').join(', ')} } = module;
        ${names.includes('default') ? 'export default module.default;' : ''}`;
    },
  };
}
