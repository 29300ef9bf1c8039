import { qj_common } from '../../../../com/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { MissionMgr } from '../../../control/game/MissionMgr.ts';
import { MissionState } from '../../../def/MissionState.ts';
import { ReportDef } from '../../../def/ReportDef.ts';

/** A daily mission is then done for today, and an achievement has its next target. `award` is in coins or yuan. */
export function markMissionClaimed(id: number, isDaily: boolean, award: number): void {
  const report = isDaily
    ? ReportDef.EVENT_NEWMISSION_DAILY_AWARD
    : ReportDef.EVENT_NEWMISSION_ACHIEVEMENT_AWARD;
  const daily = isDaily && MissionMgr.Inst.getDailyMissionByID(id);
  if (!daily) GameDataMgr.Inst.addCompleteAchievementTimes(id, 1);
  // An award that has waited over midnight is yesterday's, and leaves the new day's mission alone.
  else if (daily.state === MissionState.canGet) MissionMgr.Inst.updateGotDailyMissionAward(daily.config);
  qj_common.tovik.reportEvent(report, id, award);
}
