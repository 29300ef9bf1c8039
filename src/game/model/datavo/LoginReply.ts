import { parseRecord } from '../../../com/index.ts';
import type { CashServerMessage } from './CashServerMessage.ts';
import { numberOf } from './numberOf.ts';

export interface LoginReply
  extends Partial<Omit<CashServerMessage, 'FriendCount' | 'RegisterUserCashCountDown'>> {
  error?: number;
  nowTime?: number;
  CreateTime?: number;
  /** In seconds since 1970. Used to sign video reports. */
  ttTime?: number;
  /** The openid of the player who has invited this player. */
  Teacher?: string;
  /** Whether the player has bound an account of the messenger. */
  isBind?: boolean;
  DiscipleNum?: number;
  LoginDayCount?: number;
  IsOldUser1?: number | boolean;
  RegisterUserCashIndex?: number;
  RegisterUserCashLastTime?: number;
}

export function readLoginReply(text: string): LoginReply | undefined {
  const reply = parseRecord(text);
  if (!reply) return undefined;
  // Convert times to numbers. If they stayed texts, `+` would join them instead of adding.
  for (const name of ['CreateTime', 'nowTime', 'ttTime']) {
    if (name in reply) reply[name] = numberOf(reply[name]);
  }
  // Convert `isBind` to a boolean, because the text "0" would count as true. Convert `Teacher` to a text, because an id of
  // digits can arrive as a number.
  if ('isBind' in reply) reply.isBind = reply.isBind === true || String(reply.isBind) === '1';
  if (typeof reply.Teacher === 'number') reply.Teacher = String(reply.Teacher);
  return reply;
}
