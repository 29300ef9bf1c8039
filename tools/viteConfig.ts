import { join, resolve } from 'node:path';
import type { InlineConfig } from 'vite';
import { ROOT } from '../resources/build/cache.ts';

/** The file with the addresses and ids that are built into the game. */
export const SETTINGS_FILE = resolve(process.env.SETTINGS ?? join(ROOT, 'settings.json'));

/**
 * The oldest browsers that the built page supports. Native apps show the page in the phone's web view, which many phones have
 * never updated.
 */
export const OLDEST_WEB_VIEWS = ['chrome70', 'ios15'];

/** The settings that the development server and the build share. */
export const viteConfig: InlineConfig = {
  configFile: false,
  root: ROOT,
  appType: 'mpa',
  publicDir: false,
  resolve: { alias: { '#settings': SETTINGS_FILE } },
  // Search these files for libraries at the start. If Vite found a library only later, it would reload the page during a game.
  optimizeDeps: { entries: ['src/engine/index.ts', 'src/engine/physics/BallWorld.ts'] },
};
