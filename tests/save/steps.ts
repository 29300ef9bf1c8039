import { strFromU8, strToU8, unzipSync, zipSync } from 'fflate';
import { vi } from 'vitest';
import settings from '#settings';
import type { HeadlessPlayer } from '../player/play.ts';
import type { Device, World } from '../player/World.ts';

export const UPLOAD = 'saveBigData.action';
/** Reports the player's level and balance to the backend. */
export const SYNC_REQUEST = 'zubSyncData.action';

const SLOT = `${settings.game.gameId}/${settings.game.gamePath}`;

export const versionKey = (device: Device) => `qjSdVer_${settings.game.gameId}${device.phone.user.openid}`;

export async function gainLevels(player: HeadlessPlayer, levels: number): Promise<void> {
  for (let level = 0; level < levels; level++) player.game.GameMgr.Inst.LevelUp();
  await player.advance(1000);
}

/** Stops the game's clock at the given time. */
export function setGameTime({ game }: HeadlessPlayer, time: number | string): void {
  vi.spyOn(game.qj_common.servertime, 'now', 'get').mockReturnValue(new Date(time).getTime());
}

export function serverCopy(world: World, device: Device) {
  const copy = world.services.control.player(device.phone.user.openid)?.saves[SLOT];
  if (!copy) return undefined;
  const text = strFromU8(unzipSync(Buffer.from(copy.data, 'base64'))['data.txt']);
  return { version: Number(copy.version), record: JSON.parse(text) };
}

export function putServerCopy(world: World, device: Device, version: number, record: object): void {
  const data = Buffer.from(zipSync({ 'data.txt': strToU8(JSON.stringify(record)) })).toString('base64');
  world.services.control.setPlayer(device.phone.user.openid, { saves: { [SLOT]: { version, data } } });
}
