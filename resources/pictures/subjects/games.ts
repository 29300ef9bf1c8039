// The mini-games: pinball, turtle tower and quiz.
import { PALETTE, type Tones } from '../kit/palette.ts';
import { box, group, oval, path, shadow, soft } from '../kit/soft.ts';
import { atScale, type Picture, standing, whole } from '../picture.ts';
import { METAL, onHundred } from '../pieces/things.ts';
import { metal } from '../pieces/treasures.ts';

const BALLS: Tones[] = [PALETTE.gold, PALETTE.jade, PALETTE.red, PALETTE.violet, PALETTE.blue];
/** Shells of the ladder's turtles, from the second floor up. */
const SHELLS: Tones[] = [PALETTE.jade, PALETTE.blue, PALETTE.violet, PALETTE.red, PALETTE.gold];
const SHELL = 'M26 66 C24 36 40 22 60 22 C82 22 96 38 94 66Z';
const PLATES = 'M48 36 H70 L76 50 L68 62 H50 L43 50Z M48 36 L43 28 M70 36 L76 27 M76 50 H91 M43 50 H29';

const ball = ([light, middle, deep, edge]: Tones) =>
  soft(oval(20, 20, 20), ['#ffffff', [light, 0.25], [middle, 0.7], deep], {
    ...METAL,
    depth: 6,
    shade: edge,
  }) + group(oval(26, 11, 6, 3.5, 'fill="#fff" opacity=".9"'), 'rotate(30 26 11)');
function turtle([light, middle, deep, edge]: Tones) {
  const skin = (shape: string) => soft(shape, ['#e2f9b4', '#8fd06a'], { depth: 4, shade: '#2f7f4a' });
  const line = (colour: string, width: number) =>
    `fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`;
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
const pin = () =>
  shadow(
    metal(oval(23, 23, 23), 'gold', 5) +
      soft(oval(23, 23, 16), ['#d9fff2', '#4fd9b4', '#0f8f7d'], {
        ...METAL,
        depth: 5,
        shade: PALETTE.jade[3],
      }),
    { colour: '#0d0830', alpha: 0.5, down: 5, spread: 4 },
  );
/** The square in which a character is written, with its dotted guide lines. */
const writingSquare = (size: number) =>
  shadow(soft(box(0, 0, size, size, 20), ['#ffffff', '#fff3da'], { depth: 5, shade: '#d99a4a' }), {
    down: 3,
    spread: 3,
    alpha: 0.25,
  }) +
  box(8, 8, size - 16, size - 16, 13, 'fill="none" stroke="#e8807a" stroke-width="2.5"') +
  path(
    `M${size / 2} 8 V${size - 8} M8 ${size / 2} H${size - 8}`,
    'stroke="#f2b3a8" stroke-width="2" stroke-dasharray="6 6"',
  );

export const games: Picture[] = [
  ...BALLS.map((tones, i) =>
    atScale(
      2,
      whole(`dzt_qiu${i + 1}`, 40, 40, () => ball(tones), 2),
    ),
  ),
  whole('pinball-pin', 46, 46, pin, 18),
  ...SHELLS.map((shell, i) =>
    standing(`imgTurtle_${i}`, 96, (x, y, size) => onHundred(x, y, size, turtle(shell))),
  ),
  whole('writing-square', 128, 128, writingSquare),
];
