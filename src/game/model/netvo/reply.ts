import { parseRecord } from '../../../com/index.ts';
import { numberOf } from '../datavo/numberOf.ts';

/** A parsed reply of the backend. Only `error` was checked, all other fields can have any type. */
export interface Reply {
  /** 0 means success. Without an `error`, it isn't known whether the request has succeeded. */
  error?: number;
  [field: string]: unknown;
}

/** Parses a reply. Returns undefined if the text isn't a JSON object. */
export function readReply(text: string): Reply | undefined {
  const reply = parseRecord(text);
  return reply && { ...reply, error: numberOf(reply.error) };
}

export function readAcceptedReply(text: string): Reply | undefined {
  const reply = readReply(text);
  return reply?.error === 0 ? reply : undefined;
}

export function testNumber(field: unknown, test: (value: number) => boolean): boolean | undefined {
  const value = numberOf(field);
  return value === undefined ? undefined : test(value);
}

/**
 * Copies numbers from the reply to the fields of the same name in `record`. A field keeps its value if the reply has no number
 * for it.
 */
export function copyNumbers<Numbers extends Record<keyof Numbers, number>>(
  record: Numbers,
  reply: Reply,
): Numbers {
  for (const [name, value] of Object.entries(record))
    Reflect.set(record, name, numberOf(reply[name]) ?? value);
  return record;
}
