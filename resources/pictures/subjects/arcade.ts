// Posters and emblems of the cash games, for the menu that lists these games and for their common dialogs.
import { CLOTH } from '../../figures/cloth.ts';
import { cloud, lantern } from '../../landscapes/props.ts';
import { pennants, tuft } from '../../landscapes/scenes/playgrounds.ts';
import { slope, spark, specks } from '../../landscapes/wonders.ts';
import { palm } from '../../skeletons/generators/cove.ts';
import { ox } from '../../skeletons/generators/ox.ts';
import { turtle } from '../../skeletons/generators/turtle.ts';
import { svgOfPose } from '../../skeletons/rig/svgOfPose.ts';
import { points, taperedBand } from '../kit/bands.ts';
import { title } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import {
  blur,
  box,
  clipped,
  glow,
  group,
  linearGradient,
  oval,
  path,
  type Stop,
  shadow,
  soft,
  toned,
} from '../kit/soft.ts';
import { type Picture, whole } from '../picture.ts';
import { packet } from '../pieces/things.ts';
import { metal } from '../pieces/treasures.ts';

const at = (x: number, y: number, size: number, art: string) =>
  group(art, `translate(${x} ${y}) scale(${size})`);
const cashOx = (clip: string) => svgOfPose(ox(CLOTH.gold, CLOTH.ruby, true), clip, 0.2);

/** Draws a tower of three turtles that stands on 0 0. */
const tower = () =>
  svgOfPose(turtle(CLOTH.leaf), 'pain') +
  at(0, -104, 0.78, svgOfPose(turtle(PALETTE.blue), 'usual')) +
  at(0, -186, 0.6, svgOfPose(turtle(PALETTE.gold), 'happy', 0.2));

const stud = (x: number, y: number, radius = 15) =>
  shadow(soft(oval(x, y, radius), ['#ffffff', '#e0dcf7', '#a9a0d9'], { depth: radius / 3 }), {
    down: 3,
    spread: 3,
  });
/** Draws a pinball at 0 0 that has just bounced off a pin. */
const bouncingBall = () =>
  blur(
    path(
      taperedBand('-96 -74, -74 10, -52 52', [2, 14, 22]) + taperedBand('-52 52, -30 14, 0 0', [22, 36, 56]),
      'fill="#fff3c4" opacity=".75"',
    ),
    3,
  ) +
  glow(0, 0, 76, [
    ['#fff3c4', 0.3, 0.9],
    ['#ffd45c', 1, 0],
  ]) +
  metal(oval(0, 0, 36), 'gold', 10) +
  group(oval(0, -22, 12, 6, 'fill="#fff" opacity=".9"'), 'rotate(35)') +
  stud(-56, 72, 20) +
  spark('#fff3c4')(-52, 52, 3.4);

/** Declares the poster of a game. Text covers its left half, so the scene must stay on the right. */
const poster = (name: string, sky: Stop[], scene: () => string): Picture =>
  whole(`poster-${name}`, 624, 280, (width, height) => {
    const [inner, paint] = [box(7, 7, width - 14, height - 14, 24), linearGradient(sky)];
    const frame = soft(box(0, 0, width, height, 30), ['#ffffff', '#ffe9bd'], { depth: 4, shade: '#d99a4a' });
    const content = paint.def + box(0, 0, width, height, 0, `fill="${paint.fill}"`) + scene();
    return shadow(frame, { down: 4, spread: 4, colour: '#8a4f28' }) + clipped(inner, content);
  });

const pinballScene = () =>
  specks(26, 0, 200, spark('#c6d3fa')) +
  glow(560, 50, 110, [
    ['#f2f5ff', 0.34],
    ['#9fb4f5', 0.36, 0.6],
    ['#7f9be6', 1, 0],
  ]) +
  slope('-40 236, 120 200, 290 244, 480 206, 680 232', ['#4a55b4', '#2f3488'], '#1c1546') +
  points('330 70, 420 60, 590 150, 318 170, 510 186')
    .map(([x, y]) => stud(x, y))
    .join('') +
  [340, 432, 524, 616]
    .map(x => soft(box(x - 6, 214, 12, 80, 6), PALETTE.red.slice(0, 3), { depth: 3 }))
    .join('') +
  [386, 478, 570].map((x, i) => packet(x - 32, 210, 64, (i - 1) * 8)).join('') +
  lantern(280, 34, 0.6) +
  at(480, 96, 0.9, bouncingBall());

const coveScene = () =>
  cloud(330, 60, 0.4) +
  slope('-40 150, 680 150', ['#8fe0f0', '#35b4dc'], '#8fe0f0') +
  slope('-40 208, 200 196, 420 208, 680 190', ['#ffffff', '#ffffff'], '#7fd4e6') +
  slope('-40 218, 220 208, 440 218, 680 202', ['#ffeebf', '#ffd894'], '#d9822b') +
  at(604, 232, 0.42, svgOfPose(palm, 'newAnimation')) +
  blur(oval(432, 262, 140, 12, 'fill="#a8621f" opacity=".4"'), 6) +
  at(440, 264, 0.8, tower());

function fairScene(): string {
  const grass = tuft(['#d9f5ac', '#62c48c', '#1f7f72']);
  return (
    slope('-40 130, 160 104, 380 134, 680 96', ['#c6efb0', '#8fd696'], '#1f7f72') +
    slope('-40 170, 240 156, 680 168', ['#a5e296', '#62c48c'], '#1f7f72') +
    slope('-40 232, 300 214, 680 222', ['#f9e6b8', '#e8bf80'], '#a8621f') +
    pennants([250, 0], [640, 14], 22, 9, 0.8) +
    grass(296, 224, 0.7) +
    grass(604, 226, 0.8) +
    at(470, 254, 0.86, cashOx('struggle1'))
  );
}

const emblem = (name: string, draw: () => string): Picture => whole(`emblem-${name}`, 200, 200, draw);

/** Draws the pinball's cabinet as a small toy. */
function cabinet() {
  const table = (inset: number) =>
    path(
      `M${24 + inset} ${196 - inset} V80 A${76 - inset} ${76 - inset} 0 0 1 ${176 - inset} 80 V${196 - inset}Z`,
    );
  const lamps = points('30 170, 30 130, 30 90, 40 46, 74 15, 126 15, 160 46, 170 90, 170 130, 170 170');
  return (
    shadow(toned(table(0), PALETTE.red), { down: 3, spread: 3 }) +
    metal(table(11), 'gold', 2) +
    soft(table(14), ['#34348f', '#6a6fd6'], { shade: '#1c1546', lightAlpha: 0.2 }) +
    lamps.map(([x, y]) => spark('#ffd45c')(x, y, 0.9)).join('') +
    points('58 78, 140 92, 122 124, 56 122, 88 40')
      .map(([x, y]) => stud(x, y, 7))
      .join('') +
    [38, 79, 120].map((x, i) => packet(x, 138, 42, (i - 1) * 8)).join('') +
    at(112, 76, 0.52, bouncingBall())
  );
}

/** Draws the ticket for one more try, which is the same for all cash games. */
const freeTry = () =>
  group(
    shadow(
      soft(
        path(
          'M-84 -62 H84 Q98 -62 98 -48 V-18 A18 18 0 0 0 98 18 V48 Q98 62 84 62 H-84 Q-98 62 -98 48 V18 A18 18 0 0 0 -98 -18 V-48 Q-98 -62 -84 -62Z',
        ),
        PALETTE.violet.slice(0, 3),
        { depth: 10 },
      ) +
        box(-68, -46, 136, 92, 14, 'fill="none" stroke="#f3ebff" stroke-width="3" stroke-dasharray="9 7"') +
        title('+1', 0, 30, 88, { fill: ['#ffffff', PALETTE.gold[0]], edge: PALETTE.violet[3] }),
    ),
    'translate(100 100) rotate(-10)',
  );

export const arcade: Picture[] = [
  poster('pinball', ['#34348f', '#6a6fd6'], pinballScene),
  poster('turtle', ['#4fb0f0', ['#d6f2fa', 0.55]], coveScene),
  poster('cattle', ['#ffab7f', ['#ffe9bd', 0.5]], fairScene),
  emblem('try', freeTry),
  emblem('pinball', cabinet),
  emblem('turtle', () => at(100, 186, 0.6, tower())),
  emblem('cattle', () => at(108, 180, 0.68, cashOx('move'))),
];
