import { platform, qj_common, trace } from '../../com/index.ts';
import { AdaptiveTimeout, callSafely, http } from '../../engine/index.ts';
import { EventDef } from '../def/EventDef.ts';
import type { CSBaseNetVO } from '../model/netvo/CSBaseNetVO.ts';
import { EventMgr } from './event/EventMgr.ts';

type HttpMethod = 'get' | 'post';
type OnComplete = ((reply: string) => void) | null;
type OnError = ((error: unknown) => void) | null;

const TIMEOUT_MS = 2000;
/** The time-out of requests that can't be repeated, such as checking a code from a text message. */
export const LONG_TIMEOUT_MS = 10_000;
/** This request is sent after every change of the balance. If it fails, no `Server_Error` event is sent. */
const ACTION_WITHOUT_ERROR_EVENT = 'zubSyncData.action';

/** Sends requests to the game's backend and other services. Passes each reply on as text. */
export class NetMgr {
  private static _inst: NetMgr | undefined;

  static get Inst(): NetMgr {
    NetMgr._inst ??= new NetMgr();
    return NetMgr._inst;
  }

  /** The time-outs that `withGrowingTimeout` has set, by the `msgType` of the request. */
  private readonly _growingTimeouts = new Map<string, AdaptiveTimeout>();
  /** The `firstMs` of `withGrowingTimeout` while that method runs, otherwise undefined. */
  private _initialTimeoutMs?: number;

  /** Sends a request. Without callbacks, returns a promise of the reply, and the caller must handle its failure. */
  sendMsg(
    record: CSBaseNetVO,
    caller?: null,
    onComplete?: null,
    onError?: null,
    method?: HttpMethod,
    base?: string,
  ): Promise<string>;
  sendMsg(
    record: CSBaseNetVO,
    caller: unknown,
    onComplete: OnComplete,
    onError?: OnError,
    method?: HttpMethod,
    base?: string,
  ): void;
  sendMsg(
    record: CSBaseNetVO,
    caller?: unknown,
    onComplete?: OnComplete,
    onError?: OnError,
    method: HttpMethod = 'get',
    base?: string,
  ) {
    const reply = this._request(base || platform.serverURL, record, method);
    return deliverReply(reply, record, caller, onComplete, onError);
  }

  sendUrlMsg(base: string, record: CSBaseNetVO): Promise<string>;
  sendUrlMsg(
    base: string,
    record: CSBaseNetVO,
    caller: unknown,
    onComplete: OnComplete,
    onError?: OnError,
    method?: HttpMethod,
  ): void;
  sendUrlMsg(
    base: string,
    record: CSBaseNetVO,
    caller?: unknown,
    onComplete?: OnComplete,
    onError?: OnError,
    method: HttpMethod = 'get',
  ) {
    return deliverReply(this._request(base, record, method), record, caller, onComplete, onError);
  }

  /**
   * Runs `send`. Its requests start with a time-out of `firstMs`, which grows each time that a request times out. Requests
   * after the first `await` in `send` keep the normal time-out.
   */
  withGrowingTimeout<Result>(send: () => Result, firstMs = TIMEOUT_MS): Result {
    const outer = this._initialTimeoutMs;
    this._initialTimeoutMs = firstMs;
    try {
      return send();
    } finally {
      this._initialTimeoutMs = outer;
    }
  }

  /** Sends a request to a complete URL. Doesn't add the player's parameters. */
  async send(url: string, body?: string | null, method: HttpMethod = 'get'): Promise<string> {
    try {
      const reply = await sendHttp(url, body ?? '', method, LONG_TIMEOUT_MS);
      trace('send success: ', reply);
      return reply;
    } catch (error) {
      trace('send error: ', error);
      throw error;
    }
  }

  getMsg(url: string): Promise<string> {
    return this.send(url);
  }

  postMsg(url: string, body: string): Promise<string> {
    return this.send(url, body, 'post');
  }

  private async _request(base: string, record: CSBaseNetVO, method: HttpMethod): Promise<string> {
    const { msgType, showlog } = record;
    const note = (step: string, ...words: unknown[]) => {
      if (showlog) trace('NetMgr::sendMsg->', step, msgType, ...words);
    };
    const line = `${base}${msgType}?${this._getParamStr(record)}`;
    note('[发送]', '服务器消息: ', line);
    try {
      const reply = await this._timeoutFor(msgType).wait(timeout => sendHttp(line, '', method, timeout));
      note('[接收]', '服务器消息: ', reply);
      return reply;
    } catch (error) {
      note('[error]', '服务器消息错误: ', error);
      throw error;
    }
  }

  private _timeoutFor(action: string): AdaptiveTimeout {
    const { _initialTimeoutMs: initialMs } = this;
    if (initialMs === undefined) return new AdaptiveTimeout(TIMEOUT_MS);
    const growing = this._growingTimeouts.get(action) ?? new AdaptiveTimeout(initialMs);
    this._growingTimeouts.set(action, growing);
    return growing;
  }

  /** Joins the parameters without encoding them, so request classes must encode free text. */
  private _getParamStr(record: CSBaseNetVO): string {
    const { msgType: _action, showlog: _log, ...fields } = record;
    const parameters = { ...fields, openId: qj_common.tovik.openid, gameId: qj_common.config.gameid };
    return Object.entries(parameters)
      .map(([name, value]) => `${name}=${value}`)
      .join('&');
  }
}

function deliverReply(
  reply: Promise<string>,
  record: CSBaseNetVO,
  caller: unknown,
  onComplete?: OnComplete,
  onError?: OnError,
): unknown {
  if (!onComplete && !onError) return reply;
  reply.then(
    text => {
      if (onComplete) callSafely(onComplete, caller, [text]);
    },
    error => {
      if (onError) callSafely(onError, caller, [error]);
      if (record.msgType !== ACTION_WITHOUT_ERROR_EVENT) EventMgr.Inst.SendEvent(EventDef.Server_Error);
    },
  );
}

function sendHttp(url: string, body: string, method: HttpMethod, timeout: number): Promise<string> {
  const options = { timeout };
  return method === 'get' ? http.get(url, options) : http.post(url, body, options);
}
