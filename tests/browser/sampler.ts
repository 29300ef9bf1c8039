import { type Opening, type OpenPage, openPage } from './page.ts';

/** Opens the sampler, a small scene without the game's managers. Time stands still until the test advances it. */
export function openSampler(opening?: Opening): Promise<OpenPage> {
  return openPage('tests/sampler/?half&manual', opening);
}

/** Opens the sampler, a small test scene, and waits until the bowl in its lobby is full of coins. */
export async function openSamplerLobby(opening?: Opening): Promise<OpenPage> {
  const opened = await openSampler(opening);
  await opened.peek('player.waitFor("lobbyscene").then(() => player.advance(5500))');
  return opened;
}
