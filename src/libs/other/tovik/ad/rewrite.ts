import { Env } from '../Env.ts';
import { deepCopy } from '../fields.ts';
import { Platform } from '../platform/Platform.ts';
import type { BoxItem } from '../types.ts';
import { getQueryString, httpBuildQuery, withQuery } from '../utils/query.ts';
import { checkClickRecord } from './clickRecord.ts';

const PICTURE_FOLDERS = [
  ['ad_image', '/ad/images/'],
  ['icon', '/ad/images/'],
  ['image', '/ad/images/'],
  ['banner', '/ad/images/'],
  ['atlas_photo', '/atlas/'],
  ['atlas_config', '/atlas/'],
  ['title_bg', '/bgtext/'],
] as const;

/** Adds data to the app's link that tells the app where its player came from. */
function addLinkQuery(item: BoxItem, gender: number, uservalue: number): void {
  if (item.start_time && item.end_time && item.plan_number) return;
  const link = { type: 'link', adid: item.adid, gender, uservalue, sgid: Env.gameId, gameid: item.aid };
  item.page = withQuery(item.page ?? '', httpBuildQuery(link));
}

/**
 * If the page names a bridge app, changes the item so that it leads to that app. The bridge app then opens the item's own app.
 */
export function routeOverBridge(item: BoxItem): void {
  const page = item.page ?? '';
  const bridgeApp = getQueryString(page, 'bridge_appid');
  if (!bridgeApp) return;
  const bridgePath = getQueryString(page, 'bridge_path');
  const [path] = page.split('?');
  const query = page
    .slice(path.length + 1)
    .replace(`bridge_appid=${bridgeApp}`, () => `bridge2appid=${item.appid}`)
    .replace(`bridge_path=${bridgePath}`, () => `bridge2path=${path}`);
  item.page = `${bridgePath}?${query}`;
  item.appid = bridgeApp;
}

/** Returns copies of the apps with complete links and picture addresses. */
export function dataFixPip(list: BoxItem[], gender: number, userValue: number): BoxItem[] {
  return deepCopy(list).map(item => {
    addLinkQuery(item, gender, userValue);
    routeOverBridge(item);
    for (const [field, folder] of PICTURE_FOLDERS) {
      const name = item[field];
      if (name && !name.startsWith('http')) item[field] = Env.cdnServer + folder + name;
    }
    item.clicked = !checkClickRecord(Number(item.adid));
    // Make an app half as likely to be picked if the player has already tapped it.
    if (item.clicked) item.table = Number(item.table) / 2;
    return item;
  });
}

/** Replaces picture addresses with local copies, if the host has already stored them. */
export async function dataFixCacheRes(list: BoxItem[]): Promise<BoxItem[]> {
  for (const item of list) {
    for (const [field] of PICTURE_FOLDERS) {
      const address = item[field];
      if (address && field !== 'atlas_config')
        item[field] = await Platform.instance.getCacheRes(address, false);
    }
  }
  return list;
}
