/*
 * Calls the lottery's manager directly, without its window, to check what draws and sign-ins pay.
 * Drawing a code and paying it are two separate calls: getLotteryResult picks a code, and
 * getLotteryAward pays it and takes one draw away.
 */
import { expect, test } from 'vitest';
import { play } from '../player/play.ts';

test.each([
  { code: 108, text: '红包碎片*8', stored: { redPieces: 8, lotteryRed: 47, phonePieces: 0 }, bars: 0 },
  { code: 205, text: '手机碎片*5', stored: { phonePieces: 5, lotteryPhone: 90, redPieces: 0 }, bars: 0 },
  { code: 300, text: '大量仙玉', stored: { redPieces: 0, phonePieces: 0 }, bars: 5 },
])('a lottery draw is used up only when its prize is paid ($text)', async ({ code, text, stored, bars }) => {
  const player = await play({ save: { lotteryCount: 2 } });
  const lottery = player.game.LotteryMgr.inst;
  const coins = player.stored.currency.Coin;
  lottery.getLotteryResult();
  // Picking a code leaves both draws in place; the count falls to 1 when the award is paid below.
  expect(lottery.lotteryCount).toBe(2);
  expect(lottery.getLotteryDiscribe(code)).toBe(text);
  lottery.getLotteryAward(code);
  expect(player.stored).toMatchObject({ ...stored, lotteryCount: 1, lotteryHistoryList: [code] });
  expect(player.stored.currency.Coin - coins).toBe(bars * player.game.LevelMgr.Inst.config.gold_click);
});

test('the lottery allows one sign-in a day, and seven sign-ins bring 70 pieces of a phone in total', async () => {
  const player = await play();
  const lottery = player.game.LotteryMgr.inst;
  // Clearing hasSigned stands for a new day, and the second sign() on that day must add nothing.
  // The rewards are 5, 5, 5, 10, 10, 15 and 20, and an eighth day brings none.
  const owned = Array.from({ length: 8 }, () => {
    lottery.hasSigned = false;
    lottery.sign();
    lottery.sign();
    return player.stored.phonePieces;
  });
  expect(owned).toEqual([5, 10, 15, 25, 35, 50, 70, 70]);
  expect(player.stored).toMatchObject({ lotterySignCount: 7, lotteryPhone: 95 });
});

test('200 lottery draws bring fewer than 100 pieces of a red packet and fewer than 30 pieces of a phone', async () => {
  const { game } = await play({ save: { lotteryCount: 200 } });
  const lottery = game.LotteryMgr.inst;
  // The loop ends because getLotteryAward lowers the count; without that call it would run
  // forever.
  while (lottery.lotteryCount > 0) {
    const code = lottery.getLotteryResult();
    expect(lottery.lotteries).toContain(code);
    lottery.getLotteryAward(code);
  }
  expect(lottery.redCount).toBeGreaterThan(50);
  expect(lottery.redCount).toBeLessThan(100);
  expect(lottery.phoneCount).toBeLessThan(30);
});
