import { AchievementMissionID } from '../../../def/AchievementMissionID.ts';
import { DailyMissionID } from '../../../def/DailyMissionID.ts';
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import {
  goToJackpot,
  goToPinball,
  goToQuiz,
  goToSect,
  goToShareSheet,
  goToSpinTable,
  watchVideo,
} from './goActions.ts';

/** What a mission counts, and how the player gets to where it is counted. */
interface MissionKind {
  progress(data: GameDataVO): number;
  go?: () => void;
}

export function dailyKind(id: number): MissionKind {
  switch (id) {
    case DailyMissionID.Hoodle:
      return { progress: data => data.dailyHoodleCount, go: goToPinball };
    case DailyMissionID.Sect:
      return { progress: data => data.sect_dailyVisitCount + data.sect_dailyPlunderCount, go: goToSect };
    case DailyMissionID.RedBag:
      return { progress: data => data.dailyGetRedBagCount };
    case DailyMissionID.Judge:
      return { progress: data => data.dailyJudgeCount, go: goToQuiz };
    case DailyMissionID.SpinTable:
      return { progress: data => data.dailySpinTableCount, go: goToSpinTable };
    case DailyMissionID.Shake:
      return { progress: data => data.dailyShakeCount };
    case DailyMissionID.Crane:
      return { progress: data => data.dailyCraneCount };
    case DailyMissionID.AirDrop:
      return { progress: data => data.dailyAirDropCount };
    case DailyMissionID.Share:
      return { progress: data => data.dailyShareCount, go: goToShareSheet };
    case DailyMissionID.FreeMoney:
      return { progress: data => data.dailyFreeMoneyCount };
    case DailyMissionID.AllServerAward:
      return { progress: data => data.allServerAwardDailyCount, go: goToJackpot };
    default:
      return { progress: () => 0 };
  }
}

export function achievementKind(id: number): MissionKind {
  switch (id) {
    case AchievementMissionID.Hoodle:
      return { progress: data => data.HoodleAllCount, go: goToPinball };
    case AchievementMissionID.Sect:
      return { progress: data => data.sect_totalVisitCount + data.sect_totalPlunderCount, go: goToSect };
    case AchievementMissionID.Judge:
      return { progress: data => data.totalJudgeCount, go: goToQuiz };
    case AchievementMissionID.SpinTable:
      return { progress: data => data.totalSpintTableCount, go: goToSpinTable };
    case AchievementMissionID.video:
      return { progress: data => data.totalPlayVideoCount, go: watchVideo };
    case AchievementMissionID.AllServerAward:
      return { progress: data => data.allServerAwardTotalCount, go: goToJackpot };
    default:
      return { progress: () => 0 };
  }
}
