import { type BrowserFacilities, type DeviceFacts, type KeyValueStore, STAGE_WIDTH } from '../Platform.ts';
import type { Screen } from './Screen.ts';

const DOWNLOAD_START_MS = 10_000;
/** A reload that takes longer has failed, and may be tried again. */
const RELOAD_TIMEOUT_MS = 10_000;
/** Marks a reload by the game itself. Kept as the history's state, which outlasts the reload. */
const RELOADED_BY_GAME = 'anew';

let reloadedAt = -RELOAD_TIMEOUT_MS;

/** Whether the game itself has reloaded the page, so that the link which opened the page has already been handled. */
export const wasReloadedByGame = window.history.state === RELOADED_BY_GAME;
// Remove the mark, because a shell may load the page again with another link.
if (wasReloadedByGame) window.history.replaceState(null, '');

export function pageDevice(screen: Screen): DeviceFacts {
  const { userAgent, maxTouchPoints } = navigator;
  // An iPad calls itself a Macintosh.
  const ios = /iPhone|iPad|iPod/.test(userAgent) || (/Macintosh/.test(userAgent) && maxTouchPoints > 1);
  return {
    ios,
    desktop: !ios && !/Android|Mobile/.test(userAgent),
    heightInView(y) {
      const { top } = screen.frame.getBoundingClientRect();
      return Math.round(
        ((top + y * screen.shape.scale) * STAGE_WIDTH) / document.documentElement.clientWidth,
      );
    },
  };
}

/** Where the browser forbids storage: it remembers for the run, and refuses each text as a full one does. */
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
    // Some web views answer with null.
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

/** Reloads the page, after `prepare`. */
export function reloadPage(prepare?: () => void): void {
  // Another call would cancel the reload that is under way.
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
      // Addresses come from servers: one of them must not run as script in this page.
      if (new URL(url, window.location.href).protocol !== 'javascript:')
        window.open(url, '_blank', 'noopener');
    },
    startAnew: reloadPage,
    offerFile(name, text) {
      const href = URL.createObjectURL(new Blob([text], { type: 'text/plain;charset=utf-8' }));
      Object.assign(document.createElement('a'), { href, download: name }).click();
      setTimeout(() => URL.revokeObjectURL(href), DOWNLOAD_START_MS);
    },
  };
}
