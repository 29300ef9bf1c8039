import type { UIObject } from '../../../../../ui/index.ts';
import { redPacketEffects } from '../../../component/RedPacketEffects.ts';

/** From the middle of the lobby, so that the flight passes beside the avatar's face. */
const DISTANCE_FROM_MIDDLE = 220;

/** Red packets burst out beside the avatar, on the side nearer to a top bar, and fly into it. */
export function flyPacketsTo(lobby: UIObject, bar: UIObject): void {
  const [middle, target] = [lobby.stageCenter(), bar.stageCenter()];
  redPacketEffects.FlyRedBag(
    { x: middle.x + (target.x < middle.x ? -DISTANCE_FROM_MIDDLE : DISTANCE_FROM_MIDDLE), y: middle.y },
    target,
  );
}
