import { expect, test } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import type { Patch } from '../../services/Players.ts';
import type { PlayerRecord } from '../../services/playerRecord.ts';
import { pickPacket, wallet } from '../payout/steps.ts';
import { atLobby } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { sleepOverNight } from '../player/steps.ts';
import { atCenter, atDraws, CASH, DRAW, oldPlayer } from './steps.ts';

const READY_FOR_FIRST_TIER = { profile: { loginDays: 3 }, cashOut: { videos: { 1: 1 } } };
const doubled = (days: number, videos: number) => ({
  profile: READY_FOR_FIRST_TIER.profile,
  cashOut: { videos: { 1: 1 }, doubled: { 1: 1 }, doubleDays: { 1: days }, doubleVideos: { 1: videos } },
});
const amounts = (player: HeadlessPlayer) => player.text('wincash.list').match(/\S+元/g);

async function withdraw(player: HeadlessPlayer, thenMs = 300): Promise<void> {
  await player.tap(CASH);
  await pickPacket(player);
  await player.tap('winCashLottery.btn_cash', thenMs);
}

test.each([
  ['single', READY_FOR_FIRST_TIER, 0.3, 3300],
  ['doubled', doubled(5, 10), 0.6, 3306],
])(
  'a %s withdrawal shows the same sum everywhere, from its card in the cash-out center to the payment records',
  async (_, fields, yuan, report) => {
    const player = await atCenter(fields);
    expect(amounts(player)).toEqual([`${yuan}元`, '???元', '???元', '???元', '???元']);
    await player.tap(CASH);
    await pickPacket(player);
    expect(player.text('winCashLottery.red1.t_money')).toBe(`${yuan}元`);
    await player.doubleTap('winCashLottery.btn_cash');
    await player.waitFor('winGetCashSuccess');
    expect(player.words).toContain(`提现成功+${yuan}元`);
    expect(player.stored).toMatchObject({ cashlist: [1], currency: { RedBag: 5 - yuan, RedBaged: yuan } });
    await player.tap('winGetCashSuccess.btn_sure');
    expect([wallet(player), player.reports(report)]).toEqual([[yuan], [expect.stringContaining(`${yuan} `)]]);
    expect(amounts(player)).toEqual(['0.5元', '???元', '???元', '???元']);
    await player.tap(CASH);
    expect(player.words).toContain('已向服务器发送提现请求，请稍等片刻');
    await player.tap('wincash.btn_redbagDetails');
    expect(player.text('winRedBagDetails.list.0.txt_money')).toBe(`-${yuan}元`);
  },
);

test("a withdrawal that the player has doubled pays the doubled sum, even if a smaller one before it hasn't been made", async () => {
  const double = { doubled: { 3: 1 }, doubleDays: { 3: 5 }, doubleVideos: { 3: 50 } };
  const known = { profile: { loginDays: 20, level: 49 }, cashOut: double };
  const player = await atCenter(known, { save: { level: 49, cashlist: [1] } });
  await player.tap('wincash.list.1', 3000);
  await withdraw(player, 1000);
  expect([wallet(player), player.stored.currency.RedBag]).toEqual([[2], 3]);
});

test.each<[Patch<PlayerRecord>, number, number, string]>([
  [{}, 3, 0, '需要累计登录2天 （已累计登录1天）'],
  [READY_FOR_FIRST_TIER, 3, 0, '累计观看1次视频，即可以提现 （已观看视频:1次）'],
  [doubled(2, 0), 3, 0, '双倍提现需要额外登录5天 （已额外登录2天）'],
  [doubled(5, 4), 3, 0, '额外观看10次视频，即可双倍提现 （已额外观看视频:4次）'],
  [{ profile: { loginDays: 5, level: 39 } }, 39, 1, '需要等级达到40级 （当前等级：39级）'],
  [{ profile: { loginDays: 10 } }, 3, 3, '提现上一档位后，可提现'],
])(
  'the cash-out center says what is missing: with %j at level %i, card %i says "%s"',
  async (fields, level, card, words) => {
    const player = await atCenter(fields, { save: { level } });
    await player.tap(`wincash.list.${card}`, 3000);
    expect(player.sees('wincash.cashTip') && player.text('wincash.cashTip')).toBe(words);
  },
);

test('the tip on the first card in the cash-out center disappears by itself, but the list of missing conditions stays', async () => {
  const player = await atCenter({});
  expect(player.sees('wincash.cashTip')).toBe(true);
  await player.advance(2000);
  expect([player.sees('wincash.cashTip'), player.text('wincash.standing')]).toEqual([
    false,
    '提现还需：再登录1天，再看1次视频',
  ]);
});

test.each<[string, { known?: Patch<PlayerRecord>; balance: number; toast: string; requests: number }]>([
  ['a day of login is missing', { balance: 5, toast: '次日登录，可立即提现到微信', requests: 1 }],
  [
    'a video is missing',
    {
      known: { profile: READY_FOR_FIRST_TIER.profile },
      balance: 5,
      toast: '累计观看1次视频，可立即提现到微信',
      requests: 1,
    },
  ],
  [
    'the balance is too low for the doubled sum',
    { known: doubled(5, 10), balance: 0.5, toast: '红包余额不足,无法提现', requests: 0 },
  ],
])(
  "a withdrawal that isn't possible yet pays nothing, and a message says why: %s",
  async (_, { known = {}, balance, toast, requests }) => {
    const player = await atCenter(known, { save: { currency: { RedBag: balance } } });
    await player.tap(CASH);
    expect(player.words).toContain(toast);
    expect([player.windows, player.services.requests(DRAW).length]).toEqual([['wincash'], requests]);
  },
);

test.each<[Order, number, string]>([
  [{ error: 2004 }, 300, '今日全服提现金额已达上限，请于明日尽早提现'],
  [{ error: 2008 }, 300, '等级达到1级，可立即提现到微信'],
  [{ error: 999 }, 300, '提现失败，请重新尝试'],
  ['nonsense', 300, 'Json解析出错'],
  [{ reply: { error: 0, Draw: '{' } }, 300, 'Json解析出错'],
  ['nothing', 2300, '未收到提现结果，请留意微信零钱'],
])(
  'if a withdrawal is answered with %j, the balance stays the same and the player sees a message',
  async (order, ms, toast) => {
    const player = await atCenter(READY_FOR_FIRST_TIER);
    player.services.answer(DRAW, order);
    await withdraw(player, ms);
    expect(player.words).toContain(toast);
    expect([player.windows, player.stored.currency.RedBag, amounts(player)?.[0]]).toEqual([
      ['wincash'],
      5,
      '0.3元',
    ]);
  },
);

test.each([
  { nextReply: 'arrives', toast: '提现成功+0.3元', tries: 1 },
  { nextReply: 'is lost, too', toast: '未收到提现结果，请留意微信零钱', tries: 2 },
])(
  'if the reply to a withdrawal is lost, the sum is still taken off the balance exactly once (the next reply $nextReply)',
  async ({ toast, tries }) => {
    const player = await atCenter(READY_FOR_FIRST_TIER);
    player.services.answer(DRAW, 'lost', 1);
    if (tries > 1) player.services.answer('vrkGetPlayerShow2.action', 'nothing');
    await withdraw(player, 0);
    await player.waitFor(() => player.words.includes(toast), 5000);
    if (tries > 1) {
      await player.advance(30_000);
      await withdraw(player);
      expect(player.words).toContain('你已提现过此档位，无法重复提现');
    }
    expect([wallet(player), player.stored.cashlist, amounts(player)?.[0]]).toEqual([[0.3], [1], '0.5元']);
    expect(player.stored.currency).toMatchObject({ RedBag: 4.7, RedBaged: 0.3 });
  },
);

test.each([
  ['WinCash', 'wincash', 1, '提现还需：再登录1天'],
  ['WinGuideToCash', 'winGuideToCash', 1, '明日登录'],
  ['WinNewPlayerCashOut', 'winNewPlayerCashOut', 20, '额外登录1天(0/1)'],
])(
  'if %s is open at midnight, it updates how many login days the next withdrawal still needs',
  async (window, panel, loginDays, day) => {
    const cashOut = { videos: { 1: 1 }, draws: { 18: 1 } };
    const player = await oldPlayer({ profile: { loginDays }, cashOut });
    await player.open(window);
    expect(player.text(panel)).toContain(day);
    await sleepOverNight(player);
    expect(player.text(panel)).not.toContain(day);
  },
);

test("a late reply doesn't change the card that the player has chosen in the cash-out center", async () => {
  const player = await oldPlayer({
    profile: { loginDays: 25, level: 40 },
    cashOut: { videos: { 1: 1, 2: 10 } },
  });
  player.services.answer('vrkGetPlayerShow2.action', { delay: 1500 });
  await player.open('WinCash');
  await player.tap('wincash.list.1', 2000);
  await player.tap(CASH);
  await pickPacket(player);
  expect(player.text('winCashLottery.red1.t_money')).toBe('0.5元');
});

test('after watching the daily video in the cash-out guide, the player can withdraw 0.3 yuan', async () => {
  const player = await atCenter({ cashOut: { signIns: 1 } });
  const cards = () => player.text('wincash.list').split(' ').slice(0, 4);
  expect(cards()).toEqual(['0.3元', '可提现', '0.3元', '登录2天']);
  await withdraw(player);
  await player.tapWhenThere('winGetCashSuccess.btn_sure');
  expect([wallet(player), cards()]).toEqual([[0.3], ['0.3元', '登录2天', '???元', '登录5天']]);
});

test('after the list of withdrawals was scrolled, its chosen card is visible when the cash-out center opens again', async () => {
  const player = await atCenter({ cashOut: { signIns: 1 } });
  await player.drag('wincash.list', { x: -200 });
  expect(player.canTap('wincash.list.0')).toBe(false);
  await player.tap('wincash.btn_back');
  await player.open('WinCash');
  expect(player.canTap('wincash.list.0')).toBe(true);
});

test('if the backend refuses a withdrawal earned by signing in, the next attempt withdraws a regular sum instead', async () => {
  const player = await atCenter({
    ...READY_FOR_FIRST_TIER,
    cashOut: { ...READY_FOR_FIRST_TIER.cashOut, signIns: 1 },
  });
  player.services.answer(DRAW, { error: 2102 }, 1);
  await withdraw(player, 31_000);
  await withdraw(player);
  expect([wallet(player), player.stored.cashlist]).toEqual([[0.3], [1]]);
  await player.open('WinGuideToCash');
  expect(player.text('winGuideToCash.t_desc')).toContain('视频打卡1次');
});

test('a withdrawal that is confirmed late is taken off the balance, even if the cash-out center was closed in the meantime', async () => {
  const player = await atCenter(READY_FOR_FIRST_TIER);
  player.services.answer(DRAW, { delay: 1500 });
  await withdraw(player);
  await player.tap('wincash.btn_back', 2000);
  expect([player.windows, player.stored.currency.RedBag]).toEqual([['winGetCashSuccess'], 4.7]);
});

test.each([
  ['the cash button', CASH, ['wincash', 'winCashLottery']],
  ['the note about the account', 'wincash.txt_bindWx', ['wincash']],
])(
  'in the cash-out center, a visitor can bind a messenger account by tapping %s',
  async (_, button, windows) => {
    const player = await atCenter(READY_FOR_FIRST_TIER, { visitor: true });
    await player.tap(button);
    await player.tap('winBindWx.btn_go', 1500);
    expect([player.windows, player.text('wincash.txt_bindWx')]).toEqual([windows, '已绑定微信']);
  },
);

test("a new player's first card in the cash-out center leads to the offers of the first day", async () => {
  const { player } = await atLobby();
  await player.open('WinCash');
  await player.tap('wincash.list.0');
  expect(player.windows).toEqual(['newCashMainOne']);
});

test("after the first of a new player's draws, the cash-out center and the guide offer the next one", async () => {
  const player = await atDraws({ level: 12, next: 1, videosSinceLast: 30 });
  await player.open('WinGuideToCash');
  await player.advance(500);
  expect(player.text('winGuideToCash.t_desc').replace(/\s/g, '')).toBe('可立即提现0.5元');
  await player.tap('winGuideToCash.btn_signup', 500);
  expect(player.text('wincash.list.0')).toBe('0.5元 可提现');
  await player.tap(CASH);
  expect(player.windows).toEqual(['newCashMainTwo']);
});

test.each([
  ['the first draw', { next: 0 }],
  ['the second draw', { next: 1 }],
  [
    'the second draw, and the backend offers to double the other sum',
    { next: 1, cashOut: { doubled: { 2: 1 } } },
  ],
])(
  'if a new player still has to watch videos for %s, the cash-out center and the guide show another sum that is ready',
  async (_, draws) => {
    const player = await atDraws({ ...draws, level: 40 });
    await player.open('WinGuideToCash');
    await player.advance(500);
    expect(player.text('winGuideToCash.t_desc').replace(/\s/g, '')).toBe('可立即提现0.5元');
    await player.tap('winGuideToCash.btn_signup', 500);
    expect(player.text('wincash.standing')).toBe('条件已达成，可立即提现');
  },
);

test("if only the ladder's first sum is ready, the cash-out center selects it instead of a new player's next draw", async () => {
  const cashOut = { ladderDays: { 11: 1 }, videos: { 11: 30 } };
  const player = await atDraws({ level: 12, next: 1, days: 21, cashOut });
  await player.open('WinCash');
  await player.advance(500);
  expect(player.text('wincash.standing')).toBe('条件已达成，可立即提现1元');
});

test('for a new player, the cash button leads to the offers of the first day, even right after another withdrawal', async () => {
  const player = await play({
    save: { level: 5, currency: { RedBag: 5 } },
    before: ({ services, device }) =>
      services.setPlayer(device.phone.user.openid, { cashOut: { signIns: 1 } }),
  });
  await player.open('WinCash');
  await withdraw(player);
  await player.tapWhenThere('winGetCashSuccess.btn_sure');
  await player.tap(CASH);
  expect([wallet(player), player.windows]).toEqual([[0.3], ['newCashMainOne']]);
});
