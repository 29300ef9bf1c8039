import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { createServer, type Plugin, preview, type ViteDevServer } from 'vite';
import { digest, ROOT } from '../resources/build/cache.ts';
import { serveResources } from '../resources/build/vitePlugin.ts';
import { SERVICES_ROOT } from '../services/http.ts';
import { servicesMiddleware } from '../services/middleware.ts';
import { viteConfig } from './viteConfig.ts';

interface ServerOptions {
  /** Follow the sources and reload open pages. */
  watch: boolean;
  /** Make all resources in the background, so that a feature is whole when the player first opens it. */
  makesAllResources?: boolean;
  /** Where the services keep their players; without it they forget them when the server stops. */
  playersFolder?: string;
  /** Also serve other devices in the network. They then reach the controls of the services, too. */
  servesNetwork?: boolean;
  plugins?: Plugin[];
}

const PRIVATE_FILES = ['.env', '.env.*', '*.{crt,pem}', '**/.git/**', '**/.players/**'];

const serveServices = (folder?: string): Plugin => ({
  name: 'services',
  configureServer: server => void server.middlewares.use(servicesMiddleware({ folder })),
  configurePreviewServer: server => void server.middlewares.use(servicesMiddleware({ folder })),
});

/** The services answer with some of the game's own pictures, which a built page keeps in a folder of its own. */
const redirectToResources = (outDir: string): Plugin => ({
  name: 'built-resources',
  configurePreviewServer: server =>
    void server.middlewares.use('/res', ({ url }, response) => {
      const [, folder] = /href="([^"]*)res\//.exec(readFileSync(join(outDir, 'index.html'), 'utf8'))!;
      response.writeHead(302, { Location: `/${folder}res${url}` }).end();
    }),
});

/** Loads them anew after a change of their sources. Players and the control page's settings stay. */
const serveReloadedServices = (folder?: string): Plugin => ({
  name: 'latest-services',
  configureServer(server) {
    let latest: unknown;
    let serve: ReturnType<typeof servicesMiddleware> | undefined;
    server.middlewares.use(async (request, response, next) => {
      if (!request.url?.startsWith(SERVICES_ROOT)) return next();
      try {
        const loaded = await server.ssrLoadModule('/services/middleware.ts');
        if (loaded !== latest) serve = loaded.servicesMiddleware({ folder, previous: serve });
        latest = loaded;
        serve?.(request, response, next);
      } catch (error) {
        next(error);
      }
    });
  },
});

/**
 * Where the libraries lie, prepared for the page. Vite throws away what a server of other settings has prepared, while the
 * pages of that one still ask for it; so only equals share a folder.
 */
function libraryCacheFor(plugins: Plugin[]): string {
  const { SETTINGS = '', NODE_ENV = 'development' } = process.env;
  return join(ROOT, '.cache/vite', digest(SETTINGS, NODE_ENV, ...plugins.map(({ name }) => name)));
}

/** The development page, its resources and the outside services, in one process and on a free port. */
export async function startServer({
  watch,
  makesAllResources,
  playersFolder,
  servesNetwork,
  plugins = [],
}: ServerOptions): Promise<ViteDevServer> {
  const ignored = ['.cache', '.players', 'dist', 'res', 'res.*', 'shots'].map(name => `**/${name}/**`);
  const allPlugins = [
    serveResources({ watch, ahead: makesAllResources }),
    (watch ? serveReloadedServices : serveServices)(playersFolder),
    ...plugins,
  ];
  const server = await createServer({
    ...viteConfig,
    cacheDir: libraryCacheFor(allPlugins),
    logLevel: watch ? 'info' : 'error',
    plugins: allPlugins,
    server: {
      ...(watch ? { watch: { ignored } } : { watch: null, hmr: false, port: 0 }),
      host: servesNetwork,
      // Else every page on localhost could command the services. They open their own doors to the game.
      cors: false,
      fs: { deny: PRIVATE_FILES },
    },
  });
  return server.listen();
}

/** A built page, with the outside services, on a free port. */
export const startPreview = (outDir: string) =>
  preview({
    ...viteConfig,
    plugins: [serveServices(), redirectToResources(outDir)],
    build: { outDir },
    preview: { port: 0, cors: false },
  });

export const addressOf = (server: Pick<ViteDevServer, 'resolvedUrls'>) => server.resolvedUrls!.local[0];
