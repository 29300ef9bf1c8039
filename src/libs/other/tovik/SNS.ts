import { encodeQueryValue } from '../../../engine/index.ts';
import { Env } from './Env.ts';
import { fieldsOf, isPresent, sameValue, textOf } from './fields.ts';
import { log } from './log.ts';
import { accountFor, asPlayer, friendAction, get, send } from './requests.ts';
import type { AccountRecord, Fields, LaunchOptions } from './types.ts';
import { queryValue } from './utils/query.ts';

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

const withUnionId = (account: AccountRecord) => ({ ...asPlayer(account), unionId: account.unionid });

/** The reply's fields when its verdict is the number 0; any other reply is thrown. */
function accepted(reply: unknown, verdict: 'error' | 'result'): Fields {
  if (fieldsOf(reply)[verdict] !== 0) throw reply;
  return fieldsOf(reply);
}

/** Settles a task by the reply's `error`, which the invitation actions may also give as text. */
function confirm(task: string, reply: unknown): void {
  const succeeded = sameValue(fieldsOf(reply).error, 0);
  log(task, succeeded ? '成功' : '失败', reply);
  if (!succeeded) throw reply;
}

async function ranking(task: string, name: string, dataKey: string): Promise<unknown> {
  return get(friendAction(name), { ...withUnionId(await accountFor(task)), dataKey });
}

/** Friends, ranks and invitations: one request to the friend service each. */
export class SNS {
  static rankUpload(dataKey: string, dataValue: Value | null | undefined, show: Value = ''): void {
    if (!dataKey || !isPresent(dataValue)) return;
    send({
      task: '上报排行榜数据',
      url: friendAction('setData'),
      params: account => ({ ...withUnionId(account), show, dataKey, dataValue }),
    });
  }

  static friendBind(friendOpenId: string): void {
    if (!friendOpenId) return;
    send({
      task: '加好友',
      url: friendAction('addFriend'),
      params: ({ openid, unionid }) => ({
        gameId: Env.gameId,
        openId1: queryValue(friendOpenId),
        unionId1: '',
        openId2: openid,
        unionId2: unionid,
      }),
      answered: reply => log('加好友结果', reply),
    });
  }

  static friendList(dataKey: string): Promise<unknown> {
    return ranking('获取好友排行', 'getFriend', dataKey);
  }

  static rankList(dataKey: string): Promise<unknown> {
    return ranking('获取世界排行', 'getWorld', dataKey);
  }

  /** The ranking of the previous period. */
  static rankListHistory(dataKey: string): Promise<unknown> {
    return ranking('获取历史排行', 'getRank', dataKey);
  }

  static async getMyPreviousRankAward(dataKey: string): Promise<unknown> {
    return get(friendAction('getRankAward'), { ...asPlayer(await accountFor('获取上期排名')), dataKey });
  }

  /** Makes the inviter the player's source. Type 0 is a plain invitation; the others are the game's own. */
  static async inviteAccept(
    sourceOpenId: string,
    param?: Value | null,
    type = 0,
    lastLoginTime?: Value,
    extend?: string,
  ): Promise<void> {
    const task = '接受邀请';
    const reply = await get(friendAction('setSource'), {
      ...asPlayer(await accountFor(task)),
      sourceId: queryValue(sourceOpenId),
      ...(param ? { param: queryValue(param) } : {}),
      ...(type ? { type, lastLoginTime: Number(lastLoginTime) || 0 } : {}),
      ...(extend ? { extend } : {}),
    });
    confirm(task, reply);
  }

  static async reportInviteeEvent(sourceId: string, taskKey: Value = '', taskVal: Value = ''): Promise<void> {
    const task = '上报受邀者信息';
    const reply = await get(friendAction('setSourceTask'), {
      ...asPlayer(await accountFor(task)),
      sourceId: queryValue(sourceId),
      taskKey: encodeQueryValue(textOf(taskKey)),
      taskVal: encodeQueryValue(textOf(taskVal)),
    });
    confirm(task, reply);
  }

  /** The players whom this one has invited; nothing when they can't be had. */
  static async inviteResultList(type = 0): Promise<InviteResults | undefined> {
    try {
      const account = await accountFor('获取邀请结果列表');
      return accepted(await get(friendAction('getFriendShow'), { ...asPlayer(account), type }), 'error');
    } catch (failure) {
      log('获取邀请结果列表失败', failure);
      return undefined;
    }
  }

  static async inviteResult(type = 0): Promise<unknown> {
    const account = await accountFor('获取邀请结果列表');
    const reply = await get(friendAction('getFriendShow2'), { ...asPlayer(account), type }).catch(() => {
      throw '获取邀请结果列表失败，HTTP请求失败';
    });
    return accepted(reply, 'error').friends;
  }

  static joinLottery(parameter1: Value, parameter2: Value, show: Value = ''): void {
    if (!parameter1 || !parameter2) return;
    send({
      task: '参与抽奖',
      url: friendAction('setAccount'),
      params: account => ({ ...withUnionId(account), show, parameter1, parameter2 }),
      answered: reply => log('参与抽奖结果', reply),
    });
  }

  static async getRandUserInfo(): Promise<unknown> {
    return accepted(await get(friendAction('getRandAvatorInfo')), 'result').data;
  }

  /** Leaves an event for the player `openId`, caused by this one. */
  static async saveEvent(eventId: Value, openId: string, param: Value = ''): Promise<void> {
    const eventUser = (await accountFor('保存事件')).openid;
    const params = { gameId: Env.gameId, openId: queryValue(openId), eventId, eventUser, param };
    accepted(await get(friendAction('saveEvent'), params), 'error');
  }

  static async getEvents(): Promise<unknown> {
    return accepted(await get(friendAction('getEvents'), asPlayer(await accountFor('获取事件'))), 'error')
      .list;
  }

  /** The prize that another app has handed over with this launch. */
  static checkPrize(options?: LaunchOptions): Prize | undefined {
    const { unionId, prize_type, prize_id } = options?.referrerInfo?.extraData ?? {};
    if (!unionId || !prize_type || !prize_id) return undefined;
    return { unionId: String(unionId), prizeType: String(prize_type), prizeId: String(prize_id) };
  }

  static async consumePrize(unionId: string, type: Value, bonusId: Value): Promise<void> {
    if (!unionId || !type || !bonusId) throw '参数错误';
    const prize = { unionId: queryValue(unionId), type: queryValue(type), bonusId: queryValue(bonusId) };
    accepted(await get(friendAction('getBonus'), { gameId: Env.gameId, ...prize }), 'result');
  }
}
