import { platform } from '../platform/current.ts';

/** Any function: whoever binds it knows the arguments it will get. */
export type Method = (...args: never[]) => unknown;

/** Runs a callback on its owner. An exception is reported and goes no further, so the others still run. */
export function callSafely(method: Method, owner?: unknown, args: readonly unknown[] = []): void {
  try {
    Reflect.apply(method, owner, args);
  } catch (error) {
    platform().reportException(error);
  }
}
