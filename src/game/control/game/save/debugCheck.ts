import { EngineUtility, traceError } from '../../../../com/index.ts';

/** In debug builds, logs a caller's mistake. Unlike an assertion, this doesn't stop the game. */
export function debugCheck(condition: boolean, message: string): void {
  if (!condition && EngineUtility.bIsDebug) traceError(message);
}
