// What the lists and inner records of the save record hold.
import type { EnumRedBagChangeType } from '../../def/EnumRedBagChangeType.ts';

export interface RedBagChange {
  type: EnumRedBagChangeType;
  /** Yuan, positive for credits and debits alike. */
  value: number;
  time: number;
}

/** The windows that announce a reward. */
export type RewardWindow =
  | 'WinGetCoin'
  | 'WinGetCoinDouble'
  | 'WinGetCoinDoubleCommon'
  | 'WinGetFiveBlessCar'
  | 'WinGetRedBag'
  | 'WinHasGetRedBag'
  | 'WinSectInteraction';

/** A reward that is earned and not credited yet: what its window is shown with, but for the functions. */
export interface OwedReward {
  window: RewardWindow;
  reward: object;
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
