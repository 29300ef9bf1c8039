import { isRecord } from '../fields.ts';

/** The global object by which a host or an engine makes itself known. */
export function hostObject<Api>(name: string): Api | undefined {
  const found = (globalThis as Record<string, unknown>)[name];
  return isRecord(found) ? (found as Api) : undefined;
}
