/*
 * Gives access to the `wx` host: `messenger` returns undefined elsewhere, while `wx` throws.
 */
import { ask } from '../../../../engine/platform/messenger/MiniGameHost.ts';
import { hostObject } from './hostObject.ts';
import type { MessengerApi } from './MessengerApi.ts';

export function messenger(): MessengerApi | undefined {
  return hostObject<MessengerApi>('wx');
}

export function wx(): MessengerApi {
  const host = messenger();
  if (!host) throw new Error('Only the messenger host can do this.');
  return host;
}

export { ask };

/** The rejection reason of a request that wasn't sent because the phone is offline. */
export const OFFLINE_ERROR = '当前网络不可用';

/**
 * Pass `host` to ask another host with the same API. Without it, the promise rejects outside the
 * messenger, because the default calls `wx`.
 */
export async function isOffline(host = wx()): Promise<boolean> {
  const { networkType } = await ask<{ networkType: string }>(callbacks => host.getNetworkType(callbacks));
  return networkType === 'none';
}
