import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import type { AchievementClaims } from '../../../model/datavo/entries.ts';
import { record, store } from '../save/access.ts';
import { activityPoints } from './TaskActivity.ts';

/** Changes the save record's fields for sign-ins and for claimed rewards. */
export class MissionFields {
  get signCount(): number {
    return record().signCount;
  }

  addSignCount(): void {
    record().signCount++;
    store();
  }

  setNewSignDataSignDay(day: number): void {
    record().newSignData.signDay = day;
    store();
  }

  setNewSignDataIsSign(isSigned: boolean): void {
    if (isSigned) activityPoints.updateMissionAwardData(GameDef.Mission_Sign_AddActive, false);
    record().newSignData.isSign = isSigned;
    store(EventDef.GAME_SIGN);
  }

  setLotteryHistoryList(prizeCode: number): void {
    record().lotteryHistoryList.push(prizeCode);
    store();
  }

  setHasGetLevelRewardLevel(index: number): void {
    record().hasGetLevelRewardLevel.push(index);
    store();
  }

  getDailyFBTaskGetCountById(taskId: number): number {
    return (
      record().dailyFBTaskGetCounts.find(task => task.taskId === taskId && task.getCount >= 0)?.getCount ?? 0
    );
  }

  addDailyFBTaskGetCountById(taskId: number): void {
    const tasks = record().dailyFBTaskGetCounts;
    const task = tasks.find(entry => entry.taskId === taskId);
    if (task) task.getCount = task.getCount >= 0 ? Number(task.getCount) + 1 : 1;
    else tasks.push({ taskId, getCount: 1 });
    store(EventDef.Game_FiveBlessCar_TaskComplete);
  }

  getCompleteAchievement(id: number): AchievementClaims {
    const known = claimsOf(id);
    if (known) return { ...known };
    const fresh = { id, times: 0 };
    record().completeAchievementMission.push(fresh);
    store();
    return fresh;
  }

  addCompleteAchievementTimes(id: number, times: number): void {
    const known = claimsOf(id);
    if (known) known.times += times;
    else record().completeAchievementMission.push({ id, times });
    store(EventDef.Game_AchievementMission_UpdateData, id);
  }
}

function claimsOf(id: number): AchievementClaims | undefined {
  return record().completeAchievementMission.find(claims => claims.id === id);
}
