// The player's progress survives three troubles: a killed app that loses its last writes, a new phone with a copy of the old
// one's storage, and failed uploads.
import { expect, test } from 'vitest';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { newDevice } from '../player/World.ts';
import { gainLevels, UPLOAD } from './steps.ts';

async function leave(player: HeadlessPlayer) {
  player.run.host.setForeground(false);
  await player.advance(1000);
}

test('if a killed app has lost its last level, the levels that the player gains afterwards are still kept', async () => {
  const player = await play({ save: { level: 5 } });
  const { device } = player.run;
  await gainLevels(player, 1);
  // Simulate a web view that hasn't written the last level yet when the app is killed.
  const written = new Map(device.storage);
  await gainLevels(player, 1);
  device.storage = written;
  player.services.answer('save', { status: 502 });
  await player.restart({ toLobby: false });
  await player.waitFor('lobbyscene', MINUTE);
  await gainLevels(player, 1);
  player.services.lift();
  await player.advance(MINUTE);
  await gainLevels(player, 5);
  await leave(player);
  const { level } = player.stored;
  await player.restart();
  expect(player.stored.level).toBe(level);
});

async function moveToNewPhone() {
  const player = await play({ save: { level: 5 } });
  await gainLevels(player, 1);
  await leave(player);
  const old = player.run.device;
  const fresh = { ...newDevice(old.phone.user), storage: new Map(old.storage) };
  await player.restart({ device: fresh });
  return { player, old, fresh };
}

test('if a player gains five levels on a new phone and one on the old phone, the five levels are kept', async () => {
  const { player, old, fresh } = await moveToNewPhone();
  const { run, game } = player;
  await leave(player);
  await player.restart({ device: old });
  await gainLevels(player, 1);
  await leave(player);
  // Come back to the app on the new phone, which was left open.
  run.host.setForeground(true);
  await run.host.advance(2000);
  for (let level = 0; level < 5; level++) game.GameMgr.Inst.LevelUp();
  await run.host.advance(2000);
  run.host.setForeground(false);
  await run.host.advance(2000);
  await player.restart({ device: fresh });
  expect(player.stored.level).toBe(11);
});

test('if a player gains levels on a new phone and only coins on the old phone, the levels are kept', async () => {
  const { player, old, fresh } = await moveToNewPhone();
  player.services.answer(UPLOAD, { status: 502 });
  await gainLevels(player, 3);
  await leave(player);
  player.services.lift();
  await player.restart({ device: old });
  player.game.GameDataMgr.Inst.AddCoin(100);
  await leave(player);
  await player.restart({ device: fresh });
  expect(player.stored.level).toBe(9);
});

test('a phone whose uploads have failed several times still loads newer progress from the other phone', async () => {
  const player = await play({ save: { level: 5 } });
  await gainLevels(player, 1);
  const a = player.run.device;
  const b = newDevice(a.phone.user);
  const visit = async (device: typeof a, levels: number) => {
    await player.restart({ device });
    const { level } = player.stored;
    for (let gained = 0; gained < levels; gained++) await gainLevels(player, 1);
    await leave(player);
    return level;
  };
  player.services.answer(UPLOAD, { status: 502 });
  await visit(b, 1);
  for (let look = 0; look < 5; look++) {
    player.run.host.setForeground(true);
    await player.advance(5000);
    await leave(player);
  }
  player.services.lift();
  const found = [
    await visit(a, 3),
    await visit(b, 0),
    await visit(a, 1),
    await visit(b, 1),
    await visit(a, 0),
  ];
  expect(found).toEqual([6, 9, 9, 10, 11]);
});
