/*
 * Fetches lists for the game from the CDN and keeps a copy in the platform's storage. A failed
 * download travels as undefined instead of an exception: it is logged where it happens and passed
 * on by the storing step, and a shared loader that receives it drops its promise.
 */
import { Env } from './Env.ts';
import { isRecord } from './fields.ts';
import { log } from './log.ts';
import { Platform } from './platform/Platform.ts';
import { get } from './requests.ts';

/**
 * Makes all callers share one download. If `load` returns undefined, they get an empty list, and the next caller tries again.
 */
export function loadOnce<T>(load: () => Promise<T[] | undefined>): () => Promise<T[]> {
  let sharedList: Promise<T[]> | undefined;
  return () => {
    sharedList ??= load().then(list => {
      // Runs after the assignment above, even if `load` settles at once, so the reset isn't
      // overwritten.
      if (!list) sharedList = undefined;
      return list ?? [];
    });
    return sharedList;
  };
}

export function storedList<T>(key: string): T[] | undefined {
  const list = Platform.instance.getStorage(key);
  // An empty stored list counts as missing.
  return Array.isArray(list) && list.length > 0 ? list : undefined;
}

export async function downloadGameFile(name: string, task: string): Promise<unknown> {
  try {
    const reply = await get(`${Env.cdnServer}/ad/${Env.gamePath}/${name}`);
    if (isRecord(reply)) return reply;
    log(`${task}失败，服务器返回错误`, reply);
  } catch {
    log(`${task}失败，HTTP错误`);
  }
  return undefined;
}

export async function downloadAndStoreList<T>(
  name: string,
  key: string,
  task: string,
): Promise<T[] | undefined> {
  const list = await downloadGameFile(name, task);
  if (!Array.isArray(list)) return undefined;
  Platform.instance.setStorage(key, list);
  log(`${task}成功`, '共', list.length, '条');
  return list;
}
