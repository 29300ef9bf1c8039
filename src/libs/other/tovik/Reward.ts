import { fieldsOf } from './fields.ts';
import { log } from './log.ts';
import { friendServiceUrl, get, playerParams, waitForAccount } from './requests.ts';
import type { Fields } from './types.ts';
import { queryValue } from './utils/query.ts';

const DEFAULT_POOL = 'hongbao';

async function requestGifts(task: string, action: string, dataKey: string, more?: Fields): Promise<Fields> {
  const params = { ...playerParams(await waitForAccount(task)), dataKey: queryValue(dataKey), ...more };
  return fieldsOf(await get(friendServiceUrl(action), params));
}

/** The reply, when it has granted something. */
async function requestGrant(task: string, action: string, dataKey: string, more?: Fields): Promise<Fields> {
  const reply = await requestGifts(task, action, dataKey, more);
  const isGranted = Number(reply.giftValue) > 0;
  log(task, isGranted ? '成功' : '失败', reply);
  return isGranted ? reply : Promise.reject();
}

/** Red-packet gifts that the friend service keeps, in pools named by a data key. */
export class Reward {
  static hbAdd(dataKey = DEFAULT_POOL): Promise<Fields> {
    return requestGrant('发放红包', 'addLotteryGift', dataKey);
  }

  /** Empty also when it can't be had. */
  static async hbList(dataKey = DEFAULT_POOL): Promise<unknown[]> {
    const { gifts } = await requestGifts('查询玩家红包记录', 'getGiftHistory', dataKey).catch(
      (): Fields => ({}),
    );
    if (!Array.isArray(gifts)) return [];
    log('查询玩家红包记录成功，共', gifts.length, '条记录');
    return gifts;
  }

  /** 0 also when it can't be had. */
  static async hbAmount(dataKey = DEFAULT_POOL): Promise<number> {
    const { giftValue } = await requestGifts('查询红包总额', 'getGiftValue', dataKey).catch(
      (): Fields => ({}),
    );
    return Number(giftValue) || 0;
  }

  static async hbDouble(giftId: string | number, dataKey = DEFAULT_POOL): Promise<number> {
    return Number(
      (await requestGrant('红包翻倍', 'doubleGift', dataKey, { giftId: queryValue(giftId) })).giftValue,
    );
  }
}
