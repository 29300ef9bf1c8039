// Pictures of the turtle tower: the ladder of floors, the clock, the hint, and scenes for failures.

import { cloud } from '../../landscapes/props.ts';
import { slope, spark, specks } from '../../landscapes/wonders.ts';
import { palm } from '../../skeletons/generators/cove.ts';
import { SHELLS, turtle as turtleRig } from '../../skeletons/generators/turtle.ts';
import { svgOfPose } from '../../skeletons/rig/svgOfPose.ts';
import { text, title } from '../kit/letters.ts';
import { INK, PALETTE, PAPER, type Tones } from '../kit/palette.ts';
import { blur, box, glow, group, oval, shadow, soft } from '../kit/soft.ts';
import { atScale, type Picture, squareWithShadow, whole } from '../picture.ts';
import { times } from '../pieces/lacquer.ts';
import { placed } from '../pieces/masonry.ts';
import { inset, lake, orb } from '../pieces/opening.ts';
import { finger } from '../pieces/things.ts';
import { chest, type Metal, metal } from '../pieces/treasures.ts';

/**
 * Draws the parts of the floor ladder, the clock face, the hint and two beach scenes. Turtles come
 * from a rig that is coloured by a shell and posed by the name of a mood; portrait stretches one
 * for a disc, while figure serves the scenes. Both scenes start from cove and place their turtles
 * on it afterwards, so that the sand doesn't cover them.
 */
const METALS: Metal[] = ['copper', 'silver', 'gold'];

/** Draws a turtle for a disc of the ladder. It is taller than in the tower, so that it fills the disc. */
const portrait = (shell: Tones) => () =>
  group(svgOfPose(turtleRig(shell), 'usual'), 'translate(48 72) scale(.265 .36)');

const figure = (shell: Tones, mood: string) => svgOfPose(turtleRig(shell), mood, 0.2);

/**
 * The white slope lies about 10 higher than the sand, so a strip of it stays visible along the
 * water. The blurred shadow is centred at 270, 228, so callers have to place their turtles near
 * that spot.
 */
const cove = (water: Tones, sand: Tones) =>
  lake(112, 190, water) +
  slope('-40 168, 200 158, 400 170, 600 156', ['#ffffff', '#ffffff'], '#7fd4e6') +
  slope('-40 178, 220 168, 420 180, 600 166', sand, '#d9822b') +
  placed(528, 206, svgOfPose(palm, 'newAnimation'), 0.42) +
  blur(oval(270, 228, 150, 12, 'fill="#7a4a2f" opacity=".35"'), 6);

/**
 * The letters shrink towards the sleeper: the first is at 420, 58 with size 46, the last at 348,
 * 102 with size 24.
 */
const snore = () =>
  [46, 34, 24]
    .map((size, i) => title('Z', 420 - i * 36, 58 + i * 22, size, { edge: PALETTE.blue[3] }))
    .join('');

/**
 * The specks and the orb come before cove, so the water and sand cover whatever reaches down to
 * them.
 */
const asleep = () =>
  specks(26, 0, 100, spark('#c6d3fa')) +
  orb(96, 56, 24, '#9fb4f5') +
  cove(['#8a9cec', '#4a63c4'], ['#e6d2c0', '#c4a8a8']) +
  placed(270, 230, figure(PALETTE.jade, 'asleep'), 0.8) +
  snore();

/** Draws a turtle that slides off the tower, because it was wider than the one below. */
const toppled = () =>
  cloud(90, 50, 0.42) +
  cove(['#8fe0f0', '#35b4dc'], ['#ffeebf', '#ffd894']) +
  placed(230, 234, figure(SHELLS[1], 'pain'), 0.56) +
  group(placed(0, 0, figure(PALETTE.blue, 'weep'), 0.72), 'translate(274 162) rotate(14)');

/**
 * The paper face has radius 38 on gold of radius 44, which leaves a rim of 6. The ladder-shade
 * picture uses the same middle and radius, so it covers the face and spares the rim.
 */
const ladderDisc = () =>
  shadow(metal(oval(44, 44, 44), 'gold'), { down: 3, spread: 3 }) +
  soft(oval(44, 44, 38), PAPER, { depth: 5, shade: '#d99a4a' });

/** Draws the bamboo pole to which the discs of the floors are fixed. */
const ladderPole = (width: number, height: number) =>
  shadow(
    times(11, i =>
      soft(box(2, (i * height) / 11, width - 4, height / 11 - 1, 6), ['#ffe9a8', '#e0a850'], {
        depth: 4,
        shade: '#96582c',
      }),
    ),
    { down: 2, spread: 2, alpha: 0.25 },
  );

/**
 * This is an empty dial with a light ring 9 wide; it has no hands or digits.
 */
const clock = () =>
  shadow(soft(oval(50, 50, 50), ['#ffffff', '#ffe9bd'], { depth: 5, shade: '#d99a4a' })) +
  soft(oval(50, 50, 41), ['#4a4290', INK], { depth: 5, lightAlpha: 0.25 });

/**
 * SVG text doesn't wrap, so each line must end before the finger, which starts at 318 when the
 * width is 410. Nine full-width characters of 28 from 36 end near 288.
 */
const hint = (width: number, height: number) =>
  box(0, 0, width, height, 30, `fill="${INK}" opacity=".72"`) +
  text('等它缩得比下面的小', 36, 46, 28, { fill: '#ffffff', anchor: 'start' }) +
  text('点击屏幕放下', 36, 86, 28, { fill: '#ffe28a', anchor: 'start' }) +
  finger(width - 92, 24, 76);

/**
 * The first shell is left out and the numbering starts again at 0, so imgTurtle_0 shows SHELLS[1].
 */
export const turtle: Picture[] = [
  ...SHELLS.slice(1).map((shell, i) => whole(`imgTurtle_${i}`, 96, 96, portrait(shell), 2)),
  ...METALS.map(kind =>
    squareWithShadow(`ladder-chest-${kind}`, 52, (x, y, size) => chest(x, y, size, kind)),
  ),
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
  whole('ladder-shade', 88, 88, () => oval(44, 44, 38, 38, 'fill="#fffdf6" opacity=".22"'), 2),
  whole('ladder-disc', 88, 88, ladderDisc, 8),
  whole('ladder-pole', 22, 640, ladderPole, 6),
  inset('toppled', ['#4fb0f0', ['#d6f2fa', 0.45]], toppled),
  inset('asleep', ['#34348f', ['#8a8ae2', 0.45]], asleep),
  whole('turtle-clock', 100, 100, clock),
  whole('turtle-hint', 410, 114, hint, 4),
];
