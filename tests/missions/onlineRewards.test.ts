import { expect, test } from 'vitest';
import { overhearEvents } from '../player/overhear.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { DAY } from '../player/time.ts';

const [NOT_YET, READY, CLAIMED] = [0, 1, 2];

const steps = ({ game }: HeadlessPlayer) =>
  [0, 1, 2, 3].map(id => game.OnlineMgr.Inst.getOnlineRewardStateById(id));

test('a minute in the game earns the first reward for playing time, which can be claimed once a day', async () => {
  const player = await play();
  const online = player.game.OnlineMgr.Inst;
  online.setOnlineTime(58_000);
  await player.advance(1000);
  expect(online.isHaveOnlineReward()).toBe(false);
  await player.advance(1000);
  expect(steps(player)).toEqual([READY, NOT_YET, NOT_YET, NOT_YET]);
  expect(online.isHaveOnlineReward()).toBe(true);

  const events = overhearEvents(player, 'Game_OnlineRewardState_Change');
  online.setOnlineRewardState(0, 1);
  expect([events.length, online.isHaveOnlineReward()]).toEqual([1, false]);
  await player.restart();
  expect(steps(player)).toEqual([CLAIMED, NOT_YET, NOT_YET, NOT_YET]);
  await player.restart({ awayMs: DAY });
  expect(steps(player)).toEqual([NOT_YET, NOT_YET, NOT_YET, NOT_YET]);
});

test('playing time is counted up to ten minutes, when all its rewards are ready', async () => {
  const player = await play();
  player.game.OnlineMgr.Inst.setOnlineTime(598_000);
  await player.advance(5000);
  expect(player.stored.onlineData.time).toBe(600_000);
  expect(steps(player)).toEqual([READY, READY, READY, READY]);
});
