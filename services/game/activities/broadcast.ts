/*
 * Keeps one piece of news in each player's record, where a new push replaces the earlier one, and
 * builds the marquee's list from the records of all players.
 */
import { type Actions, BadRequest } from '../../action.ts';

/** A player's latest news, which other players see in their marquee. */
export const newBroadcast = () => ({ activeKey: '', show: '', time: 0 });

export const broadcastActions: Actions = {
  'vrkActivePush.action': ({ player, params: { activeKey, show }, now }) => {
    // An empty `show` marks a player without news, and the reading action skips such records.
    if (!activeKey || !show) throw new BadRequest('activeKey or show is missing');
    player.broadcast = { activeKey, show, time: now };
    return { error: 0 };
  },

  'vrkActiveGetMsg.action': ({ params, openids, playerOf }) => {
    const newestFirst = openids()
      .map(openid => playerOf(openid).broadcast)
      .filter(news => news.show && news.activeKey === params.activeKey)
      .sort((a, b) => b.time - a.time);
    // Without `getNum` the limit is NaN, and `slice` then returns an empty list.
    return { error: 0, result: newestFirst.slice(0, Number(params.getNum)).map(({ show }) => ({ show })) };
  },
};
