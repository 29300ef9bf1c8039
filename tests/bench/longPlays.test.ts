import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { expect, test } from 'vitest';
import { BOWL, LEVEL_UP, PACKET } from '../lobby/steps.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
/** The button that an eager player taps in each window. */
const BUTTON_OF_WINDOW: Record<string, string> = {
  winGetCoin: 'winGetCoin.btn_sure',
  winGetCoinDouble: 'winGetCoinDouble.btn_doubleGet',
  winGetCoinDoubleCommon: 'winGetCoinDoubleCommon.btn_doubleGet',
  winGetCoinByNoCoinNew: 'winGetCoinByNoCoinNew.btn_videoGet',
  winGetRedBag: 'winGetRedBag',
  winHasGetRedBag: 'winHasGetRedBag.btn_sure',
  winGetLevelUpRedBag: 'winGetLevelUpRedBag',
  winGetLevelUpRedBagSuccess: 'winGetLevelUpRedBagSuccess.btn_GetCash',
  winGetCashSuccess: 'winGetCashSuccess.btn_sure',
};

/**
 * Taps something every five seconds: in a window its main button, and in the lobby the bowl of coins, the level-up and the red
 * packet in turn.
 */
async function playEagerly(player: HeadlessPlayer, ms: number): Promise<void> {
  const inLobby = [BOWL, LEVEL_UP, PACKET];
  let turn = 0;
  for (let played = 0; played < ms; played += 5000) {
    const window = player.windows.at(-1);
    const closeButton = player.canTap(`${window}.btn_close`) ? 'btn_close' : 'btn_back';
    const next = window
      ? (BUTTON_OF_WINDOW[window] ?? `${window}.${closeButton}`)
      : inLobby[turn++ % inLobby.length];
    if (player.canTap(next)) await player.tap(next, 5000);
    else await player.advance(5000);
  }
}

/** Returns the used memory in MB. Deletes the logs of the test first, because they would grow with every play. */
function measureHeap({ run, services, screen }: HeadlessPlayer): number {
  const { logs, requests, sounds } = run.host;
  for (const record of [logs, requests, sounds, run.calls, run.files.asked, screen.ads]) record.length = 0;
  services.clearRequests();
  setFlagsFromString('--expose-gc');
  runInNewContext('gc')();
  return process.memoryUsage().heapUsed / 1e6;
}

test('a day with three sessions brings levels and money, without missing files or warnings in the log', async ({
  task,
}) => {
  const player = await play();
  const began = performance.now();
  const levels: number[] = [];
  for (const awayMs of [4 * HOUR, 6 * HOUR, 0]) {
    await playEagerly(player, 10 * MINUTE);
    expect(player.run.files.missed).toEqual([]);
    expect(player.run.host.logs.filter(({ level }) => level !== 'info')).toEqual([]);
    levels.push(player.stored.level);
    if (awayMs) await player.restart({ awayMs });
  }
  const value = (performance.now() - began) / 1000;
  task.meta.figure = { what: 'a day of play in the headless player', value, budget: 20, unit: 's' };
  expect(levels[0]).toBeGreaterThanOrEqual(6);
  expect(levels[2]).toBeGreaterThan(levels[0]);
  expect(player.stored.currency.RedBag).toBeGreaterThanOrEqual(0.3);
});

test('an hour of play does not increase the used memory by 1 MB or more', async ({ task }) => {
  // Start at a level after which the next one takes hours, so that no picture for a new level is loaded. The first hour of play
  // creates the windows and fills the caches.
  const player = await play({ save: { level: 45 } });
  await playEagerly(player, HOUR);
  const before = measureHeap(player);
  await playEagerly(player, HOUR);
  const value = measureHeap(player) - before;
  // Allow some growth, because the size of compiled code varies by a few hundred kB.
  task.meta.figure = { what: 'an hour of play: growth of the heap', value, budget: 1, unit: 'MB' };
  expect(value).toBeLessThan(1);
});
