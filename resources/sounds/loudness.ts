// Measures loudness in LUFS, as ITU-R BS.1770 defines it, and the highest peak.
export type Biquad = [b0: number, b1: number, b2: number, a1: number, a2: number];

const SHELF = {
  hz: 1681.974450955533,
  q: 0.7071752369554196,
  db: 3.999843853973347,
  band: 0.4996667741545416,
};
const HIGH_PASS = { hz: 38.13547087602444, q: 0.5003270373238773 };

export function filtered(samples: Float32Array, [b0, b1, b2, a1, a2]: Biquad): Float32Array {
  let [first, second] = [0, 0];
  return samples.map(x => {
    const y = b0 * x + first;
    first = b1 * x - a1 * y + second;
    second = b2 * x - a2 * y;
    return y;
  });
}

function poles({ hz, q }: typeof HIGH_PASS, rate: number) {
  const k = Math.tan((Math.PI * hz) / rate);
  const a0 = 1 + k / q + k * k;
  return { k, a0, a1: (2 * (k * k - 1)) / a0, a2: (1 - k / q + k * k) / a0 };
}

/** Filters sound by how the ear perceives it: high tones are raised, and the lowest ones are removed. */
function weighted(samples: Float32Array, rate: number): Float32Array {
  const { k, a0, a1, a2 } = poles(SHELF, rate);
  const high = 10 ** (SHELF.db / 20);
  const band = (high ** SHELF.band * k) / SHELF.q;
  const shelf: Biquad = [
    (high + band + k * k) / a0,
    (2 * (k * k - high)) / a0,
    (high - band + k * k) / a0,
    a1,
    a2,
  ];
  const low = poles(HIGH_PASS, rate);
  return filtered(filtered(samples, shelf), [1, -2, 1, low.a1, low.a2]);
}

/** Returns the mean square of the samples in overlapping windows, summed over the channels. */
function powers(channels: Float32Array[], rate: number, seconds: number): number[] {
  const heard = channels.map(channel => weighted(channel, rate));
  const size = Math.round(seconds * rate);
  const found: number[] = [];
  for (let at = 0; at === 0 || at + size <= heard[0].length; at += size >> 2) {
    let sum = 0;
    for (const channel of heard) for (const x of channel.subarray(at, at + size)) sum += x * x;
    found.push(sum / size);
  }
  return found;
}

const lufs = (power: number) => -0.691 + 10 * Math.log10(power + 1e-12);
const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / (values.length || 1);

/** Returns the loudness of a whole piece. Silent parts don't count. */
export function integratedLoudness(channels: Float32Array[], rate: number): number {
  const audible = powers(channels, rate, 0.4).filter(power => lufs(power) > -70);
  const gate = lufs(mean(audible)) - 10;
  return lufs(mean(audible.filter(power => lufs(power) > gate)));
}

/** Returns the loudness of the loudest 100 ms. Use this for short sounds. */
export const loudestMoment = (channels: Float32Array[], rate: number) =>
  lufs(Math.max(...powers(channels, rate, 0.1)));

/** Returns the highest peak in dB. 0 is the loudest value that a file can hold. */
export function peakDb(channels: Float32Array[]): number {
  const tops = channels.map(channel => channel.reduce((top, x) => Math.max(top, Math.abs(x)), 1e-9));
  return 20 * Math.log10(Math.max(...tops));
}

/** Makes the sound louder by `db`, but limits the gain. Otherwise the encoder could distort the loudest peaks. */
export function amplified(channels: Float32Array[], db: number): Float32Array[] {
  const gain = 10 ** (Math.min(db, -1.5 - peakDb(channels)) / 20);
  return channels.map(channel => channel.map(x => x * gain));
}
