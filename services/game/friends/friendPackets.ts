import {
  FRIEND_STAGES,
  hasReachedStage,
  MIN_ACCOUNT_DAYS_BY_ERROR,
} from '../../../src/game/def/friendStages.ts';
import type { Actions } from '../../action.ts';
import { DAY } from '../shared/calendar.ts';
import { payOut } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import { disciplesOf } from './disciples.ts';

const FRIEND_NOT_FAR_ENOUGH = 47;
const MAX_PAID_FRIENDS = 10;
/** The `error` if the friend's account is too young for the reward, by the reward's `cashId`. */
const TOO_NEW_ERROR_BY_CASH_ID: Record<number, number | undefined> = { 10: 48, 11: 49, 12: 49, 13: 50 };

export function newFriendPackets() {
  /** The `cashId`s of the paid rewards. The key is the openid of the friend for whom the player got them. */
  const drawn: Record<string, number[] | undefined> = {};
  return { drawn };
}

export const friendPacketActions: Actions = {
  'redBagDraw.action': call => {
    const { params, player, now } = call;
    const friends = disciplesOf(call).Data.slice(0, MAX_PAID_FRIENDS);
    const friend = friends.find(({ openId }) => openId === params.friendId);
    const stage = FRIEND_STAGES.find(({ cashId }) => cashId === Number(params.cashId));
    if (!friend || !stage) return { error: Refusal.ConditionsNotMet };
    const drawn = player.friendPackets.drawn[friend.openId] ?? [];
    if (drawn.includes(stage.cashId)) return { error: Refusal.PaidBefore };
    if (!hasReachedStage(stage, friend)) return { error: FRIEND_NOT_FAR_ENOUGH };
    const accountTooNew = TOO_NEW_ERROR_BY_CASH_ID[stage.cashId];
    if (accountTooNew && now - friend.CreateTime < (MIN_ACCOUNT_DAYS_BY_ERROR[accountTooNew] ?? 0) * DAY)
      return { error: accountTooNew };
    return payOut(call, 'friend packet', stage.yuan, () => {
      player.friendPackets.drawn[friend.openId] = [...drawn, stage.cashId];
    });
  },
};
