// The loading screen. It is shown before the game's package has loaded, so its own package contains all the pictures that it
// needs.
import { landscape } from '../../landscapes/landscape.ts';
import { SIZE } from '../../landscapes/paint.ts';
import { cloud } from '../../landscapes/props.ts';
import { dawn } from '../../landscapes/scenes/waters.ts';
import { points, taperedBand } from '../kit/bands.ts';
import { icon } from '../kit/icons.ts';
import { title } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import { group, path, shadow } from '../kit/soft.ts';
import { atScale, type Picture, square, whole } from '../picture.ts';
import { bowl, coin, halo, leaf, packet, ripples } from '../pieces/things.ts';
import { button } from './controls.ts';

/** Place of each character in the game's name, as 'middle baseline size turn'. */
const LETTERING = points('84 170 142 -7, 212 158 142 -3, 338 160 126 0, 456 164 126 3, 572 174 126 7');
const NAME = '修仙聚宝盆';
const JADE_LETTER_COUNT = 2;

/** Draws the game's name on clouds, 660 x 250 px. */
export function logo() {
  const layer = (look: (i: number) => Parameters<typeof title>[4]) =>
    LETTERING.map(([x, y, size, turn], i) =>
      group(title(NAME[i], x, y, size, look(i)), `rotate(${turn} ${x} ${y - size / 3})`),
    ).join('');
  const fill = (i: number) => ['#ffffff', ...PALETTE[i < JADE_LETTER_COUNT ? 'jade' : 'gold'].slice(0, 2)];
  const outline = layer(() => ({ edge: '#ffffff', edgeWidth: 21, drop: 8 }));
  return (
    cloud(128, 212, 0.85) +
    cloud(530, 216, 0.85) +
    cloud(330, 222, 1) +
    shadow(outline, { down: 6, spread: 6, alpha: 0.3 }) +
    // Fill the holes that the outlines leave between the characters.
    path(
      taperedBand('50 128, 212 112, 338 118, 456 122, 606 136', [60, 84, 76, 76, 60]),
      `fill="${PALETTE.violet[3]}"`,
    ) +
    layer(() => ({ edge: PALETTE.violet[3], edgeWidth: 14, drop: 8 })) +
    layer(i => ({ edgeWidth: 0, fill: fill(i), bold: 0.5 })) +
    icon('sparkles', 590, 10, 60)
  );
}

/** Draws the full bowl on a leaf, with coins and red packets above it, 520 x 480 px. */
export function emblem() {
  const fall = { down: 4, spread: 4, alpha: 0.25 };
  const coins = points('46 150 56 -20, 420 128 62 16, 228 14 52 8').map(([x, y, size, turn]) =>
    shadow(coin(x, y, size, turn), fall),
  );
  return (
    ripples(260, 416, 164, 36) +
    leaf(260, 408, 206, 46) +
    shadow(packet(100, 76, 130, -22), fall) +
    shadow(packet(290, 66, 130, 18), fall) +
    coins.join('') +
    bowl(50, 126, 420)
  );
}

export const loading: Picture[] = [
  atScale(
    1,
    whole('landscape', SIZE.width, SIZE.height, () => landscape(dawn), 0),
  ),
  whole('logo', 660, 250, logo, 16),
  whole('emblem', 520, 480, emblem),
  whole('halo', 240, 240, () => halo(120, 120, 120)),
  square('coin', 56, coin),
  button('button-gold', 'gold'),
  button('button-gold-pressed', 'gold', true),
  button('button-jade', 'jade'),
  button('button-jade-pressed', 'jade', true),
];
