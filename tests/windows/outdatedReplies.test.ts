// If the game asks the backend twice, the older reply can arrive last. It must not bring back an old state.
import { expect, test } from 'vitest';
import { MathType } from '../../src/game/def/MathType.ts';
import { collector, eachPart, enter, MAIN } from '../blessings/steps.ts';
import { atLobby } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { at, atCourt } from '../quiz/steps.ts';

/** The reply to the next request of this kind arrives as late as possible, but before the request times out. */
const delayNext = (player: HeadlessPlayer, action: string) =>
  player.services.answer(action, { delay: 1900 }, 1);

/** Leaves the game for a moment. On the return, open windows ask for their data again. */
function leaveAndReturn(player: HeadlessPlayer): void {
  player.run.host.setForeground(false);
  player.run.host.setForeground(true);
}

/** Returns all texts that this object shows during the next seconds, without repetitions. */
async function textsOf(player: HeadlessPlayer, path: string): Promise<string[]> {
  const texts: string[] = [];
  for (let ms = 0; ms < 8000; ms += 100) {
    await player.advance(100);
    const text = player.text(path);
    if (text !== texts.at(-1)) texts.push(text);
  }
  return texts;
}

/** Starts a video so that the window's next regular request is sent just before the video is counted, and answered after it. */
async function watchVideoDuringPoll(player: HeadlessPlayer, button: string, action: string): Promise<void> {
  const countRequests = () => player.services.requests(action).length;
  const before = countRequests();
  await player.waitFor(() => countRequests() > before, 6000);
  await player.advance(3500);
  delayNext(player, action);
  await player.tap(button, 100);
}

test('a ticket for the jackpot that the player has just won does not vanish again', async () => {
  const player = await play({ save: { level: 30, phoneNum: '13812345678' } });
  await player.waitFor(() => player.game.AllServerAwardActiveMgr.Inst.allSerAwardActiveData);
  await player.tap('lobbyscene.btn_allServerAward', 600);
  await watchVideoDuringPoll(player, 'SuperRewardMain.btn_lottery', 'millionCash.action');
  expect(await textsOf(player, 'SuperRewardMain.lotteryCountLabel')).toEqual(['0', '1']);
});

test('the price of a bargain that has fallen after a video does not rise again', async () => {
  const { player } = await atLobby();
  await player.open('WinHaggle');
  await player.tap('winHaggle.money_0.n1', 5000);
  await player.tap('winHaggle.red.n0');
  await watchVideoDuringPoll(player, 'winHaggle.info.btn_haggleVideo', 'vrkBargin.action');
  expect(await textsOf(player, 'winHaggle.info.info_haggle')).toHaveLength(2);
});

test("a finished quiz keeps the player's new place in the ranking", async () => {
  const { player, start, answer, miss, choose } = await atCourt(at(10));
  await start();
  await answer(true);
  for (const _ of ['first heart', 'second heart']) await miss();
  await answer(false);
  await player.waitFor('winAnswerAgain');
  delayNext(player, 'mkIndex.action');
  leaveAndReturn(player);
  await choose('winAnswerAgain.btn_nextQuestion');
  expect((await textsOf(player, 'judgescene.t_rank')).at(-1)).toBe('实时排名:57');
});

test("a new god of the five blessings keeps the player's new place in the ranking", async () => {
  const player = await collector({ fiveBlessCarPart: eachPart(1) });
  await enter(player);
  delayNext(player, 'vrkGetActiveRank.action');
  leaveAndReturn(player);
  await player.tap(`${MAIN}.synthesis`, 10);
  expect((await textsOf(player, `${MAIN}.my_rank`)).at(-1)).toBe('实时排名:61');
});

test("an open ranking of the five blessings keeps the player's place when another god has been counted", async () => {
  const player = await collector();
  await enter(player);
  await player.tap(`${MAIN}.btn_rank`, 3000);
  player.services.answer('vrkGetActiveRank.action', { delay: 1900 });
  leaveAndReturn(player);
  await player.advance(50);
  player.services.lift();
  player.game.ActiveMgr.Inst.changeCurrencyFiveBlessCar(MathType.add);
  expect((await textsOf(player, 'winfiveblesscarnewrank.myself')).at(-1)).toMatch(/^61 /);
});

test("an open quiz ranking keeps the player's place when the backend has counted a quiz", async () => {
  const { player } = await atCourt(at(10));
  await player.tap('judgescene.btn_rank', 3000);
  delayNext(player, 'mkRankList.action');
  player.services.answer('mkIndex.action', { delay: 200 }, 1);
  leaveAndReturn(player);
  await player.advance(50);
  player.services.setPlayer(player.openid, { quiz: { best: { rightCount: 20, useTime: 1 } } });
  expect((await textsOf(player, 'winJudgeRank.myself')).at(-1)).toMatch(/ 20 1s /);
});

test("the jackpot's state arrives, even if the service refuses a later question first", async () => {
  const player = await play({ save: { level: 30 } });
  const { Inst: jackpot } = player.game.AllServerAwardActiveMgr;
  await player.waitFor(() => jackpot.allSerAwardActiveData);
  player.services.setPlayer(player.openid, { jackpot: { tickets: 3 } });
  delayNext(player, 'millionCash.action');
  jackpot.requestActiveData();
  await player.advance(50);
  player.services.answer('millionCash.action', { error: 5 }, 1);
  jackpot.requestActiveData();
  await player.advance(2000);
  expect(jackpot.allSerAwardPlayerData?.currentTicketCount).toBe(3);
});
