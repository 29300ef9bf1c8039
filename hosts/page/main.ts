// Starts the game in a web page. These parameters of the page's address have an effect:
//   login=visitor  logs in as a visitor. The simulated app asks the player before it binds an account
//   half           draws the game at half the size, for tests
// With a simulated host (`simulatedHost.ts`) also:
//   host=NAME      the simulated host: android, ios, browser or messenger
//   login=ask      logs in as usual, but asks the player first, who can refuse
// On the development page also:
//   save=NAME      starts with a prepared save record
//   user=NAME      plays as the user of this name, who is the same in every browser
import { qj_common_def_platformtype } from '../../src/com/index.ts';
import { loader } from '../../src/engine/index.ts';
import type { NativeRuntime } from '../../src/engine/platform/NativeRuntime.ts';
import { createWebPlatform } from '../../src/engine/platform/web/WebPlatform.ts';
import { Main } from '../../src/Main.ts';
import { hideLinkAfterReload } from './launchLink.ts';
import { playInOneTab } from './oneTab.ts';
import { hideOpeningWithFirstScene, showPlayInAppNotice, showStartFailure } from './opening.ts';

/** Set by our native apps for Android and iOS before this script runs. Undefined in a browser. */
const { nativeRuntime } = window as { nativeRuntime?: NativeRuntime };

/** Returns undefined if a release was opened in a browser instead of our native app. */
async function createHost(query: URLSearchParams) {
  const parent = document.getElementById('game')!;
  const halfSize = query.has('half');
  if (nativeRuntime)
    return createWebPlatform({ parent, native: hideLinkAfterReload(nativeRuntime), halfSize });
  if (import.meta.env.DEV || import.meta.env.ONLY_SIMULATED_SERVICES) {
    const { openSimulatedHost } = await import('./simulatedHost.ts');
    return openSimulatedHost(parent, query);
  }
  return undefined;
}

async function start(): Promise<void> {
  loader.folders = JSON.parse(document.getElementById('folders')!.textContent!);
  const query = new URLSearchParams(location.search);
  const host = await createHost(query);
  if (!host) return showPlayInAppNotice();
  if (import.meta.env.DEV) (await import('./development.ts')).addDevelopmentTools(host, query);
  hideOpeningWithFirstScene();
  playInOneTab(host);
  Main(host, query.get('login') === 'visitor' ? qj_common_def_platformtype.PF_TOVIK : undefined);
}

start().catch(failure => {
  showStartFailure();
  throw failure;
});
