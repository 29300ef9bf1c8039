// The fields that every record has, with the values of a new one. A field that is added here reaches older
// records at their next load. Times are epoch ms of the game clock, money is in yuan.
import { MathUtils } from '../../../com/index.ts';
import type { CashLogVO } from './CashLogVO.ts';
import type {
  AchievementClaims,
  CashPrize,
  OpenDeed,
  OpenTry,
  OwedReward,
  OwnedWife,
  OwnSectEvent,
  RedBagChange,
  WorkSlot,
} from './entries.ts';

/** Videos for the high-grade blessing at each of its three stages: from the first up to, not including, the second. */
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
  /** A time within the last day that was begun. */
  loginTime: now,
  /** Of this record, not of the account. */
  CreateTime: now,
  /** 1 for each step of the new player's guide that is done. */
  guidelist: emptyList<number>(),
  functionOpen_hasGuideList: emptyList<number>(),
  doLevelRewardGuide: false,
  /** The server notice whose reward was taken. */
  localVersion: '',
  phoneNum: '',
  isGetPhoneCoin: false,
});

const money = () => ({
  /** In the order in which they are announced. */
  owed: emptyList<OwedReward>(),
  /** Their name is from a time when they were withdrawals only. */
  openDraws: emptyList<OpenDeed>(),
  /** What the backend may still offer, though it has paid. */
  latelyPaid: emptyList<OpenDeed>(),
  redBagChangeRecord: emptyList<RedBagChange>(),
  /** Yuan of the balance that were spent in the game. */
  redBagSpent: 0,
  /** Levels whose red packet waits to be opened, oldest first. */
  LevelRedBagCache: emptyList<number>(),
  dailyGetRedBagCount: 0,
  levelUpCashList: emptyList<CashLogVO>(),
  hoodleCashList: emptyList<CashLogVO>(),
  wanyuanCashList: emptyList<CashLogVO>(),
  judgeCashList: emptyList<CashLogVO>(),
  sectCashList: emptyList<CashLogVO>(),
  turtleCashList: emptyList<CashLogVO>(),
  cattleCashList: emptyList<CashLogVO>(),
  /** The ladder's steps withdrawn. */
  newPlayerCashOutList: emptyList<number>(),
  /** The first day's offers withdrawn. */
  newCashOutList: emptyList<number>(),
  newCashOutSecondDayIndex: 0,
  /** When an offer or a draw was last asked for. */
  newCashOutRequestTime: 0,
  /** 1: the next day's cash is reserved. */
  cashReserveState: 0,
  limitTimeGetCash_IsSignUp: false,
  limitTimeGetCash_SignTime: noTime(),
  /** The kinds of item taken on each day of the first week. */
  newPlayerWelfare: emptyList<{ id: number; gotID: number[] }>(),
  /** 1: the first week's cash is withdrawn. */
  newPlayerWelfareCashOut: 0,
  /** The chance of a dividend, in percent. */
  redCarPb: 0,
  playBraodcastEndTime: 0,
  randomBroadcastTime: emptyList<number>(),
});

const lobby = () => ({
  dailyLevelUpCount: 0,
  levelUp50FailCount: 0,
  /** The first level whose windows still follow its coins, or 0. */
  levelToIntroduce: 0,
  dailyShakeCount: 0,
  allShakeCount: 0,
  dailyRedBagRainCount: 0,
  allRedBagRainCount: 0,
  lastRedBagRainTime: 0,
  /** A video has paid for a rain that is still to come. */
  isRedBagRainPaid: false,
  dailyAirDropCount: 0,
  /** The next airdrop asks for a video. */
  isAirDropAdByClick: false,
  /** Today's progress of the random red packet's task. */
  clickAirDropCnt: 0,
  dailyFreeMoneyCount: 0,
  dailyFreeMoneyColdCount: 0,
  /** Bowls collected today. */
  dailyTimeMoneyCount: 0,
  dailyGetRandomRedBagCount: 0,
  /** 9999: the random red packet is ready. */
  randomRedBagTimer_s: 0,
  /** 0 while none is on offer. */
  randomRedBagValue: 0,
  /** Boxes of coins since the last one with a red packet. */
  getBoxRewardCount: 0,
  dailyGetBoxRedBagCount: 0,
  dailyShareCount: 0,
  /** The offer for a player without coins may still open today. */
  dailyIsShowNoCionWin: true,
  coinNotEnoughVideoPerDay: 0,
  dailyCraneCount: 0,
  /** Promoted games installed and not yet spent on a red packet. */
  downloadGameCount: 0,
});

const videos = () => ({
  /** Started. */
  playVideoCount: 0,
  /** Watched to the end. */
  endVideoCount: 0,
  dailyPlayVideoCount: 0,
  totalPlayVideoCount: 0,
  /** Those of today that count against the daily cap. */
  dailyVideoCountByLimit: 0,
  /** Actions toward the next forced video. */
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
  /** Today's activity points, the chests taken for them, and the time of the last gain. */
  missionActiveAward: { activeValue: 0, awardIndex: emptyList<number>(), time: 0 },
  /** The daily missions' red packet; 0 while none is on offer. */
  missionGetRed: 0,
  /** Indexes into `GameDef.levelReward_levelConfig`. */
  hasGetLevelRewardLevel: emptyList<number>(),
  /** Today's ms online, and 1 under the index of each reward taken. */
  onlineData: { time: 0, task: {} as Record<number, number> },
});

const draws = (now: number) => ({
  lotteryCount: 0,
  // Pieces that the phone lottery can still pay out.
  lotteryRed: 55,
  lotteryPhone: 95,
  redPieces: 0,
  phonePieces: 0,
  lotterySignCount: 0,
  lotterySigned: false,
  /** Prize codes, see `EnumLotteryHistoryType`. */
  lotteryHistoryList: emptyList<number>(),
  /** Turns since `spinTableLastRefreshTime`. */
  spinTableCount: 0,
  totalSpintTableCount: 0,
  dailySpinTableCount: 0,
  /** Turns since the last special prize. */
  spinTableCountBySpecial: 0,
  spintableFreeTimesByVideo: 0,
  /** The next turn pays ten times. */
  spinTable_isForceSpecial: false,
  spinTableLastRefreshTime: now,
  /** The jackpot's period that the player saw last. */
  allServerAwardPhase: 1,
  /** The period in which the coins for the tickets of the one before were paid; 0 is none. */
  allServerAwardCoinPhase: 0,
  allServerAwardVideoPerDay: 0,
  allServerAwardDailyCount: 0,
  allServerAwardTotalCount: 0,
});

const activityPeriod = () => ({
  /** The last request for the five blessings' period succeeded. */
  activeStatus: false,
  activeRankKey: '',
  startDataTime: 0,
  endDataTime: 0,
  /** Collecting ends here, before the period does. */
  stopReportDataTime: 0,
  canGetFIveCar: false,
  /** The audience, which picks the table's prizes. */
  dau: 0,
  isOldConfig: 1,
  getActiveGift: false,
  lastActiveKey: '',
  lastActiveReward: 0,
  lastActiveGet: true,
  /** The rankings whose cash was taken. */
  drawnRankings: emptyList<string>(),
  resetLastActiveNum: 0,
  lastFiveBlessCar: 0,
  dailyFBTaskGetCounts: emptyList<{ taskId: number; getCount: number }>(),
  dailyFBDownloadPlayOtherGame: 0,
  dailyFBPlayVideoCount: 0,
});

/** The five blessings as every period begins them. */
export function freshCollection() {
  return {
    fiveBlessCar: 0,
    fiveBlessCarPart: { chassis: 0, engine: 0, body: 0, tyre: 0, gear: 0 },
    lowProbability: 0.3,
    highProbability: 0.8,
    /** Videos toward the next low-grade part. */
    lowFiveBlessCarPartVideo: 0,
    /** The stage that this count is in. */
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
  /** The sect joined, or 0. */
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
  /** Null while no quiz runs. */
  judge_curStartTime: noTime(),
  judge_curErrorCount: 0,
  /** Quizzes started since the quiz last opened. */
  judge_curTimeHasPlayCount: 0,
  judge_curAnswerCount: 0,
  /** Games that a video has paid for and that have not begun. */
  judge_paidCount: 0,
  /** Of older records, which don't hold the end of a game in `openDraws`. */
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
  /** Levels whose second pick is on offer, for a video. */
  openPicks: emptyList<number>(),
  /** Levels whose second pick a video has paid for, and nobody has made yet. */
  paidPicks: emptyList<number>(),
  wifesInLobby: emptyList<number>(),
  wifeMatchAward: emptyList<number>(),
  /** The pending drama, or 0. */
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
