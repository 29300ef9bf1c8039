import type { UIObject } from '../../../../../ui/index.ts';
import { redPacketEffects } from '../../../component/RedPacketEffects.ts';

/** Distance from the middle of the lobby, so that the packets don't fly across the avatar's face. */
const START_OFFSET_FROM_MIDDLE = 220;

/** Lets red packets burst out beside the avatar and fly into one of the top bars. */
export function flyPacketsTo(lobby: UIObject, bar: UIObject): void {
  const [middle, target] = [lobby.stageCenter(), bar.stageCenter()];
  redPacketEffects.FlyRedBag(
    {
      x: middle.x + (target.x < middle.x ? -START_OFFSET_FROM_MIDDLE : START_OFFSET_FROM_MIDDLE),
      y: middle.y,
    },
    target,
  );
}
