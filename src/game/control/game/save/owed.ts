// Rewards that the player has earned, but that aren't credited yet. They are stored in the save record, so that the game can
// announce them after a restart. They are announced one after the other, oldest first.
import { timers } from '../../../../engine/index.ts';
import type { RewardWindow } from '../../../model/datavo/entries.ts';
import { screens, type WindowClass } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { record, store } from './access.ts';

/** The base type for the parameters of windows that announce a reward. */
export interface Reward {
  /**
   * Only for rewards that the save record holds outside its list `owed`, such as the red packet of a level. Removes the reward
   * from there.
   */
  claim?(): void;
}

/** Call this when the lobby has loaded. From then on, the owed rewards are announced. */
export function announceOwedRewards(): void {
  ViewMgr.Inst.bookReward = bookReward;
  timers.frameLoop(1, showNextOwed, null);
}

/**
 * Call this right before or after crediting the reward, without an `await` in between. Otherwise the reward could be lost or
 * credited twice if the app closes.
 */
export function removeOwed(reward: object | undefined): void {
  const { owed } = record();
  const index = owed.findIndex(entry => entry.reward === reward);
  if (index < 0) return;
  owed.splice(index, 1);
  store();
}

/**
 * Stores the reward as owed, unless the save record already holds it elsewhere (see `claim`). Returns whether the reward's
 * window can open now.
 */
function bookReward(window: RewardWindow, reward: Reward): boolean {
  const { owed } = record();
  if (!reward.claim && !owed.some(entry => entry.reward === reward)) {
    // Functions can't be stored. So after a restart of the app, the reward's window opens without its callbacks.
    owed.push({ window, reward });
    store();
  }
  return ViewMgr.Inst.canInterruptPlayer;
}

function showNextOwed(): void {
  const next = record().owed[0];
  if (!next || !ViewMgr.Inst.canInterruptPlayer) return;
  const window = screens[next.window] as WindowClass<Reward> | undefined;
  if (window) ViewMgr.Inst.showWindow(window, next.reward);
  // If the player can still be interrupted, no window has opened. Drop the reward, so that it doesn't block the next ones.
  if (ViewMgr.Inst.canInterruptPlayer) removeOwed(next.reward);
}
