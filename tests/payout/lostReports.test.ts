// Reports that didn't reach the backend must arrive later, exactly once, even if the app ends meanwhile.
import { expect, test, vi } from 'vitest';
import type { Order } from '../../services/index.ts';
import { MathType } from '../../src/game/def/MathType.ts';
import { CSMkAnswerNetVO } from '../../src/game/model/netvo/quiz.ts';
import { atGame } from '../arcade/steps.ts';
import { openLevelPacket } from '../lobby/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { DAY, MINUTE } from '../player/time.ts';
import { atCourt } from '../quiz/steps.ts';
import { askForVideo, watchVideo } from '../videos/steps.ts';
import { holdUp, pickPacket, wallet } from './steps.ts';

test.each(['nothing', 'lost'] as const)(
  'ten videos watched during an outage are counted once each afterwards (reply to their reports: %s)',
  async order => {
    const player = await play();
    player.services.answer('game', order);
    for (let video = 0; video < 10; video++) {
      await watchVideo(player);
      await player.advance(VIDEO_OVER_MS);
    }
    player.services.lift();
    await player.restart();
    await player.advance(5000);
    expect([player.services.player(player.openid).newcomer.videos, player.stored.openDraws]).toEqual([
      10,
      [],
    ]);
  },
);

test("a video whose report was lost is reported again, even if the backend doesn't say how many videos it counted", async () => {
  const player = await play();
  player.services.answer('vrkGetPlayerShow2.action', { error: 1 });
  player.services.answer('vrkendVideo2.action', 'nothing', 1);
  await watchVideo(player);
  await player.advance(MINUTE);
  expect(player.services.player(player.openid).newcomer.videos).toBe(1);
});

test('three videos watched while the backend fails, at first partly and then completely, are all counted afterwards', async () => {
  const player = await play();
  player.services.setPlayer(player.openid, { cashOut: { videos: { 9: 50 } } });
  await player.restart();
  const watch = async () => {
    await watchVideo(player);
    await player.advance(VIDEO_OVER_MS);
  };
  player.services.answer('vrkGetPlayerShow2.action', 'nothing');
  await watch();
  player.services.answer('game', 'nothing');
  await watch();
  await watch();
  player.services.lift();
  await player.advance(MINUTE);
  expect([player.services.player(player.openid).newcomer.videos, player.stored.openDraws]).toEqual([3, []]);
});

test.each<[string, number, Order[]]>([
  ['the first reply is lost', 0, ['lost']],
  ['the backend counts late, and the second report is lost', 3000, [{ delay: 0 }, 'nothing']],
])(
  'two videos watched while the backend refuses the login are reported after the login, once each (%s)',
  async (_, countsLateMs, orders) => {
    const player = await play();
    player.services.setPlayer(player.openid, { newcomer: { videos: 50 } });
    await player.advance(countsLateMs);
    player.services.setManner({ countsLateMs });
    player.services.answer('vrkLogin.action', { error: 1 });
    await player.restart();
    await watchVideo(player);
    await watchVideo(player);
    await player.advance(MINUTE);
    player.services.lift();
    for (const order of orders) player.services.answer('vrkendVideo2.action', order, 1);
    await player.advance(3 * MINUTE);
    const { videos } = player.services.player(player.openid).newcomer;
    expect([videos, player.stored.openDraws]).toEqual([52, []]);
  },
);

test("the game doesn't repeat a lost video report if the feature that offered the video can repeat it itself", async () => {
  const player = await play();
  const failed = vi.fn();
  player.services.answer('vrkendVideo2.action', 'nothing', 2);
  await watchVideo(player, { end: { failed } });
  await player.advance(MINUTE);
  expect([failed.mock.calls, player.services.player(player.openid).newcomer.videos]).toEqual([[[true]], 0]);
});

test("a login doesn't report a video again while its first report is on its way", async () => {
  const player = await play();
  askForVideo(player);
  holdUp(player, 'vrkendVideo2', 1500);
  await player.waitFor(() => player.stored.openDraws.length);
  player.game.GameMgr.Inst.loginAgain();
  await player.advance(8000);
  expect(player.services.player(player.openid).newcomer.videos).toBe(1);
});

test("the backend learns the player's balance even if the report was lost and the app ended", async () => {
  const player = await play({
    save: { level: 4, currency: { RedBag: 0.2 }, LevelRedBagCache: [4] },
    switches: { active: '0' },
  });
  player.services.answer('zubSyncData.action', 'nothing');
  await openLevelPacket(player);
  player.game.GameDataMgr.Inst.AddRedBag(0.1);
  // Only the report of the latest balance is still pending, because it replaces all earlier ones.
  expect(player.stored.openDraws).toMatchObject([{ kind: 'balance' }]);
  player.services.lift();
  await player.restart();
  await player.advance(1000);
  expect(player.services.player(player.openid).profile.balance).toBe(player.stored.currency.RedBag);
});

test('quiz answers that the player gives while an earlier one is still being sent are sent after it, in order and once each', async () => {
  const player = await play();
  const { JudgeMgr } = await import('../../src/game/control/game/JudgeMgr.ts');
  player.services.answer('mkAnswer.action', { delay: 1000 });
  for (const sort of [0, 1, 2])
    JudgeMgr.Inst.reportAnswer(Object.assign(new CSMkAnswerNetVO(), { sort, answer: 1 }));
  await player.advance(4000);
  const sent = player.services.requests('mkAnswer.action').map(({ params }) => params.sort);
  expect(sent).toEqual(['0', '1', '2']);
});

test('in the cattle game, the offer of another try stays open until the game knows whether the try was bought', async () => {
  const { player } = await atGame('cattle', { tries: 0 }, { save: { currency: { RedBag: 2.5 } } });
  const offer = 'winToVideoPlayCattle';
  await player.tap('CattleGame.cattle_top.btn_addGameCount');
  player.services.answer('cattle.action', 'lost', 1);
  player.services.answer('cattle.action', { delay: 1500 });
  await player.tap(`${offer}.btn_dealCount`, 2200);
  await player.tap(`${offer}.btn_close`);
  expect(player.windows).toEqual([offer]);
  await player.advance(5000);
  expect([player.sees(offer), player.stored.currency.RedBag]).toEqual([false, 1.5]);
});

test('a quiz answer is counted even if its report was lost', async () => {
  const { player, start, answer } = await atCourt({ switches: { active: '0' } });
  await start();
  for (let question = 0; question < 20; question++) {
    if (question === 5) player.services.answer('mkAnswer.action', 'nothing', 1);
    await answer(true);
  }
  await player.waitFor('winJudgeResult');
  await player.advance(2500);
  expect(player.services.player(player.openid).quiz.best?.rightCount).toBe(20);
});

test.each(['nothing', 'lost'] as const)(
  'the backend counts three quickly completed sets of blessings, even if two of the reports fail (reply: %s)',
  async order => {
    const player = await play({ save: { level: 8 } });
    const make = async (gods: number) => {
      player.game.ActiveMgr.Inst.changeCurrencyFiveBlessCar(MathType.add);
      await player.advance(200);
      expect(player.stored.fiveBlessCar).toBe(gods);
    };
    player.services.answer('vrkSynthesis.action', { delay: 300 }, 1);
    player.services.answer('vrkSynthesis.action', order, 2);
    await make(1);
    await make(2);
    await make(3);
    await player.advance(MINUTE);
    expect([player.services.player(player.openid).blessings.gods, player.stored.fiveBlessCar]).toEqual([
      3, 3,
    ]);
  },
);

test('a completed set of blessings whose report was lost still counts once, but never in a later ranking period', async () => {
  const player = await play({ save: { level: 8 } });
  const { ActiveMgr } = player.game;
  const gods = () => player.services.player(player.openid).blessings.gods;
  player.services.answer('vrkSynthesis.action', 'lost', 1);
  player.services.answer('vrkGetActiveRank.action', { reply: { error: 0 } }, 2);
  ActiveMgr.Inst.changeCurrencyFiveBlessCar(MathType.add);
  await player.advance(MINUTE);
  expect([gods(), player.stored.fiveBlessCar, player.stored.openDraws]).toEqual([1, 1, []]);

  player.services.answer('vrkSynthesis.action', 'nothing', 1);
  ActiveMgr.Inst.changeCurrencyFiveBlessCar(MathType.add);
  await player.restart({ awayMs: 7 * DAY });
  await player.advance(MINUTE);
  expect([gods(), player.stored.fiveBlessCar]).toEqual([0, 0]);
});

test.each([
  ['lost', 'nothing'],
  ['nothing', 'lost'],
] as const)(
  'two jackpot tickets for videos are counted once each, even if the reports of the videos fail (replies: %s, %s)',
  async (...orders) => {
    const player = await play({ save: { level: 30, phoneNum: '13812345678' }, switches: { active: '0' } });
    await player.open('WinAllServerAwardActive');
    player.services.answer('millionCash.action', 'nothing');
    for (const order of orders) {
      player.services.answer('vrkendVideo2.action', order, 1);
      await player.tap('SuperRewardMain.btn_lottery', VIDEO_OVER_MS);
    }
    player.services.lift();
    await player.restart();
    await player.advance(MINUTE);
    expect([player.services.player(player.openid).jackpot.tickets, player.stored.openDraws]).toEqual([2, []]);
  },
);

test('if the payment request for a prize is lost, the game repeats the request exactly once on the next day', async () => {
  const action = 'vrkActiveRankDraw.action';
  const player = await play({ save: { level: 10 } });
  player.services.setPlayer(player.openid, { blessings: { lastGods: 40 } });
  await player.restart();
  await player.waitFor(() => player.game.GameMgr.Inst.data.lastActiveReward);
  await player.open('WinFiveBlessCar');
  player.services.answer(action, 'nothing', 1);
  await player.tap('winGetRankRedBag', 0);
  await player.waitFor(() => player.services.requests(action).length);
  player.services.clearRequests();
  await player.restart({ awayMs: DAY });
  await player.advance(10_000);
  expect(player.services.requests(action)).toHaveLength(1);
});

const withdrawPostPrize = async (player: HeadlessPlayer) => {
  player.game.SectMgr.Inst.reqSectServerMessage();
  await player.advance(500);
  await player.open('WinSectPersonalMessage');
  await player.tap('winSectPersonalMessage.prog_reward');
  await pickPacket(player);
  await player.tap('winCashLottery.btn_cash', 500);
};
const withdrawRankCash = async (player: HeadlessPlayer) => {
  await player.open('WinGetJudgeRankCash', { redBagValue: 1.5 });
  await player.tap('winGetJudgeRankCash', 1000);
};
const postPrize = { sect: { prizeCents: 30 } };
const rankCash = { quiz: { reward: { yuan: 1.5, from: 0, isTaken: false } } };

test.each([
  ["the sect's prize", 'nothing', postPrize, withdrawPostPrize, 'sectDraw.action', 'sectLevel.action'],
  ["the quiz's prize", 'lost', rankCash, withdrawRankCash, 'mkDraw.action', 'mkIndex.action'],
] as const)(
  '%s is listed as paid only if the wallet got the money, even after an incomplete reply from the backend',
  async (_, order, backend, withdraw, draw, state) => {
    const player = await play({ save: { level: 11, sect_belong: 1 } });
    player.services.setPlayer(player.openid, backend);
    player.services.answer(draw, order, 1);
    await withdraw(player);
    player.services.answer(state, { reply: { error: 0 } });
    await player.advance(2 * MINUTE);
    player.services.lift();
    await player.restart();
    await player.advance(2 * MINUTE);
    const { sectCashList, judgeCashList, openDraws } = player.stored;
    expect([sectCashList.length + judgeCashList.length, openDraws]).toEqual([wallet(player).length, []]);
  },
);
