// The gourd that hides a new companion, and the palanquin in which the companion sits.
import { bothSides, taperedBand } from '../kit/bands.ts';
import { PALETTE } from '../kit/palette.ts';
import { blur, box, clipped, glow, group, oval, path, shadow, soft } from '../kit/soft.ts';
import { block, curls, evenlySpaced, LACQUER, placed, roof, stroke } from './masonry.ts';
import { metal } from './treasures.ts';

const GOLD = PALETTE.gold;
const BODY =
  'M-13 -216 C-14 -204 -52 -200 -52 -166 C-52 -146 -36 -140 -34 -132 C-36 -124 -80 -112 -80 -64 C-80 -18 -42 0 0 0 C42 0 80 -18 80 -64 C80 -112 36 -124 34 -132 C36 -140 52 -146 52 -166 C52 -200 14 -204 13 -216Z';

const tassel = (x: number, y: number, size = 1) =>
  placed(
    x,
    y,
    soft(path('M-4 8 H4 L10 44 Q0 49 -10 44Z'), LACQUER, { depth: 3 }) +
      stroke('M-3 18 L-4 44 M3 18 L4 44', PALETTE.red[3], 1, 0.4) +
      metal(oval(0, 6, 7), 'gold', 2),
    size,
  );

function filigree() {
  const petals = evenlySpaced(5, 128, x =>
    stroke(
      `M${x - 16} 0 C${x - 22} -22 ${x - 6} -26 ${x} -38 C${x + 6} -26 ${x + 22} -22 ${x + 16} 0`,
      GOLD[1],
      3.5,
    ),
  );
  const lines =
    petals +
    curls(0, -58, 1.5, GOLD[1], 2.8) +
    curls(0, -160, 0.85, GOLD[1], 4) +
    stroke('M-70 -104 Q0 -88 70 -104 M-40 -194 Q0 -184 40 -194', GOLD[1], 3.5);
  return shadow(lines + path('M0 -76 l8 12 l-8 12 l-8 -12Z', `fill="${GOLD[0]}"`), {
    down: 1.5,
    spread: 0.8,
    colour: PALETTE.jade[3],
    alpha: 0.6,
  });
}

/** Draws the gourd, 260 px high, standing on 0 0. */
export function wishGourd() {
  const leaks = [-62, -32, 30, 60].map(turn =>
    group(path('M0 0 L-6 -46 H6Z', 'fill="#fffbe0"'), `translate(0 -218) rotate(${turn})`),
  );
  return (
    glow(0, -218, 44, ['#ffffff', ['#fff0a8', 0.4, 0.8], ['#ffd45c', 1, 0]]) +
    blur(leaks.join(''), 1.6) +
    soft(path('M-10 -218 L-14 -240 Q0 -250 14 -240 L10 -218Z'), LACQUER, { depth: 3 }) +
    metal(oval(0, -250, 7), 'gold', 2) +
    soft(path(BODY), ['#e6fff4', '#6fe0bc', '#14a58c'], {
      depth: 16,
      shade: PALETTE.jade[3],
      shadeAlpha: 0.55,
      lightAlpha: 0.9,
    }) +
    clipped(path(BODY), filigree()) +
    blur(
      group(oval(0, 0, 7, 17, 'fill="#fff" opacity=".85"'), 'translate(56 -88) rotate(-32)') +
        group(oval(0, 0, 5, 11, 'fill="#fff" opacity=".85"'), 'translate(35 -178) rotate(-32)'),
      1.5,
    ) +
    metal(box(-19, -220, 38, 10, 5), 'gold', 2) +
    oval(0, -220, 13, 2.5, 'fill="#fff"') +
    soft(box(-38, -139, 76, 13, 6), LACQUER, { depth: 3 }) +
    stroke('M24 -132 C56 -140 76 -126 80 -104', LACQUER[1], 4) +
    tassel(80, -108) +
    metal(oval(24, -132, 8), 'gold', 2)
  );
}

/** Draws the palanquin, 300 x 400 px and open at the front. The middle of its foot is at 0 0. */
export function palanquin() {
  const curtain = (side: number) =>
    soft(
      path(
        taperedBand(
          [
            [side * 78, -320],
            [side * 96, -250],
            [side * 112, -190],
            [side * 108, -60],
          ],
          [76, 46, 14, 30],
        ),
      ),
      ['#ff9d8a', '#e8344c'],
      { depth: 7, shade: PALETTE.red[3] },
    ) + metal(box(side * 111 - 12, -178, 24, 9, 4), 'gold', 2);
  return (
    blur(oval(-6, -2, 140, 14, 'fill="#5a1a4a" opacity=".3"'), 6) +
    soft(box(-118, -322, 236, 280), ['#8f1236', '#c9284a'], {
      depth: 14,
      shade: '#3a0620',
      from: [0, 1],
      lightAlpha: 0,
    }) +
    glow(0, -180, 130, [
      ['#fff0c0', 0, 0.95],
      ['#ffb46a', 0.55, 0.5],
      ['#ff7a5a', 1, 0],
    ]) +
    bothSides(curtain) +
    evenlySpaced(2, 244, x => block(x, -10, 15, 316, LACQUER, 5)) +
    block(0, -34, 300, 12, ['#c9583c', '#8a2c30'], 6) +
    evenlySpaced(2, 288, x => metal(oval(x, -40, 8), 'gold', 2)) +
    block(0, -6, 256, 50, LACQUER, 9) +
    metal(box(-132, -60, 264, 10, 5), 'gold', 3) +
    evenlySpaced(9, 224, x => soft(oval(x, -318, 15, 15), [GOLD[0], GOLD[2]], { depth: 3 })) +
    roof(0, -320, 296, 62, PALETTE.red, 0.16) +
    metal(oval(0, -392, 11), 'gold', 3) +
    bothSides(side => stroke(`M${side * 142} -336 V-316`, GOLD[1], 3) + tassel(side * 142, -322, 0.9))
  );
}
