import type { Actions } from '../action.ts';
import { digest } from '../digest.ts';

const CATEGORY = { otherGames: 1, floatingIcon: 2, lobbyOffer: 12, expressApps: 13, expressShops: 14 };

/** Three invented games to advertise. Their pictures are named after `name`. */
export const promotedApps = [
  {
    name: 'koi',
    aid: 101,
    appid: 'com.example.koi',
    title: '锦鲤池塘',
    description: '养一池锦鲤，天天有好运',
  },
  {
    name: 'teahouse',
    aid: 102,
    appid: 'com.example.teahouse',
    title: '云上茶馆',
    description: '煮一壶好茶，招待八方来客',
  },
  {
    name: 'panda',
    aid: 103,
    appid: 'com.example.panda',
    title: '熊猫消消乐',
    description: '三个连一线，竹子吃不完',
  },
] as const;

/** An invented shop. Its ads open the shop's app with a deep link. */
const shop = {
  aid: 201,
  id: 20_114,
  adid: 20_114,
  appid: 'com.example.cloudshop',
  title: '云朵小铺',
  description: '一壶一杯，慢慢喝茶',
  category: CATEGORY.expressShops,
  table: 10,
  page: 'index',
  icon: 'teahouse.png',
  banner: 'teahouse_banner.png',
};

function copyAppsIntoCategory(category: number) {
  return promotedApps.map(({ name, ...app }) => ({
    ...app,
    id: app.aid * 100 + category,
    adid: app.aid * 100 + category,
    category,
    table: 10,
    page: 'index',
    icon: `${name}.png`,
    banner: `${name}_banner.png`,
    // This file doesn't exist. The simulated native app only reads the app's id from the address.
    download_url: `https://apps.example.com/${app.appid}.apk`,
  }));
}

const promotionList = () => [
  ...copyAppsIntoCategory(CATEGORY.otherGames),
  ...copyAppsIntoCategory(CATEGORY.lobbyOffer),
  ...copyAppsIntoCategory(CATEGORY.expressApps),
  shop,
];

/** Names the list after a hash of its content, because clients cache a list until its name changes. */
const listName = () => `list_${digest(JSON.stringify(promotionList())).slice(0, 8)}.json`;

export const catalogueActions: Actions = {
  'ad/*/advlist.json': () => copyAppsIntoCategory(CATEGORY.floatingIcon),
  'ad/*/version.json': () => ({ ver: listName() }),
  'ad/*/list_*.json': promotionList,
};
