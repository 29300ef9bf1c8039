// Sounds that no instrument makes: filtered noise, such as air, paper and thunder, and gliding tones.
import { seededRandom } from '../landscapes/noise.ts';

/** All times are in seconds. */
export interface Tone {
  at?: number;
  length: number;
  /** Frequencies. The pitch glides from one to the next. */
  hz: number[];
  attack?: number;
  db?: number;
}
export interface Noise extends Tone {
  /** How narrow the filtered band is. Default: 1. */
  q?: number;
  /** Number of crackles per second. By default, the noise is an even hiss. */
  grains?: number;
}

const GRAIN_SECONDS = 0.004;

function pitchAt(hz: number[], share: number) {
  if (hz.length < 2) return hz[0];
  const place = Math.min(0.9999, share) * (hz.length - 1);
  const i = Math.floor(place);
  return hz[i] * (hz[i + 1] / hz[i]) ** (place - i);
}

function envelope(time: number, length: number, attack: number) {
  if (time < attack) return Math.sin(((time / attack) * Math.PI) / 2) ** 2;
  return Math.exp((-4.5 * (time - attack)) / (length - attack)) * Math.min(1, (length - time) / 0.01);
}

function addLayer(out: Float32Array, rate: number, layer: Tone, sample: (hz: number) => number) {
  const { at = 0, length, hz, attack = 0.003, db = 0 } = layer;
  const start = Math.round(at * rate);
  const count = Math.min(Math.round(length * rate), out.length - start);
  for (let i = 0; i < count; i++)
    out[start + i] +=
      10 ** (db / 20) * envelope(i / rate, length, attack) * sample(pitchAt(hz, i / rate / length));
}

export function addTone(out: Float32Array, rate: number, tone: Tone): void {
  let phase = 0;
  addLayer(out, rate, tone, hz => {
    phase += (2 * Math.PI * hz) / rate;
    return Math.sin(phase);
  });
}

/** Adds white noise, filtered to a band around the pitch. */
export function addNoise(out: Float32Array, rate: number, noise: Noise, seed: number): void {
  const next = seededRandom(seed * 7919);
  const damping = 1 / (noise.q ?? 1);
  const grainDecay = Math.exp(-1 / (GRAIN_SECONDS * rate));
  let [lowState, bandState, grain] = [0, 0, noise.grains ? 0 : 1];
  addLayer(out, rate, noise, hz => {
    if (noise.grains) grain = next() < noise.grains / rate ? 1 : grain * grainDecay;
    const w = Math.tan((Math.PI * Math.min(hz, rate * 0.45)) / rate);
    const high = ((next() * 2 - 1) * grain - (damping + w) * bandState - lowState) / (1 + w * (damping + w));
    const band = bandState + w * high;
    bandState = band + w * high;
    lowState += 2 * w * band;
    return band * damping;
  });
}
