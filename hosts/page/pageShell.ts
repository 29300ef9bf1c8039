import settings from '#settings';
import { clock, device, type NativeSystem } from '../../src/engine/index.ts';
import { newPhone, type Phone } from '../shell/phone.ts';
import { type Later, Shell } from '../shell/Shell.ts';
import { PageScreen } from './PageScreen.ts';

const PHONE_KEY = 'shell_phone';

/** The simulated shell with all that a page can do for real. Its user is drawn once for each browser. */
export function pageShell(system: NativeSystem): { shell: Shell; screen: PageScreen } {
  const later: Later = (ms, step) => clock.setTimeout(step, ms);
  const screen = new PageScreen(later);
  const phone: Phone = JSON.parse(localStorage.getItem(PHONE_KEY) ?? 'null') ?? newPhone();
  const game = { gameid: settings.game.gameId, gamepath: settings.game.gamePath };
  const shell = new Shell({ system, phone, screen, later, game, launchQuery: location.search.slice(1) });

  const keepPhone = () => localStorage.setItem(PHONE_KEY, JSON.stringify(phone));
  keepPhone();
  window.addEventListener('pagehide', keepPhone);
  window.addEventListener('keydown', event => event.key === 'Escape' && shell.pressBack());
  device.on('hide', shell.toBackground, shell);
  device.on('show', shell.toForeground, shell);
  return { shell, screen };
}
