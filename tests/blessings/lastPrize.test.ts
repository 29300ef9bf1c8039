// The cash of a ranking is offered until it is taken, whenever the backend tells of it, and never again.
import { expect, test } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { june } from '../../services/game/testBackend.ts';
import { OPENED_MS } from '../payout/steps.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { DAY, HOUR } from '../player/time.ts';
import { World } from '../player/World.ts';

const PERIOD_REQUEST = 'vrkGetActiveData.action';
const PRIZE_WINDOW = 'winGetRankRedBag';

const period = (activeRankKey: string, start: number) => ({
  activeRankKey,
  startDataTime: start,
  stopReportDataTime: start + 7 * DAY - HOUR,
  endDataTime: start + 7 * DAY,
});
const FIRST_PERIOD = period('first', june(9));
const SECOND_PERIOD = period('second', june(16));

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

/** When the first period is over. Until there are others, the backend gives this answer. */
const startAfterFirstPeriod = (reply: object, save: SaveFields = {}) =>
  play({
    save: { level: 8, ...save },
    world: new World(june(16, 10)),
    before: ({ services }) => services.answer(PERIOD_REQUEST, { reply }),
  });

/** Whether he is offered a prize after this answer, which he takes then. */
async function takesPrize(player: HeadlessPlayer, reply: object): Promise<boolean> {
  const { services, game } = player;
  services.lift();
  services.answer(PERIOD_REQUEST, { reply });
  services.answer('vrkActiveRankDraw.action', { error: 0 });
  player.closeWindows();
  game.GameMgr.Inst.initActiveData();
  await player.advance(500);
  await player.open('WinFiveBlessCar');
  const isOffered = player.sees(PRIZE_WINDOW);
  if (isOffered) await player.tap(PRIZE_WINDOW, OPENED_MS);
  return isOffered;
}

test.each([
  ['with the next period', periodReply(SECOND_PERIOD, 'first', 88)],
  ['after an answer that names no last ranking', periodReply(SECOND_PERIOD)],
  [
    'after one that still names the ranking before, whose prize he has had',
    periodReply(SECOND_PERIOD, 'older', 5),
  ],
  ['while the ended period stays named', periodReply(FIRST_PERIOD, 'first', 88)],
])('a prize that is told %s is offered once', async (_, settling) => {
  const player = await startAfterFirstPeriod(periodReply(FIRST_PERIOD));
  expect(await takesPrize(player, periodReply(FIRST_PERIOD, 'older', 5))).toBe(true);
  const offers = [await takesPrize(player, settling)];
  offers.push(await takesPrize(player, { ...settling, lastActiveKey: 'first', lastActiveReward: 88 }));
  expect(offers.filter(Boolean)).toHaveLength(1);
  await player.restart();
  for (const later of [
    periodReply(SECOND_PERIOD),
    periodReply(SECOND_PERIOD, 'older', 5),
    periodReply(SECOND_PERIOD, 'first'),
    periodReply(SECOND_PERIOD, 'first', 88),
  ])
    expect(await takesPrize(player, later)).toBe(false);
});

test.each([
  ['was taken before the next period began', 'older', periodReply(SECOND_PERIOD, 'older', 5), false],
  [
    'was named before the next period began, and never offered',
    'first',
    periodReply(FIRST_PERIOD, 'first', 5),
    true,
  ],
])(
  "the prize that the last version's record calls taken: it %s",
  async (_, lastActiveKey, reply, isOffered) => {
    const taken = { lastActiveKey, lastActiveReward: 5, lastActiveGet: true };
    const player = await startAfterFirstPeriod(reply, { activeRankKey: 'first', ...taken });
    expect(await takesPrize(player, reply)).toBe(isOffered);
  },
);

test('the coins of a ranking that won no cash come, though the one before it was named too long', async () => {
  const player = await startAfterFirstPeriod(periodReply(FIRST_PERIOD, 'older', 5));
  await takesPrize(player, periodReply(FIRST_PERIOD, 'older', 5));
  await takesPrize(player, periodReply(SECOND_PERIOD, 'older', 5));
  expect(player.sees('winGetCoin')).toBe(false);
  await takesPrize(player, periodReply(SECOND_PERIOD, 'first', 0));
  expect(player.sees('winGetCoin')).toBe(true);
});
