// The buildings of the six sects, each on an island. 0 0 is the middle of the island's ground.
import { tree } from '../../landscapes/plants.ts';
import { cloud, pine } from '../../landscapes/props.ts';
import { crystals } from '../../landscapes/wonders.ts';
import type { SectName } from '../../tables/names.ts';
import { bothSides, points, taperedBand } from '../kit/bands.ts';
import { PALETTE, type Tones } from '../kit/palette.ts';
import { blur, box, clipped, glow, group, oval, path, soft } from '../kit/soft.ts';
import {
  block,
  boulders,
  curls,
  doorway,
  evenlySpaced,
  LACQUER,
  PLASTER,
  placed,
  redLantern,
  roof,
  roundWindow,
  STONE,
  stairs,
  stroke,
  TIMBER,
} from './masonry.ts';
import { metal } from './treasures.ts';

export const BLOSSOM = ['#ffc0dc', '#f57fb2', '#d9508f', '#8f2458'];
const GRASS = ['#d6f5a8', '#74d3a0', '#3fb08f'];
export const ROCK = ['#d9d2d6', '#8a84a4'];
export const ICE = ['#f4fdff', '#a5e0ff', '#5aa5f0'];
export const BAMBOO = ['#c9f5a0', '#5fc48c', '#1f8f72'];

const GROUND =
  'M-134 2 C-140 -24 -88 -40 -30 -38 C30 -46 132 -34 134 -2 C140 22 84 30 30 34 C-30 40 -128 32 -134 2Z';
const SHORE_BOULDERS =
  '-130 14 17, 130 10 -16, -108 30 22, 106 29 -23, -72 39 -19, 70 39 18, -38 44 17, 36 45 -16, 0 46 15, -141 40 8, 139 38 -9';

export const wake = (y: number, rx: number, ry: number) =>
  blur(oval(0, y + 2, rx * 0.94, ry * 0.9, 'fill="#0c4a5a" opacity=".34"'), ry / 5) +
  oval(0, y, rx, ry, 'fill="none" stroke="#fff" stroke-width="2.5" opacity=".6"');

const isle = (ground: Tones = GRASS, rock: Tones = ROCK) =>
  wake(30, 152, 36) +
  soft(oval(0, 18, 132, 32), rock, { depth: 8 }) +
  soft(path(GROUND), ground, { depth: 9, shade: '#0f5a76', shadeAlpha: 0.4, lightAlpha: 0.9 }) +
  boulders(SHORE_BOULDERS, rock);

const footShadow = (x: number, y: number, rx: number) =>
  blur(oval(x - 6, y, rx, 10, 'fill="#1d3a66" opacity=".3"'), 4);

const peak = (d: string, tones: Tones) =>
  soft(path(d), tones, { depth: 11, shade: '#1d3a7a', shadeAlpha: 0.45 });

const star = (x: number, y: number, size: number) =>
  placed(x, y, path('M0 -10 Q2 -2 10 0 Q2 2 0 10 Q-2 2 -10 0 Q-2 -2 0 -10Z', 'fill="#fffbe0"'), size);

function shard(x: number, w: number, h: number, turn = 0) {
  const shoulder = w * 1.7 - h;
  const body = path(`M${-w} 0 L${-w * 0.62} ${shoulder} L0 ${-h} L${w * 0.62} ${shoulder} L${w} 0Z`);
  const facet = path(
    `M${w * 0.3} 0 L${w * 0.14} ${shoulder + 8} L0 ${-h} L${w * 0.62} ${shoulder} L${w} 0Z`,
    'fill="#fff" opacity=".45"',
  );
  return group(
    soft(body, ICE, { depth: 5, shade: '#2a4fc4', shadeAlpha: 0.5 }) + facet,
    `translate(${x} -4) rotate(${turn})`,
  );
}

function iceSpire() {
  const icicles = (y: number, width: number) =>
    evenlySpaced(Math.round(width / 11), width, x =>
      path(`M${x - 3} ${y} h6 l-3 ${9 + ((Math.abs(x) * 7) % 8)}Z`, 'fill="#fff"'),
    );
  const frosted = ['#ffffff', '#6fb8fa', '#2f6fdc', PALETTE.blue[3]];
  return (
    isle(['#ffffff', '#e6f4ff', '#b9d9f7'], ['#e2f1ff', '#7fa5dc']) +
    footShadow(0, 4, 92) +
    shard(-58, 22, 112, -15) +
    shard(60, 21, 98, 17) +
    shard(-30, 22, 158, -6) +
    shard(32, 22, 140, 7) +
    shard(0, 34, 212) +
    roundWindow(0, -128, 8, frosted.slice(1, 3)) +
    block(0, -64, 54, 30, ['#ffffff', '#cfe4fb']) +
    icicles(-86, 56) +
    roof(0, -88, 92, 20, frosted, 0.42) +
    block(0, 4, 92, 56, ['#ffffff', '#cfe4fb']) +
    doorway(0, 4, 26, 38, frosted.slice(1, 3)) +
    icicles(-48, 96) +
    roof(0, -50, 140, 26, frosted, 0.46) +
    stairs(0, 3, 40, 2, ICE) +
    crystals(-98, 10, 0.36, ICE) +
    crystals(100, 8, 0.3, ICE) +
    star(22, -184, 1.1) +
    star(-76, -104, 0.8)
  );
}

const CRESCENT = 'M8 -34 A35 35 0 1 0 34 8 A27 27 0 1 1 8 -34Z';
function moonTower() {
  const night = ['#8f7fe8', '#5646b8'];
  const wall = ['#fdf8ff', '#cfc2f2'];
  const railing = evenlySpaced(7, 76, x => block(x, -86, 4, 14, night, 2)) + block(0, -97, 84, 5, night);
  return (
    isle(['#d0f0c8', '#7fc8b8', '#5a9cb8'], ['#d6cff0', '#7a72b0']) +
    footShadow(0, 4, 80) +
    pine(-92, -2, 0.34, -1, ['#a9b4f7', '#5656b8']) +
    block(62, 0, 58, 36, wall) +
    roundWindow(68, -16, 7, night) +
    roof(64, -34, 88, 22, PALETTE.violet, 0.4) +
    soft(path('M-40 6 L-29 -84 H29 L40 6 Q0 12 -40 6Z'), wall, { depth: 9 }) +
    stroke('M-32 -54 Q0 -49 32 -54', night[0], 4) +
    roundWindow(0, -66, 6, night) +
    doorway(0, 8, 26, 42, night) +
    block(0, -84, 50, 42, ['#fff6c4', '#ffb84a']) +
    evenlySpaced(4, 48, x => block(x, -84, 5, 42, night, 2)) +
    railing +
    block(0, -79, 90, 9, night, 4) +
    roof(0, -122, 118, 34, PALETTE.violet) +
    glow(0, -186, 56, [
      ['#fff6c4', 0, 0.9],
      ['#fff6c4', 1, 0],
    ]) +
    placed(1, -186, metal(path(CRESCENT), 'gold', 5), 0.82) +
    star(14, -196, 0.9) +
    star(-52, -170, 0.8) +
    star(56, -158, 0.6) +
    stairs(0, 7, 38, 2)
  );
}

const FLAME =
  'M0 0 C-20 0 -22 -18 -12 -30 C-11 -23 -7 -21 -5 -22 C-9 -34 -2 -44 6 -50 C4 -38 20 -32 19 -16 C18 -5 10 0 0 0Z';
function furnacePalace() {
  const handles = bothSides(side =>
    stroke(`M${side * 40} -112 C${side * 66} -112 ${side * 52} -140 ${side * 64} -148`, '#c4683a', 8),
  );
  const furnace =
    glow(0, -168, 56, [
      ['#ffe9a0', 0, 0.9],
      ['#ff9a5c', 1, 0],
    ]) +
    placed(
      0,
      -158,
      soft(path(FLAME), ['#ff5a4a', '#ffb03a'], { depth: 3, shadeAlpha: 0.1 }) +
        placed(0, 0, path(FLAME, 'fill="#fff3b0"'), 0.5),
    ) +
    handles +
    metal(oval(0, -110, 48, 40), 'copper', 8) +
    metal(path('M-34 -140 C-30 -166 30 -166 34 -140Z'), 'gold') +
    metal(box(-40, -144, 80, 9, 4), 'gold', 3) +
    evenlySpaced(3, 48, x =>
      soft(oval(x, -118, 8), ['#a8281a', '#ffb03a'], { depth: 3, shade: '#5a1408', from: [0, 1] }),
    );
  const wing = (side: number) =>
    block(side * 84, 0, 52, 32, LACQUER) +
    roundWindow(side * 90, -14, 6, PALETTE.gold.slice(1, 3)) +
    roof(side * 86, -30, 80, 20, PALETTE.gold, 0.4);
  return (
    isle(['#fdf0b8', '#c8dc8c', '#7fb884'], ['#f2c4a4', '#b0706a']) +
    footShadow(0, 6, 112) +
    cloud(-70, -140, 0.24, 0.95, ['#fff0e6', '#ffb4b4']) +
    cloud(74, -108, 0.18, 0.95, ['#fff0e6', '#ffb4b4']) +
    furnace +
    bothSides(wing) +
    block(0, 8, 132, 10, STONE) +
    block(0, 0, 112, 54, LACQUER) +
    doorway(0, 0, 30, 38, PALETTE.gold.slice(0, 3)) +
    roof(0, -50, 172, 38, PALETTE.gold, 0.5) +
    bothSides(side => redLantern(side * 38, -44, 0.95)) +
    stairs(0, 4, 42, 2)
  );
}

function waterfallCottage() {
  const cliff =
    'M-6 -14 C-8 -80 4 -110 14 -146 C22 -176 62 -184 82 -164 C106 -150 104 -112 114 -80 C124 -50 126 -30 124 -8 Q60 6 -6 -14Z';
  const moss = 'M-10 -128 C14 -138 20 -122 36 -138 C60 -150 80 -120 116 -126 V-200 H-10Z';
  const fall = 'M50 -152 Q62 -158 74 -152 C82 -120 82 -60 86 -4 H42 C46 -60 44 -120 50 -152Z';
  const thatch =
    'M-112 -40 C-100 -62 -88 -84 -80 -94 Q-48 -100 -16 -94 C-8 -84 4 -62 16 -40 Q-48 -28 -112 -40Z';
  const straw = evenlySpaced(12, 2, share =>
    stroke(`M${-48 + share * 30} -94 L${-48 + share * 60} -34`, '#b9782a', 1.5, 0.4),
  );
  const spokes = [0, 45, 90, 135]
    .map(turn => group(stroke('M-25 0 H25', TIMBER[1], 4), `rotate(${turn})`))
    .join('');
  return (
    isle() +
    peak('M-58 -20 C-56 -80 -40 -138 -12 -140 C16 -138 30 -80 34 -20Z', ['#8fdcb8', '#4a9fa8']) +
    peak(cliff, ['#b4d0cc', '#6a94a8']) +
    clipped(path(cliff), peak(moss, GRASS)) +
    pine(26, -150, 0.22, -1) +
    soft(oval(66, 6, 50, 16), ['#8fe4f2', '#3fb4dc'], { depth: 4, from: [0, 1] }) +
    soft(path(fall), ['#a5e6fa', '#ffffff'], { depth: 4, shade: '#2a8fd4' }) +
    stroke('M57 -136 v44 M69 -118 v56 M54 -70 v46 M76 -52 v32', '#6fc8ee', 2.5, 0.7) +
    boulders('46 0 11, 82 0 -12, 64 2 13', ['#ffffff', '#e2f6ff']) +
    footShadow(-48, 8, 56) +
    block(-48, 8, 92, 52, PLASTER) +
    evenlySpaced(2, 88, x => block(x - 48, 8, 7, 50, TIMBER)) +
    doorway(-62, 8, 22, 32, TIMBER) +
    roundWindow(-26, -14, 8, TIMBER) +
    soft(path(thatch), ['#ffeaa0', '#e8ac4a'], { depth: 7, shade: '#8a4a1a' }) +
    clipped(path(thatch), straw) +
    block(-48, -90, 74, 9, TIMBER, 4) +
    placed(
      22,
      -10,
      spokes +
        oval(0, 0, 19, 19, `fill="none" stroke="${TIMBER[0]}" stroke-width="6"`) +
        metal(oval(0, 0, 5), 'copper', 2),
    ) +
    stairs(-62, 7, 30, 1)
  );
}

function mountainGate() {
  const teal = PALETTE.jade;
  const sword =
    glow(0, -160, 50, [
      ['#ffffff', 0, 0.8],
      ['#d6f4ff', 1, 0],
    ]) +
    metal(box(-8, -176, 16, 80), 'silver', 3) +
    stroke('M0 -174 V-100', '#8fa0d4', 1.5) +
    block(0, -180, 8, 26, LACQUER) +
    metal(
      path('M-22 -186 Q0 -176 22 -186 Q22 -172 0 -170 Q-22 -172 -22 -186Z') + oval(0, -208, 6),
      'gold',
      2,
    );
  const wing = (side: number) =>
    block(side * 76, 4, 10, 62, LACQUER) +
    block(side * 56, -42, 50, 8, LACQUER) +
    block(side * 76, 8, 18, 14, STONE) +
    roof(side * 62, -56, 68, 19, teal, 0.45);
  return (
    isle() +
    peak('M-122 -8 C-116 -70 -100 -150 -72 -152 C-44 -150 -30 -80 -20 -16Z', ['#9fe0c8', '#5a94c0']) +
    peak('M20 -16 C34 -70 52 -126 80 -126 C106 -122 118 -60 124 -8Z', ['#9fe0c8', '#5a94c0']) +
    sword +
    peak('M-62 -12 C-50 -80 -28 -134 0 -134 C28 -134 50 -80 62 -12Z', ['#7fd4b4', '#3f84a8']) +
    cloud(-88, -92, 0.26) +
    cloud(96, -70, 0.2) +
    footShadow(0, 8, 88) +
    glow(0, -30, 44, [
      ['#fff6c4', 0, 1],
      ['#fff6c4', 1, 0],
    ]) +
    stairs(0, -34, 16, 6) +
    bothSides(wing) +
    bothSides(side => block(side * 35, 6, 13, 92, LACQUER) + block(side * 35, 10, 22, 16, STONE)) +
    block(0, -56, 84, 8, LACQUER) +
    block(0, -76, 90, 9, LACQUER) +
    metal(box(-19, -78, 38, 20, 4), 'gold', 2) +
    curls(0, -64, 0.3, teal[3], 7) +
    roof(0, -84, 128, 27, teal, 0.5) +
    stairs(0, 4, 58, 2)
  );
}

function blossomPavilion() {
  const bloom = ['#ffeef5', '#ff9cc4', '#c2357f'];
  const petals = points('-104 8, -84 18, 92 14, 110 2, 72 22, -118 -58, 122 -84, -58 -164')
    .map(([x, y]) => group(oval(0, 0, 5, 3, 'fill="#ff9cc4"'), `translate(${x} ${y}) rotate(${x * 5})`))
    .join('');
  const drape = (side: number) =>
    soft(
      path(
        taperedBand(
          [
            [side * 22, -76],
            [side * 34, -48],
            [side * 44, -30],
            [side * 43, -8],
          ],
          [44, 22, 7, 14],
        ),
      ),
      bloom.slice(0, 2),
      { depth: 3, shade: bloom[2] },
    );
  return (
    isle() +
    tree(-68, -6, 0.56, -1, bloom) +
    tree(72, -10, 0.44, 1, bloom) +
    footShadow(0, 10, 70) +
    soft(oval(0, 4, 68, 15), STONE, { depth: 4 }) +
    soft(oval(0, -3, 64, 13), ['#ffffff', '#ece4f2'], { depth: 3 }) +
    glow(0, -40, 50, [
      ['#fff6c4', 0, 1],
      ['#ffe0a0', 1, 0.1],
    ]) +
    evenlySpaced(2, 44, x => block(x, -10, 6, 66, ['#d9506a', '#a82848'])) +
    soft(oval(0, -17, 12, 13), ['#c98a6a', '#8a4a3c'], { depth: 3 }) +
    block(0, -27, 16, 7, LACQUER) +
    bothSides(drape) +
    evenlySpaced(2, 100, x => block(x, 0, 9, 78, LACQUER)) +
    roof(0, -72, 164, 32, BLOSSOM, 0.34) +
    block(0, -104, 46, 16, LACQUER) +
    roof(0, -116, 100, 38, BLOSSOM) +
    bothSides(side => redLantern(side * 72, -72, 0.9)) +
    stairs(0, 8, 36, 2) +
    petals
  );
}

export const HALLS: Record<SectName, { tones: Tones; draw: () => string }> = {
  玄冰阁: { tones: PALETTE.blue, draw: iceSpire },
  星月楼: { tones: PALETTE.violet, draw: moonTower },
  丹霞宫: { tones: PALETTE.gold, draw: furnacePalace },
  灵溪谷: { tones: PALETTE.jade, draw: waterfallCottage },
  青云宗: { tones: PALETTE.red, draw: mountainGate },
  落英门: { tones: BLOSSOM, draw: blossomPavilion },
};
