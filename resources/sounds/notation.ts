// Numbered notation: digits are degrees of D major, so 1 2 3 5 6 is its pentatonic scale.
//   5   one beat         (5 6)  share one beat     -   hold on     0  rest     |  bar line
//   5'  octave up        5,     octave down        1+5 together
//   5!  louder           5?     softer             5~  bent up from below      /5  short run of strings up to it

/** In a score, times are in beats. For the sampler, they are converted to seconds. `key` and `velocity` are MIDI values. */
export interface Note {
  at: number;
  length: number;
  key: number;
  velocity: number;
  bent?: boolean;
}

export const BEATS_PER_BAR = 4;
const TONIC = 62;
const MAJOR = [0, 2, 4, 5, 7, 9, 11];
const PENTATONIC = [0, 2, 4, 7, 9];
const ACCENT_VELOCITY = 14;
const RUN = { notes: 4, step: 0.09 };
const NOTE = /^(\/?)([1-7])([',]*)([!?]*)(~?)$/;
const BEAT = /\([^)]*\)|[^\s()]+/g;

const balance = (signs: string, up: string) =>
  [...signs].reduce((sum, sign) => sum + (sign === up ? 1 : -1), 0);

/** Returns a quick run of notes that leads up to the given note. */
function runUpTo({ at, key, velocity }: Note): Note[] {
  const below = Array.from({ length: 12 }, (_, i) => key - 1 - i).filter(lower =>
    PENTATONIC.includes((lower - TONIC + 120) % 12),
  );
  return below.slice(0, RUN.notes).map((lower, i) => ({
    at: at - (i + 1) * RUN.step,
    length: 0.5,
    key: lower,
    velocity: velocity - 10 - 4 * i,
  }));
}

export const barsOf = (score: string) =>
  score
    .split('|')
    .map(bar => bar.trim())
    .filter(Boolean);

/** Reads a score. If a bar is wrong, throws an error that names the first such bar. */
export function parseScore(score: string, velocity: number): Note[] {
  const notes: Note[] = [];
  let held: Note[] = [];

  function read(sign: string, at: number, length: number, bar: string) {
    if (sign === '-') {
      for (const note of held) note.length += length;
      return;
    }
    held = [];
    if (sign === '0') return;
    for (const written of sign.split('+')) {
      const [, run, degree, octaves, accents, bend] = NOTE.exec(written) ?? [];
      if (!degree) throw new Error(`${bar} has "${written}", which is no note`);
      const key = TONIC + MAJOR[Number(degree) - 1] + 12 * balance(octaves, "'");
      const note = {
        at,
        length,
        key,
        velocity: velocity + ACCENT_VELOCITY * balance(accents, '!'),
        bent: bend === '~',
      };
      notes.push(note, ...(run ? runUpTo(note) : []));
      held.push(note);
    }
  }

  barsOf(score).forEach((text, index) => {
    const bar = `bar ${index + 1} ("${text}")`;
    const beats = text.match(BEAT) ?? [];
    if (beats.length !== BEATS_PER_BAR)
      throw new Error(`${bar} has ${beats.length} beats instead of ${BEATS_PER_BAR}`);
    beats.forEach((beat, i) => {
      const signs = beat.replace(/[()]/g, '').trim().split(/\s+/);
      for (const [k, sign] of signs.entries())
        read(sign, index * BEATS_PER_BAR + i + k / signs.length, 1 / signs.length, bar);
    });
  });
  return notes.sort((a, b) => a.at - b.at);
}

/** Converts a note's name, such as 'E6' or 'F#5', into a MIDI key. */
export function keyOf(name: string): number {
  const [, letter, sharp, octave] = /^([A-G])(#?)(\d)$/.exec(name) ?? [];
  if (!letter) throw new Error(`"${name}" is no note`);
  return 12 * (Number(octave) + 1) + MAJOR['CDEFGAB'.indexOf(letter)] + sharp.length;
}
