import { hostObject } from './hostObject.ts';
import type { Callbacks, MessengerApi } from './MessengerApi.ts';

/** The messenger's API, when the game runs inside it. */
export function messenger(): MessengerApi | undefined {
  return hostObject<MessengerApi>('wx');
}

/** The same, for code that runs nowhere else. */
export function wx(): MessengerApi {
  const host = messenger();
  if (!host) throw new Error('Only the messenger host can do this.');
  return host;
}

/** A call of the host as a promise. */
export function ask<Result>(call: (callbacks: Callbacks<Result>) => void): Promise<Result> {
  return new Promise((success, fail) => call({ success, fail }));
}

export async function isOffline(host = wx()): Promise<boolean> {
  const { networkType } = await ask<{ networkType: string }>(callbacks => host.getNetworkType(callbacks));
  return networkType === 'none';
}
