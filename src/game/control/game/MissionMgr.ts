import { AchievementMissionID } from '../../def/AchievementMissionID.ts';
import { DailyMissionID } from '../../def/DailyMissionID.ts';
import { EventDef } from '../../def/EventDef.ts';
import { MissionState } from '../../def/MissionState.ts';
import type { AchievementMissionRow, DailyMissionRow } from '../../model/confvo/missionRows.ts';
import { ConfigMgr } from '../ConfigMgr.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { ActiveMgr } from './ActiveMgr.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { AchievementMission } from './missions/AchievementMission.ts';
import { DailyMission } from './missions/DailyMission.ts';
import { ACHIEVEMENT_KINDS, DAILY_KINDS } from './missions/missionKinds.ts';
import { missionStateOf } from './missions/missionStateOf.ts';
import { record, store } from './save/access.ts';

export { AchievementMission, AchievementMissionID, DailyMission, DailyMissionID, MissionState };

/** Keeps the progress of daily missions and achievements up to date. The mission window pays their rewards. */
export class MissionMgr {
  private static _inst: MissionMgr | undefined;

  static get Inst(): MissionMgr {
    MissionMgr._inst ??= new MissionMgr();
    return MissionMgr._inst;
  }

  // Find missions by their id, not by their index, because the mission window sorts both lists.
  private _dailyMission: DailyMission[] | undefined;
  private _achievementMission: AchievementMission[] | undefined;

  init(): void {
    EventMgr.Inst.AddListener(EventDef.Game_DailyMission_UpdateData, this.updateDailyMission, this);
    EventMgr.Inst.AddListener(
      EventDef.Game_AchievementMission_UpdateData,
      this.updateAchievementMission,
      this,
    );
  }

  get dailyMission(): DailyMission[] {
    this._dailyMission ??= ConfigMgr.Inst.GetDailyMissionConfigList().map(row =>
      Object.assign(new DailyMission(row), this.getDailyMission(row)),
    );
    return this._dailyMission;
  }

  get achievementMission(): AchievementMission[] {
    this._achievementMission ??= ConfigMgr.Inst.GetAchievementMissionConfigList().map(row =>
      Object.assign(new AchievementMission(row), this.getAchievementMission(row)),
    );
    return this._achievementMission;
  }

  getDailyMission({ id, condition }: DailyMissionRow): Omit<DailyMission, 'config'> {
    const data = record();
    const { progress, go } = DAILY_KINDS[id as DailyMissionID];
    const missionData = progress(data);
    const state = missionStateOf(missionData, condition, data.gotDailyMissionAward.includes(id));
    return { state, missionData, toGoFunc: go };
  }

  getAchievementMission(row: AchievementMissionRow): Omit<AchievementMission, 'config'> {
    const { times } = GameDataMgr.Inst.getCompleteAchievement(row.id);
    const condition = row.baseCondition + times * row.addCondition;
    const { progress, go } = ACHIEVEMENT_KINDS[row.id as AchievementMissionID];
    const missionData = progress(record());
    const des = row.des.replace('x', String(condition));
    return { state: missionStateOf(missionData, condition), missionData, toGoFunc: go, condition, des };
  }

  getDailyMissionByID(id: number): DailyMission | null {
    return this.dailyMission.find(({ config }) => config.id === id) ?? null;
  }

  getAchievementMissionByID(id: number): AchievementMission | null {
    return this.achievementMission.find(({ config }) => config.id === id) ?? null;
  }

  updateDailyMission(id: number): void {
    const mission = this.getDailyMissionByID(id);
    if (mission) Object.assign(mission, this.getDailyMission(mission.config));
    EventMgr.Inst.SendEvent(EventDef.Game_DailyMission_UpdateUI);
    EventMgr.Inst.SendEvent(EventDef.UI_MISSION_RED_POINT);
  }

  updateAchievementMission(id: number): void {
    const mission = this.getAchievementMissionByID(id);
    if (mission) Object.assign(mission, this.getAchievementMission(mission.config));
    EventMgr.Inst.SendEvent(EventDef.Game_AchievementMission_UpdateUI);
  }

  /** Marks the reward of a daily mission as claimed. Does nothing if it was already claimed today. */
  updateGotDailyMissionAward({ id }: DailyMissionRow): void {
    const data = record();
    if (data.gotDailyMissionAward.includes(id)) return;
    data.completeDailyMissionTimes++;
    data.gotDailyMissionAward.push(id);
    store(EventDef.Game_DailyMission_UpdateData, id);
    EventMgr.Inst.SendEvent(EventDef.Game_NewPlayerWelfare_UpdateData);
  }

  /** Resets the claimed daily missions at midnight. `dailyReset` stores the record afterwards. */
  clearGotDailyMissionAward(): void {
    record().gotDailyMissionAward.length = 0;
  }

  checkMissionRedPoint(): boolean {
    return (
      this.checkDailyRedPoint() || this.checkAchievementRedPoint() || this.checkFiveBlessMissionRedPoint()
    );
  }

  checkDailyRedPoint(): boolean {
    return this.dailyMission.some(({ state }) => state === MissionState.canGet);
  }

  checkAchievementRedPoint(): boolean {
    return this.achievementMission.some(({ state }) => state === MissionState.canGet);
  }

  checkFiveBlessMissionRedPoint(): boolean {
    return ActiveMgr.Inst.claimableTasks().length > 0;
  }
}
