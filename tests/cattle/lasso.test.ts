import { expect, test, vi } from 'vitest';
import type { Component } from '../../src/ui/index.ts';
import { atGame } from '../arcade/steps.ts';
import { OPENED_MS, wallet } from '../payout/steps.ts';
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
  ['caught', 0],
  ['escaped', 0.95],
])('a throw costs one try and pays something, also when the ox has %s', async (_, lot) => {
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

test('a double tap on the dialog of a reward throws no lasso', async () => {
  const { player, onBackend } = await atGame('cattle');
  await player.open('WinGetCoin', { value: 1 });
  await player.doubleTap('winGetCoin.btn_sure', 1000);
  expect([player.windows, onBackend().tries]).toEqual([[], 5]);
});

test('a cash ox that is pulled in pays its yuan to the wallet', async () => {
  const { player } = await atGame('cattle', EVERY_OX_HAS_CASH);
  await throwAndWait(player, true);
  await player.tap('winGetExtraRedBag', OPENED_MS);
  expect(wallet(player)).toEqual([1]);
});

test('a cash ox that is not pulled gets away', async () => {
  const { player, onBackend } = await atGame('cattle', EVERY_OX_HAS_CASH);
  await throwAndWait(player, false);
  expect([player.windows.includes('winGetExtraRedBag'), onBackend().prizes]).toEqual([false, []]);
});

test('who taps on after his last catch is offered no other throw before its prize', async () => {
  const { player } = await atGame('cattle', { ...EVERY_OX_HAS_CASH, tries: 1 });
  for (const thenMs of [600, 3000, 1000]) await player.tap(FIELD, thenMs);
  expect([player.text('CattleGame.cattle_top.t_remainCount'), player.windows]).toEqual(['0次', []]);
});

test('no other ox comes while one is on the rope, though the answer for the new herd was late', async () => {
  const { player } = await atGame('cattle');
  await player.tap(FIELD, 4000);
  player.services.answer('cattle.action', { delay: 1900 }, 1);
  await player.waitFor(() => player.windows.length);
  player.closeWindows();
  await player.tap(FIELD, 600);
  await player.advance(2800);
  expect(player.find<Component>('CattleGame.comCattle').numChildren).toBeLessThanOrEqual(1);
});

test('a new herd comes though the first request for it is lost', async () => {
  const { player, onBackend } = await atGame('cattle');
  await player.open('LobbyScene');
  player.services.answer('cattle.action', 'nothing', 2);
  await player.open('CattleScene');
  await player.advance(9000);
  await player.tap(FIELD, 1000);
  expect(onBackend().tries).toBe(4);
});

test('who cannot hear of the next herd throws at none, and is promised no cash that the last one has used up', async () => {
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

test('who has spent his last try unheard is offered another, and throws at no further ox', async () => {
  const { player } = await atGame('cattle', { tries: 1 });
  player.services.answer('cattle.action', 'lost');
  await throwAndWait(player, true);
  player.closeWindows();
  player.services.lift();
  await player.doubleTap(FIELD, 1000);
  expect([player.windows, player.stored.CattleAllCount]).toEqual([['winToVideoPlayCattle'], 1]);
});

test('without the file of the lasso a throw still ends', async () => {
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

test('a throw that is cut off pays at once and no more, and nothing of it goes on in the lobby', async () => {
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

test('the third turn has an ox that multiplies its coins, and the fourth has none', async () => {
  const { player, coinsGained } = await atGame('cattle', { hasWonToday: true });
  const gold = player.game.LevelMgr.Inst.config.gold_click;
  // The lowest lot: coin oxen only, all caught, the first of the turn doubled.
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

test('onlookers who have left don’t follow their place any more', async () => {
  const { player } = await atGame('cattle');
  const place = player.find('CattleGame.loadNpc').displayObject;
  expect(place.hasListener('layout')).toBe(true);
  player.game.ViewMgr.Inst.currentScene!.hide();
  expect(place.hasListener('layout')).toBe(false);
});
