import { newAccount } from './outside/account.ts';
import { newAds } from './outside/ads.ts';
import { newInvitations } from './outside/invitations.ts';
import { newSaves } from './outside/remoteSave.ts';

/** All that the services know of a player, one slice for each. Stored records gain new slices when they are read. */
export function newPlayerRecord(now: number) {
  return {
    account: newAccount(now),
    saves: newSaves(),
    ads: newAds(),
    invitations: newInvitations(),
  };
}

export type PlayerRecord = ReturnType<typeof newPlayerRecord>;
