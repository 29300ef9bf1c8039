import { EventMgr, type GameEvent, type Listener } from './EventMgr.ts';

/**
 * Adds one listener to several events. The listener is never removed, so `owner` must be an object that exists until the game
 * ends.
 */
export function addPermanentListener<Event extends GameEvent>(
  events: readonly Event[],
  method: Listener<Event>,
  owner: unknown,
): void {
  for (const event of events) EventMgr.Inst.AddListener(event, method, owner);
}
