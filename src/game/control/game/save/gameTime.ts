import { platform, qj_common } from '../../../../com/index.ts';
import { clock } from '../../../../engine/index.ts';

/** Returns the server's time in epoch milliseconds. Debug builds use the milliseconds since the game's start instead. */
export function gameTime(): number {
  return platform.testDebug ? clock.now : qj_common.servertime.now;
}
