// Text as a picture for rigs.
import { title } from '../../pictures/kit/letters.ts';
import { type Colour, PALETTE } from '../../pictures/kit/palette.ts';
import { type Art, art, centredBox } from '../rig/rig.ts';

/**
 * The box allows one `size` of width per character plus a margin: four characters at 50 px get 230
 * x 80 px. Text below 40 px gets double density to stay legible.
 */
export function lettering(words: string, size: number, colour: Colour): Art {
  const [light, , , edge] = PALETTE[colour];
  const draw = () => title(words, 0, size * 0.34, size, { fill: ['#ffffff', light], edge });
  return art(centredBox(size * (words.length + 0.6), size * 1.6), draw, size < 40 ? 2 : 1);
}
