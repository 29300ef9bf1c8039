/*
 * Plays the pinball scene through a headless player, from the pull of the plunger to the paid
 * prize. `atTable` sets up the backend's data, opens the scene and returns helpers that are bound
 * to this one player. A test first scripts the backend's reply, then pulls, and then advances the
 * game's time until the ball has landed and the result has been shown. The reply has to be
 * scripted before the pull, because the pull is what sends the request. Outcomes are read from
 * windows, reports, requests and stored data.
 */
import { describe, expect, test } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { launches } from '../arcade/steps.ts';
import { pickPacket, wallet } from '../payout/steps.ts';
import { atLobby } from '../player/atLobby.ts';
import type { PlayOptions } from '../player/play.ts';

const TABLE = 'hoodleScene.hoodleView';
const PINBALL_REQUEST = 'pelletNew.action';
const FLIGHT_MS = 6000;
const RESULT_SHOWN_MS = 3000;
const NO_VIDEOS_TOAST = '暂无可观看视频，请稍后再来';

/**
 * `pinball` replaces parts of the player's pinball data in the backend. It must be set before the
 * scene opens, so that the scene starts with these values. The ball's height after one second in
 * the scene counts as its place of rest, and `isFlying` compares with it.
 */
async function atTable(pinball = {}, options: PlayOptions = {}) {
  const lobby = await atLobby(options);
  const { player } = lobby;
  player.services.setPlayer(player.openid, { arcade: { pinball } });
  await player.open('HoodleScene');
  await player.advance(1000);
  const ball = player.find(`${TABLE}.imgBall`);
  const restY = ball.y;
  return {
    ...lobby,
    pull: (y = 100) => player.drag(`${TABLE}.progForce`, { y }),
    // The scripted order is used for one request only. Later requests get the backend's ordinary
    // reply, which lets tests show that the next shot works again.
    answerNext: (order: Order) => player.services.answer(PINBALL_REQUEST, order, 1),
    // `index` is the slot in which the ball has to land. `leftCount` is 4 in every such reply, so
    // a test can shoot several times in a row without running out of tries.
    aimAt: (index: number) =>
      player.services.answer(PINBALL_REQUEST, { reply: { error: 0, index, leftCount: 4, value: 0.3 } }, 1),
    // Requests with other types go to the same action, so only those of type 1 count as shots.
    shots: () => player.services.requests(PINBALL_REQUEST).filter(({ params }) => params.type === '1').length,
    isFlying: () => ball.y !== restY,
    springHeight: () => player.find(`${TABLE}.progForce.imgSpring`).height,
    // This stored counter stays at 0 while a shot is pending, has failed or has missed, and rises
    // when a shot is paid.
    paid: () => player.stored.HoodleAllCount,
  };
}

describe('a pinball shot', () => {
  test('a pinball shot pays the prize of the slot that the backend has chosen, and counts for the missions', async () => {
    const { player, pull, aimAt, coinsGained } = await atTable();
    const gold = player.game.LevelMgr.Inst.config.gold_video;
    // Each row holds the slot, the length of the pull in pixels, the window that must open and the
    // expected report 4402. Slot 4 comes last because its window isn't closed in the loop and
    // would otherwise cover the table during the next pull.
    const slots = [
      [0, 45, 'winGetRedBagCashByHoodle', '3 0.3'],
      [1, 67, 'winGetCoin', `1 ${0.3 * gold}`],
      [2, 89, 'winGetCoin', `1 ${0.7 * gold}`],
      [3, 111, 'winGetCoin', `1 ${1.2 * gold}`],
      [5, 133, 'winGetRedBagCashByHoodle', '3 0.3'],
      [4, 400, 'winGetRedBag', '2 0'],
    ] as const;
    for (const [slot, px, window] of slots) {
      aimAt(slot);
      await pull(px);
      await player.waitFor(window, FLIGHT_MS);
      if (slot !== 4) await player.tap(`${window}.${window === 'winGetCoin' ? 'btn_sure' : 'btn_close'}`);
      await player.advance(RESULT_SHOWN_MS);
    }
    expect(player.reports(4402)).toEqual(slots.map(([, , , report]) => report));
    expect(player.reports(4401)).toEqual(['1', '2', '3', '4', '5', '6']);
    expect(player.stored.dailyHoodleCount).toBe(6);
    // The three coin slots pay 0.3 + 0.7 + 1.2 = 2.2 times `gold_video`.
    expect(coinsGained()).toBeCloseTo(2.2 * gold);
  });

  // 44 px is just too weak and 45 px is just enough. Without any pull the ball isn't launched at
  // all, while a weak pull launches it once and lets it fall back.
  test.each([
    ['no pull', 0, 0],
    ['a weak pull', 44, 1],
  ])(
    "a pinball try that starts with %s isn't lost: the next strong pull plays it",
    async (_, px, flights) => {
      const { player, pull, shots, paid } = await atTable();
      await pull(px);
      await player.advance(FLIGHT_MS + RESULT_SHOWN_MS);
      // The backend has already been asked and the try is used up (4 are left), but nothing has
      // been paid.
      expect([shots(), launches(player), paid(), player.text('hoodleScene.t_remainCount')]).toEqual([
        1,
        flights,
        0,
        '4次',
      ]);
      await pull(45);
      await player.advance(FLIGHT_MS);
      // There is still only one request: the second pull plays the shot that was already granted,
      // so the player doesn't lose another try.
      expect([shots(), paid()]).toEqual([1, 1]);
    },
  );

  test("pulling the pinball's plunger several times during a slow reply shoots only one ball", async () => {
    const { player, pull, answerNext, shots, paid } = await atTable();
    // The reply takes longer than the one-second wait below, which leaves room for a third pull
    // while the first request is still open.
    answerNext({ delay: 1800 });
    await pull();
    await pull();
    await player.advance(1000);
    await pull();
    await player.advance(FLIGHT_MS);
    expect([shots(), launches(player), paid()]).toEqual([1, 1, 1]);
  });

  // The last column is the height of the spring afterwards. A refusal lets it go back to its full
  // 176, but without a readable reply it stays pressed by the default pull of 100 px: 176 - 100 =
  // 76.
  test.each<[string, Order, number]>([
    ['a refusal', { error: 4 }, 176],
    ['missing', 'nothing', 76],
    ['unreadable', 'nonsense', 76],
  ])(
    'if the reply to a pinball shot is %s, the ball stays on the plunger, and the next shot works',
    async (_, order, spring) => {
      const { player, pull, answerNext, isFlying, springHeight, paid } = await atTable();
      answerNext(order);
      await pull();
      await player.advance(2500);
      // All 5 tries are still there, so a failed request costs the player nothing.
      expect([isFlying(), springHeight(), player.text('hoodleScene.t_remainCount')]).toEqual([
        false,
        spring,
        '5次',
      ]);
      await pull();
      await player.advance(FLIGHT_MS);
      expect(paid()).toBe(1);
    },
  );

  // The valid slots are 0 to 5. The replies stand for a missing index, an index just past the end,
  // and an error that comes with a valid index. All three end in slot 1, which pays 0.3 times
  // `gold_video`.
  test.each([{ error: 0 }, { error: 0, index: 6 }, { error: 2, index: 0 }])(
    'a pinball shot that is answered with %j lands in the slot with the smallest prize',
    async reply => {
      const { player, pull, answerNext } = await atTable();
      answerNext({ reply });
      await pull();
      await player.advance(FLIGHT_MS);
      expect(player.reports(4402)).toEqual([`1 ${0.3 * player.game.LevelMgr.Inst.config.gold_video}`]);
    },
  );

  test('a pinball shot that misses the slot chosen by the backend pays nothing, and can be repeated for free', async () => {
    const { player, pull, aimAt, shots, paid } = await atTable();
    const [first, second] = [1, 2].map(slot => player.game.ConfigMgr.Inst.GetHoodleMarblesConfigById(slot)!);
    const { Forces } = first;
    // With the forces of slot 2, a shot that is aimed at slot 1 lands in the wrong slot. This
    // changes the game's own table, so the original forces must be back before the second pull, or
    // the repeated shot would miss too.
    first.Forces = second.Forces;
    aimAt(1);
    await pull();
    await player.waitFor(() => player.words.includes('数据错误，请重试'), FLIGHT_MS);
    await player.advance(RESULT_SHOWN_MS);
    first.Forces = Forces;
    await pull();
    await player.advance(FLIGHT_MS);
    // The repeated shot sends no second request, which is what makes it free.
    expect([shots(), paid()]).toEqual([1, 1]);
  });
});

describe('the pinball scene', () => {
  test("the player can't leave the pinball game during a shot, and closing it afterwards leads to the game city", async () => {
    const { player, pull, aimAt } = await atTable();
    aimAt(1);
    await pull();
    await player.tap('hoodleScene.btn_close');
    await player.tap('hoodleScene.btn_addGameCount');
    // Both taps during the shot had no effect: the scene is still there and no window has opened.
    expect([player.sees('hoodleScene'), player.windows]).toEqual([true, []]);
    await player.waitFor('winGetCoin');
    await player.advance(RESULT_SHOWN_MS);
    await player.tap('winGetCoin.btn_sure');
    await player.tap('hoodleScene.btn_close');
    expect([player.sees('lobbyscene'), player.windows]).toEqual([true, ['winGameCity']]);
    await player.tap('winGameCity.btn_hoodle');
    await player.waitFor('hoodleScene');
    // One report for each of the two visits to the scene.
    expect(player.reports(4400)).toHaveLength(2);
  });

  test.each([
    ['while the ball flies', undefined],
    ['while it waits for the backend', { delay: 1500 }],
  ])(
    'if the player leaves the pinball game %s, its sounds stop, and the shot can be played at the next visit',
    async (_, order) => {
      const { player, pull, answerNext, isFlying, shots, paid } = await atTable();
      if (order) answerNext(order);
      await pull();
      await player.open('LobbyScene');
      const sounds = () => player.run.host.audio.played.filter(({ url }) => /hit|spring/i.test(url)).length;
      // Sounds that were played before the player left are allowed; the number must not grow after
      // that.
      const heard = sounds();
      // Eight seconds cover the slower case too: 1.5 s for the reply and 6 s for a whole flight.
      await player.advance(FLIGHT_MS + 2000);
      expect([sounds(), paid(), player.windows]).toEqual([heard, 0, []]);
      await player.open('HoodleScene');
      expect(isFlying()).toBe(false);
      await pull();
      await player.advance(FLIGHT_MS);
      // The shot from the first visit is still pending, so the second visit plays it without a new
      // request.
      expect([shots(), paid()]).toEqual([1, 1]);
    },
  );

  test('a pinball player without tries can get one for a video, which also fills the extra red packet', async () => {
    const { player, pull, springHeight } = await atTable({ tries: 0, packetCents: 28 });
    await pull();
    await player.tap('winToVideoPlayHoodle.btn_VideoGet');
    await player.waitFor('winHasGetCount');
    expect(player.windows.slice(-2)).toEqual(['winGetExtraRedBag', 'winHasGetCount']);
    expect([player.text('hoodleScene.t_remainCount'), springHeight()]).toEqual(['1次', 176]);
    expect([player.reports(4404), player.stored.dailyHoodleVideoCount]).toEqual([['0', '1'], 1]);
  });

  test('after the backend has said that no videos are left, the pinball game offers no video until the backend allows them again', async () => {
    const { player, pull, springHeight } = await atTable({ tries: 0 });
    // Imported only now, when the game is running.
    const { HoodleMgr } = await import('../../src/game/control/game/HoodleMgr.ts');
    // This reply is used for two requests. The update that is sent after the toast therefore gets
    // the ordinary reply again, which allows videos. A `leftCount` of -1 is displayed as 0 tries.
    player.services.answer(PINBALL_REQUEST, { reply: { error: 3, leftCount: -1 } }, 2);
    HoodleMgr.Inst.sendUpdateServerMsg();
    await pull();
    expect(player.words).toEqual(expect.arrayContaining([NO_VIDEOS_TOAST, '0次']));
    expect([player.windows, springHeight()]).toEqual([[], 176]);
    HoodleMgr.Inst.sendUpdateServerMsg();
    await player.advance(500);
    await player.tap('hoodleScene.btn_addGameCount');
    await player.tap('winToVideoPlayHoodle.btn_VideoGet');
    expect(player.reports(4405)).toEqual(['0']);
  });

  test('if the backend allows no more videos after a pinball shot, the game offers none for another try', async () => {
    const { player, pull, answerNext } = await atTable();
    // Unlike error 4, error 3 doesn't stop the shot: the ball still lands and pays its coins. Only
    // the later request for another try meets the toast instead of the video window.
    answerNext({ reply: { error: 3, index: 1, leftCount: 0 } });
    await pull();
    await player.waitFor('winGetCoin');
    player.closeWindows();
    await player.advance(RESULT_SHOWN_MS);
    await player.tap('hoodleScene.btn_addGameCount');
    expect([player.windows, player.words.includes(NO_VIDEOS_TOAST)]).toEqual([[], true]);
  });

  test("after enough videos, a finger points at the pinball game's cash prize until the prize is paid", async () => {
    const { player } = await atTable({ videos: 66 });
    expect(player.sees('hoodleScene.guide_finger')).toBe(true);
    await player.tap('hoodleScene.btn_redbagTouch');
    await pickPacket(player);
    await player.tap('winCashLottery.btn_cash', 1000);
    await player.tap('winGetCashSuccess.btn_sure');
    expect(player.reports(4403)).toEqual(wallet(player).map(String));
    expect([wallet(player).length, player.sees('hoodleScene.guide_finger')]).toEqual([1, false]);
  });

  test('the player can withdraw the money that a pinball shot has won in a cash slot', async () => {
    // `prizes` is in hundredths of the unit used in the wallet: 30 here becomes the 0.3 that is
    // paid out, the same amount as the `value` in the reply of `aimAt`.
    const { player, pull, aimAt } = await atTable({ prizes: [30] });
    aimAt(5);
    await pull();
    await player.waitFor('winGetRedBagCashByHoodle');
    await player.advance(200);
    await player.tap('winGetRedBagCashByHoodle.btn_GetCash');
    await pickPacket(player);
    await player.tap('winCashLottery.btn_cash', 1000);
    expect([wallet(player), player.stored.hoodleCashList.length]).toEqual([[0.3], 1]);
  });
});

test('in a debug build, the pinball calibration shoots with each force in turn and saves where the balls land', async () => {
  const { player } = await atLobby();
  player.game.platform.debug = true;
  // These numbers give exactly two shots: 15,000 and 15,000 + 4454 = 19,454. The last one may
  // exceed `MaxForce`. The first is one of the forces that are too weak, so its line has 999 and
  // -1 instead of a slot. The table is changed before the scene opens, so that the calibration
  // starts with it.
  Object.assign(player.game.ConfigMgr.Inst.GetHoodleConfigById(1)!, {
    BaseForce: 15_000,
    StepForce: 4454,
    MaxForce: 19_000,
  });
  await player.open('HoodleScene');
  await player.tap(`${TABLE}.btnTest`);
  await player.waitFor(() => player.run.host.offeredFiles.length);
  const text = expect.stringMatching(
    /^力：15000 {2}结果：999 {2}切入点 ：-1\r\n力：19454 {2}结果：\d {2}切入点 ：\d\r\n$/,
  );
  expect(player.run.host.offeredFiles).toEqual([{ name: '测试力.txt', text }]);
});
