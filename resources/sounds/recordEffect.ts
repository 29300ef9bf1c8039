import type { Effect } from './effect.ts';
import { mp3, wav } from './encode.ts';
import { amplified, loudestMoment } from './loudness.ts';
import { playParts } from './sampler.ts';
import { addNoise, addTone } from './synth.ts';

export const EFFECT_RATE = 32000;
const TARGET_LUFS = -13;
/** Brings a soft note of the sampler to the height of the noises and tones. */
const SAMPLER_GAIN = 3;
/** An MP3 starts 35 ms late, which an answer to a tap cannot afford. */
const LONGEST_WAV_SECONDS = 1.1;
const FADED_SHARE = 0.4;

async function mixed({ seconds, layers }: Effect): Promise<Float32Array> {
  const parts = layers.filter(layer => layer.kind === 'notes');
  const [left, right] = await playParts(parts, seconds, EFFECT_RATE);
  const samples = left.map((x, i) => (x + right[i]) * SAMPLER_GAIN);
  for (const [i, layer] of layers.entries()) {
    if (layer.kind === 'noise') addNoise(samples, EFFECT_RATE, layer, i + 1);
    if (layer.kind === 'tone') addTone(samples, EFFECT_RATE, layer);
  }
  return samples;
}

/** Mono, exactly as long as declared, ending in silence. */
export async function effectSamples(effect: Effect): Promise<Float32Array> {
  const faded = (await mixed(effect)).map((x, i, { length }) => {
    const left = Math.min(1, (length - 1 - i) / (length * FADED_SHARE));
    return x * Math.sin((left * Math.PI) / 2) ** 2;
  });
  return amplified([faded], TARGET_LUFS + effect.level - loudestMoment([faded], EFFECT_RATE))[0];
}

/** WAV or MP3, whatever the file's name ends in: not every phone decodes Ogg. */
export async function recordEffect(effect: Effect): Promise<Buffer> {
  const samples = await effectSamples(effect);
  return effect.seconds <= LONGEST_WAV_SECONDS ? wav(samples, EFFECT_RATE) : mp3([samples], EFFECT_RATE, 48);
}
