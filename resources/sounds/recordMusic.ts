import { seededRandom } from '../landscapes/noise.ts';
import { mp3 } from './encode.ts';
import { INSTRUMENTS } from './instruments.ts';
import { amplified, integratedLoudness } from './loudness.ts';
import type { Piece } from './piece.ts';
import { type Part, playParts } from './sampler.ts';

export const MUSIC_RATE = 32000;
/**
 * Each music file contains the loop, and before and after it this many more seconds of the repeating music. Encoders and phones
 * shift the music in an MP3 file a little, so the game may cut out the loop slightly too early or too late. Thanks to the
 * margins, that part repeats without a gap, too.
 */
export const LOOP_MARGIN = 0.2;
const TARGET_LUFS = -20;
/** Seconds after the end in which the last notes and the reverb can fade. */
const TAIL_SECONDS = 6;
const RINGING_BEATS = 3.5;

/**
 * Converts beats to seconds. Also makes the notes slightly uneven, as a musician would: a few ms late, a little softer or
 * louder.
 */
function asPerformed({ bpm, parts }: Piece): Part[] {
  const beat = 60 / bpm;
  const chance = seededRandom(7);
  return parts.map(part => ({
    ...part,
    notes: part.notes.map(note => ({
      ...note,
      at: Math.max(0, note.at * beat + 0.012 * chance()),
      // Release each note slightly early. Otherwise its end would cut off a repetition of the same note.
      length: Math.max(note.length, INSTRUMENTS[part.instrument].rings ? RINGING_BEATS : 0) * beat - 0.015,
      velocity: note.velocity + 8 * chance() - 4,
    })),
  }));
}

/** Mixes the notes and reverb that sound beyond the end of the loop into the start of the loop. */
function wrapped(samples: Float32Array, length: number): Float32Array {
  const loop = new Float32Array(length);
  for (let i = 0; i < samples.length; i++) loop[i % length] += samples[i];
  return loop;
}

function withMargins(loop: Float32Array): Float32Array {
  const margin = Math.round(LOOP_MARGIN * MUSIC_RATE);
  return new Float32Array(loop.length + 2 * margin).map(
    (_, i) => loop[(i - margin + loop.length) % loop.length],
  );
}

export async function musicSamples(piece: Piece): Promise<Float32Array[]> {
  const played = await playParts(asPerformed(piece), piece.seconds + TAIL_SECONDS, MUSIC_RATE);
  const loop = played.map(channel => wrapped(channel, Math.round(piece.seconds * MUSIC_RATE)));
  return amplified(loop, TARGET_LUFS - integratedLoudness(loop, MUSIC_RATE)).map(withMargins);
}

export const recordMusic = async (piece: Piece) => mp3(await musicSamples(piece), MUSIC_RATE, 64);
