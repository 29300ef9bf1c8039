import type { NativeRuntime } from '../../src/engine/platform/NativeRuntime.ts';
import { isLoadedAnew } from '../../src/engine/platform/web/page.ts';

/** For the simulated hosts: the page's address is the link that has opened the game. */
export const launchQuery = () => (isLoadedAnew() ? '' : location.search.slice(1));

/** A real shell tells of that link as long as the app runs, but the player has arrived by it only once. */
export function tellLinkOnce(native: NativeRuntime): NativeRuntime {
  if (!isLoadedAnew()) return native;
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
