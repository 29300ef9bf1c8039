import { parseRecord } from '../../../com/index.ts';
import { numberOf } from '../datavo/numberOf.ts';

/** The `error` of a reply, where 0 means done. Undefined when the reply has none or cannot be read. */
export function errorOf(text: string): number | undefined {
  return numberOf(parseRecord(text)?.error);
}
