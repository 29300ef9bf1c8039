// The shore of each sect, with space for a figure and the sect's island. Also the view from the player's cave.
import { bamboo, lotus, pads, tree } from '../../landscapes/plants.ts';
import { bird, cloud, lantern, pine } from '../../landscapes/props.ts';
import { crystals, spark, specks } from '../../landscapes/wonders.ts';
import type { SectName } from '../../tables/names.ts';
import type { Tones } from '../kit/palette.ts';
import { box, glow, oval, path, soft } from '../kit/soft.ts';
import { BAMBOO, BLOSSOM, ICE } from './halls.ts';
import { redLantern } from './masonry.ts';
import { lake, opening, orb, peaks } from './opening.ts';

interface Shore {
  sky: Tones;
  rock: string;
  water: Tones;
  /** `far` is drawn behind the peaks, and `near` is drawn on top of the water. */
  far: () => string;
  near: () => string;
}

export const SHORE_SIZE = { width: 624, height: 330 };
const HORIZON = 226;
const flake = (colour: string) => (x: number, y: number, size: number) =>
  oval(x, y, 3.4 * size, 2.8 * size, `fill="${colour}" opacity=".9"`);

const SHORES: Record<SectName, Shore> = {
  玄冰阁: {
    sky: ['#4f9be8', '#a5d8f7', '#eefaff'],
    rock: '#ffffff',
    water: ['#d6f2ff', '#6ab4ec'],
    far: () => orb(330, 60, 22, '#e2f6ff'),
    near: () =>
      crystals(14, 336, 0.8, ICE) + crystals(612, 340, 0.55, ICE) + specks(40, 0, 320, flake('#fff')),
  },
  星月楼: {
    sky: ['#2b2a7a', '#5a4fc0', '#b49cec'],
    rock: '#4a44a8',
    water: ['#9a8ae2', '#3d3a9a'],
    far: () => specks(40, 0, 170, spark('#d9c2ff')),
    near: () => lantern(586, 60, 0.6) + lantern(378, 132, 0.45) + lantern(26, 150, 0.55),
  },
  丹霞宫: {
    sky: ['#f0705f', '#ffb07a', '#ffe9b8'],
    rock: '#d9605f',
    water: ['#ffdca0', '#f0906f'],
    far: () => orb(322, 130, 40, '#ffe9a8'),
    near: () => cloud(590, 50, 0.45, 0.9, ['#fff0d9', '#ffb89c']) + bird(330, 44, 0.8) + bird(372, 66, 0.55),
  },
  灵溪谷: {
    sky: ['#7fd8d0', '#d0f5dc', '#f7ffe2'],
    rock: '#4fb894',
    water: ['#c9f5e2', '#3fb8ac'],
    far: () => orb(330, 70, 24, '#f7ffd0'),
    near: () =>
      bamboo(8, 340, 18, -2, BAMBOO) +
      bamboo(620, 340, 15, 2, BAMBOO) +
      pads('330 312 36') +
      lotus(330, 310, 0.45),
  },
  青云宗: {
    sky: ['#58b0f0', '#b4e2f7', '#fff6e0'],
    rock: '#5aa8c4',
    water: ['#d9f5f2', '#58b8d8'],
    far: () => cloud(340, 66, 0.5) + cloud(600, 110, 0.4),
    near: () => pine(4, 350, 0.8) + bird(556, 40, 0.7) + bird(590, 60, 0.5),
  },
  落英门: {
    sky: ['#f79cc8', '#ffd6e6', '#fff6e6'],
    rock: '#d690cc',
    water: ['#ffe6ee', '#8fd0d8'],
    far: () => orb(330, 76, 26, '#fff0e0'),
    near: () => tree(-14, 340, 0.8, 1, BLOSSOM) + specks(30, 0, 320, flake('#ff8fbf')),
  },
};

export function shore(sect: SectName) {
  const { sky, rock, water, far, near } = SHORES[sect];
  const mist = sky[2];
  return opening(
    SHORE_SIZE.width,
    SHORE_SIZE.height,
    sky,
    far() +
      peaks('130 110 60, 290 76 56, 380 96 50, 500 120 64', HORIZON, [sky[1], mist]) +
      peaks('30 170 70, 600 150 66', HORIZON + 4, [rock, mist]) +
      lake(HORIZON, SHORE_SIZE.height, water) +
      near(),
  );
}

const ARCH =
  'M-30 -30 H654 V600 H604 C580 500 612 420 596 330 C604 230 570 170 540 110 C490 70 450 30 380 30 C330 14 280 18 230 32 C170 36 120 70 84 116 C50 170 22 240 30 330 C12 420 44 500 20 600 H-30Z';

/** Draws the evening, seen from inside the cave. */
export const caveMouth = (width: number, height: number) =>
  opening(
    width,
    height,
    ['#5a4fc0', '#b49cec', ['#ffd9d0', 0.72]],
    specks(30, 20, 220, spark('#f2e6ff')) +
      glow(width / 2, 290, 250, [
        ['#fffdf0', 0, 0.95],
        ['#fffdf0', 0.6, 0.45],
        ['#fffdf0', 1, 0],
      ]) +
      peaks('100 200 70, 190 120 56, 450 130 60, 540 220 72', 450, ['#8a78d8', '#f7dce6']) +
      cloud(100, 440, 0.9) +
      cloud(530, 446, 0.85) +
      soft(box(-20, 470, width + 40, 130), ['#b4a8e6', '#6a5cb4'], { depth: 8, from: [0, -1] }) +
      soft(oval(width / 2, 490, 210, 36), ['#ffffff', '#cdc2f5'], { depth: 6 }) +
      soft(path(ARCH), ['#6a5cb4', '#463c92'], { depth: 14, light: '#f2d0ff', lightAlpha: 0.5 }) +
      redLantern(140, 66, 1.5) +
      redLantern(484, 66, 1.5) +
      crystals(44, 520, 0.8, ['#f2fffb', '#8fe8d0', '#35b4a6']),
  );
