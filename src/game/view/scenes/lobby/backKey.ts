import { platform, qj_complain, trace } from '../../../../com/index.ts';
import { native, timers } from '../../../../engine/index.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import WinExitGame from '../../windows/pastimes/WinExitGame.ts';

const PRESSES_TO_LEAVE = 2;
const FORGOTTEN_AFTER_MS = 5000;

/** Two presses of the shell's back key ask whether to leave; a build for review leaves at once. */
export function answerBackKey(lobby: { readonly isShowing: boolean }): void {
  let left = PRESSES_TO_LEAVE;
  const forget = () => {
    left = PRESSES_TO_LEAVE;
  };
  native.on('back', () => {
    trace(`press back ${left}`);
    timers.once(FORGOTTEN_AFTER_MS, forget, lobby);
    if (--left > 0) return;
    if (platform.noMoney) native.exit();
    else if (lobby.isShowing) {
      qj_complain.close();
      ViewMgr.Inst.showWindow(WinExitGame);
    }
  });
}
