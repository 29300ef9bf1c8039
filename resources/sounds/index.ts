import { readFileSync } from 'node:fs';
import { cached } from '../build/cache.ts';
import type { Resource } from '../build/resource.ts';
import { EFFECTS } from './effects.ts';
import { cloudRoad } from './music/cloudRoad.ts';
import { marketDay } from './music/marketDay.ts';
import { meadowRide } from './music/meadowRide.ts';
import { mistyPeaks } from './music/mistyPeaks.ts';
import { packetRain } from './music/packetRain.ts';
import { skyPalace } from './music/skyPalace.ts';
import { stillWater } from './music/stillWater.ts';
import { tiptoe } from './music/tiptoe.ts';
import { twoKings } from './music/twoKings.ts';
import type { Piece } from './piece.ts';
import { recordEffect } from './recordEffect.ts';
import { LOOP_MARGIN, recordMusic } from './recordMusic.ts';

/** The keys are file names below res/sound/. */
const MUSIC: Record<string, Piece> = {
  'bgm.mp3': mistyPeaks,
  'bgm2.mp3': cloudRoad,
  'bgm3.mp3': skyPalace,
  'sectBgm.mp3': stillWater,
  'HoodleBGM.mp3': marketDay,
  'TurtleBGM.mp3': tiptoe,
  'cattleBGM.mp3': meadowRide,
  'subjudge/PKm.mp3': twoKings,
  'redbagbg.wav': packetRain,
};

/**
 * A recording depends on its notes and on these files: the code that makes it, and the versions of the packages. If one
 * changes, all sounds are recorded anew.
 */
const RECORDING_SOURCES = [
  'instruments.ts',
  'sampler.ts',
  'synth.ts',
  'loudness.ts',
  'encode.ts',
  'recordEffect.ts',
  'recordMusic.ts',
  '../landscapes/noise.ts',
  '../../package-lock.json',
];

const addressOf = (name: string) => `res/sound/${name}`;

function sound<T>(name: string, seconds: number, score: T, record: (score: T) => Promise<Buffer>): Resource {
  const recordingCode = () =>
    RECORDING_SOURCES.map(file => readFileSync(new URL(file, import.meta.url))).join('');
  return {
    path: addressOf(name),
    duration: Math.round(seconds * 1000),
    make: () => cached(`sound ${JSON.stringify(score)} ${recordingCode()}`, () => record(score)),
  };
}

function musicLoops(): string {
  const lines = Object.entries(MUSIC).map(
    ([name, { seconds }]) => `  '${addressOf(name)}': { start: ${LOOP_MARGIN}, length: ${seconds} },\n`,
  );
  return `// Generated from resources/sounds.

/** The stretch of each music file that repeats without a seam, in seconds. */
export const musicLoops: Record<string, { start: number; length: number }> = {
${lines.join('')}};
`;
}

export const resources = (): Resource[] => [
  { path: 'src/game/def/musicLoops.ts', make: musicLoops },
  ...Object.entries(MUSIC).map(([name, piece]) =>
    sound(name, piece.seconds + 2 * LOOP_MARGIN, piece, recordMusic),
  ),
  ...Object.entries(EFFECTS).map(([name, effect]) => sound(name, effect.seconds, effect, recordEffect)),
];
