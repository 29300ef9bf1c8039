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
   * Set this if the save record already lists the reward elsewhere, such as the red packet of a level. The function removes the
   * reward from there.
   */
  claim?(): void;
}

/** Call this when the lobby has loaded. From then on, the owed rewards are announced. */
export function startHandingOutOwed(): void {
  ViewMgr.Inst.bookReward = bookReward;
  timers.frameLoop(1, showNextOwed, record);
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
 * Stores the reward as owed. Skips rewards with a `claim` function, because the save record already lists them elsewhere.
 * Returns whether the reward's window can open now. If it can't, `showNextOwed` opens the windows of owed rewards later.
 */
function bookReward(window: RewardWindow, reward: Reward): boolean {
  const { owed } = record();
  if (!reward.claim && !owed.some(entry => entry.reward === reward)) {
    // If the reward contains functions, they are lost when the app restarts.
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
  // If the player can still be interrupted, no window has opened for this reward. Then drop the reward.
  if (ViewMgr.Inst.canInterruptPlayer) removeOwed(next.reward);
}
