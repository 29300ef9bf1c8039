import { join, resolve } from 'node:path';
import type { InlineConfig } from 'vite';
import { ROOT } from '../resources/build/cache.ts';

/** The addresses and ids that the game is built with. */
export const SETTINGS_FILE = resolve(process.env.SETTINGS ?? join(ROOT, 'settings.json'));

/** Native shells show the built page in the phone's own web view, which many phones have never updated. */
export const OLDEST_WEB_VIEWS = ['chrome70', 'ios15'];

/** What serving and building have in common. */
export const viteConfig: InlineConfig = {
  configFile: false,
  root: ROOT,
  appType: 'mpa',
  publicDir: false,
  resolve: { alias: { '#settings': SETTINGS_FILE } },
  // Found late, a dependency would reload the page in the middle of a play.
  optimizeDeps: { entries: ['src/engine/index.ts', 'src/engine/physics/BallWorld.ts'] },
};
