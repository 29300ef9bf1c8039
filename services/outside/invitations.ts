import type { Actions } from '../action.ts';

/** An invitation that the player has accepted. */
export interface Invitation {
  inviter: string;
  /** 0 a plain invitation, 5 one to help with a bargain, whose id is the `param`. */
  type: number;
  param: string;
}

export const newInvitations = (): Invitation[] => [];

export const invitationActions: Actions = {
  'MiniFriend/data/setSource.action': ({
    player,
    params: { openId, sourceId: inviter, type, param = '' },
  }) => {
    if (!inviter || inviter === openId) return { error: 1 };
    const invitation = { inviter, type: Number(type ?? 0), param };
    const isKnown = player.invitations.some(
      earlier => earlier.inviter === inviter && earlier.type === invitation.type && earlier.param === param,
    );
    if (!isKnown) player.invitations.push(invitation);
    player.account.sourceOpenId ||= inviter;
    return { error: 0 };
  },
};
