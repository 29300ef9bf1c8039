import { Platform } from '../platform/Platform.ts';

const STORAGE_KEY = 'adClickRecord';

/** Returns true if the player has never clicked the ad on this device. With `record`, also stores the click. */
export function checkClickRecord(adid: number, record = false): boolean {
  if (Number.isNaN(adid)) return true;
  const stored = Platform.instance.getStorage(STORAGE_KEY);
  const clicked: unknown[] = Array.isArray(stored) ? stored : [];
  if (clicked.includes(adid)) return false;
  if (record) Platform.instance.setStorage(STORAGE_KEY, [...clicked, adid]);
  return true;
}
