import { FRIEND_STAGES, hasReached, WAITING_DAYS } from '../../../src/game/def/friendStages.ts';
import type { Actions } from '../../action.ts';
import { DAY } from '../shared/calendar.ts';
import { payOut } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import { disciplesOf } from './disciples.ts';

const FRIEND_NOT_THERE_YET = 47;
const PAID_FRIENDS = 10;
/** By the stage's level: the refusal for a friend who got there too fast to be believed. */
const TOO_YOUNG: Record<number, number> = { 20: 48, 30: 49, 40: 49, 49: 50 };

export function newFriendPackets() {
  /** The `cashId`s that were paid, by the friend's openid. */
  const drawn: Record<string, number[] | undefined> = {};
  return { drawn };
}

export const friendPacketActions: Actions = {
  'redBagDraw.action': call => {
    const { params, player, now } = call;
    const friends = disciplesOf(call).Data.slice(0, PAID_FRIENDS);
    const friend = friends.find(({ openId }) => openId === params.friendId);
    const stage = FRIEND_STAGES.find(({ cashId }) => cashId === Number(params.cashId));
    if (!friend || !stage) return { error: Refusal.NotMet };
    const drawn = player.friendPackets.drawn[friend.openId] ?? [];
    if (drawn.includes(stage.cashId)) return { error: Refusal.DrawnBefore };
    if (!hasReached(stage, friend)) return { error: FRIEND_NOT_THERE_YET };
    const refusal = TOO_YOUNG[stage.level ?? 0];
    if (Math.ceil((now - friend.CreateTime) / DAY) < (WAITING_DAYS[refusal] ?? 0)) return { error: refusal };
    return payOut(call, 'friend packet', stage.yuan, () => {
      player.friendPackets.drawn[friend.openId] = [...drawn, stage.cashId];
    });
  },
};
