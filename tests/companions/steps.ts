/*
 * Prepares tests about companions and reads their results. `owning` turns skins into a save,
 * `start` plays that save through `play` and `withoutBlessings`, and the other helpers read the
 * companions' ids or the coins from the player.
 */
import type { SaveFields } from '../../hosts/saves.ts';
import type { Skin } from '../../resources/tables/names.ts';
import { ids } from '../../resources/tables/sources/companions.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { withoutBlessings } from '../player/steps.ts';

export { ids };

export const start = async (options: PlayOptions) => withoutBlessings(await play(options));

export const owning = (...skins: Skin[]): SaveFields => ({
  level: 11,
  wifes: ids(...skins).map(id => ({ id, getLevel: 0 })),
});

export const ownedIds = (player: HeadlessPlayer): number[] => player.stored.wifes.map(({ id }) => id);

export async function takeCoins(player: HeadlessPlayer): Promise<number> {
  // The amount has to be read before the tap confirms it, while the window with the number is
  // still open.
  const coins = Number(player.text('winGetCoin.t_count'));
  await player.tap('winGetCoin.btn_sure');
  return coins;
}
