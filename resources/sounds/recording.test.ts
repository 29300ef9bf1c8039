import { expect, test } from 'vitest';
import { EFFECTS } from './effects.ts';
import { integratedLoudness, loudestMoment, peakDb } from './loudness.ts';
import { part, piece } from './piece.ts';
import { EFFECT_RATE, effectSamples } from './recordEffect.ts';
import { LOOP_MARGIN, MUSIC_RATE, musicSamples } from './recordMusic.ts';

test('the measured loudness of a sine tone of 997 Hz at full volume is -3.01 LUFS', () => {
  const sine = new Float32Array(48000).map((_, i) => Math.sin((2 * Math.PI * 997 * i) / 48000));
  expect(integratedLoudness([sine], 48000)).toBeCloseTo(-3.01, 1);
});

test.each(Object.entries(EFFECTS))(
  'the sound effect "%s" starts at once, is loud enough to hear, and fades to silence at its end',
  async (_, effect) => {
    const samples = await effectSamples(effect);
    const ms = EFFECT_RATE / 1000;
    expect(peakDb([samples.subarray(0, 50 * ms)])).toBeGreaterThan(peakDb([samples]) - 26);
    expect(loudestMoment([samples], EFFECT_RATE)).toBeGreaterThan(-30);
    expect(peakDb([samples.subarray(-ms)])).toBeLessThan(-60);
  },
);

test('music repeats without a gap: its last note still rings when the piece starts again', async () => {
  const tune = piece(120, part('harp', { volume: 90, reverb: 40, velocity: 70 }, '0 0 0 5'));
  const [left] = await musicSamples(tune);
  const [margin, length] = [LOOP_MARGIN * MUSIC_RATE, tune.seconds * MUSIC_RATE];
  expect(peakDb([left.subarray(margin, 2 * margin)])).toBeGreaterThan(-40);
  expect(left.subarray(length)).toEqual(left.subarray(0, 2 * margin));
});
