/*
 * Checks the short messages of the game: toasts, the toast for won coins, the dialog for giving up
 * a red packet, the common tip and the sign for waiting. The tests move the game's time with
 * `player.advance` and read the screen shortly before and after a limit, so that a message that
 * ends too early fails as well as one that ends too late. The toast classes are loaded through
 * `toasts` once the game has started.
 */
import { expect, test, vi } from 'vitest';
import type { TextField } from '../../src/ui/index.ts';
import { atLobby } from '../player/atLobby.ts';
import { play } from '../player/play.ts';

const toasts = () => import('../../src/game/view/component/Notice.ts');

test('a toast is shown in front of windows, lets taps through, and disappears after about two seconds', async () => {
  const { player, open } = await atLobby();
  const { Notice } = await toasts();
  Notice.show('仙玉不足');
  await open('WinGetRedBag', { redBagValue: 1, from: 5 });
  const first = player.find('Tips');
  expect(player.words.at(-1)).toBe('仙玉不足');
  const { x, y } = first.stageCenter();
  // The point is the centre of the toast, yet the hit test finds the window behind it. So the
  // toast takes no taps.
  expect(player.run.engine.hitTest(x, y)).toBe(player.find('winGetRedBag').displayObject);

  await player.advance(2000);
  expect(player.words).toContain('仙玉不足');
  await player.advance(200);
  expect(player.words).not.toContain('仙玉不足');
  Notice.show('甲');
  Notice.show('乙');
  await player.advance(200);
  // Two toasts can stand at the same time, in the order of their calls. `first` belongs to the
  // toast that has already ended, so its object is used again.
  expect(player.words.slice(-2)).toEqual(['甲', '乙']);
  expect(first.shown).toBe(true);
});

test("a toast's background is large enough for its text and stays on the screen, however long the text is", async () => {
  const { player } = await atLobby();
  const { Notice } = await toasts();
  // Covers an empty text, a common one, one of 54 characters and a single character.
  for (const text of ['', '已向服务器发送提现请求，请稍等片刻', '绑定微信失败'.repeat(9), '好']) {
    Notice.show(text);
    await player.advance(300);
    const words = player.find<TextField>('Tips.txtNotice');
    const back = player.find('Tips.imgNotice').stageBounds();
    // The background is 40 wider than the text, but at least 200: a text 300 wide needs 340, and
    // one 100 wide gets 200.
    expect(back.width).toBeCloseTo(Math.max(200, words.textWidth + 40));
    expect(back.width).toBeLessThan(700);
    expect(back.height).toBeGreaterThan(words.textHeight);
    expect(back.x + back.width / 2).toBeCloseTo(360);
    await player.advance(2200);
  }
});

test('while the game is still loading, its toasts are shown by the host', async () => {
  const player = await play({
    toLobby: false,
    // Without an answer to the login, the game stays at the loading scene.
    before: run => run.services.answer('vrkLogin.action', 'nothing'),
  });
  await player.waitFor('loadingscene');
  await player.advance(500);
  (await toasts()).Notice.show('提交成功');
  await player.advance(100);
  expect(player.screen.toasts).toContain('提交成功');
});

test('the coin in the toast for won coins flies to the coin counter after 1300 ms', async () => {
  const { player } = await atLobby();
  const { EventMgr, EventDef } = player.game;
  const flight = vi.fn();
  EventMgr.Inst.AddListener(EventDef.FLY_MONEY_INLOBBY, flight, null);
  (await toasts()).NoticeType2.show('+120', { x: 200, y: 900 });
  await player.advance(1250);
  // Read before the flight begins, because the coin in the toast is hidden afterwards. The flight
  // starts 15 to the left of this centre.
  const coin = player.find('Tips2.png_Money').stageCenter();
  expect(player.find('Tips2').stageCenter().x).toBe(200);
  expect(flight).not.toHaveBeenCalled();
  await player.advance(100);
  expect(flight.mock.calls).toEqual([
    ['dollar', { x: expect.closeTo(coin.x - 15), y: expect.closeTo(coin.y) }, 5, 30],
  ]);
  expect(player.sees('Tips2.png_Money')).toBe(false);
});

test.each([
  ['btn_goonGet', 0],
  ['btn_giveup', 1],
])(
  'a red packet is given up only if the player confirms this in the dialog (tapped button: %s)',
  async (button, times) => {
    const { player, open } = await atLobby();
    const callBack = vi.fn();
    await open('WinTipAbandonRedBag', { callBack });
    await player.tap(`winTipAbandonRedBag.${button}`);
    expect([player.windows, callBack.mock.calls.length]).toEqual([[], times]);
  },
);

test('when a delayed video has earned a red packet, the dialog "Give up this red packet?" closes by itself', async () => {
  const { player, open } = await atLobby();
  // The video waits until `ad.start` is called, so the dialog can be opened before the reward is
  // earned.
  player.screen.adOutcomes.rewarded = 'waiting';
  await open('WinGetRedBagShake', { value: 0.1 });
  await player.tap('winGetRedBagShake.btn_getVideo');
  await player.tap('winGetRedBagShake.btn_close');
  expect(player.windows.at(-1)).toBe('winTipAbandonRedBag');
  const ad = player.screen.ads.findLast(({ kind }) => kind === 'rewarded')!;
  ad.start();
  ad.finish();
  await player.advance(500);
  expect([player.windows, player.stored.currency.RedBag]).toEqual([[], 0.1]);
});

test('a tip that is opened without a text shows the text of the last tip', async () => {
  const { player, open } = await atLobby();
  await open('WinTipCommon', { desc: '恭喜你加入青云宗' });
  await player.tap('winTipCommon.btn_sure');
  await open('WinTipCommon', { desc: '' });
  expect(player.text('winTipCommon.t_desc')).toBe('恭喜你加入青云宗');
});

test('the sign for waiting disappears 2000 ms after it appeared, even if it is requested again meanwhile', async () => {
  const { player } = await atLobby();
  const sign = (await import('../../src/game/view/windows/tips/WinLoading.ts')).default.instance;
  sign.show('稍等');
  await player.advance(500);
  sign.close();
  expect(player.sees('winloading')).toBe(false);

  // The first sign was closed after 500 ms, and its timer must end with it. Otherwise, it would
  // close this sign after 1500 ms, and the request at 1800 ms would show its own text.
  sign.show();
  await player.advance(1800);
  sign.show('还在等');
  expect(player.text('winloading')).toBe('拉取数据中...');
  // Now 2100 ms have passed since the sign appeared. If the request at 1800 ms had restarted the
  // time, the sign would stay until 3800 ms.
  await player.advance(300);
  expect(player.sees('winloading')).toBe(false);
});
