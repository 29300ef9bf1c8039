import type { ParsedRequest } from './http.ts';
import type { Operations } from './outside/switchboard.ts';
import type { TextMessage } from './outside/textMessages.ts';
import type { PlayerRecord } from './playerRecord.ts';

/**
 * The context in which an action handles a request. When the action returns, its changes to the players' records are stored.
 */
export interface Call extends ParsedRequest {
  /** The time of the services' clock, in ms. The control page can set this clock. */
  now: number;
  /** The record of the player whose `openId` the request contains. Without an `openId`, the reply has status 400. */
  player: PlayerRecord;
  playerOf(openid: string): PlayerRecord;
  /** Returns the openids of all real players. Simulated players have no record. */
  openids(): string[];
  operations: Operations;
  /** The last text message that was sent to each mobile number. */
  textMessages: Map<string, TextMessage>;
}

/** Handles a request. Returns either the reply, which is sent as JSON, or a complete `Answer`. */
export type Action = (call: Call) => unknown;

/** The actions of a service, by their paths. A "*" in a path matches any text without a slash. */
export type Actions = Record<string, Action>;

/** An action throws this error if a required parameter is missing or invalid. The reply then has status 400. */
export class BadRequest extends Error {}
