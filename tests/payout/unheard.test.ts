// What the backend was told in vain reaches it later, once, also when the app ends meanwhile.
import { expect, test } from 'vitest';
import { openLevelPacket } from '../lobby/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { play } from '../player/play.ts';
import { atCourt } from '../quiz/steps.ts';
import { watchVideo } from '../videos/steps.ts';

test.each(['nothing', 'lost'] as const)('ten videos answered with "%s" count once each', async order => {
  const player = await play();
  player.services.answer('game', order);
  for (let video = 0; video < 10; video++) {
    await watchVideo(player);
    await player.advance(VIDEO_OVER_MS);
  }
  player.services.lift();
  await player.restart();
  await player.advance(5000);
  expect([player.services.player(player.openid).newcomer.videos, player.stored.openDraws]).toEqual([10, []]);
});

test('the backend learns the balance though the report of it was lost and the app ended', async () => {
  const player = await play({
    save: { level: 4, currency: { RedBag: 0.2 }, LevelRedBagCache: [4] },
    switches: { active: '0' },
  });
  player.services.answer('zubSyncData.action', 'nothing');
  await openLevelPacket(player);
  player.services.lift();
  await player.restart();
  await player.advance(1000);
  expect(player.services.player(player.openid).profile.balance).toBe(player.stored.currency.RedBag);
});

test('an answer in the quiz counts though its report was lost', async () => {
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
  'a ticket of the jackpot whose video was answered with "%s" counts once, also after the app has ended',
  async order => {
    const player = await play({ save: { level: 30, phoneNum: '13812345678' }, switches: { active: '0' } });
    await player.open('WinAllServerAwardActive');
    player.services.answer('vrkendVideo2.action', order);
    player.services.answer('millionCash.action', 'nothing');
    await player.tap('SuperRewardMain.btn_lottery', VIDEO_OVER_MS);
    player.services.lift();
    await player.restart();
    await player.advance(8000);
    expect([player.services.player(player.openid).jackpot.tickets, player.stored.openDraws]).toEqual([1, []]);
  },
);
