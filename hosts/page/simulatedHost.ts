// Simulates the app or messenger in which the game runs on phones. The build includes this file only in pages that use the
// simulated services, never in a release.
import { createWebPlatform } from '../../src/engine/platform/web/WebPlatform.ts';
import { pageShell } from './pageShell.ts';
import { deleteStoredAccountIfBound, pagePhone, setTestUser } from './pageUser.ts';

/** Creates the simulated app that the parameter `host` in the page's address names. The default is our Android app. */
export async function openSimulatedHost(parent: HTMLElement, query: URLSearchParams) {
  const wanted = query.get('host');
  // Ignore the parameter `user` in a built page. Otherwise all players who open the same link would share one account.
  const phone = pagePhone(import.meta.env.DEV ? query.get('user') : null);
  setTestUser(phone.user);
  if (query.get('login') === 'visitor') deleteStoredAccountIfBound();

  // Simulate the messenger (a chat app that can run our game) only on the development page, not in built pages.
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
  app?.screen.attachTo(host.surface.frame, stopGame, document.documentElement);
  return host;
}
