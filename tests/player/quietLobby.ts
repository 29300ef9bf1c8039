// Windows open by themselves at every start but one in which the guide runs. So a quiet run starts with the guide,
// and then comes back to the lobby as a player who has been through it.
import { GUIDE_DONE } from '../../hosts/saves.ts';
import type * as Game from './game.ts';
import type { Player } from './Player.ts';

/** The text of a save record, with its guide still to come. A damaged one stays as it is. */
export function withGuideNotDone(record: string): string {
  return record.replace(/"guidelist":\[[^\]]*\]/, '"guidelist":[]');
}

/** From the first sight of the lobby to one in which nothing is in the player's way. */
export async function skipTheGuide(player: Player, { GameMgr, ViewMgr }: typeof Game): Promise<void> {
  if (GameMgr.Inst.isGuide) {
    GameMgr.Inst.data.guidelist = [...GUIDE_DONE];
    GameMgr.Inst.SaveData();
    ViewMgr.Inst.currentScene!.show();
  }
  player.closeWindows();
  await player.waitFor(() => !player.sees('loadingComp'));
}
