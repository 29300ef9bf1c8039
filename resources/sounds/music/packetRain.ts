import { part, piece } from '../piece.ts';

/** Music for the ten seconds of the red-packet rain, with festival drums. */
export const packetRain = piece(
  144,
  part(
    'koto',
    { volume: 92, pan: 70, reverb: 40, velocity: 74 },
    `
      (5 6) (1' 6) (5 3) 5| (3 5) (6 1') 6 (5 6)| (1' 2') (3' 2') (1' 6) 1'| (6 1') (2' 3') 2' (6 5)|
      (3' 2') (1' 6) (5 6) (1' 2')| (3' 5') (3' 2') 1' 0|`,
  ),
  part(
    'pizzicato',
    { volume: 90, pan: 54, reverb: 30, velocity: 72 },
    `
      1 5 1 5            | 6,+6 3 6,+6 3      | 1 5 1 5            | 2 6 2 6            |
      6,+6 3 5,+5 2      | 5,+5 2 1 0         |`,
  ),
  part(
    'taiko',
    { volume: 84, reverb: 40, velocity: 62 },
    `
      1''! (0 1'') 1'' 0 | 1''! (0 1'') 1'' 0 | 1''! (0 1'') 1'' 0 | 1''! (0 1'') 1'' 0 |
      1''! (0 1'') 1'' 0 | 1''! (1'' 1'') 1''! 0|`,
  ),
  part(
    'woodblock',
    { volume: 84, pan: 88, reverb: 25, velocity: 64 },
    `
      (0 5) (0 5) (0 5) (1' 5)| (0 5) (0 5) (0 5) (1' 5)| (0 5) (0 5) (0 5) (1' 5)| (0 5) (0 5) (0 5) (1' 5)|
      (0 5) (0 5) (0 5) (1' 5)| (0 5) (0 5) (0 5) (1' 5)|`,
  ),
);
