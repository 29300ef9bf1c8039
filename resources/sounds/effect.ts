// Functions for writing sound effects.
import type { Instrument } from './instruments.ts';
import { keyOf } from './notation.ts';
import type { Part } from './sampler.ts';
import type { Noise, Tone } from './synth.ts';

export type Layer = ({ kind: 'notes' } & Part) | ({ kind: 'noise' } & Noise) | ({ kind: 'tone' } & Tone);

export interface Effect {
  /** Loudness in dB, relative to the other effects. */
  level: number;
  seconds: number;
  layers: Layer[];
}

export const effect = (level: number, seconds: number, ...layers: Layer[]): Effect => ({
  level,
  seconds,
  layers,
});

/** Plays notes `step` seconds apart, for example 'D5 F#5+A5 - D6'. Notes joined by + sound together, and - is a pause. */
export function notes(
  instrument: Instrument,
  names: string,
  { at = 0, step = 0.08, length = 0.3, velocity = 80, reverb = 20 } = {},
): Layer {
  const played = names
    .split(' ')
    .flatMap((chord, i) =>
      chord === '-'
        ? []
        : chord.split('+').map(name => ({ at: at + i * step, length, key: keyOf(name), velocity })),
    );
  return { kind: 'notes', instrument, notes: played, volume: 100, reverb };
}

export const noise = (length: number, hz: number[], more: Partial<Noise> = {}): Layer => ({
  kind: 'noise',
  length,
  hz,
  ...more,
});
export const tone = (length: number, hz: number[], more: Partial<Tone> = {}): Layer => ({
  kind: 'tone',
  length,
  hz,
  ...more,
});
