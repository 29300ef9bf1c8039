import { expect, test } from 'vitest';
import { atLobby } from '../player/atLobby.ts';

test('the list of balance changes is empty at first, and then shows the newest change at the top', async () => {
  const { player } = await atLobby();
  const data = player.game.GameDataMgr.Inst;
  await player.open('WinRedBagDetails');
  expect(player.sees('winRedBagDetails.txt_nodata')).toBe(true);
  await player.tap('winRedBagDetails.btn_close');
  data.AddRedBag(1.35, 10);
  data.ReduceRedBag(0.3, 0);
  data.ReduceRedBag(1, 26);
  await player.open('WinRedBagDetails');
  const rows = [0, 1, 2].map(row => player.text(`winRedBagDetails.list.${row}`).replace(/ \S+ \S+:\d\d/, ''));
  expect(rows).toEqual([
    '红包兑换叠乌龟次数 -1元',
    '红包提现 红包提现0.3元，实际到账0.3元 -0.3元',
    '转盘红包 +1.35元',
  ]);
  expect(player.sees('winRedBagDetails.txt_nodata')).toBe(false);
});

test('each red packet lists only its own withdrawals, the oldest first and rounded down to cents', async () => {
  const logs = (...amounts: number[]) => amounts.map(money => ({ money, timestamp: 1e12 }));
  const { player } = await atLobby({ save: { cattleCashList: logs(0.459, 2), levelUpCashList: logs(0.29) } });
  const amounts = () => player.text('winRedCashListCommon.list').match(/\+\S+/g);
  await player.open('WinRedCashListCommon', { type: 4 });
  expect(amounts()).toEqual(['+0.45元', '+2.00元']);
  await player.open('WinRedCashListCommon', { type: 999 });
  expect(amounts()).toEqual(['+0.29元']);
});
