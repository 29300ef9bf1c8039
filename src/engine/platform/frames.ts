/** Splits a duration into frames, and returns the length of each. The last frame gets the remainder. */
export function* framesOf(ms: number, frameRate = 60): Generator<number> {
  const length = 1000 / frameRate;
  const count = Math.ceil(ms / length - 1e-6);
  for (let frame = 1; frame < count; frame++) yield length;
  if (count > 0) yield ms - (count - 1) * length;
}
