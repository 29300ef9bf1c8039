// The level-up show, in four colours. Every effect has its origin in the middle of the avatar.
import { points } from '../../pictures/kit/bands.ts';
import { blur, glow as light, path } from '../../pictures/kit/soft.ts';
import { beams } from '../../pictures/pieces/things.ts';
import { EFFECT_COLOURS, EFFECT_KINDS, type EffectKind, effectOf } from '../../tables/names.ts';
import { blast, flash, glow, passing, rays, ripples, shockwave } from '../generators/lights.ts';
import { burst, crowd, gathering, motes, rising, twinkles } from '../generators/particles.ts';
import { BEAM, CLOUD, GLOW, LIGHT, RING, STREAK } from '../generators/sprites.ts';
import type { Catalog } from '../rig/files.ts';
import { breathe, during, easeOut, mix, shown, span, swell } from '../rig/motion.ts';
import { around, art, loop, once, type Rig, single } from '../rig/rig.ts';

const SEAT = 230;
const RISE = once(1.4);

const FORKS = [
  '0 -520, -34 -400, 18 -350, -40 -220, 14 -170, -22 -70, 0 0',
  '18 -350, 70 -290, 52 -250, 92 -180',
  '-40 -220, -84 -170, -70 -110',
];
const BOLT = art(
  [-120, -540, 240, 570],
  () => {
    const strokes = (width: number) =>
      FORKS.map((fork, i) =>
        path(
          `M${points(fork).join(' L')}`,
          `fill="none" stroke="#fff" stroke-width="${i ? width / 2 : width}" stroke-linecap="round"`,
        ),
      ).join('');
    return blur(strokes(16), 8) + strokes(8);
  },
  0.5,
);
const ORB = art(
  around(100),
  () =>
    light(0, 0, 49, [
      ['#fff', 0.6],
      ['#fff', 0.72, 0.5],
      ['#fff', 1, 0],
    ]),
  1.2,
);

const BEAMS = art(around(100), () => beams(0, 0, 49, '#ffe9a8'), 4);

const EFFECTS: Record<EffectKind, (tint: string) => Rig> = {
  riseBehind: tint =>
    single(
      RISE,
      passing(
        {
          art: BEAM,
          tint,
          y: SEAT + 50,
          scaleX: 9,
          scaleY: 11,
          motion: time => ({ scaleY: easeOut(span(time, 0, 0.4)) }),
        },
        glow(760, tint),
        { ...ripples(700, 0.22, tint), y: SEAT },
      ),
    ),
  riseFront: tint =>
    single(
      RISE,
      passing(
        rising({
          count: 12,
          size: 190,
          arts: [STREAK],
          tints: [tint, '#ffffff'],
          width: 520,
          height: 760,
          passes: 2,
        }),
        motes(560, 600, 6, tint),
      ),
    ),
  riseCloud: tint =>
    single(
      RISE,
      passing(
        { parts: [glow(760, tint)], y: SEAT, scaleY: 0.3 },
        crowd(6, (share, chance, i) => ({
          art: CLOUD,
          y: SEAT + share * 50,
          scale: chance(2.2, 2.9),
          motion: time => ({ x: (i % 2 ? 1 : -1) * mix(300, 70, share) * mix(0.4, 1, easeOut(time)) }),
        })),
      ),
    ),
  lightning: tint =>
    single(
      once(1.3),
      ...[-230, 240, -90].map((x, i) => ({
        x,
        y: i < 2 ? 120 : -200,
        scaleX: i % 2 ? -1 : 1,
        motion: during(i * 0.26, i * 0.26 + 0.36, time => ({
          alpha: shown(time, 0.08, 0.6) * mix(1, 0.3, swell(time, 2)),
        })),
        parts: [
          { art: GLOW, tint, scale: 3.4 },
          { art: BOLT, tint, scale: 1.5 },
          { art: BOLT, scale: 1.5, alpha: 0.7, shines: true },
        ],
      })),
    ),
  synthetizeBoom: tint =>
    single(
      once(1.5),
      ...[0, 0.25, 0.5].map(start => ({
        art: RING,
        tint,
        scale: 8,
        motion: during(start, start + 0.45, time => ({
          scale: mix(1, 0.12, time),
          alpha: shown(time, 0.4, 0.85),
        })),
      })),
      gathering({ count: 14, size: 190, arts: [STREAK], tints: [tint, '#ffffff'] }, 460, [0, 1]),
    ),
  ball: tint =>
    single(
      loop(1),
      glow(520, tint, 3),
      rays(560, tint, 4),
      { art: ORB, scale: 2, motion: breathe(0.14, 3) },
      twinkles({ count: 8, size: 56, width: 380, height: 380 }),
    ),
  outBoom: tint =>
    single(
      once(1),
      flash(1500, '#ffffff', [0, 0.45]),
      blast(1100, tint),
      ...[-1, 1].map(side => ({
        x: side * 190,
        y: 150,
        scaleX: side,
        motion: during(0, 0.5, time => ({ alpha: shown(time, 0.05, 0.6) * mix(1, 0.4, swell(time, 3)) })),
        parts: [
          { art: BOLT, tint, scale: 1.3 },
          { art: BOLT, scale: 1.3, shines: true },
        ],
      })),
      shockwave(760, '#ffffff', [0.15, 0.9]),
      burst({ count: 9, size: 220, arts: [STREAK], tints: [tint], reach: 560, when: [0, 0.7] }),
      burst({ count: 12, size: 80, tints: [tint, '#ffffff'], reach: 440, fall: 70 }),
    ),
};

export const levelUp: Catalog = {
  // Gold that thins out over the dark turns brown, so violet lies beneath it.
  bgguangxian: single(
    loop(16),
    glow(1700, '#7a4fe0', 2),
    glow(1100, '#ff8fb0', 4),
    { art: BEAMS, scale: 12.5, motion: time => ({ turn: 360 * time }) },
    glow(760, LIGHT.cream, 8),
    twinkles({ count: 12, size: 60, width: 560, height: 820 }, 0.12),
  ),
  ...Object.fromEntries(
    EFFECT_KINDS.flatMap(kind =>
      EFFECT_COLOURS.map(colour => [effectOf(kind, colour), EFFECTS[kind](LIGHT[colour])]),
    ),
  ),
};
