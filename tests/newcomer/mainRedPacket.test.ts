import { expect, test } from 'vitest';
import { play } from '../player/play.ts';

test.each([
  { yuan: 0, progress: 0, money: 0 },
  { yuan: 0.129, progress: 43, money: 0.12 },
  { yuan: 0.29, progress: 96.67, money: 0.29 },
  { yuan: 0.57, progress: 100, money: 0.57 },
])(
  'with $yuan yuan, the main red packet is $progress percent full and can pay $money yuan',
  async ({ yuan, progress, money }) => {
    const { game } = await play();
    game.GameMgr.Inst.cashServerMessage.LevelFailReward = yuan;
    expect(game.MainRedMgr.Inst.getMainRedProgress).toBeCloseTo(progress);
    expect(game.MainRedMgr.Inst.getRedBagMoney).toBe(money);
  },
);
