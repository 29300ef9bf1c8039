/*
 * Requests product lists for the logged-in player and picks products from them by discount.
 * Requests wait for the account first, because the service gets the openid with each one. Picks by
 * discount range also share a list of ids in the host's storage, which keeps a product from being
 * offered again soon, even after a restart.
 */
import { Env } from '../Env.ts';
import { fieldsOf } from '../fields.ts';
import { storedList } from '../gameFiles.ts';
import { Platform } from '../platform/Platform.ts';
import { waitForAccount } from '../requests.ts';
import { encodeSeparators } from '../utils/query.ts';

const HANDED_OUT_KEY = 'pdd_repeat_goods';
const MAX_REMEMBERED_GOODS = 50;

interface Goods {
  goods_id: number | string;
  coupon_discount?: number | string;
  [field: string]: unknown;
}

/**
 * A missing, empty or unreadable discount counts as 0.
 */
const discountOf = (goods: Goods) => Number(goods.coupon_discount) || 0;
/**
 * For an empty list the index is 0, so the result is undefined.
 */
const pickRandom = (list: Goods[]): Goods | undefined => list[Math.floor(Math.random() * list.length)];

async function requestGoods(list: 'recommend' | 'goods', gameId = Env.gameId): Promise<unknown> {
  const { openid } = await waitForAccount('获取商品列表');
  const params = { openid, game_id: encodeSeparators(gameId) };
  // Recommendations are tried only once; for `goods`, undefined leaves the number of retries to
  // `httpRequest`.
  const retries = list === 'recommend' ? 0 : undefined;
  return fieldsOf(
    await Platform.instance.httpRequest(`${Env.extServer}/v1/pdd/${list}`, params, 'get', retries),
  ).data;
}

/**
 * An empty list passes; only a reply that isn't a list throws.
 */
function requireList(list: unknown): Goods[] {
  if (!Array.isArray(list)) throw '商品列表为空';
  return list;
}

/** Loads products with coupons from a shop that pays us for promoting them. */
export class PDD {
  /** Returns the product with the largest discount first, then the others in the service's order. */
  static async getGoodsList(gameId?: string | number): Promise<Goods[]> {
    const list = await requestGoods('recommend', gameId);
    // `reduce` without a start value would throw on an empty list.
    if (!Array.isArray(list) || !list.length) return [];
    // Of equal discounts, the earlier product wins.
    const top: Goods = list.reduce((best, goods) => (discountOf(goods) > discountOf(best) ? goods : best));
    return [top, ...list.filter(goods => goods.goods_id !== top.goods_id)];
  }

  /**
   * Takes the maximum first, while `getNeedGoods` takes the minimum first.
   */
  static async getRandomGoods(maxDiscount: number, minDiscount = 0): Promise<Goods | undefined> {
    return PDD.getNeedGoods(
      requireList(fieldsOf(await requestGoods('goods')).goods_list),
      minDiscount,
      maxDiscount,
    );
  }

  static async getRedbagGoods(): Promise<Goods | undefined> {
    return pickRandom(requireList(await requestGoods('recommend')));
  }

  /**
   * Picks a product whose discount is above `minDiscount` and at most `maxDiscount`. Skips products that were picked recently.
   */
  static getNeedGoods(
    list: Goods[],
    minDiscount: number,
    maxDiscount: number,
    random = true,
  ): Goods | undefined {
    const host = Platform.instance;
    let handedOutIds = storedList<Goods['goods_id']>(HANDED_OUT_KEY) ?? [];
    // The list can reach 51 ids. The next call then forgets them all, so every product can be
    // picked again.
    if (handedOutIds.length > MAX_REMEMBERED_GOODS) {
      handedOutIds = [];
      host.setStorage(HANDED_OUT_KEY, handedOutIds);
    }
    // With a range of 0 to 10, a discount of "10" qualifies and 0 doesn't. The first test drops 0
    // even if `minDiscount` is negative.
    const candidates = list.filter(goods => {
      const discount = discountOf(goods);
      return (
        discount &&
        discount > minDiscount &&
        discount <= maxDiscount &&
        !handedOutIds.includes(goods.goods_id)
      );
    });
    const picked = random ? pickRandom(candidates) : candidates[0];
    if (picked) host.setStorage(HANDED_OUT_KEY, [...handedOutIds, picked.goods_id]);
    return picked;
  }
}
