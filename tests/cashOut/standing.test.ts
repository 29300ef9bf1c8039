import { expect, test } from 'vitest';
import type { CashServerMessage } from '../../src/game/model/datavo/CashServerMessage.ts';
import { LEVEL_UP } from '../lobby/steps.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { levelRow } from '../player/steps.ts';
import { reword } from '../player/wording.ts';
import { atCenter, CASH, DRAW, oldPlayer } from './steps.ts';

const COUNTERS_REQUEST = 'vrkGetPlayerShow2.action';

const doubled = (key: number, days?: number, videos?: number) => ({
  DoubleCashTimes: { [key]: 1 },
  DoubleCashLoginDayCounts: { [key]: days },
  DoubleCashVideoCounts: { [key]: videos },
});
const afterTier = (...cashlist: number[]) => ({ cashlist });

type Case = [loginDays: number, counts: Partial<CashServerMessage>, save: object, says: string];
const CASES: Case[] = [
  [1, {}, {}, '0.3元 再登录1天，另有1项条件'],
  [2, {}, {}, '0.3元 再看1次视频可立即提现'],
  [2, { NewCashOutVideoCount1: 1 }, {}, '0.3元 '],
  [2, { NewCashOutVideoCount1: 1 }, { RedBag: 0.13 }, '0.3元 再攒0.17元可立即提现'],
  [1, doubled(1, 2, 0), {}, '0.6元 再登录3天，另有1项条件'],
  [1, doubled(1, 5, 4), {}, '0.6元 再看6次视频可双倍提现'],
  [1, doubled(1, 5, 10), {}, '0.6元 '],
  [1, doubled(1, 5, 10), { RedBag: 0.5 }, '0.6元 再攒0.1元可立即提现'],
  [5, { UserLevel: 39 }, afterTier(1), '0.5元 等级达到40级，另有1项条件'],
  [5, { UserLevel: 40, NewCashOutVideoCount2: 3 }, afterTier(1), '0.5元 再看7次视频可立即提现'],
  [5, { UserLevel: 40 }, { ...afterTier(1), isOld: 0 }, '0.5元 '],
  [7, { UserLevel: 48 }, afterTier(1, 2), '1元 等级达到49级，另有1项条件'],
  [7, { UserLevel: 49, NewCashOutVideoCountLimit3: 50 }, afterTier(1, 2), '1元 再看50次视频可立即提现'],
  [7, { UserLevel: 49, NewCashOutVideoCountLimit3: 50 }, { ...afterTier(1, 2), isOld: 0 }, '1元 '],
  [
    10,
    { ...doubled(8, 5, 60), NewCashOutVideoCountLimit8: 80 },
    afterTier(1, 2, 3),
    '4元 再看20次视频可双倍提现',
  ],
  [15, { NewCashOutVideoCountLimit9: 90 }, afterTier(1, 2, 3, 30), '3元 再看90次视频可立即提现'],
  [19, {}, afterTier(1, 2, 3, 30, 31), '1元 再登录2天，另有1项条件'],
  [20, {}, afterTier(1, 2, 3, 30, 31), '1元 再登录1天，另有1项条件'],
  [20, { CashOutNormalLoginDayCounts: { 11: 1 } }, afterTier(1, 2, 3, 30, 31), '1元 再看30次视频可立即提现'],
  [
    20,
    { ...doubled(11, 1, 5), CashOutNormalLoginDayCounts: { 11: 1 }, CashOutNormalVideoCounts: { 11: 30 } },
    afterTier(1, 2, 3, 30, 31),
    '2元 再看15次视频可双倍提现',
  ],
];

test('the next withdrawal shows its sum and what the player still needs for it', async () => {
  const { game } = await play();
  const { cashServerMessage, serverdata, data } = game.GameMgr.Inst;
  const usual = structuredClone({ ...cashServerMessage, RegisterType: 0 });
  const said = CASES.map(([LoginDayCount, counts, save]) => {
    const { RedBag = 99, isOld = 1, cashlist = [] } = save as Record<string, never>;
    Object.assign(cashServerMessage, usual, counts);
    Object.assign(serverdata, { LoginDayCount, IsOldUser1: isOld });
    Object.assign(data, { cashlist });
    data.currency.RedBag = RedBag;
    const { money, des, enable } = game.NewCashOutMgr.Inst.checkMainCashOut()!;
    expect(enable).toBe(!des);
    return `${money} ${des.replace(/<.*?>/g, '')}`;
  });
  expect(said).toEqual(CASES.map(([, , , says]) => says));
});

const TOP_LEVEL_PLAYER = {
  profile: { loginDays: 7, level: 49, isOld: false },
  account: { createTime: 0 },
  newcomer: { drawIndex: 8 },
  cashOut: { draws: { 1: 1, 2: 1, 18: 1 } },
};

test.each<[string, { save?: object; lobby: string; center: string; isReady: boolean }]>([
  [
    'a sum that new users get without videos',
    { lobby: '可立即提现', center: '条件已达成，可立即提现', isReady: true },
  ],
  [
    'a balance that is too low',
    {
      save: { currency: { RedBag: 0.1 } },
      lobby: '再攒0.9元可立即提现',
      center: '提现还需：再攒0.9元',
      isReady: false,
    },
  ],
])(
  'the lobby, the guide and the cash-out center show the same conditions for %s',
  async (_, { save, lobby, center, isReady }) => {
    const player = await atCenter(TOP_LEVEL_PLAYER, { save: { level: 49, cashlist: [1, 2], ...save } });
    expect(player.text('wincash.standing')).toBe(center);
    expect(player.text('lobbyscene.btn_newCashEnter')).toBe(`1元 ${lobby}`);
    await player.open('WinGuideToCash');
    expect(player.text('winGuideToCash.t_desc').replace(/\s/g, '')).toContain(lobby);
    await player.tap('winGuideToCash.btn_close');
    await player.tap(CASH);
    expect([player.windows.includes('winCashLottery'), player.services.requests(DRAW).length]).toEqual([
      isReady,
      0,
    ]);
  },
);

test.each<[string, (player: HeadlessPlayer) => void]>([
  [
    'the report of the new level is lost',
    ({ services }) => services.answer('zubSyncData.action', 'nothing', 1),
  ],
  ['the reply to the report is empty', player => reword(player, 'zubSyncData.action', () => '')],
  [
    'the first reply with the new conditions is lost',
    ({ services }) => services.answer(COUNTERS_REQUEST, 'nothing', 1),
  ],
])('a new level counts toward a withdrawal that needs it, even if %s', async (_, spoil) => {
  const player = await oldPlayer(
    {
      ...TOP_LEVEL_PLAYER,
      profile: { loginDays: 5, level: 39, isOld: false },
      cashOut: { draws: { 1: 1, 18: 1 } },
    },
    { save: { level: 39, cashlist: [1], currency: { Coin: levelRow(40).gold_lv, RedBag: 5 } } },
  );
  const banner = () => player.text('lobbyscene.btn_newCashEnter');
  expect(banner()).toBe('0.5元 等级达到40级可立即提现');
  spoil(player);
  await player.tap(LEVEL_UP);
  await player.waitFor(() => banner() === '0.5元 可立即提现');
});
