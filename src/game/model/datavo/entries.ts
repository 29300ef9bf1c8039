// The types of lists and objects inside the save record.
import type { EnumInteractType } from '../../def/EnumInteractType.ts';
import type { EnumRedBagChangeType } from '../../def/EnumRedBagChangeType.ts';
import type { ExtraRedType } from '../../def/ExtraRedType.ts';
import type { SectOrigin } from '../../def/SectOrigin.ts';
import type { CSBaseNetVO } from '../netvo/CSBaseNetVO.ts';

export interface RedBagChange {
  type: EnumRedBagChangeType;
  /** The amount in yuan. Always positive: `type` tells whether it was added or deducted. */
  value: number;
  time: number;
}

/** The windows that announce a reward to the player, and then credit it. */
export type RewardWindow =
  | 'WinBuyFail'
  | 'WinFlyGetCoinOrRed'
  | 'WinGetCoin'
  | 'WinGetCoinDouble'
  | 'WinGetCoinDoubleCommon'
  | 'WinGetFiveBlessCar'
  | 'WinGetIphonePop_Get'
  | 'WinGetManySpinRewards'
  | 'WinGetRedBag'
  | 'WinGetRedBagShake'
  | 'WinHasGetRedBag'
  | 'WinJudgeResult'
  | 'WinSectInteraction';

/**
 * A reward that the player has earned, but that isn't credited yet. `reward` contains the values for its window, without
 * functions.
 */
export interface OwedReward {
  window: RewardWindow;
  reward: object;
}

/**
 * The backend's counts from before a try of a mini-game. Later counts are compared with them, to find out whether the backend
 * has counted the try.
 */
export interface TryCountsBefore {
  /** How many tries were left. */
  before?: number;
  /** How many videos the player had watched for this game. */
  videos?: number;
  /** How many tries the player could still buy. */
  exchanges?: number;
  /** Only for the pinball: what the previous shot has won, in yuan. */
  won?: number;
}

/** A try of a mini-game with cash prizes, from its request until the player has finished it. */
export interface OpenTry extends TryCountsBefore {
  kind: ExtraRedType;
  /** Only for the pinball: the slot that the ball must reach, and how many yuan this slot pays. */
  slot?: number;
  yuan?: number;
  /** Only for the lasso: the `ID` of the ox that the player wants to catch. */
  ox?: number;
  /** Only for the turtle tower: true if the player has finished the tower, and the backend hasn't confirmed this yet. */
  isWon?: boolean;
}

/** Cash that the player has won in a mini-game, until the backend has paid it. */
export interface CashPrize {
  kind: ExtraRedType;
  yuan: number;
  /** True until the win was reported to the backend. Before that, no withdrawal can have paid this cash. */
  isUntold?: boolean;
  /**
   * How many withdrawals of this game's prizes got no reply. A withdrawal doesn't say which prize it is for, so all prizes of
   * the game store the same number.
   */
  unheard?: number;
  /** On how many days the backend has refused to pay this cash. */
  refusals?: number;
  /** The save record's `loginTime` at the last refusal. Prevents counting two refusals on one day. */
  refusedOn?: number;
}

/** A request to the backend whose outcome isn't known yet. It stays in the save record until the outcome is known. */
export interface PendingRequest extends TryCountsBefore {
  kind:
    | 'tier' // a withdrawal in the cash-out center, or one of the small ones for newer players
    | 'offer' // a newcomer's withdrawal on the first day
    | 'draw' // a newcomer's withdrawal on a later day
    | 'welfare' // the cash for the tasks of the first week
    | 'try' // a try of a mini-game, bought with money
    | 'milestone' // the prize after a number of videos for a mini-game
    | 'pot' // a feature's own red packet (extra packet)
    | 'main' // the lobby's red packet (main packet)
    | 'friend' // a reward for an invited friend
    | 'bargain' // the prize of a finished bargain
    | 'jackpot' // the jackpot's prize or red packet
    | 'blessings' // the cash for the ranking of the five blessings
    | 'rank' // the cash for the ranking of the quiz
    | 'post' // the cash for a promotion in the sect
    | 'video' // the report of a watched video
    | 'ticket' // the report of a video that brings a jackpot ticket
    | 'errand' // the report of the day's free visit or plunder
    | 'god' // the report of a full set of the five blessings (god)
    | 'balance' // the report of the player's level and balance
    | 'answer' // an answer in the quiz, or the quiz's end
    | 'catch'; // the report of how a throw at a cash ox ended
  /**
   * What the request is about: usually an id at the backend. For these values of `kind`, another number:
   * - `draw`: the index of the withdrawal
   * - `try`, `pot`, `milestone`: the `ExtraRedType` of the feature
   * - `god`: when the current activity "five blessings" began
   * - `catch`: 1 if the player has tapped to pull the lasso, otherwise 0
   */
  id: number;
  /** The openid of the invited friend, if `kind` is "friend". */
  friend?: string;
  /** The visit to a member of another sect, or the plunder, if the request was sent for one. */
  errand?: SectErrand;
  yuan: number;
  /**
   * A number that the backend had sent before the request. Later replies are compared with it, to find out whether the request
   * has succeeded. Its meaning depends on `kind`:
   * - `try`: how many tries could still be bought
   * - `milestone`: how many videos were counted
   * - `video`: how many videos were counted. Undefined if the player watched the video before the login, until the first check.
   * - `ticket`: how many jackpot tickets were counted
   * - `god`: how many full sets of the five blessings were counted
   * - `jackpot`: the jackpot's round. Replies about a later round don't tell whether this prize was paid.
   * - `post`: the player's rank in the sect
   * - `errand`: the player's contribution to the sect
   * - `catch`: how many tries were left before the player threw the lasso. Undefined once the backend has confirmed the throw.
   */
  before?: number;
  /** When the request was sent. */
  time?: number;
  /** True if an equal request was paid just before. The backend's counts then can't prove that this request was paid, too. */
  isDouble?: boolean;
  /** The original request, if exactly the same must be sent again. */
  request?: CSBaseNetVO;
  /** Runs when the backend has confirmed the request. Functions aren't saved, so it doesn't run after a restart. */
  onConfirmed?: (() => void) | null;
}

export interface OwnedWife {
  getLevel: number;
  id: number;
}

export interface WorkSlot {
  /** The ids of the companions who are working. */
  arr: number[];
  /** When the work began, or 0 if no companion is working. */
  startTime: number;
}

export interface AchievementClaims {
  id: number;
  times: number;
}

/** A visit or plunder between members of two sects. `type` is an `EnumInteractType`. */
export interface SectEvent {
  time: number;
  type: number;
}

/** Tells the player that a member of another sect has visited or plundered them. */
export interface SectMessage extends SectEvent {
  sectId: number;
  /** How many coins the player has lost. */
  value: number;
  name: string;
  /** How often the player has returned the visit or taken revenge. */
  clickCount: number;
  headIcon: string;
}

/** A visit or plunder that the player has begun, until its result is shown. */
export interface SectErrand {
  sectId: number;
  from: SectOrigin;
  /** The name of the visited or plundered member. */
  name?: string | null;
  /** Whether the player has tapped the ad in the video. Undefined if no video was needed. */
  isClick?: boolean;
  /** Runs when the result is shown. Functions aren't saved, so it doesn't run after a restart. */
  callBack?: (() => void) | null;
}

/** How a visit or plunder went. `WinSectInteraction` shows it to the player and pays its reward. */
export interface SectOutcome {
  type: EnumInteractType;
  /** The coins that a plunder brought. */
  value?: number;
  sectId: number;
  name: string;
  from: SectOrigin;
  /** Whether the player has tapped the advertisement while the video was playing. */
  isClick: boolean;
  isVideo: boolean;
}

/** A visit or plunder by the player. */
export interface OwnSectEvent extends SectEvent {
  sectId: number;
  name: string;
  contributionValue: number;
}
