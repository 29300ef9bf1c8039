import type { UIObject } from '../../../../../ui/index.ts';
import { redPacketEffects } from '../../../component/RedPacketEffects.ts';

/** From the middle of the lobby, so that the flight passes beside the avatar's face. */
const ASIDE = 220;

/** Red packets burst out beside the avatar, on the side nearer to a top bar, and fly into it. */
export function gatherPackets(lobby: UIObject, bar: UIObject): void {
  const [middle, target] = [lobby.stageCenter(), bar.stageCenter()];
  redPacketEffects.FlyRedBag({ x: middle.x + (target.x < middle.x ? -ASIDE : ASIDE), y: middle.y }, target);
}
