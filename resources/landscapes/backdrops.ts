// Landscapes of the scenes outside the lobby. They are calmer than the lobby's and seen from higher up, which leaves space for
// the game.
import type { Tones } from '../pictures/kit/palette.ts';
import { pavilion } from './buildings.ts';
import type { Scene } from './paint.ts';
import { tree } from './plants.ts';
import { bird, cloud } from './props.ts';
import { FAR_PEAKS, farRidge, middleRidge, skyStops } from './scenes/peaks.ts';
import { beach, fairground } from './scenes/playgrounds.ts';
import { moonLake, NIGHT_CLOUD } from './scenes/waters.ts';
import { slope } from './wonders.ts';

const LOW_PEAKS = FAR_PEAKS.map(([x, h, w]) => [x + 20, h * 0.6, w * 0.8]);
const SHORE_PEAKS = '-10 300 80, 110 190 50, 236 80 60, 470 96 70, 610 210 52, 730 320 74';
const HIGH_HORIZON = 0.4;

const lake: Scene = {
  seed: 12,
  mist: '#eaf6f4',
  sky: skyStops(['#7cc6f0', '#a9dcf2', '#d9eef0', '#ffeeda', '#f2f4ee'], HIGH_HORIZON),
  sun: { x: 548, y: 428, r: 58, colour: '#fffbea', glow: '#ffe6b0' },
  peaks: [
    farRidge(LOW_PEAKS, ['#a5c9e4', '#dbe9f1'], { base: 612, fade: 200 }),
    middleRidge(SHORE_PEAKS, ['#5f9fb8', '#c6e3d6', '#5fb39a'], { base: 636, fade: 220, cap: 60 }),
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
  sky: skyStops(['#4fb0f0', '#8fd4f7', '#d6f2fa', '#fff6e0', '#e6f8fb'], 0.46),
  sun: { x: 590, y: 470, r: 52, colour: '#fffdf0', glow: '#fff3c4' },
  peaks: [
    middleRidge('10 190 110, 150 90 70, 700 140 100', ['#5fa8c0', '#c6ecd6', '#5fc09a'], {
      base: 760,
      blunt: 2,
    }),
  ],
  water: { y: 720, far: '#8fe0f0', near: '#0a8fc8' },
  extras: () =>
    cloud(110, 400, 0.6) + cloud(620, 620, 0.5, 0.85) + bird(180, 310, 0.9) + bird(224, 290, 0.6) + beach(),
};

/** Draws hills, and the lasso fair on the meadow in front of them. */
const pasture = ([light, bright, deep, shade]: Tones, trees: string, blossom: string) =>
  slope('-80 570, 200 600, 500 590, 800 560', [light, bright], shade) +
  trees +
  slope('-80 640, 240 680, 560 665, 800 635', [light, deep], shade) +
  slope('-80 1330, 220 1290, 540 1330, 800 1300', [bright, deep], shade) +
  fairground([light, deep, shade], blossom);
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
      '#ffffff',
    ),
};
const autumn: Scene = {
  ...dryLand,
  mist: '#fff0d9',
  sky: skyStops(['#8fb8e6', '#f2d4c4', '#ffe0b0', '#ffd9a0', '#fff0d9'], HIGH_HORIZON),
  peaks: [
    farRidge(LOW_PEAKS, ['#d0b4b8', '#f7e0cc'], { base: 612, fade: 200 }),
    middleRidge(SHORE_PEAKS, ['#b87f78', '#ffd9a0', '#f2904a'], { base: 636, fade: 220, cap: 60 }),
  ],
  extras: () =>
    pasture(
      ['#f2eea0', '#d4d46f', '#aab852', '#6f7f2c'],
      pavilion(424, 612, 0.6) + tree(60, 670, 0.85, 1, AUTUMN) + tree(690, 668, 0.7, -1, AUTUMN),
      '#ff7f6b',
    ),
};

/** The keys are the names of the pictures in the game's UI package. */
export const BACKDROPS = {
  'backdrop-lake': lake,
  'backdrop-night': night,
  'backdrop-shore': shore,
  TN_cj1: spring,
  TN_cj2: autumn,
};

export const backgroundFile = (name: string) => `res/bg/${name}.jpg`;
