// What the quiz owes: a game that was paid for, and the coins of one that was played.
import { expect, test } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { at, atCourt } from './steps.ts';

const SECOND_GAME = { judge_curSeasonTime: at(9).world.now(), judge_curTimeHasPlayCount: 1 };
const START = 'judgescene.btn_start';
const WATCHED = '1';

test.each<[string, Order]>([
  ['mkStart', { error: 1 }],
  ['mkStart', 'lost'],
  ['mkIndex', 'nothing'],
])(
  'a start that a video has paid for is owed until a game has begun: %s answers %j',
  async (action, order) => {
    const { player, start, asked } = await atCourt({ save: SECOND_GAME });
    const videos = () => player.reports(4709).filter(step => step === WATCHED).length;
    player.services.answer(`${action}.action`, order, 1);
    await player.tap(START, VIDEO_OVER_MS + 6000);
    expect([player.canTap(START), player.text(START)]).toEqual([true, '免费开始']);
    await player.restart();
    await player.open('JudgeScene');
    await start();
    expect([videos(), player.stored.judge_curTimeHasPlayCount]).toEqual([1, 2]);
    player.game.GameDataMgr.Inst.setJudge_curStartTime(null);
    await player.restart();
    await player.open('JudgeScene');
    await player.tap(START, VIDEO_OVER_MS);
    await asked();
    expect(videos()).toBe(2);
  },
);

test('another game that is bought in the lobby begins in sight', async () => {
  const { player, asked } = await atCourt({ save: SECOND_GAME });
  await player.tap('judgescene.btn_home');
  await player.open('WinJudgeGameAgain');
  await player.tap('winJudgeGameAgain.btn_onceMore', VIDEO_OVER_MS);
  await asked();
  expect(player.text('judgescene.t_time')).toMatch(/^0?0:0?0:0\d$/);
});

test('the coins of a finished game outlive the app, and are paid once', async () => {
  const { player, start, answer, miss } = await atCourt();
  await start();
  await answer(true);
  for (let misses = 0; misses < 3; misses++) await miss();
  const before = player.stored.currency.Coin;
  await player.restart();
  await player.tapWhenThere('winJudgeResult.btn_get');
  await player.tapWhenThere('winGetCoin.btn_sure');
  const gained = player.stored.currency.Coin - before;
  expect(gained).toBeCloseTo(player.game.LevelMgr.Inst.config.gold_video * 0.005);
  await player.restart();
  expect(player.windows).toEqual([]);
});

test('a game whose end the backend has not heard of is ranked all the same', async () => {
  const { player, start, answer, miss } = await atCourt();
  await start();
  await answer(true);
  for (let misses = 0; misses < 2; misses++) await miss();
  player.services.answer('mkEnd.action', 'nothing', 1);
  await miss();
  await player.advance(9000);
  expect(player.services.player(player.openid).quiz.best).toMatchObject({ rightCount: 1 });
});

test('he who waits in the quiz for its opening, and he who is invited, play their first game for nothing', async () => {
  const { player } = await atCourt({ ...at(14, 59, 50), save: SECOND_GAME });
  await player.advance(15_000);
  expect([player.windows, player.text(START)]).toEqual([[], '免费开始']);
});
