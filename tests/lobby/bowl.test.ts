/*
 * Checks how the coin bowl fills: by coins that drop while the lobby runs, and by a calculation
 * from the stored time after the player was away. In both cases the bowl never holds more than
 * `gold_limit`. The tests set `TimeCoin` and `LastTimeCoinTime` or move the clock, and then
 * compare the gain with whole portions of `gold_output`.
 */
import { expect, test } from 'vitest';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { wakeAt } from '../player/steps.ts';
import { DAY } from '../player/time.ts';
import { BOWL, takeDoubleOffer } from './steps.ts';

/**
 * The time that a coin needs from its start until it lands in the bowl.
 */
const FLIGHT_MS = 1500;

const coinsInBowl = (player: HeadlessPlayer) => player.game.GameDataMgr.Inst.TimeCoin;
const clinks = (player: HeadlessPlayer) =>
  player.run.host.sounds.filter(({ url }) => url.includes('coin1')).length;

test('at regular intervals, coins land in the coin bowl, with a sound unless they fill the bowl', async () => {
  const player = await play({ save: { currency: { TimeCoin: 0 } } });
  const { gold_speed, gold_output, gold_limit } = player.game.LevelMgr.Inst.config;
  const period = gold_speed * 1000;
  // There is room for two and a half portions, so the first two fit and the third is cut off at
  // the limit.
  player.game.GameDataMgr.Inst.TimeCoin = gold_limit - 2.5 * gold_output;

  // The first coin is in the middle of its flight, and coins count only when they land.
  await player.advance(period + FLIGHT_MS / 2);
  expect(coinsInBowl(player)).toBe(gold_limit - 2.5 * gold_output);
  // The second coin started at two periods and has landed 200 ms ago, so two portions are in: -2.5
  // + 2 = -0.5.
  await player.advance(period + FLIGHT_MS / 2 + 200);
  expect(coinsInBowl(player)).toBe(gold_limit - 0.5 * gold_output);

  await player.advance(period);
  // While the bowl is full, this time stands still. Three more periods change neither the coins
  // nor the time.
  const filledAt = player.game.LevelMgr.Inst.currency.LastTimeCoinTime;
  await player.advance(3 * period);
  expect(player.game.LevelMgr.Inst.currency).toMatchObject({
    TimeCoin: gold_limit,
    LastTimeCoinTime: filledAt,
  });
  expect(player.page('lobbyscene.timeCoinComp', 'coinState')).toBe(3);
  // The first two coins clink. The third fills the bowl and is silent.
  expect(clinks(player)).toBe(2);
});

test.each(['GarageScene', 'WinSetting'])(
  'coins that land in the coin bowl make no sound while %s covers it',
  async screen => {
    const player = await play();
    await player.open(screen);
    const { gold_speed, gold_output } = player.game.LevelMgr.Inst.config;
    const before = coinsInBowl(player);
    // One interval, one flight and a small margin: exactly one coin has landed, and it counts
    // although it isn't heard.
    await player.advance(gold_speed * 1000 + FLIGHT_MS + 200);
    expect([coinsInBowl(player) - before, clinks(player)]).toEqual([gold_output, 0]);
  },
);

test.each([
  ['nothing after 0.9 intervals', 0.9, 0],
  ['ten portions after 10.9 intervals', 10.9, 10],
  ['nothing if the clock was set back', -100, 0],
])(
  'the coin bowl in the lobby gains a portion of coins at fixed intervals: %s',
  async (_, away, portions) => {
    const player = await play();
    const levels = player.game.LevelMgr.Inst;
    const now = player.game.QJCommonMgr.Inst.nowTime;
    Object.assign(levels.currency, {
      TimeCoin: 5000,
      LastTimeCoinTime: now - away * levels.config.gold_speed * 1000,
    });
    levels.UpdateLevelData();
    // Only whole intervals pay: 10.9 give 10 portions. The stored time moves to now in every case,
    // so the remaining 0.9 isn't carried over, and a time in the future is corrected without
    // taking coins away.
    expect(levels.currency).toMatchObject({
      TimeCoin: 5000 + portions * levels.config.gold_output,
      LastTimeCoinTime: now,
    });
  },
);

test("when the player empties the coin bowl, coins that land after the player's tap stay in the bowl", async () => {
  const player = await play({ save: { currency: { TimeCoin: 40_000 } } });
  await player.tap(BOWL);
  // Half a day passes between the tap and the payment. What the bowl gains in this time must not
  // be lost when the tapped coins are paid.
  wakeAt(player, player.run.world.now() + DAY / 2);
  await takeDoubleOffer(player, 'winGetCoinDoubleCommon');
  expect([coinsInBowl(player) > 0, player.page(BOWL, 'coinState')]).toEqual([true, 3]);
});

test('after two days away from the game, the coin bowl is exactly full', async () => {
  const player = await play();
  // Makes sure that the bowl is filled by the time away and wasn't full before.
  expect(player.game.LevelMgr.Inst.checkIsMaxTimeCoin()).toBe(false);
  await player.restart({ awayMs: 2 * DAY });
  expect(coinsInBowl(player)).toBe(player.game.LevelMgr.Inst.config.gold_limit);
});

test('the coin bowl also fills while the game is in the background', async () => {
  const player = await play({ save: { currency: { TimeCoin: 0 } } });
  const { host } = player.run;
  const { gold_speed, gold_output } = player.game.LevelMgr.Inst.config;
  const before = coinsInBowl(player);
  host.setForeground(false);
  host.jumpWallTime(500 * gold_speed * 1000);
  host.setForeground(true);
  // The game's time isn't advanced after the return, so the whole gain comes from the calculation
  // at that moment and not from dropping coins.
  expect(coinsInBowl(player) - before).toBe(500 * gold_output);
});

test('a player above the highest level in the table earns as much as at the highest level', async () => {
  const { game } = await play({ save: { level: 77 } });
  expect(game.LevelMgr.Inst.config.level).toBe(game.ConfigMgr.Inst.MaxLevel);
});
