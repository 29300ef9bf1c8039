// The mini-games: turtle tower.
import { PALETTE, type Tones } from '../kit/palette.ts';
import { box, oval, path, soft } from '../kit/soft.ts';
import { type Picture, standing } from '../picture.ts';
import { onHundred } from '../pieces/things.ts';

/** Shells of the ladder's turtles, from the second floor up. */
const SHELLS: Tones[] = [PALETTE.jade, PALETTE.blue, PALETTE.violet, PALETTE.red, PALETTE.gold];
const SHELL = 'M26 66 C24 36 40 22 60 22 C82 22 96 38 94 66Z';
/**
 * A closed six-sided plate in the middle, and four seams that start at its corners and run towards
 * the rim of the shell.
 */
const PLATES = 'M48 36 H70 L76 50 L68 62 H50 L43 50Z M48 36 L43 28 M70 36 L76 27 M76 50 H91 M43 50 H29';

/**
 * The first three tones fill the shell, and the fourth shades its edge. Skin, eyes and the pale
 * band keep the same colours for each turtle.
 */
function turtle([light, middle, deep, edge]: Tones) {
  const skin = (shape: string) => soft(shape, ['#e2f9b4', '#8fd06a'], { depth: 4, shade: '#2f7f4a' });
  const line = (colour: string, width: number) =>
    `fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`;
  // The order hides the joints: the band at y 62 to 73 covers the tops of the legs and the flat
  // lower edge of the shell, and the head then overlaps the left side of both.
  return (
    skin(box(34, 62, 17, 24, 8) + box(70, 62, 17, 24, 8)) +
    soft(path(SHELL), [light, middle, deep], { depth: 8, shade: edge, shadeAlpha: 0.5 }) +
    path(PLATES, `${line('#fff', 2.5)} opacity=".55"`) +
    soft(box(22, 62, 76, 11, 5.5), ['#fffdf6', '#ffdf9e'], { depth: 3, shade: '#d9822b' }) +
    skin(oval(20, 52, 19, 18)) +
    oval(14, 48, 3.4, 4.2, 'fill="#2b2456"') +
    oval(15, 46.5, 1.3, 1.3, 'fill="#fff"') +
    oval(24, 57, 4.5, 3, 'fill="#ff9d8a" opacity=".7"') +
    path('M6 58 Q11 63 16 59', line('#3f7a3c', 1.8))
  );
}

/**
 * The position in SHELLS becomes part of the name: jade is imgTurtle_0 and gold is imgTurtle_4.
 * Reordering the list would give the names other colours.
 */
export const games: Picture[] = [
  ...SHELLS.map((shell, i) =>
    standing(`imgTurtle_${i}`, 96, (x, y, size) => onHundred(x, y, size, turtle(shell))),
  ),
];
