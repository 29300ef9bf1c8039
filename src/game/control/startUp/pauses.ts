import { qj_common, qj_common_def_event } from '../../../com/index.ts';
import { clock, device, sound, stage } from '../../../engine/index.ts';
import { QJCommonMgr } from '../game/QJCommonMgr.ts';
import { LONGEST_AD_MS } from '../game/videos/AdScreen.ts';

const LEFT_APP = 'left app';
/** How long a touch can still reach the game after an ad has opened or the player has left. */
const LAST_TOUCH_MS = 900;

/**
 * Finds out when the player leaves the app and returns. Some host apps report that the player has left when only an ad has
 * opened. So during an ad, the player counts as away only after `LONGEST_AD_MS`, but the game is silent at once.
 */
export function trackForeground(): void {
  let pauseTimer = 0;
  qj_common.event.on(qj_common_def_event.EVT_PLATFORM_ONHIDE, null, () => {
    const { adScreen } = QJCommonMgr.Inst;
    adScreen.hasPlayerLeft = true;
    sound.mute(LEFT_APP);
    clock.clearTimeout(pauseTimer);
    const ms = adScreen.isOccupied ? LONGEST_AD_MS : 0;
    pauseTimer = clock.setTimeout(() => device.setForeground(false), ms);
  });
  const comeBack = () => {
    QJCommonMgr.Inst.adScreen.hasPlayerLeft = false;
    sound.unmute(LEFT_APP);
    clock.clearTimeout(pauseTimer);
    device.setForeground(true);
  };
  qj_common.event.on(qj_common_def_event.EVT_PLATFORM_ONSHOW, null, comeBack);
  // The event above can be missing, and so can the report that an ad was closed. A touch proves that the player is back, except
  // right after an ad has opened or the player has left. Both mute the game.
  stage.on('press', () => {
    if (clock.now - sound.mutedAt < LAST_TOUCH_MS) return;
    sound.unmuteAll();
    comeBack();
  });
}
