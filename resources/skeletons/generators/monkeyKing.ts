// The monkey king of the quiz. He stands on 0 0, holds his staff on the left, and argues with the king on his right.
import { CLOTH } from '../../figures/cloth.ts';
import {
  bandSections,
  bothSides,
  type PointList,
  pathOnSide,
  points,
  pointsOnSide,
  taperedBand,
} from '../../pictures/kit/bands.ts';
import type { Tones } from '../../pictures/kit/palette.ts';
import { blur, box, clippedToPath, group, oval, path, soft } from '../../pictures/kit/soft.ts';
import { roundStroke } from '../../pictures/pieces/lacquer.ts';
import { metal } from '../../pictures/pieces/treasures.ts';
import { arc, blink, cycle, fadeInOut, hidden, swell, visible, wave } from '../rig/motion.ts';
import { art, type Box, loop, type Motion, once, type Part, type Rig } from '../rig/rig.ts';
import { hiddenIn } from './containers.ts';
import { twinkles } from './particles.ts';
import { TEAR } from './sprites.ts';

const FUR = ['#f7c06a', '#e09a42', '#b8692a', '#7a3a10'];
const SKIN = ['#fff0dc', '#ffdcb8', '#f7bf94', '#c9703f'];
const DARK = '#4a2418';
const TEXTURE_DENSITY = 1.4;

/**
 * The first three tones fill the shape and the fourth becomes its shade, so a list with fewer than
 * four entries leaves the shade undefined.
 */
const body = (shape: string, tones: Tones, depth = 8) =>
  soft(shape, tones.slice(0, 3), { depth, shade: tones[3], shadeAlpha: 0.45 });
const limb = (way: PointList, widths: number[]) => path(taperedBand(way, widths));
/**
 * Bounds are left, top, width and height in the drawing's own coordinates. The point 0 0 of those
 * coordinates is also the pivot when the part turns.
 */
const drawn = (bounds: Box, draw: () => string) => art(bounds, draw, TEXTURE_DENSITY);
/**
 * The path is written for one side, and pathOnSide supplies the other, so a change to one eye or
 * brow changes both.
 */
const lines = (d: string, width: number) =>
  bothSides(side => path(pathOnSide(side, d), roundStroke(DARK, width)));

// All parts of the head are drawn around its middle.
const MASK =
  'M0 -30 C-14 -58 -68 -54 -68 -8 C-68 10 -60 20 -54 26 C-58 58 -30 74 0 74 C30 74 58 58 54 26 C60 20 68 10 68 -8 C68 -54 14 -58 0 -30Z';
const WHISKERS = 'M70 -10 L104 22 L86 26 L98 50 L74 48 L76 68 L40 66Z';
const FORELOCK =
  'M-26 -68 C-26 -86 -18 -94 -10 -98 L-8 -86 C-2 -100 8 -106 20 -106 C14 -98 14 -92 16 -86 L30 -90 C30 -80 28 -74 24 -68Z';
const FILLET = 'M82 -34 C62 -54 36 -58 14 -56 C2 -56 2 -74 13 -74 C21 -74 22 -66 17 -65';

/**
 * Layers go from back to front. Ears come first because the fur covers their roots: an ear reaches
 * inward to x 67, while the fur oval reaches out to 88. The blush is clipped to the mask so that
 * its blur doesn't spill onto the fur. The fillet is stroked twice, 12 wide in brown and then 8.5
 * in gold, which leaves a brown rim of 1.75 on each edge.
 */
const head = () =>
  bothSides(
    side =>
      body(oval(side * 92, -4, 25, 28), SKIN, 6) + soft(oval(side * 96, -4, 13, 16), ['#ffb8a8', '#f7927f']),
  ) +
  body(oval(0, -2, 88, 78) + path(FORELOCK) + bothSides(side => path(pathOnSide(side, WHISKERS))), FUR, 12) +
  body(path(MASK), SKIN, 6) +
  clippedToPath(
    MASK,
    bothSides(side => blur(oval(side * 32, -12, 27, 25, 'fill="#ff7a6b" opacity=".6"'), 6)),
  ) +
  soft(oval(0, 41, 49, 32), ['#fffaf0', '#ffe2c0'], { depth: 7, shade: SKIN[3], shadeAlpha: 0.4 }) +
  soft(path('M-11 16 C-11 8 11 8 11 16 C11 24 -11 24 -11 16Z'), ['#d9705f', '#a8443f'], { depth: 2 }) +
  bothSides(side => oval(side * 4.5, 17, 2.2, 2.8, `fill="${DARK}"`)) +
  bothSides(
    side =>
      path(pathOnSide(side, FILLET), roundStroke('#b4520a', 12)) +
      path(pathOnSide(side, FILLET), roundStroke('#ffd94f', 8.5)),
  ) +
  bothSides(side => path(pathOnSide(side, 'M70 -46 C54 -56 36 -59 20 -58'), roundStroke('#fffbe0', 2.5)));

/**
 * Whites sit at 31 on either side, but iris and pupil add 5 without multiplying it by the side.
 * They land at 36 and -26, so both eyes look to the right instead of squinting.
 */
const openEyes = () =>
  bothSides(
    side =>
      oval(side * 31, -9, 17, 18, `fill="#fff" stroke="${DARK}" stroke-width="2.5"`) +
      soft(oval(side * 31 + 5, -8, 11.5, 13), ['#a8480f', '#ffb02e'], { depth: 2 }) +
      oval(side * 31 + 5, -8, 6, 7.5, `fill="${DARK}"`) +
      oval(side * 31 + 9, -14, 4, 4, 'fill="#fff"'),
  );
/**
 * The inner end lies at y -24 and the outer end at -40, so the brows slope down towards the nose.
 */
const sternBrows = () =>
  bothSides(side =>
    path(taperedBand(pointsOnSide('10 -24, 30 -33, 54 -40', side), [6, 10, 2]), `fill="${DARK}"`),
  );

/**
 * Teeth and tongue are clipped to the lips' path, and the outline comes last to cover the cut
 * edge. The white box starts at y 0, so `teethTo` is also the y where the teeth end. In the idle
 * face they end at 47, and the tongue, centred on 70 with a radius of 16, starts at 54.
 */
function mouth(d: string, teethTo: number, tongueAt: number) {
  const within = box(-50, 0, 100, teethTo, 0, 'fill="#fff"') + oval(0, tongueAt, 24, 16, 'fill="#ff8a96"');
  return path(d, 'fill="#8f1f3a"') + clippedToPath(d, within) + path(d, roundStroke(DARK, 3));
}

/**
 * The keys double as clip names: MOODS, `only` and the clips of the rig must agree on them. The
 * idle face has no eyes of its own because they are a separate part that can blink. The other two
 * faces draw closed eyes as lines.
 */
const FACES = {
  idle: () => sternBrows() + mouth('M-26 38 Q2 44 31 31 C26 58 -14 62 -26 38Z', 47, 70),
  laugh: () =>
    lines('M15 -6 Q31 -30 48 -6', 6.5) +
    lines('M18 -36 Q32 -45 48 -37', 4.5) +
    mouth('M-42 26 Q0 34 42 26 C44 92 -44 92 -42 26Z', 40, 74),
  // The streams of tears come first so that the squeezed eyes are drawn over their upper ends.
  cry: () =>
    bothSides(side =>
      path(
        taperedBand(pointsOnSide('42 -2, 56 24, 58 70', side), [14, 17, 20]),
        'fill="#8fd8ff" opacity=".92"',
      ),
    ) +
    lines('M50 -20 L18 -9 L48 0', 6.5) +
    lines('M12 -40 Q28 -28 52 -29', 5.5) +
    mouth('M-36 70 C-44 16 44 16 36 70 C34 84 16 74 0 74 C-16 74 -34 84 -36 70Z', 37, 76),
};

function plume() {
  const way = '0 0, 22 -36, 62 -50, 98 -28, 108 8';
  const widths = [4, 11, 14, 11, 1];
  // Each stripe runs along the band's normal, 8 px to either side of its middle line. The clip
  // below trims the ends to the plume's outline, so the stripes needn't follow its taper.
  const bands = bandSections(way, widths, 11).map(
    ({ x, y, nx, ny }) => `M${x - nx * 8} ${y - ny * 8} L${x + nx * 8} ${y + ny * 8}`,
  );
  return (
    body(limb(way, widths), CLOTH.ruby, 3) +
    clippedToPath(taperedBand(way, widths), path(bands.join(''), roundStroke('#ffe28a', 3.5)))
  );
}

/**
 * The hip is at 0 0, so a turn swings the whole leg from there. The boot ends at y 82, and the
 * legs are placed at -82, which puts the soles on the ground. The gold cuff spans 42 to 53 and
 * hides the seam between trousers and boot.
 */
const leg = () =>
  body(limb('0 0, 12 26, 12 52', [46, 48, 30]), CLOTH.ruby) +
  body(path('M-5 46 H29 V62 C42 62 48 58 52 54 C58 72 46 82 30 82 H2 C-8 82 -6 66 -5 46Z'), CLOTH.night, 5) +
  metal(box(-8, 42, 40, 11, 5), 'gold', 3);

const KILT = 'M-44 -30 H44 L58 14 L36 8 L22 24 L2 12 L-18 24 L-34 8 L-58 14Z';
/**
 * Ways for one half of the kilt. Two of them start at x 58, at or beyond the kilt's edge, and rely
 * on the clip to trim them.
 */
const STRIPES = ['58 -14, 42 -12, 28 -16', '58 4, 40 0, 22 4', '6 -20, 10 -6, 6 8'];
/**
 * The robe ends at y -24 and the kilt starts at -30. The belt, from -38 to -22, is drawn after
 * both and covers that overlap.
 */
const trunk = () =>
  body(path('M-40 -96 C-54 -70 -48 -44 -44 -24 H44 C48 -44 54 -70 40 -96Z'), CLOTH.gold, 10) +
  body(path(KILT), CLOTH.orange, 6) +
  clippedToPath(
    KILT,
    bothSides(side =>
      STRIPES.map(way => path(taperedBand(pointsOnSide(way, side), [9, 7, 1]), `fill="${DARK}"`)).join(''),
    ),
  ) +
  body(box(-48, -38, 96, 16, 8), CLOTH.blue, 4) +
  metal(oval(0, -30, 13), 'gold') +
  body(oval(0, -30, 7), CLOTH.jade, 2) +
  bothSides(side => body(limb(pointsOnSide('0 -78, 14 -62, 22 -46', side), [8, 17, 2]), CLOTH.ruby, 3)) +
  body(path('M-48 -100 Q0 -86 48 -100 C44 -72 -44 -72 -48 -100Z') + oval(0, -76, 9), CLOTH.ruby, 5);

/**
 * Dropping the first ruby tone moves the others up one place. The added colour then fills the
 * fourth place, which `body` reads as the shade.
 */
const cape = () =>
  body(
    path('M-42 -96 C-70 -60 -86 -10 -84 36 C-40 22 40 22 78 34 C80 -10 68 -60 42 -96Z'),
    CLOTH.ruby.slice(1).concat('#3f0418'),
    10,
  );

function arm(way: PointList, hand: string) {
  // The first point is the shoulder and the third the wrist; the middle one only bends the sleeve.
  // A way with two points would fail here.
  const [[sx, sy], , [x, y]] = points(way);
  return (
    body(limb(way, [32, 30, 25]) + oval(sx, sy, 17), CLOTH.gold, 6) +
    body(oval(x, y, 15), CLOTH.ruby, 4) +
    body(hand, SKIN, 4)
  );
}

/**
 * The point 0 0 is where the fist grips. staffArm puts the staff at -80 20, the centre of its
 * hand, so tilting the staff doesn't pull it out of the hand.
 */
const staff = () =>
  soft(box(-7, -160, 14, 290, 6), CLOTH.ruby.slice(0, 3), {
    depth: 4,
    shade: CLOTH.ruby[3],
    lightAlpha: 0.9,
  }) +
  metal(box(-10, -166, 20, 46, 7) + box(-10, 92, 20, 46, 7), 'gold') +
  path('M-9 -130 h18 M-9 -156 h18 M-9 102 h18 M-9 128 h18', roundStroke('#d9760f', 2));

type Mood = keyof typeof FACES;

/** Draws the laughing head alone, 240 px wide and around 0 0, for dialogs. */
export const laughingHead = () => head() + FACES.laugh();

/** Draws the laughing head as an icon. `x` and `y` are its top left corner. */
export const laughingIcon = (x: number, y: number, size: number) =>
  group(laughingHead(), `translate(${x + size / 2} ${y + size * 0.56}) scale(${size / 240})`);

const MOODS = Object.keys(FACES) as Mood[];
/**
 * Fills in an entry for each mood, so the part is hidden in the others. For 'cry' the result is
 * idle hidden, laugh hidden and cry with the given motion.
 */
const only = (mood: Mood, motion: Motion) =>
  Object.fromEntries(MOODS.map(clip => [clip, clip === mood ? motion : hidden]));
/** Goes from 0 to 1 and back. A pose that is multiplied by this value starts and ends like the idle clip. */
const held = (time: number) => fadeInOut(time, 0.12, 0.85);

/** Tears that spray to both sides. */
const tears = [-1, 1].flatMap(side =>
  [0, 0.2, 0.4, 0.6, 0.8].map(
    (share): Part => ({
      art: TEAR,
      x: side * 46,
      y: -8,
      scale: 0.32,
      motion: only('cry', time => {
        // Each drop flies three times per clip, and `share` spaces the five drops of a side. With
        // share 0.2 at time 0.5 the sum is 1.7, so the drop is 0.7 of the way along and 77 px out.
        // Fading by `way` hides the jump back to the start, and `held` hides drops that are
        // already in flight when the clip begins.
        const way = cycle(time * 3 + share);
        return {
          x: side * 110 * way,
          y: 70 * way - 60 * arc(way),
          turn: -side * (130 - 110 * way),
          alpha: fadeInOut(way) * held(time),
        };
      }),
    }),
  ),
);

/**
 * The eyes and all faces share this frame and the head's coordinates, so they can replace one
 * another without shifting.
 */
const FACE: Box = [-74, -52, 148, 140];
const PLUME = drawn([-8, -62, 124, 76], plume);
const LEG = drawn([-28, -14, 88, 100], leg);

/**
 * The outer part is the pivot at the neck and the inner one lifts the head 68 px above it, so
 * turns tilt the head from the neck and not around its middle.
 */
const headPart: Part = {
  y: -92,
  motion: {
    idle: time => ({ turn: 3 * wave(time, 2) }),
    laugh: time => ({ turn: -11 * held(time) + 4 * wave(time, 4), y: -4 * swell(time, 4) }),
    cry: time => ({ turn: 7 * wave(time, 3), y: 9 * held(time) }),
  },
  parts: [
    {
      y: -68,
      parts: [
        ...[-1, 1].map(
          (side): Part => ({
            x: side * 30,
            y: -62,
            scaleX: side,
            parts: [
              {
                art: PLUME,
                motion: {
                  // The two plumes are 0.4 of a wave apart, so they don't swing as exact mirror
                  // images. The turn sits inside the mirrored parent, which makes the same angle
                  // work outwards on both sides in the other clips.
                  idle: time => ({ turn: 5 * wave(time * 2 + side * 0.2) }),
                  laugh: time => ({ turn: -16 * swell(time, 3) }),
                  cry: time => ({ turn: 30 * held(time) }),
                },
              },
            ],
          }),
        ),
        { art: drawn([-122, -110, 244, 192], head) },
        { art: drawn(FACE, openEyes), motion: only('idle', time => ({ alpha: 1 - blink(time, 0.4) })) },
        {
          art: drawn(FACE, () => lines('M15 -8 Q31 2 48 -8', 5)),
          motion: only('idle', time => ({ alpha: blink(time, 0.4) })),
        },
        ...MOODS.map(mood => ({ art: drawn(FACE, FACES[mood]), motion: only(mood, visible) })),
        ...tears,
      ],
    },
  ],
};

/**
 * The staff precedes the arm in the list so that the fist is drawn over it.
 */
const staffArm: Part = {
  x: -40,
  y: -80,
  motion: {
    laugh: time => ({ turn: 10 * swell(time, 3), y: -8 * held(time) }),
    cry: time => ({ turn: -9 * held(time) }),
  },
  parts: [
    { art: drawn([-14, -170, 28, 312], staff), x: -80, y: 20, turn: -6 },
    { art: drawn([-102, -22, 124, 72], () => arm('0 0, -32 24, -62 22', oval(-80, 20, 17, 18))) },
  ],
};

/** The arm that points at the other king. */
const freeArm: Part = {
  art: drawn([-22, -24, 140, 62], () =>
    arm(
      '0 0, 30 14, 58 6',
      oval(75, 2, 16, 15) + group(box(0, -6, 32, 12, 6), 'translate(78 -4) rotate(-14)'),
    ),
  ),
  x: 40,
  y: -80,
  motion: {
    // The slow swell scales the four quick ones, so the jabs grow towards the middle of the clip
    // and fade out before it repeats.
    idle: time => ({ turn: 9 * swell(time, 4) * swell(time) }),
    laugh: time => ({ turn: -8 * held(time) + 14 * wave(time, 4) }),
    cry: time => ({ turn: 62 * held(time) }),
  },
};

export function monkeyKing(): Rig {
  // Body, legs and shadow all read this one curve for their three jumps. With separate curves the
  // shadow could shrink while the feet are on the ground.
  const jump = (time: number) => arc(cycle(time * 3));
  const tail: Part = {
    art: drawn([-6, -70, 112, 100], () =>
      body(limb('0 0, 44 16, 86 -4, 88 -48, 62 -54, 60 -34', [15, 15, 15, 15, 14, 11]), FUR, 4),
    ),
    x: 30,
    y: 14,
    motion: {
      idle: time => ({ turn: 7 * wave(time, 3) }),
      laugh: time => ({ turn: 16 * wave(time, 4) }),
      cry: time => ({ turn: 24 * held(time) }),
    },
  };
  // Mirroring by the parent lets one angle spread both legs: at -26 degrees a sole 82 px below the
  // hip moves about 36 px outwards.
  const legs = [-1, 1].map(
    (side): Part => ({
      x: side * 24,
      y: -82,
      scaleX: side,
      parts: [
        {
          art: LEG,
          motion: {
            laugh: time => ({ turn: -26 * jump(time) }),
            // The clamp lets one leg stamp at a time: while the wave is positive the right leg
            // rises by up to 12 px and the left stays down.
            cry: time => ({ y: -12 * Math.max(0, side * wave(time, 4)) }),
          },
        },
      ],
    }),
  );
  // Used by two parts, the cape with the tail and the trunk with head and arms, because the legs
  // are layered between them and must not breathe. Both need the same motion or the cape would
  // slide against the robe. Laughing has no entry, since the jump moves the whole group.
  const breath = {
    idle: (time: number) => ({ y: 3 * swell(time, 3) }),
    cry: (time: number) => ({ y: 10 * held(time), x: 3 * wave(time, 7) }),
  };
  return {
    clips: { idle: loop(4), laugh: once(1), cry: once(1) },
    parts: [
      {
        art: art(
          [-130, -30, 260, 60],
          () => blur(oval(0, 0, 104, 15, 'fill="#1d1040" opacity=".5"'), 5),
          0.4,
        ),
        motion: { laugh: time => ({ scale: 1 - 0.25 * jump(time) }) },
      },
      {
        motion: { laugh: time => ({ y: -30 * jump(time) }) },
        parts: [
          { y: -78, motion: breath, parts: [{ art: drawn([-90, -100, 176, 140], cape) }, tail] },
          ...legs,
          {
            y: -78,
            motion: breath,
            parts: [{ art: drawn([-62, -104, 124, 132], trunk) }, headPart, staffArm, freeArm],
          },
        ],
      },
      hiddenIn(['idle', 'cry'], { ...twinkles({ count: 7, size: 54, width: 320, height: 260 }), y: -240 }),
    ],
  };
}
