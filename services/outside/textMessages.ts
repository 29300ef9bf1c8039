/*
 * Simulates verification codes sent by text message: `sms/index` stores a six-digit code for a
 * mobile number, and `sms/check` compares the player's code with it. Both share the `textMessages`
 * map, which holds at most one code per number; a new code replaces the old one.
 */
import { randomInt } from 'node:crypto';
import type { Actions } from '../action.ts';

const DONE_CODE = 2010;
const REFUSED_CODE = 4000;
const RESEND_AFTER_MS = 55_000;
const CODE_VALID_MS = 5 * 60_000;
const MAX_TRIES = 5;

/** A simulated text message. The control page shows its code. */
export interface TextMessage {
  time: number;
  code: string;
  triesLeft: number;
}

const refusal = (message: string) => ({ code: REFUSED_CODE, message });

export const textMessageActions: Actions = {
  'sms/index': ({ params: { mobile = '' }, now, textMessages }) => {
    if (!/^1[3-9]\d{9}$/.test(mobile)) return refusal('手机号码有误');
    const last = textMessages.get(mobile);
    // `Math.abs` lets the player ask again if the clock was set back by more than the waiting
    // time.
    if (last && Math.abs(now - last.time) < RESEND_AFTER_MS) return refusal('发送太频繁，请稍后再试');
    textMessages.set(mobile, {
      time: now,
      code: String(randomInt(1e6)).padStart(6, '0'),
      triesLeft: MAX_TRIES,
    });
    return { code: DONE_CODE, message: '发送成功' };
  },

  'sms/check': ({ params: { mobile = '', code }, now, textMessages }) => {
    const sent = textMessages.get(mobile);
    if (!sent || now - sent.time > CODE_VALID_MS || sent.triesLeft === 0) return refusal('验证码已失效');
    // Counted before the comparison: the right code still works on the fifth try, but is refused
    // after five wrong ones.
    sent.triesLeft--;
    if (code !== sent.code) return refusal('验证码错误');
    // A code works only once. Deleting it also ends the wait for the next one.
    textMessages.delete(mobile);
    return { code: DONE_CODE, message: '验证成功' };
  },
};
