import { midnightBefore } from '../shared/calendar.ts';

export function newProfile(now: number) {
  return {
    /** The day on which the record is made is the first. */
    loginDays: 1,
    loginDayTime: midnightBefore(now),
    level: 1,
    /** In yuan. Null until the game has told it. */
    balance: null as number | null,
    coins: 0,
    /** Registered before there were offers for newcomers. */
    isOld: false,
    nickName: '',
    avatarUrl: '',
    isVisitor: false,
    /** The messenger account that a visitor has bound. */
    wxId: '',
    /** The openid of the player who invited this one. */
    master: '',
    masterTime: 0,
    /** The reference time of the video signature, in seconds. */
    signEpoch: Math.floor(now / 1000),
  };
}

export type Profile = ReturnType<typeof newProfile>;

export const isBound = (profile: Profile) => !profile.isVisitor || profile.wxId !== '';
