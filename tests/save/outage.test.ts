import { expect, test } from 'vitest';
import type { Order } from '../../services/index.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { newDevice, World } from '../player/World.ts';
import { putServerCopy, serverCopy } from './steps.ts';

const VERSION_REQUEST = 'getBigDataVersion.action';
const REFUSAL = { error: 1 };

async function levelUp(player: HeadlessPlayer): Promise<void> {
  player.game.GameMgr.Inst.LevelUp();
  await player.advance(1000);
}

async function playThroughOutage(player: HeadlessPlayer): Promise<void> {
  await player.waitFor('lobbyscene', MINUTE);
  await levelUp(player);
  player.services.lift();
  await player.advance(MINUTE);
  await levelUp(player);
}

test.each([
  ['a new player', 'android', undefined],
  ['a new player', 'messenger', undefined],
  ['a player with a save record on the phone', 'ios', { level: 12 }],
] as const)(
  '%s on %s can play while the save service fails, and the progress is uploaded once it works',
  async (_, host, save) => {
    const world = new World();
    world.services.control.answer(VERSION_REQUEST, REFUSAL);
    const player = await play({ world, host, save, toLobby: false });
    await playThroughOutage(player);
    expect(serverCopy(world, player.run.device)?.record.level).toBe(player.stored.level);
  },
);

test.each<[string, Order]>([
  [VERSION_REQUEST, REFUSAL],
  ['getBigData.action', { reply: { data: null } }],
])(
  'if %s answers %j, the newer save on the server is not overwritten, and the next start loads it',
  async (action, order) => {
    const [world, device] = [new World(), newDevice()];
    putServerCopy(world, device, 5, { level: 30, currency: {} });
    world.services.control.answer(action, order);
    const player = await play({ world, device, save: { level: 12 }, toLobby: false });
    await playThroughOutage(player);
    expect(serverCopy(world, device)).toMatchObject({ version: 5, record: { level: 30 } });
    await player.restart();
    expect(player.stored.level).toBe(30);
  },
);

test.each([
  ['a new phone', undefined],
  ['a phone that has lost its save record', 'GAMEDATA_KWB'],
])(
  'a known player keeps the level on %s, even if the save service reports once by mistake that it has no save',
  async (_, lost) => {
    const player = await play({ save: { level: 20 } });
    await levelUp(player);
    const { device, world } = player.run;
    // Pretend that the player has logged in only once before, when the account was created.
    const { createTime } = player.services.player(player.openid).account;
    player.services.setPlayer(player.openid, { account: { lastLoginTime: createTime } });
    player.services.answer(VERSION_REQUEST, { reply: { server_time: world.now() } }, 1);
    if (lost) device.storage.delete(lost);
    await player.restart(lost ? {} : { device: newDevice(device.phone.user) });
    expect(player.stored.level).toBe(21);
  },
);

test('on a new phone, a player who has played before does not reach the lobby until the save service works', async () => {
  const player = await play({ save: { level: 20 } });
  await levelUp(player);
  const { device } = player.run;
  player.services.answer(VERSION_REQUEST, REFUSAL);
  await player.restart({ device: newDevice(device.phone.user), toLobby: false });
  await player.advance(2 * MINUTE);
  expect(player.sees('lobbyscene')).toBe(false);
  player.services.lift();
  await player.waitFor('lobbyscene');
  expect(player.stored.level).toBe(21);
});

test.each([
  [
    'stands still',
    async ({ host, engine }: HeadlessPlayer['run']) => {
      host.jumpWallTime(MINUTE);
      engine.clock.pass(MINUTE);
    },
  ],
  ['runs on', ({ host }: HeadlessPlayer['run']) => host.advance(MINUTE)],
])(
  'if the player leaves while the other phone’s save cannot be loaded, it is loaded after the return, even if the app %s meanwhile',
  async (_, stayAway) => {
    const player = await play({ save: { level: 5 } });
    await levelUp(player);
    const { device } = player.run;
    await player.restart({ device: newDevice(device.phone.user) });
    await levelUp(player);
    player.services.answer('getBigData.action', 'nothing');
    await player.restart({ device, toLobby: false });
    await player.advance(1500);
    player.run.host.setForeground(false);
    await stayAway(player.run);
    player.run.host.setForeground(true);
    // The phone is awake, but its network needs some seconds longer.
    await player.advance(5000);
    player.services.lift();
    await player.waitFor('lobbyscene');
    expect(player.stored.level).toBe(7);
  },
);
