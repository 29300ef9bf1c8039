import * as engine from '../../src/engine/index.ts';
import type { WebPlatform } from '../../src/engine/platform/web/WebPlatform.ts';
import * as ui from '../../src/ui/index.ts';
import { Player } from './Player.ts';

declare global {
  interface Window {
    player: Player;
    host: WebPlatform;
  }
}

/** Puts the tests' player on a page, for the console and for tests in the browser. */
export function offerPlayer(host: WebPlatform): void {
  window.host = host;
  window.player = new Player({ engine, ui, host: { advance: ms => host.advance(ms), type } });
}

function type(text: string): void {
  const field = document.activeElement as HTMLInputElement;
  field.value = text;
  field.dispatchEvent(new Event('input'));
}
