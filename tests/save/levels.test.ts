import { expect, test, vi } from 'vitest';
import { overhearReports } from '../player/overhear.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';

interface PacketOffer {
  redBagValue: number;
  claim(): void;
  callBack(): void;
}

/** Keeps the window of the red packet from opening, and collects the offers that it would show. */
function collectPacketOffers({ game }: HeadlessPlayer): PacketOffer[] {
  const offers: PacketOffer[] = [];
  vi.spyOn(game.ViewMgr.Inst, 'showWindow').mockImplementation(
    (_, offer) => void offers.push(offer as PacketOffer),
  );
  return offers;
}

test('a level-up queues a red packet, gives a lottery draw, reports the level and takes over the level that the backend returns', async () => {
  const player = await play({ save: { level: 9, lotteryCount: 2, cashlist: [1] } });
  const reports = overhearReports(player, 99, 100, 999_335, 999_336);
  player.services.answer('vrkGetPlayerShow2.action', { reply: { error: 0, UserLevel: '10' } });
  player.game.GameMgr.Inst.LevelUp();
  expect(player.stored).toMatchObject({
    level: 10,
    LevelRedBagCache: [10],
    dailyLevelUpCount: 1,
    lotteryCount: 3,
  });
  expect(player.game.LevelMgr.Inst.config.level).toBe(10);
  expect(reports()).toEqual(['99 10', '100 10 1', '999335']);
  await player.advance(300);
  expect(player.services.requests('zubSyncData.action').at(-1)?.params.level).toBe('10');
  expect(player.game.GameMgr.Inst.cashServerMessage.UserLevel).toBe(10);
});

test('the red packets of level-ups wait until they are opened, oldest first and also after a restart', async () => {
  const player = await play({ save: { level: 4 } });
  for (let count = 0; count < 3; count++) player.game.GameMgr.Inst.LevelUp();
  collectPacketOffers(player);
  player.game.GameMgr.Inst.GetRedBagByLevelUp(true);
  await player.restart();
  expect(player.stored.LevelRedBagCache).toEqual([5, 6]);

  const offers = collectPacketOffers(player);
  const reports = overhearReports(player, 501, 1002);
  for (const level of [5, 6]) {
    player.game.ConfigMgr.Inst.GetLevelConfigByLevel(level)!.money = [level, level + 0.5];
    player.game.GameMgr.Inst.GetRedBagByLevelUp(level === 5);
    offers.at(-1)!.claim();
    offers.at(-1)!.callBack();
  }
  player.game.GameMgr.Inst.GetRedBagByLevelUp(true);
  expect(offers).toHaveLength(2);
  expect(reports()).toEqual([
    expect.stringMatching(/^501 7 5(\.[0-5]\d?)?$/),
    expect.stringMatching(/^1002 7 6(\.[0-5]\d?)?$/),
  ]);
  expect(player.stored.LevelRedBagCache).toEqual([]);
});

test('a tap on the level-up packets skips levels whose red packet a game update has removed, and offers the next one', async () => {
  const player = await play({ save: { level: 9, LevelRedBagCache: [7, 999, 8] } });
  const offers = collectPacketOffers(player);
  player.game.GameMgr.Inst.GetRedBagByLevelUp(true);
  expect([offers.length, player.stored.LevelRedBagCache]).toEqual([1, [8]]);
});

test('a table sets a red packet’s sum by the player’s balance, and the crane, other apps and sect visits pay less', async () => {
  const player = await play();
  const { GameMgr, ConfigMgr } = player.game;
  ConfigMgr.Inst.allConfig['RedMain_RedMain.json'] = [
    { balance: [0, 1], red: [0.05, 0.05], rain: 0 },
    { balance: [1, 2], red: [0.2, 0.2], rain: 0 },
  ];
  const offers = collectPacketOffers(player);
  const [crane, otherGame, visit, pinball] = [14, 3, 15, 17];
  const cases = [
    { balance: 1, from: pinball, value: 0.05 },
    { balance: 2, from: pinball, value: 0.2 },
    { balance: 0, from: crane, value: 0.025 },
    { balance: 0, from: otherGame, value: 0.025 },
    { balance: 0, from: visit, value: 0.04 },
    { balance: 9, from: crane, value: 0.01 },
    { balance: 0, from: pinball, tapped: true, level: 48, value: 0.1 },
    { balance: 0, from: pinball, tapped: true, level: 49, value: 0.05 },
  ];
  for (const { balance, from, tapped = false, level = 1, value } of cases) {
    GameMgr.Inst.data.level = level;
    GameMgr.Inst.data.currency.RedBag = balance;
    const onOpened = vi.fn();
    GameMgr.Inst.GetCommonRedBag(onOpened, from, true, tapped);
    expect(onOpened).not.toHaveBeenCalled();
    offers.at(-1)!.callBack();
    expect(offers.at(-1)!.redBagValue).toBeCloseTo(value, 6);
    expect(onOpened).toHaveBeenCalledWith(offers.at(-1)!.redBagValue);
  }
});

test('features, landscapes, red packets and companions become available at the levels that the tables set', async () => {
  const { game } = await play({ save: { level: 2, wifes: [{ getLevel: 7, id: 1 }] } });
  const rules = game.GameMgr.Inst;
  const price = game.ConfigMgr.Inst.GetLevelConfigByLevel(3)!.gold_lv;
  const canBuyWith = (coins: number) => {
    rules.data.currency.Coin = coins;
    return rules.CanLevelUpByCoin();
  };
  expect([canBuyWith(price - 0.5), canBuyWith(price)]).toEqual([false, true]);
  expect([rules.UpHourse(), rules.UpHourse(3), rules.getNextRedBagLevel()]).toEqual([false, true, 3]);
  expect([rules.checkFunctionOpenById(2), rules.checkFunctionOpenById(Number('77'))]).toEqual([false, true]);

  rules.data.level = 15;
  expect(rules.getCanGetWifeLevelList()).toEqual([11, 15]);

  Object.assign(rules.data, { level: 50, bgLevel: 14 });
  expect([canBuyWith(1e30), rules.UpHourse(), rules.getNextRedBagLevel()]).toEqual([false, false, -1]);
});
