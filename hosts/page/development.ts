import { parseRecord } from '../../src/com/index.ts';
import type { Platform } from '../../src/engine/index.ts';
import { DataDef } from '../../src/game/def/DataDef.ts';
import * as game from '../../tests/player/game.ts';
import { offerPlayer } from '../../tests/player/onPage.ts';
import { PREPARED_SAVES, storedRecord } from '../saves.ts';
import { keepIn } from './pageUser.ts';

declare global {
  interface Window {
    game: typeof game;
  }
}

/** What only the development page has: prepared records, `window.player`, `window.host` and `window.game`. */
export function equip(host: Platform, query: URLSearchParams): void {
  offerPlayer(host);
  window.game = game;
  const name = query.get('save');
  if (name === null) return;
  const fields = Object.hasOwn(PREPARED_SAVES, name) ? PREPARED_SAVES[name] : parseRecord(name);
  if (fields) keepIn(host.storage, DataDef.GAMEDATA, storedRecord(fields));
  else host.browser.alert(`?save= knows ${Object.keys(PREPARED_SAVES).join(', ')}, and fields as JSON.`);
}
