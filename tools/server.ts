import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { createServer, type Plugin, preview, type ViteDevServer } from 'vite';
import { digest, ROOT } from '../resources/build/cache.ts';
import { serveResources } from '../resources/build/vitePlugin.ts';
import { SERVICES_ROOT } from '../services/http.ts';
import { servicesMiddleware } from '../services/middleware.ts';
import { viteConfig } from './viteConfig.ts';

interface ServerOptions {
  /** Reload open pages when a source file changes. */
  watch: boolean;
  /**
   * Generate all resources in the background. Otherwise, pictures are missing for a moment when the player first opens a
   * feature.
   */
  makesAllResources?: boolean;
  /**
   * The folder in which the simulated services store their players. Without a folder, they forget all players when the server
   * stops.
   */
  playersFolder?: string;
  /** Also serve other devices in the network. These devices can then control the simulated services, too. */
  servesNetwork?: boolean;
  plugins?: Plugin[];
}

const PRIVATE_FILES = ['.env', '.env.*', '*.{crt,pem}', '**/.git/**', '**/.players/**'];

const serveServices = (folder?: string): Plugin => ({
  name: 'services',
  configureServer: server => void server.middlewares.use(servicesMiddleware({ folder })),
  configurePreviewServer: server => void server.middlewares.use(servicesMiddleware({ folder })),
});

/**
 * Redirects requests for `/res` to the folders that a built page lists. The simulated services use some of the game's pictures
 * under `/res`.
 */
const redirectToResources = (outDir: string): Plugin => ({
  name: 'built-resources',
  configurePreviewServer: server =>
    void server.middlewares.use('/res', ({ url }, response) => {
      const page = readFileSync(join(outDir, 'index.html'), 'utf8');
      const folders = JSON.parse(/id="folders">([^<]*)/.exec(page)![1]);
      const address = url!.replace(/^\/\w+\//, folder => `/${folders[`res${folder}`]}`);
      response.writeHead(302, { Location: address }).end();
    }),
});

/**
 * Serves the simulated services, and reloads them when their source changes. The players and the settings of the control page
 * survive a reload.
 */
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
 * Returns the folder in which Vite caches the libraries for the page. Each combination of settings gets its own folder.
 * Otherwise, starting one server would delete files that the pages of another one still request.
 */
function libraryCacheFor(plugins: Plugin[]): string {
  const { SETTINGS = '', NODE_ENV = 'development' } = process.env;
  return join(ROOT, '.cache/vite', digest(SETTINGS, NODE_ENV, ...plugins.map(({ name }) => name)));
}

/** Serves the development page, its resources and the simulated services on a free port. */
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
      // Don't let other pages on localhost control the simulated services.
      cors: false,
      fs: { deny: PRIVATE_FILES },
    },
  });
  return server.listen();
}

/** Serves a built page and the simulated services on a free port. */
export const startPreview = (outDir: string) =>
  preview({
    ...viteConfig,
    plugins: [serveServices(), redirectToResources(outDir)],
    build: { outDir },
    preview: { port: 0, cors: false },
  });

export const addressOf = (server: Pick<ViteDevServer, 'resolvedUrls'>) => server.resolvedUrls!.local[0];
