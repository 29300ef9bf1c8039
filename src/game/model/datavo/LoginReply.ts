import { parseRecord } from '../../../com/index.ts';
import type { CashServerMessage } from './CashServerMessage.ts';
import { numberOf } from './numberOf.ts';

/** The backend's answer to a login. Any field may be missing. */
export interface LoginReply
  extends Partial<Omit<CashServerMessage, 'FriendCount' | 'RegisterUserCashCountDown'>> {
  error?: number;
  nowTime?: number;
  /** Of the account. */
  CreateTime?: number;
  /** The reference time of the video signature, in seconds. */
  ttTime?: number;
  /** The openid of the player who invited this one. */
  Teacher?: string;
  /** The account is bound to the messenger. */
  isBind?: boolean;
  DiscipleNum?: number;
  LoginDayCount?: number;
  IsOldUser1?: number | boolean;
  RegisterUserCashIndex?: number;
  RegisterUserCashLastTime?: number;
}

/** Undefined when the text is no JSON record. */
export function readLoginReply(text: string): LoginReply | undefined {
  const reply = parseRecord(text);
  if (!reply) return undefined;
  // Times may come as text, and would then be joined instead of added.
  for (const name of ['CreateTime', 'nowTime', 'ttTime']) {
    if (name in reply) reply[name] = numberOf(reply[name]);
  }
  // The text "0" would pass for a yes, and an id that has digits only may come as a number.
  if ('isBind' in reply) reply.isBind = reply.isBind === true || String(reply.isBind) === '1';
  if (typeof reply.Teacher === 'number') reply.Teacher = String(reply.Teacher);
  return reply;
}
