import type { NativeRuntime } from '../../src/engine/platform/NativeRuntime.ts';
import { wasReloadedByGame } from '../../src/engine/platform/web/page.ts';

/**
 * Returns the query of the page's address, which the simulated hosts treat as the link that has opened the game. After a reload
 * by the game, returns an empty text.
 */
export const launchQuery = () => (wasReloadedByGame ? '' : location.search.slice(1));

/** After a reload by the game, hides the launch link of the native app, because the game has already handled this link. */
export function hideLinkAfterReload(native: NativeRuntime): NativeRuntime {
  if (!wasReloadedByGame) return native;
  return {
    system: native.system,
    attach: script => native.attach(script),
    createBridge(className) {
      const bridge = native.createBridge(className);
      return (
        bridge && {
          call: (name, text) => (name === 'getAppLaunchOptions' ? '' : bridge.call(name, text)),
        }
      );
    },
    openWebView: request => native.openWebView?.(request),
    exit: () => native.exit(),
  };
}
