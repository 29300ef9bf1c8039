import { parseRecord } from '../../../com/index.ts';
import { numberOf } from '../datavo/numberOf.ts';

/** A reply of the backend that could be read. Its fields are still unchecked. */
export type Reply = Record<string, unknown>;

/** The `error` of a reply, where 0 means done. Undefined when the reply has none or cannot be read. */
export function errorOf(text: string): number | undefined {
  return numberOf(parseRecord(text)?.error);
}

/** The reply, if it can be read and its `error` is 0. */
export function accepted(text: string): Reply | undefined {
  const reply = parseRecord(text);
  return numberOf(reply?.error) === 0 ? reply : undefined;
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
