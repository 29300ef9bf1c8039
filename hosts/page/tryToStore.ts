import type { KeyValueStore } from '../../src/engine/platform/Platform.ts';

/** Stores a text. If the storage is full, only logs a warning, so that the game can start anyway. */
export function tryToStore(storage: KeyValueStore, key: string, text: string): void {
  try {
    storage.set(key, text);
  } catch {
    console.warn(`The browser's storage is full, so "${key}" was not kept.`);
  }
}
