import type { Method } from '../../../engine/index.ts';
import { EventMgr, type GameEvent } from './EventMgr.ts';

/** For the rest of the run. */
export function listen(events: readonly GameEvent[], method: Method, owner: unknown): void {
  for (const event of events) EventMgr.Inst.AddListener(event, method, owner);
}
