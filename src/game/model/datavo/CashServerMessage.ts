/** A number for each tier (sum that the cash-out center offers). The keys are the backend's ids of the tiers. */
export type ByTier = Record<string, number | undefined>;

/** The backend's counters that decide whether the player can withdraw money, as last received. */
export class CashServerMessage {
  UserLevel = 1;
  /** Invited friends who have reached the top level. */
  MaxLevelFriendCount = 0;
  FriendCount = 0;

  // How many videos the player has watched for each tier. The `Limit` fields contain how many the tier needs.
  NewCashOutVideoCount1 = 0;
  NewCashOutVideoCount2 = 0;
  NewCashOutVideoCount3 = 0;
  NewCashOutVideoCount8 = 0;
  NewCashOutVideoCount9 = 0;
  NewCashOutVideoCount10 = 0;
  NewCashOutVideoCountLimit3 = 0;
  NewCashOutVideoCountLimit8 = 0;
  NewCashOutVideoCountLimit9 = 0;

  /** For each tier: 1 if the backend offers twice the tier's sum. */
  DoubleCashTimes: ByTier = {};
  DoubleCashLoginDayCounts: ByTier = {};
  DoubleCashVideoCounts: ByTier = {};
  CashOutNormalVideoCounts: ByTier = {};
  CashOutNormalLoginDayCounts: ByTier = {};
  /** How often the player has withdrawn the sum of each tier. */
  CashOutCountNew: ByTier = {};

  SignInCount = 0;
  IsSigned = 0;

  // The conditions for the withdrawals of a player's first days.
  RegisterType = 0;
  RegisterUserVideoCount = 0;
  RegisterUserSplitVideoCount = 0;
  RegisterUserVideoCountLimit = 0;
  RegisterUserCashCountDown = 0;

  /** How many yuan the lobby's red packet (main packet) contains. */
  LevelFailReward = 0;
  /** 1 if the player can withdraw the money in the lobby's red packet. */
  LevelFailRewardState = 0;
}
