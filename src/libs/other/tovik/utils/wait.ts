import { Platform } from '../platform/Platform.ts';

type Truthy<T> = Exclude<T, false | 0 | '' | null | undefined>;

/**
 * Calls `test` at intervals until it returns a truthy value, and resolves with that value. Rejects after the time-out, without
 * a reason.
 */
export function waitData<T, A extends unknown[]>(
  test: (...values: A) => T,
  context?: unknown,
  interval = 200,
  timeout = 30_000,
  ...values: A
): Promise<Truthy<T>> {
  const host = Platform.instance;
  return new Promise((resolve, reject) => {
    const poll = host.setInterval(() => {
      const answer = test.apply(context, values);
      if (!answer) return;
      host.clearInterval(poll);
      host.clearTimeout(limit);
      resolve(answer as Truthy<T>);
    }, interval);
    const limit = host.setTimeout(() => {
      host.clearInterval(poll);
      reject();
    }, timeout);
  });
}

export function waitUntilKnown<T>(read: () => T, interval?: number, timeout?: number): Promise<Truthy<T>> {
  const known = read();
  return known ? Promise.resolve(known as Truthy<T>) : waitData(read, undefined, interval, timeout);
}
