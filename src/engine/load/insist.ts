import { clock } from '../time/clock.ts';

const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 60_000;

/**
 * Asks again after each failure, ever more seldom, for as long as the file is wanted; resolves with nothing when it no
 * longer is. What nobody sees is not asked for, and at once when it is seen again.
 */
export async function insist<Content>(
  ask: () => Promise<Content>,
  isWanted: () => boolean,
  isSeen = () => true,
): Promise<Content | undefined> {
  for (let pause = FIRST_PAUSE_MS; isWanted(); pause = Math.min(2 * pause, LONGEST_PAUSE_MS)) {
    const content = await ask().catch(() => undefined);
    if (content) return isWanted() ? content : undefined;
    await clock.wait(pause);
    while (isWanted() && !isSeen()) {
      pause = FIRST_PAUSE_MS;
      await clock.wait(pause);
    }
  }
  return undefined;
}
