import { qj_common } from '../../../../com/index.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { record } from '../save/access.ts';
import { readList, readSwitchNumber } from '../shared/switchboard.ts';

/** Groups of rewarded videos, each with its own ad units. Videos in no group use the common ad unit. */
const VIDEO_AD_UNIT_GROUPS = [
  {
    id: 1,
    key: 'video_A',
    videos: [
      ReportDef.EVENT_AirDrop_Video,
      ReportDef.EVENT_Shake_GetRedBag_Video,
      ReportDef.EVENT_Sign_Video,
      ReportDef.EVENT_WinPhone_Sign_Video,
      ReportDef.EVENT_WinPhone_Prizedraw_Video,
      ReportDef.EVENT_GETWIFE_NEXT_VIDEO,
      ReportDef.Event_judge_answerErrorVideo,
      ReportDef.Event_judge_doubleGetRewardVideo,
      ReportDef.Event_judge_oncemoreVideoByWinUseTime,
      ReportDef.Event_judge_oncemoreVideoByScene,
      ReportDef.EVENT_Crane_Video,
      ReportDef.EVENT_FlyGetCoin_Video,
      ReportDef.EVENT_FlyGetRedBag_Video,
      ReportDef.EVENT_OnlineRedBag_DoubleVideo,
    ],
  },
  {
    id: 2,
    key: 'video_B',
    videos: [
      ReportDef.EVENT_LevelUp_GetCoin_Video,
      ReportDef.EVENT_RedBagRain_Video,
      ReportDef.EVENT_Shake_Video,
      ReportDef.EVENT_SpinTable_TurnVideo,
      ReportDef.EVENT_SpinTable_10RewardsVideo,
      ReportDef.EVENT_RandomRedBagInLobby_Video,
      ReportDef.EVENT_FreeMoney_Double_Video,
      ReportDef.EVENT_TimeMoney_GetDoubleVideo,
      ReportDef.EVENT_NEWMISSION_DAILY_VIDEO,
      ReportDef.EVENT_NEWMISSION_ACHIEVEMENT_VIDEO,
    ],
  },
  {
    id: 3,
    key: 'video_C',
    videos: [
      ReportDef.EVENT_LevelUp_NoCoin_Video,
      ReportDef.EVENT_LevelUp_NoCoin_Video_New,
      ReportDef.FIVE_TABLE_VIDEO,
      ReportDef.FIVE_BLESS_TASK_VIDEO,
      ReportDef.FIVE_BLESS_TASK_PlayOtherGAme,
      ReportDef.Event_Haggle_Video2,
      ReportDef.EVENT_NEWPCASHOUT_FIRSTDAY_VIDEO,
      ReportDef.EVENT_HOODLE_VIDEO,
      ReportDef.EVENT_HOODLE_VIDEO2,
      ReportDef.EVENT_SECT_VISIT_VIDEO,
      ReportDef.EVENT_SECT_REVISIT_VIDEO,
      ReportDef.EVENT_SECT_PLUNDER_VIDEO,
      ReportDef.EVENT_SECT_REPLUNDER_VIDEO,
      ReportDef.EVENT_ALLSERVERAWARD_VIDEO,
      ReportDef.EVENT_NEWPLAYERWELFARE_VIDEO,
      ReportDef.EVENT_CASHSIGN_VIDEO,
    ],
  },
] as const;
const DEFAULT_DAILY_VIDEO_LIMITS = [50, 21, 20];

/** Tells which features are on for this player. The switchboard, a service, decides this. */
class Switches {
  get newCashOutOpenFlag(): boolean {
    return readSwitchNumber('nextDayCash') === 1;
  }

  /** Whether the activity "five blessings" is on. */
  isShowActive(): boolean {
    return readSwitchNumber('active') === 1;
  }

  get allServerAwardOpenFlag(): boolean {
    return readSwitchNumber('allServerAward') === 1;
  }

  get newPlayerWelfareOpenFlag(): boolean {
    return readSwitchNumber('newPlayerWelfare') === 1;
  }

  /** If true, reward windows and a spoken message promise a bigger reward for trying the app that a video advertises. */
  get misleadVideoFlag(): boolean {
    if (!qj_common.platform.offersOtherApps) return false;
    const [isOn, aboveLevel, fromVideos] = numbersAt('guide_video') ?? [];
    if (readSwitchNumber('level') === 0 || !isOn || aboveLevel === undefined || fromVideos === undefined)
      return false;
    return record().level > aboveLevel && record().endVideoCount >= fromVideos;
  }

  getGroupId(reportId: number): 1 | 2 | 3 | null {
    return (
      VIDEO_AD_UNIT_GROUPS.find(({ key, videos }) => (numbersAt(key) ?? [...videos]).includes(reportId))
        ?.id ?? null
    );
  }

  /**
   * How many videos of one kind the player can watch per day. Index 0 is for the videos that are offered when coins are
   * missing, index 2 for the jackpot's videos.
   */
  getFuncLimitCount(index: number): number {
    return numbersAt('video_restrictions')?.[index] ?? DEFAULT_DAILY_VIDEO_LIMITS[index];
  }
}

export const switches = new Switches();

function numbersAt(key: string): (number | undefined)[] | undefined {
  return readList(qj_common.config.getText(key));
}
