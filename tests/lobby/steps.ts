import type { HeadlessPlayer } from '../player/play.ts';

export const BOWL = 'lobbyscene.timeCoinComp';
export const COINS = 'lobbyscene.myCoinComp.t_MyCoin';
export const LEVEL_UP = 'lobbyscene.btn_LevelUp';
export const PACKET = 'lobbyscene.btn_getRedBag';
export const BALANCE = 'lobbyscene.btn_messageComp.t_RedbagNumDesc';

async function tapWhenThere(player: HeadlessPlayer, path: string): Promise<void> {
  await player.waitFor(() => player.canTap(path));
  await player.tap(path);
}

/** Takes the coins as they are, and confirms them. */
export async function takeDoubleOffer(player: HeadlessPlayer, panel: string): Promise<void> {
  await tapWhenThere(player, `${panel}.btn_get`);
  await tapWhenThere(player, 'winGetCoin.btn_sure');
}

export async function buyLevel(player: HeadlessPlayer): Promise<void> {
  await player.tap(LEVEL_UP);
  await takeDoubleOffer(player, 'winGetCoinDouble');
}

export async function openPacket(player: HeadlessPlayer): Promise<void> {
  await player.tap(PACKET);
  await player.tap('winGetRedBag');
  await tapWhenThere(player, 'winHasGetRedBag.btn_sure');
}
