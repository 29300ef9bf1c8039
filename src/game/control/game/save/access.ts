// Functions for reading and storing the save record. Almost all game rules use them.
import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import { type EventArguments, EventMgr, type GameEvent } from '../../event/EventMgr.ts';
import { RecordOwner } from '../state/RecordOwner.ts';

export { gameTime } from './gameTime.ts';

export function record(): GameDataVO {
  return RecordOwner.Inst.data;
}

/**
 * Returns a function that runs `mark`, but only on the same day. Otherwise an offer that stays open over midnight would use up
 * the new day's offer.
 */
export function onlyOnSameDay(mark: () => void): () => void {
  const day = record().loginTime;
  return () => {
    if (record().loginTime === day) mark();
  };
}

/** Stores the record on the device and on the server. Use this for changes that must survive the loss of the phone. */
export function upload(): void {
  RecordOwner.Inst.SaveData(true);
}

/**
 * Stores the record on the device, and sends `event` if there is one. `SaveData` delays the writing for a moment, so that
 * changes by the event's listeners are stored, too.
 */
export function store<Event extends GameEvent>(event?: Event, ...data: EventArguments<Event>): void {
  RecordOwner.Inst.SaveData();
  if (event) EventMgr.Inst.SendEvent(event, ...data);
}
