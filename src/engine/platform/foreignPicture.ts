// A player's head has a tenth of it at most; the atlas of a promoted app may need more.
const MOST_BYTES = 4e6;
const MOST_PIXELS = 2048 ** 2;

/** Whoever wants a picture asks for it again and again, which would use up the player's data. */
const refused = new Set<string>();

/** Throws when there is more of a picture from another host than a phone should take in, and from then on. */
export function admitForeign(url: string, { bytes = 0, pixels = 0 } = {}): void {
  if (bytes > MOST_BYTES || pixels > MOST_PIXELS) refused.add(url);
  if (refused.has(url)) throw new Error(`"${url}" is not fit to be shown`);
}
