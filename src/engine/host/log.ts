import { platform } from '../platform/current.ts';
import type { LogLevel } from '../platform/Platform.ts';

export const log = {
  /** Takes the secrets out of a text. Keys and addresses hold the player's ids, which only a layer above knows. */
  mask: (text: string): string => text,

  info: (...parts: unknown[]): void => write('info', parts),
  warn: (...parts: unknown[]): void => write('warn', parts),
  error: (...parts: unknown[]): void => write('error', parts),
};

function write(level: LogLevel, parts: unknown[]): void {
  platform().log(level, parts.map(masked));
}

/** An error that tells no secret stays an error, with its stack. */
function masked(part: unknown): unknown {
  if (typeof part !== 'string' && !(part instanceof Error)) return part;
  const text = log.mask(String(part));
  return text === String(part) ? part : text;
}
