/*
 * Checks how a player binds a phone number or an account, also when replies are slow, refused,
 * unreadable or don't come at all. The phone tests start from atForm and read the code from the
 * text messages that the simulated services keep. The tests for accounts start as a visitor and
 * import the binding module only after atLobby has started the game. Special replies have to be
 * arranged before the tap or call that sends the request.
 */
import { expect, test, vi } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { atLobby } from '../player/atLobby.ts';

const MOBILE = '13812345678';
const at = (child: string) => `winBindPhone.${child}`;

async function atForm(mobile = MOBILE) {
  const { player } = await atLobby();
  await player.open('WinBindPhone', '2');
  await player.type(at('t_phone'), mobile);
  return player;
}

test('the phone number that was checked is bound, even if the player types another one meanwhile', async () => {
  const player = await atForm();
  await player.tap(at('btn_getCode'), 1200);
  expect(player.text(at('btn_getCode'))).toBe('59s后获取');
  const { code } = player.services.textMessages.get(MOBILE)!;
  // The code must be wrong for certain, so 000001 is typed in the case that the real code happens
  // to be 000000.
  await player.type(at('t_code'), code === '000000' ? '000001' : '000000');
  await player.tap(at('btn_sure'));
  expect(player.words).toContain('请输入正确的验证码');

  await player.type(at('t_code'), code);
  // The slow reply leaves time to type another number while the check is under way. The number
  // sent with the check has to be stored, not the one in the field when the reply arrives.
  player.services.answer('sms/check', { delay: 1500 });
  await player.doubleTap(at('btn_sure'));
  await player.type(at('t_phone'), '13900000000');
  await player.advance(1500);
  expect([player.stored.phoneNum, player.windows]).toEqual([MOBILE, []]);
  // The four middle digits are masked in the report: 13812345678 becomes 138****5678.
  expect(player.reports(4002)).toEqual(['2 138****5678']);
  // One request belongs to the wrong code and one to the right code, so the double tap has sent
  // only one.
  expect(player.services.requests('sms/check')).toHaveLength(2);
});

test('the wait for another text message with a code goes on while the window is closed, and ends after 59 s', async () => {
  const player = await atForm();
  await player.tap(at('btn_getCode'));
  await player.tap(at('btn_close'), 58_000);
  await player.open('WinBindPhone', '3');
  // The countdown has gone on during the 58 s without the window. Opening the form again, even for
  // another purpose, must not start it afresh or free the button early.
  expect([player.text(at('btn_getCode')), player.canTap(at('btn_getCode'))]).toEqual(['2s后获取', false]);
  await player.advance(1000);
  expect([player.text(at('btn_getCode')), player.canTap(at('btn_getCode'))]).toEqual(['获取验证码', true]);
});

test("if the jackpot asks for the player's phone number, the form moves down to make room for a red packet", async () => {
  const player = await atForm();
  const { y } = player.find(at('infoPanel'));
  const look = () => [player.find(at('infoPanel')).y - y, player.sees(at('extraRed'))];
  await player.open('WinBindPhone', '3');
  // The position is compared with that of the form opened with 2. It moves by 86 for 3 and returns
  // to 0 for 1, so the shift must not remain when the same form is opened again.
  expect(look()).toEqual([86, true]);
  await player.open('WinBindPhone', '1');
  expect(look()).toEqual([0, false]);
});

test.each(['12812345678', '1381234567'])(
  'the invalid phone number %s is never sent to the service',
  async mobile => {
    const player = await atForm(mobile);
    await player.tap(at('btn_getCode'));
    expect(player.words).toContain('请输入正确的手机号码');
    // One number has eleven digits but an impossible beginning, and the other has only ten digits.
    // The form must refuse both by itself, before a text message is requested.
    expect(player.services.requests('text-message')).toEqual([]);
  },
);

test.each<[Order, string[]]>([
  [{ reply: { code: 1, message: '今日已达上限' } }, ['今日已达上限']],
  ['nothing', []],
])(
  'if the request for a code by text message is answered with %j, the player can ask for a code again',
  async (order, toasts) => {
    const player = await atForm();
    player.services.answer('sms/index', order);
    await player.tap(at('btn_getCode'));
    expect(player.words).toEqual(expect.arrayContaining(toasts));
    // This is far less than the 59 s after a sent message. A refused or unanswered request must
    // therefore not leave the button locked for the whole countdown.
    await player.advance(10_200);
    expect(player.canTap(at('btn_getCode'))).toBe(true);
  },
);

test("a visitor who binds an account sees a confirmation, and isn't asked to bind again", async () => {
  const { player } = await atLobby({ visitor: true });
  const { askToBind } = await import('../../src/game/control/game/payout/binding.ts');
  // The result tells whether the player was asked: true for a visitor, and false once the account
  // is bound.
  expect(askToBind()).toBe(true);
  await player.advance(200);
  await player.tap('winBindWx.btn_go', 1000);
  expect(player.words).toContain('绑定微信成功');
  expect(askToBind()).toBe(false);
});

test('a visitor can bind an account even if the backend takes 3 s for each reply', async () => {
  const { player } = await atLobby({ visitor: true });
  const { askToBind } = await import('../../src/game/control/game/payout/binding.ts');
  player.services.answer('bindWX.action', { delay: 3000 });
  askToBind();
  await player.advance(200);
  await player.tap('winBindWx.btn_go', 5000);
  expect(player.words).toContain('绑定微信成功');
});

test('if a visitor asks twice to withdraw while the account is being bound, only one withdrawal is made', async () => {
  const { player } = await atLobby({ visitor: true });
  const withdraw = vi.fn();
  player.services.answer('bindWX.action', { delay: 1500 });
  player.game.GameMgr.Inst.cashOut(null, withdraw);
  await player.advance(200);
  await player.tap('winBindWx.btn_go', 600);
  // The second request comes while the reply to the binding is still delayed by 1500 ms. Both
  // requests pass the same callback, so a withdrawal for each of them would show as two calls.
  player.game.GameMgr.Inst.cashOut(null, withdraw);
  await player.advance(4000);
  expect(withdraw).toHaveBeenCalledOnce();
});

test("an unreadable reply to the binding of an account isn't shown to the player as a failure", async () => {
  const { player } = await atLobby({ visitor: true });
  const { logInAndBind } = await import('../../src/game/control/game/payout/binding.ts');
  const bound = vi.fn();
  player.services.answer('bindWX.action', 'nonsense');
  logInAndBind({ onBound: bound });
  // Waiting for the request makes sure that the unreadable reply is really on its way before the
  // result is checked.
  await player.waitFor(() => player.services.requests('bindWX.action').length);
  await player.advance(300);
  // The outcome is unknown, so the game must claim neither: no message with 失败, and no call of
  // onBound.
  expect([player.words.join().includes('失败'), bound.mock.calls]).toEqual([false, []]);
});

test('a phone number can be bound even if the text message service takes 3 s for each reply', async () => {
  const player = await atForm();
  player.services.answer('text-message', { delay: 3000 });
  await player.tap(at('btn_getCode'), 5000);
  await player.type(at('t_code'), player.services.textMessages.get(MOBILE)!.code);
  // Each of the two taps gets 5 s, which leaves room for a reply after 3 s. A shorter time limit
  // in the game would end the binding before its reply came.
  await player.tap(at('btn_sure'), 5000);
  expect(player.stored.phoneNum).toBe(MOBILE);
});
