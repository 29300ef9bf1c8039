// What the lists and inner records of the save record hold.
import type { EnumRedBagChangeType } from '../../def/EnumRedBagChangeType.ts';
import type { ExtraRedType } from '../../def/ExtraRedType.ts';
import type { CSBaseNetVO } from '../netvo/CSBaseNetVO.ts';

export interface RedBagChange {
  type: EnumRedBagChangeType;
  /** Yuan, positive for credits and debits alike. */
  value: number;
  time: number;
}

/** The windows that announce a reward. */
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

/** A reward that is earned and not credited yet: what its window is shown with, but for the functions. */
export interface OwedReward {
  window: RewardWindow;
  reward: object;
}

/** What the backend had told of a cash game's tries before one of them, while it isn't known whether it has taken that. */
export interface TriesBefore {
  /** Those that were left. */
  before?: number;
  /** The videos that had brought one, and how many could still be bought. */
  videos?: number;
  exchanges?: number;
}

/** A try of a cash game, from its request until it is played out. */
export interface OpenTry extends TriesBefore {
  kind: ExtraRedType;
  /** Of the pinball: the slot that the ball must reach, and what its cash slots pay in yuan. */
  slot?: number;
  yuan?: number;
  /** Of the lasso: the `ID` of the ox. */
  ox?: number;
  /** Of the turtles: six floors stand, and the backend has not answered to that. */
  isWon?: boolean;
}

/** Cash that was won in a game, until the backend has paid it. The tries are those before the throw of a cash ox. */
export interface CashPrize extends TriesBefore {
  kind: ExtraRedType;
  yuan: number;
  /** Of a cash ox whose catch the backend hasn't confirmed: 1 when the player has pulled, else 0. */
  pull?: number;
}

/** What the backend was asked to do, from the request until it is known whether it has done it. */
export interface OpenDraw {
  /**
   * A tier or a step of the ladder; an offer of the first day; a draw of those that follow it; the first week's cash; a
   * try or the milestone of a cash game; an extra red packet; the main one; a friend's; a bargain; a prize or the packet
   * of the jackpot; the blessings' prize, that of the quiz's ranking, or of a promotion in the sect. A video that was
   * watched, or one for a ticket of the jackpot; a god that was composed; the balance that was told; an answer or the end of
   * a quiz.
   */
  kind:
    | 'tier'
    | 'offer'
    | 'draw'
    | 'welfare'
    | 'try'
    | 'pot'
    | 'milestone'
    | 'main'
    | 'friend'
    | 'bargain'
    | 'jackpot'
    | 'blessings'
    | 'rank'
    | 'post'
    | 'video'
    | 'ticket'
    | 'god'
    | 'balance'
    | 'answer';
  /** At the backend. Of a `draw`, its place among them; of a `try`, `pot` or `milestone`, the `ExtraRedType`; of a `god`, when its period began. */
  id: number;
  /** Whose packet: his openid. */
  friend?: string;
  yuan: number;
  /** The backend's count that tells: of a `try`, how many could still be bought; of a `video`, `ticket` or `god`, those counted. */
  before?: number;
  /** What is to be sent again as it was. */
  request?: CSBaseNetVO;
  /** Lives as long as the run. */
  heard?: (() => void) | null;
}

export interface OwnedWife {
  getLevel: number;
  id: number;
}

export interface WorkSlot {
  /** The companions at work. */
  arr: number[];
  /** 0 while nobody works. */
  startTime: number;
}

export interface AchievementClaims {
  id: number;
  times: number;
}

/** A visit or plunder of another sect's member; `type` is an `EnumInteractType`. */
export interface SectEvent {
  time: number;
  type: number;
}

export interface SectMessage extends SectEvent {
  sectId: number;
  /** Coins lost. */
  value: number;
  name: string;
  /** How often the player has answered. */
  clickCount: number;
  headIcon: string;
}

/** A visit or plunder of the player's own. */
export interface SectDeed extends SectEvent {
  sectId: number;
  name: string;
  contributionValue: number;
}
