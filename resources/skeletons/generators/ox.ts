// An ox of the lasso game, about 300 x 240 px. It walks to the left and stands on 0 0.
import { bothSides, pointsOnSide, taperedBand } from '../../pictures/kit/bands.ts';
import type { Tones } from '../../pictures/kit/palette.ts';
import { blur, box, clipped, oval, path, soft } from '../../pictures/kit/soft.ts';
import { metal } from '../../pictures/pieces/treasures.ts';
import { arc, cycle, fadeInOut, hidden, mix, progress, sway, swell, wave, wobble } from '../rig/motion.ts';
import {
  type Art,
  art,
  centredBox,
  loop,
  type Motion,
  once,
  type Part,
  type Pose,
  type Rig,
} from '../rig/rig.ts';
import { hiddenIn } from './containers.ts';
import { burst, crowd, twinkles } from './particles.ts';
import { type Course, cord, knot, rope, type Spot } from './rope.ts';
import { PUFF } from './sprites.ts';

const CLIPS = {
  move: loop(0.6),
  struggle1: once(0.4),
  struggle2: loop(0.4),
  struggle3: once(0.6),
  fly: loop(0.3),
  fall: once(0.6),
  success_idle: loop(1.2),
};
/**
 * Tables typed as Record<Clip, Motion> must name every clip, so a new clip is a type error until
 * they are completed.
 */
type Clip = keyof typeof CLIPS;
const ROPE_CLIPS: Clip[] = ['struggle1', 'struggle2', 'struggle3'];
const GROUND_CLIPS: Clip[] = ['fall', 'success_idle'];
/**
 * Turns a list of clips to show into the list to hide: for 'fall' alone, the other six are hidden.
 */
const onlyIn = (clips: Clip[], part: Part) =>
  hiddenIn(
    (Object.keys(CLIPS) as Clip[]).filter(clip => !clips.includes(clip)),
    part,
  );

/**
 * Applied to the animal by its parent part. The rope lies outside that part, so knotAt has to
 * multiply by it as well.
 */
const SIZE = 1.15;
const TEXTURE_DENSITY = 1.4;
const DARK = '#33202a';
const LIPS = '#a8504f';
const HORN = ['#fffdf2', '#e8cf9a'];
const DUST_COLOUR = '#fff3d6';
const BODY = { x: 14, y: -103 };
/** Place of the rope's knot under the chin, counted from the middle of the body. */
const CHIN: Spot = [-58, 42];
/** The lower end of the rope. It lies behind the hand that pulls, so the rope seems to slide through the hand. */
const IN_THE_HAND: Spot = [8, 340];

/**
 * tautRope reads these poses too, and knotAt takes just x, y and turn from them. A scale in one of
 * the rope clips would pull the noose away from the rope's end.
 */
const BODY_MOTIONS: Record<Clip, Motion> = {
  move: time => ({ y: -5 * swell(time, 2) }),
  struggle1: time => ({ turn: 18 * arc(time), y: -22 * arc(time) }),
  struggle2: time => ({ turn: 6 * wave(time), x: 5 * swell(time) }),
  struggle3: time => ({ turn: -20 * wobble(time, 1), y: -60 * arc(time) }),
  fly: sway(5),
  // The body drops 40 px within the first tenth of the clip. The wobble then widens it while
  // flattening it, and the other way round.
  fall: time => ({
    y: 40 * progress(time, 0, 0.1) + 18 * wobble(time, 1.5),
    scaleX: 1 + 0.2 * wobble(time, 1.5),
    scaleY: 1 - 0.34 * wobble(time, 1.5),
  }),
  // Stays at the 40 px that the fall has dropped, so the ox doesn't jump when this clip follows.
  success_idle: time => ({ y: 40, scaleY: 1 + 0.03 * swell(time) }),
};

/**
 * Repeats by hand what the rig does to the noose: turn the chin's offset around the body's middle,
 * add the body's place and pose, then scale. Standing still, x is (14 - 58) * 1.15 = -50.6 and y
 * is (-103 + 42) * 1.15 = -70.15.
 */
function knotAt({ x = 0, y = 0, turn = 0 }: Pose): Spot {
  const [sin, cos] = [Math.sin((turn * Math.PI) / 180), Math.cos((turn * Math.PI) / 180)];
  const [dx, dy] = CHIN;
  return [(BODY.x + x + dx * cos - dy * sin) * SIZE, (BODY.y + y + dx * sin + dy * cos) * SIZE];
}
/** Place of the rope's knot on an ox that stands still. */
export const KNOT = knotAt({});

const tautRope =
  (clip: Clip) =>
  (time: number): Course => ({
    from: IN_THE_HAND,
    to: knotAt(BODY_MOTIONS[clip](time)),
    // The curve is zero over the first fifth of the rope and again at its end, so the rope stays
    // fixed in the hand and at the knot. Between them it swings by up to 9 px, most at share 0.6.
    slack: share => [9 * wave(time, 3) * arc(progress(share, 0.2, 1)), 0],
  });

const hide = (shape: string, tones: Tones, depth: number) =>
  soft(shape, tones.slice(0, 3), { depth, shade: tones[3], shadeAlpha: 0.5 });
const line = (d: string, colour: string, width: number) =>
  path(
    d,
    `fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`,
  );

/**
 * The blanket is drawn after harness and fringe to cover their upper ends: it reaches down to y
 * 16, while the tassels start at 13. It also begins at -70, above the back at -56, and the clip
 * trims it to the trunk's shape.
 */
function trunk(coat: Tones, cloth: Tones, isPrized: boolean): string {
  const shape = box(-84, -56, 176, 112, 54);
  const harness = metal(box(-4, 0, 13, 60, 4) + box(54, -12, 44, 12, 4), 'gold', 3);
  const blanket =
    soft(box(-24, -70, 84, 86, 20), ['#fff0a8', '#f5a52c']) + hide(box(-17, -70, 70, 79, 15), cloth, 7);
  const fringe = [-14, 2, 18, 34, 50].map(x => soft(oval(x, 21, 4.5, 8), cloth.slice(0, 3), { depth: 2 }));
  // The stroke of length 0.1 shows as a round dot, because the line has round caps.
  const emblem = line('M18 -38 L32 -23 L18 -8 L4 -23Z M18 -23 h0.1', '#fff0a8', 5);
  return (
    hide(shape, coat, 15) + clipped(shape, (isPrized ? harness : '') + fringe.join('') + blanket + emblem)
  );
}

/**
 * Horns and ears come before the skull, which hides their roots. The prized ox wears a gold band
 * with a jewel where the others have a tuft in the two last tones of their coat. Muzzle and
 * nostrils sit a few px left of the middle, the way the ox walks.
 */
const head = (coat: Tones, isPrized: boolean) =>
  bothSides(side =>
    soft(path(taperedBand(pointsOnSide('26 -32, 56 -44, 60 -80', side), [22, 18, 2])), HORN, { depth: 4 }),
  ) +
  bothSides(side =>
    hide(path(taperedBand(pointsOnSide('38 -16, 60 -14, 80 -4', side), [14, 26, 3])), coat, 4),
  ) +
  hide(oval(0, 0, 51, 49), coat, 11) +
  (isPrized
    ? metal(path(taperedBand('-44 -26, 0 -40, 44 -26', [9, 12, 9])), 'gold', 3) +
      soft(oval(0, -42, 12), ['#ff9d8a', '#f4434a', '#c9183f'], { depth: 4 })
    : soft(
        path(
          taperedBand('6 -56, -2 -44, -12 -32', [14, 20, 2]) +
            taperedBand('4 -54, 10 -44, 10 -34', [10, 14, 2]),
        ),
        [coat[2], coat[3]],
        { depth: 3 },
      )) +
  soft(oval(-5, 27, 41, 26), ['#ffe6dc', '#f7b0a5'], { depth: 7, shade: '#c9605a' }) +
  bothSides(side => oval(side * 15 - 6, 18, 4.5, 5.5, `fill="${LIPS}"`));

/**
 * Whites and pupils are shifted left by different amounts, so the gaze goes forwards. The
 * highlight scales with the pupil, which lets one drawing serve both the calm eyes at 7.5 and the
 * startled ones at 4.
 */
const eyes = (pupil: number) =>
  bothSides(
    side =>
      oval(side * 22 - 4, -12, 11, 12.5, 'fill="#fff"') +
      oval(side * 22 - 6, -11, pupil, pupil * 1.2, `fill="${DARK}"`) +
      oval(side * 22 - 3, -15, pupil * 0.4, pupil * 0.4, 'fill="#fff"'),
  );
const expression = (draw: () => string): Art => art([-44, -32, 80, 96], draw, 1.7);
const CONTENT = expression(() => eyes(7.5) + line('M-17 36 Q-5 45 7 36', LIPS, 3));
const STARTLED = expression(
  () => eyes(4) + oval(-5, 39, 10, 11, 'fill="#8f2a3c"') + oval(-5, 45, 6, 4, 'fill="#ff8f9c"'),
);
const STRAINING = expression(
  () =>
    line('M-35 -20 L-18 -12 L-35 -4 M27 -20 L10 -12 L27 -4', DARK, 5) +
    box(-28, 29, 46, 17, 8, `fill="#fff" stroke="${LIPS}" stroke-width="3"`) +
    line('M-16 30 v15 M-5 30 v15 M6 30 v15', LIPS, 1.6),
);
/**
 * Each spiral is made of three half circles with radii 2.5, 6 and 9, each starting where the last
 * one ended.
 */
const DIZZY = expression(
  () =>
    bothSides(side =>
      line(`M${side * 22 - 4} -12 a2.5 2.5 0 0 1 5 0 a6 6 0 0 1 -12 0 a9 9 0 0 1 18 0`, DARK, 3.4),
    ) +
    box(-8, 36, 17, 23, 8, 'fill="#ff6a86"') +
    line('M-22 38 Q-13 31 -5 37 T13 35', LIPS, 3.5),
);

/** The noose is drawn between body and head, so the head hides half of it. */
const NOOSE = art(
  [-128, -76, 124, 136],
  () => cord('M-58 42 C-14 36 -6 -30 -44 -62 M-58 42 C-90 44 -112 24 -116 0') + knot(...CHIN),
  TEXTURE_DENSITY,
);
const BELL = art(
  [-18, -6, 36, 44],
  () => metal(oval(0, 4, 6) + oval(0, 20, 15), 'gold', 4) + line('M-10 22 h20 M0 23 v9', '#8a4312', 3),
  TEXTURE_DENSITY,
);
const SHADOW = art(
  centredBox(260, 56),
  () => blur(oval(0, 0, 104, 12, 'fill="#5c3018" opacity=".34"'), 5),
  0.3,
);

/**
 * Odd puffs start in front and drift left, even ones start behind and drift right.
 */
const ploughedDust = crowd(8, (share, chance, i) => ({
  art: PUFF,
  tint: DUST_COLOUR,
  x: i % 2 ? -44 : 70,
  y: -4,
  scale: chance(0.45, 0.75),
  // With share 0.25 at time 0.5 a puff is 0.75 of the way: 60 px out, 25.5 px up and at 0.825 of
  // its size. The fade hides its return to the start.
  motion: time => {
    const way = cycle(time + share);
    return {
      x: (i % 2 ? -70 : 80) * way,
      y: -34 * way,
      scale: mix(0.3, 1, way),
      alpha: fadeInOut(way, 0.1, 0.4),
    };
  },
}));
/** Dust that a heavy impact raises from the ground at 0 0. */
export const slamDust: Part = {
  scaleY: 0.6,
  parts: [
    burst({ count: 12, size: 120, arts: [PUFF], tints: [DUST_COLOUR, '#fff6e0'], reach: 250, fan: 230 }),
  ],
};
/**
 * Drawn twice: a thick orange line gives the rim, and the yellow fill covers the inner half of it.
 */
const STAR_SHAPE = 'M0 -16 L5 -6 L15 -5 L8 3 L10 13 L0 8 L-10 13 L-8 3 L-15 -5 L-5 -6Z';
const FAT_STAR = art(
  centredBox(44),
  () => line(STAR_SHAPE, '#f58a14', 5) + soft(path(STAR_SHAPE), ['#fffbd6', '#ffd22e'], { depth: 2 }),
  TEXTURE_DENSITY,
);
/** Stars that circle around a dizzy head 120 px wide. */
export const circlingStars = crowd(4, share => ({
  art: FAT_STAR,
  y: -84,
  // The quarter wave between x and y turns two swings into a flat ellipse, 62 px by 15 px from its
  // centre. Four stars with shares 0.25 apart are spread evenly around it.
  motion: time => ({ x: 62 * wave(time + share), y: 15 * wave(time + share + 0.25) }),
}));

/** Makes an ox. `isPrized` is for the ox that carries cash: it wears bells and a gold harness, and it glitters. */
export function ox(coat: Tones, cloth: Tones, isPrized = false): Rig {
  const leg = art(
    [-20, -12, 40, 78],
    () =>
      hide(box(-16, -8, 32, 66, 14), coat, 7) +
      soft(box(-17, 46, 34, 17, 7), ['#7a5a52', DARK], { depth: 3 }),
    TEXTURE_DENSITY,
  );
  const legAt = (x: number, shift: number, tint?: string): Part => {
    const kick = sway(32, 2, shift);
    // Front legs have a negative x and get +70, hind legs get -70, so both pairs slide outwards,
    // away from the belly.
    const splay = Math.sign(x) * -70;
    const motion: Record<Clip, Motion> = {
      move: sway(22, 1, shift),
      struggle1: kick,
      struggle2: kick,
      struggle3: kick,
      fly: sway(40, 1, shift),
      // Uses the same first tenth as the body's drop, so the legs give way exactly as the body
      // comes down. The next clip holds the final angle.
      fall: time => ({ turn: splay * progress(time, 0, 0.1) }),
      success_idle: () => ({ turn: splay }),
    };
    return { art: leg, x, y: 40, tint, motion };
  };
  const tail = art(
    [-6, -10, 50, 80],
    () =>
      hide(path(taperedBand('0 0, 22 8, 28 40', [9, 8, 7])), coat, 3) +
      soft(path(taperedBand('28 34, 30 50, 26 68', [8, 20, 1])), [coat[2], coat[3]], { depth: 3 }),
    TEXTURE_DENSITY,
  );
  // The expressions are children of the head and follow its sway. Their clip lists cover each clip
  // once; a new clip missing from them would show a head without eyes.
  const face: Part = {
    art: art([-84, -84, 168, 142], () => head(coat, isPrized), TEXTURE_DENSITY),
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
      onlyIn(['move'], { art: CONTENT }),
      onlyIn(['struggle1', 'fly'], { art: STARTLED }),
      onlyIn(['struggle2', 'struggle3'], { art: STRAINING }),
      onlyIn(GROUND_CLIPS, { parts: [{ art: DIZZY }, circlingStars] }),
    ],
  };
  // The third bell hangs 10 px lower between the other two, and it is drawn last so that it
  // overlaps them.
  const bells = [-100, -42, -72].map(
    (x, i): Part => ({ art: BELL, x, y: i < 2 ? 14 : 24, motion: sway(22, 1, i / 3) }),
  );
  // Order makes the depth: the tinted far legs and the tail lie behind the near legs, and the
  // trunk covers the tops of all four. A near front leg shares its phase with the far hind leg, so
  // diagonal pairs step together.
  const body: Part = {
    ...BODY,
    motion: BODY_MOTIONS,
    parts: [
      legAt(-30, 0.5, '#ccbfcc'),
      legAt(66, 0, '#ccbfcc'),
      { art: tail, x: 86, y: -22, motion: sway(14) },
      legAt(-50, 0),
      legAt(46, 0.5),
      { art: art([-88, -60, 184, 120], () => trunk(coat, cloth, isPrized), TEXTURE_DENSITY) },
      ...(isPrized ? bells : []),
      hiddenIn(['move'], { art: NOOSE }),
      face,
    ],
  };
  // Shadow and dust are siblings of the body, so they stay on the ground while it leaps or drops.
  const animal = [
    { art: SHADOW, x: 10, motion: { fly: hidden } },
    onlyIn(['fall'], slamDust),
    body,
    onlyIn(ROPE_CLIPS, ploughedDust),
    ...(isPrized
      ? [{ y: -110, parts: [twinkles({ count: 4, size: 54, width: 260, height: 190 }, 0.7)] }]
      : []),
  ];
  // Only the struggle clips get a course, though the rope is told the names of all clips.
  const courses = Object.fromEntries(ROPE_CLIPS.map(clip => [clip, tautRope(clip)]));
  return { clips: CLIPS, parts: [{ scale: SIZE, parts: animal }, rope(Object.keys(CLIPS), courses)] };
}
