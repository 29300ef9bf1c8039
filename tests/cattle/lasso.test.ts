import { expect, test, vi } from 'vitest';
import type { Component } from '../../src/ui/index.ts';
import { atGame } from '../arcade/steps.ts';
import { OPENED_MS, wallet } from '../payout/steps.ts';
import { atLobby } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';

const FIELD = 'CattleGame.clickMask';
const EVERY_OX_HAS_CASH = { cashCattle: 9, outcome: 1 };

async function throwAndWait(player: HeadlessPlayer, pulls: boolean): Promise<void> {
  await player.tap(FIELD, 600);
  if (pulls) await player.tap(FIELD);
  await player.waitFor(() => player.windows.length > 0, 8000);
  await player.advance(300);
}

test.each([
  ['been caught', 0],
  ['escaped', 0.95],
])('a lasso throw costs one try and pays a reward (the ox has %s)', async (_, lot) => {
  const { player, onBackend, coinsGained } = await atGame('cattle');
  const chance = vi.spyOn(Math, 'random').mockReturnValue(lot);
  await player.doubleTap(FIELD, 600);
  chance.mockRestore();
  await player.tap('CattleGame.cattle_top.btn_close');
  expect(player.words).toContain('游戏进行中，请稍后');
  await player.waitFor(() => player.windows.length > 0, 8000);
  if (player.sees('winGetRedBag')) await player.tap('winGetRedBag', 1500);
  expect(onBackend().tries).toBe(4);
  expect(coinsGained() + player.stored.currency.RedBag).toBeGreaterThan(0);
});

test('the hint to throw the lasso appears only when an ox has come, and a tap then throws it', async () => {
  const { player } = await atLobby({ switches: { active: '0' }, save: { level: 12 } });
  const HINT = 'CattleGame.throwHint';
  player.services.answer('cattle.action', { delay: 1500 });
  player.game.open('CattleScene');
  await player.advance(1000);
  expect(player.sees(HINT)).toBe(false);
  await player.waitFor(HINT, 5000);
  player.services.lift();
  await player.tap(FIELD, 600);
  expect([player.find<Component>('CattleGame.comCattle').numChildren, player.sees(HINT)]).toEqual([1, false]);
  expect(player.services.player(player.openid).arcade.cattle.tries).toBe(4);
});

test("a double tap on the button of a reward window doesn't also throw the lasso behind it", async () => {
  const { player, onBackend } = await atGame('cattle');
  await player.open('WinGetCoin', { value: 1 });
  await player.doubleTap('winGetCoin.btn_sure', 1000);
  expect([player.windows, onBackend().tries]).toEqual([[], 5]);
});

test('an ox with cash that the player pulls in pays its yuan to the wallet', async () => {
  const { player } = await atGame('cattle', EVERY_OX_HAS_CASH);
  await throwAndWait(player, true);
  await player.tap('winGetExtraRedBag', OPENED_MS);
  expect(wallet(player)).toEqual([1]);
});

test("an ox with cash gets away if the player doesn't pull the lasso", async () => {
  const { player, onBackend } = await atGame('cattle', EVERY_OX_HAS_CASH);
  await throwAndWait(player, false);
  expect([player.windows.includes('winGetExtraRedBag'), onBackend().prizes]).toEqual([false, []]);
});

test("in the cattle game, extra taps during the player's last try don't open the offer of more tries", async () => {
  const { player } = await atGame('cattle', { ...EVERY_OX_HAS_CASH, tries: 1 });
  for (const thenMs of [600, 3000, 1000]) await player.tap(FIELD, thenMs);
  expect([player.text('CattleGame.cattle_top.t_remainCount'), player.windows]).toEqual(['0次', []]);
});

test('no second ox comes while one is on the lasso, even if the reply about the next oxen was late', async () => {
  const { player } = await atGame('cattle');
  await player.tap(FIELD, 4000);
  player.services.answer('cattle.action', { delay: 1900 }, 1);
  await player.waitFor(() => player.windows.length);
  player.closeWindows();
  await player.tap(FIELD, 600);
  await player.advance(2800);
  expect(player.find<Component>('CattleGame.comCattle').numChildren).toBeLessThanOrEqual(1);
});

test('the next oxen come even if the first requests for them are lost', async () => {
  const { player, onBackend } = await atGame('cattle');
  await player.open('LobbyScene');
  player.services.answer('cattle.action', 'nothing', 2);
  await player.open('CattleScene');
  await player.advance(9000);
  await player.tap(FIELD, 1000);
  expect(onBackend().tries).toBe(4);
});

test("in the cattle game, the player can't throw the lasso again while the backend doesn't reply", async () => {
  const { player, onBackend } = await atGame('cattle', EVERY_OX_HAS_CASH);
  player.services.answer('cattle.action', 'lost');
  await throwAndWait(player, false);
  player.closeWindows();
  await player.tap(FIELD, 2100);
  expect([player.words.includes('网络异常，请重试'), player.stored.CattleAllCount]).toEqual([true, 1]);
  player.services.lift();
  await throwAndWait(player, true);
  expect([player.stored.cashPrizes.length, onBackend().tries]).toEqual([onBackend().prizes.length, 3]);
});

test('a cattle game player without tries is offered a video for another try, even if the last throw got no reply', async () => {
  const { player } = await atGame('cattle', { tries: 1 });
  player.services.answer('cattle.action', 'lost');
  await throwAndWait(player, true);
  player.closeWindows();
  player.services.lift();
  await player.doubleTap(FIELD, 1000);
  expect([player.windows, player.stored.CattleAllCount]).toEqual([['winToVideoPlayCattle'], 1]);
});

test("the player gets a reward for a lasso throw, even if the lasso's animation file is missing", async () => {
  const { player } = await atGame(
    'cattle',
    {},
    { before: ({ files }) => files.broken.add('res/animation/Lasso.sk') },
  );
  await throwAndWait(player, true);
  player.closeWindows();
  await player.tap('CattleGame.cattle_top.btn_close');
  expect(player.sees('lobbyscene')).toBe(true);
  expect(player.run.files.asked).toContain('res/animation/Lasso.sk');
});

test('if the player leaves the cattle game during a throw, they get the reward at once, and only once', async () => {
  const { player } = await atGame('cattle');
  player.services.answer('cattle.action', { delay: 1500 }, 1);
  await player.tap(FIELD, 1000);
  await player.open('LobbyScene');
  expect(player.windows).toHaveLength(1);
  player.closeWindows();
  await player.advance(10_000);
  expect(player.windows).toEqual([]);
  await player.open('CattleScene');
  await player.advance(3000);
  expect(player.windows).toEqual([]);
  await throwAndWait(player, true);
  expect(player.stored.CattleAllCount).toBe(2);
});

test("the third lasso throw can catch an ox that pays double coins, and the fourth can't", async () => {
  const { player, coinsGained } = await atGame('cattle', { hasWonToday: true });
  const gold = player.game.LevelMgr.Inst.config.gold_click;
  // With every random number at 0, all oxen have coins and are caught. The first one has double coins if any ox does.
  const chance = vi.spyOn(Math, 'random').mockReturnValue(0);
  const turns = [];
  for (let turn = 0; turn < 4; turn++) {
    await player.advance(1900);
    const [before, isMarked] = [coinsGained(), player.words.includes('2倍')];
    await throwAndWait(player, true);
    player.closeWindows();
    turns.push([isMarked, (coinsGained() - before) / Math.floor(gold * 0.8)]);
  }
  chance.mockRestore();
  expect(turns.slice(1)).toEqual([
    [false, 1],
    [true, 2],
    [false, 1],
  ]);
});

test('after the player has left the cattle game, the game no longer adjusts the position of its spectators', async () => {
  const { player } = await atGame('cattle');
  const place = player.find('CattleGame.loadNpc').displayObject;
  expect(place.hasListener('layout')).toBe(true);
  player.game.ViewMgr.Inst.currentScene!.hide();
  expect(place.hasListener('layout')).toBe(false);
});
