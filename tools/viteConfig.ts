import { resolve } from 'node:path';
import type { InlineConfig } from 'vite';
import { ROOT } from '../resources/build/cache.ts';

const { SETTINGS } = process.env;

/** Native shells show the built page in the phone's own web view, which many phones have never updated. */
export const OLDEST_WEB_VIEWS = ['chrome70', 'ios15'];

/** What serving and building have in common. */
export const viteConfig: InlineConfig = {
  configFile: false,
  root: ROOT,
  appType: 'mpa',
  publicDir: false,
  resolve: { alias: SETTINGS ? { '#settings': resolve(SETTINGS) } : {} },
  // Found late, a dependency would reload the page in the middle of a play.
  optimizeDeps: { entries: ['src/engine/index.ts', 'src/engine/physics/BallWorld.ts'] },
};
