// After a jackpot round or a blessings period has ended, the backend can keep reporting it for days, until somebody starts the
// next one by hand.
import { expect, test } from 'vitest';
import { atLobby } from '../player/atLobby.ts';
import { overhearWindows } from '../player/overhear.ts';
import { HOUR, MINUTE } from '../player/time.ts';
import { wallet } from './steps.ts';

const SAVE = { level: 30, phoneNum: '13812345678' };
const QUIET = { active: '0' };

test("a jackpot prize that the player hasn't withdrawn is offered again only when they reopen the jackpot window", async () => {
  const { player } = await atLobby({ save: SAVE, visitor: true, switches: QUIET });
  const now = player.run.world.now();
  const reply = { error: 0, ActiveNumber: 5, ActiveEndTime: now + 5000, LastActiveReward: 1.5 };
  player.services.answer('millionCash.action', { reply });
  const opened = overhearWindows(player);
  const offers = () => opened().filter(prize => (prize as { value?: number })?.value === 1.5).length;
  await player.open('WinAllServerAwardActive');
  await player.tap('winGetAllServerAwardRedBag', 10 * MINUTE);
  expect([offers(), player.windows.at(-1)]).toEqual([1, 'winBindWx']);
  expect(player.services.requests('millionCash.action').length).toBeGreaterThan(100);
  player.closeWindows();
  player.services.clearRequests();
  await player.advance(10 * MINUTE);
  expect([offers(), player.services.requests('millionCash.action').length]).toEqual([
    1,
    expect.closeTo(10, -1),
  ]);
  await player.open('WinAllServerAwardActive');
  expect(offers()).toBe(2);
});

test("a blessings prize that the player hasn't withdrawn is offered again only when they reopen the blessings window", async () => {
  const { player } = await atLobby({ save: SAVE });
  const now = player.run.world.now();
  const period = { startDataTime: now - 2 * HOUR, stopReportDataTime: now - HOUR, endDataTime: now - MINUTE };
  const reply = {
    error: 0,
    activityData: { ...period, activeRankKey: '1_2' },
    lastActiveKey: '1_1',
    lastActiveReward: 5,
  };
  player.services.answer('vrkGetActiveData.action', { reply });
  player.game.GameMgr.Inst.initActiveData();
  await player.advance(1000);
  await player.open('WinFiveBlessCar');
  expect(player.windows).toEqual(['winfiveblesscar', 'winGetRankRedBag']);
  player.closeWindows();
  player.services.clearRequests();
  for (let minute = 0; minute < 5; minute++) {
    await player.advance(MINUTE);
    expect(player.windows).toEqual([]);
  }
  expect(player.services.requests('vrkGetActiveData.action').length).toBeLessThanOrEqual(6);
  await player.open('WinFiveBlessCar');
  expect([player.windows.at(-1), wallet(player)]).toEqual(['winGetRankRedBag', []]);
});
