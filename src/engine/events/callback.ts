import { platform } from '../platform/current.ts';

/** Any function. Its caller must pass the right arguments, because the compiler can't check them. */
export type Method = (...args: never[]) => unknown;

/** Calls a method with `owner` as `this`. Reports an exception instead of throwing it, so that the next callbacks still run. */
export function callSafely(method: Method, owner?: unknown, args: readonly unknown[] = []): void {
  try {
    Reflect.apply(method, owner, args);
  } catch (error) {
    platform().reportException(error);
  }
}
