import type { Platform } from '../../src/engine/index.ts';
import { pageStorage } from '../../src/engine/platform/web/page.ts';
import { GameMgr } from '../../src/game/control/game/GameMgr.ts';
import { tryToStore } from './tryToStore.ts';

const TAB_KEY = 'shell_tab';

/**
 * Lets the player play in one tab at a time. With two tabs, each would overwrite what the player has earned in the other. The tab
 * that was opened last wins.
 */
export function playInOneTab({ browser }: Platform): void {
  tryToStore(pageStorage, TAB_KEY, `${Date.now()} ${Math.random()}`);
  const own = pageStorage.get(TAB_KEY);

  function yieldToNewerTab(): void {
    if (pageStorage.get(TAB_KEY) === own) return;
    GameMgr.Inst.canSave = false;
    if (!document.hidden && document.hasFocus()) browser.startAnew();
  }
  // Listen in the capture phase, so that this listener runs before the game's own ones. They would store the old record.
  for (const moment of ['storage', 'visibilitychange', 'focus'])
    window.addEventListener(moment, yieldToNewerTab, { capture: true });
}
