// What nearly every rule needs.
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import { EventMgr, type GameEvent } from '../../event/EventMgr.ts';
import { GameMgr } from '../GameMgr.ts';
import { QJCommonMgr } from '../QJCommonMgr.ts';

export function record(): GameDataVO {
  return GameMgr.Inst.data;
}

export function gameTime(): number {
  return QJCommonMgr.Inst.nowTime;
}

/** For an offer that may stay open over midnight: it uses up nothing of the day that follows its own. */
export function forToday(mark: () => void): () => void {
  const day = record().loginTime;
  return () => {
    if (record().loginTime === day) mark();
  };
}

/** Stores the record on the device, then announces the change when there is an event for it. */
export function store(event?: GameEvent, data?: unknown): void {
  GameMgr.Inst.SaveData();
  if (event) EventMgr.Inst.SendEvent(event, data);
}
