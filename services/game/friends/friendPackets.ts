import { FRIEND_STAGES, hasReached, WAITING_DAYS } from '../../../src/game/def/friendStages.ts';
import type { Actions } from '../../action.ts';
import { DAY } from '../shared/calendar.ts';
import { payOut } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import { disciplesOf } from './disciples.ts';

const FRIEND_NOT_THERE_YET = 47;
const PAID_FRIENDS = 10;
/** How a friend is refused who got there too fast to be believed, by `cashId`. */
const TOO_YOUNG: Record<number, number | undefined> = { 10: 48, 11: 49, 12: 49, 13: 50 };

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
    const tooYoung = TOO_YOUNG[stage.cashId];
    if (tooYoung && now - friend.CreateTime < (WAITING_DAYS[tooYoung] ?? 0) * DAY) return { error: tooYoung };
    return payOut(call, 'friend packet', stage.yuan, () => {
      player.friendPackets.drawn[friend.openId] = [...drawn, stage.cashId];
    });
  },
};
