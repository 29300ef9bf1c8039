import { vi } from 'vitest';
import type { HeadlessPlayer } from '../player/play.ts';
import { openPacket } from '../player/steps.ts';

export const BOWL = 'lobbyscene.timeCoinComp';
export const COINS = 'lobbyscene.myCoinComp.t_MyCoin';
export const LEVEL_UP = 'lobbyscene.btn_LevelUp';
export const PACKET = 'lobbyscene.btn_getRedBag';
export const FREE_COINS = 'lobbyscene.GetCoinComp.btn_GetCoin';
export const BALANCE = 'lobbyscene.btn_messageComp.t_RedbagNumDesc';

/** Takes the coins of an offer, without the video that would double them, and confirms. */
export async function takeDoubleOffer(player: HeadlessPlayer, panel: string): Promise<void> {
  await player.tapWhenThere(`${panel}.btn_get`);
  await player.tapWhenThere('winGetCoin.btn_sure');
}

export async function buyLevel(player: HeadlessPlayer): Promise<void> {
  await player.tap(LEVEL_UP);
  await takeDoubleOffer(player, 'winGetCoinDouble');
  // Some levels open a window about a new feature.
  await closeWindows(player);
}

/**
 * Closes all windows, also those that open meanwhile, until the lobby accepts taps. Stops earlier if one of the `wanted`
 * buttons can be tapped.
 */
export async function closeWindows(player: HeadlessPlayer, wanted: string[] = []): Promise<void> {
  const ways = [
    'btn_close',
    'btnClose',
    'btn_back',
    'btn_five_close',
    'btn_sure',
    'btn_GetCash',
    'btn_get',
    'btn_singleGet',
    'btn_noNeed',
  ];
  const wayOut = () => {
    const panel = player.windows.at(-1);
    const paths = panel
      ? [...ways.map(way => `${panel}.${way}`), ...(player.sees(`${panel}.n58`) ? [panel] : [])]
      : [];
    return paths.find(path => player.canTap(path));
  };
  const isFree = () => !player.windows.length && !player.game.GameMgr.Inst.data.owed.length;
  for (let taps = 0; taps < 50; taps++) {
    await player.waitFor(() => wayOut() || (isFree() && !player.sees('lobbyscene.touchmaskByUpCar')));
    const path = wayOut();
    if (!path || wanted.some(button => player.canTap(button))) return;
    await player.tap(path, 500);
  }
  throw new Error(`These windows don't close: ${player.windows}`);
}

export async function openLevelPacket(player: HeadlessPlayer): Promise<void> {
  await player.tap(PACKET);
  await openPacket(player);
}

export async function tapFreeCoins(player: HeadlessPlayer, times: number): Promise<void> {
  for (let tap = 0; tap < times; tap++) await player.tap(FREE_COINS, 0);
}

/**
 * From now on, no window or scene opens. Returns a function that lists those requested since its last call, each as [class
 * name, parameter].
 */
export function interceptScreens({ game }: HeadlessPlayer): () => [string, unknown][] {
  const asked: [string, unknown][] = [];
  const note = (type: object, record?: unknown) => void asked.push([(type as { name: string }).name, record]);
  vi.spyOn(game.ViewMgr.Inst, 'showWindow').mockImplementation(note);
  vi.spyOn(game.ViewMgr.Inst, 'showScene').mockImplementation(note);
  return () => asked.splice(0);
}

/** Goes to another scene and back to the lobby. `from` tells the lobby which scene the player has left. */
export async function returnToLobby(player: HeadlessPlayer, from?: number): Promise<void> {
  await player.open('GarageScene');
  await player.open('LobbyScene', { from });
}
