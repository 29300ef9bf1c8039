import { log } from '../../../engine/index.ts';
import { tovik } from '../../../libs/other/tovik/index.ts';
import { toJson } from './json.ts';

/** Logs one line, by convention "Class::method->message". The player's ids are masked. */
export function trace(...parts: unknown[]): void {
  log.info(lineOf(parts));
}

export function traceWarning(...parts: unknown[]): void {
  log.warn(lineOf(parts));
}

export function traceError(...parts: unknown[]): void {
  log.error(lineOf(['[error]', ...parts]));
}

function lineOf(parts: unknown[]): string {
  // The engine's log masks ids only after `Main` has run. Mask them here, too, because the framework can run without `Main`.
  return tovik.mask(parts.map(textOf).join(''));
}

function textOf(part: unknown): string {
  if (typeof part !== 'object' || part instanceof Error) return String(part);
  return toJson(part) ?? String(part);
}
