import { fieldsOf, sameValue } from '../fields.ts';
import { downloadAndStoreList, downloadGameFile, loadOnce, storedList } from '../gameFiles.ts';
import { log } from '../log.ts';
import { Platform } from '../platform/Platform.ts';
import type { BoxItem } from '../types.ts';

export const fetchRecommendList = loadOnce(async () => {
  const fresh = await downloadAndStoreList<BoxItem>('advlist.json', 'recommendList', '加载线上浮标广告');
  return fresh ?? storedList<BoxItem>('recommendList');
});

/** Downloads a small version file first. If the list's version hasn't changed, uses the stored copy. */
export const fetchSuggestList = loadOnce(async () => {
  const kept = storedList<BoxItem>('suggestList');
  const { ver } = fieldsOf(await downloadGameFile('version.json', '检查推荐列表版本'));
  if (!ver) return kept;
  if (kept && sameValue(ver, Platform.instance.getStorage('suggestVer'))) {
    log('线上推荐列表版本和本地一致，无需更新');
    return kept;
  }
  const fresh = await downloadAndStoreList<BoxItem>(String(ver), 'suggestList', '加载线上推荐列表');
  if (fresh) Platform.instance.setStorage('suggestVer', ver);
  return fresh ?? kept;
});
