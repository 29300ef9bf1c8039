// These tests check how many requests idle players send while the backend is down or slow, and how soon the game is up to date
// afterwards.
import { expect, test } from 'vitest';
import type { Order } from '../../services/index.ts';
import { SCENES, STATES, TRIES } from '../arcade/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { wakeAt } from '../player/steps.ts';
import { DAY } from '../player/time.ts';
import { watchVideo } from '../videos/steps.ts';

const MINUTE = 60_000;

async function requestsInAMinute(player: HeadlessPlayer, action?: string): Promise<number> {
  player.services.clearRequests();
  await player.advance(MINUTE);
  return player.services.requests(action).length;
}

/** What the game knows about the day, the blessings period and the jackpot round. All three change with time. */
const knownDayAndRounds = ({ game: { GameMgr, AllServerAwardActiveMgr } }: HeadlessPlayer) => [
  GameMgr.Inst.serverdata.LoginDayCount,
  GameMgr.Inst.data.activeRankKey,
  AllServerAwardActiveMgr.Inst.allSerAwardActiveData?.phase,
];

test.each<[what: string, action: string, order: Order]>([
  ['no service answers', '*', 'nothing'],
  ['the backend alone fails', 'game', 'nothing'],
  ['the jackpot alone fails', 'campaign', 'nothing'],
  ['one action fails', 'newPlayerDataLogin.action', 'nothing'],
  ['every answer comes too late', '*', { delay: 3000 }],
  ['every request is refused', '*', { error: 1 }],
])('a phone that wakes up after a day sends only few requests while %s', async (_, action, order) => {
  const player = await play({ save: { level: 30 } });
  player.services.answer(action, order);
  wakeAt(player, player.run.world.now() + DAY);
  await player.advance(2 * MINUTE);
  expect(await requestsInAMinute(player)).toBeLessThanOrEqual(20);
});

test('ten unreported videos cause no more requests than one, and all are counted within a minute after the outage', async () => {
  const player = await play({ save: { level: 30 } });
  player.services.answer('game', 'nothing');
  for (let video = 0; video < 10; video++) {
    await watchVideo(player);
    await player.advance(VIDEO_OVER_MS);
  }
  await player.advance(2 * MINUTE);
  expect(await requestsInAMinute(player)).toBeLessThanOrEqual(20);
  player.services.lift();
  await player.advance(MINUTE);
  expect(player.services.player(player.openid).newcomer.videos).toBe(10);
});

test('a video watched during an outage is counted only once, even if the reply to its later report is an error', async () => {
  const player = await play({ save: { level: 30 } });
  player.services.setManner({ countsLateMs: 4500 });
  player.services.answer('game', 'nothing');
  await watchVideo(player);
  await player.advance(MINUTE);
  player.services.lift();
  player.services.answer('vrkendVideo2.action', { gateway: 504 }, 1);
  await player.restart();
  await player.advance(2 * MINUTE);
  expect(player.services.player(player.openid).newcomer.videos).toBe(1);
});

test("if the backend refuses to send its counts after a video, the game doesn't keep asking for them", async () => {
  const player = await play({ save: { level: 30 } });
  player.services.answer('vrkGetPlayerShow2.action', { error: 1 });
  await watchVideo(player);
  await player.advance(3000);
  expect(await requestsInAMinute(player, 'vrkGetPlayerShow2.action')).toBe(0);
});

test.each<[how: string, withinMs: number, act: (player: HeadlessPlayer) => unknown]>([
  ['nobody touches', MINUTE, () => {}],
  ['wakes up', 4000, player => wakeAt(player, player.run.world.now() + MINUTE)],
  ['shows another window', 4000, player => player.open('WinSetting')],
])(
  'after an outage of a week, a phone that %s knows the new day and the new jackpot round within %d ms',
  async (_, withinMs, act) => {
    const player = await play({ save: { level: 30 } });
    await player.advance(1000);
    const [days, period, round] = knownDayAndRounds(player);
    player.services.answer('*', 'nothing');
    wakeAt(player, player.run.world.now() + 7 * DAY);
    await player.advance(5 * MINUTE);
    expect(knownDayAndRounds(player)).toEqual([days, period, round]);
    player.services.lift();
    await act(player);
    await player.advance(withinMs);
    expect(knownDayAndRounds(player)).toEqual([
      Number(days) + 1,
      expect.not.stringContaining(String(period)),
      Number(round) + 7,
    ]);
  },
);

test('a phone that wakes up without a network notices the new day soon after the network returns', async () => {
  const player = await play({ save: { level: 30 } });
  await player.advance(1000);
  const [days] = knownDayAndRounds(player);
  player.services.answer('*', 'nothing');
  wakeAt(player, player.run.world.now() + DAY);
  await player.advance(5 * MINUTE);
  wakeAt(player, player.run.world.now() + MINUTE);
  await player.advance(1000);
  player.services.lift();
  await player.advance(6000);
  expect(knownDayAndRounds(player)[0]).toBe(Number(days) + 1);
});

test("phones that lose the backend in the same second don't all ask for it again in the same second", async () => {
  const seconds = new Set<number>();
  for (let phone = 0; phone < 3; phone++) {
    const player = await play({ save: { level: 30 } });
    const lostAt = player.run.world.now() + DAY;
    player.services.answer('game', 'nothing');
    wakeAt(player, lostAt);
    await player.advance(3 * MINUTE);
    const [last] = player.services.requests('vrkLogin.action').slice(-1);
    seconds.add(Math.floor((last.time - lostAt) / 1000));
  }
  expect(seconds.size).toBeGreaterThan(1);
});

test('while the backend is down, the game checks at most five times a minute whether its balance reports have arrived', async () => {
  const player = await play({ save: { level: 30 } });
  player.services.answer('game', { status: 500 });
  player.services.clearRequests();
  for (let packet = 0; packet < 12; packet++) {
    player.game.GameDataMgr.Inst.AddRedBag(0.1);
    await player.advance(5000);
  }
  expect(player.services.requests('zubSyncData.action').length).toBeGreaterThanOrEqual(12);
  expect(player.services.requests('vrkGetPlayerShow2.action').length).toBeLessThanOrEqual(5);
});

test("a request that is never answered doesn't hold up other requests", async () => {
  const player = await play({ save: { level: 30 }, switches: { active: '0' } });
  player.services.answer('vrkLogin.action', 'nothing');
  wakeAt(player, player.run.world.now() + DAY);
  await player.advance(MINUTE);
  player.services.answer(STATES.turtle, 'nothing', 1);
  await player.open(SCENES.turtle);
  await player.advance(MINUTE);
  expect(player.text(TRIES.turtle)).toBe('5次');
});
