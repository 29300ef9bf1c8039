import { WORK_FIELD_PREFIXES } from '../../../control/game/companions/CompanionFields.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { WifeMgr } from '../../../control/game/WifeMgr.ts';
import type { WorkType } from '../../../def/WorkType.ts';
import type { WorkSlot } from '../../../model/datavo/entries.ts';

/** The pay by number of workers, as a share of the coins for one video. */
const PAY_FACTOR_BY_CREW_SIZE = [0, 0.05, 0.1, 0.15, 0.3];

/** The companions chosen for one kind of work. Stored when the work starts, and when the player has collected the pay. */
export class Crew implements WorkSlot {
  arr: number[];
  startTime: number;

  constructor(readonly kind: WorkType) {
    const saved = GameMgr.Inst.data[`${WORK_FIELD_PREFIXES[kind]}Data`];
    this.arr = [...saved.arr];
    this.startTime = saved.startTime;
  }

  get isFourthPlaceOpen(): boolean {
    return GameMgr.Inst.data[`${WORK_FIELD_PREFIXES[this.kind]}ExtraChanceFlag`];
  }

  /** True from the start of the work until the player has collected the pay. */
  get isWorkingOrUnpaid(): boolean {
    return this.startTime > 0;
  }

  /** In percent. */
  get companionSetBonusPercent(): number {
    return WifeMgr.Inst.getMatchWorkExtraIncome(this.kind, this.arr);
  }

  /** In percent. The sum of the workers' own bonuses and the bonus of their set. */
  get bonus(): number {
    return this.arr.reduce(
      (sum, id) => sum + WifeMgr.Inst.getPersonalWorkExtraIncome(this.kind, id),
      this.companionSetBonusPercent,
    );
  }

  /** In coins. The player gets the other half for watching a video. */
  get halfPay(): number {
    const base = LevelMgr.Inst.config.gold_video * (PAY_FACTOR_BY_CREW_SIZE[this.arr.length] ?? 0);
    return (base + (base * this.bonus) / 100) / 2;
  }

  remove(id: number): void {
    this.arr.splice(this.arr.indexOf(id), 1);
  }

  start(now: number): void {
    this.startTime = now;
    GameDataMgr.Inst.setWorkData(this, this.kind);
  }

  resetAndStore(): void {
    this.arr = [];
    this.startTime = 0;
    GameDataMgr.Inst.setWorkData(this, this.kind);
  }
}
