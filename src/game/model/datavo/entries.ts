// What the lists and inner records of the save record hold.
import type { EnumRedBagChangeType } from '../../def/EnumRedBagChangeType.ts';
import type { ExtraRedType } from '../../def/ExtraRedType.ts';
import type { SectOrigin } from '../../def/SectOrigin.ts';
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
export interface TryCountsBefore {
  /** Those that were left. */
  before?: number;
  /** The videos that had brought one, and how many could still be bought. */
  videos?: number;
  exchanges?: number;
  /** Of the pinball: the yuan of the last shot. */
  won?: number;
}

/** A try of a cash game, from its request until it is played out. */
export interface OpenTry extends TryCountsBefore {
  kind: ExtraRedType;
  /** Of the pinball: the slot that the ball must reach, and what its cash slots pay in yuan. */
  slot?: number;
  yuan?: number;
  /** Of the lasso: the `ID` of the ox. */
  ox?: number;
  /** Of the turtles: six floors stand, and the backend has not answered to that. */
  isWon?: boolean;
}

/** Cash that was won in a game, until the backend has paid it. */
export interface CashPrize {
  kind: ExtraRedType;
  yuan: number;
  /** Until the backend has heard that it was won, or may have: no draw can have paid it before. */
  isUntold?: boolean;
  /** How many draws were never answered. Each may have paid one prize. */
  unheard?: number;
  /** On how many days its draw was refused, and the last of them, by its `loginTime`. */
  refusals?: number;
  refusedOn?: number;
}

/** What the backend was asked to do, from the request until it is known whether it has done it. */
export interface OpenDeed extends TryCountsBefore {
  kind:
    | 'tier' // or a step of the ladder
    | 'offer' // of a newcomer's first day
    | 'draw' // of those that follow the offers
    | 'welfare' // the first week's cash
    | 'try' // of a cash game, bought from the balance
    | 'milestone' // the sure cash of a cash game
    | 'pot' // a feature's extra red packet
    | 'main' // the lobby's red packet
    | 'friend' // the packet that a friend brings
    | 'bargain'
    | 'jackpot' // its prize, or its extra red packet
    | 'blessings' // the cash of their ranking
    | 'rank' // the cash of the quiz's ranking
    | 'post' // the cash of a promotion in the sect
    | 'video' // that was watched
    | 'ticket' // of the jackpot, for a video
    | 'errand' // the day's free visit or plunder in the sect
    | 'god' // that was composed of the blessings
    | 'balance' // that the backend was told
    | 'answer' // in the quiz, or its end
    | 'catch'; // of a cash ox
  /**
   * At the backend. Of a `draw`, its place among them; of a `try`, `pot` or `milestone`, the `ExtraRedType`; of a `god`,
   * when its period began; of a `catch`, 1 when the player has pulled, else 0.
   */
  id: number;
  /** Whose packet: his openid. */
  friend?: string;
  /** Of an `errand`, and of a video for one. */
  errand?: SectErrand;
  yuan: number;
  /**
   * The backend's count that tells: of a `try`, how many could still be bought; of the prize of the `jackpot`, the
   * round; of a `post`, the rank that brought it; of an `errand`, the contribution; of a `catch`, the tries before its
   * throw, if nobody has answered to that; of a `video`, `ticket` or `god`, those counted.
   */
  before?: number;
  /** When it was asked for. */
  time?: number;
  /** Asked for while the counts could still offer what had just been paid: what shows that payment proves no other. */
  isDouble?: boolean;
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

/** What a visit or plunder was begun for, until its story is told. */
export interface SectErrand {
  sectId: number;
  from: SectOrigin;
  /** Of the host. */
  name?: string | null;
  /** Of one that costs a video: whether its ad was tapped. */
  isClick?: boolean;
  /** Runs when the story shows. Lives as long as the run. */
  callBack?: (() => void) | null;
}

/** A visit or plunder of the player's own. */
export interface OwnSectEvent extends SectEvent {
  sectId: number;
  name: string;
  contributionValue: number;
}
