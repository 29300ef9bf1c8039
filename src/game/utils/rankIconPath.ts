import { numberOf } from '../model/datavo/numberOf.ts';

const RANK_ICON_COUNT = 316;

/** The picture for the `icon` of a reply. Only the game's own numbers have one, so no reply can choose a path. */
export function rankIconPath(icon: unknown): string | undefined {
  const id = numberOf(icon) ?? 0;
  return Number.isInteger(id) && id >= 1 && id <= RANK_ICON_COUNT ? `res/rankicon/${id}.jpg` : undefined;
}
