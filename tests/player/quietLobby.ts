// At every start, some windows open by themselves, except while the guide for new players runs. So most tests start with the
// guide, then mark it as done and show the lobby again.
import { GUIDE_DONE } from '../../hosts/saves.ts';
import type * as Game from './game.ts';
import type { Player } from './Player.ts';

/** Marks the guide as not done in the text of a save record. Leaves a damaged record unchanged. */
export function withGuideNotDone(record: string): string {
  return record.replace(/"guidelist":\[[^\]]*\]/, '"guidelist":[]');
}

export async function skipTheGuide(player: Player, { GameMgr, ViewMgr }: typeof Game): Promise<void> {
  if (GameMgr.Inst.isGuide) {
    GameMgr.Inst.data.guidelist = [...GUIDE_DONE];
    GameMgr.Inst.SaveData();
    ViewMgr.Inst.currentScene!.show();
  }
  player.closeWindows();
  await player.waitFor(() => !player.sees('loadingComp'));
}
