import { platform, qj_common } from '../../../com/index.ts';
import { ActiveFrom } from '../../def/ActiveFrom.ts';
import { ConfigDef } from '../../def/ConfigDef.ts';
import { EnumFBTaskID } from '../../def/EnumFBTaskID.ts';
import { EventDef } from '../../def/EventDef.ts';
import { FiveBlessCarPartType } from '../../def/FiveBlessCarPartType.ts';
import { GameDef } from '../../def/GameDef.ts';
import { MathType } from '../../def/MathType.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import type { ActiveRateRow } from '../../model/confvo/activityRows.ts';
import { HIGH_PART_VIDEO_RANGES, randomHighPartVideos } from '../../model/datavo/defaultFields.ts';
import type { PendingRequest } from '../../model/datavo/entries.ts';
import { numberOf } from '../../model/datavo/numberOf.ts';
import { CSSynthesisNetVO } from '../../model/netvo/activities.ts';
import { type Reply, testNumber } from '../../model/netvo/reply.ts';
import { shuffled } from '../../utils/chance.ts';
import { ConfigMgr } from '../ConfigMgr.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { screens } from '../screens.ts';
import { ViewMgr } from '../ViewMgr.ts';
import { type Collector, ownPlace, requestRanking } from './blessings/ranking.ts';
import { blessingTaskProgress, isTaskClaimed, offeredTasks } from './blessings/tasks.ts';
import { type OnOutcome, PendingRequests } from './payout/PendingRequests.ts';
import { gameTime, record, store, upload } from './save/access.ts';
import { fetchReply } from './shared/fetchReply.ts';
import { switches } from './state/Switches.ts';

export { ActiveFrom } from '../../def/ActiveFrom.ts';
export { EnumFBTaskID } from '../../def/EnumFBTaskID.ts';
export type ActiveRate = ActiveRateRow;

/**
 * Something that the player has won in the five blessings. In this activity, players collect parts (type 1) and turn each full
 * set of parts into a god (type 0).
 */
type FiveBlessGrant = { type: 0 } | { type: 1; id: FiveBlessCarPartType; from?: ActiveFrom };

const { body: HIGH_PART, chassis, engine, gear, tyre } = FiveBlessCarPartType;
const LOW_PARTS = [chassis, engine, gear, tyre];
/** How many videos the player must have watched for the first part of low grade, for the second one, and so on. */
const LOW_PART_VIDEO_THRESHOLDS = [1, 5, 10, 20, 40, 60, 80, 100, 120, 140, 160];
const LOW_PART_CHANCE_INCREASE = 0.1;
const HIGH_PART_CHANCE_DECREASE = 0.2;

/**
 * The rules of the five blessings: how the player gets parts, turns a full set of them into a god, and completes daily tasks.
 */
export class ActiveMgr {
  private static _inst: ActiveMgr | undefined;

  static get Inst(): ActiveMgr {
    ActiveMgr._inst ??= new ActiveMgr();
    return ActiveMgr._inst;
  }

  /**
   * The collectible part or full set (god) that the player has just won. A window shows it as soon as no other window is open.
   */
  static getfivecar: FiveBlessGrant | null = null;

  private readonly _godReports = new PendingRequests('god', {
    check: ({ before = 0 }, onOutcome, lost) => {
      const read = (ranking?: Collector[]) => {
        // The ranking contains only the best players. If the player isn't in it, the outcome stays unknown.
        const own = ranking?.[ownPlace(ranking) - 1];
        if (ranking) onOutcome(own && own.gods > before);
        else lost();
      };
      requestRanking('current', read, isLost => (isLost ? lost() : onOutcome()));
    },
    send: (god, onOutcome, lost) => {
      // The backend counts every reported god (a full set of parts) for the current period. So don't report older gods.
      if (god.id === record().startDataTime && this._isCollecting()) this._reportGod(god, onOutcome, lost);
      else onOutcome(false);
    },
    onSuccess: () => {
      this._godReports.raiseBaselineCounts();
      EventMgr.Inst.SendEvent(EventDef.Game_FiveBlessCar_Change);
    },
  });

  constructor() {
    ViewMgr.Inst.showWaitingGrant = () => {
      const grant = ActiveMgr.getfivecar;
      ActiveMgr.getfivecar = null;
      if (grant) ViewMgr.Inst.showWindow(screens.WinGetFiveBlessCar, grant);
    };
  }

  get getHighFiveBlessVideo() {
    return HIGH_PART_VIDEO_RANGES;
  }

  /** Returns how many videos the player must have watched to get the next part of low grade. */
  getLowFiveBlessVideo(): number {
    return LOW_PART_VIDEO_THRESHOLDS[
      Math.min(record().lowFiveBlessCarPartVideoNum, LOW_PART_VIDEO_THRESHOLDS.length - 1)
    ];
  }

  isShowActive(): boolean {
    return !platform.noMoney && switches.isShowActive();
  }

  isActiving(): boolean {
    return this.isShowActive() && this._isCollecting();
  }

  getFiveBlessCarPart(from: ActiveFrom): void {
    this.giveFiveBlessCarPart(from);
  }

  /**
   * Gives the player at most one collectible part, for watched videos or by chance. Returns the part only if it came by chance.
   */
  giveFiveBlessCarPart(from: ActiveFrom): FiveBlessCarPartType | undefined {
    const { activeStatus, level, canGetFIveCar } = record();
    if (!this.isShowActive() || !activeStatus || level < GameDef.OpenActiveLevel || !canGetFIveCar)
      return undefined;
    const earned = this._claimHighPartForVideos() ?? this._claimLowPartForVideos();
    if (!earned) return from === ActiveFrom.Video ? undefined : this._grantPartByChance(from);
    this._grantPart(earned, from);
    if (ViewMgr.Inst.isWindowShow(screens.WinFiveBlessCar)) ViewMgr.Inst.openGetFiveCar();
    return undefined;
  }

  /**
   * Returns the kind of collectible part (of low grade) that the player has fewest of. If several kinds are equally rare, picks
   * one at random.
   */
  randomFiveCarPart(): FiveBlessCarPartType {
    const counts = record().fiveBlessCarPart;
    return shuffled(LOW_PARTS).sort((a, b) => counts[a] - counts[b])[0];
  }

  changeCurrencyPart(part: FiveBlessCarPartType, op: MathType, from: ActiveFrom, n = 1): void {
    const counts = record().fiveBlessCarPart;
    if (part === HIGH_PART || LOW_PARTS.includes(part))
      counts[part] = this.currencyCalculate(counts[part], n, op);
    qj_common.tovik.reportEvent(ReportDef.FIVE_BLESS_PART_GET, part, from);
    EventMgr.Inst.SendEvent(EventDef.Game_FiveBlessCar_PartChange);
    upload();
  }

  /** Removes one collectible part of each kind. The caller exchanges this full set for a god (`fiveBlessCar`). */
  takePartsForGod(): void {
    const counts = record().fiveBlessCarPart;
    for (const part of [HIGH_PART, ...LOW_PARTS]) counts[part]--;
    store();
  }

  /**
   * Changes how many gods (full sets of collected parts, `fiveBlessCar`) the player has, and reports a new one to the backend.
   * Afterwards, the caller must open the window that shows the new god.
   */
  changeCurrencyFiveBlessCar(op: MathType, n = 1): void {
    const before = record().fiveBlessCar - this._godReports.pending.length;
    record().fiveBlessCar = this.currencyCalculate(record().fiveBlessCar, n, op);
    ActiveMgr.getfivecar = { type: 0 };
    upload();
    this._godReports.reportCounted({ kind: 'god', id: record().startDataTime, yuan: 0, before });
  }

  currencyCalculate(value: number, n: number, op: MathType): number {
    return { add: value + n, sub: value - n, mul: value * n, div: value / n, equal: n }[op];
  }

  changeLowProbability(op: MathType, n = 0): void {
    record().lowProbability = this.currencyCalculate(record().lowProbability, n, op);
    upload();
  }

  changeHighProbability(op: MathType, n = 0): void {
    record().highProbability = this.currencyCalculate(record().highProbability, n, op);
    upload();
  }

  isGet(chance: number): boolean {
    return chance >= Math.random();
  }

  /** Whether the button of this activity gets a red notification dot, because the player can claim a reward. */
  hasFBTaskCanGet(): boolean {
    return this.claimableTasks().some(task => task !== EnumFBTaskID.playOtherGame);
  }

  /** Returns today's completed tasks of this activity whose reward isn't claimed yet. */
  claimableTasks(): EnumFBTaskID[] {
    if (record().level < GameDef.OpenActiveLevel || !this.isActiving()) return [];
    return [EnumFBTaskID.all, ...offeredTasks()].filter(task => {
      const { count, target } = blessingTaskProgress(task);
      return count >= target && !isTaskClaimed(task);
    });
  }

  /** Opens `n` windows. Each one gives the player a collectible part as the reward for a task. */
  getPartByTaskByNum(n: number, from: ActiveFrom): void {
    for (let part = 0; part < n; part++)
      ViewMgr.Inst.showWindow(screens.WinGetFiveBlessCar, { type: 1, from });
  }

  /** Picks a collectible part and gives it to the player. The window that shows the part calls this when it opens. */
  getPartByTask(from: ActiveFrom): FiveBlessCarPartType {
    const id = this.randomFiveCarPart();
    this.changeCurrencyPart(id, MathType.add, from);
    return id;
  }

  private _isCollecting(): boolean {
    const now = gameTime();
    return record().startDataTime <= now && now < record().stopReportDataTime;
  }

  private _claimHighPartForVideos(): FiveBlessCarPartType | undefined {
    const data = record();
    const thresholds = [
      data.highFiveBlessCarPartVideo1,
      data.highFiveBlessCarPartVideo2,
      data.highFiveBlessCarPartVideo3,
    ];
    const stage = data.highFiveBlessCarPartVideoNum;
    if (!(data.highFiveBlessCarPartVideo >= thresholds[stage])) return undefined;
    data.highFiveBlessCarPartVideo = 0;
    data.highFiveBlessCarPartVideoNum = (stage + 1) % thresholds.length;
    if (data.highFiveBlessCarPartVideoNum === 0) Object.assign(data, randomHighPartVideos());
    // If the same video would also bring a low-grade part, skip that part.
    if (data.lowFiveBlessCarPartVideo >= this.getLowFiveBlessVideo()) data.lowFiveBlessCarPartVideoNum++;
    return HIGH_PART;
  }

  private _claimLowPartForVideos(): FiveBlessCarPartType | undefined {
    const data = record();
    if (!(data.lowFiveBlessCarPartVideo >= LOW_PART_VIDEO_THRESHOLDS[data.lowFiveBlessCarPartVideoNum]))
      return undefined;
    data.lowFiveBlessCarPartVideoNum++;
    return this.randomFiveCarPart();
  }

  /** Gives the player a collectible part by chance, or none. */
  private _grantPartByChance(from: ActiveFrom): FiveBlessCarPartType | undefined {
    const row = ConfigMgr.Inst.GetConfigByName(ConfigDef.ActiveRate)![from - 1];
    const isLevelUp = from === ActiveFrom.BuyCar1048;
    const isTopLevelUp = from === ActiveFrom.BuyCar49;
    if (this.isGet(isTopLevelUp ? record().highProbability : row.high)) {
      this._grantPart(HIGH_PART, from);
      if (isTopLevelUp) this.changeHighProbability(MathType.sub, HIGH_PART_CHANCE_DECREASE);
      return HIGH_PART;
    }
    if (this.isGet(isLevelUp ? record().lowProbability : row.low)) {
      const part = this.randomFiveCarPart();
      this._grantPart(part, from);
      if (isLevelUp) this.changeLowProbability(MathType.equal, row.low);
      return part;
    }
    ActiveMgr.getfivecar = null;
    if (isLevelUp) this.changeLowProbability(MathType.add, LOW_PART_CHANCE_INCREASE);
    return undefined;
  }

  private _grantPart(id: FiveBlessCarPartType, from: ActiveFrom): void {
    ActiveMgr.getfivecar = { type: 1, id };
    this.changeCurrencyPart(id, MathType.add, from);
  }

  private _reportGod(god: PendingRequest, onOutcome: OnOutcome, lost: () => void): void {
    const read = (reply: Reply) => {
      const isCounted = testNumber(reply.error, error => error === 0);
      const count = numberOf(reply.CarNum) ?? -1;
      const others = this._godReports.pending.filter(pending => pending !== god);
      if (isCounted && count >= 0) record().fiveBlessCar = count + others.length;
      onOutcome(isCounted);
    };
    fetchReply(CSSynthesisNetVO.creat(), read, lost);
  }
}
