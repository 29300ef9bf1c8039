import { Env } from '../Env.ts';
import { fieldsOf } from '../fields.ts';
import { storedList } from '../gameFiles.ts';
import { Platform } from '../platform/Platform.ts';
import { accountFor } from '../requests.ts';
import { queryValue } from '../utils/query.ts';

const MEMORY_KEY = 'pdd_repeat_goods';
const LONGEST_MEMORY = 50;

interface Goods {
  goods_id: number | string;
  coupon_discount?: number | string;
  [field: string]: unknown;
}

const discountOf = (goods: Goods) => Number(goods.coupon_discount) || 0;
const anyOf = (list: Goods[]): Goods | undefined => list[Math.floor(Math.random() * list.length)];

async function askFor(list: 'recommend' | 'goods', gameId = Env.gameId): Promise<unknown> {
  const { openid } = await accountFor('获取商品列表');
  const params = { openid, game_id: queryValue(gameId) };
  const retries = list === 'recommend' ? 0 : undefined;
  return fieldsOf(
    await Platform.instance.httpRequest(`${Env.extServer}/v1/pdd/${list}`, params, 'get', retries),
  ).data;
}

function required(list: unknown): Goods[] {
  if (!Array.isArray(list)) throw '商品列表为空';
  return list;
}

/** Goods with coupons, from a shop that pays for their promotion. */
export class PDD {
  /** The largest discount first, then the others in the service's order. */
  static async getGoodsList(gameId?: string | number): Promise<Goods[]> {
    const list = await askFor('recommend', gameId);
    if (!Array.isArray(list) || !list.length) return [];
    const top: Goods = list.reduce((best, goods) => (discountOf(goods) > discountOf(best) ? goods : best));
    return [top, ...list.filter(goods => goods.goods_id !== top.goods_id)];
  }

  static async getRandomGoods(maxDiscount: number, minDiscount = 0): Promise<Goods | undefined> {
    return PDD.getNeedGoods(required(fieldsOf(await askFor('goods')).goods_list), minDiscount, maxDiscount);
  }

  static async getRedbagGoods(): Promise<Goods | undefined> {
    return anyOf(required(await askFor('recommend')));
  }

  /** Goods with a discount above the lower bound and up to the upper, that have not been handed out lately. */
  static getNeedGoods(
    list: Goods[],
    minDiscount: number,
    maxDiscount: number,
    random = true,
  ): Goods | undefined {
    const host = Platform.instance;
    let memory = storedList<Goods['goods_id']>(MEMORY_KEY) ?? [];
    if (memory.length > LONGEST_MEMORY) {
      memory = [];
      host.setStorage(MEMORY_KEY, memory);
    }
    const candidates = list.filter(goods => {
      const discount = discountOf(goods);
      return (
        discount && discount > minDiscount && discount <= maxDiscount && !memory.includes(goods.goods_id)
      );
    });
    const picked = random ? anyOf(candidates) : candidates[0];
    if (picked) host.setStorage(MEMORY_KEY, [...memory, picked.goods_id]);
    return picked;
  }
}
