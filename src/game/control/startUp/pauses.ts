import { qj_common, qj_common_def_event } from '../../../com/index.ts';
import { clock, device, stage } from '../../../engine/index.ts';
import { QJCommonMgr } from '../game/QJCommonMgr.ts';
import { LONGEST_AD_MS } from '../game/shared/AdScreen.ts';

/**
 * A shell may let its page run on, which then hears only from it that the player has left. Ads pause the shell as well, dozens
 * of times a day: he has left during one when he stays away for longer than it can last.
 */
export function detectPauses(): void {
  let pauseTimer = 0;
  qj_common.event.on(qj_common_def_event.EVT_PLATFORM_ONHIDE, null, () => {
    clock.clearTimeout(pauseTimer);
    const ms = QJCommonMgr.Inst.adScreen.isOccupied ? LONGEST_AD_MS : 0;
    pauseTimer = clock.setTimeout(() => device.setForeground(false), ms);
  });
  const comeBack = () => {
    clock.clearTimeout(pauseTimer);
    device.setForeground(true);
  };
  qj_common.event.on(qj_common_def_event.EVT_PLATFORM_ONSHOW, null, comeBack);
  // Some shells never say that he is back.
  stage.on('press', comeBack);
}
