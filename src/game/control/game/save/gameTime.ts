import { platform, qj_common } from '../../../../com/index.ts';
import { clock } from '../../../../engine/index.ts';

/** By the server's clock, but for a debug build. */
export function gameTime(): number {
  return platform.testDebug ? clock.now : qj_common.servertime.now;
}
