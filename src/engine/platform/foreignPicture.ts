// Limits for a picture from another host, such as a player's avatar.
const MAX_BYTES = 4e6;
const MAX_PIXELS = 2048 ** 2;

/**
 * The addresses of pictures that were too large. They are not loaded again, because retries would use up the player's mobile
 * data.
 */
const tooLarge = new Set<string>();

/** Throws if a picture from another host is too large. Later calls for the same address throw, too. */
export function throwIfTooLarge(url: string, { bytes = 0, pixels = 0 } = {}): void {
  if (bytes > MAX_BYTES || pixels > MAX_PIXELS) tooLarge.add(url);
  if (tooLarge.has(url)) throw new Error(`"${url}" is not fit to be shown`);
}
