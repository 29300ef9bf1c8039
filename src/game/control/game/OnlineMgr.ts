import { EnumOnlineTaskState } from '../../def/EnumOnlineTaskState.ts';
import { EventDef } from '../../def/EventDef.ts';
import { TimeBindType, TimeMgr } from '../TimeMgr.ts';
import { record, store } from './save/access.ts';

export { EnumOnlineTaskState };

/** How many seconds the player must play in a day to get the first, second, third and fourth red packet. */
const STEP_SECONDS = [60, 120, 300, 600];
const TICK_MS = 1000;
/** The value with which the save record marks a claimed red packet. This isn't a value of `EnumOnlineTaskState`. */
export const STEP_CLAIMED = 1;

/** Measures how long the player has played today. Playing time earns red packets in four steps. */
export class OnlineMgr {
  private static _inst: OnlineMgr | undefined;

  static get Inst(): OnlineMgr {
    OnlineMgr._inst ??= new OnlineMgr();
    return OnlineMgr._inst;
  }

  init(): void {
    TimeMgr.Inst.addNativeTimer(TICK_MS, TimeBindType.Loop, this._tick, this);
  }

  private _tick(): void {
    const time = this.getOnlineTime();
    if (time < this.getOnlineTaskTimeMsById(this.getLastTaskId())) this.setOnlineTime(time + TICK_MS);
  }

  getOnlineTime(): number {
    return record().onlineData.time;
  }

  setOnlineTime(ms: number): void {
    record().onlineData.time = ms;
    store();
  }

  getOnlineTaskTimeMsById(id: number): number {
    return STEP_SECONDS[id] * 1000;
  }

  getLastTaskId(): number {
    return STEP_SECONDS.length - 1;
  }

  getOnlineRewardStateDataById(id: number): number | undefined {
    return record().onlineData.task[id];
  }

  getOnlineRewardStateById(id: number): EnumOnlineTaskState {
    if (this.getOnlineRewardStateDataById(id) === STEP_CLAIMED) return EnumOnlineTaskState.hasGet;
    const isReached = this.getOnlineTime() >= this.getOnlineTaskTimeMsById(id);
    return isReached ? EnumOnlineTaskState.canGet : EnumOnlineTaskState.canNotGet;
  }

  isHaveOnlineReward(): boolean {
    return STEP_SECONDS.some((_, id) => this.getOnlineRewardStateById(id) === EnumOnlineTaskState.canGet);
  }

  setOnlineRewardState(id: number, value: number): void {
    record().onlineData.task[id] = value;
    store(EventDef.Game_OnlineRewardState_Change);
  }

  clearOnlineTime(): void {
    record().onlineData = { time: 0, task: {} };
    store(EventDef.Game_OnlineRewardState_Change);
  }
}
