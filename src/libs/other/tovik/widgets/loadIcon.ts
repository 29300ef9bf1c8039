import { sameValue } from '../fields.ts';
import { type EngineAtlasAnim, EngineAtlasAnimLoader } from '../gif/EngineAtlasAnim.ts';
import type { BoxItem } from '../types.ts';

export const isBold = (item: BoxItem) => sameValue(item.is_bold, 2);

/**
 * Loads the icon of a promoted app for our own engine. If the animated icon fails, tries the plain one and never tries the
 * animated one again.
 */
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
