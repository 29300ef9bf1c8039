import type { Fields } from './types.ts';

export const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** Returns the value if it is an object, and otherwise an empty object. Use this for replies, which can be text or missing. */
export const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});

export const isPresent = <T>(value: T | null | undefined): value is T =>
  value !== undefined && value !== null;

export const textOf = (value: unknown): string => (isPresent(value) ? String(value) : '');

/** Compares two values as text, because the services send numbers sometimes as numbers and sometimes as text. */
export const sameValue = (a: unknown, b: unknown): boolean =>
  isPresent(a) && isPresent(b) && String(a) === String(b);

export function parseJsonOr(text: string, fallback: unknown): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return fallback;
  }
}

export const deepCopy = <T>(value: T): T => JSON.parse(JSON.stringify(value));
