import type { Reply } from '../../../model/netvo/reply.ts';
import { copyNumbers } from '../../../model/netvo/reply.ts';

export const USUAL_MILESTONE_VIDEOS = 66;

/** What a reply leaves out of these stays as it was. */
const LASTING_FIELDS = {
  /** Tries. */
  leftCount: 0,
  /** Videos toward the milestone, and how many it takes. */
  topVideoCount: 0,
  topVideoCountLimit: USUAL_MILESTONE_VIDEOS,
  /** 0 while the milestone has not been claimed. */
  topCashTag: 1,
  /** Its prize, in cents. */
  topValue: 0,
  /** How often a try may still be bought for 1 yuan. */
  ExchangeTimes: 0,
  /** Yuan in the extra red packet. */
  WorthyMoney: 0,
};

/** These hold for one reply alone: without them it tells of no full packet, no herd and no prize. */
const PASSING_FIELDS = {
  error: -1,
  /** 1: the extra red packet can be drawn. */
  WorthyDrawState: -1,

  /** Cash cattle in the next turn. */
  CattleNum: 0,
  /** 1: a cash cattle is caught when the player taps during the pull; 2: when he doesn't. Otherwise it escapes. */
  CattleLastResult: 0,
  /** In cents. */
  CattleRewardValue: 0,

  /** The pinball's slot for the shot that this answers; below 0 for none. */
  index: -1,
  /** Yuan that its cash slots pay. */
  value: 0,

  /** 5: six floors of turtles have won `rewardValue` yuan. */
  rewardType: 0,
  rewardValue: 0,
};

/** What the backend knows of one cash game. */
export type MiniGameServerMessage = typeof LASTING_FIELDS & typeof PASSING_FIELDS;

export const readMessage = (reply: Reply, known = LASTING_FIELDS): MiniGameServerMessage =>
  copyNumbers({ ...known, ...PASSING_FIELDS }, reply);
