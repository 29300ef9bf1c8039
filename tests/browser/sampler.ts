import { type Opening, type OpenPage, openPage } from './page.ts';

/** The sampler before its first frame. Time stands still. */
export function openSampler(opening?: Opening): Promise<OpenPage> {
  return openPage('tests/sampler/?half&manual', opening);
}

/** The sampler's lobby with a full bowl. */
export async function openLobby(opening?: Opening): Promise<OpenPage> {
  const opened = await openSampler(opening);
  await opened.peek('player.waitFor("lobbyscene").then(() => player.advance(5500))');
  return opened;
}
