// The landscapes of the scenes beside the lobby. They are calmer, and seen from higher up, to leave room for play.
import type { Tones } from '../pictures/kit/palette.ts';
import type { Scene } from './paint.ts';
import { tree } from './plants.ts';
import { bird, cloud, hall, pine } from './props.ts';
import { FAR, far, middle, sky } from './scenes/peaks.ts';
import { bambooGrove, moonLake, NIGHT_CLOUD } from './scenes/waters.ts';
import { slope, spark, specks } from './wonders.ts';

const LOW_PEAKS = FAR.map(([x, h, w]) => [x + 20, h * 0.6, w * 0.8]);
const SHORE_PEAKS = '-10 300 80, 110 190 50, 236 80 60, 470 96 70, 610 210 52, 730 320 74';
const HIGH_HORIZON = 0.4;

const lake: Scene = {
  seed: 12,
  mist: '#eaf6f4',
  sky: sky(['#7cc6f0', '#a9dcf2', '#d9eef0', '#ffeeda', '#f2f4ee'], HIGH_HORIZON),
  sun: { x: 548, y: 428, r: 58, colour: '#fffbea', glow: '#ffe6b0' },
  peaks: [
    far(LOW_PEAKS, ['#a5c9e4', '#dbe9f1'], { base: 612, fade: 200 }),
    middle(SHORE_PEAKS, ['#5f9fb8', '#c6e3d6', '#5fb39a'], { base: 636, fade: 220, cap: 60 }),
  ],
  water: { y: 620, far: '#cdeeea', near: '#4fb3bd' },
  extras: () =>
    cloud(170, 560, 0.6, 0.9) + cloud(590, 588, 0.5, 0.85) + bird(330, 420, 0.9) + bird(372, 402, 0.6),
};

const night: Scene = {
  ...moonLake,
  sun: { x: 330, y: 600, r: 64, colour: '#c6d3fa', glow: '#7f9be6' },
  extras: () => cloud(150, 640, 0.5, 0.4, NIGHT_CLOUD) + cloud(540, 580, 0.42, 0.35, NIGHT_CLOUD),
};

const shore: Scene = {
  seed: 18,
  mist: '#e6f8fb',
  sky: sky(['#4fb0f0', '#8fd4f7', '#d6f2fa', '#fff6e0', '#e6f8fb']),
  sun: { x: 580, y: 480, r: 56, colour: '#fffdf0', glow: '#fff3c4' },
  peaks: [
    middle('20 190 110, 160 90 70, 690 150 100', ['#5fa8c0', '#c6ecd6', '#5fc09a'], { base: 1040, blunt: 2 }),
  ],
  water: { y: 1000, far: '#a9ecf2', near: '#1fa8d0' },
  extras: () =>
    cloud(130, 600, 0.8) +
    cloud(600, 760, 0.6, 0.85) +
    bird(250, 470, 1) +
    slope('-80 1270, 220 1240, 520 1265, 800 1235', ['#ffffff', '#d6f7f7'], '#4fc4dc') +
    slope('-80 1295, 240 1268, 540 1290, 800 1262', ['#fff3cf', '#ffd894'], '#d9822b'),
};

/** Three bands of ground below the lake's horizon, from far to near. */
const pasture = ([light, bright, deep, shade]: Tones, trees: string) =>
  slope('-80 570, 200 600, 500 590, 800 560', [light, bright], shade) +
  trees +
  slope('-80 640, 240 680, 560 665, 800 635', [light, deep], shade) +
  slope('-80 1330, 220 1290, 540 1330, 800 1300', [bright, deep], shade);
const { water: _, ...dryLand } = lake;
const BLOSSOM = ['#ffe3ee', '#ff9cc4', '#c2357f'];
const AUTUMN = ['#ffc05a', '#f2603a', '#9c1f3a'];

const spring: Scene = {
  ...dryLand,
  extras: () =>
    cloud(170, 380, 0.6) +
    pasture(
      ['#d9f5ac', '#a5e296', '#62c48c', '#1f7f72'],
      tree(50, 670, 0.8, 1, BLOSSOM) + tree(680, 668, 0.7, -1, BLOSSOM),
    ),
};
const autumn: Scene = {
  ...dryLand,
  mist: '#fff0d9',
  sky: sky(['#8fb8e6', '#f2d4c4', '#ffe0b0', '#ffd9a0', '#fff0d9'], HIGH_HORIZON),
  peaks: [
    far(LOW_PEAKS, ['#d0b4b8', '#f7e0cc'], { base: 612, fade: 200 }),
    middle(SHORE_PEAKS, ['#b87f78', '#ffd9a0', '#f2904a'], { base: 636, fade: 220, cap: 60 }),
  ],
  extras: () =>
    pasture(
      ['#fdeeb0', '#f2d884', '#dcb05a', '#a8621f'],
      hall(520, 640, 0.6) + tree(60, 670, 0.85, 1, AUTUMN) + tree(690, 668, 0.7, -1, AUTUMN),
    ),
};
const dusk: Scene = {
  ...dryLand,
  stars: 0.7,
  mist: '#c4b4ec',
  sky: sky(['#3f3fa0', '#7f6fd0', '#e2a8d8', '#ffd4c4', '#c4b4ec'], HIGH_HORIZON),
  peaks: [
    far(LOW_PEAKS, ['#9a8ad8', '#d4bcec'], { base: 612, fade: 200 }),
    middle(SHORE_PEAKS, ['#5f5fb4', '#b4a8e6', '#5f84b8'], { base: 636, fade: 220, cap: 60 }),
  ],
  extras: () =>
    pasture(['#a9dcc4', '#7fc4b4', '#4a98a4', '#27508a'], pine(40, 670, 0.8) + pine(690, 668, 0.7, -1)) +
    specks(24, 500, 1200, spark('#f2ff9a')),
};

/** By the name of their picture in the game's package. */
export const BACKDROPS = {
  'backdrop-lake': lake,
  'backdrop-night': night,
  'backdrop-shore': shore,
  'backdrop-study': bambooGrove,
  TN_cj1: spring,
  TN_cj2: autumn,
  TN_cj3: dusk,
};

export const backgroundFile = (name: string) => `res/bg/${name}.jpg`;
