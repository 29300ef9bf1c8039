import { parseRecord } from '../../../com/index.ts';
import { numberOf } from '../datavo/numberOf.ts';

/** A reply of the backend that could be read. All its fields but `error` are still unchecked. */
export interface Reply {
  /** 0 means done. A reply without one says neither yes nor no. */
  error?: number;
  [field: string]: unknown;
}

/** Undefined when the text is no JSON record. */
export function readReply(text: string): Reply | undefined {
  const reply = parseRecord(text);
  return reply && { ...reply, error: numberOf(reply.error) };
}

/** The reply, if it can be read and its `error` is 0. */
export function accepted(text: string): Reply | undefined {
  const reply = readReply(text);
  return reply?.error === 0 ? reply : undefined;
}

/** What a number of a reply shows. One that is left out shows nothing. */
export function shown(field: unknown, test: (value: number) => boolean): boolean | undefined {
  const value = numberOf(field);
  return value === undefined ? undefined : test(value);
}

/** Fills a record of numbers. What the reply leaves out, or says in no number, keeps its value. */
export function takeNumbers<Numbers extends Record<keyof Numbers, number>>(
  record: Numbers,
  reply: Reply,
): Numbers {
  for (const [name, value] of Object.entries(record))
    Reflect.set(record, name, numberOf(reply[name]) ?? value);
  return record;
}
