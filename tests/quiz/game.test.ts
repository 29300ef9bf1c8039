import { describe, expect, test, vi } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { OPENED_MS, wallet } from '../payout/steps.ts';
import { MINUTE } from '../player/time.ts';
import { at, atCourt } from './steps.ts';

test('a player who answers all quiz questions correctly and ranks first gets the cash prize after the season', async () => {
  const { player, start, answer, choose, sent, coinsGained } = await atCourt();
  const gold = player.game.LevelMgr.Inst.config.gold_video;
  expect(player.text('judgescene.t_timeDesc')).toMatch(/^本轮活动结束倒计时 03:59:\d\d$/);
  await start();
  for (let question = 0; question < 20; question++) await answer(true);
  await player.waitFor('judgescene.success');
  await player.waitFor('winJudgeResult');
  const figure = () => Number(player.text('winJudgeResult.t_coin'));
  expect(figure()).toBeCloseTo(1.05 * gold, -0.5);
  await player.advance(2100);
  expect(figure()).toBeCloseTo(1.26 * gold, -0.5);
  const { useTime } = player.services.player(player.openid).quiz.best!;
  expect(['t_hp', 't_rightCount', 't_time'].map(name => player.text(`winJudgeResult.${name}`))).toEqual([
    '3',
    '20',
    `00:00:${useTime}`,
  ]);

  await player.tap('winJudgeResult.btn_get');
  await choose('winGetCoin.btn_sure');
  await player.waitFor('winJudgeGameAgain');
  expect(coinsGained()).toBeCloseTo(1.26 * gold);
  expect(player.text('winJudgeGameAgain.t_rank')).toBe('1');
  await choose('winJudgeGameAgain.btn_close');
  expect(player.words).toEqual(expect.arrayContaining(['实时排名:1', '10元', '再来一局']));
  expect([sent('mkStart').length, sent('mkAnswer').length, player.stored.dailyJudgeCount]).toEqual([
    1, 20, 1,
  ]);

  await player.restart({ awayMs: 5 * 60 * MINUTE });
  await player.open('JudgeScene');
  await choose('winGetJudgeRankCash');
  await player.advance(OPENED_MS);
  expect([wallet(player), player.reports(4711), player.stored.judgeCashList.length]).toEqual([
    [10],
    ['10'],
    1,
  ]);
  expect(player.text('judgescene.btn_start')).toBe('免费开始');
});

describe('a wrong quiz answer', () => {
  test('a video undoes a wrong quiz answer: the same question comes again, and the lost heart is back', async () => {
    const { player, start, question, answer, asked, choose, hearts, sent } = await atCourt();
    await start();
    const first = question();
    await answer(false);
    await player.waitFor('winAnswerAgain');
    expect(hearts()).toBe(2);
    await choose('winAnswerAgain.btn_video');
    await asked();
    expect([question(), hearts(), player.find('judgescene.hpComp.hp3').scaleX]).toEqual([first, 3, 1]);
    await answer(true);
    expect(sent('mkAnswer').map(({ sort }) => sort)).toEqual(['0']);
    expect(player.services.player(player.openid).quiz).toMatchObject({
      answers: { 0: true },
      packetCents: 2,
    });
  });

  test('a quiz game ends after three wrong answers, each of which costs 3 s of penalty time', async () => {
    const { player, start, answer, miss, asked, choose, hearts, coinsGained } = await atCourt();
    const share = player.game.LevelMgr.Inst.config.gold_video * 0.005;
    await start();
    await answer(true);
    await miss();
    await answer(true);
    await player.waitFor(() => player.words.includes(`+${Math.floor(2 * share)}`));
    await miss();
    player.services.answer('mkEnd.action', 'nothing', 1);
    const { judge_curStartTime } = player.stored;
    await miss();
    const played = player.game.QJCommonMgr.Inst.nowTime - judge_curStartTime!;
    const [right, ms] = player.reports(4703)[0].split(' ').map(Number);
    expect([right, player.sees('judgescene.success')]).toEqual([2, false]);
    expect(ms).toBeCloseTo(played + 9000, -3);

    await choose('winJudgeResult.btn_doubleGet');
    await choose('winAddExtraRedProgCommon.btn_sure');
    await choose('winGetCoin.btn_sure');
    expect(coinsGained()).toBeCloseTo(2 * 3 * share);
    await choose('winJudgeGameAgain.btn_onceMore');
    await player.waitFor('loadingComp');
    await player.waitFor(() => !player.sees('loadingComp'));
    await asked();
    expect([hearts(), player.text('judgescene.t_cur'), player.stored.judge_curTimeHasPlayCount]).toEqual([
      3,
      '第1/20题',
      2,
    ]);
  });
});

describe('the start of a quiz game', () => {
  test.each<[string, Order]>([
    ['mkStart', { error: 1 }],
    ['mkStart', 'nonsense'],
    ['mkStart', 'nothing'],
    ['mkIndex', 'nothing'],
    ['mkIndex', { reply: { error: 0, wordList: [9999] } }],
  ])('the quiz can be started again if %s is answered with %j', async (action, order) => {
    const { player, start } = await atCourt();
    player.services.answer(`${action}.action`, order, 1);
    await player.tap('judgescene.btn_start', 5500);
    expect(player.sees('judgescene.btn_start')).toBe(true);
    await start();
  });

  test('the quiz stays behind its curtain until a slow backend has sent the questions', async () => {
    const { player } = await atCourt();
    for (const action of ['mkStart', 'mkIndex'])
      player.services.answer(`${action}.action`, { delay: 1800 }, 1);
    await player.tap('judgescene.btn_start');
    await player.waitFor(() => !player.sees('loadingComp'));
    expect(player.sees('judgescene.click_l')).toBe(true);
  });

  test("after the first game of a season, a quiz game costs a video, and doesn't start if the video is skipped or not allowed", async () => {
    const season = { judge_curSeasonTime: at(9).world.now(), judge_curTimeHasPlayCount: 1 };
    const { player, start, sent } = await atCourt({ save: season });
    const data = player.game.GameDataMgr.Inst;
    player.screen.adOutcomes.rewarded = 'skipped';
    await player.tap('judgescene.btn_start', 5000);
    data.setDailyVideoCountByLimit(1_000_000);
    await player.tap('judgescene.btn_start');
    expect([sent('mkStart'), player.words.includes('今日视频次数已用尽请明日再来')]).toEqual([[], true]);
    data.setDailyVideoCountByLimit(0);
    player.screen.adOutcomes.rewarded = 'watched';
    await start();
    expect(player.reports(4709)).toEqual(['0', '2', '0', '0', '1']);
  });

  test('while the quiz is closed, its start button tells the opening hours', async () => {
    const { player, sent } = await atCourt(at(14, 30));
    await player.tap('judgescene.btn_start');
    expect(player.words).toContain('每天6:00-14:00,15:00-23:00开启');
    expect([sent('mkStart'), player.text('judgescene.t_timeDesc').slice(0, 13)]).toEqual([
      [],
      '下轮开启倒计时 00:29',
    ]);
  });
});

describe('a quiz game in progress', () => {
  test('a player who returns to an unfinished quiz game sees the same question, and the timer has kept running', async () => {
    const { player, start, answer, miss, asked, question, hearts } = await atCourt();
    await start();
    await answer(true);
    await miss();
    await asked();
    const third = question();
    await player.tap('judgescene.btn_home');
    await player.open('JudgeScene');
    expect(question()).toBe(third);
    await player.restart({ awayMs: 10 * MINUTE });
    await player.open('JudgeScene');
    await asked();
    expect([question(), hearts(), player.text('judgescene.t_cur')]).toEqual([third, 2, '第3/20题']);
    expect(player.text('judgescene.t_time')).toMatch(/^00:10:/);
  });

  test('the quiz opens no window while the player is elsewhere, and continues when the player is back', async () => {
    const { player, start, answer, choose, asked, hearts } = await atCourt();
    await start();
    await answer(false);
    await player.tap('judgescene.btn_home', 5000);
    expect(player.windows).toEqual([]);
    await player.open('JudgeScene');
    await choose('winAnswerAgain.btn_nextQuestion');
    await asked();
    expect([player.text('judgescene.t_cur'), hearts()]).toEqual(['第2/20题', 2]);
  });

  test('if the player leaves the quiz while the questions load, the questions are asked only when the player returns', async () => {
    const { player, start, asked } = await atCourt();
    await start();
    await player.restart();
    player.services.answer('mkIndex.action', { delay: 1500 });
    await player.open('JudgeScene');
    const sound = vi.spyOn(player.game.qj_common.sound, 'playSound');
    await player.open('LobbyScene');
    await player.advance(3000);
    expect(sound).not.toHaveBeenCalledWith(expect.stringContaining('subjudge'));
    await player.open('JudgeScene');
    await asked();
  });

  test("if the questions don't arrive after a restart, the start button continues the same quiz game", async () => {
    const { player, start, answer, asked, sent } = await atCourt();
    await start();
    await answer(true);
    await player.restart();
    player.services.answer('mkIndex.action', 'nothing');
    await player.open('JudgeScene');
    await player.advance(2500);
    player.services.lift();
    player.services.clearRequests();
    await player.tap('judgescene.btn_start');
    await asked();
    expect([player.text('judgescene.t_cur'), sent('mkStart')]).toEqual(['第2/20题', []]);
  });

  test('when the quiz closes for a break, the offer to answer a question again disappears', async () => {
    const { player, start, answer } = await atCourt(at(13, 59, 40));
    await start();
    await answer(false);
    await player.waitFor('winAnswerAgain');
    await player.advance(at(14).world.now() - player.game.QJCommonMgr.Inst.nowTime + 2000);
    expect(player.windows).toEqual([]);
  });

  test.each([true, false])(
    'a quiz game that is unfinished when the quiz closes is dropped, even right after an answer (correct: %s)',
    async rightly => {
      const { player, start, answer, sent } = await atCourt(at(13, 59, 40));
      await start();
      await player.advance(at(14).world.now() - player.game.QJCommonMgr.Inst.nowTime - 300);
      await answer(rightly);
      await player.advance(5000);
      expect([player.sees('judgescene.btn_start'), player.windows, sent('mkEnd')]).toEqual([true, [], []]);
      expect([player.stored.judge_curStartTime, player.text('judgescene.t_cur')]).toEqual([null, '第0/20题']);
    },
  );

  test('the player can answer quiz questions even if the animation of the two characters who suggest answers is missing', async () => {
    const { player, start, answer, asked } = await atCourt({
      before: run => run.files.broken.add('res/ani/judge/sunwukong_ske.sk'),
    });
    await start();
    await answer(true);
    await asked();
    expect(player.text('judgescene.t_cur')).toBe('第2/20题');
  });
});
