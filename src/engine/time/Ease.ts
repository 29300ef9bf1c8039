/** Converts the share of the time that has passed to the share of the way. */
export type EaseFunction = (t: number) => number;

const OVERSHOOT = 1.70158;
const ELASTIC_PERIOD = 0.3;

/**
 * Plays a curve backwards from its end: `quadIn` gives 0.25 at half time, its reverse 0.75.
 */
const reversed =
  (ease: EaseFunction): EaseFunction =>
  t =>
    1 - ease(1 - t);

/**
 * Both halves meet at 0.5. With `quadIn`, a quarter of the time gives 0.125 and three quarters
 * give 0.875.
 */
const inAndOut =
  (ease: EaseFunction): EaseFunction =>
  t =>
    t < 0.5 ? ease(2 * t) / 2 : 1 - ease(2 - 2 * t) / 2;

const quadIn: EaseFunction = t => t * t;
const cubicIn: EaseFunction = t => t ** 3;
const circIn: EaseFunction = t => 1 - Math.sqrt(1 - t * t);
const sineIn: EaseFunction = t => 1 - Math.cos((t * Math.PI) / 2);
/**
 * Goes below 0 at first, to about -0.1 near t = 0.42.
 */
const backIn: EaseFunction = t => t * t * ((OVERSHOOT + 1) * t - OVERSHOOT);

function bounceOut(t: number): number {
  // Each hop is a parabola with its lowest point at `middle`. Neighbouring hops meet at 1.
  const hop = (middle: number, low: number) => 7.5625 * (t - middle / 2.75) ** 2 + low;
  if (t < 1 / 2.75) return hop(0, 0);
  if (t < 2 / 2.75) return hop(1.5, 0.75);
  if (t < 2.5 / 2.75) return hop(2.25, 0.9375);
  return hop(2.625, 0.984375);
}

function elasticOut(t: number): number {
  // The formula would end slightly above 1, at about 1.0005.
  if (t >= 1) return 1;
  return 1 - 2 ** (-10 * t) * Math.cos((t * 2 * Math.PI) / ELASTIC_PERIOD);
}

export const Ease = {
  linear: (t: number) => t,
  quadIn,
  quadOut: reversed(quadIn),
  quadInOut: inAndOut(quadIn),
  cubicIn,
  cubicOut: reversed(cubicIn),
  circOut: reversed(circIn),
  sineIn,
  sineOut: reversed(sineIn),
  sineInOut: inAndOut(sineIn),
  backIn,
  backOut: reversed(backIn),
  bounceIn: reversed(bounceOut),
  bounceOut,
  elasticOut,
} satisfies Record<string, EaseFunction>;
