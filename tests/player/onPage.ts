import * as engine from '../../src/engine/index.ts';
import { WebPlatform } from '../../src/engine/platform/web/WebPlatform.ts';
import * as ui from '../../src/ui/index.ts';
import { Player } from './Player.ts';

declare global {
  interface Window {
    player: Player;
    host: WebPlatform;
  }
}

/** Sets `window.player`, which can tap and read the game's screen. The browser's console and browser tests use it. */
export function offerPlayer(host: engine.Platform): void {
  // The messenger's platform can't fast-forward time, so wait in real time there.
  const advance = (ms: number, unseen?: boolean) =>
    host instanceof WebPlatform ? host.advance(ms, undefined, unseen) : engine.clock.wait(ms);
  window.host = host as WebPlatform;
  window.player = new Player({ engine, ui, host: { advance, type } });
}

function type(text: string): void {
  const field = document.activeElement as HTMLInputElement;
  field.value = text;
  field.dispatchEvent(new Event('input'));
}
