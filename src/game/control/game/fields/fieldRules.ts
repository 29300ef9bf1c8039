import { AchievementMissionID as Achievement } from '../../../def/AchievementMissionID.ts';
import { DailyMissionID as Daily } from '../../../def/DailyMissionID.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import type { GameEvent } from '../../event/EventMgr.ts';

type MissionEvent =
  typeof EventDef.Game_DailyMission_UpdateData | typeof EventDef.Game_AchievementMission_UpdateData;
type EventToSend = readonly [event: GameEvent] | readonly [event: MissionEvent, id: number];
type NumberField = {
  [Field in keyof GameDataVO]-?: GameDataVO[Field] extends number ? Field : never;
}[keyof GameDataVO];

export interface FieldRule {
  /** The word after `get` and `set` in the names of the two methods. The default is the field's name with a capital letter. */
  name?: string;
  /** Set this to `get` if the field needs no setter, or to `set` if it needs no getter. */
  only?: 'get' | 'set';
  /** Below this level the setter does nothing. */
  fromLevel?: number;
  /** Other counters that grow by one each time this field is set to more than 0. */
  totals?: readonly NumberField[];
  /** The events that the setter sends, in this order. The record is stored after them. */
  sends?: readonly EventToSend[];
}

const event = (name: GameEvent): EventToSend => [name];
const daily = (id: Daily): EventToSend => [EventDef.Game_DailyMission_UpdateData, id];
const achievement = (id: Achievement): EventToSend => [EventDef.Game_AchievementMission_UpdateData, id];

/**
 * `GameDataMgr` gets a getter and a setter for each field in this table. For example, `localVersion` brings `getLocalVersion()`
 * and `setLocalVersion(value)`. The setters also store the record.
 */
export const FIELD_ACCESSOR_RULES = {
  CreateTime: { only: 'get' },
  localVersion: {},
  doLevelRewardGuide: {},
  levelToIntroduce: { only: 'set' },
  functionOpen_hasGuideList: { only: 'get' },

  dailyGetRedBagCount: { sends: [daily(Daily.RedBag)] },
  cashReserveState: {},
  limitTimeGetCash_IsSignUp: {},
  limitTimeGetCash_SignTime: {},
  playBraodcastEndTime: {},
  randomBroadcastTime: {},

  dailyLevelUpCount: {},
  levelUp50FailCount: { only: 'set' },
  dailyShakeCount: { sends: [daily(Daily.Shake)] },
  allShakeCount: {},
  dailyRedBagRainCount: { sends: [event(EventDef.REDBAG_RAINCOUNT_CHANGE)] },
  allRedBagRainCount: {},
  lastRedBagRainTime: {},
  isRedBagRainPaid: { only: 'set' },
  dailyAirDropCount: { totals: ['clickAirDropCnt'], sends: [daily(Daily.AirDrop)] },
  dailyFreeMoneyCount: { sends: [daily(Daily.FreeMoney)] },
  dailyFreeMoneyColdCount: {},
  dailyTimeMoneyCount: {},
  dailyGetRandomRedBagCount: {},
  randomRedBagValue: {},
  getBoxRewardCount: {},
  dailyGetBoxRedBagCount: {},
  dailyShareCount: { sends: [daily(Daily.Share)] },
  dailyCraneCount: { sends: [daily(Daily.Crane)] },
  dailyIsShowNoCionWin: { name: 'DailyIsShowNoCoinWin' },
  coinNotEnoughVideoPerDay: { only: 'set' },

  dailyPlayVideoCount: {
    totals: ['totalPlayVideoCount'],
    sends: [
      event(EventDef.Game_DailyVideoSuccess),
      achievement(Achievement.video),
      event(EventDef.Game_NewPlayerWelfare_UpdateData),
    ],
  },
  totalPlayVideoCount: { only: 'get' },
  dailyVideoCountByLimit: {},
  curForceVideoFuncCount: {},

  dailyTaskIsGetVideoReward: {},
  dailyTaskIsGetRedBagReward: {},
  dailyTaskIsGetLevelUpReward: {},
  dailyTaskIsGetAirDropReward: {},
  dailyTaskShareRewardCount: {},
  missionGetRed: {},
  hasGetLevelRewardLevel: { only: 'get' },
  signTime: {},
  newSignData: { only: 'get' },

  spinTableCount: {
    totals: ['dailySpinTableCount', 'totalSpintTableCount'],
    sends: [
      event(EventDef.GAME_SPINTABLECOUNTCHANGE),
      daily(Daily.SpinTable),
      achievement(Achievement.SpinTable),
    ],
  },
  dailySpinTableCount: { only: 'set', sends: [daily(Daily.SpinTable)] },
  totalSpintTableCount: { only: 'get' },
  spinTableLastRefreshTime: {},
  spinTableCountBySpecial: {},
  spinTable_isForceSpecial: {},
  spintableFreeTimesByVideo: { name: 'SpinTableFreeTimesByVideo' },
  lotteryHistoryList: { only: 'get' },
  allServerAwardDailyCount: { sends: [daily(Daily.AllServerAward)] },
  allServerAwardTotalCount: { sends: [achievement(Achievement.AllServerAward)] },
  allServerAwardVideoPerDay: { only: 'set' },

  dailyFBDownloadPlayOtherGame: {
    fromLevel: GameDef.OpenActiveLevel,
    sends: [event(EventDef.Game_FBdownloadPlayOtherGame)],
  },
  dailyFBPlayVideoCount: {
    fromLevel: GameDef.OpenActiveLevel,
    sends: [event(EventDef.Game_DailyFBVideoChange)],
  },

  sect_belong: { only: 'get' },
  sect_outSectCount: {},
  sect_ShowMessageRedPoint: { sends: [event(EventDef.Game_Sect_MessageRedPointChange)] },
  sect_dailyVisitCount: {
    totals: ['sect_totalVisitCount'],
    sends: [daily(Daily.Sect), achievement(Achievement.Sect)],
  },
  sect_totalVisitCount: { only: 'get' },
  sect_dailyPlunderCount: {
    totals: ['sect_totalPlunderCount'],
    sends: [daily(Daily.Sect), achievement(Achievement.Sect)],
  },
  sect_totalPlunderCount: { only: 'get' },

  gameCityGuideCount: { only: 'set' },
  dailyJudgeCount: {
    totals: ['totalJudgeCount'],
    sends: [daily(Daily.Judge), achievement(Achievement.Judge)],
  },
  totalJudgeCount: { only: 'get' },
  judge_curSeasonTime: {},
  judge_curStartTime: {},
  judge_curAnswerCount: {},
  judge_curErrorCount: {},
  judge_curTimeHasPlayCount: {},
  dailyHoodleCount: { sends: [event(EventDef.Game_DailyHoodleCount_Change), daily(Daily.Hoodle)] },
  dailyHoodleVideoCount: {},
  HoodleAllCount: { sends: [achievement(Achievement.Hoodle)] },
  dailyCattleCount: { sends: [event(EventDef.Game_DailyCattleCount_Change)] },
  dailyCattleVideoCount: {},
  CattleAllCount: {},

  wifes: { name: 'WifeList', only: 'get' },
  wife_HasGetBoxIDList: { only: 'get' },
  wifeDramaID: { only: 'set' },
  wifeDramaTime: { only: 'set' },
  wifeDrawAward: { only: 'set' },
  latestWifeID: { only: 'set' },
  wifeCountAfterFree: { only: 'set' },
  getWifeVideoCount: { only: 'set' },
  getWifeCountAfterFreeByVideo: { only: 'set' },
} as const satisfies Partial<Record<keyof GameDataVO, FieldRule>>;
