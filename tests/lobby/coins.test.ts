/*
 * Follows coins from the character into the bowl and from the bowl to the coin counter. Data and
 * display change at different times: the bowl counts a coin when it lands, while a collected sum
 * is stored at once and the counter shows it only after the coins have flown. The tests use the
 * first level, whose row in the table gives the bowl's limit and portion.
 */
import { expect, test } from 'vitest';
import { EventDef } from '../../src/game/def/EventDef.ts';
import { overhearReports } from '../player/overhear.ts';
import { play } from '../player/play.ts';
import { levelRow } from '../player/steps.ts';
import { BOWL, COINS, takeDoubleOffer } from './steps.ts';

const COLLECTED_REPORT_ID = 800;
const { gold_limit: BOWL_LIMIT, gold_output: PORTION } = levelRow(1);
const THIRD_OF_BOWL = BOWL_LIMIT / 3;

test("a coin flies from the player's character into the coin bowl, and is counted when it lands", async () => {
  const player = await play({ save: { level: 1, currency: { Coin: 0, TimeCoin: 0 } } });
  // This is the live list of flying coins: it fills when a coin starts and is empty again when the
  // coin has landed.
  const air = player.find('lobbyscene.dropContainter').displayObject.children;
  await player.waitFor(() => air.length);
  // Kept in a variable because the coin leaves the list on landing, and its last position is
  // compared with the heap afterwards.
  const [coin] = air;
  expect(player.text(BOWL)).toBe(`0 / ${BOWL_LIMIT}`);

  await player.waitFor(() => !air.length);
  const heap = player.find(`${BOWL}.img_coin`).stageCenter();
  expect(Math.hypot(coin.x - heap.x, coin.y - heap.y)).toBeLessThan(50);
  expect(player.text(BOWL)).toBe(`${PORTION} / ${BOWL_LIMIT}`);
  // The state is 0 for an empty bowl, 1 after this first portion and 3 for a full bowl.
  expect(player.page(BOWL, 'coinState')).toBe(1);
});

test('the coins of a full coin bowl are paid when the player takes them, and then fly to the coin counter', async () => {
  const player = await play({ save: { level: 1, currency: { Coin: 45_000, TimeCoin: BOWL_LIMIT } } });
  // Listening has to begin before the tap, or the report would be missed.
  const reports = overhearReports(player, COLLECTED_REPORT_ID);
  const layer = player.find('lobbyscene.flyRedBagContainter').displayObject.children;
  // The layer may have children of its own, so the flying coins are counted on top of them.
  const atRest = layer.length;
  expect(player.page(BOWL, 'coinState')).toBe(3);

  await player.tap(BOWL);
  await takeDoubleOffer(player, 'winGetCoinDoubleCommon');
  // The counter still shows the old amount although the stored currency below already has the new
  // one. A player who quits during the flight loses nothing.
  expect(player.text(COINS)).toBe('45000');
  expect(player.text(BOWL)).toBe(`0 / ${BOWL_LIMIT}`);
  expect(player.page(BOWL, 'coinState')).toBe(0);
  expect(reports()).toEqual([`800 1 ${BOWL_LIMIT}`]);
  expect(player.stored.currency).toMatchObject({ Coin: 45_000 + BOWL_LIMIT, TimeCoin: 0 });
  expect(layer).toHaveLength(atRest + 10);
  await player.advance(1200);
  expect(layer).toHaveLength(atRest);
  await player.advance(600);
  expect(player.text(COINS)).toBe(String(45_000 + BOWL_LIMIT));
});

test("a new flight of coins in the lobby doesn't remove coins that fly in another scene", async () => {
  const player = await play({ save: { level: 1 } });
  const { CoinBurst } = await import('../../src/game/view/component/CoinBurst.ts');
  const { EventMgr } = player.game;
  const fly = () => EventMgr.Inst.SendEvent(EventDef.FLY_MONEY_INLOBBY, ['dollar', null]);
  const elsewhere = player.find('lobbyscene.dropContainter');
  fly();
  // The lobby's first flight is over by now, so the second one starts after the coins in the other
  // container have been added.
  await player.advance(1200);
  new CoinBurst(elsewhere, elsewhere).play();
  fly();
  // No time has passed since the burst, so all ten of its coins must still be there.
  expect(elsewhere.displayObject.children).toHaveLength(10);
});

// Exactly a third of the bowl is still paid directly. One coin more opens the offer to double, and
// the counter stays at 0 until the player decides.
test.each([
  { held: 0, windows: [], coins: '0' },
  { held: THIRD_OF_BOWL, windows: [], coins: String(THIRD_OF_BOWL) },
  { held: THIRD_OF_BOWL + 1, windows: ['winGetCoinDoubleCommon'], coins: '0' },
])('a tap on a coin bowl with $held coins opens $windows', async ({ held, windows, coins }) => {
  const player = await play({ save: { level: 1, currency: { Coin: 0, TimeCoin: held } } });
  await player.tap(BOWL, 1800);
  expect(player.windows).toEqual(windows);
  expect(player.text(COINS)).toBe(coins);
});

test('a finger first points at the coin bowl, and once the player can afford a level, at the level button', async () => {
  // The bowl holds just the price of level 2, so emptying it makes the level affordable and moves
  // the finger to the button.
  const player = await play({ save: { level: 1, currency: { Coin: 0, TimeCoin: levelRow(2).gold_lv } } });
  const [atBowl, atButton] = [`${BOWL}.finderComp`, 'lobbyscene.btn_LevelUp.hand'];
  await player.waitFor(atBowl);
  // The finger disappears after a while and comes back by itself if the player does nothing.
  await player.advance(5100);
  expect([player.sees(atBowl), player.sees(atButton)]).toEqual([false, false]);
  await player.waitFor(atBowl, 7200);
  await player.tap(BOWL);
  expect([player.sees(atBowl), player.sees(atButton)]).toEqual([false, true]);
});
