import { clock } from '../time/clock.ts';

const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 20_000;

/** Each ends the pause of one who waits for his next try. */
const pausedRetries = new Set<() => void>();

/**
 * Asks again after each failure, ever more seldom, for as long as the file is wanted; resolves with nothing when it no
 * longer is. What nobody sees is not asked for, and at once when it is seen again. As soon as one file comes after all, the
 * others are asked for too.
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
