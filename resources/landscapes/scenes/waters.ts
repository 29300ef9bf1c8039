// The lobby's landscapes beside and under water.
import { points } from '../../pictures/kit/bands.ts';
import { faded } from '../../pictures/kit/soft.ts';
import { pavilion, shellHall, tower } from '../buildings.ts';
import { boulder, drift, scattered, steppingStones } from '../groundCover.ts';
import type { Scene } from '../paint.ts';
import { bamboo, coral, kelp, lotus, pads, tree } from '../plants.ts';
import { bird, cloud, lantern, pine } from '../props.ts';
import { beams, bubble, rainbow, slope, spark, specks, veil, waterfall } from '../wonders.ts';
import {
  FAR_PEAKS,
  farRidge,
  MIDDLE_PEAKS,
  middleRidge,
  mirrored,
  NEAR_PEAKS,
  nearRidge,
  skyStops,
} from './peaks.ts';

export const NIGHT_CLOUD = ['#cfdcff', '#8fa5e6'];
const NIGHT_PINE = ['#5a8fc0', '#1d3f80'];
const PEACH = ['#ffe3ee', '#ff9cc4', '#c2357f'];
const SHELL = ['#fff0f5', '#f5b4d4'];
const BAMBOO = ['#c9f29a', '#5fc47f', '#1f8f72'];

export const dawn: Scene = {
  seed: 4,
  mist: '#e9f3f2',
  sky: skyStops(['#6cc3ee', '#a9def0', '#ffe9cf', '#ffe3d6', '#f2f4ee']),
  sun: { x: 500, y: 690, r: 78, colour: '#fffbea', glow: '#ffe6b0' },
  peaks: [
    farRidge(FAR_PEAKS, ['#9fc3e2', '#d9e6f0']),
    middleRidge(MIDDLE_PEAKS, ['#5f9fb8', '#c6e3d6', '#5fb39a']),
    nearRidge(NEAR_PEAKS, ['#2f7f8c', '#a9dfb4', '#35a083']),
  ],
  water: { y: 985, far: '#cdeeea', near: '#58b9c2' },
  extras: () =>
    pavilion(182, 772, 0.6) +
    cloud(180, 792, 0.52) +
    bird(300, 520, 1) +
    bird(345, 498, 0.7) +
    bird(270, 560, 0.6) +
    cloud(560, 790, 0.6) +
    cloud(330, 860, 0.55, 0.7) +
    pine(730, 1000, 0.8, -1),
};

export const dragonPalace: Scene = {
  seed: 31,
  mist: '#7fd8e6',
  sky: skyStops(['#8fe8f2', '#3fb4e0', '#3a9ad8', '#6fd0e4', '#7fd8e6']),
  sun: { x: 470, y: -60, r: 130, colour: '#eaffff', glow: '#d6ffff' },
  peaks: [
    farRidge(mirrored(FAR_PEAKS), ['#3a8fd0', '#62bde6'], { blunt: 2.4 }),
    middleRidge('-20 520 90, 110 270 70, 610 250 70, 740 560 90', ['#2a6cc0', '#58b0e0', '#7a7fe0'], {
      rough: 56,
    }),
  ],
  extras: () =>
    beams('#ffffff', 0.4) +
    [176, 556].map(x => shellHall(x, 900, 0.85, { roof: ['#b9fff0', '#1fa8b8'], wall: SHELL })).join('') +
    slope('-80 890, 200 880, 480 900, 800 870', ['#a9ece6', '#6fcfdc'], '#2a6cc0') +
    kelp(40, 1010, 1.2) +
    kelp(690, 1020, 1.35) +
    coral(112, 1010, 0.8, ['#ffc2b0', '#ff6f8f']) +
    coral(622, 1020, 0.7, ['#f2c8ff', '#a870e8']) +
    slope('-80 980, 240 1030, 520 1010, 800 985', ['#f7f2d4', '#7fd4d8'], '#2a8fc0') +
    slope('-80 1260, 200 1210, 560 1280, 800 1230', ['#b4e8dc', '#4fb4d4'], '#2a6cc0') +
    specks(26, 1060, 1600, drift('#ffffff')) +
    steppingStones(SHELL) +
    kelp(20, 1620, 1.5) +
    kelp(704, 1630, 1.3) +
    scattered('30 1170 0.7, 694 1170 0.8, 660 1596 1.3', boulder(['#a9d4f5', '#4a78c8'])) +
    scattered('100 1180 0.5, 540 1400 0.55, 110 1610 1.2', (x, y, size) =>
      coral(x, y, size, ['#ffc2b0', '#ff6f8f']),
    ) +
    scattered('620 1184 0.5, 560 1610 0.9', (x, y, size) => coral(x, y, size, ['#f2c8ff', '#a870e8'])) +
    specks(26, 120, 980, bubble),
};

export const moonLake: Scene = {
  seed: 21,
  stars: 0.9,
  mist: '#5a7fc4',
  sky: skyStops(['#1b2260', '#30439a', '#5f7fd0', '#9fb6ea', '#4a66b4']),
  sun: { x: 220, y: 600, r: 92, colour: '#fff8dc', glow: '#a9c4ff' },
  peaks: [
    farRidge(
      FAR_PEAKS.map(([x, h, w]) => [x + 40, h * 0.95, w]),
      ['#4a66b8', '#7f9be0'],
    ),
    middleRidge(MIDDLE_PEAKS, ['#2c4393', '#6f8fdc', '#36589f']),
    nearRidge(NEAR_PEAKS, ['#1b2f75', '#5577c9', '#24478a'], { fade: 420, fog: 0.7 }),
  ],
  water: { y: 985, far: '#7f9fe0', near: '#263c8c' },
  extras: () =>
    tower(548, 776, 0.6, { roof: ['#8f8be8', '#4a3fa8'], wall: ['#ffe9b0', '#f0a95a'] }) +
    cloud(552, 796, 0.6, 0.85, NIGHT_CLOUD) +
    cloud(130, 680, 0.8, 0.6, NIGHT_CLOUD) +
    pine(734, 1000, 0.95, -1, NIGHT_PINE) +
    pine(-14, 1000, 0.8, 1, NIGHT_PINE) +
    points('411 323, 601 266, 470 590, 150 780, 330 440')
      .map(([x, y], i) => lantern(x, y, 0.9 - i * 0.08))
      .join(''),
};

export const lotusPond: Scene = {
  seed: 43,
  mist: '#fff0f2',
  sky: skyStops(['#9fc8fa', '#e2d6fb', '#ffd9e6', '#fff0e0', '#fff0f2']),
  sun: { x: 590, y: 440, r: 50, colour: '#fffdf0', glow: '#ffe9d0' },
  peaks: [
    farRidge('40 250 110, 250 190 120, 470 230 100, 680 290 110', ['#d0b4e6', '#f7dcec'], {
      blunt: 2,
      rough: 14,
    }),
    middleRidge('-10 230 150, 730 210 160', ['#7fbfb0', '#d6f0cf', '#8fd4a8'], { blunt: 2, rough: 20 }),
  ],
  water: { y: 965, far: '#fbe3ec', near: '#7fd0c4' },
  extras: () =>
    rainbow(360, 860, 350) +
    cloud(150, 560, 0.7, 0.85, ['#ffffff', '#fbd4e8']) +
    tree(10, 968, 1.15, 1, PEACH) +
    tree(716, 968, 1.05, -1, PEACH) +
    pads('60 990 60, 650 994 66, 160 1012 40, 40 1110 74, 690 1120 70, 600 1170 46, 400 1330 54') +
    lotus(58, 1106, 0.85) +
    lotus(668, 1116, 0.75) +
    lotus(404, 1326, 0.55) +
    specks(20, 380, 900, spark('#ffb0d4')),
};

export const dragonFalls: Scene = {
  seed: 57,
  mist: '#e2f7f5',
  sky: skyStops(['#4fb0ee', '#9fdcf5', '#dff5f2', '#eefaf2', '#e2f7f5'], 0.4),
  sun: { x: 600, y: 120, r: 44, colour: '#ffffff', glow: '#fff6d0' },
  peaks: [
    middleRidge('360 420 330', ['#4f8fa8', '#a9d4cc', '#4fb08a'], {
      base: 700,
      blunt: 6,
      cap: 46,
      clear: 180,
    }),
    nearRidge('20 560 170, 200 330 70, 530 310 70, 710 590 170', ['#27708a', '#9fd8b4', '#2fa078'], {
      base: 730,
      clear: 300,
    }),
  ],
  water: { y: 640, far: '#b4eeea', near: '#1f9fb0' },
  extras: () =>
    waterfall(360, 282, 640, 130) +
    rainbow(360, 650, 200) +
    cloud(220, 636, 0.6, 0.9, ['#ffffff', '#cdeaf5']) +
    cloud(510, 640, 0.66, 0.9, ['#ffffff', '#cdeaf5']) +
    pine(-10, 900, 1.05) +
    pine(734, 930, 1.1, -1) +
    bird(250, 190, 1) +
    bird(296, 168, 0.7),
};

export const bambooGrove: Scene = {
  seed: 71,
  mist: '#eef9dc',
  sky: skyStops(['#9fdcb4', '#cdf0c0', '#f7fbd4', '#fbfbe0', '#eef9dc']),
  sun: { x: 470, y: 420, r: 60, colour: '#fffff0', glow: '#fffbc4' },
  peaks: [
    farRidge(FAR_PEAKS, ['#a5d4b4', '#dcf2cf'], { blunt: 2.4 }),
    middleRidge(NEAR_PEAKS, ['#6fbf94', '#cdeeb4', '#7fcf8f']),
  ],
  water: { y: 985, far: '#e2f5cf', near: '#4fb48f' },
  extras: () =>
    faded(
      0.3,
      points('150 13 -1, 226 10 2, 300 8 -1, 430 8 1, 508 11 -2, 580 14 1')
        .map(([x, w, lean]) => bamboo(x, 950, w, lean, BAMBOO))
        .join(''),
    ) +
    beams('#fffde0', 0.55) +
    points('18 36 1, 84 24 3, 640 24 -3, 704 38 -1')
      .map(([x, w, lean]) => bamboo(x, 1000, w, lean, BAMBOO))
      .join('') +
    veil('-120 990, 120 975, 360 965, 600 975, 840 990', '#f4fbe4', 90, 1) +
    specks(22, 400, 960, spark('#f2ff9a')),
};
