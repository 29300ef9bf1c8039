export interface FriendStage {
  /** The name of the field in a friend's entry that shows whether this reward was paid. */
  tag: string;
  cashId: number;
  yuan: number;
  /** The level that the friend must reach. Missing for the first reward, for which the friend must have made a withdrawal. */
  level?: number;
}

/** In a friend's entry, fields such as `FirstDrawTag` and `TenLevelTag` have this value if the reward was paid. */
export const PAID_TAG = 2;

/** The six rewards for each invited friend, in the order in which they can be withdrawn. */
export const FRIEND_STAGES: readonly FriendStage[] = [
  { tag: 'FirstDrawTag', cashId: 8, yuan: 0.3 },
  { tag: 'TenLevelTag', cashId: 9, yuan: 0.3, level: 10 },
  { tag: 'TwentyLevelTag', cashId: 10, yuan: 0.3, level: 20 },
  { tag: 'ThirtyLevelTag', cashId: 11, yuan: 0.5, level: 30 },
  { tag: 'FortyLevelTag', cashId: 12, yuan: 0.5, level: 40 },
  { tag: 'FullLevelTag', cashId: 13, yuan: 1, level: 49 },
];

/**
 * How many days old a friend's account must be for some rewards. The keys are the errors with which the backend refuses newer
 * accounts.
 */
export const MIN_ACCOUNT_DAYS_BY_ERROR: Record<number, number | undefined> = { 48: 1, 49: 2, 50: 6 };

export function hasReachedStage(
  stage: FriendStage,
  friend: { UserLevel: number; RMDrawTimes: number },
): boolean {
  return stage.level ? friend.UserLevel >= stage.level : friend.RMDrawTimes !== 0;
}
