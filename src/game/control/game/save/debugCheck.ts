import { EngineUtility, traceError } from '../../../../com/index.ts';

/** Tells the developer of a debug build about a caller's mistake. Unlike an assertion it lets the game go on. */
export function debugCheck(condition: boolean, message: string): void {
  if (!condition && EngineUtility.bIsDebug) traceError(message);
}
