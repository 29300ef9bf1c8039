// Steps that the tests of several features share.

import { vi } from 'vitest';
import { Car } from '../../resources/tables/sources/levels.ts';
import type { HeadlessPlayer } from './play.ts';
import { DAY } from './time.ts';

/** What a level costs and pays. Tests read this instead of fixed numbers, which would fail when the table is tuned. */
export const levelRow = (level: number) => Car.rows[level - 1];

/**
 * Stops videos and red packets from bringing collectible items by chance. The windows about these items would get in a test's
 * way.
 */
export function withoutBlessings(player: HeadlessPlayer): HeadlessPlayer {
  vi.spyOn(player.game.ActiveMgr.Inst, 'getFiveBlessCarPart').mockImplementation(() => {});
  return player;
}

/** Opens the closed red packet on the screen, and takes its money. */
export async function openPacket(player: HeadlessPlayer): Promise<void> {
  await player.tap('winGetRedBag');
  await player.tapWhenThere('winHasGetRedBag.btn_sure');
}

/** Moves the clock ahead by a day, as if the phone had slept with the game open. The game notices this within five seconds. */
export async function sleepOverNight(player: HeadlessPlayer): Promise<void> {
  player.run.host.jumpWallTime(DAY);
  await player.advance(6000);
}

/** Lets the phone sleep until this time. No timer of the game runs meanwhile. */
export function wakeAt(player: HeadlessPlayer, time: number): void {
  const { host, world } = player.run;
  host.setForeground(false);
  host.jumpWallTime(time - world.now());
  host.setForeground(true);
}
