import { callerOutside, SourceError } from '../build/source.ts';
import type { Instrument } from './instruments.ts';
import { BEATS_PER_BAR, barsOf, parseScore } from './notation.ts';
import type { Part } from './sampler.ts';

/** A piece of music that loops. The times of its notes are in beats. */
export interface Piece {
  bpm: number;
  seconds: number;
  parts: Part[];
}

interface WrittenPart extends Part {
  bars: number;
}
type PartOptions = Omit<Part, 'instrument' | 'notes'> & { velocity: number };

const THIS_FILE = 'resources/sounds/piece.ts';

/** Writes the score of one instrument. `notation.ts` explains the signs. */
export function part(instrument: Instrument, { velocity, ...mix }: PartOptions, score: string): WrittenPart {
  try {
    return { instrument, ...mix, notes: parseScore(score, velocity), bars: barsOf(score).length };
  } catch (error) {
    throw new SourceError(callerOutside(THIS_FILE)(), `${instrument}, ${(error as Error).message}`);
  }
}

export function piece(bpm: number, ...parts: WrittenPart[]): Piece {
  const [{ bars, instrument }] = parts;
  const odd = parts.find(other => other.bars !== bars);
  const mistake = (text: string) => new SourceError(callerOutside(THIS_FILE)(), text);
  if (odd) throw mistake(`${odd.instrument} has ${odd.bars} bars, but ${instrument} has ${bars}`);
  // The length must be a multiple of 10 ms. Only then is it a whole number of samples at 32, 44.1 and 48 kHz.
  const hundredths = (bars * BEATS_PER_BAR * 6000) / bpm;
  if (!Number.isInteger(hundredths)) throw mistake(`${bars} bars at ${bpm} bpm cannot loop without a click`);
  return { bpm, seconds: hundredths / 100, parts };
}
