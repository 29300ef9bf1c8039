import { EventDef } from '../../../def/EventDef.ts';
import { WorkType } from '../../../def/WorkType.ts';
import type { WorkSlot } from '../../../model/datavo/entries.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { record, store } from '../save/access.ts';
import { WifeMgr } from '../WifeMgr.ts';

export const PLACES_IN_LOBBY = 3;
/** What the names of each work's fields begin with. */
export const WORK_FIELD_PREFIXES = {
  [WorkType.patroling]: 'patroling',
  [WorkType.felling]: 'felling',
  [WorkType.fishing]: 'fishing',
} as const;

/** The companions owned, those in the lobby, and their work. */
export class CompanionFields {
  addWife(id: number, level: number): void {
    record().wifes.push({ getLevel: level, id });
    WifeMgr.Inst.updateWifeInLobby(id);
    WifeMgr.Inst.checkDoFirstDrama();
    GameDataMgr.Inst.setLatestWifeID(id);
    WifeMgr.Inst.showWifeList.push(id);
    EventMgr.Inst.SendEvent(EventDef.WIFE_CHANGE);
  }

  /** An empty lobby fills with the first companions owned. */
  getWifesInLobby(): readonly number[] {
    const { wifesInLobby, wifes } = record();
    if (wifesInLobby.length === 0) wifesInLobby.push(...wifes.slice(0, PLACES_IN_LOBBY).map(wife => wife.id));
    return wifesInLobby;
  }

  replaceWifesInLobby(index: number, id: number): void {
    const { wifesInLobby } = record();
    if (!(index in wifesInLobby)) return;
    wifesInLobby[index] = id;
    store();
  }

  /** Marks the reward of a set of companions as taken. */
  setWifeMatchAward(id: number): void {
    const { wifeMatchAward } = record();
    if (wifeMatchAward.includes(id)) return;
    wifeMatchAward.push(id);
    store(EventDef.Game_wifeMacthRewardChange);
  }

  addWife_HasGetBoxIDList(id: number): void {
    record().wife_HasGetBoxIDList.push(id);
    store(EventDef.Game_wifeGetBoxListChange);
  }

  /** Copies the given slot, which may be the record's own. */
  setWorkData({ arr, startTime }: WorkSlot, type: WorkType): void {
    if (!WORK_FIELD_PREFIXES[type]) return;
    const slot = record()[`${WORK_FIELD_PREFIXES[type]}Data`];
    slot.arr.splice(0, slot.arr.length, ...arr);
    slot.startTime = startTime;
    store();
  }

  setWorkExtraChanceFlag(type: WorkType): void {
    if (WORK_FIELD_PREFIXES[type]) record()[`${WORK_FIELD_PREFIXES[type]}ExtraChanceFlag`] = true;
    store();
  }
}
