import { DEFAULT_CHANNEL, Env } from '../Env.ts';
import { fieldsOf } from '../fields.ts';
import { Platform } from '../platform/Platform.ts';
import type { LaunchOptions } from '../types.ts';
import { encodeSeparators, httpParseQuery } from './query.ts';

const FIRST_LAUNCH_KEY = 'tovik_first_into_launch_options';

interface AccountSource {
  sourceType: string;
  sourceId: string;
}

function sourceIdOf(options?: LaunchOptions): string {
  const { type, shareid = '', adid = '', sgid = '', weixinadinfo = '' } = options?.query ?? {};
  switch (type) {
    case 'share':
      return shareid;
    case 'wxad':
      return `${adid}.${weixinadinfo}`;
    case 'link':
      return `link_${sgid}_${adid}`;
    case 'ad':
      return adid;
    default:
      return Env.tovikChannel;
  }
}

/** Returns how the player found the game: through a share, an ad, a link or a channel. */
export function parseAccountSource(options?: LaunchOptions): AccountSource {
  return { sourceType: Env.tovikChannel, sourceId: sourceIdOf(options) };
}

/** Returns how the player found the game, encoded for a request. */
export function sourceParams(options?: LaunchOptions): AccountSource {
  const { sourceType, sourceId } = parseAccountSource(options);
  return { sourceType, sourceId: encodeSeparators(sourceId) };
}

export function useShellLaunchOptions(): LaunchOptions {
  Env.tovikChannel ||= DEFAULT_CHANNEL;
  Env.launchOptions = { scene: Env.tovikChannel, query: httpParseQuery(Env.appLaunchOptions) };
  return Env.launchOptions;
}

export function getFirstLaunchOptions(): LaunchOptions | '' {
  return Platform.instance.getStorage(FIRST_LAUNCH_KEY) as LaunchOptions | '';
}

export function setFirstLaunchOptions(options?: LaunchOptions): void {
  if (!options?.scene || fieldsOf(getFirstLaunchOptions()).scene) return;
  Platform.instance.setStorage(FIRST_LAUNCH_KEY, options);
}
