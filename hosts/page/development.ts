import { parseRecord } from '../../src/com/index.ts';
import type { Platform } from '../../src/engine/index.ts';
import * as game from '../../tests/player/game.ts';
import { offerPlayer } from '../../tests/player/onPage.ts';
import { PREPARED_SAVES } from '../saves.ts';
import { usePreparedRecord } from './preparedRecord.ts';

declare global {
  interface Window {
    game: typeof game;
  }
}

/** Adds the tools of the development page: prepared save records, `window.player`, `window.host` and `window.game`. */
export function addDevelopmentTools(host: Platform, query: URLSearchParams): void {
  offerPlayer(host);
  window.game = game;
  const name = query.get('save');
  if (name === null) return;
  const fields = Object.hasOwn(PREPARED_SAVES, name) ? PREPARED_SAVES[name] : parseRecord(name);
  if (!fields) {
    host.browser.alert(`?save= knows ${Object.keys(PREPARED_SAVES).join(', ')}, and fields as JSON.`);
    return;
  }
  usePreparedRecord(host, fields);
  // Remove the prepared record from the address. Otherwise a reload would start with this record again, and the player would
  // lose what they have earned meanwhile.
  const url = new URL(location.href);
  url.searchParams.delete('save');
  history.replaceState(null, '', url);
}
