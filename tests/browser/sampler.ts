import type { Page } from 'playwright-core';
import { type Opening, type OpenPage, openPage } from './page.ts';

/** Runs in the page. `advance` draws by itself, and drawing the same picture sixty times a second takes every core. */
function drawSeldom(): void {
  const request = window.requestAnimationFrame.bind(window);
  window.requestAnimationFrame = frame => window.setTimeout(() => request(frame), 500);
}

/** The sampler before its first frame. Time stands still. */
export function openSampler(opening: Opening = {}): Promise<OpenPage> {
  const prepare = (page: Page) => page.addInitScript(drawSeldom).then(() => opening.prepare?.(page));
  return openPage('tests/sampler/?half&manual', { ...opening, prepare });
}

/** The sampler's lobby with a full bowl. */
export async function openLobby(opening?: Opening): Promise<OpenPage> {
  const opened = await openSampler(opening);
  await opened.peek('player.waitFor("lobbyscene").then(() => player.advance(5500))');
  return opened;
}
