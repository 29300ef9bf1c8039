import { EventDef } from '../../../def/EventDef.ts';
import { WorkType } from '../../../def/WorkType.ts';
import type { WorkSlot } from '../../../model/datavo/entries.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { record, store } from '../save/access.ts';
import { WifeMgr } from '../WifeMgr.ts';

export const PLACES_IN_LOBBY = 3;
/** The save record has several fields for each kind of work. Their names begin with these words. */
export const WORK_FIELD_PREFIXES = {
  [WorkType.patroling]: 'patroling',
  [WorkType.felling]: 'felling',
  [WorkType.fishing]: 'fishing',
} as const;

/** Changes the save record's fields for the companions, their places in the lobby, and their work. */
export class CompanionFields {
  addWife(id: number, level: number): void {
    record().wifes.push({ getLevel: level, id });
    WifeMgr.Inst.updateWifeInLobby(id);
    WifeMgr.Inst.checkDoFirstDrama();
    GameDataMgr.Inst.setLatestWifeID(id);
    WifeMgr.Inst.showWifeList.push(id);
    EventMgr.Inst.SendEvent(EventDef.WIFE_CHANGE);
  }

  /** Returns the companions in the lobby. If there are none, first puts the player's first companions there. */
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

  /** Marks the reward for a complete set of companions as taken. */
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

  /** Saves which companions do this work, and since when. */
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
