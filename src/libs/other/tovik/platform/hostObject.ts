import { isRecord } from '../fields.ts';

/** Returns the global object of a host or engine, or undefined if the game doesn't run there. */
export function hostObject<Api>(name: string): Api | undefined {
  const found = (globalThis as Record<string, unknown>)[name];
  return isRecord(found) ? (found as Api) : undefined;
}
