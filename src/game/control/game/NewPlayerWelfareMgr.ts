import { qj_common } from '../../../com/index.ts';
import { EventDef } from '../../def/EventDef.ts';
import { GameDef } from '../../def/GameDef.ts';
import { MissionState } from '../../def/MissionState.ts';
import { NewPlayerWelfareType } from '../../def/NewPlayerWelfareType.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import type { NewPlayerWelfareRow } from '../../model/confvo/missionRows.ts';
import { CSNewPlayerWelfareCashOutNetVO } from '../../model/netvo/cashOut.ts';
import { atHour } from '../../utils/atHour.ts';
import { ConfigMgr } from '../ConfigMgr.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { screens } from '../screens.ts';
import { ViewMgr } from '../ViewMgr.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { missionStateOf } from './missions/missionStateOf.ts';
import type {
  NewPlayerWelfare,
  NewPlayerWelfareDayInfo,
  NewPlayerWelfareItem,
} from './newcomer/NewPlayerWelfare.ts';
import { PendingRequests } from './payout/PendingRequests.ts';
import { PAID_BEFORE_ERROR, PAID_BEFORE_TEXT, UNANSWERED_TEXT } from './payout/refusals.ts';
import { resendPayment, showPaidNotice } from './payout/requests.ts';
import { gameTime, record, store } from './save/access.ts';
import { yuanEarned } from './save/money.ts';
import { SingleRequest } from './shared/SingleRequest.ts';
import { backend } from './state/backend.ts';
import { switches } from './state/Switches.ts';

export { NewPlayerWelfareType } from '../../def/NewPlayerWelfareType.ts';
export type { NewPlayerWelfare, NewPlayerWelfareDayInfo, NewPlayerWelfareItem };

const GOAL_POINTS = 100;
const DAYS_BEFORE_THE_LAST = 6;
/** The cash for the tasks of the first week. Only for toasts and statistics, because the backend decides how much it pays. */
const CASH_YUAN = 5;

const withdrawals = new PendingRequests('welfare', {
  send: (_, ...outcome) => resendPayment(CSNewPlayerWelfareCashOutNetVO.creat(), ...outcome),
  onSuccess(draw, isInBackground) {
    markWelfareWithdrawn();
    const { realDay } = NewPlayerWelfareMgr.Inst.getDay();
    qj_common.tovik.reportEvent(ReportDef.EVENT_NEWPLAYERWELFARE_CASHOUT, CASH_YUAN, realDay);
    if (isInBackground) showPaidNotice(draw);
  },
});

const CONDITION_WORDS = {
  [NewPlayerWelfareType.level]: ['等级达到', '级'],
  [NewPlayerWelfareType.video]: ['观看视频', '次'],
  [NewPlayerWelfareType.daily]: ['完成每日任务', '次'],
  [NewPlayerWelfareType.redBag]: ['累计获得红包', '元'],
};

/** The tasks of a new player's first week. Each task brings points. At `GOAL_POINTS`, the player can withdraw cash once. */
export class NewPlayerWelfareMgr {
  private static _inst: NewPlayerWelfareMgr | undefined;

  static get Inst(): NewPlayerWelfareMgr {
    NewPlayerWelfareMgr._inst ??= new NewPlayerWelfareMgr();
    return NewPlayerWelfareMgr._inst;
  }

  private readonly _withdrawalRequest = new SingleRequest();
  private _welfareData?: NewPlayerWelfare;
  private _firstMidnight?: number;

  init(): void {
    if (this._welfareData || !this.isValid()) return;
    EventMgr.Inst.AddListener(EventDef.Game_NewPlayerWelfare_UpdateData, this.updateDataState, this);
    this.initData();
  }

  isValid(): boolean {
    return switches.newPlayerWelfareOpenFlag && record().newPlayerWelfareCashOut === 0;
  }

  /**
   * The tasks of the first week. Created at the first use, because a server can switch the tasks on after the game has started.
   */
  get welfareData(): NewPlayerWelfare | undefined {
    this.init();
    return this._welfareData;
  }

  /** Returns the current day. Day 1 is the day on which the account was created. `dayIndex` stops at the table's last day. */
  getDay(): { dayIndex: number; realDay: number } {
    this._firstMidnight ??= atHour(backend.CreateTime ?? record().CreateTime, 0);
    const realDay = Math.floor((gameTime() - this._firstMidnight) / GameDef.ONEDAY) + 1;
    return { dayIndex: Math.min(realDay, ConfigMgr.Inst.GetNewPlayerWelfareConfigList().length), realDay };
  }

  /** Returns the player's progress in this kind of task. */
  getDataByType(kind: NewPlayerWelfareType): number {
    const { level, completeDailyMissionTimes } = record();
    switch (kind) {
      case NewPlayerWelfareType.level:
        return level;
      case NewPlayerWelfareType.video:
        return GameDataMgr.Inst.getTotalPlayVideoCount();
      case NewPlayerWelfareType.daily:
        return completeDailyMissionTimes;
      case NewPlayerWelfareType.redBag:
        return yuanEarned(record());
    }
  }

  getWelfareConditionDes(task: NewPlayerWelfareItem, isDoubled: boolean): string {
    const [text, unit] = CONDITION_WORDS[task.type];
    return `${text}${isDoubled ? task.doubleCondition : task.condition}${unit}`;
  }

  /** Returns which tasks of a day the player has claimed. */
  checkDayCompleteData(day: number): { id: number; gotID: number[] } | undefined {
    return record().newPlayerWelfare.find(claims => claims.id === day);
  }

  /** Saves that the player has claimed a task's award. The task's state changes with the next `updateDataState`. */
  setWelfareData(day: number, kind: NewPlayerWelfareType): void {
    const claims = this.checkDayCompleteData(day);
    if (!claims) record().newPlayerWelfare.push({ id: day, gotID: [kind] });
    else if (!claims.gotID.includes(kind)) {
      claims.gotID.push(kind);
      EventMgr.Inst.SendEvent(EventDef.Game_NewPlayerWelfare_RedPoint);
    }
    store();
  }

  updateDataState(): void {
    if (!this._welfareData) return;
    const wasBehind = this.checkSixDaysHasNoCompleted();
    for (const day of this._days) this._updateTaskStates(day, false);
    // A task of an earlier day was open, which doubles the targets of the last day. Check whether one is still open.
    if (wasBehind) this.modifySeventhDayData();
    EventMgr.Inst.SendEvent(EventDef.Game_NewPlayerWelfare_RedPoint);
    EventMgr.Inst.SendEvent(EventDef.Game_NewPlayerWelfare_UpdateUI);
  }

  checkRedPoint(): boolean {
    const welfare = this.welfareData;
    if (!welfare || !this.isValid()) return false;
    return this.getCanGetDay() > 0 || welfare.progress >= welfare.totalAward;
  }

  checkRedPointByDay(day: number): boolean {
    if (!this.isValid() || this.getDay().dayIndex < day) return false;
    return hasTask(this.getNewPlayerWelfareDayInfo(day), MissionState.canGet);
  }

  /** Returns the first day with an award that the player can claim, or 0. */
  getCanGetDay(): number {
    return this._days.find(({ day }) => this.checkRedPointByDay(day))?.day ?? 0;
  }

  getNewPlayerWelfareDayInfo(day: number): NewPlayerWelfareDayInfo | undefined {
    return this._days.find(info => info.day === day);
  }

  /** Whether any task of the first six days is still to be completed. Ignores days that haven't come yet. */
  checkSixDaysHasNoCompleted(): boolean {
    const openDays = Math.min(DAYS_BEFORE_THE_LAST, this.getDay().dayIndex);
    return this._days.some((day, index) => index < openDays && hasTask(day, MissionState.noCompleted));
  }

  /** Doubles the targets of the last day while a task of an earlier day isn't completed. */
  modifySeventhDayData(): void {
    const lastDay = this._days.at(-1);
    if (!lastDay) return;
    lastDay.isDoubleCondition = this.checkSixDaysHasNoCompleted();
    this._updateTaskStates(lastDay, lastDay.isDoubleCondition);
  }

  /** Withdraws the cash for the tasks of the first week to the player's wallet. */
  requestCashOut(): void {
    withdrawals.requestPayment(
      this._withdrawalRequest,
      CSNewPlayerWelfareCashOutNetVO.creat(),
      { kind: 'welfare', id: 0, yuan: CASH_YUAN },
      {
        paid: () => ViewMgr.Inst.showWindow(screens.WinGetCashSuccess),
        refusals: { [PAID_BEFORE_ERROR]: PAID_BEFORE_TEXT },
        refused: '提现失败',
        unreadable: '提现失败',
        lost: UNANSWERED_TEXT,
      },
    );
  }

  private get _days(): NewPlayerWelfareDayInfo[] {
    return this.welfareData?.dayInfos ?? [];
  }

  private initData(): void {
    const dayInfos = ConfigMgr.Inst.GetNewPlayerWelfareConfigList().map(createDay);
    for (const day of dayInfos) this._updateTaskStates(day, false);
    const claimed = dayInfos.flatMap(day => day.info).filter(task => task.state === MissionState.isGot);
    const progress = claimed.reduce((sum, task) => sum + task.award, 0);
    this._welfareData = { dayInfos, totalAward: GOAL_POINTS, progress };
    this.modifySeventhDayData();
  }

  private _updateTaskStates({ day, info }: NewPlayerWelfareDayInfo, isDoubled: boolean): void {
    const claimed = this.checkDayCompleteData(day)?.gotID ?? [];
    for (const task of info) {
      const target = isDoubled ? task.doubleCondition : task.condition;
      task.state = missionStateOf(this.getDataByType(task.type), target, claimed.includes(task.type));
    }
  }
}

function markWelfareWithdrawn(): void {
  record().newPlayerWelfareCashOut = 1;
  store(EventDef.Game_NewPlayerWelfare_EnterVisible);
}

function createDay(row: NewPlayerWelfareRow): NewPlayerWelfareDayInfo {
  const info = row.welfare.map(({ id: type, award, condition }) => ({
    type,
    award,
    condition,
    doubleCondition: type === NewPlayerWelfareType.level ? condition : 2 * condition,
    state: MissionState.noCompleted,
  }));
  return { day: row.id, info, isDoubleCondition: false };
}

function hasTask(day: NewPlayerWelfareDayInfo | undefined, state: MissionState): boolean {
  return day?.info.some(task => task.state === state) ?? false;
}
