import { qj_common } from '../../../../com/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { MissionMgr } from '../../../control/game/MissionMgr.ts';
import { ReportDef } from '../../../def/ReportDef.ts';

/** Marks a daily mission as done for today, or gives an achievement its next target. */
export function markMissionClaimed(id: number, isDaily: boolean): void {
  const daily = isDaily && MissionMgr.Inst.getDailyMissionByID(id);
  if (daily) MissionMgr.Inst.updateGotDailyMissionAward(daily.config);
  else GameDataMgr.Inst.addCompleteAchievementTimes(id, 1);
}

/** `award` is the amount that the player got: in yuan for a red packet, otherwise in coins. */
export function reportMission(id: number, isDaily: boolean, award: number): void {
  const report = isDaily
    ? ReportDef.EVENT_NEWMISSION_DAILY_AWARD
    : ReportDef.EVENT_NEWMISSION_ACHIEVEMENT_AWARD;
  qj_common.tovik.reportEvent(report, id, award);
}
