import { relative, sep } from 'node:path';
import { build, type Plugin, type Rolldown } from 'vite';
import { ROOT } from '../../resources/build/cache.ts';
import { retryFailedImports } from '../../tools/retryFailedImports.ts';
import { viteConfig } from '../../tools/viteConfig.ts';

const PAGES = ['index.html', 'tests/sampler/index.html', 'resources/gallery/index.html'];
/** Modules that tests import on a page while the game runs there. */
const MODULES = ['src/engine/index.ts', 'tests/hoodle/fireEveryForce.ts', 'tests/ui/bindings.ts'];
const CONTENT_TYPES: Record<string, string> = { html: 'text/html', css: 'text/css' };

/** Bundles the development pages into a few scripts, and serves these. Otherwise, each test would load a thousand modules. */
export async function preparePages(): Promise<Plugin> {
  const { output } = (await build({
    ...viteConfig,
    plugins: [retryFailedImports()],
    define: { 'import.meta.env.DEV': true },
    logLevel: 'error',
    build: {
      write: false,
      minify: false,
      target: 'esnext',
      rolldownOptions: {
        input: [...PAGES, ...MODULES],
        preserveEntrySignatures: 'allow-extension',
        output: {
          keepNames: true,
          entryFileNames({ facadeModuleId }) {
            const path = relative(ROOT, facadeModuleId!).replaceAll(sep, '/');
            return MODULES.includes(path) ? path : 'assets/[name]-[hash].js';
          },
        },
      },
    },
  })) as Rolldown.RolldownOutput;
  const files = new Map(
    output.map(file => [`/${file.fileName}`, file.type === 'chunk' ? file.code : file.source]),
  );
  return {
    name: 'prepared-pages',
    configureServer({ middlewares }) {
      middlewares.use((request, response) => {
        const path = request.url!.split('?')[0].replace(/\/$/, '/index.html');
        const type = CONTENT_TYPES[path.split('.').at(-1)!] ?? 'text/javascript';
        response.writeHead(files.has(path) ? 200 : 404, { 'Content-Type': type }).end(files.get(path));
      });
    },
  };
}
