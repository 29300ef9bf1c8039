import { WORK_FIELD_PREFIXES } from '../../../control/game/fields/CompanionFields.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { WifeMgr } from '../../../control/game/WifeMgr.ts';
import type { WorkType } from '../../../def/WorkType.ts';
import type { WorkSlot } from '../../../model/datavo/entries.ts';

/** Of the coins of a video, by the number of workers. The fourth is worth as much as the other three. */
const PAY_BY_CREW_SIZE = [0, 0.05, 0.1, 0.15, 0.3];

/** A working copy of the crew of one kind of work. Who is chosen is saved only when the work starts. */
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

  /** At work, or done and not yet paid. */
  get isWorkingOrUnpaid(): boolean {
    return this.startTime > 0;
  }

  /** In percent. */
  get companionSetBonus(): number {
    return WifeMgr.Inst.getMatchWorkExtraIncome(this.kind, this.arr);
  }

  /** In percent: the workers' own and that of their set. */
  get bonus(): number {
    return this.arr.reduce(
      (sum, id) => sum + WifeMgr.Inst.getPersonalWorkExtraIncome(this.kind, id),
      this.companionSetBonus,
    );
  }

  /** Half of what the crew earns; a video brings the other half. */
  get halfPay(): number {
    const base = LevelMgr.Inst.config.gold_video * (PAY_BY_CREW_SIZE[this.arr.length] ?? 0);
    return (base + (base * this.bonus) / 100) / 2;
  }

  remove(id: number): void {
    this.arr.splice(this.arr.indexOf(id), 1);
  }

  start(now: number): void {
    this.startTime = now;
    GameDataMgr.Inst.setWorkData(this, this.kind);
  }

  dismiss(): void {
    this.arr = [];
    this.startTime = 0;
    GameDataMgr.Inst.setWorkData(this, this.kind);
  }
}
