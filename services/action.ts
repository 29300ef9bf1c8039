import type { ParsedRequest } from './http.ts';
import type { Operations } from './outside/switchboard.ts';
import type { TextMessage } from './outside/textMessages.ts';
import type { PlayerRecord } from './playerRecord.ts';

/** What an action gets to work with. Records that it changes are stored when it returns. */
export interface Call extends ParsedRequest {
  /** The services' clock, which the control page can set. */
  now: number;
  /** The record of the request's `openId`, new at the first sight. Reading it without an `openId` answers 400. */
  player: PlayerRecord;
  playerOf(openid: string): PlayerRecord;
  /** The openids of all records. */
  openids(): string[];
  operations: Operations;
  /** The last text message to each mobile number. */
  textMessages: Map<string, TextMessage>;
}

/** Returns the reply, which is sent as JSON, or a whole `Answer`. */
export type Action = (call: Call) => unknown;

/** A service's actions by path. A "*" stands for any text within one segment. */
export type Actions = Record<string, Action>;

/** Thrown by an action for a request that no client of ours would send. */
export class BadRequest extends Error {}
