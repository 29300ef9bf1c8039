// The grounds of the lasso fair and of the turtles' beach. They are drawn over the landscapes of these scenes.
import { type PointList, points, taperedBand } from '../../pictures/kit/bands.ts';
import { PALETTE, type Tones } from '../../pictures/kit/palette.ts';
import {
  blur,
  box,
  clipped,
  clippedToPath,
  faded,
  group,
  oval,
  path,
  soft,
} from '../../pictures/kit/soft.ts';
import { lantern } from '../props.ts';
import { slope, specks } from '../wonders.ts';

type Thing = (x: number, y: number, size: number) => string;
const placed =
  (draw: () => string): Thing =>
  (x, y, size) =>
    group(draw(), `translate(${x} ${y}) scale(${size})`);
/** Draws a thing at each place in `spots`, which lists 'x y size'. */
const strewn = (spots: PointList, thing: Thing) =>
  points(spots)
    .map(([x, y, size]) => thing(x, y, size))
    .join('');
const stroke = (d: string, colour: string, width: number, alpha = 1) =>
  path(d, `fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" opacity="${alpha}"`);
const groundShadow = (rx: number, x = -rx / 6) =>
  blur(oval(x, 0, rx, rx / 5, 'fill="#6b3415" opacity=".3"'), rx / 14);

const WOOD = ['#e8b47a', '#b8763f', '#8a4f28'];
const STRAW = ['#fff3bd', '#f5cf6a', '#d9982f'];
const EARTH = ['#f9e6b8', '#f0cf94', '#e0b070'];
const PENNANTS = [PALETTE.red, PALETTE.gold, PALETTE.jade, PALETTE.blue, PALETTE.violet];

export const tuft = (tones: Tones) =>
  placed(() =>
    soft(
      path(
        ['-8 0, -16 -16, -30 -26', '-3 0, -7 -24, -13 -44', '3 0, 6 -22, 14 -38', '8 0, 18 -12, 31 -18']
          .map(way => taperedBand(way, [11, 9, 1]))
          .join(''),
      ),
      tones,
      { depth: 3, shade: '#1f5f52' },
    ),
  );
const flower = (colour: string): Thing =>
  placed(
    () =>
      [0, 72, 144, 216, 288]
        .map(turn => group(oval(0, -7, 5, 6.5, `fill="${colour}"`), `rotate(${turn})`))
        .join('') + oval(0, 0, 4, 4, 'fill="#ffb52e"'),
  );
const pebble = placed(
  () => groundShadow(13) + soft(oval(0, -5, 12, 8), ['#fff6e8', '#c9ae94'], { depth: 3, shade: '#7a5a52' }),
);
const hoofprint = placed(() =>
  faded(0.2, oval(0, -4, 11, 3.4, 'fill="#8a4f28"') + oval(0, 4, 11, 3.4, 'fill="#8a4f28"')),
);

/** Draws a string of pennants between two points. Its middle hangs `sag` px lower than a straight line. */
export function pennants(
  [x0, y0]: number[],
  [x1, y1]: number[],
  sag: number,
  count: number,
  size = 1,
): string {
  const at = (share: number) => [
    x0 + (x1 - x0) * share,
    y0 + (y1 - y0) * share + sag * 4 * share * (1 - share),
  ];
  const flags = Array.from({ length: count }, (_, i) => {
    const [[ax, ay], [bx, by]] = [at((i + 0.12) / count), at((i + 0.88) / count)];
    const flag = path(`M${ax} ${ay} L${bx} ${by} L${(ax + bx) / 2} ${(ay + by) / 2 + 40 * size}Z`);
    return soft(flag, PENNANTS[i % PENNANTS.length].slice(0, 3), { depth: 3 });
  });
  const string = `M${x0} ${y0} Q${(x0 + x1) / 2} ${(y0 + y1) / 2 + sag * 2} ${x1} ${y1}`;
  return flags.join('') + stroke(string, '#fff6e0', 3);
}

const pole = (x: number) =>
  soft(box(x - 7, 470, 14, 330, 6), PALETTE.red.slice(0, 3), { depth: 4 }) +
  soft(oval(x, 466, 13), PALETTE.gold.slice(0, 3), { depth: 4 });

const bale = placed(() => {
  const body = box(-90, -104, 180, 104, 22);
  const stalks = points('-78 -84 40, -20 -70 50, 30 -88 46, -70 -48 60, 14 -40 60, -40 -22 70')
    .map(([x, y, length]) => `M${x} ${y} q${length / 2} -5 ${length} 1`)
    .join('');
  return (
    groundShadow(112) +
    soft(body, STRAW, { depth: 14, shade: '#a8621f' }) +
    clipped(
      body,
      stroke(stalks, '#c9852a', 3, 0.55) +
        stroke('M-44 -110 q-8 55 0 116 M44 -110 q8 55 0 116', '#d9343f', 9),
    )
  );
});
const drum = placed(
  () =>
    groundShadow(96) +
    soft(
      path('M-72 -128 C-96 -90 -94 -44 -70 -12 Q0 18 70 -12 C94 -44 96 -90 72 -128Z'),
      PALETTE.red.slice(0, 3),
      { depth: 14, shade: PALETTE.red[3] },
    ) +
    [-66, -42, -14, 14, 42, 66]
      .map(x => soft(oval(x, -88 - x ** 2 / 280, 5.5), PALETTE.gold.slice(0, 3), { depth: 2 }))
      .join('') +
    soft(oval(0, -128, 74, 27), ['#fffdf2', '#f5dca8'], { depth: 6, shade: '#b07a2c' }) +
    soft(path(taperedBand('-26 -134, 30 -160, 84 -186', [12, 9, 8])), WOOD, { depth: 3 }) +
    soft(oval(-28, -136, 13), PALETTE.red.slice(0, 3), { depth: 4 }),
);

/**
 * Outline of the bare earth: the path on which the oxen cross the stage, and the ground over which caught oxen are pulled to
 * the player.
 */
const TRACK =
  'M-40 952 C120 930 260 950 400 942 S640 930 760 948 V1128 C660 1130 596 1160 600 1250 C606 1350 650 1420 560 1500 ' +
  'C500 1560 520 1600 520 1660 H200 C200 1590 214 1550 150 1490 C70 1410 124 1340 124 1250 C124 1160 60 1136 -40 1132Z';

/** Draws the ground of the lasso fair. `grass` has a light, a middle and a deep colour. */
export const fairground = (grass: Tones, blossom: string) =>
  pennants([16, 478], [704, 478], 62, 15) +
  pole(16) +
  pole(704) +
  lantern(54, 540, 0.8) +
  lantern(666, 540, 0.8) +
  blur(path(TRACK, `fill="${grass[2]}" opacity=".5" transform="translate(0 -7)"`), 7) +
  soft(path(TRACK), EARTH, { depth: 14, shade: '#a8621f', shadeAlpha: 0.3, from: [0, 1] }) +
  clippedToPath(
    TRACK,
    blur(
      stroke('M-20 1000 C200 984 480 1004 740 990 M-20 1078 C220 1066 500 1086 740 1072', '#c9904a', 20, 0.3),
      7,
    ) +
      blur(oval(360, 1340, 190, 70, 'fill="#fff6dc" opacity=".55"'), 26) +
      specks(30, 960, 1110, (x, y, size) => hoofprint(x, y, 0.6 + size * 0.4)) +
      specks(22, 1130, 1560, hoofprint) +
      specks(70, 950, 1600, (x, y, size) => oval(x, y, 3 * size, 2 * size, 'fill="#b8763f" opacity=".3"')),
  ) +
  strewn(
    '96 975 0.6, 520 968 0.7, 648 1104 0.9, 178 1222 1, 198 1232 0.6, 548 1392 1.2, 214 1450 0.9',
    pebble,
  ) +
  strewn(
    '40 900 0.6, 150 872 0.5, 250 944 0.7, 372 880 0.5, 470 938 0.7, 580 884 0.55, 690 942 0.7, 50 1146 0.9, 118 1236 1, ' +
      '36 1290 1.1, 640 1152 0.9, 602 1280 1, 690 1330 1.2, 612 1440 1.2, 110 1400 1.2',
    tuft(grass),
  ) +
  strewn(
    '96 902 0.6, 310 900 0.6, 526 896 0.6, 644 880 0.5, 30 1210 0.9, 70 1338 1, 676 1220 0.9, 656 1368 1.1',
    flower(blossom),
  ) +
  bale(50, 1560, 1.05) +
  bale(22, 1462, 0.8) +
  drum(664, 1570, 0.95) +
  strewn('160 1592 1.7, 14 1606 1.9, 560 1598 1.6, 716 1610 1.8', tuft(grass));

const rock = placed(
  () =>
    groundShadow(84) +
    soft(
      path('M-72 0 C-84 -40 -54 -84 -10 -88 C36 -92 58 -62 66 -40 C84 -30 82 -4 70 2 Q0 14 -72 0Z'),
      ['#e6e2f2', '#a9a6c9', '#7a78a4'],
      { depth: 14 },
    ) +
    stroke('M22 -70 q-14 22 -4 44 M-40 -34 q12 2 20 14', '#6a6896', 3, 0.4),
);
const scallop = (tones: Tones) =>
  placed(
    () =>
      groundShadow(30) +
      soft(path('M-9 2 L-30 -20 C-30 -52 30 -52 30 -20 L9 2Z') + box(-13, -4, 26, 10, 4), tones, {
        depth: 5,
        shade: '#c9605a',
      }) +
      stroke('M-4 -3 L-20 -32 M0 -3 V-41 M4 -3 L20 -32', '#fff', 2.6, 0.75),
  );
const starfish = placed(() => {
  const arms = [10, 82, 154, 226, 298].map(turn =>
    group(path(taperedBand('0 0, 1 -18, -2 -36', [26, 17, 9])) + oval(-2, -36, 4.6), `rotate(${turn})`),
  );
  const spots =
    oval(0, 0, 3.4) +
    oval(3, -18, 2.4) +
    oval(17, -3, 2.4) +
    oval(8, 16, 2.4) +
    oval(-13, 12, 2.4) +
    oval(-16, -9, 2.4);
  return (
    groundShadow(36) +
    group(
      `${soft(arms.join(''), ['#ffc09a', '#ff7f5f'], { depth: 5 })}<g fill="#fff3dc">${spots}</g>`,
      'scale(1 .72)',
    )
  );
});

/** Draws the beach, with the shadows of the turtle tower and of the palm tree. */
export const beach = () =>
  faded(0.5, slope('-80 912, 200 896, 500 916, 800 890', ['#d6fbf4', '#8fe6e0'], '#4fc4dc')) +
  slope('-80 946, 220 926, 520 948, 800 920', ['#ffffff', '#eafcfa'], '#7fd4e6') +
  slope('-80 964, 240 946, 540 964, 800 938', ['#ecc98c', '#f2d49a'], '#b8763f') +
  blur(slope('-120 1000, 240 986, 540 1000, 840 976', ['#fff3cf', '#ffe2a8'], '#e8b060'), 5) +
  blur(slope('-120 1400, 180 1424, 520 1404, 840 1370', ['#ffeabb', '#f7cc88'], '#d9822b'), 2) +
  specks(150, 990, 1600, (x, y, size) => oval(x, y, 2.2 * size, 1.5 * size, 'fill="#c9904a" opacity=".35"')) +
  stroke(
    'M150 1062 q40 -12 80 0 M440 1100 q50 -14 96 0 M600 1180 q40 -10 76 2 M60 1170 q36 -10 70 0 M250 1470 q60 -16 120 0',
    '#e0ac64',
    4,
    0.4,
  ) +
  blur(oval(340, 1352, 258, 38, 'fill="#a8621f" opacity=".42"'), 13) +
  blur(oval(590, 1066, 120, 20, 'fill="#a8621f" opacity=".25"'), 10) +
  strewn('176 990 0.55, 130 1004 0.36, 712 1086 0.7, 694 1450 1.25, 596 1468 0.5', rock) +
  strewn('560 1128 0.6, 196 1416 0.9', scallop(['#fff0f0', '#ffadc0'])) +
  strewn('232 1046 0.5, 470 1424 0.75, 120 1560 1.1', scallop(['#ffffff', '#d9c2ff'])) +
  strewn('70 1404 1.2, 664 1240 0.7, 480 1550 1', starfish);
