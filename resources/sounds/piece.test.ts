import { expect, test } from 'vitest';
import { keyOf, parseScore } from './notation.ts';
import { part, piece } from './piece.ts';

const PLAYING = { volume: 90, reverb: 40, velocity: 60 };
const BAR = '1 2 3 5 |';

test('a musical score sets the time, length, pitch and loudness of each note', () => {
  const notes = parseScore(`1 (2' 3,!) 0 5+6 | - 0 - 1? |`, 60);
  expect(notes.map(({ at, length, key, velocity }) => [at, length, key, velocity])).toEqual([
    [0, 1, keyOf('D4'), 60],
    [1, 0.5, keyOf('E5'), 60],
    [1.5, 0.5, keyOf('F#3'), 74],
    [3, 2, keyOf('A4'), 60],
    [3, 2, keyOf('B4'), 60],
    [7, 1, keyOf('D4'), 46],
  ]);
});

test.each([
  [
    'too few beats',
    () => part('koto', PLAYING, `${BAR} 5 (6 5) 3 |`),
    'koto, bar 2 ("5 (6 5) 3") has 3 beats',
  ],
  ['a sign that is no note', () => part('harp', PLAYING, '1 2 9 5'), 'harp, bar 1 ("1 2 9 5") has "9"'],
  [
    'parts of different lengths',
    () => piece(60, part('koto', PLAYING, BAR + BAR), part('flute', PLAYING, BAR)),
    'flute has 1 bars, but koto has 2',
  ],
  ['a length that is no whole number of samples', () => piece(70, part('koto', PLAYING, BAR)), 'cannot loop'],
])(
  'if music that is written as text contains a mistake, the error message names the file and the line: %s',
  (_, write, mistake) => {
    expect(write).toThrow(mistake);
    expect(write).toThrow(/^resources\/sounds\/piece\.test\.ts:\d+: /);
  },
);
