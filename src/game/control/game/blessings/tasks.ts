// The four daily tasks of the five blessings.
import { qj_common } from '../../../../com/index.ts';
import { EnumFBTaskID } from '../../../def/EnumFBTaskID.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ActiveMgr } from '../ActiveMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { GameMgr } from '../GameMgr.ts';
import { record } from '../save/access.ts';

/** All that moves one of them. */
export const BLESSING_TASK_EVENTS = [
  EventDef.Game_FBdownloadPlayOtherGame,
  EventDef.Game_FiveBlessCar_TaskComplete,
  EventDef.Game_DailyFBVideoChange,
  EventDef.Game_DailyInviteNewChange,
];

/** Where no other app can be tried, that task is left out. */
const singleTasks = () => GameDef.FBTaskCount_all - Number(!qj_common.platform.offersOtherApps);

export function standingInTask(task: EnumFBTaskID): { count: number; target: number } {
  switch (task) {
    case EnumFBTaskID.all:
      return { count: ActiveMgr.Inst.getAllTaskTaskProgress(), target: singleTasks() };
    case EnumFBTaskID.playOtherGame:
      return { count: record().dailyFBDownloadPlayOtherGame, target: GameDef.FBTaskCount_playOtherGame };
    case EnumFBTaskID.invite:
      return { count: GameMgr.Inst.dailyInviteNewCount, target: GameDef.FBTaskCount_Invite };
    case EnumFBTaskID.video:
      return { count: record().dailyFBPlayVideoCount, target: GameDef.FBTaskCount_Video };
  }
}

export function isTaskClaimed(task: EnumFBTaskID): boolean {
  return GameDataMgr.Inst.getDailyFBTaskGetCountById(task) > 0;
}
