/** Counts by the server id of a cash-out tier. */
export type ByTier = Record<string, number | undefined>;

/** The last known values of the counters by which the backend judges a withdrawal. */
export class CashServerMessage {
  UserLevel = 1;
  /** Invited friends who have reached the top level. */
  MaxLevelFriendCount = 0;
  FriendCount = 0;

  // Videos watched toward a tier, and for three tiers the videos needed.
  NewCashOutVideoCount1 = 0;
  NewCashOutVideoCount2 = 0;
  NewCashOutVideoCount3 = 0;
  NewCashOutVideoCount8 = 0;
  NewCashOutVideoCount9 = 0;
  NewCashOutVideoCount10 = 0;
  NewCashOutVideoCountLimit3 = 0;
  NewCashOutVideoCountLimit8 = 0;
  NewCashOutVideoCountLimit9 = 0;

  /** Set where the tier may be withdrawn doubled. */
  DoubleCashTimes: ByTier = {};
  DoubleCashLoginDayCounts: ByTier = {};
  DoubleCashVideoCounts: ByTier = {};
  CashOutNormalVideoCounts: ByTier = {};
  CashOutNormalLoginDayCounts: ByTier = {};
  /** How often the tier was withdrawn. */
  CashOutCountNew: ByTier = {};

  SignInCount = 0;
  IsSigned = 0;

  // The cash-out of the second day.
  RegisterType = 0;
  RegisterUserVideoCount = 0;
  RegisterUserSplitVideoCount = 0;
  RegisterUserVideoCountLimit = 0;
  RegisterUserCashCountDown = 0;

  // The level-up red packet on offer.
  LevelFailReward = 0;
  LevelFailRewardState = 0;
}
