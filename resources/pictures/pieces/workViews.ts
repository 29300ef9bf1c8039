// The places where companions work and chat. Companions sit in a row along the lower edge, so the typical things of each place
// are drawn above them.
import { bamboo, lotus, pads, tree } from '../../landscapes/plants.ts';
import { bird, cloud, pine } from '../../landscapes/props.ts';
import { beams, gate, slope, spark, specks } from '../../landscapes/wonders.ts';
import { bothSides } from '../kit/bands.ts';
import { PALETTE } from '../kit/palette.ts';
import { blur, box, faded, oval, path, soft, toned } from '../kit/soft.ts';
import { BAMBOO, BLOSSOM, ROCK } from './halls.ts';
import { times } from './lacquer.ts';
import { block, boulders, LACQUER, placed, redLantern, STONE, stairs, stroke, TIMBER } from './masonry.ts';
import { lake, opening, orb, peaks } from './opening.ts';
import { bannerOnPole, WORKPLACES, woodpile, workplaceAtRest } from './workplaces.ts';

const DEEP_GREEN = '#1f7f72';

export const mountainPass = (width: number, height: number) =>
  opening(
    width,
    height,
    ['#6ab8f2', ['#c9ecf7', 0.4], ['#fff0d0', 0.65]],
    orb(520, 62, 26, '#fff3c4') +
      peaks('150 170 70, 470 150 76', 260, ['#8fc4e2', '#eaf5ee']) +
      peaks('30 250 90, 610 220 84', 290, ['#4fa8a4', '#d6f0dc']) +
      cloud(150, 56, 0.4) +
      bird(430, 40, 0.7) +
      bird(466, 58, 0.5) +
      slope('-40 290, 140 240, 312 196, 490 240, 680 290', ['#c6efa0', '#5fc48c'], DEEP_GREEN) +
      stairs(312, 204, 70, 12) +
      gate(312, 208, 0.39, PALETTE.jade.slice(0, 3), LACQUER) +
      bothSides(side => redLantern(312 + side * 57, 100, 0.9)) +
      placed(164, 200, bannerOnPole(), 1.6) +
      placed(490, 200, bannerOnPole(), 1.6) +
      pine(14, 320, 0.62) +
      slope('-40 330, 312 318, 680 330', ['#f9e9c0', '#e2bc84'], '#a8621f'),
  );

export function grove(width: number, height: number) {
  const pale = ['#e2f7c8', '#a5dfb0', '#84cfa8'];
  return opening(
    width,
    height,
    ['#a5e6c8', ['#f4fcd6', 0.55]],
    faded(
      0.7,
      times(7, i => bamboo(70 + i * 82, 280, 11 + (i % 3) * 2, (i % 3) * 2 - 2, pale)),
    ) +
      beams('#fffbd0', 0.6) +
      slope('-40 250, 90 236, 240 192, 390 192, 540 232, 680 246', ['#c6efa0', '#5fc48c'], DEEP_GREEN) +
      blur(oval(312, 208, 116, 14, 'fill="#0f5a56" opacity=".35"'), 6) +
      placed(312, 132, woodpile(), 2.3) +
      bamboo(22, 340, 24, -2, BAMBOO) +
      bamboo(76, 330, 16, 3, BAMBOO) +
      bamboo(600, 340, 24, 2, BAMBOO) +
      boulders('150 244 20, 480 240 -17', ROCK) +
      slope('-40 326, 312 316, 680 328', ['#a5e296', '#3fae84'], DEEP_GREEN),
  );
}

export const jetty = (width: number, height: number) =>
  opening(
    width,
    height,
    ['#8f9cf0', ['#ffc9c9', 0.24], ['#ffe9bd', 0.4]],
    orb(150, 96, 30, '#ffe9b0') +
      peaks('250 60 50, 450 84 56', 156, ['#c4a8e2', '#ffe2cc']) +
      peaks('30 120 66, 590 130 72', 160, ['#8a8ad6', '#f7d9d0']) +
      bird(470, 36, 0.7) +
      bird(510, 54, 0.5) +
      lake(154, height, ['#ffe6cc', '#7fd0dc', '#2f9cc0']) +
      workplaceAtRest(WORKPLACES.fishing, 214, 30, 204) +
      pads('70 206 46, 130 222 30, 556 212 48') +
      lotus(72, 204, 0.6) +
      lotus(552, 210, 0.66) +
      times(5, i => block(i * 156, 340, 20, 52, TIMBER, 8)) +
      times(3, row =>
        soft(box(-20, 322 + row * 27, width + 40, 26, 4), ['#f0c48c', '#c4834a'], { depth: 4 }),
      ),
  );

/** Draws a stone table with a teapot and two cups. The middle of its foot is at 0 0. */
function teaTable() {
  const china = (shape: string) => toned(shape, PALETTE.jade, { depth: 4 });
  const cup = (x: number) => china(path(`M${x - 10} -68 h20 q0 14 -10 14 q-10 0 -10 -14Z`));
  return (
    blur(oval(0, 0, 56, 9, 'fill="#1d3a66" opacity=".3"'), 4) +
    soft(path('M-30 0 C-16 -14 -16 -34 -24 -48 H24 C16 -34 16 -14 30 0 Q0 8 -30 0Z'), STONE, { depth: 6 }) +
    soft(oval(0, -52, 64, 15), STONE, { depth: 6 }) +
    stroke('M16 -86 C38 -90 36 -64 16 -66', PALETTE.jade[2], 4) +
    china(
      path('M-16 -66 Q-30 -70 -34 -90 L-27 -91 Q-24 -80 -14 -80Z') + oval(0, -74, 22, 19) + oval(0, -95, 5),
    ) +
    bothSides(side => cup(side * 42)) +
    blur(stroke('M-32 -98 C-44 -112 -20 -120 -32 -140', '#ffffff', 6, 0.9), 1.5)
  );
}

export const teaGarden = (width: number, height: number) =>
  opening(
    width,
    height,
    ['#7a6cd8', '#e2a8e2', ['#ffe2d0', 0.75]],
    specks(18, 0, 110, spark('#fff0ff')) +
      orb(312, 84, 38, '#ffe9e0') +
      peaks('200 90 60, 430 104 64', 250, ['#b48fdc', '#ffdcd6']) +
      slope('-40 250, 312 232, 680 250', ['#e6f7c0', '#74c8a0'], DEEP_GREEN) +
      tree(16, 270, 0.86, 1, BLOSSOM) +
      tree(width - 14, 270, 0.8, -1, BLOSSOM) +
      placed(312, 292, teaTable()),
  );
