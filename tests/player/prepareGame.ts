import { existsSync, readFileSync, realpathSync, rmSync } from 'node:fs';
import { basename, dirname, join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build, type InlineConfig, normalizePath, type Plugin, type Rolldown } from 'vite';
import { CACHE, digest, ROOT, writeWhole } from '../../resources/build/cache.ts';

/** The project's folder, written as Vite writes paths: without symbolic links, and with forward slashes even on Windows. */
const PROJECT_FOLDER = normalizePath(realpathSync(ROOT));
const BUNDLE_FOLDER = normalizePath(join(CACHE, 'tests'));
const GAME_MODULES_FILE = `${PROJECT_FOLDER}/tests/player/gameModules.ts`;
const PIXI_FILE = `${PROJECT_FOLDER}/src/engine/pixi.ts`;
const IS_PIXI = /\/pixi\.ts$/;

interface PreparedGame {
  /** Path of the bundled game. It exports `loadGame`, which runs all modules anew and returns them. */
  script: string;
  pixi: string;
  /** The names that each module exports, by the module's file. */
  exports: Map<string, string[]>;
}

/** Bundles all modules into one script. Each of them still runs only when it is first imported. */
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

/** Bundles PixiJS into a separate file. Later runs use the same file until PixiJS is updated. */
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
      // Refuse exported variables. Tests get a copy of each exported value, so they would miss later changes.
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
  // Wrap the modules in a function, so that they are parsed once but can run repeatedly. Add no lines, because the source map
  // must still fit.
  const [, imports, modules] =
    /^((?:import .*;\n)+)(?!import)([\s\S]*)export \{ gameModules \};/.exec(code) ?? [];
  if (!imports) throw new Error('the bundler has written the imports or the export in another form');
  const body = `${imports}export const loadGame = () => { ${modules}return gameModules; };`;
  await writeWhole(script, `${body}\n//# sourceMappingURL=${basename(script)}.map`);
  return { script, pixi, exports };
}

/**
 * Gives the game to tests as one script, because loading its thousand modules one by one would take seconds in each test file.
 * Imports from `src/` work as usual, and `vi.resetModules()` restarts all modules.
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
      // In watch mode, don't bundle the game. Otherwise, a changed file wouldn't rerun the tests that import it.
      isWatching = vitest.config.watch;
    },
    async resolveId(source) {
      if (!isWatching && IS_PIXI.test(source)) return (await prepared())?.pixi;
    },
    async load(id) {
      if (isWatching || !/\/(src|tests\/player)\//.test(id)) return;
      const game = await prepared();
      // Write paths with `JSON.stringify`, because the names of folders can contain apostrophes.
      if (id === GAME_MODULES_FILE && game)
        return `import { loadGame } from ${JSON.stringify(game.script)}; export const gameModules = loadGame();`;
      const names = game?.exports.get(id);
      if (!names) return;
      return `import { gameModules } from ${JSON.stringify(GAME_MODULES_FILE)};
        const module = await gameModules['${id.slice(PROJECT_FOLDER.length)}']();
        export const { ${names.filter(name => name !== 'default').join(', ')} } = module;
        ${names.includes('default') ? 'export default module.default;' : ''}`;
    },
  };
}
