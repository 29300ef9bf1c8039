import { timers } from '../../../engine/index.ts';
import { EventDef } from '../../def/EventDef.ts';
import { GameDef } from '../../def/GameDef.ts';
import { WorkType } from '../../def/WorkType.ts';
import type { WifeDramaRow, WifeobRow } from '../../model/confvo/peopleRows.ts';
import { oneOf } from '../../utils/chance.ts';
import { ConfigMgr } from '../ConfigMgr.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { PLACES_IN_LOBBY, WORK_FIELD_PREFIXES } from './companions/CompanionFields.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { gameTime, record, store } from './save/access.ts';

export { WorkType };

/** One line of a companion's dialogue. */
export type WifeDrama = WifeDramaRow['dialog'][number];

/**
 * The rules for companions: who stands in the lobby, their hourly dialogue, their work, and how the player gets more of them.
 */
export class WifeMgr {
  private static _inst: WifeMgr | undefined;

  static get Inst(): WifeMgr {
    WifeMgr._inst ??= new WifeMgr();
    return WifeMgr._inst;
  }

  /** New companions whose arrival the lobby hasn't shown yet. */
  readonly showWifeList: number[] = [];
  private _lastFreeLevel = 0;

  /** The last level at which the player can pick a companion for free, or 0 if there is no such level. */
  get freeWife_maxLevel(): number {
    this._lastFreeLevel ||=
      ConfigMgr.Inst.GetLevelConfigList()
        .filter(row => row.wife)
        .at(-1)?.level ?? 0;
    return this._lastFreeLevel;
  }

  init(): void {
    if (GameDataMgr.Inst.getWifesInLobby().length > 0) this._startDramaClock();
    this._startDramaWhenDue();
    timers.loop(1000, this._startDramaWhenDue, this);
    this.checkWifeCountAfterFree();
  }

  clearShowWifeList(): void {
    this.showWifeList.length = 0;
  }

  /** Puts a companion into the lobby. If the lobby is full, removes the companion who has stood there longest. */
  updateWifeInLobby(id: number): void {
    if (GameDataMgr.Inst.getWifesInLobby().includes(id)) return;
    const { wifesInLobby } = record();
    if (wifesInLobby.length >= PLACES_IN_LOBBY) wifesInLobby.shift();
    wifesInLobby.push(id);
    store();
  }

  /**
   * Adds the companion that the player has picked at a level. `isFirst` is false for the second companion at the same level,
   * which costs a video.
   */
  addPickedCompanion(id: number, level: number, isFirst: boolean): void {
    const data = record();
    if (isFirst) data.openPicks.push(level);
    else data.paidPicks = data.paidPicks.filter(at => at !== level);
    GameDataMgr.Inst.addWife(id, level);
    this.checkWifeCountAfterFree();
  }

  /** Lets the player pick a second companion at a level, because they have watched a video for it. */
  grantSecondPick(level: number): void {
    record().paidPicks.push(level);
    this.closeSecondPickOffer(level);
  }

  closeSecondPickOffer(level: number): void {
    record().openPicks = record().openPicks.filter(at => at !== level);
    store(EventDef.WIFE_CHANGE);
  }

  checkDoFirstDrama(): void {
    if (GameDataMgr.Inst.getWifesInLobby().length === 1) this._startDramaClock();
  }

  private _startDramaClock(): void {
    const { wifeDramaID, wifeDramaTime } = record();
    if (!wifeDramaID && !wifeDramaTime) GameDataMgr.Inst.setWifeDramaTime(gameTime());
  }

  private _startDramaWhenDue(): void {
    const { wifeDramaID, wifeDramaTime } = record();
    if (wifeDramaID || !wifeDramaTime || gameTime() - wifeDramaTime < GameDef.ONEHOUR) return;
    GameDataMgr.Inst.setWifeDramaID(oneOf(ConfigMgr.Inst.GetWifeDramaConfigList())?.id ?? 1);
    EventMgr.Inst.SendEvent(EventDef.Game_WifeDramaShow);
  }

  checkHasWife(id: number): boolean {
    return GameDataMgr.Inst.getWifeList().some(wife => wife.id === id);
  }

  checkMatchComplete(ids: readonly number[]): boolean {
    return ids.every(id => this.checkHasWife(id));
  }

  checkGotMatchAward(id: number): boolean {
    return record().wifeMatchAward.includes(id);
  }

  checkHasGetWifeBoxByID(id: number): boolean {
    return GameDataMgr.Inst.getWife_HasGetBoxIDList().includes(id);
  }

  checkOnWork(id: number): boolean {
    return Object.values(WORK_FIELD_PREFIXES).some(work => record()[`${work}Data`].arr.includes(id));
  }

  /** Whether the player should look after this work, because no companion does it, or because its two hours are over. */
  checkWorkShowTips(kind: WorkType): boolean {
    if (!WORK_FIELD_PREFIXES[kind]) return false;
    const { startTime } = record()[`${WORK_FIELD_PREFIXES[kind]}Data`];
    return !startTime || gameTime() - startTime >= GameDef.TWOHOUR;
  }

  /** Whether the work is finished, so that the player can collect its pay. */
  isWorkDone(kind: WorkType): boolean {
    return this.checkWorkShowTips(kind) && record()[`${WORK_FIELD_PREFIXES[kind]}Data`].startTime > 0;
  }

  /** Returns by how many percent this companion raises the pay, because of a talent for this kind of work. */
  getPersonalWorkExtraIncome(kind: WorkType, id: number): number {
    const wife = ConfigMgr.Inst.GetWifeConfigById(id);
    return wife?.add === kind ? wife.pro : 0;
  }

  /** Returns by how many percent a complete set of companions raises the pay. */
  getMatchWorkExtraIncome(kind: WorkType, workers: readonly number[]): number {
    const sets = ConfigMgr.Inst.GetWifeMatchConfigList();
    return sets.find(({ add, wifes }) => add === kind && wifes.every(id => workers.includes(id)))?.pro ?? 0;
  }

  isCompleteLastFreeGetWife(): boolean {
    const level = this.freeWife_maxLevel;
    return level !== 0 && GameDataMgr.Inst.getWifeList().some(wife => wife.getLevel === level);
  }

  /**
   * After the player has got the last free companion, saves how many companions came from level-ups. This number decides how
   * many videos each further companion costs.
   */
  checkWifeCountAfterFree(): void {
    const { wifes, getWifeCountAfterFreeByVideo, wifeCountAfterFree = 0 } = record();
    const isComplete = this.isCompleteLastFreeGetWife();
    GameDataMgr.Inst.setWifeCountAfterFree(
      isComplete ? wifes.length - getWifeCountAfterFreeByVideo : wifeCountAfterFree,
    );
  }

  checkCanGetWifeByVideo(): boolean {
    return this._videoPrices() !== null && record().level >= this.freeWife_maxLevel;
  }

  /** Returns how many videos the next companion costs, or 0 if there is none left. */
  getGetWifeNeedVideoCount(): number {
    return this._videoPrices()?.video[record().getWifeCountAfterFreeByVideo] ?? 0;
  }

  private _videoPrices(): WifeobRow | null {
    const freeCount = record().wifeCountAfterFree ?? 0;
    return freeCount > 0 ? ConfigMgr.Inst.GetWifeOBConfigByWifeCount(freeCount) : null;
  }
}
