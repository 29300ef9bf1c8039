import { expect, test, vi } from 'vitest';
import { atLobby } from '../player/atLobby.ts';
import { pickPacket } from './steps.ts';

test('of five red packets, the one that the player picks shows the sum of their withdrawal', async () => {
  const { player } = await atLobby();
  const callBack = vi.fn();
  await player.open('WinCashlottery', { isDouble: true, config: { id: 2 }, callBack });
  expect(player.canTap('winCashLottery.red3')).toBe(false);
  await pickPacket(player, 'red3');
  await player.advance(1200);
  const shown = [3, 4, 5, 1, 2].map(index =>
    Number.parseFloat(player.text(`winCashLottery.red${index}.t_money`)),
  );
  const bounds = [1, 1, 0.2, 0.6, 0.6, 1, 1, 20, 20, 40];
  expect(
    shown.map((yuan, index) => yuan >= bounds[2 * index] && yuan <= bounds[2 * index + 1]),
  ).not.toContain(false);
  expect(callBack).not.toHaveBeenCalled();
  await player.doubleTap('winCashLottery.btn_cash');
  expect(callBack).toHaveBeenCalledOnce();

  await player.open('WinCashlottery', { isDouble: false, config: null, callBack });
  await player.advance(2000);
  expect(player.text('winCashLottery')).not.toContain('元');
  expect(player.sees('winCashLottery.btn_cash')).toBe(false);
});

test('the red packet that the player picks shows its sum and can be withdrawn, even if its animation file is missing', async () => {
  const { player } = await atLobby();
  player.run.files.broken.add('res/ani/kaihongbao3.sk');
  const { revealPrize } = await import('../../src/game/view/windows/payout/revealPrize.ts');
  const draw = vi.fn();
  revealPrize(0.5, draw);
  await pickPacket(player);
  expect(player.sees('winCashLottery.red1.t_money') && player.text('winCashLottery.red1.t_money')).toBe(
    '0.5元',
  );
  await player.tap('winCashLottery.btn_cash');
  expect([draw.mock.calls.length, player.windows]).toEqual([1, []]);
});
