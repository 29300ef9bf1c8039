import { Env } from '../Env.ts';
import { deepCopy, fieldsOf, sameValue } from '../fields.ts';
import { Hack, isUnderReview } from '../Hack.ts';
import { Platform } from '../platform/Platform.ts';
import { get } from '../requests.ts';
import type { BoxItem, BoxList } from '../types.ts';
import { fitsOsAndGender, isVisibleDespiteReview } from './filters.ts';
import { routeOverBridge } from './rewrite.ts';

const STORAGE_KEY = 'cache_data_list';
/** While the game is under review, the first promoted apps are put into these categories, four in each. */
const REVIEW_CATEGORIES = ['4', '5', '7'];

async function fetchBox(): Promise<BoxList> {
  const host = Platform.instance;
  const reply = await get(`${Env.boxServer}/v1/index/list?box_id=${Env.gameId}`).catch(() =>
    host.getStorage(STORAGE_KEY),
  );
  const { category, data } = fieldsOf(reply);
  if (!Array.isArray(category) || !Array.isArray(data)) throw '获取数据失败';
  host.setStorage(STORAGE_KEY, reply);
  return deepCopy(reply as BoxList);
}

/** In the catalogue, `table` is the chance in percent that the app is shown. Apps without this value are always shown. */
const isShownByChance = ({ table }: BoxItem) => !Number(table) || Number(table) > Math.random() * 100;

function keepOnlyReviewApps(items: BoxItem[], appIds: string[]): BoxItem[] {
  const unseen = new Set<string | undefined>(appIds);
  return items
    .filter(item => unseen.delete(item.appid))
    .map((item, index) => ({ ...item, category: REVIEW_CATEGORIES[Math.floor(index / 4)] ?? item.category }));
}

/** Returns the catalogue of promoted apps (the box) for this player. Each category holds its apps in `children`. */
export async function buildBoxList(
  codeVer: string,
  gender: number,
  userValue: number,
  appIds: string[],
): Promise<BoxList> {
  const box = await fetchBox();
  box.data.forEach(routeOverBridge);
  const player = { os: Platform.instance.getSystem().platform, gender };
  const isOutgrown = ({ uservalue }: BoxItem) => Boolean(uservalue) && Number(uservalue) < userValue;
  const config = await Hack.getOpenLevel(codeVer);
  box.data = box.data.filter(
    item =>
      fitsOsAndGender(item, player) &&
      !isOutgrown(item) &&
      isShownByChance(item) &&
      isVisibleDespiteReview(item, config),
  );
  if (isUnderReview(config, codeVer)) box.data = keepOnlyReviewApps(box.data, appIds);
  for (const group of box.category)
    group.children = box.data.filter(item => sameValue(item.category, group.category));
  return box;
}
