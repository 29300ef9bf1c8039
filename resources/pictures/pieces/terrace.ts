// The terrace of another sect's member, and the cloud on which visitors travel there.
import { cloud, pine } from '../../landscapes/props.ts';
import { bothSides, taperedBand } from '../kit/bands.ts';
import { title } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import { blur, box, oval, path, shadow, soft } from '../kit/soft.ts';
import { plaque } from './lacquer.ts';
import { block, curls, evenlySpaced, LACQUER, placed, redLantern, roof, STONE, stroke } from './masonry.ts';
import { metal } from './treasures.ts';

const FLOOR_TOP = 104;
const JOINT_COLOUR = '#8f86bc';
const castShadow = (x: number, y: number, rx: number, ry: number) =>
  blur(oval(x, y, rx, ry, 'fill="#3a2a86" opacity=".26"'), 6);

function balustrade() {
  const post = (x: number) =>
    block(x, FLOOR_TOP + 6, 24, 84, STONE, 5) +
    soft(path(`M${x} 0 C${x + 20} 14 ${x + 14} 28 ${x} 28 C${x - 14} 28 ${x - 20} 14 ${x} 0Z`), STONE, {
      depth: 4,
    });
  const panel = (x: number) =>
    block(x, FLOOR_TOP, 124, 38, STONE) +
    curls(x, FLOOR_TOP - 10, 0.9, JOINT_COLOUR, 3) +
    block(x, 68, 14, 16, STONE);
  return evenlySpaced(5, 560, panel) + block(0, 54, 760, 13, STONE) + evenlySpaced(6, 700, post);
}

function floor(height: number) {
  const rows = [26, 66, 124, 204, 306].map(y => stroke(`M-380 ${FLOOR_TOP + y} H380`, JOINT_COLOUR, 2, 0.35));
  const joints = evenlySpaced(10, 2, share =>
    stroke(`M${share * 420} ${FLOOR_TOP} L${share * 900} ${height}`, JOINT_COLOUR, 2, 0.35),
  );
  return (
    soft(box(-400, FLOOR_TOP, 800, height), ['#d9d3ee', '#f7f2f6', '#cfc6e8'], { depth: 10, from: [0, 1] }) +
    rows.join('') +
    joints +
    soft(oval(0, 178, 240, 44), ['#ffffff', '#e4def5'], { depth: 5 }) +
    oval(0, 176, 220, 36, 'fill="none" stroke="#f2c25a" stroke-width="4"')
  );
}

function incenseBurner() {
  const smoke = path(
    taperedBand('0 -104, -10 -132, 8 -162, -6 -196, 4 -226', [3, 9, 13, 9, 1]),
    'fill="#fff" opacity=".85"',
  );
  return (
    castShadow(-6, 0, 52, 11) +
    blur(smoke, 2) +
    bothSides(side =>
      stroke(`M${side * 38} -56 C${side * 62} -56 ${side * 48} -82 ${side * 58} -90`, '#c4683a', 8),
    ) +
    evenlySpaced(3, 58, x => metal(box(x - 7, -30, 14, x ? 28 : 34, 7), 'copper', 3)) +
    metal(oval(0, -48, 46, 32), 'copper', 7) +
    curls(0, -38, 0.7, '#fff0a8', 4) +
    metal(path('M-34 -72 C-30 -102 30 -102 34 -72Z') + oval(0, -100, 8), 'gold') +
    metal(box(-42, -77, 84, 10, 5), 'gold', 3)
  );
}

const pottedPine = () =>
  castShadow(-6, 0, 52, 11) +
  pine(4, -34, 0.42, -1) +
  soft(path('M-44 -40 H44 L32 0 H-32Z'), ['#7fc0f7', '#3563c8'], { depth: 6 }) +
  block(0, -34, 98, 11, ['#d6ecff', '#6fa5ec'], 5);

/** Draws the terrace over the whole width of the stage. */
export const terrace = (width: number, height: number) =>
  placed(
    width / 2,
    0,
    floor(height) +
      shadow(balustrade(), { down: 5, alpha: 0.25 }) +
      placed(-288, height - 22, incenseBurner()) +
      placed(292, height - 22, pottedPine()),
  );

/** Draws the cloud flying to the left, 440 x 130 px. */
export function travellingCloud() {
  const tones = ['#ffffff', '#ffe2a8'];
  const tail = (way: string, widths: number[]) =>
    soft(path(taperedBand(way, widths)), tones, { depth: 7, shade: '#e08a5a', lightAlpha: 0.9 });
  return (
    tail('230 100, 300 112, 350 104, 396 112', [30, 22, 12, 1]) +
    tail('220 80, 300 82, 360 54, 404 60, 436 40', [62, 46, 28, 14, 1]) +
    cloud(156, 74, 1, 1, tones)
  );
}

/** Draws the gate behind the balustrade, which frames the host. */
export function terraceGate(width: number, height: number) {
  const beam = (x: number, y: number, length: number) =>
    block(x, y, length, 20, PALETTE.blue.slice(1, 3)) +
    placed(
      x,
      0,
      evenlySpaced(Math.round(length / 26), length - 30, at => oval(at, y - 10, 3, 3, 'fill="#ffe28a"')),
    );
  const column = (x: number, tall: number, thick: number) =>
    block(x, 0, thick, tall, LACQUER) + metal(box(x - thick / 2 - 2, 46 - tall, thick + 4, 7, 3), 'gold', 2);
  const wing = (side: number) =>
    column(side * 186, 226, 14) +
    beam(side * 156, -204, 84) +
    redLantern(side * 157, -204, 1.1) +
    roof(side * 156, -226, 124, 32, PALETTE.jade, 0.4);
  const art =
    bothSides(wing) +
    bothSides(side => column(side * 126, 330, 18)) +
    beam(0, -280, 280) +
    block(0, -312, 290, 14, LACQUER) +
    roof(0, -330, 370, 56, PALETTE.jade, 0.56) +
    placed(
      -62,
      -318,
      plaque(200, 60) + title('别有洞天', 100, 43, 36, { fill: ['#ffe28a'], edgeWidth: 0, gap: 4 }),
      0.62,
    );
  return placed(width / 2, height, art, 1.48);
}
