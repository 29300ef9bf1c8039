import { encodeAddress } from '../codec/address.ts';
import { platform } from '../platform/current.ts';
import type { HttpRequest, HttpResponse } from '../platform/Platform.ts';
import { clock } from '../time/clock.ts';
import { HttpError } from './HttpError.ts';

const DEFAULT_TIMEOUT = 10_000;

export interface HttpOptions {
  headers?: Record<string, string>;
  timeout?: number;
}

/**
 * Sends HTTP requests. Each promise resolves with the reply's text, or rejects with an `HttpError`, but never before the next
 * frame.
 */
export const http = {
  get: (url: string, options: HttpOptions = {}) => send('GET', url, undefined, options),
  post: (url: string, body: string, options: HttpOptions = {}) => send('POST', url, body, options),
};

function send(
  method: HttpRequest['method'],
  url: string,
  body: string | undefined,
  { headers = {}, timeout = DEFAULT_TIMEOUT }: HttpOptions,
): Promise<string> {
  return new Promise((resolve, reject) => {
    const finish = (response?: HttpResponse) => {
      clock.clearTimeout(deadline);
      if (!response) reject(new HttpError('network'));
      else if (response.status >= 200 && response.status < 400) resolve(response.body);
      else reject(new HttpError('status', response.status));
    };
    const request = { method, url: encodeAddress(url), headers, body };
    const abort = platform().request(request, response => clock.post(() => finish(response)));
    // Don't count the time while the game was frozen, because a frozen game can't receive replies.
    const awakeTime = () => clock.now - clock.stalledMs;
    const due = awakeTime() + timeout;
    const giveUp = () => {
      const left = due - awakeTime();
      if (left >= 1) {
        deadline = clock.setTimeout(giveUp, left);
        return;
      }
      reject(new HttpError('timeout'));
      abort();
    };
    let deadline = clock.setTimeout(giveUp, timeout);
  });
}
