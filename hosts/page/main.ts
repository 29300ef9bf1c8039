// The page's entry. Its query chooses:
//   login=visitor  the visitor login; a simulated shell asks before it binds an account
//   half           a canvas of half the size, for tests
// With a simulated host (`simulatedHost.ts`) also:
//   host=android|ios|browser|messenger
//   login=ask      the usual login, but the shell asks first, so that it can be refused
// and in development save=NAME and user=NAME: the same player in every browser, in place of the one drawn for this.
import { qj_common_def_platformtype } from '../../src/com/index.ts';
import { loader } from '../../src/engine/index.ts';
import type { NativeRuntime } from '../../src/engine/platform/NativeRuntime.ts';
import { createWebPlatform } from '../../src/engine/platform/web/WebPlatform.ts';
import { Main } from '../../src/Main.ts';
import { hideLinkAfterReload } from './launchLink.ts';
import { playInOneTab } from './oneTab.ts';
import { hideOpeningWithFirstScene, showOpenAppNotice, showStartFailure } from './opening.ts';

/** What a real shell has put into the page before its script runs. */
const { nativeRuntime } = window as { nativeRuntime?: NativeRuntime };

/** A built page keeps its resources in a folder of their own, and asks for the first of them before this script runs. */
function findResources(): void {
  const first = document.querySelector('link[rel=preload]')!.getAttribute('href')!;
  loader.basePath = first.slice(0, first.indexOf('res/'));
}

/** Returns undefined in a release that was opened outside a real shell. */
async function openHost(query: URLSearchParams) {
  const parent = document.getElementById('game')!;
  const halfSize = query.has('half');
  if (nativeRuntime)
    return createWebPlatform({ parent, native: hideLinkAfterReload(nativeRuntime), halfSize });
  if (import.meta.env.DEV || import.meta.env.USES_STAND_INS) {
    const { openSimulatedHost } = await import('./simulatedHost.ts');
    return openSimulatedHost(parent, query);
  }
  return undefined;
}

async function start(): Promise<void> {
  findResources();
  const query = new URLSearchParams(location.search);
  const host = await openHost(query);
  if (!host) return showOpenAppNotice();
  if (import.meta.env.DEV) (await import('./development.ts')).addDevelopmentTools(host, query);
  hideOpeningWithFirstScene();
  playInOneTab(host);
  Main(host, query.get('login') === 'visitor' ? qj_common_def_platformtype.PF_TOVIK : undefined);
}

start().catch(failure => {
  showStartFailure();
  throw failure;
});
