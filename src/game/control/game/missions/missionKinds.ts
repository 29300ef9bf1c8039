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

/** How a mission finds the player's progress in the save record, and how it opens the scene or window for further progress. */
interface MissionKind {
  progress(data: GameDataVO): number;
  go?: () => void;
}

export const DAILY_KINDS: Record<DailyMissionID, MissionKind> = {
  [DailyMissionID.Hoodle]: { progress: data => data.dailyHoodleCount, go: goToPinball },
  [DailyMissionID.Sect]: {
    progress: data => data.sect_dailyVisitCount + data.sect_dailyPlunderCount,
    go: goToSect,
  },
  [DailyMissionID.RedBag]: { progress: data => data.dailyGetRedBagCount },
  [DailyMissionID.Judge]: { progress: data => data.dailyJudgeCount, go: goToQuiz },
  [DailyMissionID.SpinTable]: { progress: data => data.dailySpinTableCount, go: goToSpinTable },
  [DailyMissionID.Shake]: { progress: data => data.dailyShakeCount },
  [DailyMissionID.Crane]: { progress: data => data.dailyCraneCount },
  [DailyMissionID.AirDrop]: { progress: data => data.dailyAirDropCount },
  [DailyMissionID.Share]: { progress: data => data.dailyShareCount, go: goToShareSheet },
  [DailyMissionID.FreeMoney]: { progress: data => data.dailyFreeMoneyCount },
  [DailyMissionID.AllServerAward]: { progress: data => data.allServerAwardDailyCount, go: goToJackpot },
};

export const ACHIEVEMENT_KINDS: Record<AchievementMissionID, MissionKind> = {
  [AchievementMissionID.Hoodle]: { progress: data => data.HoodleAllCount, go: goToPinball },
  [AchievementMissionID.Sect]: {
    progress: data => data.sect_totalVisitCount + data.sect_totalPlunderCount,
    go: goToSect,
  },
  [AchievementMissionID.Judge]: { progress: data => data.totalJudgeCount, go: goToQuiz },
  [AchievementMissionID.SpinTable]: { progress: data => data.totalSpintTableCount, go: goToSpinTable },
  [AchievementMissionID.video]: { progress: data => data.totalPlayVideoCount, go: watchVideo },
  [AchievementMissionID.AllServerAward]: { progress: data => data.allServerAwardTotalCount, go: goToJackpot },
};
