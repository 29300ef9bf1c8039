// The level-up animation, in four colours. The origin of each effect is the middle of the avatar.
import { points } from '../../pictures/kit/bands.ts';
import { blur, group, glow as light, path, radialGradient } from '../../pictures/kit/soft.ts';
import { EFFECT_COLOURS, type EffectKind, effectOf, LEVEL_UP_EFFECT_KINDS } from '../../tables/names.ts';
import { fadingInAndOut, glow } from '../generators/lights.ts';
import { burst, crowd, gathering, motes, rising, twinkles } from '../generators/particles.ts';
import { GLOW, LIGHT, MOTE, PUFF, SPRITE_SIZE, STREAK } from '../generators/sprites.ts';
import type { Catalog } from '../rig/files.ts';
import { breathe, during, easeIn, easeOut, fadeInOut, mix, progress, swell } from '../rig/motion.ts';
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

/**
 * Height of the ground below the avatar's middle, where the ring of light, the clouds and the
 * smoke of the burst lie.
 */
const SEAT_Y = 230;
/**
 * Shared by the three rise effects, so that the layers behind and in front of the avatar end
 * together.
 */
const RISE_CLIP = once(0.7);

/**
 * The first line is the trunk, which ends at the origin. The others branch off at corners of the
 * trunk, 18 -350 and -40 -220, so moving one of those corners means moving the start of its branch
 * too.
 */
const LIGHTNING_FORKS = [
  '0 -520, -34 -400, 18 -350, -40 -220, 14 -170, -22 -70, 0 0',
  '18 -350, 70 -290, 52 -250, 92 -180',
  '-40 -220, -84 -170, -70 -110',
];
/**
 * The tip lies at the origin, so a bolt's x and y say where it strikes.
 */
const BOLT = art(
  [-120, -540, 240, 570],
  () => {
    // Index 0, the trunk, gets the full width, and the branches half of it: 8 and 4 for the sharp
    // lines.
    const strokes = (width: number) =>
      LIGHTNING_FORKS.map((fork, i) =>
        path(
          `M${points(fork).join(' L')}`,
          `fill="none" stroke="#fff" stroke-width="${i ? width / 2 : width}" stroke-linecap="round"`,
        ),
      ).join('');
    // The blurred wide strokes come first and form a glow around the sharp ones.
    return blur(strokes(16), 8) + strokes(8);
  },
  0.5,
);
/**
 * Makes one stop of a gradient. `as const` keeps it a tuple of three instead of a loose array of
 * strings and numbers.
 */
const white = (offset: number, alpha: number) => ['#fff', offset, alpha] as const;
/** Seventeen soft beams of different widths and lengths. */
const BEAMS = art(
  centredBox(100),
  () => {
    const beam = (_: unknown, i: number) => {
      // Remainders give an irregular look that is the same on every run. Widths go from 5 to 11
      // and lengths from 34 to 48, which stays within the box's half of 50. Beam 3, for example,
      // is 6 wide and 40 long.
      const [width, reach] = [5 + ((i * 5) % 7), 34 + ((i * 7) % 15)];
      // The gradient's radius is the beam's own length, so each beam fades out exactly at its tip.
      // That is why each needs its own gradient.
      const fading = radialGradient([white(0, 1), white(0.35, 0.7), white(1, 0)], {
        cx: 0,
        cy: 0,
        r: reach,
        px: true,
      });
      const wedge = path(`M0 0 L${-width / 2} ${-reach} L${width / 2} ${-reach}Z`, `fill="${fading.fill}"`);
      // The extra 0, 4 or 8 degrees make the gaps uneven: beam 1 stands at about 21.2 + 4 = 25.2
      // degrees.
      return fading.def + group(wedge, `rotate(${(i * 360) / 17 + (i % 3) * 4})`);
    };
    return blur(Array.from({ length: 17 }, beam).join(''), 0.8);
  },
  3.2,
);
/** A soft ring of light. */
const LIGHT_RING = art(
  centredBox(100),
  () => light(0, 0, 49, [white(0.4, 0), white(0.78, 0.75), white(1, 0)]),
  1,
);
/** A bright disc that fades softly towards its edge, like a small sun. */
const SUN = art(
  centredBox(100),
  () => light(0, 0, 49, [white(0, 1), white(0.26, 1), white(0.5, 0.42), white(1, 0)]),
  1.4,
);

/**
 * `size` is the width in px at a motion scale of 1, provided that the art's box is as large as
 * SPRITE_SIZE. The bolt has another box, so it gets its scale directly.
 */
const shining = (art: Art, size: number, tint: string, motion?: Motion, alpha = 1): Part => ({
  art,
  tint,
  alpha,
  shines: true,
  scale: size / SPRITE_SIZE,
  motion,
});
/** Returns a motion between the times `from` and `to`: the light grows from `least` to its full size, and fades in and out. */
const growAndFade = (from: number, to: number, least = 0.3): Motion =>
  during(from, to, time => ({ scale: mix(least, 1, easeOut(time)), alpha: fadeInOut(time, 0.06, 0.25) }));

/**
 * The Record type demands an entry for each kind, so a new kind doesn't compile until it has an
 * effect here.
 */
const EFFECTS: Record<EffectKind, (tint: string) => Rig> = {
  // Two glows are stretched into a column of light, which rises during the first half of the clip.
  // The ring sits in a part that is flattened to 0.24, so it looks as if it lay on the ground.
  riseBehind: tint =>
    singleClip(
      RISE_CLIP,
      fadingInAndOut(
        ...[
          { width: 700, tint, alpha: 0.5 },
          { width: 300, tint: '#ffb52e', alpha: 0.6 },
        ].map(({ width, tint, alpha }) => ({
          ...shining(
            GLOW,
            width,
            tint,
            time => ({ scaleY: mix(0.5, 1, easeOut(progress(time, 0, 0.5))) }),
            alpha,
          ),
          y: -60,
          scaleY: 2.4,
        })),
        {
          parts: [
            {
              art: LIGHT_RING,
              tint: LIGHT.gold,
              scale: 9,
              // Multiplies the scale of 9, so the ring grows from 2.7 to 9.9. The flattening is
              // left to the outer part.
              motion: time => ({ scale: mix(0.3, 1.1, easeOut(time)) }),
            },
          ],
          y: SEAT_Y,
          scaleY: 0.24,
        },
      ),
    ),
  riseFront: tint =>
    singleClip(
      RISE_CLIP,
      fadingInAndOut(
        rising({
          count: 14,
          size: 200,
          arts: [STREAK],
          tints: [LIGHT.gold, tint, '#ffffff'],
          width: 560,
          height: 900,
        }),
        motes(560, 600, 8, LIGHT.gold),
      ),
    ),
  // Ignores the tint, so the clouds look the same in every colour.
  riseCloud: () =>
    singleClip(
      RISE_CLIP,
      fadingInAndOut(
        crowd(10, (share, chance, i) => ({
          art: PUFF,
          y: SEAT_Y + chance(0, 50),
          scaleX: chance(1.8, 2.6),
          scaleY: chance(0.8, 1.2),
          // Odd puffs drift to the right and even ones to the left. With a share of 0.5, the
          // distance is 185, and the puff moves from 92.5 to about 213.
          motion: time => ({ x: (i % 2 ? 1 : -1) * mix(40, 330, share) * mix(0.5, 1.15, easeOut(time)) }),
        })),
      ),
    ),
  // The bolts start at 0, 0.26 and 0.52 of the clip and last 0.36 each, so the next one strikes
  // before the last has faded, and all are over at 0.88. Each is drawn tinted and then again in
  // white at 0.7, which brightens its core.
  lightning: tint =>
    singleClip(
      once(1.3),
      ...[-230, 240, -90].map((x, i) => ({
        x,
        y: i < 2 ? 120 : -200,
        scaleX: i % 2 ? -1 : 1,
        motion: during(i * 0.26, i * 0.26 + 0.36, time => ({
          alpha: fadeInOut(time, 0.08, 0.6) * mix(1, 0.3, swell(time, 2)),
        })),
        parts: [
          shining(GLOW, 340, tint),
          { art: BOLT, tint, scale: 1.5 },
          { art: BOLT, scale: 1.5, alpha: 0.7, shines: true },
        ],
      })),
    ),
  // The timings interlock. The first glow is full at 0.3 and gone at 0.44, while the white one
  // begins at 0.35, so there is no dark moment between them. The rings shrink towards the middle,
  // and the last ends at 0.98, just before the clip does.
  synthetizeBoom: tint =>
    singleClip(
      once(1.5),
      // The old avatar turns into light.
      shining(GLOW, 640, '#ffb52e', time => ({
        alpha: mix(0.4, 1, progress(time, 0, 0.3)) - progress(time, 0.34, 0.44),
      })),
      // A white glow grows until the ball of light bursts.
      shining(SUN, 560, '#fff0b8', time => ({
        scale: mix(0.3, 1, easeIn(progress(time, 0.35, 1))),
        alpha: progress(time, 0.35, 0.75),
      })),
      ...[0, 0.2, 0.4, 0.58].map((start, i) =>
        shining(
          LIGHT_RING,
          900,
          i % 2 ? LIGHT.gold : tint,
          during(start, start + 0.4, time => ({
            scale: mix(1, 0.12, easeIn(time)),
            alpha: fadeInOut(time, 0.4, 0.85),
          })),
          0.4,
        ),
      ),
      gathering({ count: 22, size: 210, arts: [STREAK], tints: [LIGHT.gold, '#ffffff', tint] }, 560, [0, 1]),
      gathering({ count: 16, size: 70, arts: [MOTE], tints: [LIGHT.gold, tint] }, 420, [0.1, 1]),
    ),
  // Both layers of beams make one full turn per loop, in opposite directions, so the loop closes
  // without a jump. Other angles than multiples of 360 would break that.
  ball: tint =>
    singleClip(
      loop(1),
      shining(GLOW, 900, tint, breathe(0.1, 2), 0.35),
      glow(620, '#ff8a1e', 2),
      shining(BEAMS, 1000, '#ff9a1e', time => ({ turn: 360 * time }), 0.5),
      shining(BEAMS, 620, '#ffb52e', time => ({ turn: -360 * time }), 0.35),
      { ...shining(SUN, 400, '#ffc83a', breathe(0.1, 4)), shines: false },
      { ...shining(SUN, 190, '#fffbe6', breathe(0.16, 5)), shines: false },
      twinkles({ count: 10, size: 64, width: 420, height: 420 }),
    ),
  // The big lights fade first, by 0.4 to 0.7 of the clip, and the smoke lasts until 0.8. The
  // smoke's part is flattened, so it spreads along the ground instead of in a circle.
  outBoom: tint =>
    singleClip(
      once(1.2),
      shining(GLOW, 1700, '#ff9a2a', growAndFade(0, 0.4), 0.7),
      shining(BEAMS, 2100, '#ffc04a', growAndFade(0, 0.5, 0.2), 0.7),
      shining(LIGHT_RING, 1500, '#ffb52e', growAndFade(0, 0.42, 0.1), 0.7),
      shining(LIGHT_RING, 1000, tint, growAndFade(0.1, 0.7, 0.1), 0.6),
      {
        y: SEAT_Y,
        scaleY: 0.42,
        parts: [burst({ count: 12, size: 300, arts: [PUFF], reach: 560, when: [0, 0.8] })],
      },
      burst({
        count: 18,
        size: 260,
        arts: [STREAK],
        tints: [LIGHT.gold, '#ffffff', tint],
        reach: 700,
        when: [0, 0.6],
      }),
      burst({ count: 20, size: 84, tints: [LIGHT.gold, '#ffffff'], reach: 480, fall: 160 }),
    ),
};

/**
 * Adds one rig for each pair of kind and colour, under the name that effectOf gives. The generated
 * entries come last, so one with the name `bgguangxian` would replace the background above.
 */
export const levelUp: Catalog = {
  bgguangxian: singleClip(
    loop(16),
    { ...glow(1750, '#d8407e', 4), alpha: 0.8 },
    glow(1250, '#ff8a2a', 8),
    glow(820, '#ffcb4a', 8),
    shining(BEAMS, 1900, '#ff9a2a', time => ({ turn: 360 * time }), 0.45),
    shining(BEAMS, 1300, '#ffcf5a', time => ({ turn: -360 * time }), 0.4),
    rising({
      count: 14,
      size: 44,
      arts: [MOTE],
      tints: [LIGHT.gold, '#ffffff'],
      width: 560,
      height: 900,
      passes: 4,
    }),
    twinkles({ count: 12, size: 64, width: 560, height: 820 }, 0.12),
  ),
  ...Object.fromEntries(
    LEVEL_UP_EFFECT_KINDS.flatMap(kind =>
      EFFECT_COLOURS.map(colour => [effectOf(kind, colour), EFFECTS[kind](LIGHT[colour])]),
    ),
  ),
};
