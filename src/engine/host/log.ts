import { platform } from '../platform/current.ts';
import type { LogLevel } from '../platform/Platform.ts';

export const log = {
  /**
   * Removes secrets from a text before it is logged. By default, changes nothing. `Main` replaces this function with the SDK's,
   * which knows the player's ids.
   */
  mask: (text: string): string => text,

  info: (...parts: unknown[]): void => write('info', parts),
  warn: (...parts: unknown[]): void => write('warn', parts),
  error: (...parts: unknown[]): void => write('error', parts),
};

function write(level: LogLevel, parts: unknown[]): void {
  platform().log(level, parts.map(masked));
}

/** Removes secrets from texts and errors. An error without secrets remains an `Error`, so that its stack is logged. */
function masked(part: unknown): unknown {
  if (typeof part !== 'string' && !(part instanceof Error)) return part;
  const text = log.mask(String(part));
  return text === String(part) ? part : text;
}
