import { execFile } from 'node:child_process';
import { readFile } from 'node:fs/promises';
import { relative } from 'node:path';
import type { Connect, Plugin, ViteDevServer } from 'vite';
import { ROOT } from './cache.ts';
import { isSource } from './families.ts';
import { WorkerPool } from './WorkerPool.ts';
import { Workshop } from './Workshop.ts';

/** After a change, wait this long for more changes, because editors often save several files one after another. */
const REBUILD_DELAY_MS = 60;
/** How many processes are started in advance, so that changed resources are made sooner. */
const SPARE_WORKERS = 2;
const COMPILE_GAME =
  'node_modules/typescript/bin/tsc -p tsconfig.game.json --noUnusedLocals false --noUnusedParameters false';

/** Returns what the compiler finds wrong in the game's code. For example, a panel can lack a child that the code uses. */
const compileGame = (): Promise<string> =>
  new Promise(resolve => {
    execFile(process.execPath, COMPILE_GAME.split(' '), { cwd: ROOT }, (_failure, output) => resolve(output));
  });

/**
 * Serves the folder `res/` during development. Makes each file when a page first requests it. With `watch`, makes it again
 * after a change of the sources. With `ahead`, also makes all other files in the background.
 */
export function serveResources({ watch, ahead }: { watch: boolean; ahead?: boolean }): Plugin {
  let current: Promise<Workshop>;
  let spare: WorkerPool | undefined;
  let rebuildTimer: NodeJS.Timeout;

  async function open(server: ViteDevServer): Promise<Workshop> {
    const opening = Workshop.open(spare);
    spare = undefined;
    const workshop = await opening;
    if (watch) {
      spare ??= new WorkerPool().warmUp(SPARE_WORKERS);
      for (const failure of workshop.failures) server.config.logger.error(failure);
    }
    if (ahead) workshop.makeAllInBackground();
    return workshop;
  }

  async function reopen(server: ViteDevServer): Promise<void> {
    const former = current;
    current = open(server);
    // Reload the page now. Its requests for resources wait until `current` is open.
    server.ws.send({ type: 'full-reload' });
    (await former).close();
  }

  /** Shows mistakes in the sources as an error message on the page. */
  async function sendFailures(server: ViteDevServer): Promise<void> {
    const checked = current;
    const message = (await checked).failures.join('\n') || (await compileGame());
    // If the sources have changed meanwhile, the page reloads and asks again.
    if (message && checked === current) server.ws.send({ type: 'error', err: { message, stack: '' } });
  }

  const serve: Connect.NextHandleFunction = async (request, response, next) => {
    const workshop = await current;
    const path = (request.url ?? '').split('?')[0].slice(1);
    // A request without a path returns the list of all files, for the gallery.
    if (!path) return response.end(JSON.stringify([...workshop.entries.keys()]));
    try {
      const entry = workshop.entries.get(`res/${decodeURIComponent(path)}`);
      const content = entry && (await readFile(await workshop.make(entry)));
      response.writeHead(content ? 200 : 404, { 'Cache-Control': 'no-store' }).end(content);
    } catch (error) {
      next(error);
    }
  };

  return {
    name: 'resources',
    apply: 'serve',
    async configureServer(server) {
      current = open(server);
      // Wait until the generated code is written, because the game imports it.
      const { failures } = await current;
      // Without `watch`, a command such as `npm run shots` uses this server. It would show the last working version as if it
      // were the new one.
      if (!watch && failures.length) throw new Error(failures.join('\n'));
      server.middlewares.use('/res', serve);
      if (!watch) return;
      server.ws.on('connection', () => sendFailures(server));
      server.watcher.on('all', (_event, file) => {
        if (!/^(resources|src)[\\/]/.test(relative(ROOT, file)) || !isSource(file)) return;
        clearTimeout(rebuildTimer);
        rebuildTimer = setTimeout(reopen, REBUILD_DELAY_MS, server);
      });
    },
    async buildEnd() {
      (await current).close();
      spare?.close();
    },
  };
}
