import { ask } from '../../../../engine/platform/messenger/MiniGameHost.ts';
import { hostObject } from './hostObject.ts';
import type { MessengerApi } from './MessengerApi.ts';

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

export { ask };

/** The failure of a request that was never sent. */
export const NO_NETWORK = '当前网络不可用';

export async function isOffline(host = wx()): Promise<boolean> {
  const { networkType } = await ask<{ networkType: string }>(callbacks => host.getNetworkType(callbacks));
  return networkType === 'none';
}
