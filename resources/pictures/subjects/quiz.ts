// The quiz: a courtroom by lantern light, the judge's desk, the squares for characters, and the speech bubbles.
import { laughingHead, monkeyKing } from '../../skeletons/generators/monkeyKing.ts';
import { svgOfPose } from '../../skeletons/rig/svgOfPose.ts';
import { bothSides } from '../kit/bands.ts';
import { title } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import {
  blur,
  box,
  clipped,
  faded,
  glow,
  gradientBetween,
  group,
  linearGradient,
  oval,
  path,
  shadow,
  soft,
  toned,
} from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import {
  filled,
  goldCloud,
  horizontalGradient,
  mirroredOnStage,
  plaque,
  roundStroke,
  times,
} from '../pieces/lacquer.ts';
import { inset } from '../pieces/opening.ts';
import { metal } from '../pieces/treasures.ts';

/**
 * The floor and the carpet reach down to this height, so it sets the size of the backdrop and of
 * its gradients.
 */
const HEIGHT = 1600;
/** The y at which the wall meets the floor. */
const FLOOR_Y = 610;
/** The y of the point at which all lines of the floor would meet. */
const VANISHING_POINT_Y = 60;
const SHADE = '#1d1040';

/**
 * Gives the furniture and the wall's panelling the same tones. `depth` is smaller for thin parts.
 */
const wood = (shape: string, depth = 6) =>
  soft(shape, ['#b8523a', '#8a2f2a'], { depth, shade: '#3f0f1c', shadeAlpha: 0.55, lightAlpha: 0.35 });
/**
 * The colour is set on the group, so `shape` must come without a fill of its own, which would
 * override it.
 */
const castShadow = (shape: string, spread: number, alpha = 0.45) =>
  blur(`<g fill="${SHADE}" opacity="${alpha}">${shape}</g>`, spread);

/**
 * The lines of the floor run apart toward the viewer. Returns the x at the height `y` of the line that starts `x` px beside the
 * middle of the wall.
 */
const onFloor = (x: number, y: number) => 360 + (x * (y - VANISHING_POINT_Y)) / (FLOOR_Y - VANISHING_POINT_Y);
/**
 * Returns the outline of a piece of floor. `from` and `to` are distances from the middle as
 * measured at the wall. For the carpet, -62 and 62 give x 298 to 422 at y 610. At y 1600 the
 * factor is 1540 / 550 = 2.8, so it is about 186 to 534 there.
 */
const strip = (from: number, to: number, top: number, bottom: number) =>
  `M${onFloor(from, top)} ${top} H${onFloor(to, top)} L${onFloor(to, bottom)} ${bottom} H${onFloor(from, bottom)}Z`;

function floor() {
  // The rows get deeper toward the viewer: they start at 610, 655, 710 and 775, and each is 10 px
  // deeper than the one before. Row 10 starts at 1510 and ends at 1655, so 11 rows are enough to
  // pass the lower edge at 1600.
  const rowAt = (row: number) => FLOOR_Y + 40 * row + 5 * row * row;
  // Eight columns of 90 px cover the width of the wall, from -360 to 360. Tiles whose row and
  // column add up to an odd number get a light tint. The others are transparent but keep their
  // joints.
  const tile = (row: number, column: number) =>
    path(
      strip(column * 90 - 360, column * 90 - 270, rowAt(row), rowAt(row + 1)),
      `fill="#fff" fill-opacity="${(row + column) % 2 ? 0.13 : 0}" stroke="#2f2a6e" stroke-opacity=".3" stroke-width="3"`,
    );
  // Has no fill, because the group around it supplies the gradient when the floor is put together.
  const carpet = path(strip(-62, 62, FLOOR_Y, HEIGHT));
  // Uses `strip` like the carpet, so the gold lines run toward the same vanishing point. They lie
  // between 52 and 55, inside the carpet's edge at 62.
  const hem = bothSides(side => path(strip(side * 52, side * 55, FLOOR_Y, HEIGHT), 'fill="#ffc93f"'));
  // `onFloor(1, y) - 360` is the factor by which the floor is enlarged at `y`: about 1.3 at 790
  // and 2.5 at 1450. The medallions grow with it like the tiles. The extra .55 flattens them, so
  // that they seem to lie on the floor.
  const medallion = (y: number) =>
    group(
      oval(0, 0, 34, 34, roundStroke('#ffc93f', 2)) +
        times(4, i => group(oval(0, -15, 9, 13, roundStroke('#ffc93f', 2)), `rotate(${i * 90})`)),
      `translate(360 ${y}) scale(${onFloor(1, y) - 360} ${(onFloor(1, y) - 360) * 0.55})`,
    );
  // The light falls on the tiles before the carpet covers them. The carpet's gradient is tied to
  // the floor's y range, and the hem and medallions come last, since they lie on the carpet.
  return (
    filled(
      fill => box(0, FLOOR_Y, 720, HEIGHT - FLOOR_Y, 0, fill),
      linearGradient(['#5a5aa8', ['#7f86c9', 0.35], '#4a4596']),
    ) +
    times(11, row => times(8, column => tile(row, column))) +
    group(
      glow(0, 0, 460, [
        ['#ffe2a8', 0, 0.6],
        ['#ffd08a', 1, 0],
      ]),
      'translate(360 1030) scale(1 .75)',
    ) +
    filled(
      fill => `<g ${fill}>${carpet}</g>`,
      gradientBetween(['#a8183c', '#e0364a', '#b81c40'], FLOOR_Y, HEIGHT),
    ) +
    hem +
    faded(0.55, [790, 960, 1180, 1450].map(medallion).join(''))
  );
}

/** Draws a latticed window with light behind it. */
function latticeWindow(x: number, y: number, width: number, height: number) {
  // These are pieces of path data and not elements, so one path can draw the whole lattice. The
  // half step keeps the bars off the frame: with a width of 96 they are 12, 36, 60 and 84 px from
  // the left.
  const bars =
    times(4, i => `M${x + (width * (i + 0.5)) / 4} ${y} v${height}`) +
    times(10, i => `M${x} ${y + (height * (i + 0.5)) / 10} h${width}`);
  return (
    wood(box(x - 9, y - 9, width + 18, height + 18, 6)) +
    soft(box(x, y, width, height, 4), ['#ffe9b0', '#f7a85a'], { depth: 12, shade: '#a8430f' }) +
    path(bars, 'stroke="#8a2f2a" stroke-width="4"')
  );
}

function wall() {
  // The parts start at x -20 and are 760 px wide, so their rounded ends and side shading lie
  // outside the 720 px stage. The 15 diamonds have their middles 48 px apart, from 24 to 696.
  const beam =
    castShadow(box(-20, 140, 760, 40), 10) +
    soft(box(-20, -20, 760, 176), ['#1c1546', '#2b2f7a'], { lightAlpha: 0.1 }) +
    soft(box(-20, 140, 760, 26), PALETTE.jade.slice(1), { depth: 4 }) +
    times(15, i => path(`M${i * 48 + 12} 153 l12 -7 l12 7 l-12 7Z`, 'fill="#ffe28a"')) +
    metal(box(-20, 163, 760, 6), 'gold', 2);
  // The beam comes last, because its shadow must fall on the wall.
  return (
    filled(fill => box(0, 0, 720, FLOOR_Y, 0, fill), linearGradient(['#2b2456', '#5a2f62'])) +
    mirroredOnStage(latticeWindow(84, 210, 96, 250)) +
    wood(box(-20, 490, 760, FLOOR_Y - 490)) +
    beam
  );
}

/** Draws the screen behind the judge, with a painting of the sun over the sea. */
function screen() {
  // Serves both as the painted background and as the shape that clips the painting.
  const silk = box(196, 212, 328, 300, 14);
  // Three rings inside a filled disc, with radii of 31, 21 and 11. The fill hides what lies
  // behind, which the overlapping rows need.
  const wave = (x: number, y: number) =>
    oval(x, y, 32, 32, 'fill="#2fa8b8"') +
    times(3, i => oval(x, y, 31 - i * 10, 31 - i * 10, roundStroke('#d6fbf2', 2.5)));
  // The rows are just 19 px apart while the discs have a radius of 32, so each row covers the
  // lower part of the one above and leaves arches like scales. Odd rows shift by half a step, 32
  // px. The waves extend beyond the silk on both sides, so the clip leaves no gaps there.
  const painting =
    soft(silk, ['#bfeaf0', '#fff3d0'], { depth: 10, shade: '#2a63d4', shadeAlpha: 0.25 }) +
    glow(360, 310, 150, [
      ['#fff', 0.4, 0.9],
      ['#fff', 1, 0],
    ]) +
    soft(oval(360, 312, 86), ['#ffb08a', '#f4634a'], { shadeAlpha: 0.1 }) +
    times(5, row => times(7, i => wave(168 + i * 64 + (row % 2) * 32, 432 + row * 19)));
  // The gold frame follows the clipped edge and covers it.
  return (
    shadow(wood(box(182, 198, 356, 330, 24), 8), { colour: SHADE, alpha: 0.6 }) +
    clipped(silk, painting) +
    box(196, 212, 328, 300, 14, roundStroke('#ffc93f', 4)) +
    mirroredOnStage(goldCloud(226, 226, 0.5, -8))
  );
}

/**
 * The shaft ends at y 716 behind the stone base, which starts at 698 and is drawn last.
 */
const pillar = () =>
  castShadow(oval(36, 742, 62, 16), 6) +
  filled(
    fill => box(-2, 166, 68, 550, 0, fill),
    horizontalGradient(['#8f0d32', '#e0364a', '#ff7a6b', '#c9183f']),
  ) +
  metal(box(-6, 166, 76, 22, 6) + box(-6, 676, 76, 14, 6), 'gold') +
  soft(box(-16, 698, 96, 46, 22), ['#f1f0ff', '#a5a6d9'], { depth: 8 });

/**
 * The cord starts at y 168, at the lower edge of the beam, whatever `y` is. It runs on to the
 * tassel, and the body is drawn over it. The second glow lies on top of the body, so the lantern
 * seems lit from inside.
 */
const lantern = (x: number, y: number) =>
  glow(x, y, 130, [
    ['#ffe9a8', 0.2, 0.75],
    ['#ffb04a', 1, 0],
  ]) +
  path(`M${x} 168 V${y + 60}`, roundStroke('#ffc93f', 3)) +
  soft(path(`M${x - 5} ${y + 52} h10 l6 46 h-22Z`), ['#ffe28a', '#f59a1c'], { depth: 3 }) +
  metal(box(x - 19, y - 47, 38, 14, 4) + box(x - 19, y + 33, 38, 14, 4), 'gold', 3) +
  soft(oval(x, y, 48, 39), ['#ff8a6b', '#f0323f', '#d91f3f'], { depth: 9, shade: PALETTE.red[3] }) +
  glow(x, y, 38, [
    ['#fff3b0', 0, 0.95],
    ['#ffb04a', 1, 0],
  ]) +
  faded(0.7, [13, 33].map(rx => oval(x, y, rx, 39, roundStroke('#ffd45c', 2))).join(''));

/** Draws a standing board with two characters, a traditional part of a courtroom. */
const placard = (x: number, words: string) =>
  castShadow(oval(x, 836, 40, 10), 4) +
  wood(box(x - 5, 760, 10, 70, 3) + box(x - 28, 818, 56, 18, 8), 3) +
  shadow(
    metal(box(x - 33, 664, 66, 112, 12), 'gold') + soft(box(x - 28, 669, 56, 102, 8), ['#34365e', '#1c1d3c']),
  ) +
  [...words]
    .map((sign, i) => title(sign, x, 713 + i * 44, 40, { fill: ['#ffe28a'], edgeWidth: 0, bold: 1 }))
    .join('');

/**
 * The order is from back to front. The shadow at `FLOOR_Y` softens the line where wall and floor
 * meet. The pillar and the lantern are drawn for the left and mirrored. The placards are placed
 * one by one, 314 px from the middle, because mirroring would reverse their characters.
 */
const court = () =>
  wall() +
  floor() +
  castShadow(box(-20, FLOOR_Y - 10, 760, 34), 10) +
  screen() +
  mirroredOnStage(pillar() + lantern(112, 290)) +
  group(
    plaque(200, 50) + title('明镜高悬', 100, 37, 32, { fill: ['#ffe28a'], edgeWidth: 0, bold: 0.6, gap: 6 }),
    'translate(260 150)',
  ) +
  group(placard(46, '肃静') + placard(674, '回避'), 'translate(0 40)');

/** Draws the judge's desk, with a wrapped seal and a cup of wooden tallies on it. */
function desk(width: number, height: number) {
  // The tallies stand on 0, 0 and turn around that point, by -16, -5, 6 and 17 degrees, so they
  // spread like a fan from the bottom of the cup.
  const tally = (i: number) =>
    group(
      soft(box(-5, -66, 10, 60, 3), i % 2 ? ['#fffdf6', '#ffdf9e'] : PALETTE.red.slice(0, 3), { depth: 2 }),
      `rotate(${i * 11 - 16})`,
    );
  // The cup follows the tallies and hides their lower halves: it starts at y -34, and they reach
  // up to -66.
  const cup = times(4, tally) + toned(box(-20, -34, 40, 38, 7), PALETTE.jade, { depth: 6 });
  const seal =
    metal(oval(-11, -44, 12, 7) + oval(11, -44, 12, 7), 'gold', 3) +
    metal(box(-26, -40, 52, 44, 10), 'gold', 7) +
    path('M-24 -34 Q-6 -20 0 -41 Q6 -20 24 -34', roundStroke('#d9760f', 2));
  // Here y 0 is about the top of the desk, and the cup and the seal stand above it at negative y.
  // The board of the desktop is drawn after them and covers their lowest pixels, so they seem to
  // stand behind its front edge.
  const body =
    castShadow(oval(width / 2, height - 4, width / 2 + 6, 20), 9, 0.6) +
    group(cup, 'translate(92 0)') +
    group(seal, `translate(${width - 92} 0)`) +
    wood(box(18, 150, 44, 30, 8) + box(width - 62, 150, 44, 30, 8)) +
    soft(box(10, 10, width - 20, height - 18, 14), ['#e0364a', '#a8183c'], {
      depth: 9,
      shade: PALETTE.red[3],
      lightAlpha: 0.3,
    }) +
    metal(box(10, height - 16, width - 20, 9, 4), 'gold', 2) +
    shadow(wood(box(-6, -2, width + 12, 22, 11), 5), { down: 4, spread: 3, colour: '#3f0f1c', alpha: 0.6 }) +
    mirroredIn(width, metal(box(-8, -4, 34, 26, 11), 'gold'));
  // Moves the drawing down so that nothing has a negative y. The tallies reach up to about -66,
  // which fits into the 70 px.
  return group(body, `translate(0 ${DESK_ROOM})`);
}
/** Space above the desk's top for the things on it, in px. */
export const DESK_ROOM = 70;
/**
 * Draws `art` a second time with each x turned into `width - x`. With a width of 624, the corner
 * piece from -8 to 26 gets a partner from 598 to 632. Characters in `art` would come out reversed.
 */
const mirroredIn = (width: number, art: string) => art + group(art, `translate(${width} 0) scale(-1 1)`);

/** Returns a function that draws the square for one character, with dotted guide lines. */
const writingSquare = (paper: string[], shade: string, frame: string, guide: string) => (size: number) =>
  shadow(soft(box(0, 0, size, size, 20), paper, { depth: 5, shade }), { down: 3, spread: 3, alpha: 0.25 }) +
  box(8, 8, size - 16, size - 16, 13, roundStroke(frame, 2.5)) +
  path(
    `M${size / 2} 8 V${size - 8} M8 ${size / 2} H${size - 8}`,
    `stroke="${guide}" stroke-width="2" stroke-dasharray="6 6"`,
  );

/** Outline of a speech bubble. Its tail points down to the left. The game mirrors it for the second king. */
const BUBBLE =
  'M54 0 C90 0 107 16 107 43 C107 70 90 86 62 86 C56 94 48 99 38 100 C42 95 43 90 42 85 C14 82 0 68 0 43 C0 16 18 0 54 0Z';
/**
 * The gold stroke lies under the filled shape, so just its outer half of 2.5 px is visible.
 */
const bubble = () =>
  shadow(
    path(BUBBLE, roundStroke('#ffc93f', 5)) +
      soft(path(BUBBLE), ['#ffffff', '#fff3da'], { depth: 5, shade: '#d99a4a' }),
    {
      down: 4,
      spread: 3,
    },
  );

const portrait = () => shadow(group(laughingHead(), 'translate(120 108)'), { alpha: 0.25 });

/** Returns a function that draws the two kings side by side. `left` and `right` name the clips that they show. */
const quarrel = (left: string, right: string) => () => {
  // `clip` must be the name of a clip that the monkey king's skeleton has.
  const king = (clip: string) => svgOfPose(monkeyKing(), clip, 0.34);
  // The kings stand 106 px to the left and right of the middle at 276. The negative scale turns
  // the right one toward the other. The lanterns are those of the court, made smaller: their cords
  // start at -112 + 168 * .62, about -8, so they seem to hang from above the picture.
  return (
    glow(276, 110, 240, [
      ['#fff3c4', 0.1, 1],
      ['#ffb04a', 1, 0],
    ]) +
    filled(fill => box(0, 214, 552, 40, 0, fill), linearGradient(['#5a5aa8', '#7f86c9'])) +
    group(lantern(0, 290), 'translate(42 -112) scale(.62)') +
    group(lantern(0, 290), 'translate(510 -112) scale(.62)') +
    group(king(left), 'translate(170 242) scale(.66)') +
    group(king(right), 'translate(382 242) scale(-.66 .66)')
  );
};
const NIGHT_COURT = ['#8f1a4a', '#e0564a'];

/**
 * The desk's picture is 180 + 70 = 250 px high. The callback takes the 70 off again, because
 * `desk` expects the height without the space for the things on it. `DESK_ROOM` must be declared
 * above this list, which reads it as soon as the module loads.
 */
export const quiz: Picture[] = [
  atScale(1.25, whole('backdrop-court', 720, HEIGHT, court, 0)),
  whole('court-desk', 624, 180 + DESK_ROOM, (width, height) => desk(width, height - DESK_ROOM), 40),
  whole('writing-square', 128, 128, writingSquare(['#ffffff', '#fff3da'], '#d99a4a', '#e8807a', '#f2b3a8')),
  whole(
    'writing-square-right',
    128,
    128,
    writingSquare(['#e6fff5', '#8ff0cf'], '#109a83', '#109a83', '#5fd6b4'),
  ),
  atScale(2.25, whole('quiz-bubble', 107, 100, bubble, 14)),
  whole('court-plaque', 460, 116, plaque, 20),
  whole('king-laughing', 240, 196, portrait, 20),
  inset('quarrel', NIGHT_COURT, quarrel('idle', 'idle')),
  inset('fooled', NIGHT_COURT, quarrel('laugh', 'cry')),
];
