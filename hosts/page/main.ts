// The page's entry. ?host=android|ios|browser, and in development ?save=NAME and ?half.
import { createWebPlatform } from '../../src/engine/platform/web/WebPlatform.ts';
import { Main } from '../../src/Main.ts';
import { pageShell } from './pageShell.ts';

async function start(): Promise<void> {
  const query = new URLSearchParams(location.search);
  const wanted = query.get('host');
  const app = wanted === 'browser' ? undefined : pageShell(wanted === 'ios' ? 'ios' : 'android');
  const parent = document.getElementById('game')!;
  const host = await createWebPlatform({ parent, native: app?.shell, halfSize: query.has('half') });
  app?.screen.cover(host.canvas);
  if (import.meta.env.DEV) (await import('./development.ts')).equip(host, query);
  Main(host);
}

start();
