import { platform, qj_complain, trace } from '../../../../com/index.ts';
import { native, timers } from '../../../../engine/index.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import WinExitGame from '../../windows/pastimes/WinExitGame.ts';

const PRESSES_TO_LEAVE = 2;
const RESET_PRESSES_AFTER_MS = 5000;

/**
 * After two presses of the phone's back key, asks whether to leave the game. In versions for app-store reviews (`noMoney`),
 * closes the game without asking.
 */
export function bindBackKey(lobby: { readonly isShowing: boolean }): void {
  let pressesLeft = PRESSES_TO_LEAVE;
  const resetPresses = () => {
    pressesLeft = PRESSES_TO_LEAVE;
  };
  native.on('back', () => {
    trace(`press back ${pressesLeft}`);
    timers.once(RESET_PRESSES_AFTER_MS, resetPresses, lobby);
    if (--pressesLeft > 0) return;
    if (platform.noMoney) native.exit();
    else if (lobby.isShowing) {
      qj_complain.close();
      ViewMgr.Inst.showWindow(WinExitGame);
    }
  });
}
