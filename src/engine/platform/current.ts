import type { Platform } from './Platform.ts';

let current: Platform | undefined;

export function usePlatform(next: Platform): void {
  current = next;
}

export function isEngineRunning(): boolean {
  return current !== undefined;
}

export function platform(): Platform {
  if (!current) throw new Error('The engine is not running: call startEngine first.');
  return current;
}
