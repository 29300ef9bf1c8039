// A player's head has a tenth of it at most; the atlas of a promoted app may need more.
const MAX_BYTES = 4e6;
const MAX_PIXELS = 2048 ** 2;

/** Whoever wants a picture asks for it again and again, which would use up the player's data. */
const tooLarge = new Set<string>();

/** Throws when there is more of a picture from another host than a phone should take in, and from then on. */
export function throwIfTooLarge(url: string, { bytes = 0, pixels = 0 } = {}): void {
  if (bytes > MAX_BYTES || pixels > MAX_PIXELS) tooLarge.add(url);
  if (tooLarge.has(url)) throw new Error(`"${url}" is not fit to be shown`);
}
