import { type Opening, type OpenPage, openPage } from './page.ts';

export const SAMPLER = 'tests/sampler/?half&manual';

/** The sampler's lobby with a full bowl. Time stands still. */
export async function openLobby(opening?: Opening): Promise<OpenPage> {
  const opened = await openPage(SAMPLER, opening);
  await opened.peek('player.waitFor("lobbyscene").then(() => player.advance(5500))');
  return opened;
}
