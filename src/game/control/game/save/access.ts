// What nearly every rule needs.
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import { type EventArguments, EventMgr, type GameEvent } from '../../event/EventMgr.ts';
import { RecordOwner } from '../state/RecordOwner.ts';

export { gameTime } from './gameTime.ts';

export function record(): GameDataVO {
  return RecordOwner.Inst.data;
}

/** For an offer that may stay open over midnight: it uses up nothing of the day that follows its own. */
export function forToday(mark: () => void): () => void {
  const day = record().loginTime;
  return () => {
    if (record().loginTime === day) mark();
  };
}

/** Stores the record on the device and on the server, for a change that the player must not lose with the phone. */
export function upload(): void {
  RecordOwner.Inst.SaveData(true);
}

/** Stores the record on the device, then announces the change when there is an event for it. */
export function store<Event extends GameEvent>(event?: Event, ...data: EventArguments<Event>): void {
  RecordOwner.Inst.SaveData();
  if (event) EventMgr.Inst.SendEvent(event, ...data);
}
