// The "five blessings" activity ends with a ranking and a cash prize. The game must offer the prize until the player takes it,
// and never again afterwards.
import { expect, test } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { june } from '../../services/game/testBackend.ts';
import { OPENED_MS } from '../payout/steps.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { DAY, HOUR } from '../player/time.ts';
import { World } from '../player/World.ts';

const PERIOD_REQUEST = 'vrkGetActiveData.action';
const PRIZE_WINDOW = 'winGetRankRedBag';

/**
 * The start fixes all other times: reporting stops one hour before the end, and the end comes
 * seven days after the start. Two periods that start seven days apart therefore follow each other
 * without a gap.
 */
const period = (activeRankKey: string, start: number) => ({
  activeRankKey,
  startDataTime: start,
  stopReportDataTime: start + 7 * DAY - HOUR,
  endDataTime: start + 7 * DAY,
});
const FIRST_PERIOD = period('first', june(9));
const SECOND_PERIOD = period('second', june(16));

/**
 * Without the last two arguments, the reply names no earlier ranking and no prize.
 */
const periodReply = (
  activityData: typeof FIRST_PERIOD,
  lastActiveKey?: string,
  lastActiveReward?: number,
) => ({
  error: 0,
  activityData,
  lastActiveKey,
  lastActiveReward,
});

/** Starts the game after the first ranking has ended. The backend answers questions about the ranking with `reply`. */
const startAfterFirstPeriod = (reply: object, save: SaveFields = {}) =>
  play({
    save: { level: 8, ...save },
    world: new World(june(16, 10)),
    before: ({ services }) => services.answer(PERIOD_REQUEST, { reply }),
  });

/** Sets the backend's reply, and takes the prize if the game offers one. Returns whether a prize was offered. */
async function takesPrize(player: HeadlessPlayer, reply: object): Promise<boolean> {
  const { services, game } = player;
  services.lift();
  services.answer(PERIOD_REQUEST, { reply });
  services.answer('vrkActiveRankDraw.action', { error: 0 });
  // A prize window left open by an earlier call would otherwise count as a new offer.
  player.closeWindows();
  // Makes the running game load the period again, so that one test can go through several replies
  // without a restart.
  game.GameMgr.Inst.initActiveData();
  await player.advance(500);
  await player.open('WinFiveBlessCar');
  const isOffered = player.sees(PRIZE_WINDOW);
  if (isOffered) await player.tap(PRIZE_WINDOW, OPENED_MS);
  return isOffered;
}

// In the first and last rows, the reply already carries the prize of 'first', so the next call
// repeats a prize that was just taken. In the other two rows, that prize only arrives with the
// next call. The test therefore counts the offers of both calls together.
test.each([
  ['the backend names it together with the next period', periodReply(SECOND_PERIOD, 'first', 88)],
  ['the backend names the next period first, and the prize later', periodReply(SECOND_PERIOD)],
  ['the backend at first repeats the prize of the ranking before it', periodReply(SECOND_PERIOD, 'older', 5)],
  ['the backend still calls the ended period the current one', periodReply(FIRST_PERIOD, 'first', 88)],
])('the cash prize of a blessings ranking is offered exactly once (%s)', async (_, settling) => {
  const player = await startAfterFirstPeriod(periodReply(FIRST_PERIOD));
  expect(await takesPrize(player, periodReply(FIRST_PERIOD, 'older', 5))).toBe(true);
  const offers = [await takesPrize(player, settling)];
  offers.push(await takesPrize(player, { ...settling, lastActiveKey: 'first', lastActiveReward: 88 }));
  expect(offers.filter(Boolean)).toHaveLength(1);
  // After the restart, the game must still know that the prize of 'first' was taken, whichever
  // ranking the backend names, and with or without an amount.
  await player.restart();
  for (const later of [
    periodReply(SECOND_PERIOD),
    periodReply(SECOND_PERIOD, 'older', 5),
    periodReply(SECOND_PERIOD, 'first'),
    periodReply(SECOND_PERIOD, 'first', 88),
  ])
    expect(await takesPrize(player, later)).toBe(false);
});

// The save names 'first' as the running ranking in both rows. A mark for 'older' belongs to a
// ranking that had already ended, so it counts. A mark for 'first' was set while that ranking was
// still running, so it must not block the prize.
test.each([
  ['after its end', 'older', periodReply(SECOND_PERIOD, 'older', 5), false],
  ['before its end', 'first', periodReply(FIRST_PERIOD, 'first', 5), true],
])(
  'a blessings prize that an older game version marked as taken is offered only if its ranking was still running (marked %s)',
  async (_, lastActiveKey, reply, isOffered) => {
    const taken = { lastActiveKey, lastActiveReward: 5, lastActiveGet: true };
    const player = await startAfterFirstPeriod(reply, { activeRankKey: 'first', ...taken });
    expect(await takesPrize(player, reply)).toBe(isOffered);
  },
);

test('a player without a cash prize in the blessings ranking gets coins, even if the backend first repeats the prize of an older ranking', async () => {
  const player = await startAfterFirstPeriod(periodReply(FIRST_PERIOD, 'older', 5));
  await takesPrize(player, periodReply(FIRST_PERIOD, 'older', 5));
  await takesPrize(player, periodReply(SECOND_PERIOD, 'older', 5));
  expect(player.sees('winGetCoin')).toBe(false);
  // Only now does the backend name the ranking that just ended. The amount 0 means no cash, so the
  // coins are due from here on and not earlier.
  await takesPrize(player, periodReply(SECOND_PERIOD, 'first', 0));
  expect(player.sees('winGetCoin')).toBe(true);
});
