// One player with two phones. During a test, uploads fail or get lost. At its end, all services work again, and nothing that
// the player has earned may be lost.
import { expect, test } from 'vitest';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { newDevice } from '../player/World.ts';
import { gainLevels, serverCopy, UPLOAD } from './steps.ts';

async function findGodParts(player: HeadlessPlayer, count: number): Promise<void> {
  const { Inst } = player.game.ActiveMgr;
  for (let part = 0; part < count; part++) {
    Inst.changeCurrencyPart(Inst.randomFiveCarPart(), 'add' as never, '1' as never);
    await player.advance(500);
  }
}

const countGodParts = ({ stored }: HeadlessPlayer) =>
  Object.values(stored.fiveBlessCarPart).reduce((a, b) => a + b);

async function addMoney(player: HeadlessPlayer): Promise<void> {
  player.game.GameDataMgr.Inst.AddRedBag(5);
  await player.advance(500);
}

/** Starts the game on two phones of one player. Both have the same save record, with level 6 and 5 yuan. */
async function startWithTwoPhones() {
  const player = await play({ save: { level: 5, currency: { RedBag: 5 } } });
  await gainLevels(player, 1);
  const a = player.run.device;
  const b = newDevice(a.phone.user);
  const switchTo = async (device: typeof a) => {
    await player.restart({ device });
    await player.advance(500);
  };
  await switchTo(b);
  return { player, a, b, switchTo };
}

test.each([
  ['a level', gainLevels],
  ['some parts of a god', findGodParts],
])(
  'levels gained on one phone are kept when the game starts on another phone that failed to upload %s',
  async (_, gain) => {
    const { player, a, b, switchTo } = await startWithTwoPhones();
    player.services.answer(UPLOAD, { status: 502 });
    await switchTo(a);
    await gain(player, 1);
    for (let start = 0; start < 3; start++) await switchTo(a);
    player.services.lift();
    await switchTo(b);
    await gainLevels(player, 3);
    for (const phone of [a, b]) {
      await switchTo(phone);
      expect(player.stored.level).toBe(9);
    }
  },
);

test('blessing parts found on two phones are all kept, even if the first upload of such parts fails', async () => {
  const { player, a, b, switchTo } = await startWithTwoPhones();
  player.services.answer(UPLOAD, { status: 502 });
  await switchTo(a);
  await findGodParts(player, 4);
  player.services.lift();
  await switchTo(a);
  await switchTo(b);
  expect(countGodParts(player)).toBe(4);
  await findGodParts(player, 1);
  await switchTo(a);
  expect(countGodParts(player)).toBe(5);
});

test('blessing parts whose uploads have failed are uploaded at the next start, so that the other phone gets them', async () => {
  const { player, a, b, switchTo } = await startWithTwoPhones();
  await switchTo(a);
  player.services.answer(UPLOAD, 'lost', 1);
  await findGodParts(player, 1);
  player.services.answer(UPLOAD, { status: 502 });
  await findGodParts(player, 3);
  player.services.lift();
  await switchTo(a);
  await switchTo(b);
  expect(countGodParts(player)).toBe(4);
});

test('if the app is closed during an upload, the next start does not wait for the server’s copy, and new levels are uploaded', async () => {
  const { player, a } = await startWithTwoPhones();
  player.services.answer(UPLOAD, { delay: 400 }, 1);
  player.game.GameMgr.Inst.LevelUp();
  await player.advance(200);
  player.services.answer('getBigData.action', { reply: {} });
  await player.restart();
  await gainLevels(player, 1);
  expect(serverCopy(player.run.world, a)?.record.level).toBe(8);
});

test('if the app was closed during an upload, opening it again does not undo money earned on the other phone', async () => {
  const { player, a, b, switchTo } = await startWithTwoPhones();
  // The service receives the upload, but the app is closed before the reply arrives.
  player.services.answer(UPLOAD, { delay: 300 }, 1);
  player.game.GameMgr.Inst.LevelUp();
  await player.advance(200);
  await switchTo(a);
  expect(player.stored).toMatchObject({ level: 7, currency: { RedBag: 5 } });
  await addMoney(player);
  await switchTo(b);
  await switchTo(a);
  expect(player.stored.currency.RedBag).toBe(10);
});

test('a phone on which the game was opened during an outage does not overwrite newer progress from another phone', async () => {
  const { player, a, b, switchTo } = await startWithTwoPhones();
  player.services.answer('save', { status: 502 });
  await player.restart({ device: b, toLobby: false });
  await player.waitFor('lobbyscene', 60_000);
  player.services.lift();
  await switchTo(a);
  await addMoney(player);
  const { version } = serverCopy(player.run.world, a)!;
  await switchTo(b);
  expect(serverCopy(player.run.world, a)!.version).toBe(version);
  await switchTo(a);
  expect(player.stored.currency.RedBag).toBe(10);
});

test('money earned on one phone but not uploaded reaches the other phone later, even if that phone has uploaded something meanwhile', async () => {
  const { player, a, b, switchTo } = await startWithTwoPhones();
  await switchTo(a);
  await addMoney(player);
  await switchTo(b);
  await findGodParts(player, 1);
  for (const phone of [a, b]) {
    await switchTo(phone);
    expect(player.stored.currency.RedBag).toBe(10);
  }
});

test('when the player leaves the game, the save record is uploaded, but only if the player has earned something', async () => {
  const { player, a, b, switchTo } = await startWithTwoPhones();
  const leave = () => player.run.host.setForeground(false);
  const { GameDataMgr } = player.game;
  GameDataMgr.Inst.AddCoin(5000);
  GameDataMgr.Inst.addWife(7, 6);
  await addMoney(player);
  leave();
  await switchTo(a);
  expect(player.stored).toMatchObject({ currency: { Coin: 5000, RedBag: 10 }, wifes: [{ id: 7 }] });
  const { version } = serverCopy(player.run.world, a)!;
  // Simulate another sect that takes some of the player's coins.
  player.game.GameDataMgr.Inst.ReduceCoin(1000);
  await player.advance(500);
  leave();
  expect(serverCopy(player.run.world, a)!.version).toBe(version);
  await switchTo(b);
  expect(player.stored.currency.Coin).toBe(5000);
});

test('coming back several times to an app that was left open does not undo a level gained on the other phone', async () => {
  const { player, a, b, switchTo } = await startWithTwoPhones();
  const { game, run } = player;
  run.host.setForeground(false);
  await switchTo(a);
  await gainLevels(player, 1);
  for (let look = 0; look < 3; look++) {
    run.host.setForeground(true);
    await run.host.advance(1000);
    game.GameDataMgr.Inst.AddCoin(100);
    run.host.setForeground(false);
    await run.host.advance(1000);
  }
  expect(serverCopy(run.world, b)?.record.level).toBe(7);
});

test.each([
  ['second', 0, 100, 5000],
  ['first', 10, 5000, 10],
])(
  'if the game is open on two phones at once, the larger number of coins is kept: that of the %s phone',
  async (_, unheard, there, here) => {
    const { player, a, switchTo } = await startWithTwoPhones();
    const { game, run } = player;
    if (unheard) {
      player.services.answer(UPLOAD, { status: 502 }, 1);
      game.GameDataMgr.Inst.AddCoin(unheard);
    }
    run.host.setForeground(false);
    await switchTo(a);
    player.game.GameDataMgr.Inst.AddCoin(there);
    player.run.host.setForeground(false);
    await player.advance(500);

    run.host.setForeground(true);
    await run.host.advance(1000);
    game.GameDataMgr.Inst.AddCoin(here);
    run.host.setForeground(false);
    await switchTo(a);
    expect(player.stored.currency.Coin).toBe(5000);
  },
);

test('coins spent on one phone stay spent on the other phone, even if the game was left open on both', async () => {
  const { player, a, b, switchTo } = await startWithTwoPhones();
  const { game, run } = player;
  const look = async (coins: number) => {
    run.host.setForeground(true);
    await run.host.advance(1000);
    game.GameDataMgr.Inst.AddCoin(coins);
    run.host.setForeground(false);
    await run.host.advance(1000);
  };
  run.host.setForeground(false);
  await switchTo(a);
  player.game.GameDataMgr.Inst.AddCoin(100);
  player.run.host.setForeground(false);
  await player.advance(500);
  await look(5000);
  game.GameDataMgr.Inst.ReduceCoin(4990);
  await look(10);
  for (const phone of [a, b]) {
    await switchTo(phone);
    expect(player.stored.currency.Coin).toBe(20);
  }
});

test('if the reply to an upload is lost, coins that the player spends afterwards stay spent after a restart', async () => {
  const { player } = await startWithTwoPhones();
  const { GameDataMgr } = player.game;
  GameDataMgr.Inst.AddCoin(1000);
  player.services.answer(UPLOAD, 'lost', 1);
  player.run.host.setForeground(false);
  player.run.host.setForeground(true);
  await player.advance(1000);
  GameDataMgr.Inst.ReduceCoin(700);
  await player.restart();
  expect(player.stored.currency.Coin).toBe(300);
});

test('a level gained while the game still asks whether the server has a newer save is uploaded after the reply', async () => {
  const { player, b } = await startWithTwoPhones();
  player.services.answer('getBigDataVersion.action', { delay: 1000 });
  player.run.host.setForeground(false);
  player.run.host.setForeground(true);
  await gainLevels(player, 1);
  await player.advance(3000);
  expect(serverCopy(player.run.world, b)?.record.level).toBe(7);
});

test('if an upload fails when the player leaves, it is repeated once at each later leaving and at the next start', async () => {
  const { player, b, switchTo } = await startWithTwoPhones();
  const { host, world } = player.run;
  const uploads = () => player.services.requests(UPLOAD).length;
  const look = async () => {
    host.setForeground(false);
    await player.advance(500);
    host.setForeground(true);
    await player.advance(500);
  };
  player.services.clearRequests();
  player.services.answer(UPLOAD, { delay: 3000 }, 1);
  player.game.GameDataMgr.Inst.AddCoin(100);
  for (let time = 0; time < 3; time++) await look();
  expect(uploads()).toBe(1);

  player.services.answer(UPLOAD, { status: 502 });
  await player.advance(3000);
  player.game.GameDataMgr.Inst.AddCoin(100);
  for (let time = 0; time < 2; time++) await look();
  expect(uploads()).toBe(3);
  player.services.lift();
  await switchTo(b);
  expect([uploads(), serverCopy(world, b)?.record.currency.Coin]).toEqual([4, 200]);
  player.run.host.setForeground(false);
  expect(uploads()).toBe(4);
});

test('earnings are uploaded before an ad hides the game, and the ad’s reward is uploaded when the player leaves', async () => {
  const { player, b } = await startWithTwoPhones();
  const coinsThere = () => serverCopy(player.run.world, b)?.record.currency.Coin;
  const { host, shell } = player.run;
  player.game.GameDataMgr.Inst.AddCoin(100);
  player.game.QJCommonMgr.Inst.playVideo({
    id: 301,
    watched: () => player.game.GameDataMgr.Inst.AddCoin(100),
  });
  await player.advance(500);
  host.setForeground(false);
  await player.advance(VIDEO_OVER_MS);
  host.setForeground(true);
  await player.advance(500);
  expect(coinsThere()).toBe(100);
  shell!.pressBack();
  await player.advance(500);
  expect(coinsThere()).toBe(200);
});
