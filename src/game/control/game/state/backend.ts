import { CashServerMessage } from '../../../model/datavo/CashServerMessage.ts';
import type { LoginReply } from '../../../model/datavo/LoginReply.ts';

/** The backend's latest data about the player. Screens read the same fields from `GameMgr.Inst`. */
class Backend {
  serverdata: LoginReply = {};
  CreateTime: number | undefined = undefined;
  /** The counters that decide which withdrawals are possible. */
  readonly cashServerMessage = new CashServerMessage();
}

export const backend = new Backend();
