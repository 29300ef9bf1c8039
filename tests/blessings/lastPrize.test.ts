// The cash of a ranking is offered until it is taken, whenever the backend tells of it, and never again.
import { expect, test } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { june } from '../../services/game/testBackend.ts';
import { OPENED_MS } from '../payout/steps.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { DAY, HOUR } from '../player/time.ts';
import { World } from '../player/World.ts';

const NEWS = 'vrkGetActiveData.action';
const PRIZE = 'winGetRankRedBag';

const period = (activeRankKey: string, start: number) => ({
  activeRankKey,
  startDataTime: start,
  stopReportDataTime: start + 7 * DAY - HOUR,
  endDataTime: start + 7 * DAY,
});
const FIRST = period('first', june(9));
const SECOND = period('second', june(16));

const told = (activityData: typeof FIRST, lastActiveKey?: string, lastActiveReward?: number) => ({
  error: 0,
  activityData,
  lastActiveKey,
  lastActiveReward,
});

/** When the first period is over. Until there are others, the backend gives this answer. */
const collector = (reply: object, save: SaveFields = {}) =>
  play({
    save: { level: 8, ...save },
    world: new World(june(16, 10)),
    before: ({ services }) => services.answer(NEWS, { reply }),
  });

/** Whether he is offered a prize after this answer, which he takes then. */
async function takesPrize(player: HeadlessPlayer, reply: object): Promise<boolean> {
  const { services, game } = player;
  services.lift();
  services.answer(NEWS, { reply });
  services.answer('vrkActiveRankDraw.action', { error: 0 });
  player.closeWindows();
  game.GameMgr.Inst.initActiveData();
  await player.advance(500);
  await player.open('WinFiveBlessCar');
  const isOffered = player.sees(PRIZE);
  if (isOffered) await player.tap(PRIZE, OPENED_MS);
  return isOffered;
}

test.each([
  ['with the next period', told(SECOND, 'first', 88)],
  ['after an answer that names no last ranking', told(SECOND)],
  ['after one that still names the ranking before, whose prize he has had', told(SECOND, 'older', 5)],
  ['while the ended period stays named', told(FIRST, 'first', 88)],
])('a prize that is told %s is offered once', async (_, settling) => {
  const player = await collector(told(FIRST));
  expect(await takesPrize(player, told(FIRST, 'older', 5))).toBe(true);
  const offers = [await takesPrize(player, settling)];
  offers.push(await takesPrize(player, { ...settling, lastActiveKey: 'first', lastActiveReward: 88 }));
  expect(offers.filter(Boolean)).toHaveLength(1);
  await player.restart();
  for (const later of [
    told(SECOND),
    told(SECOND, 'older', 5),
    told(SECOND, 'first'),
    told(SECOND, 'first', 88),
  ])
    expect(await takesPrize(player, later)).toBe(false);
});

test.each([
  ['was taken before the next period began', 'older', told(SECOND, 'older', 5), false],
  ['was named before the next period began, and never offered', 'first', told(FIRST, 'first', 5), true],
])(
  "the prize that the last version's record calls taken: it %s",
  async (_, lastActiveKey, reply, isOffered) => {
    const taken = { lastActiveKey, lastActiveReward: 5, lastActiveGet: true };
    const player = await collector(reply, { activeRankKey: 'first', ...taken });
    expect(await takesPrize(player, reply)).toBe(isOffered);
  },
);

test('the coins of a ranking that won no cash come, though the one before it was named too long', async () => {
  const player = await collector(told(FIRST, 'older', 5));
  await takesPrize(player, told(FIRST, 'older', 5));
  await takesPrize(player, told(SECOND, 'older', 5));
  expect(player.sees('winGetCoin')).toBe(false);
  await takesPrize(player, told(SECOND, 'first', 0));
  expect(player.sees('winGetCoin')).toBe(true);
});
