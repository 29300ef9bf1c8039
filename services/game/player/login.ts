/*
 * Handles login, the reports of level, balance and coins, and the binding of a visitor's account.
 * The actions change the player's profile and build their replies from it and from the counters of
 * withdrawals and disciples. Numbers from the game pass through `readAmount` and are stored only
 * if they are valid. A login first updates the profile and then reads it, so the reply already
 * includes the current day.
 */
import { TOP_LEVEL } from '../../../src/game/def/topLevel.ts';
import type { Actions, Call } from '../../action.ts';
import { newcomerCounters } from '../cashOut/newcomer.ts';
import { countDayForTiers, tierCounters } from '../cashOut/tiers.ts';
import { completeVisitorHelp } from '../friends/bargains.ts';
import { disciplesOf } from '../friends/disciples.ts';
import { midnightBefore } from '../shared/calendar.ts';
import { packetState } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import { isBound } from './profile.ts';

/** Returns undefined for an empty text and for "null", which the game sends if its host doesn't know a value. */
const knownText = (text?: string) => (text === 'null' ? undefined : text) || undefined;

/**
 * Returns undefined for anything but a finite number from 0 up, such as "NaN", "undefined" or
 * "-1".
 */
function readAmount(text?: string): number | undefined {
  // `Number` turns an empty text into 0, which would pass as a real amount. As undefined it
  // becomes NaN and is refused.
  const amount = Number(text || undefined);
  return Number.isFinite(amount) && amount >= 0 ? amount : undefined;
}

/**
 * A missing or unknown value keeps the stored one, so a login without a name doesn't erase it.
 */
function storeNameAndPicture({ player: { profile }, params }: Call): void {
  profile.nickName = knownText(params.nickName) ?? profile.nickName;
  profile.avatarUrl = knownText(params.avatarUrl) ?? profile.avatarUrl;
}

/**
 * Adds at most one day per call, however many days have passed since the last login.
 */
function countLoginDay({ player, now }: Call): void {
  const { profile } = player;
  if (midnightBefore(now) > profile.loginDayTime) {
    // This runs before `loginDays` grows, so the withdrawals see the number of days without the
    // new one.
    countDayForTiers(player);
    profile.loginDays++;
  }
  // Store the day even if the clock was set back. If the later day were kept, no login would count until the clock reaches it
  // again.
  profile.loginDayTime = midnightBefore(now);
}

export const playerActions: Actions = {
  'vrkLogin.action': call => {
    const { profile, account } = call.player;
    storeNameAndPicture(call);
    // Set anew at each login. `isBound` below depends on it, so it must be stored before the reply
    // is built.
    profile.isVisitor = call.params.isVisitor === '1';
    countLoginDay(call);
    const { Data, MaxLevelFriendCount } = disciplesOf(call);
    return {
      error: 0,
      nowTime: call.now,
      CreateTime: account.createTime,
      ttTime: profile.signEpoch,
      Teacher: profile.master,
      isBind: isBound(profile),
      UserLevel: profile.level,
      LoginDayCount: profile.loginDays,
      IsOldUser1: Number(profile.isOld),
      DiscipleNum: Data.length,
      MaxLevelFriendCount,
      ...tierCounters(call),
      ...newcomerCounters(call.player),
    };
  },

  'vrkGetPlayerShow2.action': call => {
    // This reply sends the limit as `RegisterUseVideoLimit`, while the login reply keeps the name
    // `RegisterUserVideoCountLimit`.
    const { RegisterUserVideoCountLimit, ...newcomer } = newcomerCounters(call.player);
    return {
      error: 0,
      UserLevel: call.player.profile.level,
      ...disciplesOf(call),
      ...tierCounters(call),
      ...newcomer,
      RegisterUseVideoLimit: RegisterUserVideoCountLimit,
    };
  },

  'zubSyncData.action': ({ player: { profile, cashOut }, params }) => {
    // Both values are checked before either is stored. Level 0 is refused, but a balance of 0 is
    // valid, so the balance is compared with undefined.
    const level = readAmount(params.level);
    const balance = readAmount(params.redBag);
    if (!level || !Number.isInteger(level) || balance === undefined)
      return { error: Refusal.ConditionsNotMet };
    // The game also sends the level above `TOP_LEVEL` when the player tries to buy it. This purchase always fails.
    profile.level = Math.min(level, TOP_LEVEL);
    // Once the balance is a number instead of null, `withdraw` refuses amounts above it.
    profile.balance = balance;
    // This is the red packet that videos without a feature code fill, in yuan.
    return { error: 0, LevelFailReward: packetState(cashOut).WorthyMoney };
  },

  'checkUserData.action': ({ player: { profile }, params }) => {
    const coins = readAmount(params.gameCoin);
    if (coins === undefined) return { error: Refusal.ConditionsNotMet };
    profile.coins = coins;
    return { error: 0 };
  },

  'bindWX.action': call => {
    const { profile } = call.player;
    const { wxId } = call.params;
    if (!wxId) return { error: Refusal.ConditionsNotMet };
    // The first binding is final: even the same `wxId` is refused the second time.
    if (profile.wxId) return { error: Refusal.BoundBefore };
    // Stored before `completeVisitorHelp`, which therefore gets a player who is already bound.
    profile.wxId = wxId;
    storeNameAndPicture(call);
    completeVisitorHelp(call);
    return { error: 0 };
  },
};
