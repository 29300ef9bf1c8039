import { part, piece } from '../piece.ts';

/** Returns a bar of hoofbeats for each chord. The keys are the names of the bass notes. */
const onEachChord = (bar: (bass: string, hoof: string) => string) => ({
  A: bar('5,', '2'),
  B: bar('6,', '3'),
  D: bar('1', '5'),
  E: bar('2', '6'),
});
const gallop = onEachChord(
  (bass, hoof) => `${bass} (${hoof} 0 ${hoof}? ${hoof}?) ${bass} (${hoof} 0 ${hoof}? ${hoof}?)`,
);
const canter = onEachChord((bass, hoof) => `${bass} (${hoof} 0 ${hoof}? ${hoof}?) ${bass} ${hoof}`);
const trot = onEachChord((bass, hoof) => `${bass} ${hoof} ${bass} ${hoof}`);

/**
 * Music for the cattle lasso: a ride across the meadow. The hoofs pause once, while the lasso swings, and then the tune returns
 * and reaches its highest note. The last eight bars are calmer, and lead back to the beginning.
 */
export const meadowRide = piece(
  128,
  part(
    'dulcimer',
    { volume: 112, pan: 70, reverb: 45, velocity: 70 },
    `
      (5 0 5 5) 2' - (1' 2') | (3' 0 3' 3') 5' - (3' 2') | (1' 0 1' 2') (3' 2') (1' 6) 1' | (2' 0 2' 2') 2' - 0 |
      (5 0 5 5) 2' - (1' 2') | (3' 0 3' 3') 6' - (5' 3') | (5' 0 5' 3') (2' 3') (2' 1') (6 1') | (5 0 5 5) 5 - 0   |
      3' - (0 3') (5' 3') | 6 - (0 6) (1' 2') | 3' - (5' 6') 5'   | 3' - - 0          |
      0 0 0 0           | 0 0 0 0           | 0 0 0 0           | 0 (6? 0 6? 6?) 2'? - |
      (2' 3' 2' 6) (2' 3' 2' 6) 2' - | 0 0 0 0           | (5' 6' 5' 2') (5' 6' 5' 2') 5' - | (2 3 5 6) (1' 2' 3' 5') 6' 0 |
      (5 0 5 5) 2' - (1' 2') | (3' 0 3' 3') 5' - (3' 2') | (1' 0 1' 2') (3' 2') (1' 6) 1' | (2' 0 2' 2') 2' - 0 |
      (2' 0 2' 3') 5' - (3' 5') | (6' 0 6' 6') 1'' - (6' 5') | (5' 0 5' 3') (2' 3') (2' 1') (6 1') | (5 0 5 5) 5 - 0   |
      0 0 0 0           | 0 0 0 0           | 0 0 0 0           | 0 0 0 0           |
      (1'? 0 1'? 1'?) 5'? - 0 | (6? 0 6? 6?) 3'? - 0 | (2'? 0 2'? 2'?) 6? - 0 | (5? 0 5? 5?) 5? (2' 1') (6 1') |`,
  ),
  part(
    'banjo',
    { volume: 66, pan: 44, reverb: 30, velocity: 52 },
    `
      ${canter.A} | ${canter.D} | ${canter.B} | ${canter.E} |
      ${canter.A} | ${canter.B} | ${canter.A} | ${canter.A} |
      ${canter.B} | ${trot.B}   | ${canter.D} | ${trot.B}   |
      ${canter.B} | ${trot.A}   | ${canter.B} | ${canter.E} |
      2 0 0 0     | 1 0 0 0     | 5, 0 0 0    | 2 0 2 0     |
      ${gallop.A} | ${gallop.D} | ${gallop.B} | ${gallop.E} |
      ${gallop.A} | ${gallop.B} | ${gallop.A} | ${canter.A} |
      ${canter.D} | ${trot.A}   | ${canter.B} | ${trot.E}   |
      ${canter.D} | ${trot.B}   | ${canter.E} | ${canter.A} |`,
  ),
  part(
    'harp',
    { volume: 88, pan: 56, reverb: 40, velocity: 60 },
    `
      5, 0 2, 0 | 1, 0 5, 0 | 6, 0 3, 0 | 2, 0 6, 0 |
      5, 0 2, 0 | 6, 0 3, 0 | 5, 0 5, 0 | 5, 0 2, 0 |
      6, 0 3, 0 | 6, 0 3, 0 | 1, 0 5, 0 | 6, 0 3, 0 |
      6, 0 3, 0 | 5, 0 2, 0 | 6, 0 3, 0 | 2, 0 6, 0 |
      2, 0 0 0  | 1, 0 0 0  | 5, 0 0 0  | 2, 0 2, 0 |
      5, 0 2, 0 | 1, 0 5, 0 | 6, 0 3, 0 | 2, 0 6, 0 |
      5, 0 2, 0 | 6, 0 3, 0 | 5, 0 5, 0 | 5, 0 2, 0 |
      1, 0 5, 0 | 5, 0 2, 0 | 6, 0 3, 0 | 2, 0 6, 0 |
      1, 0 5, 0 | 6, 0 3, 0 | 2, 0 6, 0 | 5, 0 2, 0 |`,
  ),
  part(
    'concertFlute',
    { volume: 70, pan: 58, reverb: 70, vibrato: 20, velocity: 60 },
    `
      0 2' - (1' 2')  | 0 5' - (3' 2')                   | 0 (3' 2') (1' 6) 1'       | 0 2' - 0             |
      0 2' - (1' 2')  | 0 6' - (5' 3')                   | 0 (2' 3') (2' 1') (6 1')  | 0 5 - 0              |
      0 0 0 0         | 0 0 0 0                          | 0 0 0 0                   | 0 0 0 (3' 5')        |
      6' - - (5' 3')  | 5' - 2' (3' 5')                  | 3' - (2' 1') 6            | 2' - - 0             |
      0 0 0 0         | (3' 5' 3' 1') (3' 5' 3' 1') 3' - | 0 0 0 0                   | 0 (1' 2' 3' 5') 6' 0 |
      0 2' - (1' 2')  | 0 5' - (3' 2')                   | 0 (3' 2') (1' 6) 1'       | 2' - (2' 0 2' 2') 6' |
      2' 5' - (3' 5') | 6' 1'' - (6' 5')                 | 5' (2' 3') (2' 1') (6 1') | 5 - - 0              |
      3' - - (2' 1')  | 2' - - 0                         | 1' - - (6 5)              | 6 - - 0              |
      0 0 0 0         | 0 0 0 0                          | 0 0 0 0                   | 0 0 0 0              |`,
  ),
  part(
    'strings',
    { volume: 50, reverb: 60, velocity: 42 },
    `
      0 0 0 0      | 0 0 0 0      | 0 0 0 0      | 0 0 0 0      |
      0 0 0 0      | 0 0 0 0      | 0 0 0 0      | 0 0 0 0      |
      6,+3 - - -   | - - - -      | 1+5 - - -    | 6,+3 - - -   |
      6,+3 - - -   | 5,+2 - - -   | 6,+3 - - -   | 2+6 - - -    |
      2+6 - - -    | 1+5 - - -    | 5,+2+5 - - - | 2+6+2' - - 0 |
      5,+2 - - -   | 1+5 - - -    | 6,+3 - - -   | 2+6 - - -    |
      5,+2+5 - - - | 6,+3+6 - - - | 5,+2+5 - - - | 5,+2 - - 0   |
      0 0 0 0      | 0 0 0 0      | 0 0 0 0      | 0 0 0 0      |
      0 0 0 0      | 0 0 0 0      | 0 0 0 0      | 0 0 0 0      |`,
  ),
  part(
    'taiko',
    { volume: 72, reverb: 40, velocity: 48 },
    `
      1' 0 0 0   | 1' 0 0 0   | 1' 0 0 0   | 1' 0 0 (0 0 1'? 1'?)   |
      1' 0 0 0   | 1' 0 0 0   | 1' 0 0 0   | 1' 0 0 0               |
      0 0 0 0    | 0 0 0 0    | 0 0 0 0    | 0 0 0 0                |
      0 0 0 0    | 0 0 0 0    | 0 0 0 0    | 0 0 0 0                |
      1' 0 0 0   | 1' 0 0 0   | 1' 0 0 0   | 1' 0 1'! 0             |
      1' 0 1'? 0 | 1' 0 1'? 0 | 1' 0 1'? 0 | 1' 0 1'? (0 0 1'? 1'?) |
      1' 0 1'? 0 | 1' 0 1'? 0 | 1' 0 1'? 0 | 1' 0 0 0               |
      0 0 0 0    | 0 0 0 0    | 0 0 0 0    | 0 0 0 0                |
      0 0 0 0    | 0 0 0 0    | 0 0 0 0    | 0 0 0 0                |`,
  ),
);
