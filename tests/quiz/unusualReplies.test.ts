// The quiz must work with every correct backend, even if it formats its replies differently or sends them late.
import { expect, test } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { MINUTE } from '../player/time.ts';
import { atCourt } from './steps.ts';

const WITHOUT_BLESSINGS = { switches: { active: '0' } };
const START_BUTTON = 'judgescene.btn_start';

// Builds four cases by pairing each of the two actions with an empty reply and with status 500.
// `as const` keeps every pair a tuple, so the test receives an action and an order.
test.each(
  ['mkAnswer.action', 'mkEnd.action'].flatMap(action =>
    (['empty', { status: 500 }] as Order[]).map(order => [action, order] as const),
  ),
)('another quiz game can begin even if %s was answered with %j', async (action, order) => {
  const { player, start, miss, choose } = await atCourt(WITHOUT_BLESSINGS);
  // Without a count the order applies to each request of this kind, in the second game as well as
  // the first.
  player.services.answer(action, order);
  await start();
  for (let misses = 0; misses < 3; misses++) await miss();
  await choose('winJudgeResult.btn_leave');
  await player.advance(MINUTE);
  player.closeWindows();
  await start();
});

test.each([
  [3000, 2],
  [6000, 3],
])('a quiz game can begin even if every reply takes %i ms', async (delay, mostTaps) => {
  const { player } = await atCourt();
  await player.open('LobbyScene');
  for (const action of ['mkStart', 'mkIndex']) player.services.answer(`${action}.action`, { delay });
  await player.open('JudgeScene');
  await player.advance(20_000);
  // A slow reply may make a tap fail, so the player may try again, but only `mostTaps` times. The
  // loop ends early once the button can't be tapped, which means that the game is starting.
  for (let tap = 0; tap < mostTaps && player.canTap(START_BUTTON); tap++) {
    await player.tap(START_BUTTON, 1000);
    await player.waitFor(() => !player.sees('loadingComp'));
  }
  // However many taps it took, only one game may be counted.
  expect(player.stored.judge_curTimeHasPlayCount).toBe(1);
});

test("a running quiz game and the player's rank are kept if a reply leaves them out", async () => {
  const { player, start, answer, asked } = await atCourt();
  const { services, openid } = player;
  services.setPlayer(openid, { quiz: { best: { rightCount: 20, useTime: 60 } } });
  await start();
  await answer(true);
  await asked();
  await player.restart();
  // These replies report success but carry neither questions nor rank. The app must read that as
  // "not told", not as "no game" or "no rank".
  services.answer('mkIndex.action', { reply: { error: 0 } }, 2);
  await player.open('JudgeScene');
  await player.advance(3000);
  // The game may resume by itself or wait for a tap; both are accepted. Question 2 of 20 then
  // shows that the first answer was kept.
  if (player.canTap(START_BUTTON)) await player.tap(START_BUTTON);
  await asked();
  expect([player.text('judgescene.t_cur'), player.stored.judge_paidCount]).toEqual(['第2/20题', 0]);

  await player.open('LobbyScene');
  await player.open('JudgeScene');
  expect(player.text('judgescene.t_rank')).toBe('实时排名:1');
  services.answer('mkIndex.action', { reply: { error: 0 } });
  await player.open('LobbyScene');
  await player.open('JudgeScene');
  expect(player.text('judgescene.t_rank')).toBe('实时排名:1');
});
