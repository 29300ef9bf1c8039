/*
 * Plays the quiz and its windows through a headless player and checks what the player reads, which
 * windows stand open and what is stored or sent. Each scenario builds its own player, in the quiz
 * court or in the lobby, and scripts the replies of the backend by action name before the tap that
 * triggers the request. A reply given with the count 1 serves a single request, after which the
 * next scripted reply applies. Windows that normally end a game are also opened directly with a
 * record, so that hearts and coins can be chosen freely.
 */
import { expect, test } from 'vitest';
import { judge_list } from '../../resources/tables/sources/idioms.ts';
import type { Order } from '../../services/control/Control.ts';
import { OPENED_MS } from '../payout/steps.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import { HOUR, MINUTE } from '../player/time.ts';
import { at, atCourt } from './steps.ts';

test('in the idiom quiz, a wrong answer never spells another idiom that the quiz contains', () => {
  const idioms = new Set(judge_list.rows.map(({ word }) => word));
  // Puts err in place of the one character at index fill: with fill 2, the characters 0 and 1 and
  // those from 3 on stay.
  const wrongly = judge_list.rows.map(
    ({ word, fill, err }) => word.slice(0, fill) + err + word.slice(fill + 1),
  );
  // Comparing the filtered list with an empty one makes a failure print the offending words.
  expect(wrongly.filter(word => idioms.has(word))).toEqual([]);
});

test('an open quiz ranking adds the player, even if the first report of the finished quiz was lost', async () => {
  const { player, start, answer, miss } = await atCourt(at(10));
  await start();
  await answer(true);
  // Has to be set before the hearts run out, because the last miss ends the quiz and sends the
  // report that is to stay unanswered.
  player.services.answer('mkEnd.action', 'nothing', 1);
  for (const _ of ['first heart', 'second heart', 'third heart']) await miss();
  await player.waitFor('winJudgeResult');
  player.closeWindows();
  // The 20 seconds after the tap leave time for a report that got no reply to be sent again.
  await player.tap('judgescene.btn_rank', 20_000);
  // One answer was right, hence the 1 between name and time. The seconds stay open because they
  // depend on how long the steps took.
  expect(player.text('winJudgeRank')).toMatch(/57 \S+ 1 \d+s/);
});

test('the quiz ranking lists the players of the current and the last season, even if some entries are incomplete', async () => {
  const { player } = await atCourt();
  // The times grow with the index so that the list crosses the display limit: index 11 has 9998
  // seconds and index 12 has 9999.
  const entry = (index: number) => ({
    nickName: `道友${index + 1}`,
    rightCount: '20',
    useTime: 9987 + index,
  });
  const list = Array.from({ length: 25 }, (_, index) => entry(index));
  const show = async (reply: object) => {
    // The error code 0 marks success and can be overridden by the given reply. Each call scripts
    // just the one request that its tap causes.
    player.services.answer('mkRankList.action', { reply: { error: 0, ...reply } }, 1);
    await player.tap('judgescene.btn_rank', 400);
  };
  const cells = (row: string) =>
    ['playername', 'rightNum', 't_time', 'money'].map(name => player.text(`winJudgeRank.${row}.${name}`));
  // The last season has a missing entry and one whose name is the text 'null' and which lacks its
  // numbers. There is no own entry for that season at all.
  await show({
    list,
    rankData: { usort: 2, rightCount: 19, useTime: 70 },
    lastList: [null, { nickName: 'null' }],
  });
  // The name is cut off because this reply doesn't set it. Rank 2 earns 5.
  expect(cells('myself').slice(1)).toEqual(['19', '70s', '5']);
  await player.tap('winJudgeRank.btn_right');
  // The second page starts at index 10, so its row 1 is index 11, the twelfth player. Row 2 has
  // exactly 9999 seconds, which is already shown as '9999+s'.
  expect([cells('list.1'), cells('list.2')[2]]).toEqual([['道友12', '20', '9998s', '0.3元'], '9999+s']);
  await player.tap('winJudgeRank.rank_right');
  // Both broken entries appear as a guest with zeros, yet keep the prize of their place. Without
  // an own entry, the prize is '---'.
  expect([cells('last_list.0'), cells('last_list.1')[0], cells('last_myself').slice(1)]).toEqual([
    ['游客', '0', '0s', '10元'],
    '游客',
    ['0', '0s', '---'],
  ]);
  // The window must close first, since show() opens the ranking with a button of the scene behind
  // it.
  await player.tap('winJudgeRank.btn_back');
  // Seven entries fit on one page, and the second page chosen before must not be remembered.
  await show({ list: list.slice(0, 7) });
  expect([player.text('winJudgeRank.txt_page'), cells('list.0')[0]]).toEqual(['1/1', '道友1']);
});

test('the quiz ranking shows that it waits for the backend, and says that nobody is ranked if the backend refuses', async () => {
  const { player } = await atCourt();
  const claims = () => [
    player.sees('winJudgeRank.waiting'),
    player.sees('winJudgeRank.empty'),
    player.text('winJudgeRank.myself.rank'),
  ];
  // The first request hangs and later ones are refused, so the window passes through both states
  // in one run.
  player.services.answer('mkRankList.action', 'nothing', 1);
  player.services.answer('mkRankList.action', { error: 1 });
  await player.tap('judgescene.btn_rank', 1500);
  expect(claims()).toEqual([true, false, '…']);
  // Within these five seconds the game must give up on the silent request and ask again, or the
  // refusal would not arrive.
  await player.advance(5000);
  expect(claims()).toEqual([false, true, '未上榜']);
});

// Counted from 13:50, the two jumps lead to 14:05 and 15:50.
test.each([
  ['has ended', 15 * MINUTE],
  ['is followed by the next', 2 * HOUR],
])(
  'if a quiz season %s, and the backend refuses the new ranking, the rank and prize of the old season disappear',
  async (_, laterMs) => {
    const { player } = await atCourt(at(13, 50));
    // Closes the window again so that the next call can tap the button in the scene.
    const own = async () => {
      await player.tap('judgescene.btn_rank', 400);
      const row = ['rank', 'rightNum', 'money'].map(name => player.text(`winJudgeRank.myself.${name}`));
      await player.tap('winJudgeRank.btn_back');
      return row;
    };
    const rankData = { usort: 4, rightCount: 19, useTime: 70 };
    player.services.answer('mkRankList.action', { reply: { error: 0, list: [], rankData } }, 1);
    player.services.answer('mkRankList.action', { error: 1 });
    expect(await own()).toEqual(['4', '19', '1']);
    // This request is refused, but the rank from the first reply stays while the season lasts.
    // Without this check, the last expectation could pass simply because nothing is ever kept.
    expect(await own()).toEqual(['4', '19', '1']);
    // Only the wall clock jumps here. The minute that follows lets the game's timers run and
    // notice it, and windows that opened meanwhile are closed before the ranking is tapped.
    player.run.host.jumpWallTime(laterMs);
    await player.advance(MINUTE);
    player.closeWindows();
    expect(await own()).toEqual(['未上榜', '0', '---']);
  },
);

test("the quiz's rules and ranking open even if its table has no row for the player's group", async () => {
  const { player } = await atCourt();
  // No row of the table matches the group -1, so the prize falls back to '---'.
  player.game.GameMgr.Inst.data.dau = -1;
  await player.tap('judgescene.btn_rule');
  await player.tap('winJudgeRule.btn_back');
  await player.tap('judgescene.btn_rank', 400);
  expect(player.text('winJudgeRank.list.0.money')).toBe('---');
});

test.each<[Order, string]>([
  [{ error: 43 }, '请登录后再提现哦!'],
  [{ error: 2009 }, '已经领取过奖励啦~2009'],
  [{ error: 7 }, '提现出错:7'],
  ['nonsense', '提现出错:'],
])("cash for a quiz rank isn't listed as paid if its payment is answered with %j", async (order, toast) => {
  const { player } = await atLobby();
  player.services.answer('mkDraw.action', order);
  await player.open('WinGetJudgeRankCash', { redBagValue: 3 });
  // The second tap must not send a second payment request, which the count of 1 below confirms.
  await player.doubleTap('winGetJudgeRankCash');
  await player.waitFor(() => player.words.some(words => words.startsWith(toast)), OPENED_MS);
  expect([
    player.windows,
    player.stored.judgeCashList,
    player.services.requests('mkDraw.action').length,
  ]).toEqual([[], [], 1]);
});

// Three hearts make 100 + 20 = 120 coins. The video doubles the sum including the extra coins to
// 240, and a tap on its ad doubles it again to 480. With two hearts it stays at 100.
test.each([
  [3, 120, 'takes them as they are', 'btn_get', 'watched'],
  [2, 100, 'takes them as they are', 'btn_get', 'watched'],
  [3, 240, 'doubles them with a video', 'btn_doubleGet', 'watched'],
  [3, 480, 'doubles them with a video and taps its ad', 'btn_doubleGet', 'tapped'],
  [3, 0, 'skips the video that doubles them', 'btn_doubleGet', 'skipped'],
] as const)(
  'with %i hearts left (three bring 20 extra coins), a quiz result of 100 coins pays %i if the player %s',
  async (hp, coins, _, button, outcome) => {
    const { player, coinsGained } = await atLobby();
    player.screen.adOutcomes.rewarded = outcome;
    await player.open('WinJudgeResult', { coin: 100, hp, rightCount: 17 + hp, time: 61_000 });
    await player.doubleTap(`winJudgeResult.${button}`, VIDEO_OVER_MS);
    // A skipped video pays 0 and must leave the window open, so the player can still choose; with
    // any payment the window is gone.
    expect([coinsGained(), player.sees('winJudgeResult')]).toEqual([coins, !coins]);
  },
);

test("a quiz result of no coins can't be doubled, and leaving it opens neither a reward nor an offer", async () => {
  const { player, coinsGained } = await atCourt();
  await player.open('WinJudgeResult', { coin: 0, hp: 0, rightCount: 0, time: 61_000 });
  expect(player.canTap('winJudgeResult.btn_doubleGet')).toBe(false);
  await player.tap('winJudgeResult.btn_leave', 1000);
  expect([player.windows, coinsGained()]).toEqual([[], 0]);
});

test("the quiz's red packet shows the money from a video only after the player has closed the quiz result", async () => {
  const { player, start, answer, miss, asked, choose } = await atCourt({ switches: { active: '0' } });
  await start();
  await answer(false);
  await choose('winAnswerAgain.btn_video');
  await asked();
  for (let misses = 0; misses < 3; misses++) await miss();
  await player.waitFor('winJudgeResult');
  // Gives the red packet's window a chance to appear too early, so that the next check means
  // something.
  await player.advance(2000);
  expect(player.windows).toEqual(['winJudgeResult']);
  await player.tap('winJudgeResult.btn_leave');
  // The offer of another game comes after the result and has to be declined before the packet
  // shows.
  await choose('winJudgeGameAgain.btn_close');
  await player.waitFor('winAddExtraRedProgCommon');
});

test('when a quiz video fills the extra red packet, the packet appears and the player can withdraw its money', async () => {
  const { player, choose } = await atCourt();
  // The packet starts at 28 cents, and the video brings it to the 0.30元 that are withdrawn at the
  // end.
  player.services.setPlayer(player.openid, { quiz: { packetCents: 28 } });
  await player.open('WinJudgeResult', { coin: 100, hp: 2, rightCount: 19, time: 61_000 });
  await player.tap('winJudgeResult.btn_doubleGet', VIDEO_OVER_MS);
  expect(player.windows).toEqual(['winGetCoin', 'winGetExtraRedBag', 'winAddExtraRedProgCommon']);
  await choose('winAddExtraRedProgCommon.btn_sure');
  await player.tap('winGetExtraRedBag', OPENED_MS);
  expect(player.text('winGetExtraRedBagSuccess.t_number')).toBe('0.30元');
});

test('no video for another quiz game is offered after closing time', async () => {
  const { player, ads } = await atLobby(at(23, 30));
  await player.open('WinJudgeGameAgain');
  await player.tap('winJudgeGameAgain.btn_onceMore');
  // No ad was requested and the offer is still open, so the tap had no effect on either.
  expect([ads('rewarded'), player.windows]).toEqual([[], ['winJudgeGameAgain']]);
});

test('the message that the quiz has opened leads to the quiz, where tapping the hearts explains what they mean', async () => {
  const { player } = await atLobby();
  // Keeps another window open, so that the way to the quiz is also tried with more than the
  // message on the screen.
  await player.open('WinFriendRedBag');
  await player.open('WinGotoJudge');
  await player.tap('winGotoJudge.btn_goto');
  await player.tap('judgescene.btn_start', 4000);
  await player.tap('judgescene.hpComp');
  expect(player.text('judgeTip')).toMatch(/^生命：共3颗心/);
  // The explanation must vanish together with the scene it belongs to.
  await player.tap('judgescene.btn_home');
  expect([player.sees('lobbyscene'), player.sees('judgeTip')]).toEqual([true, false]);
});
