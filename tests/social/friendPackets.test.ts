import { expect, test } from 'vitest';
import { atLobby } from '../player/atLobby.ts';
import type { PlayOptions } from '../player/play.ts';
import { DAY, HOUR, MINUTE } from '../player/time.ts';
import { ANSWER_MS, EVIL_NAME, followLink } from './steps.ts';

const FRIEND_GROUP = 'winfriendredbag.group_0';
const FIRST_FRIEND = `${FRIEND_GROUP}.list.0`;
const PAYMENT_REQUEST = 'redBagDraw.action';
const FRIEND = 'oSecondTestFriend00000000002';

async function atFriends(options: PlayOptions = {}, lostLists = 0) {
  const { player } = await atLobby(options);
  const createTime = player.run.world.now() - DAY / 2;
  const payouts = [{ time: 0, reason: 'test', yuan: 0.3 }];
  player.services.setPlayer(FRIEND, {
    profile: { master: player.openid, level: 12 },
    account: { createTime },
    payouts,
  });
  player.services.answer('vrkGetPlayerShow2.action', 'nothing', lostLists);
  await player.open('WinFriendRedBag');
  await player.waitFor(() => player.text(FIRST_FRIEND).includes('12级'), 6000);
  return player;
}

test("a friend who follows the player's link appears in the player's list of friends", async () => {
  const { player } = await atLobby();
  await player.open('WinFriendRedBag');
  await player.tap(FIRST_FRIEND);
  await player.doubleTap('winpromotion.btn_qq', ANSWER_MS);
  expect([player.stored.dailyShareCount, player.reports(702)]).toEqual([1, ['qq', 'qq']]);
  await player.tap('winpromotion.btn_close');
  const code = player.text(`${FRIEND_GROUP}.btn_mycode.txt_code`);

  const friend = await followLink(player);
  await friend.open('WinShortId');
  await friend.advance(ANSWER_MS);
  expect(friend.text('winShortId.txt_shortid')).toBe(code);

  await player.advance(60_000);
  await player.tap(FIRST_FRIEND);
  expect(player.find<never>(`${FIRST_FRIEND}.txt_name`)).toHaveProperty('text', EVIL_NAME);
  expect(player.words.at(-1)).toBe('需要好友完成一次提现');
});

test("shares are counted even after the phone's clock was set back", async () => {
  const { player } = await atLobby();
  await player.open('WinPromotion');
  await player.tap('winpromotion.btn_qq', ANSWER_MS);
  player.run.host.jumpWallTime(-HOUR);
  await player.tap('winpromotion.btn_qq', ANSWER_MS);
  expect(player.stored.dailyShareCount).toBe(2);
});

test('friends stay on the screen if a later reply is unreadable, and the request is repeated', async () => {
  const player = await atFriends();
  const list = 'vrkGetPlayerShow2.action';
  player.services.clearRequests();
  player.services.answer(list, 'nonsense', 1);
  await player.waitFor(() => player.services.requests(list).length === 1, 61_000);
  await player.advance(ANSWER_MS);
  expect(player.text(FIRST_FRIEND)).toContain('12级');
  await player.waitFor(() => player.services.requests(list).length === 2, 5000);
});

test("if replies get lost and the player taps a friend's reward again and again, the payout list shows the reward once", async () => {
  const player = await atFriends();
  player.services.setPlayer(FRIEND, { profile: { level: 5 } });
  player.services.answer('vrkGetPlayerShow2.action', 'nothing');
  for (const isLost of [true, false, true, false]) {
    if (isLost) player.services.answer(PAYMENT_REQUEST, 'lost', 1);
    await player.tap(`${FIRST_FRIEND}.btn_get`, 2200);
    player.closeWindows();
    await player.open('WinFriendRedBag');
  }
  player.services.lift();
  await player.advance(MINUTE);
  expect(player.stored.friendcashlog).toHaveLength(1);
});

test("the rewards for a friend's levels are paid one after the other, don't change the balance, and appear in the payout list", async () => {
  const player = await atFriends();
  for (const words of ['12级 可立即到账', '已完成 可立即到账']) {
    expect(player.text(FIRST_FRIEND)).toContain(words);
    await player.doubleTap(`${FIRST_FRIEND}.btn_get`, ANSWER_MS);
    await player.tap('winGetCashSuccess.btn_sure');
  }
  expect(player.text(FIRST_FRIEND)).toMatch(/游客 +12级 需要好友20级/);
  expect(player.stored.currency).toMatchObject({ RedBag: 0, RedBaged: 0.6 });
  expect(player.services.requests(PAYMENT_REQUEST).map(({ params }) => params.cashId)).toEqual(['8', '9']);
  await player.tap(`${FRIEND_GROUP}.btn_detail`);
  expect(player.text('winfriendredbagdetailtps.list.1.txt_money')).toBe('+0.3元');
});

test('the game notices within ten seconds that a reward for an invited friend was paid, even if the reply is lost', async () => {
  const player = await atFriends();
  await player.advance(3000);
  player.services.setManner({ countsLateMs: 3000 });
  player.services.answer(PAYMENT_REQUEST, 'lost', 1);
  await player.tap(`${FIRST_FRIEND}.btn_get`, 10_000);
  expect([player.text(FIRST_FRIEND).includes('已完成'), player.stored.friendcashlog?.length]).toEqual([
    true,
    1,
  ]);
});

test("the list of friends appears within six seconds, even if the backend doesn't answer the first request for it", async () => {
  const player = await atFriends({}, 1);
  expect(player.canTap(`${FIRST_FRIEND}.btn_get`)).toBe(true);
});

test("the backend decides whether a friend's account is old enough for the player to get a reward", async () => {
  const player = await atFriends();
  player.services.setPlayer(FRIEND, { profile: { level: 20 } });
  player.services.setPlayer(player.openid, { friendPackets: { drawn: { [FRIEND]: [8, 9] } } });
  await player.advance(60_000);
  await player.tap(`${FIRST_FRIEND}.btn_get`);
  expect(player.words).toContain('请在好友创建账号1天后领取该奖励');
  player.services.answer(PAYMENT_REQUEST, { error: 0 });
  await player.tap(`${FIRST_FRIEND}.btn_get`);
  expect([player.windows.at(-1), player.stored.friendcashlog]).toMatchObject([
    'winGetCashSuccess',
    [{ money: 0.3 }],
  ]);
});

test("when the player's reward for an invited friend completes a first-week task, a red dot appears", async () => {
  const player = await atFriends({ save: { level: 9, currency: { RedBag: 0.7 } } });
  const isLit = () => player.game.NewPlayerWelfareMgr.Inst.checkRedPoint();
  expect(isLit()).toBe(false);
  await player.tap(`${FIRST_FRIEND}.btn_get`, ANSWER_MS);
  expect(isLit()).toBe(true);
});

test('friends stay on the screen if the backend later refuses to list them', async () => {
  const player = await atFriends();
  player.services.answer('vrkGetPlayerShow2.action', { error: 1 });
  await player.advance(61_000);
  expect(player.text(FIRST_FRIEND)).toContain('12级');
});

test("the payout list shows the player's reward for an invited friend once, even if the reply to its payment is lost", async () => {
  const player = await atFriends();
  player.services.answer(PAYMENT_REQUEST, 'lost', 1);
  await player.tap(`${FIRST_FRIEND}.btn_get`, 2100);
  await player.tapWhenThere('winGetCashSuccess.btn_sure', ANSWER_MS);
  await player.tap(`${FIRST_FRIEND}.btn_get`, ANSWER_MS);
  expect(player.services.requests(PAYMENT_REQUEST).map(({ params }) => params.cashId)).toEqual(['8', '9']);
  expect([player.stored.currency.RedBaged, player.stored.friendcashlog]).toEqual([
    0.6,
    [{}, {}].map(() => expect.anything()),
  ]);
});

test("if the player's reward for an invited friend can't be paid, a message tells the reason", async () => {
  const player = await atFriends();
  for (const [order, toast] of [
    [{ error: 47 }, '好友还未达到要求'],
    [{ error: 50 }, '请在好友创建账号6天后领取该奖励'],
    [{ error: 2002 }, '提现次数已达到当日上限'],
    [{ error: 7 }, '提现失败，请重新尝试[7]'],
    [{ error: 44 }, '已提现过，无法重复提现'],
    ['nonsense', '提现失败，请重新尝试'],
    ['nothing', '未收到提现结果，请留意微信零钱'],
  ] as const) {
    player.services.answer(PAYMENT_REQUEST, order, 1);
    await player.tap(FIRST_FRIEND, 0);
    await player.waitFor(() => player.words.includes(toast), 3000);
    await player.advance(4000);
  }
  expect([player.stored.currency.RedBaged, player.stored.friendcashlog ?? []]).toEqual([0, []]);
});

test('a visitor gets the reward for an invited friend as soon as they have bound an account', async () => {
  const player = await atFriends({ visitor: true });
  await player.doubleTap(FIRST_FRIEND, ANSWER_MS);
  expect([player.windows.at(-1), player.stored.currency.RedBaged]).toEqual(['winGetCashSuccess', 0.3]);
});

test('an invite code that the player types is checked, and then the name of its owner is shown', async () => {
  const { player } = await atLobby();
  player.services.setPlayer(FRIEND, { profile: { nickName: '师父' } });
  await player.open('WinShortId');
  for (const [code, toast] of [
    ['a&b=1234', '请输入正确的邀请码'],
    ['zzzzzzzz', '用户不存在'],
    [' Frie0002 ', '提交成功'],
  ]) {
    await player.type('winShortId.txt_input', code);
    await player.tap('winShortId.btn_submit', 400);
    expect(player.words).toContain(toast);
  }
  await player.open('WinShortId');
  await player.advance(ANSWER_MS);
  expect(player.text('winShortId.txt_name')).toBe('师父');
});

test("the payout list shows a friend's reward once, even if the player taps it again before the list of friends is updated", async () => {
  const player = await atFriends();
  player.services.setManner({ countsLateMs: 3000 });
  await player.tap(`${FIRST_FRIEND}.btn_get`, 1000);
  await player.tap('winGetCashSuccess.btn_sure', 500);
  player.services.answer(PAYMENT_REQUEST, 'lost', 1);
  if (player.canTap(`${FIRST_FRIEND}.btn_get`)) await player.tap(`${FIRST_FRIEND}.btn_get`, 60_000);
  const { payouts } = player.services.player(player.openid);
  expect(player.stored.friendcashlog).toHaveLength(payouts.length);
});

test("the payout list shows a friend's reward once, even if the app ends after a second tap on the reward", async () => {
  const player = await atFriends();
  player.services.answer('vrkGetPlayerShow2.action', 'nothing');
  await player.tap(`${FIRST_FRIEND}.btn_get`, 300);
  await player.tap('winGetCashSuccess.btn_sure', 30_000);
  player.services.answer(PAYMENT_REQUEST, 'lost', 1);
  await player.tap(FIRST_FRIEND, 100);
  player.services.lift();
  await player.restart();
  await player.advance(60_000);
  const { payouts } = player.services.player(player.openid);
  expect(player.stored.friendcashlog).toHaveLength(payouts.length);
});
