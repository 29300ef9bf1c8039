// The page's entry. Its query chooses:
//   host=android|ios|browser|messenger
//   login=visitor  the visitor login; the shell asks before it binds an account
//   login=ask      the usual login, but the shell asks first, so that it can be refused
// and in development save=NAME, half, and user=NAME: the same player in every browser, in place of the one drawn for this.
import { qj_common_def_platformtype } from '../../src/com/index.ts';
import { loader } from '../../src/engine/index.ts';
import type { NativeRuntime } from '../../src/engine/platform/NativeRuntime.ts';
import { createWebPlatform } from '../../src/engine/platform/web/WebPlatform.ts';
import { Main } from '../../src/Main.ts';
import type { Phone } from '../shell/phone.ts';
import { tellLinkOnce } from './launchLink.ts';
import { playInOneTab } from './oneTab.ts';
import { giveWayToFirstScene, tellFailure } from './opening.ts';
import { pageShell } from './pageShell.ts';
import { forgetMessengerAccount, makeTestUser, pagePhone } from './pageUser.ts';

/** What a real shell has put into the page before its script runs. Without it, the page simulates a shell. */
const { nativeRuntime } = window as { nativeRuntime?: NativeRuntime };

/** A built page keeps its resources in a folder of their own, and asks for the first of them before this script runs. */
function findResources(): void {
  const first = document.querySelector('link[rel=preload]')!.getAttribute('href')!;
  loader.basePath = first.slice(0, first.indexOf('res/'));
}

async function openHost(query: URLSearchParams, phone: Phone) {
  const wanted = query.get('host');
  const parent = document.getElementById('game')!;
  if (nativeRuntime) return createWebPlatform({ parent, native: tellLinkOnce(nativeRuntime) });
  // Only in development: the real messenger gets a build of its own.
  if (import.meta.env.DEV && wanted === 'messenger') {
    const { messengerPage } = await import('./messengerPage.ts');
    return messengerPage(parent, phone);
  }
  const system = wanted === 'ios' ? 'ios' : 'android';
  const app = wanted === 'browser' ? undefined : pageShell(system, phone, query.has('login'));
  const host = await createWebPlatform({ parent, native: app?.shell, halfSize: query.has('half') });
  const stopGame = () => {
    host.manual = true;
  };
  app?.screen.cover(host.surface.frame, stopGame, document.documentElement);
  return host;
}

async function start(): Promise<void> {
  findResources();
  const query = new URLSearchParams(location.search);
  // Elsewhere, a link would put whoever follows it into an account that others know.
  const phone = pagePhone(import.meta.env.DEV ? query.get('user') : null);
  makeTestUser(phone.user);
  const isVisitor = query.get('login') === 'visitor';
  // In a real shell it is the visitor's own, since he may have bound one.
  if (isVisitor && !nativeRuntime) forgetMessengerAccount();

  const host = await openHost(query, phone);
  if (import.meta.env.DEV) (await import('./development.ts')).equip(host, query);
  giveWayToFirstScene();
  playInOneTab(host);
  Main(host, isVisitor ? qj_common_def_platformtype.PF_TOVIK : undefined);
}

start().catch(failure => {
  tellFailure();
  throw failure;
});
