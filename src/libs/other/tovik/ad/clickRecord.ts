import { Platform } from '../platform/Platform.ts';

const KEY = 'adClickRecord';

/** Whether the entry has never been clicked on this device. With `record`, it has been from now on. */
export function checkClickRecord(adid: number, record = false): boolean {
  if (Number.isNaN(adid)) return true;
  const stored = Platform.instance.getStorage(KEY);
  const clicked: unknown[] = Array.isArray(stored) ? stored : [];
  if (clicked.includes(adid)) return false;
  if (record) Platform.instance.setStorage(KEY, [...clicked, adid]);
  return true;
}
