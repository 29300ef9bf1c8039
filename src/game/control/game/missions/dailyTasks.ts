// The seven daily tasks. Both the personal center and the window with the activity points show them.
import { GameDef } from '../../../def/GameDef.ts';
import type { MissionState } from '../../../def/MissionState.ts';
import { NormalMissionID } from '../../../def/NormalMissionID.ts';
import { LevelMgr } from '../LevelMgr.ts';
import { record, store } from '../save/access.ts';
import { missionStateOf } from './missionStateOf.ts';

export interface TaskProgress {
  state: MissionState;
  /** The player's progress. After the reward was taken, this equals `target`. */
  count: number;
  target: number;
}

const AIRDROP_TAP_TARGET = 10;
/** The target that the sharing task shows once the rewards of all its stages are taken. */
const SHARE_TARGET_SHOWN_WHEN_DONE = 5;

/**
 * Tasks that compare a counter with a target. `reward` is the column of the level table that says how many coins the task pays.
 */
const COUNTING_TASKS = {
  [NormalMissionID.DailyVideo]: {
    counter: 'dailyPlayVideoCount',
    target: GameDef.TaskCount_Video,
    claims: 'dailyTaskIsGetVideoReward',
    reward: 'task_reward_1',
  },
  [NormalMissionID.DailyGetRed]: {
    counter: 'dailyGetRedBagCount',
    target: GameDef.TaskCount_GetRedBag,
    claims: 'dailyTaskIsGetRedBagReward',
    reward: 'task_reward_2',
  },
  [NormalMissionID.DailyLevelUp]: {
    counter: 'dailyLevelUpCount',
    target: GameDef.TaskCount_LevelUp,
    claims: 'dailyTaskIsGetLevelUpReward',
    reward: 'task_reward_3',
  },
  [NormalMissionID.DailyAirDrop]: {
    counter: 'dailyAirDropCount',
    target: GameDef.TaskCount_AirDrop,
    claims: 'dailyTaskIsGetAirDropReward',
    reward: 'task_reward_4',
  },
} as const;

export type CountingTask = keyof typeof COUNTING_TASKS;

export function taskProgress(id: NormalMissionID): TaskProgress {
  const data = record();
  switch (id) {
    case NormalMissionID.Sign:
      return progressOf(1, 1, data.newSignData.isSign);
    case NormalMissionID.RandomRed:
      return progressOf(
        Math.min(data.clickAirDropCnt, AIRDROP_TAP_TARGET),
        AIRDROP_TAP_TARGET,
        data.dailyGetRandomRedBagCount > 0,
      );
    case NormalMissionID.DailyShare: {
      const stage = data.dailyTaskShareRewardCount;
      const target = GameDef.TaskCount_Share[stage] ?? SHARE_TARGET_SHOWN_WHEN_DONE;
      return progressOf(data.dailyShareCount, target, stage >= GameDef.TaskCount_Share.length);
    }
    default: {
      const { counter, target, claims } = COUNTING_TASKS[id];
      return progressOf(data[counter], target, data[claims] !== 0);
    }
  }
}

export function taskCoins(id: CountingTask): number {
  return LevelMgr.Inst.config[COUNTING_TASKS[id].reward];
}

/**
 * Returns the coins for the current stage of the sharing task. Undefined for the last stage, because that pays a red packet.
 */
export function currentShareStageCoins(): number | undefined {
  return GameDef.Task_Share_RewardNum.slice(0, -1)[record().dailyTaskShareRewardCount];
}

export function markTaskTaken(id: Exclude<NormalMissionID, NormalMissionID.Sign>): void {
  if (id === NormalMissionID.RandomRed) record().dailyGetRandomRedBagCount++;
  else if (id === NormalMissionID.DailyShare) record().dailyTaskShareRewardCount++;
  else record()[COUNTING_TASKS[id].claims]++;
  store();
}

export function progressOf(count: number, target: number, isTaken: boolean): TaskProgress {
  return { state: missionStateOf(count, target, isTaken), count: isTaken ? target : count, target };
}
