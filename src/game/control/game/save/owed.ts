// Rewards between the moment in which they are earned and the one in which they are credited. The save record holds
// them meanwhile, so an app that ends among them hands them out at its next start. Their order is also the line in which
// their windows wait: none takes another's place on the screen.
import { timers } from '../../../../engine/index.ts';
import type { RewardWindow } from '../../../model/datavo/entries.ts';
import { screens, type WindowClass } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { record, store } from './access.ts';

/** What a window that announces a reward is shown with. The functions in it live as long as the run. */
export interface Reward {
  /** Gives up what the reward is paid from. While the record still holds that, it owes no reward beside it. */
  claim?(): void;
}

/** From the first lobby on. */
export function startHandingOutOwed(): void {
  ViewMgr.Inst.bookReward = bookReward;
  timers.frameLoop(1, showNextOwed, record);
}

/** Beside the line that credits the reward. */
export function removeOwed(reward: object | undefined): void {
  const { owed } = record();
  const index = owed.findIndex(entry => entry.reward === reward);
  if (index < 0) return;
  owed.splice(index, 1);
  store();
}

/** Whether the window may open now. If not, its reward's turn comes; one with a `claim` stays where it is. */
function bookReward(window: RewardWindow, reward: Reward): boolean {
  const { owed } = record();
  if (!reward.claim && !owed.some(entry => entry.reward === reward)) {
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
  // The window has refused it, or it is one of a newer version of the game.
  if (ViewMgr.Inst.canInterruptPlayer) removeOwed(next.reward);
}
