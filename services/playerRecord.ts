import { newJackpot } from './campaign/jackpot.ts';
import { newArcade } from './game/arcade.ts';
import { newBargains } from './game/bargains.ts';
import { newBlessings } from './game/blessings.ts';
import { newBroadcast } from './game/broadcast.ts';
import { newFriendPackets } from './game/friendPackets.ts';
import { newNewcomer } from './game/newcomer.ts';
import { newPayouts } from './game/payouts.ts';
import { newProfile } from './game/profile.ts';
import { newQuiz } from './game/quiz.ts';
import { newSect } from './game/sect.ts';
import { newCashOut } from './game/tiers.ts';
import { newToday } from './game/today.ts';
import { newAccount } from './outside/account.ts';
import { newAds } from './outside/ads.ts';
import { newInvitations } from './outside/invitations.ts';
import { newSaves } from './outside/remoteSave.ts';

/** All that the services know of a player, one slice for each. Stored records gain new slices when they are read. */
export function newPlayerRecord(now: number) {
  return {
    account: newAccount(now),
    profile: newProfile(now),
    today: newToday(now),
    newcomer: newNewcomer(),
    sect: newSect(),
    blessings: newBlessings(now),
    broadcast: newBroadcast(),
    jackpot: newJackpot(now),
    bargains: newBargains(),
    friendPackets: newFriendPackets(),
    arcade: newArcade(),
    quiz: newQuiz(),
    payouts: newPayouts(),
    cashOut: newCashOut(),
    saves: newSaves(),
    ads: newAds(),
    invitations: newInvitations(),
  };
}

export type PlayerRecord = ReturnType<typeof newPlayerRecord>;
