// The turtle tower: its ladder of floors, its clock and its hint.
import { SHELLS, turtle as turtleRig } from '../../skeletons/generators/turtle.ts';
import { frozen } from '../../skeletons/rig/frozen.ts';
import { text, title } from '../kit/letters.ts';
import { INK, PALETTE, type Tones } from '../kit/palette.ts';
import { box, glow, group, oval, shadow, soft } from '../kit/soft.ts';
import { atScale, type Picture, standing, whole } from '../picture.ts';
import { finger } from '../pieces/things.ts';
import { chest, type Metal } from '../pieces/treasures.ts';

const METALS: Metal[] = ['copper', 'silver', 'gold'];

/** Drawn taller than in the tower, so that it fills a pearl. */
const portrait = (shell: Tones) => () =>
  group(frozen(turtleRig(shell), 'usual'), 'translate(48 72) scale(.265 .36)');

const figure = (shell: Tones, mood: string) =>
  group(frozen(turtleRig(shell), mood, 0.2), 'translate(150 188) scale(.82 1)');
const snore = () =>
  [44, 32, 24]
    .map((size, i) => title('Z', 262 - i * 34, 48 + i * 16, size, { edge: PALETTE.blue[3] }))
    .join('');

const clock = () =>
  shadow(soft(oval(50, 50, 50), ['#ffffff', '#ffe9bd'], { depth: 5, shade: '#d99a4a' })) +
  soft(oval(50, 50, 41), ['#4a4290', INK], { depth: 5, lightAlpha: 0.25 });

const hint = (width: number, height: number) =>
  box(0, 0, width, height, 30, `fill="${INK}" opacity=".72"`) +
  text('等它缩得比下面的小', 36, 46, 28, { fill: '#ffffff', anchor: 'start' }) +
  text('点击屏幕放下', 36, 86, 28, { fill: '#ffe28a', anchor: 'start' }) +
  finger(width - 92, 24, 76);

export const turtle: Picture[] = [
  ...SHELLS.slice(1).map((shell, i) => whole(`imgTurtle_${i}`, 96, 96, portrait(shell), 2)),
  ...METALS.map(metal => standing(`ladder-chest-${metal}`, 44, (x, y, size) => chest(x, y, size, metal))),
  atScale(
    1,
    whole(
      'ladder-light',
      124,
      124,
      () =>
        glow(62, 62, 62, [
          ['#ffffff', 0.66],
          [PALETTE.gold[1], 0.76],
          [PALETTE.gold[0], 1, 0],
        ]),
      2,
    ),
  ),
  whole('ladder-shade', 88, 88, () => oval(44, 44, 44, 44, `fill="${INK}" opacity=".26"`), 2),
  whole('emblem-weeping', 300, 220, () => figure(PALETTE.blue, 'weep')),
  whole('emblem-sleepy', 300, 220, () => figure(PALETTE.jade, 'asleep') + snore()),
  whole('turtle-clock', 100, 100, clock),
  whole('turtle-hint', 410, 114, hint, 4),
];
