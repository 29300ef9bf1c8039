// The phone and the save service have different save records. The tests check with which one the game continues, and that later
// progress is still uploaded.
import { expect, test } from 'vitest';
import { type HeadlessPlayer, play, SAVE_KEY } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { newDevice, World } from '../player/World.ts';
import { gainLevels, putServerCopy, serverCopy, UPLOAD, versionKey } from './steps.ts';

const VERSION_REQUEST = 'getBigDataVersion.action';

/** Uploads the record several times, by default as often as in a few days of play. */
async function uploadRepeatedly(player: HeadlessPlayer, times = 60) {
  for (let time = 0; time < times; time++) {
    player.game.GameMgr.Inst.SaveData(true);
    await player.advance(20);
  }
}

async function leaveFor(ms: number, { host, engine }: HeadlessPlayer['run'], meanwhile = () => {}) {
  host.setForeground(false);
  await host.advance(500);
  meanwhile();
  host.jumpWallTime(ms);
  engine.clock.pass(ms);
  host.setForeground(true);
  await host.advance(1000);
}

test.each([
  ['the second-last copy', 1, { Coin: 50_000 }, {}],
  ['a copy from some days ago', 60, { Coin: 50_000 }, {}],
  ['one with more levels', 1, { Coin: 0 }, { level: 12 }],
  ['one with more money', 1, { Coin: 0, RedBag: 15 }, {}],
  ['one with more coins', 1, { Coin: 900_000 }, {}],
])(
  'if a support worker replaces the save on the server, the next start loads the new save and reports its level and balance (%s)',
  async (_, uploads, currency, fields) => {
    const player = await play({ save: { level: 9, currency: { Coin: 50_000, RedBag: 5 } } });
    const { world, device } = player.run;
    await gainLevels(player, 1);
    const { record } = serverCopy(world, device)!;
    player.game.GameDataMgr.Inst.ReduceCoin(50_000);
    await gainLevels(player, 1);
    await uploadRepeatedly(player, uploads);
    await player.advance(500);
    const { version } = serverCopy(world, device)!;
    // Remove the pending report of the level-up, because most saves on the server have none.
    const wanted = { ...record, ...fields, currency: { ...record.currency, ...currency }, openDraws: [] };
    await leaveFor(MINUTE, player.run, () => putServerCopy(world, device, version + 1, wanted));
    // The game still runs with the old record. The coins that it earns now must not overwrite the new save on the server.
    player.game.GameDataMgr.Inst.AddCoin(10);
    player.run.host.setForeground(false);
    await player.restart();
    expect(player.stored).toMatchObject({ level: 10, ...fields, currency });
    await player.advance(500);
    const { level, balance } = player.services.player(player.openid).profile;
    expect([level, balance]).toEqual([player.stored.level, player.stored.currency.RedBag]);
  },
);

test('new levels are uploaded even if the save service does not tell which version of the save record it has', async () => {
  const player = await play({ save: { level: 5 } });
  const { world, device, host } = player.run;
  await gainLevels(player, 1);
  player.services.answer(VERSION_REQUEST, { status: 502 });
  for (let visit = 0; visit < 3; visit++) {
    await leaveFor(3 * MINUTE, player.run);
    player.game.GameMgr.Inst.LevelUp();
    await host.advance(5000);
  }
  expect(serverCopy(world, device)?.record.level).toBe(9);
});

test('levels gained while the save service is down are uploaded as soon as it works', async () => {
  const player = await play({ save: { level: 5 } });
  await gainLevels(player, 1);
  player.services.answer('save', { status: 502 });
  await player.restart({ toLobby: false });
  await player.waitFor('lobbyscene', MINUTE);
  await gainLevels(player, 3);
  player.services.lift();
  await player.advance(MINUTE);
  expect(serverCopy(player.run.world, player.run.device)?.record.level).toBe(9);
});

test('spent coins stay spent when the game restarts, even if the server’s save record still contains them', async () => {
  const [world, device] = [new World(), newDevice()];
  const recordWith = (Coin: number) => ({ level: 11, currency: { Coin, RedBag: 5 } });
  device.storage.set(SAVE_KEY, JSON.stringify(recordWith(20_000)));
  device.storage.set(versionKey(device), '4');
  device.storage.set(`${versionKey(device)}_owed`, '3');
  putServerCopy(world, device, 4, recordWith(50_000));
  const player = await play({ world, device });
  expect(player.stored.currency.Coin).toBe(20_000);
  await player.restart();
  expect(player.stored.currency.Coin).toBe(20_000);
});

test('spent coins stay spent after a restart, no matter how many uploads have failed', async () => {
  const player = await play({ save: { level: 9, currency: { Coin: 50_000 } } });
  await gainLevels(player, 1);
  player.services.answer(UPLOAD, { status: 502 });
  player.game.GameDataMgr.Inst.ReduceCoin(30_000);
  await uploadRepeatedly(player);
  player.services.lift();
  await player.restart();
  expect(player.stored.currency.Coin).toBe(20_000);
});

test('a higher level from another phone is not overwritten, even if the save service fails before the level is loaded', async () => {
  const player = await play({ save: { level: 5 } });
  const { world, device, host } = player.run;
  await gainLevels(player, 1);
  const { version, record } = serverCopy(world, device)!;
  // This phone fails to upload its record as version + 1. Another phone then uploads its own record with this number.
  player.services.answer(UPLOAD, { status: 502 });
  await gainLevels(player, 1);
  const further = { ...record, level: 12, lastUploads: { ...record.lastUploads, other: record.saveTime } };
  await leaveFor(MINUTE, player.run, () => putServerCopy(world, device, version + 1, further));
  player.services.answer('getBigData.action', { status: 502 });
  await leaveFor(MINUTE, player.run);
  await host.advance(MINUTE);
  player.services.lift();
  await gainLevels(player, 1);
  expect(serverCopy(world, device)?.record.level).toBe(12);
});

class FillableStorage extends Map<string, string> {
  isFull = false;

  override set(key: string, text: string): this {
    if (this.isFull) throw new Error('full');
    return super.set(key, text);
  }
}

test.each([false, true])(
  'a level gained during an earlier upload is uploaded afterwards, whether or not the phone can store it (storage full: %s)',
  async isFull => {
    const storage = new FillableStorage();
    const player = await play({ device: { ...newDevice(), storage }, save: { level: 5 } });
    const { world, device } = player.run;
    await gainLevels(player, 1);
    storage.isFull = isFull;
    player.services.answer(UPLOAD, { delay: 3000 }, 1);
    player.services.answer(VERSION_REQUEST, { delay: 1000 }, 1);
    player.game.GameDataMgr.Inst.AddCoin(10);
    await leaveFor(MINUTE, player.run);
    await gainLevels(player, 1);
    await player.advance(9000);
    player.run.host.setForeground(false);
    await player.advance(500);
    expect(serverCopy(world, device)?.record.level).toBe(7);
  },
);

test('if a phone has lost its last writes, the next start continues with what it had uploaded', async () => {
  const player = await play({ save: { level: 9, currency: { Coin: 50_000 } } });
  const { storage } = player.run.device;
  await gainLevels(player, 1);
  player.game.GameDataMgr.Inst.AddCoin(10);
  await player.advance(500);
  const kept = [...storage];
  player.game.GameDataMgr.Inst.ReduceCoin(40_000);
  player.game.GameDataMgr.Inst.AddCoin(500);
  player.run.host.setForeground(false);
  await player.advance(500);
  storage.clear();
  for (const [key, text] of kept) storage.set(key, text);
  await player.restart();
  expect(player.stored.currency.Coin).toBe(10_510);
});

test('if a support worker restores an older save, both phones of the player load this save, and the backend learns its level', async () => {
  const player = await play({ save: { level: 9, currency: { Coin: 50_000 } } });
  const { world, device } = player.run;
  await gainLevels(player, 1);
  const { record } = serverCopy(world, device)!;
  const other = newDevice(device.phone.user);
  for (const phone of [other, device]) {
    await player.restart({ device: phone });
    await gainLevels(player, 1);
  }
  putServerCopy(world, device, serverCopy(world, device)!.version + 100, { ...record, openDraws: [] });
  for (const phone of [device, other, device]) {
    await player.restart({ device: phone });
    expect(player.stored.level).toBe(10);
    player.game.GameDataMgr.Inst.AddCoin(10);
    player.run.host.setForeground(false);
    await player.advance(500);
    expect(player.services.player(player.openid).profile.level).toBe(10);
  }
});

test('levels gained on one phone reach the other phone, even if the save service does not tell the version of its copy', async () => {
  const player = await play({ save: { level: 5 } });
  const { device } = player.run;
  await gainLevels(player, 1);
  const other = newDevice(device.phone.user);
  await player.restart({ device: other });
  await uploadRepeatedly(player, 4);
  player.services.answer(VERSION_REQUEST, { status: 502 });
  await player.restart({ device, toLobby: false });
  await player.waitFor('lobbyscene', MINUTE);
  await gainLevels(player, 1);
  await player.advance(MINUTE);
  player.services.lift();
  await player.restart({ device: other });
  expect(player.stored.level).toBe(7);
});
