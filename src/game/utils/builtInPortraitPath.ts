import { numberOf } from '../model/datavo/numberOf.ts';

const RANK_ICON_COUNT = 316;

/**
 * Returns the path of the profile picture with the number `icon`. Returns undefined for anything else, so that a reply can't
 * select other files.
 */
export function builtInPortraitPath(icon: unknown): string | undefined {
  const id = numberOf(icon) ?? 0;
  return Number.isInteger(id) && id >= 1 && id <= RANK_ICON_COUNT ? `res/rankicon/${id}.jpg` : undefined;
}
