import { log as engineLog, isEngineRunning } from '../../../engine/index.ts';
import { Env } from './Env.ts';
import { mask } from './mask.ts';
import { page } from './platform/page.ts';

function asText(part: unknown): string {
  const isData = typeof part === 'object' && part !== null && !(part instanceof Error);
  return isData ? JSON.stringify(part) : String(part);
}

/** Logs one line, even if `Env.showLog` is false. */
export function print(...parts: unknown[]): void {
  const output = isEngineRunning() ? engineLog : page().console;
  output.info(mask(parts.map(asText).join('')));
}

/** Logs all parts as one line. Objects are written as JSON. */
export function log(...parts: unknown[]): void {
  if (Env.showLog) print('tovik', ...parts);
}
