import { expect, test, vi } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { atLobby } from '../player/atLobby.ts';
import type { PlayOptions } from '../player/play.ts';
import { OPENED_MS, wallet } from './steps.ts';

const PAYMENT_REQUEST = 'sectDraw.action';
const PACKET = 'winGetExtraRedBag';
/** After this time, the packet's seal has opened and the payment was requested. */
const SEAL_OPENED_MS = 1400;

/** Starts the game with `packetCents` in the sect's red packet, and offers the packet to the player. */
async function startWithPacket(packetCents: number, options?: PlayOptions) {
  const { player } = await atLobby(options);
  const { extraPacket } = player.game.SectMgr.Inst;
  const fill = async (cents: number) => {
    player.services.setPlayer(player.openid, { sect: { packetCents: cents } });
    extraPacket.refresh();
    await player.advance(300);
  };
  await fill(packetCents);
  extraPacket.offer(false);
  await player.advance(200);
  return { player, extraPacket, fill };
}

test('a full extra red packet that is tapped twice is paid once, and shown in the receipt and in the records', async () => {
  const { player } = await startWithPacket(30);
  expect(player.text('winGetExtraRedBag.extraTitle')).toBe('恭喜获得宗门红包');
  await player.doubleTap(PACKET);
  await player.advance(OPENED_MS);
  expect(player.text('winGetExtraRedBagSuccess')).toMatch(/0\.30元.*宗门红包！可立即提现到微信/);
  await player.tap('winGetExtraRedBagSuccess.btn_GetCash');
  expect(player.windows).toEqual(['winGetCashSuccess']);
  expect(player.words).toContain('提现成功');
  expect([player.services.requests(PAYMENT_REQUEST).length, wallet(player), player.reports(4515)]).toEqual([
    1,
    [0.3],
    ['0.3'],
  ]);

  await player.open('WinAddExtraRedProgCommon', { type: 3 });
  await player.tap('winAddExtraRedProgCommon.extraRed.btn_cashlist');
  expect(player.text('winRedCashListCommon.list.0.txt_money')).toBe('+0.30元');
});

test.each<[string, Order]>([
  ['refused', { error: 1 }],
  ['answered with nonsense', 'nonsense'],
  ['lost', 'nothing'],
])(
  'if the payment request for an extra red packet is %s, the player gets the money by opening the packet again',
  async (_, order) => {
    const { player, extraPacket } = await startWithPacket(30);
    player.services.answer(PAYMENT_REQUEST, order, 1);
    await player.tap(PACKET, OPENED_MS);
    expect([player.windows, wallet(player), player.stored.sectCashList]).toEqual([[], [], []]);
    extraPacket.offer(false);
    await player.advance(200);
    await player.tap(PACKET, OPENED_MS);
    expect(wallet(player)).toEqual([0.3]);
  },
);

test("a reply that lacks its fields doesn't mark an extra red packet as paid", async () => {
  const { player } = await startWithPacket(30);
  player.services.answer(PAYMENT_REQUEST, 'nothing', 1);
  player.services.answer('sectLevel.action', { reply: { error: 0 } });
  await player.tap(PACKET, 12_000);
  expect([player.words.includes('提现成功'), player.stored.sectCashList]).toEqual([false, []]);
});

test('if an extra red packet is paid but the reply is lost, the game still announces the payment and adds it to the payout list', async () => {
  const { player } = await startWithPacket(30);
  player.services.answer(PAYMENT_REQUEST, 'lost', 1);
  await player.tap(PACKET, OPENED_MS);
  expect([player.windows, wallet(player), player.stored.sectCashList.length]).toEqual([
    ['winGetExtraRedBagSuccess'],
    [0.3],
    1,
  ]);
});

test('after an extra red packet is emptied and filled again, its progress bar grows from the new sum, not from the old one', async () => {
  const { player, extraPacket, fill } = await startWithPacket(9);
  const bar = () => player.text('winAddExtraRedProgCommon.extraRed.progress');
  extraPacket.takeIncreaseStart();
  await fill(12);
  await fill(3);
  player.game.open('WinAddExtraRedProgCommon', { type: 3 });
  expect(bar()).toMatch(/^10\b/);
  await fill(12);
  player.game.open('WinAddExtraRedProgCommon', { type: 3 });
  expect(bar()).toMatch(/^10\b/);
});

test.each<[string, Order]>([
  ['late', { delay: 1500 }],
  ['lost', 'lost'],
])(
  "if the reply to the payment of an extra red packet is %s, the paid packet isn't offered again",
  async (_, order) => {
    const { player, extraPacket } = await startWithPacket(30);
    player.services.answer(PAYMENT_REQUEST, order, 1);
    player.services.answer('sectLevel.action', { delay: 1000 });
    await player.tap(PACKET, SEAL_OPENED_MS);
    for (let offers = 0; offers < 20 && !player.windows.length; offers++) {
      extraPacket.offer(false);
      await player.advance(200);
    }
    expect([player.windows, wallet(player)]).toEqual([['winGetExtraRedBagSuccess'], [0.3]]);
  },
);

test('if a full extra red packet is offered during a game, it opens only after the game has ended', async () => {
  const { player, extraPacket } = await startWithPacket(30);
  player.closeWindows();
  const game = vi.spyOn(player.game.ViewMgr.Inst.currentScene!, 'isInPlay', 'get').mockReturnValue(true);
  extraPacket.offer(false);
  await player.advance(2000);
  expect(player.windows).toEqual([]);
  game.mockRestore();
  await player.advance(1700);
  expect(player.windows).toEqual([PACKET]);
});

test('after a visitor has bound an account, the extra red packet opens by itself', async () => {
  const { player } = await startWithPacket(30, { visitor: true });
  await player.tap(PACKET);
  await player.tap('winBindWx.btn_go', 1000 + OPENED_MS);
  expect([player.windows, wallet(player)]).toEqual([['winGetExtraRedBagSuccess'], [0.3]]);
});

test.each([
  ['declines to bind one', 'btn_no', undefined],
  ['cannot log in', 'btn_go', '微信登陆失败'],
  ['is refused by the backend', 'btn_go', '绑定微信失败{"error":7}'],
])(
  'the extra red packet requires a messenger account, but a visitor who %s can close its window',
  async (how, button, toast) => {
    const { player } = await startWithPacket(30, { visitor: true });
    if (how === 'cannot log in') player.screen.loginEnding = 'cancel';
    player.services.answer('bindWX.action', { error: 7 });
    expect(player.sees('winGetExtraRedBag.btn_later')).toBe(false);
    await player.tap(PACKET);
    await player.tap(`winBindWx.${button}`, 1000);
    if (toast) expect(player.words).toContain(toast);
    await player.tap('winGetExtraRedBag.btn_later', OPENED_MS);
    expect([player.windows, player.services.requests(PAYMENT_REQUEST)]).toEqual([[], []]);
  },
);

test('the animation in which new money flies to the icon of an extra red packet plays only once', async () => {
  const { player, fill } = await startWithPacket(9);
  const bar = 'winAddExtraRedProgCommon.extraRed.progress';
  const { redPacketEffects } = await import('../../src/game/view/component/RedPacketEffects.ts');
  const fly = vi.spyOn(redPacketEffects, 'FlyRedBag');
  player.game.SectMgr.Inst.extraPacket.takeIncreaseStart();
  await fill(12);
  await fill(15);
  player.game.open('WinAddExtraRedProgCommon', { type: 3 });
  expect(player.text(bar)).toMatch(/^30\b/);
  await player.advance(2200);
  expect(player.text(bar)).toMatch(/^50\b/);
  const icon = player.find(`${bar}.png_redbag`).stageCenter();
  expect(fly.mock.calls[0][1]).toEqual({ x: expect.closeTo(icon.x), y: expect.closeTo(icon.y) });
  await player.open('WinAddExtraRedProgCommon');
  expect(fly).toHaveBeenCalledOnce();
});
