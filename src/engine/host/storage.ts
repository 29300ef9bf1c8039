import { platform } from '../platform/current.ts';
import { log } from './log.ts';

/** Texts that outlive the run, under raw keys. */
export const storage = {
  /** A missing key reads as the empty text. */
  get(key: string): string {
    return platform().storage.get(key) ?? '';
  },

  /** False when the device refuses, as when its storage is full: the game goes on with what it holds. */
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
