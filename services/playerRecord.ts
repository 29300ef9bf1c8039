/*
 * Assembles the complete record of a new player from the default sections that the feature modules
 * create. Each module decides what its own section contains, and this code only gives the section
 * its name in the record. The sections that depend on the time all get the same `now`, so their
 * first timestamps agree.
 */
import { newJackpotEntry } from './campaign/jackpot.ts';
import { newBlessings } from './game/activities/blessings.ts';
import { newBroadcast } from './game/activities/broadcast.ts';
import { newSect } from './game/activities/sect.ts';
import { newNewcomer } from './game/cashOut/newcomer.ts';
import { newCashOut } from './game/cashOut/tiers.ts';
import { newBargains } from './game/friends/bargains.ts';
import { newFriendPackets } from './game/friends/friendPackets.ts';
import { newArcade } from './game/miniGames/arcade.ts';
import { newQuiz } from './game/miniGames/quiz.ts';
import { newProfile } from './game/player/profile.ts';
import { newPayouts } from './game/shared/payouts.ts';
import { newToday } from './game/shared/today.ts';
import { newAccount } from './outside/account.ts';
import { newAds } from './outside/ads.ts';
import { newInvitations } from './outside/invitations.ts';
import { newSaves } from './outside/remoteSave.ts';

/**
 * Creates the record of a new player, with a section for each feature. When an older record is read, it gets new sections with
 * these defaults.
 */
export function newPlayerRecord(now: number) {
  // These names are also the keys in the stored JSON text. After a rename, the data under the old
  // name would no longer be found.
  return {
    account: newAccount(now),
    profile: newProfile(now),
    today: newToday(now),
    newcomer: newNewcomer(),
    sect: newSect(),
    blessings: newBlessings(now),
    broadcast: newBroadcast(),
    jackpot: newJackpotEntry(now),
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

/**
 * Derived from the function, so a section added above becomes part of the type without a second
 * declaration.
 */
export type PlayerRecord = ReturnType<typeof newPlayerRecord>;
