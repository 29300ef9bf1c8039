// The daily tasks of the five blessings, an activity in which players collect parts and win prizes.
import { EnumFBTaskID } from '../../../def/EnumFBTaskID.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { record } from '../save/access.ts';
import { invitations } from '../social/Invitations.ts';
import { switches } from '../state/Switches.ts';

/** When one of these events is sent, the progress of a task might have changed. */
export const BLESSING_TASK_EVENTS = [
  EventDef.Game_FBdownloadPlayOtherGame,
  EventDef.Game_FiveBlessCar_TaskComplete,
  EventDef.Game_DailyFBVideoChange,
  EventDef.Game_DailyInviteNewChange,
];

/** Returns today's tasks, without the one for completing all of them. The task of trying other apps can be switched off. */
export function offeredTasks(): EnumFBTaskID[] {
  const { invite, playOtherGame, video } = EnumFBTaskID;
  return switches.misleadVideoFlag ? [playOtherGame, invite, video] : [invite, video];
}

export function blessingTaskProgress(task: EnumFBTaskID): { count: number; target: number } {
  switch (task) {
    case EnumFBTaskID.all:
      return { count: offeredTasks().filter(isTaskClaimed).length, target: offeredTasks().length };
    case EnumFBTaskID.playOtherGame:
      return { count: record().dailyFBDownloadPlayOtherGame, target: GameDef.FBTaskCount_playOtherGame };
    case EnumFBTaskID.invite:
      return { count: invitations.dailyInviteNewCount, target: GameDef.FBTaskCount_Invite };
    case EnumFBTaskID.video:
      return { count: record().dailyFBPlayVideoCount, target: GameDef.FBTaskCount_Video };
  }
}

export function isTaskClaimed(task: EnumFBTaskID): boolean {
  return GameDataMgr.Inst.getDailyFBTaskGetCountById(task) > 0;
}
