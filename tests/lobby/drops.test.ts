import { afterEach, expect, test, vi } from 'vitest';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { overhearReports } from '../player/overhear.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { levelRow } from '../player/steps.ts';
import { interceptScreens, LEVEL_UP } from './steps.ts';

const BOX = 'lobbyscene.btn_box';
const NO_CRANE = { dailyCraneCount: 10 };
const NO_AIRDROP = { dailyAirDropCount: 21 };
/** The coins of an airdrop if `Math.random` returns 0.5. */
const AIRDROP_COINS = levelRow(1).drop;

afterEach(() => vi.restoreAllMocks());

async function catchAirdrop(player: HeadlessPlayer): Promise<number> {
  const before = player.stored.currency.Coin;
  await player.waitFor(() => player.canTap('Airdrop'));
  await player.advance(3000);
  await player.doubleTap('Airdrop', VIDEO_OVER_MS);
  if (player.sees('winGetCoin')) await player.tap('winGetCoin.btn_sure');
  return player.stored.currency.Coin - before;
}

test('the first two airdrops are free, and the third needs a video and pays more, even after a restart', async () => {
  const player = await play({ save: { ...NO_CRANE, currency: { Coin: 0 } } });
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  expect([await catchAirdrop(player), await catchAirdrop(player)]).toEqual([AIRDROP_COINS, AIRDROP_COINS]);
  player.screen.adOutcomes.rewarded = 'skipped';
  expect(await catchAirdrop(player)).toBe(0);
  expect(player.sees('Airdrop')).toBe(true);

  await player.restart();
  player.screen.adOutcomes.rewarded = 'tapped';
  expect([await catchAirdrop(player), await catchAirdrop(player)]).toEqual([
    AIRDROP_COINS * 3,
    AIRDROP_COINS,
  ]);
  expect(player.stored).toMatchObject({
    dailyAirDropCount: 4,
    clickAirDropCnt: 4,
    isAirDropAdByClick: false,
  });
});

test.each([
  ['a red packet if the player watches its video', 'watched', ['50000 0', '50000 1'], ['winGetRedBag']],
  ['nothing if the player skips its video', 'skipped', ['50000 0', '50000 2'], []],
  ["nothing if its video can't be loaded", 'none', ['50000 0', '50000 3'], []],
] as const)('a tap on the crane, a bird in the lobby, brings %s', async (_, outcome, steps, windows) => {
  const player = await play({ save: NO_AIRDROP });
  const reports = overhearReports(player, 50_000);
  player.screen.adOutcomes.rewarded = outcome;
  await player.waitFor(() => player.canTap('Crane'), 35_000);
  await player.tap('Crane', VIDEO_OVER_MS);
  expect({ steps: reports(), windows: player.windows }).toEqual({ steps, windows });
  expect(player.sees('Crane')).toBe(outcome !== 'watched');
  if (outcome !== 'watched') return;

  expect(player.stored.dailyCraneCount).toBe(1);
  await player.tap('winGetRedBag');
  await player.tapWhenThere('winHasGetRedBag.btn_sure');
  expect(player.stored.currency.RedBag).toBeGreaterThan(0);
});

test.each([
  { name: 'Crane', save: NO_AIRDROP },
  { name: 'Airdrop', save: NO_CRANE },
])(
  'a tap on the upper part of the $name, above the gift, reaches the lobby button behind it',
  async ({ name, save }) => {
    const player = await play({ save });
    await player.waitFor(name, 35_000);
    const [drop, button] = [player.find(name), player.find(LEVEL_UP)];
    const { x, y } = button.stageCenter();
    drop.setXY(x - drop.width / 2, y - drop.height / 4);
    expect(player.pointOf(LEVEL_UP)).toEqual({ x, y });
    drop.setXY(x - drop.width / 2, y - drop.height * 0.75);
    expect(player.pointOf(LEVEL_UP)).not.toEqual({ x, y });
  },
);

test('if the player misses the box that drifts through the lobby, another one comes, which opens with a tap', async () => {
  const player = await play({ save: { level: 6, ...NO_AIRDROP, ...NO_CRANE } });
  const opened = interceptScreens(player);
  await player.waitFor(BOX, 120_000);
  await player.advance(20_200);
  expect(player.sees(BOX)).toBe(false);
  await player.waitFor(() => player.canTap(BOX), 130_000);
  await player.tap(BOX);
  expect(opened()).toEqual([['WinGetBox', undefined]]);
  expect(player.sees(BOX)).toBe(false);
});

test.each([
  { when: 'at the daily limits', save: { level: 6, ...NO_AIRDROP, ...NO_CRANE, dailyGetBoxRedBagCount: 4 } },
  { when: 'during the guide', save: { level: 6 }, trueStart: true },
  { when: 'while the app is under review', save: { level: 6 }, noMoney: true },
])('no airdrop, crane or box comes to the lobby $when', async ({ save, trueStart, noMoney = false }) => {
  const player = await play({
    save,
    trueStart,
    before: (_run, game) => Object.assign(game.platform, { noMoney }),
  });
  for (let seconds = 0; seconds < 125; seconds += 5) {
    await player.advance(5000);
    expect(['Airdrop', 'Crane', BOX].filter(path => player.sees(path))).toEqual([]);
  }
});
