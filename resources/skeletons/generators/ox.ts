// An ox of the lasso game, about 260 x 210. It walks to the left and stands on 0 0.
import { bothSides, flip, taper } from '../../pictures/kit/bands.ts';
import type { Tones } from '../../pictures/kit/palette.ts';
import { blur, box, clipped, oval, path, soft } from '../../pictures/kit/soft.ts';
import { arc, hidden, span, sway, swell, visible, wave, wobble } from '../rig/motion.ts';
import { around, art, loop, type Motion, once, type Part, type Rig } from '../rig/rig.ts';
import { hiddenIn } from './containers.ts';
import { crowd } from './particles.ts';
import { LIGHT, STAR } from './sprites.ts';

const CLIPS = {
  move: loop(0.6),
  struggle1: once(0.4),
  struggle2: loop(0.4),
  struggle3: once(0.6),
  fall: once(0.4),
  success_idle: loop(1.2),
};
const FREE = ['move', 'struggle1', 'struggle2', 'struggle3'];
const DARK = '#33202a';
const HORN = ['#fffdf2', '#e8cf9a'];

const hide = (shape: string, tones: Tones, depth: number) =>
  soft(shape, tones.slice(0, 3), { depth, shade: tones[3], shadeAlpha: 0.5 });

const trunk = (coat: Tones, cloth: Tones) => {
  const shape = box(-84, -56, 176, 112, 54);
  return (
    hide(shape, coat, 15) +
    clipped(
      shape,
      soft(box(-24, -70, 84, 86, 20), ['#fff0a8', '#f5a52c']) + hide(box(-17, -70, 70, 79, 15), cloth, 7),
    )
  );
};
const head = (coat: Tones) =>
  bothSides(side =>
    soft(path(taper(flip('26 -32, 56 -44, 60 -80', side), [22, 18, 2])), HORN, { depth: 4 }),
  ) +
  bothSides(side => hide(path(taper(flip('38 -16, 60 -14, 80 -4', side), [14, 26, 3])), coat, 4)) +
  hide(oval(0, 0, 51, 49), coat, 11) +
  soft(oval(-5, 27, 41, 26), ['#ffe6dc', '#f7b0a5'], { depth: 7, shade: '#c9605a' }) +
  bothSides(side => oval(side * 15 - 6, 22, 4.5, 6, 'fill="#a8504f"')) +
  path('M-17 38 Q-5 45 7 38', 'fill="none" stroke="#a8504f" stroke-width="3" stroke-linecap="round"');

const EYES = art(
  around(80, 32),
  () =>
    bothSides(
      side =>
        oval(side * 22, 0, 11, 12.5, 'fill="#fff"') +
        oval(side * 22 - 2, 1, 7.5, 9, `fill="${DARK}"`) +
        oval(side * 22 + 1, -3, 3, 3, 'fill="#fff"'),
    ),
  1.3,
);
const SHUT_EYES = art(
  around(80, 32),
  () =>
    path(
      'M-31 -8 L-14 0 L-31 8 M31 -8 L14 0 L31 8',
      `fill="none" stroke="${DARK}" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"`,
    ),
  1.3,
);
const SHADOW = art(around(260, 56), () => blur(oval(0, 0, 104, 12, 'fill="#1d3a2a" opacity=".3"'), 5), 0.3);

export function ox(coat: Tones, cloth: Tones): Rig {
  const leg = art(
    [-20, -12, 40, 78],
    () =>
      hide(box(-16, -8, 32, 66, 14), coat, 7) +
      soft(box(-17, 46, 34, 17, 7), ['#7a5a52', DARK], { depth: 3 }),
  );
  const legAt = (x: number, shift: number, tint?: string): Part => {
    const kick = sway(32, 2, shift);
    const splay = Math.sign(x) * -70;
    const motion: Record<string, Motion> = {
      move: sway(22, 1, shift),
      struggle1: kick,
      struggle2: kick,
      struggle3: kick,
      fall: time => ({ turn: splay * span(time, 0, 0.4) }),
      success_idle: () => ({ turn: splay }),
    };
    return { art: leg, x, y: 40, tint, motion };
  };
  const tail = art(
    [-6, -10, 50, 80],
    () =>
      hide(path(taper('0 0, 22 8, 28 40', [9, 8, 7])), coat, 3) +
      soft(path(taper('28 34, 30 50, 26 68', [8, 20, 1])), [coat[2], coat[3]], { depth: 3 }),
  );
  const stars = crowd(3, share => ({
    art: STAR,
    tint: LIGHT.gold,
    y: -78,
    scale: 0.34,
    motion: time => ({ x: 50 * wave(time + share), y: 12 * wave(time + share + 0.25) }),
  }));
  const face: Part = {
    art: art([-84, -84, 168, 142], () => head(coat), 1.2),
    x: -76,
    y: -26,
    motion: {
      move: sway(3),
      struggle1: sway(12),
      struggle2: sway(12),
      struggle3: sway(16, 2),
      success_idle: sway(5),
    },
    parts: [
      { art: EYES, x: -4, y: -12, motion: { struggle2: hidden, fall: hidden, success_idle: hidden } },
      {
        art: SHUT_EYES,
        x: -4,
        y: -12,
        motion: { move: hidden, struggle1: hidden, struggle2: visible, struggle3: hidden },
      },
      hiddenIn(FREE, stars),
    ],
  };
  const body: Part = {
    x: 14,
    y: -103,
    motion: {
      move: time => ({ y: -5 * swell(time, 2) }),
      struggle1: time => ({ turn: 18 * arc(time), y: -22 * arc(time) }),
      struggle2: sway(6),
      struggle3: time => ({ turn: -20 * wobble(time, 1), y: -60 * arc(time) }),
      fall: time => ({ y: 40 * span(time, 0, 0.4), scaleY: 1 - 0.2 * wobble(time, 1) }),
      success_idle: time => ({ y: 40, scaleY: 1 + 0.03 * swell(time) }),
    },
    parts: [
      legAt(-30, 0.5, '#ccbfcc'),
      legAt(66, 0, '#ccbfcc'),
      { art: tail, x: 86, y: -22, motion: sway(14) },
      legAt(-50, 0),
      legAt(46, 0.5),
      { art: art([-88, -60, 184, 120], () => trunk(coat, cloth), 1.1) },
      face,
    ],
  };
  return { clips: CLIPS, parts: [{ art: SHADOW, x: 10 }, body] };
}
