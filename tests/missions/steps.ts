import type { HeadlessPlayer } from '../player/play.ts';
import { DAY } from '../save/steps.ts';

/** The same run, a day later. The game looks at its clock every five seconds. */
export async function sleepOverNight(player: HeadlessPlayer): Promise<void> {
  player.run.host.jumpWallTime(DAY);
  await player.advance(6000);
}
