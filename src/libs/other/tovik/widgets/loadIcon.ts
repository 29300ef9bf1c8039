import { sameValue } from '../fields.ts';
import { type EngineAtlasAnim, EngineAtlasAnimLoader } from '../gif/EngineAtlasAnim.ts';
import type { BoxItem } from '../types.ts';

export const isBold = (item: BoxItem) => sameValue(item.is_bold, 2);

/** An item's icon for our own engine, if it has one that loads. An atlas that fails is struck from the item. */
export async function loadIcon(item: BoxItem, showsName = true): Promise<EngineAtlasAnim | undefined> {
  const { atlas_photo, atlas_config, icon, title_bg, title } = item;
  const picture = atlas_photo || icon;
  if (!picture) return undefined;
  try {
    return await EngineAtlasAnimLoader.Load(
      picture,
      atlas_config,
      title_bg,
      showsName ? title : '',
      isBold(item),
    );
  } catch {
    if (!atlas_photo) return undefined;
    return loadIcon(Object.assign(item, { atlas_photo: '', atlas_config: '' }), showsName);
  }
}
