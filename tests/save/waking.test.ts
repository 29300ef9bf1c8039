import { expect, test } from 'vitest';
import { june } from '../../services/game/testBackend.ts';
import { collector } from '../blessings/steps.ts';
import { wakeAt } from '../player/steps.ts';
import { World } from '../player/World.ts';

const SUNDAY_EVENING = june(15, 19);
const MONDAY_MORNING = june(16, 9);

test('a phone that wakes up in a new week starts the new day, ranking and jackpot round once the network works', async () => {
  const player = await collector(
    { fiveBlessCar: 12, dailyShakeCount: 4 },
    { world: new World(SUNDAY_EVENING), save: { level: 30 } },
  );
  const { GameMgr, AllServerAwardActiveMgr } = player.game;
  const jackpot = () => AllServerAwardActiveMgr.Inst.allSerAwardActiveData!;
  const { data } = GameMgr.Inst;
  const newOwners = () => GameMgr.Inst.getRedTowerRankData!.todayList;
  const before = {
    key: data.activeRankKey,
    round: jackpot().phase,
    login: GameMgr.Inst.serverdata,
    newOwners: newOwners(),
  };

  player.services.answer('*', 'nothing');
  wakeAt(player, MONDAY_MORNING);
  await player.advance(6500);
  player.services.lift('*');
  await player.advance(6000);

  expect(data).toMatchObject({
    dailyShakeCount: 0,
    lastFiveBlessCar: 12,
    fiveBlessCar: 0,
    canGetFIveCar: true,
  });
  expect(data.activeRankKey).not.toBe(before.key);
  expect(GameMgr.Inst.serverdata).not.toBe(before.login);
  expect(newOwners()).not.toEqual(before.newOwners);
  expect(jackpot().phase).toBe(before.round + 1);
  expect(Math.abs(jackpot().countDown - (june(16, 20) - player.run.world.now()))).toBeLessThan(1500);
  expect(player.page('lobbyscene.btn_allServerAward', 'c1')).toBe(1);
});
