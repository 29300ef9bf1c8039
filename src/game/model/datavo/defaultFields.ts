// The fields that every save record has, with their values in a new record. Never rename a field, because stored records
// contain its old name. Times are in ms since 1970 by the game's clock. Money is in yuan.
import { MathUtils } from '../../../com/index.ts';
import type { CashLogVO } from './CashLogVO.ts';
import type {
  AchievementClaims,
  CashPrize,
  OpenTry,
  OwedReward,
  OwnedWife,
  OwnSectEvent,
  PendingRequest,
  RedBagChange,
  WorkSlot,
} from './entries.ts';

/**
 * How many videos the player must watch for the next high-grade part in the activity "five blessings", at each of three stages.
 * The number is random: at least the first value, but below the second.
 */
export const HIGH_PART_VIDEO_RANGES = [
  [15, 25],
  [80, 100],
  [140, 160],
] as const;

export type DefaultedFields = ReturnType<typeof defaultFields>;

export function defaultFields(now: number) {
  return {
    ...general(now),
    ...money(),
    ...lobby(),
    ...videos(),
    ...missions(),
    ...draws(now),
    ...activityPeriod(),
    ...freshCollection(),
    ...sect(),
    ...miniGames(),
    ...companions(),
  };
}

const emptyList = <Entry>(): Entry[] => [];
const noTime = (): number | null => null;
const idleSlot = (): WorkSlot => ({ arr: [], startTime: 0 });

const general = (now: number) => ({
  /** When the daily counters were last reset. */
  loginTime: now,
  /** When this record was created. The account can be older. */
  CreateTime: now,
  /** 1 for each finished step of the new player's guide. */
  guidelist: emptyList<number>(),
  functionOpen_hasGuideList: emptyList<number>(),
  doLevelRewardGuide: false,
  /** The version of the server notice whose reward the player has taken. */
  localVersion: '',
  phoneNum: '',
  isGetPhoneCoin: false,
});

const money = () => ({
  /** The rewards that are not credited yet, in the order in which their windows open. */
  owed: emptyList<OwedReward>(),
  /** The requests to the backend whose outcome isn't known yet. */
  openDraws: emptyList<PendingRequest>(),
  /** Recent payments. Prevents a second request while the backend still offers the same payment. */
  latelyPaid: emptyList<PendingRequest>(),
  redBagChangeRecord: emptyList<RedBagChange>(),
  /** How many yuan of the balance the player has spent in the game. */
  redBagSpent: 0,
  /** The levels whose red packet the player hasn't opened yet, the oldest first. */
  LevelRedBagCache: emptyList<number>(),
  dailyGetRedBagCount: 0,
  levelUpCashList: emptyList<CashLogVO>(),
  hoodleCashList: emptyList<CashLogVO>(),
  wanyuanCashList: emptyList<CashLogVO>(),
  judgeCashList: emptyList<CashLogVO>(),
  sectCashList: emptyList<CashLogVO>(),
  turtleCashList: emptyList<CashLogVO>(),
  cattleCashList: emptyList<CashLogVO>(),
  /** The ids of the small withdrawals for newer players (ladder) that the player has made. */
  newPlayerCashOutList: emptyList<number>(),
  /** The ids of those small withdrawals that have paid the double sum. */
  doubledSteps: emptyList<number>(),
  /** The ids of the withdrawals that the player has made on the first day. */
  newCashOutList: emptyList<number>(),
  newCashOutSecondDayIndex: 0,
  /** When the player last requested one of the newcomers' withdrawals. */
  newCashOutRequestTime: 0,
  /** 1: on the first day, the player has reserved a withdrawal for the second day. */
  cashReserveState: 0,
  limitTimeGetCash_IsSignUp: false,
  limitTimeGetCash_SignTime: noTime(),
  /** For each day of the first week (`id`), the tasks whose rewards the player has taken. */
  newPlayerWelfare: emptyList<{ id: number; gotID: number[] }>(),
  /** 1: the player has withdrawn the cash for the first week. */
  newPlayerWelfareCashOut: 0,
  /** The chance of dividends that the game shows to the player, in percent. */
  redCarPb: 0,
  playBraodcastEndTime: 0,
  randomBroadcastTime: emptyList<number>(),
});

const lobby = () => ({
  dailyLevelUpCount: 0,
  levelUp50FailCount: 0,
  /** The first new level whose features haven't been introduced to the player yet, or 0. See `LevelUpWindows`. */
  levelToIntroduce: 0,
  dailyShakeCount: 0,
  allShakeCount: 0,
  dailyRedBagRainCount: 0,
  allRedBagRainCount: 0,
  lastRedBagRainTime: 0,
  /** True if the player has watched a video for a red-packet rain that hasn't begun yet. */
  isRedBagRainPaid: false,
  dailyAirDropCount: 0,
  /** True if the player must watch a video for the next airdrop. */
  isAirDropAdByClick: false,
  /** How many airdrops the player has tapped today. */
  clickAirDropCnt: 0,
  dailyFreeMoneyCount: 0,
  dailyFreeMoneyColdCount: 0,
  /** How often the player has emptied the bowl today. */
  dailyTimeMoneyCount: 0,
  dailyGetRandomRedBagCount: 0,
  /** For how many seconds the player has waited for the random red packet. 9999 means that the packet is ready. */
  randomRedBagTimer_s: 0,
  /** How many yuan the random red packet contains, or 0 if there is none. */
  randomRedBagValue: 0,
  /** How many boxes with coins the player has opened since the last one with a red packet. */
  getBoxRewardCount: 0,
  dailyGetBoxRedBagCount: 0,
  dailyShareCount: 0,
  /** True if the window for players with too few coins can still open today. */
  dailyIsShowNoCionWin: true,
  coinNotEnoughVideoPerDay: 0,
  dailyCraneCount: 0,
  /** How many promoted games the player has installed without taking the red packet for them yet. */
  downloadGameCount: 0,
});

const videos = () => ({
  /** How many videos were started. */
  playVideoCount: 0,
  /** How many videos were watched to the end. */
  endVideoCount: 0,
  dailyPlayVideoCount: 0,
  totalPlayVideoCount: 0,
  /** How many videos of today count toward the daily limit. */
  dailyVideoCountByLimit: 0,
  /**
   * How many offered videos the player has declined since the last watched one. After enough of them, a video starts without
   * a tap.
   */
  curForceVideoFuncCount: 0,
});

const missions = () => ({
  dailyTaskIsGetVideoReward: 0,
  dailyTaskIsGetRedBagReward: 0,
  dailyTaskIsGetLevelUpReward: 0,
  dailyTaskIsGetAirDropReward: 0,
  dailyTaskShareRewardCount: 0,
  signTime: 0,
  signCount: 0,
  newSignData: { signDay: 1, isSign: false },
  gotDailyMissionAward: emptyList<number>(),
  completeDailyMissionTimes: 0,
  completeAchievementMission: emptyList<AchievementClaims>(),
  /** Today's activity points, the indexes of the chests that the player has taken, and the time of the last change. */
  missionActiveAward: { activeValue: 0, awardIndex: emptyList<number>(), time: 0 },
  /** How many yuan the daily missions' red packet contains, or 0 if there is none. */
  missionGetRed: 0,
  /** The level rewards that the player has taken, as indexes into `GameDef.levelReward_levelConfig`. */
  hasGetLevelRewardLevel: emptyList<number>(),
  /** `time`: how many ms the player was online today. `task`: 1 for each reward that was taken, by the reward's index. */
  onlineData: { time: 0, task: {} as Record<number, number> },
});

const draws = (now: number) => ({
  lotteryCount: 0,
  // How many pieces of a red packet and of a phone are left in the phone lottery.
  lotteryRed: 55,
  lotteryPhone: 95,
  redPieces: 0,
  phonePieces: 0,
  lotterySignCount: 0,
  lotterySigned: false,
  /** The prizes won in the phone lottery, as codes. See `EnumLotteryHistoryType`. */
  lotteryHistoryList: emptyList<number>(),
  /** How many spins the player has used since `spinTableLastRefreshTime`. */
  spinTableCount: 0,
  totalSpintTableCount: 0,
  dailySpinTableCount: 0,
  /** One prize of the wheel makes the next spin pay tenfold. Counts the spins since the player last won this prize. */
  spinTableCountBySpecial: 0,
  spintableFreeTimesByVideo: 0,
  /** True if the next spin pays tenfold. */
  spinTable_isForceSpecial: false,
  spinTableLastRefreshTime: now,
  /** The jackpot's round that the player has seen last. */
  allServerAwardPhase: 1,
  /** The last round of the jackpot in which the player got coins for tickets that had won nothing, or 0. */
  allServerAwardCoinPhase: 0,
  allServerAwardVideoPerDay: 0,
  allServerAwardDailyCount: 0,
  allServerAwardTotalCount: 0,
});

const activityPeriod = () => ({
  /** True if the backend has sent the dates of the activity "five blessings", which are in the fields below. */
  activeStatus: false,
  activeRankKey: '',
  startDataTime: 0,
  endDataTime: 0,
  /** From this time on, the player can't collect anything more. The activity itself ends later. */
  stopReportDataTime: 0,
  canGetFIveCar: false,
  /** The number of daily players, which decides the prizes. */
  dau: 0,
  isOldConfig: 1,
  getActiveGift: false,
  lastActiveKey: '',
  lastActiveReward: 0,
  lastActiveGet: true,
  /** The keys of the rankings whose cash the player has withdrawn. */
  drawnRankings: emptyList<string>(),
  resetLastActiveNum: 0,
  lastFiveBlessCar: 0,
  dailyFBTaskGetCounts: emptyList<{ taskId: number; getCount: number }>(),
  dailyFBDownloadPlayOtherGame: 0,
  dailyFBPlayVideoCount: 0,
});

/** Returns the player's progress at the start of the activity "five blessings". */
export function freshCollection() {
  return {
    fiveBlessCar: 0,
    fiveBlessCarPart: { chassis: 0, engine: 0, body: 0, tyre: 0, gear: 0 },
    lowProbability: 0.3,
    highProbability: 0.8,
    /** How many videos the player has watched since the activity began. Certain numbers of videos bring a low-grade part. */
    lowFiveBlessCarPartVideo: 0,
    /** The next number of videos that brings a low-grade part, as an index into `LOW_PART_VIDEO_THRESHOLDS`. */
    lowFiveBlessCarPartVideoNum: 0,
    highFiveBlessCarPartVideo: 0,
    highFiveBlessCarPartVideoNum: 0,
    ...randomHighPartVideos(),
  };
}

export function randomHighPartVideos() {
  const [first, second, third] = HIGH_PART_VIDEO_RANGES.map(([low, high]) =>
    MathUtils.randomBetween_Int(low, high),
  );
  return {
    highFiveBlessCarPartVideo1: first,
    highFiveBlessCarPartVideo2: second,
    highFiveBlessCarPartVideo3: third,
  };
}

const sect = () => ({
  /** The id of the player's sect, or 0. */
  sect_belong: 0,
  sect_level: 1,
  sect_curContribution: 0,
  sect_totalContribution: 0,
  sect_curRewardLevel: 1,
  sect_isGetDailySalary: false,
  sect_dailyVisitCount: 0,
  sect_totalVisitCount: 0,
  sect_dailyPlunderCount: 0,
  sect_totalPlunderCount: 0,
  sect_outSectCount: 0,
  sect_ShowMessageRedPoint: false,
  sect_VisitPlunderMessageList: emptyList<OwnSectEvent>(),
});

const miniGames = () => ({
  dailyJudgeCount: 0,
  totalJudgeCount: 0,
  judge_curSeasonTime: noTime(),
  /** When the current game of the quiz began, or null if none is running. */
  judge_curStartTime: noTime(),
  judge_curErrorCount: 0,
  /** How many games of the quiz the player has started in the current opening hours. */
  judge_curTimeHasPlayCount: 0,
  judge_curAnswerCount: 0,
  /** How many more games of the quiz the player can start because of watched videos. */
  judge_paidCount: 0,
  /**
   * Only in older records: true if the end of a game still has to be reported. Newer records have a pending request instead.
   */
  judge_isEndOwed: false,
  openTries: emptyList<OpenTry>(),
  cashPrizes: emptyList<CashPrize>(),
  dailyHoodleCount: 0,
  dailyHoodleVideoCount: 0,
  HoodleAllCount: 0,
  dailyCattleCount: 0,
  dailyCattleVideoCount: 0,
  CattleAllCount: 0,
  turtleGuide: 0,
  gameCityGuideCount: 0,
});

const companions = () => ({
  wifes: emptyList<OwnedWife>(),
  /** The levels at which the player can choose a second companion by watching a video. */
  openPicks: emptyList<number>(),
  /** The levels at which the player has watched a video for a second companion, but hasn't chosen the companion yet. */
  paidPicks: emptyList<number>(),
  wifesInLobby: emptyList<number>(),
  wifeMatchAward: emptyList<number>(),
  /** The id of the companion's story that waits to be played, or 0. */
  wifeDramaID: 0,
  wifeDramaTime: 0,
  fishingData: idleSlot(),
  fellingData: idleSlot(),
  patrolingData: idleSlot(),
  fishingExtraChanceFlag: false,
  fellingExtraChanceFlag: false,
  patrolingExtraChanceFlag: false,
  wifeDrawAward: false,
  latestWifeID: 0,
  getWifeVideoCount: 0,
  getWifeCountAfterFreeByVideo: 0,
  wife_HasGetBoxIDList: emptyList<number>(),
});
