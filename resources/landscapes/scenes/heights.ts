// The lobby's landscapes on dry land and above the clouds.
import { points } from '../../pictures/kit/bands.ts';
import { palace, pavilion, stupa } from '../buildings.ts';
import { blossom, boulder, drift, fallenLeaf, scattered, steppingStones } from '../groundCover.ts';
import type { Scene } from '../paint.ts';
import { tree } from '../plants.ts';
import { bird, cloud, cloudSea, pine } from '../props.ts';
import {
  beams,
  brazier,
  caveRoof,
  crystals,
  floatingRock,
  gate,
  slope,
  spark,
  specks,
  veil,
} from '../wonders.ts';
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
import { tuft } from './playgrounds.ts';

const GOLDEN = { roof: ['#ffd873', '#f08a2c'] };
const MAPLE = ['#ffc05a', '#f2603a', '#9c1f3a'];
const ICE = ['#f0ffff', '#8fe4ff', '#4a9cf5'];
const AMETHYST = ['#fbe6ff', '#d49cff', '#8a4fe0'];
const MEADOW = ['#c9f29a', '#5fc47f', '#1f8f72'];
const SUNLIT_CLOUD = ['#fff8e0', '#ffcf9e'];

export const cloudPalace: Scene = {
  seed: 9,
  mist: '#fdf3fb',
  sky: skyStops(['#5f8ff0', '#94b4fa', '#e6ccf5', '#ffdcdf', '#fff5ee']),
  sun: { x: 180, y: 590, r: 66, colour: '#fffdf0', glow: '#ffe2c4' },
  peaks: [
    farRidge(mirrored(FAR_PEAKS), ['#b3b5ea', '#ead9f3'], { base: 940 }),
    middleRidge('80 250 70, 360 300 120, 640 260 70', ['#8f8fd6', '#f3cfe6', '#9fb9e0'], {
      base: 1030,
      fade: 260,
    }),
  ],
  extras: () =>
    palace(360, 812, 1.5, GOLDEN) +
    points('250 838, 480 842, 110 860, 620 856')
      .map(([x, y]) => cloud(x, y, 0.9))
      .join('') +
    bird(520, 430, 1) +
    bird(565, 410, 0.7) +
    cloudSea('#fbf7ff', ['#bdb8f5', '#e6c0ee']),
};

export const fireGate: Scene = {
  seed: 15,
  mist: '#ffd2a8',
  sky: skyStops(['#7a3f9c', '#e8607a', '#ffa86a', '#ffdc9a', '#ffd2a8']),
  sun: { x: 362, y: 232, r: 44, colour: '#fff3c4', glow: '#ffb070' },
  peaks: [
    farRidge('40 400 120, 230 280 110, 500 300 110, 690 440 130', ['#c8507a', '#ff9f7f'], { blunt: 1.3 }),
    middleRidge('-20 380 130, 150 190 90, 590 200 90, 740 360 130', ['#8f2f5f', '#f2785a'], { blunt: 1.5 }),
  ],
  extras: () =>
    gate(360, 930, 1.16, ['#ffe07a', '#ee8f22'], ['#ff7a6b', '#c9183f']) +
    brazier(274, 588, 920) +
    brazier(445, 588, 920) +
    cloud(90, 520, 0.7, 0.7, ['#ffd9b8', '#f28f8f']) +
    cloud(640, 400, 0.6, 0.6, ['#ffd9b8', '#f28f8f']) +
    cloudSea('#fff0d6', ['#ffb896', '#f7a0a0']) +
    specks(30, 300, 880, spark('#ffb52e')),
};

export const mapleTemple: Scene = {
  seed: 27,
  mist: '#fff0d9',
  sky: skyStops(['#7fc4e6', '#c9e6e6', '#ffeec4', '#ffe0b0', '#fff0d9']),
  sun: { x: 560, y: 420, r: 54, colour: '#fffbea', glow: '#ffe6b0' },
  peaks: [
    farRidge(FAR_PEAKS, ['#d0b4b8', '#f7e0cc']),
    middleRidge(mirrored(MIDDLE_PEAKS), ['#b87f78', '#ffd9a0', '#f2904a']),
    nearRidge('135 350 62, 555 348 62, 240 262 40', ['#9a5f62', '#ffcf94', '#e8683a'], {
      blunt: 6,
      rough: 14,
      cap: 50,
    }),
  ],
  extras: () =>
    palace(360, 890, 1.55, { roof: ['#6fc4c0', '#1f6f88'] }) +
    cloud(300, 900, 0.9, 0.95, SUNLIT_CLOUD) +
    cloud(470, 906, 0.8, 0.95, SUNLIT_CLOUD) +
    slope('-80 950, 200 975, 520 965, 800 940', ['#ffe2a0', '#f7b868'], '#c4501f') +
    tree(10, 1030, 1.1, 1, MAPLE) +
    tree(712, 1030, 1.15, -1, MAPLE) +
    slope('-80 1010, 260 1070, 560 1040, 800 1005', ['#ffd488', '#f2a05a'], '#c4501f') +
    slope('-80 1300, 220 1240, 560 1290, 800 1250', ['#fcc078', '#e8844f'], '#b03a2a') +
    steppingStones(['#fff6e8', '#dcb8a0']) +
    specks(70, 1060, 1600, fallenLeaf) +
    scattered(
      '40 1160 0.7, 680 1150 0.8, 610 1176 0.4, 690 1560 1.5, 30 1590 1.3',
      boulder(['#ecd9d0', '#a8808a']),
    ) +
    scattered('110 1170 0.9, 560 1130 0.7, 350 1330 1.1, 580 1580 1.7, 140 1596 1.8', tuft(MAPLE)) +
    bird(190, 420, 1) +
    bird(236, 400, 0.7),
};

export const fiveFingers: Scene = {
  seed: 38,
  mist: '#eaf2e6',
  sky: skyStops(['#5a8fe0', '#9fc4f0', '#e2e6f2', '#fdf0d4', '#eaf2e6']),
  sun: { x: 371, y: 250, r: 120, colour: '#fff6d6', glow: '#fff0b8' },
  peaks: [
    farRidge(mirrored(FAR_PEAKS), ['#a5b8dc', '#dfe4f0']),
    middleRidge(
      '130 470 50, 250 750 52, 371 850 56, 490 770 52, 600 610 46, 370 380 260',
      ['#7a6f9c', '#f2d6b4', '#6fb484'],
      {
        blunt: 5,
        cap: 44,
        clear: 330,
        fade: 520,
      },
    ),
  ],
  extras: () =>
    cloud(190, 640, 0.75) +
    cloud(560, 560, 0.7) +
    cloud(420, 420, 0.5, 0.8) +
    slope('-80 930, 180 965, 520 955, 800 920', ['#d4f0b0', '#94d8a0'], '#1f7f72') +
    pine(20, 1030, 0.85) +
    pine(700, 1030, 0.9, -1) +
    slope('-80 1000, 300 1060, 580 1030, 800 1000', ['#bfeca0', '#62c498'], '#1f7f72') +
    slope('-80 1230, 200 1290, 540 1240, 800 1280', ['#9fe09c', '#3fae90'], '#0f6a66') +
    steppingStones(['#f7f7ee', '#b4c0c4']) +
    specks(54, 1060, 1600, blossom) +
    scattered(
      '30 1170 0.8, 690 1160 0.9, 616 1184 0.4, 20 1570 1.5, 700 1596 1.3',
      boulder(['#e6e2f2', '#8f8fb4'], MEADOW),
    ) +
    scattered(
      '110 1176 0.9, 550 1140 0.7, 340 1290 1, 530 1370 1.2, 150 1590 1.8, 590 1600 1.7',
      tuft(MEADOW),
    ),
};

export const auroraPeaks: Scene = {
  seed: 49,
  stars: 0.8,
  mist: '#c4e0fa',
  sky: skyStops(['#1a2a70', '#27569f', '#4f9fd0', '#b4e6f2', '#c4e0fa']),
  sun: { x: 540, y: 170, r: 30, colour: '#f4fbff', glow: '#8fc4f0' },
  peaks: [
    farRidge('130 380 130, 370 470 150, 600 400 130', ['#6f98d8', '#d6ecff', '#eaf6ff'], {
      blunt: 1.15,
      cap: 120,
      clear: 120,
    }),
    middleRidge('-10 330 130, 200 170 110, 540 180 110, 730 350 130', ['#4a70c0', '#eaf6ff', '#cfe4ff'], {
      blunt: 1.3,
      cap: 90,
    }),
  ],
  extras: () =>
    veil('-80 420, 120 280, 340 340, 560 230, 800 300', '#5fffc4', 110, 0.5) +
    veil('-80 220, 160 130, 380 200, 600 380, 800 420', '#c48fff', 80, 0.4) +
    points('86 476, 646 482')
      .map(
        ([x, y]) =>
          floatingRock(x, y, 0.55, ['#a9c8f5', '#5a78c8'], ['#ffffff', '#cfe4ff']) +
          crystals(x, y + 4, 0.7, ICE),
      )
      .join('') +
    slope('-80 935, 220 970, 520 960, 800 925', ['#ffffff', '#cfe2fb'], '#5a78c8') +
    pine(24, 1030, 0.8, 1, ['#ffffff', '#8fb8e6']) +
    pine(700, 1030, 0.85, -1, ['#ffffff', '#8fb8e6']) +
    slope('-80 1000, 260 1070, 580 1035, 800 1000', ['#f7fbff', '#b4ccf5'], '#5a78c8') +
    slope('-80 1290, 240 1230, 560 1290, 800 1240', ['#e2eeff', '#94aeec'], '#4a5fb8') +
    specks(22, 1080, 1600, drift('#ffffff')) +
    steppingStones(ICE) +
    scattered(
      '26 1170 0.8, 694 1160 0.9, 690 1590 1.5',
      boulder(['#a9c0f0', '#5a70c0'], ['#ffffff', '#e2eeff']),
    ) +
    scattered('104 1180 0.55, 610 1176 0.6, 540 1400 0.5, 50 1590 1.5, 580 1600 0.9', (x, y, size) =>
      crystals(x, y, size, ICE),
    ) +
    specks(46, 300, 1300, spark('#ffffff')),
};

export const yellowWind: Scene = {
  seed: 62,
  mist: '#ffe6b4',
  sky: skyStops(['#4fb0c4', '#b4dcc4', '#ffe9a8', '#ffd894', '#ffe6b4']),
  sun: { x: 220, y: 610, r: 104, colour: '#fffbe0', glow: '#ffdc8a' },
  peaks: [
    farRidge('80 180 80, 330 130 90, 560 260 60, 690 190 60', ['#e6ac84', '#fbdcac'], {
      blunt: 8,
      rough: 12,
    }),
    middleRidge('0 400 80, 110 250 36, 600 330 40, 720 470 70', ['#c4683f', '#ffc47f'], {
      blunt: 8,
      rough: 20,
      clear: 140,
    }),
  ],
  extras: () =>
    stupa(548, 900, 0.9, { roof: ['#5fd0c0', '#17808a'], wall: ['#fff0cf', '#e8b880'] }) +
    slope('-80 860, 140 900, 380 930, 560 890, 800 930', ['#ffe0a0', '#f7c070'], '#c4682a') +
    slope('-80 1010, 160 950, 480 1040, 800 960', ['#ffd98a', '#f0a850'], '#b4521f') +
    slope('-80 1100, 260 1190, 600 1110, 800 1150', ['#ffcf78', '#e8984a'], '#b4521f') +
    slope('-80 1370, 180 1300, 560 1390, 800 1340', ['#fcc06a', '#dc8440'], '#a8430f') +
    veil('-80 520, 160 470, 380 510, 600 440, 800 470', '#fff6d6', 36, 0.6) +
    veil('-80 800, 140 770, 380 810, 600 750, 800 780', '#fff6d6', 44, 0.6),
};

export const crystalCave: Scene = {
  seed: 83,
  mist: '#a98ae6',
  sky: skyStops(['#2a1a66', '#4f34a0', '#9a78e0', '#e2c4fa', '#a98ae6']),
  sun: { x: 360, y: 760, r: 130, colour: '#e9d6ff', glow: '#d9b8ff' },
  peaks: [
    farRidge(FAR_PEAKS, ['#7a5ccc', '#b496f0'], { blunt: 1.3 }),
    middleRidge(
      '-20 760 90, 110 360 44, 200 170 36, 530 190 36, 620 400 44, 745 780 90',
      ['#3d2690', '#9070dc'],
      {
        blunt: 1.8,
        clear: 300,
      },
    ),
  ],
  water: { y: 985, far: '#c0a0f2', near: '#45309c' },
  extras: () =>
    caveRoof('70 330 60, 200 250 50, 310 130 46, 430 170 50, 540 270 52, 660 340 60', 330, [
      '#33207a',
      '#6a4cc0',
    ]) +
    caveRoof('0 380 90, 130 200 60, 260 110 56, 370 60 60, 490 130 56, 600 190 60, 725 400 90', 240, [
      '#1f1452',
      '#472e9c',
    ]) +
    crystals(60, 996, 1.6, AMETHYST) +
    crystals(664, 1000, 1.8, AMETHYST) +
    crystals(160, 990, 0.7, ICE) +
    crystals(566, 992, 0.8, ICE) +
    veil('-120 1000, 120 995, 360 985, 600 995, 840 1000', '#c0a0f2', 50, 0.9) +
    specks(30, 480, 1200, spark('#8ff0ff')),
};

export const highestHeaven: Scene = {
  seed: 97,
  stars: 1,
  // The avatars at this stage are gold. The sky has another colour, so that they stand out.
  mist: '#b49cf0',
  sky: skyStops(['#1c1666', '#3d2a9c', '#6b4fd0', '#c49cf0', '#b49cf0']),
  sun: { x: 560, y: 590, r: 46, colour: '#fff8dc', glow: '#d9a8f5' },
  peaks: [farRidge(NEAR_PEAKS, ['#6b55c8', '#b49cf0'])],
  extras: () =>
    veil('-80 380, 140 260, 360 200, 580 130, 800 40', '#e2c4ff', 90, 0.35) +
    beams('#f2e2ff', 0.22) +
    points('172 740 0.6, 556 750 0.6')
      .map(
        ([x, y, size]) =>
          floatingRock(x, y, size, ['#e2b4d8', '#8f62b8'], ['#fffbe6', '#ffd98a']) +
          pavilion(x, y + 4, size, GOLDEN),
      )
      .join('') +
    cloudSea('#f2e6ff', ['#9a86e8', '#c496e8']) +
    specks(36, 200, 900, spark('#ffd45c')),
};
