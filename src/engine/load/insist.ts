import { clock } from '../time/clock.ts';

const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 20_000;

/** Each callback ends the pause before a retry. They run when another retry succeeds, because the network is probably back. */
const pausedRetries = new Set<() => void>();

/**
 * Calls `ask` until it succeeds, with longer pauses after each failure. Resolves with undefined if the content is no longer
 * wanted. Waits while `isSeen` returns false.
 */
export async function insist<Content>(
  ask: () => Promise<Content>,
  isWanted: () => boolean,
  isSeen = () => true,
): Promise<Content | undefined> {
  for (let pause = FIRST_PAUSE_MS; isWanted(); pause = Math.min(2 * pause, LONGEST_PAUSE_MS)) {
    const content = await ask().catch(() => undefined);
    if (content) {
      if (pause > FIRST_PAUSE_MS) for (const endPause of pausedRetries) endPause();
      return isWanted() ? content : undefined;
    }
    await pauseBeforeRetry(pause);
    while (isWanted() && !isSeen()) {
      pause = FIRST_PAUSE_MS;
      await clock.wait(pause);
    }
  }
  return undefined;
}

function pauseBeforeRetry(ms: number): Promise<void> {
  return new Promise(resolve => {
    const endPause = () => {
      clock.clearTimeout(timeout);
      pausedRetries.delete(endPause);
      resolve();
    };
    const timeout = clock.setTimeout(endPause, ms);
    pausedRetries.add(endPause);
  });
}
