import { platform, qj_common } from '../../../../com/index.ts';
import { clock } from '../../../../engine/index.ts';

/** Returns the server's time. Debug builds use the clock of the device. */
export function gameTime(): number {
  return platform.testDebug ? clock.now : qj_common.servertime.now;
}
