import settings from '#settings';
import { clock, type NativeSystem } from '../../src/engine/index.ts';
import type { Phone } from '../shell/phone.ts';
import { type Later, Shell } from '../shell/Shell.ts';
import { launchQuery } from './launchLink.ts';
import { PageScreen } from './PageScreen.ts';

/** Simulates our native app in a web page. The Escape key works as the phone's back key. */
export function pageShell(
  system: NativeSystem,
  phone: Phone,
  asksAtLogin: boolean,
): { shell: Shell; screen: PageScreen } {
  // Like a real app, identify the phone to all services that have the same address as the page.
  // biome-ignore lint/suspicious/noDocumentCookie: Browsers offer the newer Cookie Store API only on pages with "https:".
  document.cookie = `phone=${phone.secretId}; Path=/; Max-Age=31536000`;
  const later: Later = (ms, step) => clock.setTimeout(step, ms);
  const screen = new PageScreen(asksAtLogin);
  const game = { gameid: settings.game.gameId, gamepath: settings.game.gamePath };
  const shell = new Shell({ system, phone, screen, later, game, launchQuery: launchQuery() });

  window.addEventListener('keydown', ({ key, repeat }) => {
    if (key === 'Escape' && !repeat && !screen.isGameCovered) shell.pressBack();
  });
  document.addEventListener('visibilitychange', () =>
    document.hidden ? shell.toBackground() : shell.toForeground(),
  );
  return { shell, screen };
}
