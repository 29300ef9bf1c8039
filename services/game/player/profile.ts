import { midnightBefore } from '../shared/calendar.ts';

export function newProfile(now: number) {
  return {
    /** The day on which the record is created counts as the first. */
    loginDays: 1,
    loginDayTime: midnightBefore(now),
    level: 1,
    /** The balance in yuan, or null until the game has sent it. */
    balance: null as number | null,
    coins: 0,
    /** True if the account was created before the game had special withdrawals for new players. */
    isOld: false,
    nickName: '',
    avatarUrl: '',
    isVisitor: false,
    /** The messenger account that a visitor has bound. */
    wxId: '',
    /** The openid of the player who has invited this player. */
    master: '',
    masterTime: 0,
    /** In seconds since 1970. Used to check the signatures of video reports. */
    signEpoch: Math.floor(now / 1000),
  };
}

export type Profile = ReturnType<typeof newProfile>;

export const isBound = (profile: Profile) => !profile.isVisitor || profile.wxId !== '';
