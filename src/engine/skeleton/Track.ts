import type { KeyData } from './format.ts';

type Easing = (progress: number) => number;

const CURVE_SAMPLES = 32;
const hold: Easing = () => 0;

/** The values of one animated property, such as a bone's x and y. Interpolates between its keyframes. */
export class Track {
  private starts: number[] = [];
  private easings: Easing[];

  /** `values` has one entry more than `keys`. After its last key, a looping animation moves toward this last entry. */
  constructor(
    keys: KeyData[],
    private values: number[][],
  ) {
    let frame = 0;
    for (const key of keys) {
      this.starts.push(frame);
      frame += key.duration ?? 1;
    }
    this.starts.push(frame);
    this.easings = keys.map(easingOf);
  }

  keyAt(frame: number): number {
    let key = 0;
    while (key < this.easings.length - 1 && this.starts[key + 1] <= frame) key++;
    return key;
  }

  sample(frame: number, loops: boolean, into: number[]): void {
    const key = this.keyAt(frame);
    const length = this.starts[key + 1] - this.starts[key];
    const rests = length <= 0 || (key === this.easings.length - 1 && !loops);
    const share = rests ? 0 : this.easings[key](Math.min(1, (frame - this.starts[key]) / length));
    const from = this.values[key];
    const to = this.values[key + 1];
    for (let i = 0; i < from.length; i++) into[i] = from[i] + (to[i] - from[i]) * share;
  }
}

function easingOf({ curve, tweenEasing: strength }: KeyData): Easing {
  if (curve) return alongCurve(curve);
  if (typeof strength !== 'number') return hold;
  if (strength <= 0) return p => p + (p * p - p) * -strength;
  if (strength <= 1) return p => p + (1 - (1 - p) ** 2 - p) * strength;
  return p => p + ((1 - Math.cos(p * Math.PI)) / 2 - p) * (strength - 1);
}

/**
 * Returns an easing function that follows a Bézier curve. Computes samples in advance, because solving the curve in every frame
 * would be slow.
 */
function alongCurve(inner: number[]): Easing {
  const points = [0, 0, ...inner, 1, 1];
  const samples = Array.from({ length: CURVE_SAMPLES + 1 }, (_, i) => heightAt(points, i / CURVE_SAMPLES));
  return progress => {
    if (progress >= 1) return 1;
    const place = progress * CURVE_SAMPLES;
    const i = Math.floor(place);
    return samples[i] + (samples[i + 1] - samples[i]) * (place - i);
  };
}

function heightAt(points: number[], x: number): number {
  let first = 0;
  while (first + 12 < points.length && points[first + 6] < x) first += 6;
  const along = (i: number, t: number) => {
    const u = 1 - t;
    return u ** 3 * points[i] + 3 * u * t * (u * points[i + 2] + t * points[i + 4]) + t ** 3 * points[i + 6];
  };
  let low = 0;
  let high = 1;
  for (let step = 0; step < 18; step++) {
    const middle = (low + high) / 2;
    if (along(first, middle) < x) low = middle;
    else high = middle;
  }
  return along(first + 1, low);
}
