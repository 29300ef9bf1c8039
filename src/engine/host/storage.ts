import { platform } from '../platform/current.ts';
import { log } from './log.ts';

export const storage = {
  get(key: string): string {
    return platform().storage.get(key) ?? '';
  },

  /** Returns false if the device can't store the text, for example because its storage is full. */
  set(key: string, text: string): boolean {
    try {
      platform().storage.set(key, text);
      return true;
    } catch (error) {
      log.error(`storage::set->could not store ${key}`, error);
      return false;
    }
  },

  remove(key: string): void {
    platform().storage.delete(key);
  },

  clear(): void {
    platform().storage.clear();
  },
};
