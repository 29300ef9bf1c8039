import { timers } from '../../../../../engine/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { redPacketEffects } from '../../../component/RedPacketEffects.ts';

/** Distance from the middle of the lobby, so that the packets don't fly across the avatar's face. */
const START_OFFSET_FROM_MIDDLE = 220;
const CHECK_UNCOVERED_EVERY_MS = 100;
const PACKETS_ARRIVE_AFTER_MS = 1400;

/**
 * Lets red packets burst out beside the avatar and fly into one of the top bars. If a window or an ad covers the lobby, waits
 * until it has closed. `arrived` runs when the packets have reached the bar.
 */
export function flyPacketsTo(lobby: UIObject, bar: UIObject, arrived = () => {}): void {
  if (ViewMgr.Inst.showWindowNum > 0 || QJCommonMgr.Inst.adScreen.isOccupied) {
    timers.once(CHECK_UNCOVERED_EVERY_MS, flyPacketsTo, bar, lobby, bar, arrived);
    return;
  }
  if (!bar.shown) return;
  const [middle, target] = [lobby.stageCenter(), bar.stageCenter()];
  redPacketEffects.FlyRedBag(
    {
      x: middle.x + (target.x < middle.x ? -START_OFFSET_FROM_MIDDLE : START_OFFSET_FROM_MIDDLE),
      y: middle.y,
    },
    target,
  );
  timers.once(PACKETS_ARRIVE_AFTER_MS, arrived, bar);
}
