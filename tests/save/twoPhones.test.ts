// One player with two phones. All services are well at each last step, and nothing that he has earned may be gone.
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

/** Both hold the same record of level 6, with 5 yuan. */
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
])('a look into a phone that could not upload %s takes no levels from the other', async (_, gain) => {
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
});

test('parts of a god that could not be uploaded reach the other phone, and outlast one that is found there', async () => {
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

test('parts of a god whose upload failed after one that arrived unheard reach the other phone, too', async () => {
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

test('who closed his app after a level-up waits for no copy of it, and goes on uploading', async () => {
  const { player, a } = await startWithTwoPhones();
  player.services.answer(UPLOAD, { delay: 400 }, 1);
  player.game.GameMgr.Inst.LevelUp();
  await player.advance(200);
  player.services.answer('getBigData.action', { reply: {} });
  await player.restart();
  await gainLevels(player, 1);
  expect(serverCopy(player.run.world, a)?.record.level).toBe(8);
});

test('a look into a phone whose app ended right after a level-up takes no money from the other', async () => {
  const { player, a, b, switchTo } = await startWithTwoPhones();
  // The service gets the upload, but the app is closed before the answer.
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

test('a phone that was merely opened while the save service was away uploads nothing', async () => {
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

test('money that no upload has brought along outlasts a part of a god on the other phone, and reaches it', async () => {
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

test('who leaves the game finds all that he has earned on his other phone, and uploads nothing by a look there', async () => {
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
  // Another sect has plundered him.
  player.game.GameDataMgr.Inst.ReduceCoin(1000);
  await player.advance(500);
  leave();
  expect(serverCopy(player.run.world, a)!.version).toBe(version);
  await switchTo(b);
  expect(player.stored.currency.Coin).toBe(5000);
});

test('a phone that was left open takes nothing from the other, however often he looks into it', async () => {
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
  ['on a phone that was left open than on the other', 0, 100, 5000],
  ['on the other than on one that was left open, whose upload failed', 10, 5000, 10],
])('who earns more %s keeps that, though both upload', async (_, unheard, there, here) => {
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
});

test('coins stay spent on both phones, though he had earned more on one that was left open than on the other', async () => {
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

test('an upload whose answer was lost brings back no coins that he has spent since', async () => {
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

test('a level that is gained before it is known what the other phone has uploaded is uploaded then', async () => {
  const { player, b } = await startWithTwoPhones();
  player.services.answer('getBigDataVersion.action', { delay: 1000 });
  player.run.host.setForeground(false);
  player.run.host.setForeground(true);
  await gainLevels(player, 1);
  await player.advance(3000);
  expect(serverCopy(player.run.world, b)?.record.level).toBe(7);
});

test('what could not be uploaded as he left is uploaded when he leaves again or starts anew, once each time', async () => {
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

test('what he has earned is uploaded before an ad, under which he may end the app; its reward as he leaves, also by the back key', async () => {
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
