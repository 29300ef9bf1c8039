import type { Platform } from '../../src/engine/index.ts';
import { pageStorage } from '../../src/engine/platform/web/page.ts';
import { GameMgr } from '../../src/game/control/game/GameMgr.ts';
import { tryToStore } from './pageUser.ts';

const TAB_KEY = 'shell_tab';

/**
 * In two tabs one player would overwrite with the one what he has earned in the other. So only the tab that was opened
 * last plays on; another stores nothing more, and starts anew from the stored record when it is looked at again.
 */
export function playInOneTab({ browser }: Platform): void {
  tryToStore(pageStorage, TAB_KEY, `${Date.now()} ${Math.random()}`);
  const own = pageStorage.get(TAB_KEY);

  function yieldToNewerTab(): void {
    if (pageStorage.get(TAB_KEY) === own) return;
    GameMgr.Inst.canSave = false;
    if (!document.hidden && document.hasFocus()) browser.startAnew();
  }
  // Before the game hears that it has woken up, and stores.
  for (const moment of ['storage', 'visibilitychange', 'focus'])
    window.addEventListener(moment, yieldToNewerTab, { capture: true });
}
