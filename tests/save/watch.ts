// Ways to watch and to prepare what lies behind the screen: the bus, analytics and the server's copy.
import { strFromU8, strToU8, unzipSync, zipSync } from 'fflate';
import { vi } from 'vitest';
import settings from '#settings';
import type { HeadlessPlayer } from '../player/play.ts';
import type { Device, World } from '../player/World.ts';

export const SAVE_KEY = 'GAMEDATA_KWB';
export const UPLOAD = 'saveBigData.action';
export const HOUR = 3_600_000;
export const DAY = 24 * HOUR;

const SLOT = `${settings.game.gameId}/${settings.game.gamePath}`;

export const versionKey = (device: Device) => `qjSdVer_${settings.game.gameId}${device.phone.user.openid}`;

/** A list that from now on collects the events sent, each with its data. */
export function watchEvents({ game }: HeadlessPlayer): string[] {
  const bus = game.EventMgr.Inst;
  const send = bus.SendEvent.bind(bus);
  const names = new Map<string, string>(Object.entries(game.EventDef).map(([name, value]) => [value, name]));
  const heard: string[] = [];
  vi.spyOn(bus, 'SendEvent').mockImplementation((event, data) => {
    heard.push(typeof data === 'number' ? `${names.get(event)} ${data}` : `${names.get(event)}`);
    send(event, data);
  });
  return heard;
}

/** The same for analytics: an id with its values. */
export function watchReports({ game }: HeadlessPlayer): string[] {
  const reports: string[] = [];
  vi.spyOn(game.qj_common.tovik, 'reportEvent').mockImplementation((...values) => {
    reports.push(values.join(' '));
  });
  return reports;
}

/** Stops the game clock at a moment. */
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
