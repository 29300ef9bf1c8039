// What a backend that is down or slow hears of its idle players, and how soon they are up to date when it returns.
import { expect, test } from 'vitest';
import type { Order } from '../../services/index.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { wakeAt } from '../player/steps.ts';
import { DAY } from '../player/time.ts';
import { watchVideo } from '../videos/steps.ts';

const MINUTE = 60_000;

async function requestsInAMinute(player: HeadlessPlayer): Promise<number> {
  player.services.clearRequests();
  await player.advance(MINUTE);
  return player.services.requests().length;
}

test.each<[what: string, action: string, order: Order]>([
  ['no service answers', '*', 'nothing'],
  ['the backend alone fails', 'game', 'nothing'],
  ['the jackpot alone fails', 'campaign', 'nothing'],
  ['one action fails', 'newPlayerDataLogin.action', 'nothing'],
  ['every answer comes too late', '*', { delay: 3000 }],
  ['every request is refused', '*', { error: 1 }],
])('a phone that has slept a day sends few requests while %s', async (_, action, order) => {
  const player = await play({ save: { level: 30 } });
  player.services.answer(action, order);
  wakeAt(player, player.run.world.now() + DAY);
  await player.advance(2 * MINUTE);
  expect(await requestsInAMinute(player)).toBeLessThanOrEqual(20);
});

test('ten lost videos ask no more often than one, and all count within a minute of the return', async () => {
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

test.each([
  ['wakes up', (player: HeadlessPlayer) => wakeAt(player, player.run.world.now() + MINUTE)],
  ['shows another window', (player: HeadlessPlayer) => player.open('WinSetting')],
])('after an outage a phone that %s is up to date at once', async (_, act) => {
  const player = await play({ save: { level: 30 } });
  const { GameMgr } = player.game;
  const { serverdata } = GameMgr.Inst;
  player.services.answer('*', 'nothing');
  wakeAt(player, player.run.world.now() + DAY);
  await player.advance(5 * MINUTE);
  player.services.lift();
  await act(player);
  await player.advance(1000);
  expect(GameMgr.Inst.serverdata).not.toBe(serverdata);
});
