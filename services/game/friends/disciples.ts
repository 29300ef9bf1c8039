import { DRAWN, FRIEND_STAGES } from '../../../src/game/def/friendStages.ts';
import { TOP_LEVEL } from '../../../src/game/def/topLevel.ts';
import type { Actions, Call } from '../../action.ts';
import { DAY, dayOf } from '../shared/calendar.ts';
import { crowd, someOfCrowd } from '../shared/crowd.ts';
import { Refusal } from '../shared/Refusal.ts';

/** So that a player alone at a desk has friends too: when each joins, in days after the player, and how keen he is. */
const MADE_UP_DISCIPLES = [
  { joinsAfter: 2, levelsPerDay: 9 },
  { joinsAfter: 3, levelsPerDay: 4 },
  { joinsAfter: 5, levelsPerDay: 1 },
];

const inviteCodeOf = (openid: string) => openid.slice(11, 15) + openid.slice(24, 28);

function madeUpDisciples({ player, params, now }: Call) {
  const people = someOfCrowd(`disciples ${params.openId}`, MADE_UP_DISCIPLES.length);
  return MADE_UP_DISCIPLES.flatMap(({ joinsAfter, levelsPerDay }, index) => {
    const { openid, name, icon } = people[index];
    const joinTime = player.account.createTime + joinsAfter * DAY;
    if (now < joinTime) return [];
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
    if (profile.master !== params.openId) return [];
    const entry = {
      openId,
      nickName: profile.nickName || 'null',
      avatarUrl: encodeURIComponent(profile.avatarUrl),
      UserLevel: profile.level,
      RMDrawTimes: payouts.length,
      CreateTime: account.createTime,
    };
    return [{ joinTime: profile.masterTime, entry }];
  });
}

function tagsOf({ player }: Call, openId: string) {
  const drawn = player.friendPackets.drawn[openId] ?? [];
  return Object.fromEntries(
    FRIEND_STAGES.map(({ tag, cashId }) => [tag, drawn.includes(cashId) ? DRAWN : 0]),
  );
}

/** The players whom the caller has invited. */
export function disciplesOf(call: Call) {
  const all = [...realDisciples(call), ...madeUpDisciples(call)].sort((a, b) => a.joinTime - b.joinTime);
  return {
    Data: all.map(({ entry }) => ({ ...entry, ...tagsOf(call, entry.openId) })),
    DailyFriendCount: all.filter(({ joinTime }) => dayOf(joinTime) === dayOf(call.now)).length,
    MaxLevelFriendCount: all.filter(({ entry }) => entry.UserLevel >= TOP_LEVEL).length,
  };
}

/** Everybody who can be a master: those with a record, and the crowd. */
function masters({ openids, playerOf }: Call) {
  const real = openids().map(openid => {
    const { nickName, master } = playerOf(openid).profile;
    return { openid, nickName, master };
  });
  return [...real, ...crowd().map(({ openid, name }) => ({ openid, nickName: name, master: '' }))];
}

export const discipleActions: Actions = {
  'vrkAddDisciple.action': call => {
    const { profile, account } = call.player;
    const { code = '', openId = '' } = call.params;
    if (!/^[\w-]{8}$/.test(code) || code === inviteCodeOf(openId)) return { error: Refusal.NotMet };
    if (profile.master) return { error: Refusal.HasMaster };
    if (call.now - account.createTime > DAY) return { error: Refusal.NotNew };
    const chosen = masters(call).find(({ openid }) => inviteCodeOf(openid) === code);
    if (!chosen) return { error: Refusal.NoSuchPlayer };
    if (chosen.master === openId) return { error: Refusal.OwnDisciple };

    profile.master = chosen.openid;
    profile.masterTime = call.now;
    return { error: 0, Teacher: chosen.openid };
  },

  'vrkGetPlayerShow.action': call => {
    const shown = masters(call).find(({ openid }) => openid === call.params.id);
    if (!shown) return { error: Refusal.NoSuchPlayer, Data: [] };
    return { error: 0, Data: [{ nickName: shown.nickName }] };
  },
};
