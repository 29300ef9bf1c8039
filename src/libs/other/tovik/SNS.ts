import { encodeQueryValue } from '../../../engine/index.ts';
import { Env } from './Env.ts';
import { fieldsOf, isPresent, sameValue, textOf } from './fields.ts';
import { log } from './log.ts';
import { friendServiceUrl, get, playerParams, sendOnceLoggedIn, waitForAccount } from './requests.ts';
import type { AccountRecord, Fields, LaunchOptions } from './types.ts';
import { encodeSeparators } from './utils/query.ts';

type Value = string | number;

interface InviteResults {
  friends?: unknown[];
  openId?: string[];
}

interface Prize {
  unionId: string;
  prizeType: string;
  prizeId: string;
}

const withUnionId = (account: AccountRecord) => ({ ...playerParams(account), unionId: account.unionid });

function requireAccepted(reply: unknown, verdict: 'error' | 'result'): Fields {
  if (fieldsOf(reply)[verdict] !== 0) throw reply;
  return fieldsOf(reply);
}

/** The invitation requests can return `error` as a number or as text. */
function requireSuccess(task: string, reply: unknown): void {
  const succeeded = sameValue(fieldsOf(reply).error, 0);
  log(task, succeeded ? '成功' : '失败', reply);
  if (!succeeded) throw reply;
}

async function fetchRanking(task: string, name: string, dataKey: string): Promise<unknown> {
  return get(friendServiceUrl(name), { ...withUnionId(await waitForAccount(task)), dataKey });
}

/** Friends, rankings and invitations. Each method sends one request to the friend service. */
export class SNS {
  static rankUpload(dataKey: string, dataValue: Value | null | undefined, show: Value = ''): void {
    if (!dataKey || !isPresent(dataValue)) return;
    sendOnceLoggedIn({
      task: '上报排行榜数据',
      url: friendServiceUrl('setData'),
      params: account => ({ ...withUnionId(account), show, dataKey, dataValue }),
    });
  }

  static friendBind(friendOpenId: string): void {
    if (!friendOpenId) return;
    sendOnceLoggedIn({
      task: '加好友',
      url: friendServiceUrl('addFriend'),
      params: ({ openid, unionid }) => ({
        gameId: Env.gameId,
        openId1: encodeSeparators(friendOpenId),
        unionId1: '',
        openId2: openid,
        unionId2: unionid,
      }),
      onReply: reply => log('加好友结果', reply),
    });
  }

  static friendList(dataKey: string): Promise<unknown> {
    return fetchRanking('获取好友排行', 'getFriend', dataKey);
  }

  static rankList(dataKey: string): Promise<unknown> {
    return fetchRanking('获取世界排行', 'getWorld', dataKey);
  }

  /** Returns the ranking of the previous period. */
  static rankListHistory(dataKey: string): Promise<unknown> {
    return fetchRanking('获取历史排行', 'getRank', dataKey);
  }

  static async getMyPreviousRankAward(dataKey: string): Promise<unknown> {
    return get(friendServiceUrl('getRankAward'), {
      ...playerParams(await waitForAccount('获取上期排名')),
      dataKey,
    });
  }

  /** Records who invited the player. `type` 0 is a plain invitation. The game defines the other types. */
  static async inviteAccept(
    sourceOpenId: string,
    param?: Value | null,
    type = 0,
    lastLoginTime?: Value,
    extend?: string,
  ): Promise<void> {
    const task = '接受邀请';
    const reply = await get(friendServiceUrl('setSource'), {
      ...playerParams(await waitForAccount(task)),
      sourceId: encodeSeparators(sourceOpenId),
      ...(param ? { param: encodeSeparators(param) } : {}),
      ...(type ? { type, lastLoginTime: Number(lastLoginTime) || 0 } : {}),
      ...(extend ? { extend } : {}),
    });
    requireSuccess(task, reply);
  }

  static async reportInviteeEvent(sourceId: string, taskKey: Value = '', taskVal: Value = ''): Promise<void> {
    const task = '上报受邀者信息';
    const reply = await get(friendServiceUrl('setSourceTask'), {
      ...playerParams(await waitForAccount(task)),
      sourceId: encodeSeparators(sourceId),
      taskKey: encodeQueryValue(textOf(taskKey)),
      taskVal: encodeQueryValue(textOf(taskVal)),
    });
    requireSuccess(task, reply);
  }

  /** Returns the players that this player has invited, or undefined if the request fails. */
  static async inviteResultList(type = 0): Promise<InviteResults | undefined> {
    try {
      const account = await waitForAccount('获取邀请结果列表');
      return requireAccepted(
        await get(friendServiceUrl('getFriendShow'), { ...playerParams(account), type }),
        'error',
      );
    } catch (failure) {
      log('获取邀请结果列表失败', failure);
      return undefined;
    }
  }

  static async inviteResult(type = 0): Promise<unknown> {
    const account = await waitForAccount('获取邀请结果列表');
    const reply = await get(friendServiceUrl('getFriendShow2'), { ...playerParams(account), type }).catch(
      () => {
        throw '获取邀请结果列表失败，HTTP请求失败';
      },
    );
    return requireAccepted(reply, 'error').friends;
  }

  static joinLottery(parameter1: Value, parameter2: Value, show: Value = ''): void {
    if (!parameter1 || !parameter2) return;
    sendOnceLoggedIn({
      task: '参与抽奖',
      url: friendServiceUrl('setAccount'),
      params: account => ({ ...withUnionId(account), show, parameter1, parameter2 }),
      onReply: reply => log('参与抽奖结果', reply),
    });
  }

  static async getRandUserInfo(): Promise<unknown> {
    return requireAccepted(await get(friendServiceUrl('getRandAvatorInfo')), 'result').data;
  }

  /** Stores an event for the player `openId`, with the current player as the one who caused it. */
  static async saveEvent(eventId: Value, openId: string, param: Value = ''): Promise<void> {
    const eventUser = (await waitForAccount('保存事件')).openid;
    const params = { gameId: Env.gameId, openId: encodeSeparators(openId), eventId, eventUser, param };
    requireAccepted(await get(friendServiceUrl('saveEvent'), params), 'error');
  }

  static async getEvents(): Promise<unknown> {
    return requireAccepted(
      await get(friendServiceUrl('getEvents'), playerParams(await waitForAccount('获取事件'))),
      'error',
    ).list;
  }

  /** Returns the prize that another app passed to the game when it opened the game. */
  static checkPrize(options?: LaunchOptions): Prize | undefined {
    const { unionId, prize_type, prize_id } = options?.referrerInfo?.extraData ?? {};
    if (!unionId || !prize_type || !prize_id) return undefined;
    return { unionId: String(unionId), prizeType: String(prize_type), prizeId: String(prize_id) };
  }

  static async consumePrize(unionId: string, type: Value, bonusId: Value): Promise<void> {
    if (!unionId || !type || !bonusId) throw '参数错误';
    const prize = {
      unionId: encodeSeparators(unionId),
      type: encodeSeparators(type),
      bonusId: encodeSeparators(bonusId),
    };
    requireAccepted(await get(friendServiceUrl('getBonus'), { gameId: Env.gameId, ...prize }), 'result');
  }
}
