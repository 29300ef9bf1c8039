// Animations of the sect's hall and work scenes, and of the companions' windows.
import type { Drawing } from '../../pictures/kit/icons.ts';
import { blur, oval, path } from '../../pictures/kit/soft.ts';
import { placed } from '../../pictures/pieces/masonry.ts';
import { wishGourd } from '../../pictures/pieces/palanquin.ts';
import { packet } from '../../pictures/pieces/things.ts';
import { coinPile } from '../../pictures/pieces/treasures.ts';
import { WORKPLACE_SIZE, WORKPLACES, type Workplace } from '../../pictures/pieces/workplaces.ts';
import { animatedIcon, iconPart } from '../generators/animatedIcon.ts';
import { chestOf, rattle } from '../generators/containers.ts';
import { blast, glow } from '../generators/lights.ts';
import { circlingStars } from '../generators/ox.ts';
import { burst, confetti, crowd, falling, mist, motes, twinkles } from '../generators/particles.ts';
import { COIN, HEART, LIGHT, PETAL, PUFF, STREAK } from '../generators/sprites.ts';
import { lettering } from '../generators/words.ts';
import type { Catalog } from '../rig/files.ts';
import {
  breathe,
  during,
  ease,
  easeIn,
  easeOut,
  float,
  hop,
  mix,
  popIn,
  progress,
  shake,
  sway,
  swell,
  wave,
} from '../rig/motion.ts';
import {
  type Art,
  art,
  centredBox,
  loop,
  type Motion,
  once,
  type Part,
  type Rig,
  singleClip,
} from '../rig/rig.ts';

/** Moves a rig up by `height`. Use this if the game puts the rig's origin on the lower edge of its container. */
const raised = (height: number, rig: Rig): Rig => ({ ...rig, parts: [{ y: -height, parts: rig.parts }] });

/** Animates the moving part of a work scene. At rest, the scene looks like its still picture. */
function workplace({ ground, moving, hinge, boxes }: Workplace, gesture: Motion, whole?: Motion): Rig {
  const parts = [
    { art: art(boxes.ground, ground, 2) },
    { art: art(boxes.moving, moving, 2), x: hinge[0], y: hinge[1], motion: gesture },
  ];
  return singleClip(loop(3), { scale: WORKPLACE_SIZE / 100, motion: whole, parts });
}
const flutter: Motion = time => ({ scaleX: 1 - 0.14 * swell(time, 3), turn: 3 * wave(time, 3) });
const chop: Motion = time => ({
  turn: -50 * (ease(progress(time, 0.1, 0.4)) - easeIn(progress(time, 0.44, 0.5))),
});

const haze = (width: number, height: number): Part[] => [
  { ...mist(width * 0.7, '#ffffff', 0.45), x: -width * 0.25, y: -height * 0.2 },
  { ...mist(width * 0.8, '#ffffff', 0.4), x: width * 0.25, y: height * 0.22, scaleX: -1 },
  motes(width, height, 12),
];

const prize = (what: Drawing) =>
  singleClip(
    loop(2),
    glow(220),
    iconPart(what, 120, float(14)),
    twinkles({ count: 4, size: 44, width: 170, height: 170 }),
  );

const DARK = 'stroke="#33202a" fill="none" stroke-linecap="round"';
const DIZZY_EYE = art(
  centredBox(56),
  () =>
    oval(0, 0, 24, 24, 'fill="#fff"') +
    oval(0, 0, 24, 24, `${DARK} stroke-width="2.5"`) +
    path(
      'M-2 0 a3 3 0 0 1 6 0 a7 7 0 0 1 -14 0 a11 11 0 0 1 22 0 a14.5 14.5 0 0 1 -29 0',
      `${DARK} stroke-width="4"`,
    ),
  1.5,
);
const OPEN_MOUTH = art(
  centredBox(40),
  () => oval(0, 0, 14, 12, 'fill="#8f2438"') + oval(0, 6, 8, 5, 'fill="#ff8f9c"'),
  1.5,
);

/** Makes text that pops up, stays for a moment and fades. */
const announcement = (words: Art): Part => ({
  art: words,
  motion: time => ({
    ...popIn(progress(time, 0.05, 0.3)),
    alpha: progress(time, 0.05, 0.12) - progress(time, 0.85, 1),
  }),
});

/**
 * The time in the clip, from 0 to 1, at which the gourd bursts: after 500 ms, together with its sound. The smoke still hides
 * the scene when the palanquin opens after 1000 ms.
 */
const BURST_TIME = 0.36;
const gourdBurst = singleClip(
  once(1.4),
  {
    art: art([-100, -136, 200, 272], () => placed(0, 130, wishGourd()), 1.5),
    motion: time => ({ ...rattle(progress(time, 0, BURST_TIME)), alpha: time < BURST_TIME ? 1 : 0 }),
  },
  blast(620, LIGHT.rose, [BURST_TIME, 0.8]),
  burst({ count: 10, size: 240, arts: [PUFF], reach: 150, when: [BURST_TIME, 1] }),
  burst({ count: 10, size: 44, reach: 280, when: [BURST_TIME, 1] }),
);

/** The trace of a sword stroke from the lower left to the upper right. */
const SLASH = art(
  [-300, -190, 600, 380],
  () =>
    blur(path('M-292 162 Q140 150 294 -182 Q40 20 -292 162Z', 'fill="#ffd45c"'), 9) +
    path('M-276 152 Q124 128 284 -168 Q56 34 -276 152Z', 'fill="#fff"'),
  0.5,
);
const slash = (from: number, side: 1 | -1, tint = '#ffffff'): Part => ({
  art: SLASH,
  tint,
  scaleX: side,
  motion: during(from, from + 0.26, time => ({
    x: side * -70 * easeOut(time),
    scale: mix(0.5, 1.12, easeOut(progress(time, 0, 0.5))),
    scaleY: 1 - 0.8 * easeIn(time),
    alpha: time > 0 ? 1 - progress(time, 0.55, 1) : 0,
  })),
});
/** Coins that fly out of the victim and then follow the thief, who leaves to the left. */
const stolenCoins = crowd(18, (share, chance, i) => {
  const [side, height, lag] = [chance(-150, 150), chance(90, 260), share * 0.16];
  return {
    art: COIN,
    scale: chance(0.5, 0.8),
    turn: chance(-30, 30),
    motion: time => {
      const [out, after] = [
        easeOut(progress(time, lag, lag + 0.28)),
        easeIn(progress(time, lag + 0.2, lag + 0.8)),
      ];
      return {
        x: side * out - 800 * after,
        y: -height * out + (height + (i % 5) * 26 - 20) * after,
        turn: -360 * after,
        alpha: progress(time, lag, lag + 0.03),
      };
    },
  };
});
const plunderBlow = singleClip(
  once(1),
  blast(760, LIGHT.gold, [0, 0.36]),
  burst({ count: 7, size: 96, arts: [PUFF], reach: 250, when: [0, 0.42] }),
  slash(0, 1),
  slash(0.09, -1, LIGHT.cream),
  burst({ count: 10, size: 70, reach: 320, when: [0, 0.5] }),
  stolenCoins,
);

/**
 * Dizzy eyes and an open mouth for an avatar that stands on 0 0. The eyes are large enough to hide the avatar's own eyes, which
 * keep moving.
 */
const dazed: Rig = singleClip(loop(0.9), {
  parts: [
    ...[-1, 1].map(side => ({
      art: DIZZY_EYE,
      x: side * 27,
      y: -321,
      scaleX: side * 0.88,
      scaleY: 0.88,
      motion: (time: number) => ({ turn: -360 * time }),
    })),
    { art: OPEN_MOUTH, y: -280, motion: breathe(0.12, 2) },
    { y: -330, scale: 1.7, parts: [circlingStars] },
  ],
});

export const sect: Catalog = {
  jiemian1: singleClip(loop(14), ...haze(720, 1100)),
  xianqi: singleClip(loop(14), ...haze(720, 800)),
  jiemianhongbao: prize(packet),
  jiemianyuanbao: prize((x, y, size) => coinPile(x, y, size, 2)),
  dongfu: workplace(WORKPLACES.cave, sway(14)),
  feixing: raised(48, workplace(WORKPLACES.patrol, flutter)),
  zz: raised(48, workplace(WORKPLACES.felling, chop)),
  Fishing: raised(26, workplace(WORKPLACES.fishing, sway(6, 2), float(3))),
  jinsheng: {
    clips: { move: once(1.8) },
    parts: [
      blast(700, LIGHT.gold, [0, 0.6]),
      burst({
        count: 9,
        size: 180,
        arts: [STREAK],
        tints: [LIGHT.gold],
        reach: 420,
        fan: 70,
        when: [0, 0.5],
      }),
      confetti(380),
      announcement(lettering('步步高升', 92, 'gold')),
    ],
  },

  lueduo: plunderBlow,
  xuanyun: dazed,

  baoxiang: animatedIcon(chestOf('gold'), 96, shake),
  xiaobaoxiang: animatedIcon(chestOf('gold'), 72, hop(8)),
  hulu: gourdBurst,
  huaban: singleClip(
    loop(4),
    falling({ count: 14, size: 38, arts: [PETAL], width: 320, height: 420, wind: 60, tumble: 360 }),
  ),
  jiban2: singleClip(
    once(1.6),
    blast(620, LIGHT.rose, [0, 0.6]),
    burst({ count: 12, size: 60, arts: [HEART], reach: 300, fall: -60 }),
    announcement(lettering('羁绊达成', 84, 'red')),
  ),
};
