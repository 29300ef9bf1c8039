import { EventMgr, type GameEvent, type Listener } from './EventMgr.ts';

/** For the rest of the run. */
export function addListeners<Event extends GameEvent>(
  events: readonly Event[],
  method: Listener<Event>,
  owner: unknown,
): void {
  for (const event of events) EventMgr.Inst.AddListener(event, method, owner);
}
