// The page's entry. Its query chooses:
//   host=android|ios|browser
//   user=NAME      the same player in every browser, in place of the one drawn for this browser
//   login=visitor  the visitor login; the shell asks before it binds an account
//   login=ask      the usual login, but the shell asks first, so that it can be refused
// and in development save=NAME and half.
import { qj_common_def_platformtype } from '../../src/com/index.ts';
import { createWebPlatform } from '../../src/engine/platform/web/WebPlatform.ts';
import { Main } from '../../src/Main.ts';
import { pageShell } from './pageShell.ts';
import { forgetMessengerAccount, makeTestUser, pagePhone } from './pageUser.ts';

async function start(): Promise<void> {
  const query = new URLSearchParams(location.search);
  const phone = pagePhone(query.get('user'));
  makeTestUser(phone.user);
  const isVisitor = query.get('login') === 'visitor';
  if (isVisitor) forgetMessengerAccount();

  const wanted = query.get('host');
  const system = wanted === 'ios' ? 'ios' : 'android';
  const app = wanted === 'browser' ? undefined : pageShell(system, phone, query.has('login'));
  const parent = document.getElementById('game')!;
  const host = await createWebPlatform({ parent, native: app?.shell, halfSize: query.has('half') });
  app?.screen.cover(host);
  if (import.meta.env.DEV) (await import('./development.ts')).equip(host, query);
  Main(host, isVisitor ? qj_common_def_platformtype.PF_TOVIK : undefined);
}

start();
