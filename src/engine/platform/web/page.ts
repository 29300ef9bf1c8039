import { type BrowserFacilities, type DeviceFacts, type KeyValueStore, STAGE_WIDTH } from '../Platform.ts';
import type { Screen } from './Screen.ts';

const REVOKE_DOWNLOAD_AFTER_MS = 10_000;
/** A reload that takes longer has failed. The game can then try again. */
const RELOAD_TIMEOUT_MS = 10_000;
/** Marks a reload by the game itself. It is stored in `history.state`, which survives the reload. */
const RELOADED_BY_GAME = 'anew';

let reloadedAt = -RELOAD_TIMEOUT_MS;

/** True if the game itself has reloaded the page. The link that opened the page has then been handled already. */
export const wasReloadedByGame = globalThis.window?.history.state === RELOADED_BY_GAME;
// Remove the mark from the history. Otherwise, a new link that the native app opens in this page would be ignored.
if (wasReloadedByGame) window.history.replaceState(null, '');

export function pageDevice(screen: Screen): DeviceFacts {
  const { userAgent, maxTouchPoints } = navigator;
  // An iPad identifies itself as a Macintosh.
  const ios = /iPhone|iPad|iPod/.test(userAgent) || (/Macintosh/.test(userAgent) && maxTouchPoints > 1);
  return {
    ios,
    desktop: !ios && !/Android|Mobile/.test(userAgent),
    toWebViewY(y) {
      const { top } = screen.frame.getBoundingClientRect();
      return Math.round(
        ((top + y * screen.shape.scale) * STAGE_WIDTH) / document.documentElement.clientWidth,
      );
    },
  };
}

/** Used if the browser forbids storage. Keeps texts until the page is closed, but throws at each write, like a full storage. */
class ForbiddenStorage extends Map<string, string> {
  override set(key: string, text: string): never {
    super.set(key, text);
    throw new Error(`The browser forbids storing "${key}"`);
  }
}

export const pageStorage = openStorage();

function openStorage(): KeyValueStore {
  try {
    const store = window.localStorage;
    // In some web views, `localStorage` is null. Then this line throws.
    store.getItem('');
    return {
      get: key => store.getItem(key),
      set: (key, text) => store.setItem(key, text),
      delete: key => store.removeItem(key),
      clear: () => store.clear(),
    };
  } catch {
    return new ForbiddenStorage();
  }
}

export function reloadPage(prepare?: () => void): void {
  // Ignore further calls while the page reloads. They would cancel the reload.
  if (performance.now() - reloadedAt < RELOAD_TIMEOUT_MS) return;
  reloadedAt = performance.now();
  prepare?.();
  window.history.replaceState(RELOADED_BY_GAME, '');
  window.location.reload();
}

export function pageFacilities(): BrowserFacilities {
  return {
    launchQuery: window.location.search.slice(1),
    alert: message => window.alert(message),
    openUrl(url) {
      // Addresses come from servers. Refuse "javascript:" addresses, because they would run as a script in this page.
      if (new URL(url, window.location.href).protocol !== 'javascript:')
        window.open(url, '_blank', 'noopener');
    },
    startAnew: reloadPage,
    offerFile(name, text) {
      const href = URL.createObjectURL(new Blob([text], { type: 'text/plain;charset=utf-8' }));
      Object.assign(document.createElement('a'), { href, download: name }).click();
      setTimeout(() => URL.revokeObjectURL(href), REVOKE_DOWNLOAD_AFTER_MS);
    },
  };
}
