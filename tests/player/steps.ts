// What the plays of several features do alike.

import { vi } from 'vitest';
import { Car } from '../../resources/tables/sources/levels.ts';
import type { HeadlessPlayer } from './play.ts';
import { DAY } from './time.ts';

/** What a level costs and pays, so that a play holds when the table is tuned. */
export const levelRow = (level: number) => Car.rows[level - 1];

/** Videos and packets bring blessings by chance, whose window would stand in the way. */
export function withoutBlessings(player: HeadlessPlayer): HeadlessPlayer {
  vi.spyOn(player.game.ActiveMgr.Inst, 'getFiveBlessCarPart').mockImplementation(() => {});
  return player;
}

/** Opens the closed red packet that shows, and takes its money. */
export async function openPacket(player: HeadlessPlayer): Promise<void> {
  await player.tap('winGetRedBag');
  await player.tapWhenThere('winHasGetRedBag.btn_sure');
}

/** The same run, a day later. The game looks at its clock every five seconds. */
export async function sleepOverNight(player: HeadlessPlayer): Promise<void> {
  player.run.host.jumpWallTime(DAY);
  await player.advance(6000);
}

/** The phone sleeps until that time: no timer of the game runs meanwhile. */
export function wakeAt(player: HeadlessPlayer, time: number): void {
  const { host, world } = player.run;
  host.setForeground(false);
  host.jumpWallTime(time - world.now());
  host.setForeground(true);
}
