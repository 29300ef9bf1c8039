import type { Actions } from '../action.ts';
import { joinByBargainLink } from '../game/friends/bargains.ts';

/** An invitation that the player has accepted. */
interface Invitation {
  inviter: string;
  /** 0: a plain invitation. 5: an invitation to help with a bargain, whose id is in `param`. */
  type: number;
  param: string;
}

const BARGAIN_INVITATION_TYPE = 5;

export const newInvitations = (): Invitation[] => [];

export const invitationActions: Actions = {
  'MiniFriend/data/setSource.action': call => {
    const { player, params } = call;
    const { openId, sourceId: inviter, type, param = '' } = params;
    if (!inviter || inviter === openId) return { error: 1 };
    const invitation = { inviter, type: Number(type ?? 0), param };
    const isKnown = player.invitations.some(
      earlier => earlier.inviter === inviter && earlier.type === invitation.type && earlier.param === param,
    );
    if (!isKnown) player.invitations.push(invitation);
    player.account.sourceOpenId ||= inviter;
    if (invitation.type === BARGAIN_INVITATION_TYPE) joinByBargainLink(call, inviter, Number(param));
    return { error: 0 };
  },
};
