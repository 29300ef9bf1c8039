import { fieldsOf } from './fields.ts';
import { log } from './log.ts';
import { friendServiceUrl, get, playerParams, waitForAccount } from './requests.ts';
import type { Fields } from './types.ts';
import { encodeSeparators } from './utils/query.ts';

const DEFAULT_POOL = 'hongbao';

async function sendGiftRequest(
  task: string,
  action: string,
  dataKey: string,
  more?: Fields,
): Promise<Fields> {
  const params = { ...playerParams(await waitForAccount(task)), dataKey: encodeSeparators(dataKey), ...more };
  return fieldsOf(await get(friendServiceUrl(action), params));
}

async function requestGiftOrReject(
  task: string,
  action: string,
  dataKey: string,
  more?: Fields,
): Promise<Fields> {
  const reply = await sendGiftRequest(task, action, dataKey, more);
  const isGranted = Number(reply.giftValue) > 0;
  log(task, isGranted ? '成功' : '失败', reply);
  return isGranted ? reply : Promise.reject();
}

/** Red-packet gifts of the friend service. `dataKey` names the pool that a gift belongs to. */
export class Reward {
  static hbAdd(dataKey = DEFAULT_POOL): Promise<Fields> {
    return requestGiftOrReject('发放红包', 'addLotteryGift', dataKey);
  }

  /** Returns the player's gifts, or an empty list if the request fails. */
  static async hbList(dataKey = DEFAULT_POOL): Promise<unknown[]> {
    const { gifts } = await sendGiftRequest('查询玩家红包记录', 'getGiftHistory', dataKey).catch(
      (): Fields => ({}),
    );
    if (!Array.isArray(gifts)) return [];
    log('查询玩家红包记录成功，共', gifts.length, '条记录');
    return gifts;
  }

  /** Returns the sum of the player's gifts, or 0 if the request fails. */
  static async hbAmount(dataKey = DEFAULT_POOL): Promise<number> {
    const { giftValue } = await sendGiftRequest('查询红包总额', 'getGiftValue', dataKey).catch(
      (): Fields => ({}),
    );
    return Number(giftValue) || 0;
  }

  static async hbDouble(giftId: string | number, dataKey = DEFAULT_POOL): Promise<number> {
    return Number(
      (await requestGiftOrReject('红包翻倍', 'doubleGift', dataKey, { giftId: encodeSeparators(giftId) }))
        .giftValue,
    );
  }
}
