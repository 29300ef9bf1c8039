import type { Method } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import { EventMgr, type GameEvent } from '../../../control/event/EventMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';

/** For the rest of the run. */
export function listen(events: GameEvent[], method: Method, owner: unknown): void {
  for (const event of events) EventMgr.Inst.AddListener(event, method, owner);
}

/** A tap that is answered with the button's sound. */
export function onTap(button: UIObject, action: () => void): void {
  button.onClick(() => {
    QJCommonMgr.Inst.playButton();
    action();
  });
}
