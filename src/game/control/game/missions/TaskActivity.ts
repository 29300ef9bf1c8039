import { qj_common } from '../../../../com/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { gameTime, record, store } from '../save/access.ts';

const FULL_BAR = 100;

/** The activity points that the player earns by daily tasks. */
class TaskActivity {
  /** Adds activity points until the progress bar is full. The last points can go beyond `FULL_BAR`. */
  updateMissionAwardData(points: number, save = true): void {
    const activity = record().missionActiveAward;
    if (!(points > 0) || activity.activeValue >= FULL_BAR) return;
    activity.activeValue += points;
    activity.time = gameTime();
    if (save) store();
    EventMgr.Inst.SendEvent(EventDef.UI_MISSION_ACTIVE_PROCESS);
  }

  markActivityBoxTaken(index: number): void {
    record().missionActiveAward.awardIndex.push(index);
    store();
  }

  resetMissionActiveProcess(): void {
    Object.assign(record().missionActiveAward, { time: 0, activeValue: 0, awardIndex: [] });
    store();
  }

  /** Reports a task's reward to the statistics, together with the number of rewards taken today. */
  reportNormalMissionGetAward(missionId: number): void {
    const data = record();
    const taken =
      Number(data.newSignData.isSign) +
      Number(data.dailyTaskShareRewardCount === GameDef.TaskCount_Share.length) +
      data.dailyGetRandomRedBagCount +
      data.dailyTaskIsGetVideoReward +
      data.dailyTaskIsGetRedBagReward +
      data.dailyTaskIsGetLevelUpReward +
      data.dailyTaskIsGetAirDropReward;
    qj_common.tovik.reportEvent(ReportDef.Event_Mission_GetReward, missionId, taken);
  }
}

export const activityPoints = new TaskActivity();
