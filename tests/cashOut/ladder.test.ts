import { expect, test } from 'vitest';
import { wallet } from '../payout/steps.ts';
import { atCenter, CASH, DRAW, oldPlayer } from './steps.ts';

const row = (index: number) => `winNewPlayerCashOut.itemList.${index}`;
const profile = { loginDays: 20 };
const save = { currency: { RedBag: 50 } };

test("on the nineteenth day, the player can't open the ladder of small withdrawals yet, and a message says why", async () => {
  const player = await atCenter({ profile: { loginDays: 19 } });
  await player.tap('wincash.btn_newPlayer');
  expect(player.words).toEqual(expect.arrayContaining(['条件不足，无法提现', '（已累计登录19天）']));
  expect(player.text('wincash.standing')).toBe('提现1元还需：再登录2天，再看30次视频');
});

test.each([
  { videos: 30, banner: '1元 可立即提现', ready: 1 },
  { videos: 12, banner: '1元 再看18次视频可立即提现', ready: 0 },
])(
  "when only the ladder of small withdrawals is left, the lobby's cash-out button shows its next step (button text: $banner)",
  async ({ videos, banner, ready }) => {
    const player = await oldPlayer(
      { profile, cashOut: { ladderDays: { 11: 1 }, videos: { 11: videos } } },
      { save: { ...save, cashlist: [1, 2, 3, 30, 31] } },
    );
    expect(player.text('lobbyscene.btn_newCashEnter')).toBe(banner);
    await player.tap('lobbyscene.btn_newCashEnter', 800);
    expect(player.page(CASH, 'ready')).toBe(ready);
    await player.tap(CASH, 800);
    expect(player.windows).toEqual(['wincash', 'winNewPlayerCashOut']);
  },
);

test('right after a withdrawal, the cash button opens the ladder of small withdrawals again', async () => {
  const player = await atCenter(
    { profile, cashOut: { ladderDays: { 11: 1 }, videos: { 11: 30 } } },
    { save: { ...save, cashlist: [1, 2, 3, 30, 31] } },
  );
  await player.tap(CASH, 800);
  await player.tap(`${row(0)}.btn_cashOut`, 500);
  await player.tap('winGetCashSuccess.btn_sure');
  await player.tap('winNewPlayerCashOut.btn_close', 500);
  await player.tap(CASH, 800);
  expect(player.windows).toEqual(['wincash', 'winNewPlayerCashOut']);
});

test.each([
  { loginDays: 20, videos: 30, foot: '1元可提现', ready: 1 },
  { loginDays: 20, videos: 12, foot: '新人专享', ready: 0 },
  { loginDays: 19, videos: 30, foot: '新人专享', ready: 0 },
])(
  'the cash-out center shows whether the player can make a small withdrawal (day $loginDays, $videos videos: $foot)',
  async ({ loginDays, videos, foot, ready }) => {
    const cashOut = { ladderDays: { 11: 1 }, videos: { 11: videos } };
    const player = await atCenter({ profile: { loginDays }, cashOut }, { save });
    const card = 'wincash.btn_newPlayer';
    expect([player.text(`${card}.foot`), player.page(card, 'ready')]).toEqual([foot, ready]);
  },
);

test('one day before the ladder of small withdrawals opens, its first step is shown in the lobby and the cash-out center, but not paid', async () => {
  const player = await oldPlayer(
    { profile: { loginDays: 19 }, cashOut: { ladderDays: { 11: 1 }, videos: { 11: 30 } } },
    { save: { ...save, cashlist: [1, 2, 3, 30, 31] } },
  );
  expect(player.text('lobbyscene.btn_newCashEnter')).toBe('1元 再登录1天可立即提现');
  await player.tap('lobbyscene.btn_newCashEnter', 800);
  await player.tap(CASH);
  expect([player.page(CASH, 'ready'), player.words.at(-1)]).toEqual([0, '条件不足，无法提现']);
});

test('the small withdrawals of the ladder must be made in order, and a double tap makes only one', async () => {
  const player = await atCenter(
    { profile, cashOut: { ladderDays: { 11: 1 }, videos: { 11: 30 } } },
    { save },
  );
  await player.tap('wincash.btn_newPlayer');
  await player.tap(`${row(1)}.btn_cashOut`);
  expect(player.words.at(-1)).toBe('请先完成上一档提现');
  player.services.answer(DRAW, { delay: 1000 });
  await player.doubleTap(`${row(0)}.btn_cashOut`);
  await player.waitFor('winGetCashSuccess');
  await player.advance(200);
  await player.tap('winGetCashSuccess.btn_sure');
  expect([player.services.requests(DRAW).length, wallet(player), player.reports(4101)]).toEqual([
    1,
    [1],
    ['1 1'],
  ]);
  expect(player.stored).toMatchObject({ newPlayerCashOutList: [1], cashlist: [], currency: { RedBag: 49 } });
  expect(player.text(row(0))).toBe('2元 额外登录2天(0/2)，\n观看视频60次(0/60)可立即提现 提现');
  await player.tap(`${row(0)}.btn_cashOut`);
  expect(player.words).toContain('登陆天数不足，无法提现');
});

test('if the player has met the conditions for doubling, the last of the small withdrawals pays the double sum', async () => {
  const draws = { 11: 1, 12: 1, 13: 1, 14: 1, 15: 1, 16: 1 };
  const [days, videos] = [{ 17: 5 }, { 17: 320 }];
  const cashOut = {
    draws,
    ladderDays: days,
    videos,
    doubled: { 17: 1 },
    doubleDays: days,
    doubleVideos: videos,
  };
  const player = await atCenter(
    { profile, cashOut },
    { save: { ...save, newPlayerCashOutList: [1, 2, 3, 4, 5, 6] } },
  );
  await player.tap('wincash.btn_newPlayer');
  await player.tap(`${row(0)}.btn_cashOut`, 500);
  await player.tap('winGetCashSuccess.btn_sure');
  expect([wallet(player), player.stored.cashlist, player.reports(4114)]).toEqual([[20], [29], ['20 3']]);
  await player.tap('winNewPlayerCashOut.btn_close');
  expect(player.page('wincash.btn_newPlayer', 'select')).toBe(0);
  await player.tap('wincash.btn_newPlayer');
  expect(player.text('wincash.cashTip')).toContain('（已邀请0位好友）');
});

test('a small withdrawal that can be doubled shows what it pays now, what the player needs for the doubled sum, and finally what it has paid', async () => {
  const cashOut = { ladderDays: { 11: 1 }, videos: { 11: 30 }, doubled: { 11: 1 }, doubleDays: { 11: 1 } };
  const player = await atCenter({ profile, cashOut }, { save });
  await player.tap('wincash.btn_newPlayer');
  expect(player.text(row(0))).toBe('1元 观看视频20次(0/20)可双倍提现 提现');
  player.services.setPlayer(player.openid, { cashOut: { doubleVideos: { 11: 20 } } });
  player.closeWindows();
  await player.open('WinCash');
  await player.tap('wincash.btn_newPlayer', 500);
  expect(player.text(row(0))).toBe('2元 观看视频20次(20/20)可立即提现 双倍提现');
  await player.tap(`${row(0)}.btn_cashOut`, 500);
  expect(wallet(player)).toEqual([2]);
  await player.tap('winGetCashSuccess.btn_sure');
  expect(player.text('winNewPlayerCashOut.item_0')).toBe('2元');
  await player.drag('winNewPlayerCashOut.itemList', { y: -600 });
  expect(player.text(row(6))).toBe('2元 观看视频30次(30/30) 已提现');
});

test('if the reply to a withdrawal contains no balance, the statistics get a report without one', async () => {
  const cashOut = { ladderDays: { 11: 1 }, videos: { 11: 30 } };
  const player = await atCenter({ profile, cashOut }, { save });
  await player.tap('wincash.btn_newPlayer');
  player.services.answer(DRAW, { reply: { error: 0 } });
  await player.tap(`${row(0)}.btn_cashOut`, 500);
  expect(player.reports(1101)).toEqual(['1']);
});
