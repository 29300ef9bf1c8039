import { CashServerMessage } from '../../../model/datavo/CashServerMessage.ts';
import type { LoginReply } from '../../../model/datavo/LoginReply.ts';

/** What the backend has told of the player. Screens read the same fields from `GameMgr.Inst`. */
class Backend {
  /** The latest login reply. */
  serverdata: LoginReply = {};
  /** The time at which the account was made. */
  CreateTime: number | undefined = undefined;
  /** The counters that decide which withdrawals are open. */
  readonly cashServerMessage = new CashServerMessage();
}

export const backend = new Backend();
