import type { Reply } from '../../../model/netvo/reply.ts';
import { copyNumbers } from '../../../model/netvo/reply.ts';

export const USUAL_MILESTONE_VIDEOS = 66;

const FIELDS_KEPT_IF_MISSING = {
  /** How many tries the player has. */
  leftCount: 0,
  /** How many videos the player has watched toward the milestone, a sure cash prize. They need `topVideoCountLimit` videos. */
  topVideoCount: 0,
  topVideoCountLimit: USUAL_MILESTONE_VIDEOS,
  /** 0 if the milestone's prize wasn't paid yet. */
  topCashTag: 1,
  /** The milestone's prize in cents. */
  topValue: 0,
  /** How many tries the player can still buy, for 1 yuan each. */
  ExchangeTimes: 0,
  /** The money in the game's own red packet, in yuan. */
  WorthyMoney: 0,
};

/** If a reply lacks one of these fields, it gets the value below, not the last known one. */
const FIELDS_RESET_BY_EACH_REPLY = {
  error: -1,
  /** 1 if the game's own red packet is full, so that the player can withdraw its money. */
  WorthyDrawState: -1,

  /** How many oxen of the next herd pay cash. */
  CattleNum: 0,
  /**
   * How the player can catch an ox that pays cash. 1: by tapping while the lasso is pulled. 2: by not tapping. Other values:
   * not at all.
   */
  CattleLastResult: 0,
  /** How much a caught ox that pays cash brings, in cents. */
  CattleRewardValue: 0,

  /** The slot that the pinball must reach in this shot. Below 0 if the backend has chosen none. */
  index: -1,
  /** How many yuan the pinball's cash slots pay. */
  value: 0,

  /** 5 if the player has won `rewardValue` yuan with a tower of six turtles. */
  rewardType: 0,
  rewardValue: 0,
};

/** The backend's data about a mini-game with cash prizes: pinball, turtle tower or cattle lasso. */
export type MiniGameServerMessage = typeof FIELDS_KEPT_IF_MISSING & typeof FIELDS_RESET_BY_EACH_REPLY;

export const readMessage = (reply: Reply, known = FIELDS_KEPT_IF_MISSING): MiniGameServerMessage =>
  copyNumbers({ ...known, ...FIELDS_RESET_BY_EACH_REPLY }, reply);
