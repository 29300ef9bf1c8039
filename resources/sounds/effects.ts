// All sound effects. Each has a loudness in dB relative to the others, a length in seconds, and layers.
// Use notes of the music's scale (D E F# A B). Most should be above A4, because phone speakers are weak below.
import { type Effect, effect, noise, notes, tone } from './effect.ts';

const NO_REVERB = { reverb: 0 };

const combo = (note: string, level: number) =>
  effect(
    level,
    0.26,
    notes('marimba', note, { length: 0.12, ...NO_REVERB }),
    notes('celesta', note, { velocity: 56, length: 0.1 }),
  );

const clink = (pair: string) =>
  effect(
    -16,
    0.3,
    notes('glockenspiel', pair, { step: 0.05, length: 0.15, velocity: 50 }),
    noise(0.012, [6000], { db: -20 }),
  );

/** The new figure appears this many seconds after the start of the level-up animation. */
const STRIKE_SECONDS = 2.5;

/**
 * Thunder for the level-up animation. It rumbles while the light gathers, and cracks when the new figure appears. `crack` is
 * the pitch of the crack in Hz, and `rolls` are the times of its echoes.
 */
const thunder = (crack: number, rolls: number[]) =>
  effect(
    -2,
    STRIKE_SECONDS + 2.2,
    noise(1.6, [420, 200, 260, 140], { attack: 0.1, q: 0.6 }),
    noise(1.4, [300, 2600], { at: STRIKE_SECONDS - 1.35, attack: 1.2, q: 1.6, db: -8 }),
    noise(0.35, [crack, 500], { at: STRIKE_SECONDS, q: 0.6, db: 3 }),
    noise(2.2, [520, 220, 320, 150], { at: STRIKE_SECONDS, attack: 0.12, q: 0.6, db: 8 }),
    ...rolls.map((after, i) =>
      noise(1, [1000 - 200 * i, 300], { at: STRIKE_SECONDS + after, attack: 0.1, q: 0.7, db: 4 - 4 * i }),
    ),
    notes('taiko', 'D3', { at: STRIKE_SECONDS, velocity: 100, length: 1, reverb: 90 }),
  );

/** The sound before a video that brings coins: a short melody on wood, answered by a bell. */
const coinCall = (call: string, answer: string) =>
  effect(
    -3,
    1.3,
    notes('marimba', call, { step: 0.12, length: 0.2 }),
    notes('glockenspiel', answer, { at: 0.48, step: 0.09, velocity: 62 }),
  );
const packetCall = (call: string, answer: string) =>
  effect(
    -3,
    1.4,
    notes('koto', call, { step: 0.12, length: 0.4 }),
    notes('celesta', answer, { at: 0.6, length: 0.6, velocity: 90 }),
  );

const fanfare = (run: string, top: string) =>
  effect(
    -1,
    1.7,
    notes('harp', run, { step: 0.075 }),
    notes('strings', 'D4+A4+F#5', { at: 0.2, length: 0.9, velocity: 70 }),
    notes('glockenspiel', top, { at: 0.375, step: 0.11, length: 0.5 }),
    notes('taiko', 'D4', { at: 0.375, velocity: 70 }),
  );

/** The keys are file names below res/sound/. */
export const EFFECTS: Record<string, Effect> = {
  'button.wav': effect(
    -10,
    0.12,
    notes('kalimba', 'A5', { velocity: 50, length: 0.04, ...NO_REVERB }),
    noise(0.012, [3500], { db: -16 }),
  ),

  // Players hear these sounds every two seconds for hours. Therefore they are quiet, and the game alternates between three
  // variants.
  'coin1.wav': clink('D6 F#6'),
  'coin1b.wav': clink('E6 A6'),
  'coin1c.wav': clink('F#6 B6'),
  'coin2.wav': effect(
    -6,
    0.48,
    notes('glockenspiel', 'E6 B6', { step: 0.06, length: 0.2 }),
    noise(0.02, [7000], { db: -14 }),
  ),
  'getTimeCoin.wav': effect(
    -4,
    1.1,
    notes('glockenspiel', 'D6 A6 F#6 B6 E6 D7 A6 F#6 B6 D7', { step: 0.05, length: 0.25 }),
    notes('tinkle', 'A5 - D6 - F#6 - A6', { step: 0.07, velocity: 50 }),
    noise(0.5, [5000, 9000], { grains: 60, db: -6 }),
  ),
  'sound_combo1.wav': combo('D5', -8),
  'sound_combo2.wav': combo('E5', -8),
  'sound_combo3.wav': combo('F#5', -8),
  'sound_combo4.wav': combo('A5', -7),
  'sound_combo5.wav': effect(
    -5,
    0.5,
    notes('marimba', 'D6', NO_REVERB),
    notes('celesta', 'D6 F#6 A6', { step: 0.05 }),
  ),
  // Accompanies seven packets that arrive 50 ms apart.
  'getredbag.wav': effect(
    -8,
    0.7,
    noise(0.34, [2200, 4200], { attack: 0.02, grains: 120, db: -8 }),
    notes('kalimba', 'B5 D6 E6 F#6 A6 B6 D7', { step: 0.05, length: 0.12, velocity: 70 }),
    notes('celesta', 'D7', { at: 0.3, length: 0.3, velocity: 50 }),
  ),

  'openLevelMsg.wav': effect(
    -3,
    1.4,
    noise(0.28, [1200, 6500], { attack: 0.16, grains: 900 }),
    notes('koto', 'D5 E5 F#5 A5 B5 D6', { at: 0.06, step: 0.05, length: 0.6 }),
    notes('celesta', 'F#6+A6+D7', { at: 0.38, length: 0.8, velocity: 90 }),
  ),
  'thunder1.wav': thunder(2500, [0.4, 0.75, 1.2]),
  'thunder2.wav': thunder(3600, [0.16, 0.6, 0.95]),
  'changeSceneBg.wav': effect(
    -2,
    3,
    notes('harp', 'D4 E4 F#4 A4 B4 D5 E5 F#5 A5 B5 D6 E6 F#6 A6', { step: 0.085, length: 1.2 }),
    notes('strings', 'D4+A4+E5+F#5', { length: 2.2, velocity: 64, reverb: 70 }),
    notes('celesta', 'D6+A6 - F#6 A6 D7', { at: 1.25, step: 0.14, length: 1, reverb: 70 }),
    noise(2, [400, 3200], { attack: 1.1, q: 1.6, db: -14 }),
  ),
  'crane.wav': effect(
    -9,
    0.9,
    ...[0, 0.3].flatMap(at => [
      tone(0.34, [990, 1480, 1320, 1175], { at, attack: 0.05, db: -8 }),
      tone(0.3, [1980, 2960, 2640, 2350], { at, attack: 0.06, db: -20 }),
    ]),
    noise(0.6, [500, 1200, 600], { attack: 0.2, db: -14 }),
  ),
  'gourdBoom.wav': effect(
    -2,
    1.3,
    tone(0.1, [320, 900], { db: -2 }),
    noise(0.4, [1800, 350], { q: 0.6 }),
    noise(0.8, [7000, 4000], { at: 0.1, attack: 0.05, grains: 140 }),
    notes('celesta', 'D6 F#6 A6 B6 D7', { at: 0.1, step: 0.07, velocity: 90 }),
  ),

  'countdown.wav': effect(
    -5,
    0.4,
    notes('marimba', 'A5', { length: 0.2 }),
    notes('woodblock', 'A5', { velocity: 44, ...NO_REVERB }),
  ),
  'go.wav': effect(
    -2,
    0.9,
    notes('marimba', 'D6'),
    notes('glockenspiel', 'D6+A6', { length: 0.5 }),
    notes('taiko', 'D4'),
  ),
  'redbad.wav': effect(
    -8,
    0.22,
    tone(0.06, [600, 1200], { db: -10 }),
    notes('kalimba', 'B5 E6', { step: 0.04, length: 0.08 }),
  ),

  'HitPillar.wav': effect(
    -11,
    0.18,
    notes('glockenspiel', 'A6', { length: 0.05, velocity: 60, ...NO_REVERB }),
    notes('marimba', 'A5', { velocity: 60, ...NO_REVERB }),
  ),
  'hitWall.wav': effect(-15, 0.09, notes('woodblock', 'D5', { velocity: 60, ...NO_REVERB })),
  'springdown.wav': effect(
    -11,
    0.32,
    noise(0.32, [2600, 900], { attack: 0.08, grains: 70, q: 3, db: 14 }),
    tone(0.3, [740, 440], { attack: 0.04, db: -14 }),
  ),
  'springloaded.wav': effect(
    -6,
    0.42,
    tone(0.34, [330, 740, 520, 880, 700, 990], { db: -8 }),
    noise(0.36, [500, 3000], { attack: 0.08, q: 1.6, db: -4 }),
  ),

  'TurtleHit.wav': effect(
    -7,
    0.22,
    tone(0.14, [620, 300], { db: -6 }),
    notes('woodblock', 'A4', { velocity: 70, ...NO_REVERB }),
  ),
  'TurtleFail.ogg': effect(
    -6,
    0.9,
    notes('marimba', 'A5 F#5 E5 B4', { step: 0.13, length: 0.25 }),
    tone(0.5, [880, 440], { attack: 0.05, db: -22 }),
  ),
  'TurtleSuccess.wav': fanfare('D5 E5 F#5 A5 B5', 'D6+F#6 - A6 D7'),

  'subjudge/judgerit.ogg': effect(
    -8,
    0.45,
    noise(0.16, [700, 1600], { attack: 0.08, db: -12 }),
    notes('koto', 'D5 A5', { step: 0.07, length: 0.25 }),
    notes('marimba', 'D5 A5', { step: 0.07, length: 0.25 }),
  ),
  'subjudge/right.ogg': effect(
    -4,
    0.8,
    notes('marimba', 'A5 D6', { step: 0.1 }),
    notes('celesta', '- D6+F#6', { step: 0.1, length: 0.5, velocity: 90 }),
  ),
  'subjudge/error.ogg': effect(
    -6,
    0.6,
    notes('marimba', 'E5 B4', { step: 0.15, velocity: 70 }),
    notes('pizzicato', 'E5 B4', { step: 0.15, velocity: 60 }),
  ),
  'subjudge/congratulate.ogg': fanfare('A4 B4 D5 F#5 A5', 'A6 F#6 A6 D7'),

  'video1.wav': coinCall('D5 F#5 A5 F#5 D6', 'A6 D7'),
  'video2.wav': coinCall('A5 A5 B5 A5 D6', 'F#6 A6 D7'),
  'video3.wav': packetCall('A4 D5 E5 F#5 - A5', 'D6+A6'),
  'video4.wav': packetCall('F#5 A5 B5 A5 - D6', 'F#6+D7'),
  'video5.wav': packetCall('D5 D5 F#5 E5 A5 D6', 'D6+F#6+A6'),
};
