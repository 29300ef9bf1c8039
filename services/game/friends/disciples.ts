/*
 * Links a new player to the owner of an invite code, and lists the friends whom a player has
 * invited. The link is stored only in the invited player's profile, as `master` and `masterTime`,
 * so the list of an inviter is computed anew for each call from the stored records. Simulated
 * friends are merged into that list, and simulated players can also be found as inviters.
 */
import { FRIEND_STAGES, PAID_TAG } from '../../../src/game/def/friendStages.ts';
import { TOP_LEVEL } from '../../../src/game/def/topLevel.ts';
import type { Actions, Call } from '../../action.ts';
import { DAY, dayOf } from '../shared/calendar.ts';
import { Refusal } from '../shared/Refusal.ts';
import { pickSimulatedPlayers, simulatedPlayers } from '../shared/simulatedPlayers.ts';

/**
 * Simulated friends whom the player has invited. With them, a developer can test the rewards for friends without other people.
 * `joinsAfter` is in days after the player's own start.
 */
const SIMULATED_DISCIPLES = [
  { joinsAfter: 2, levelsPerDay: 9 },
  { joinsAfter: 3, levelsPerDay: 4 },
  { joinsAfter: 5, levelsPerDay: 1 },
];

const inviteCodeOf = (openid: string) => openid.slice(11, 15) + openid.slice(24, 28);

function simulatedDisciples({ player, params, now }: Call) {
  const people = pickSimulatedPlayers(`disciples ${params.openId}`, SIMULATED_DISCIPLES.length);
  return SIMULATED_DISCIPLES.flatMap(({ joinsAfter, levelsPerDay }, index) => {
    // People are picked for all entries before the ones who have not joined are left out, so the
    // index gives a friend the same person before and after the others join.
    const { openid, name, icon } = people[index];
    const joinTime = player.account.createTime + joinsAfter * DAY;
    if (now < joinTime) return [];
    // Compares calendar days, not spans of 24 hours, so a friend who joins late in the evening
    // levels up at the next change of day.
    const days = dayOf(now) - dayOf(joinTime);
    const entry = {
      openId: openid,
      nickName: name,
      avatarUrl: encodeURIComponent(`res/rankicon/${icon}.jpg`),
      UserLevel: Math.min(3 + levelsPerDay * (days + 1), TOP_LEVEL),
      RMDrawTimes: Math.min(days, 1),
      CreateTime: joinTime,
    };
    return [{ joinTime, entry }];
  });
}

function realDisciples({ params, openids, playerOf }: Call) {
  return openids().flatMap(openId => {
    const { profile, account, payouts } = playerOf(openId);
    // Also leaves out the player, unless the own openid were stored as `master`.
    if (profile.master !== params.openId) return [];
    const entry = {
      openId,
      nickName: profile.nickName || 'null',
      avatarUrl: encodeURIComponent(profile.avatarUrl),
      UserLevel: profile.level,
      RMDrawTimes: payouts.length,
      CreateTime: account.createTime,
    };
    // The friend counts as joined when the code was entered. `CreateTime` in the entry is the age
    // of the account instead, which `redBagDraw` compares with the minimum for a reward.
    return [{ joinTime: profile.masterTime, entry }];
  });
}

function tagsOf({ player }: Call, openId: string) {
  const drawn = player.friendPackets.drawn[openId] ?? [];
  return Object.fromEntries(
    FRIEND_STAGES.map(({ tag, cashId }) => [tag, drawn.includes(cashId) ? PAID_TAG : 0]),
  );
}

export function disciplesOf(call: Call) {
  // The oldest friend must come first, because `redBagDraw` pays only for the first ten entries. A
  // new friend is added at the end and pushes no earlier one out of them.
  const all = [...realDisciples(call), ...simulatedDisciples(call)].sort((a, b) => a.joinTime - b.joinTime);
  return {
    Data: all.map(({ entry }) => ({ ...entry, ...tagsOf(call, entry.openId) })),
    DailyFriendCount: all.filter(({ joinTime }) => dayOf(joinTime) === dayOf(call.now)).length,
    MaxLevelFriendCount: all.filter(({ entry }) => entry.UserLevel >= TOP_LEVEL).length,
  };
}

function possibleInviters({ openids, playerOf }: Call) {
  const real = openids().map(openid => {
    const { nickName, master } = playerOf(openid).profile;
    return { openid, nickName, master };
  });
  // Real players come first, so `find` prefers them if a simulated player has the same code.
  return [...real, ...simulatedPlayers().map(({ openid, name }) => ({ openid, nickName: name, master: '' }))];
}

export const discipleActions: Actions = {
  'vrkAddDisciple.action': call => {
    const { profile, account } = call.player;
    const { code = '', openId = '' } = call.params;
    if (!/^[\w-]{8}$/.test(code) || code === inviteCodeOf(openId)) return { error: Refusal.ConditionsNotMet };
    if (profile.master) return { error: Refusal.HasMaster };
    // Counts elapsed time, not calendar days: a code is still accepted exactly 24 hours after the
    // account was created.
    if (call.now - account.createTime > DAY) return { error: Refusal.NotNew };
    const chosen = possibleInviters(call).find(({ openid }) => inviteCodeOf(openid) === code);
    if (!chosen) return { error: Refusal.NoSuchPlayer };
    // Keeps two players from being each other's inviter.
    if (chosen.master === openId) return { error: Refusal.OwnDisciple };

    // Nothing is written until all checks have passed, so a refused code leaves the profile
    // unchanged and the player can try another one.
    profile.master = chosen.openid;
    profile.masterTime = call.now;
    return { error: 0, Teacher: chosen.openid };
  },

  'vrkGetPlayerShow.action': call => {
    const shown = possibleInviters(call).find(({ openid }) => openid === call.params.id);
    if (!shown) return { error: Refusal.NoSuchPlayer, Data: [] };
    return { error: 0, Data: [{ nickName: shown.nickName }] };
  },
};
