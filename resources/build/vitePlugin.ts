import { readFile } from 'node:fs/promises';
import { relative } from 'node:path';
import type { Connect, Plugin, ViteDevServer } from 'vite';
import { ROOT } from './cache.ts';
import { isSource } from './families.ts';
import { WorkerPool } from './WorkerPool.ts';
import { Workshop } from './Workshop.ts';

/** Editors save several files in a row. */
const REBUILD_DELAY_MS = 60;
/** A changed description concerns two families: its own and the fonts. */
const SPARE_WORKERS = 2;

/** Serves `res/` from the sources: a file is made when a page first asks for it, and anew after a change. */
export function serveResources({ watch, ahead }: { watch: boolean; ahead?: boolean }): Plugin {
  let current: Promise<Workshop>;
  let spare: WorkerPool | undefined;
  let rebuildTimer: NodeJS.Timeout;

  async function open(server: ViteDevServer): Promise<Workshop> {
    const opening = Workshop.open(spare);
    spare = undefined;
    const workshop = await opening;
    if (watch) spare ??= new WorkerPool().warmUp(SPARE_WORKERS);
    for (const failure of workshop.failures) server.config.logger.error(failure);
    if (ahead) workshop.makeAllInBackground();
    return workshop;
  }

  async function reopen(server: ViteDevServer): Promise<void> {
    const former = current;
    current = open(server);
    // The page loads its script meanwhile, and then waits for the resources.
    server.ws.send({ type: 'full-reload' });
    (await former).close();
  }

  /** Whoever opens the page reads what is wrong with the sources: it shows them as they last worked. */
  async function sendFailures(server: ViteDevServer): Promise<void> {
    const { failures } = await current;
    if (failures.length) server.ws.send({ type: 'error', err: { message: failures.join('\n'), stack: '' } });
  }

  const serve: Connect.NextHandleFunction = async (request, response, next) => {
    const workshop = await current;
    const path = (request.url ?? '').split('?')[0].slice(1);
    // The gallery shows whatever there is.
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
      // The game's modules import generated code.
      await current;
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
