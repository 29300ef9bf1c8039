import { fieldsOf, isPresent, isRecord } from '../fields.ts';

/** Returns the value at a path such as "a.b.c". Returns `fallback` if a part of the path is missing. */
export function value(record: unknown, path: string, fallback?: unknown): unknown {
  let found = record;
  for (const name of path.split('.')) {
    if (!isPresent(found)) return fallback;
    found = fieldsOf(Object(found))[name];
  }
  return found;
}

function isEqual(a: unknown, b: unknown, ancestors: unknown[]): boolean {
  if (a === b || Object.is(a, b)) return true;
  if (!isRecord(a) || !isRecord(b) || Object.getPrototypeOf(a) !== Object.getPrototypeOf(b)) return false;
  if (ancestors.includes(a) || ancestors.includes(b)) return false;
  const keys = Object.keys(a);
  if (keys.length !== Object.keys(b).length) return false;
  return keys.every(key => Object.hasOwn(b, key) && isEqual(a[key], b[key], [...ancestors, a, b]));
}

/** Whether all values have the same structure and content. Returns false for objects that contain themselves. */
export function deepCompare(...[first, ...others]: unknown[]): boolean {
  return others.every(other => isEqual(first, other, []));
}
