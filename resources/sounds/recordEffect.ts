import type { Effect } from './effect.ts';
import { mp3, wav } from './encode.ts';
import { amplified, loudestMoment } from './loudness.ts';
import { playParts } from './sampler.ts';
import { addNoise, addTone } from './synth.ts';

export const EFFECT_RATE = 32000;
const TARGET_LUFS = -13;
/** Raises the soft notes of the sampler to the level of the noises and tones. */
const SAMPLER_GAIN = 3;
/** Longer effects become MP3 files, which start 35 ms late. Short effects often answer a tap, so they need a WAV file. */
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

/** Returns mono samples that last exactly as long as declared and end in silence. */
export async function effectSamples(effect: Effect): Promise<Float32Array> {
  const faded = (await mixed(effect)).map((x, i, { length }) => {
    const left = Math.min(1, (length - 1 - i) / (length * FADED_SHARE));
    return x * Math.sin((left * Math.PI) / 2) ** 2;
  });
  return amplified([faded], TARGET_LUFS + effect.level - loudestMoment([faded], EFFECT_RATE))[0];
}

/** Encodes an effect as WAV or MP3, even if its file name ends in .ogg, because not every phone can play Ogg. */
export async function recordEffect(effect: Effect): Promise<Buffer> {
  const samples = await effectSamples(effect);
  return effect.seconds <= LONGEST_WAV_SECONDS ? wav(samples, EFFECT_RATE) : mp3([samples], EFFECT_RATE, 48);
}
