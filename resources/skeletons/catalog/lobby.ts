// Other animations in the lobby: taps, the bowl, things that fly past, and the ascension to the next landscape.
import { box, group, path, soft } from '../../pictures/kit/soft.ts';
import { metal } from '../../pictures/pieces/treasures.ts';
import { undoPlacement } from '../generators/animatedIcon.ts';
import { scroll } from '../generators/containers.ts';
import { flyingCrane } from '../generators/crane.ts';
import { blast, flash, glow, halo, outline, ripples, shockwave, sweep } from '../generators/lights.ts';
import { burst, motes, rising, twinkles } from '../generators/particles.ts';
import { BEAM, COIN, LIGHT, RING, STAR, STREAK, stillPicture } from '../generators/sprites.ts';
import type { Catalog } from '../rig/files.ts';
import { during, ease, easeOut, fadeInOut, float, mix, popIn, progress, sway, swell } from '../rig/motion.ts';
import { art, loop, once, type Part, type Rig, singleClip } from '../rig/rig.ts';

/**
 * Spread into outline and sweep, so both follow one size. The 62 passed to outline is half of the
 * height 124 and has to change with it, and so does the 428 by 150 field of the twinkles, which is
 * slightly larger than the button.
 */
const MAIN_BUTTON_SIZE = [388, 124] as const;

/**
 * The two stars sit opposite each other at y -43 and 43, and their parent turns by 360 degrees per
 * clip. A full turn ends where it began, so the loop has no visible seam.
 */
const ringOfLight: Part = {
  parts: [
    {
      art: RING,
      tint: LIGHT.gold,
      scale: 0.96,
      motion: time => ({ scale: mix(1, 1.07, swell(time)), alpha: mix(0.45, 0.9, swell(time)) }),
    },
    { motion: time => ({ turn: 360 * time }), parts: [-43, 43].map(y => ({ art: STAR, y, scale: 0.22 })) },
  ],
};

const affordableGlow: Part[] = [
  { ...outline(...MAIN_BUTTON_SIZE, 62), motion: time => ({ alpha: mix(0.35, 1, swell(time)) }) },
  sweep(...MAIN_BUTTON_SIZE),
  twinkles({ count: 5, size: 44, width: 428, height: 150 }),
];

/**
 * The strings are drawn first, so that the body and the gold rim cover their upper ends. The box
 * spans y -124 to 56 and has to contain the whole drawing, from the top at -120 to the string ends
 * at 52.
 */
const skyLantern = art(
  [-62, -124, 124, 180],
  () =>
    path('M-24 -6 L-26 52 M24 -6 L26 52', 'stroke="#b4520a" stroke-width="3"') +
    soft(path('M-30 -8 C-76 -60 -64 -120 0 -120 C64 -120 76 -60 30 -8Z'), ['#ff6b5a', '#ffa84a', '#fff0a8'], {
      depth: 12,
      shade: '#c9183f',
    }) +
    path(
      'M-12 -10 C-34 -60 -28 -110 0 -119 C28 -110 34 -60 12 -10',
      'fill="none" stroke="#fff3c4" stroke-width="2.5" opacity=".7"',
    ) +
    metal(box(-34, -14, 68, 13, 6), 'gold'),
  1.3,
);

/**
 * Both rings share this count. That is why a phase of half a petal puts the inner petals exactly
 * between the outer ones.
 */
const PETALS = 18;
/**
 * The lotus that carries an avatar to the next landscape. It is flat and open in the middle, because many avatars already sit
 * on a lotus.
 */
const lotusRide = art([-270, -80, 540, 160], () => {
  const ring = (reach: number, phase: number, tones: string[]) =>
    Array.from({ length: PETALS }, (_, i) => {
      // Each petal is 110 long and points up, with its tip `reach` away from the centre. At reach
      // 205 it runs from y -95 to -205, which keeps the middle open.
      const petal = path(
        `M0 ${-reach + 110}C-44 ${-reach + 70}-30 ${-reach + 24} 0 ${-reach}C30 ${-reach + 24} 44 ${-reach + 70} 0 ${-reach + 110}Z`,
      );
      // The phase counts in petals, and one petal is 360 / 18 = 20 degrees. Phase 0 gives 0, 20,
      // 40 and so on, and phase 0.5 gives 10, 30, 50.
      return group(soft(petal, tones, { shade: '#d9507f' }), `rotate(${((i + phase) * 360) / PETALS})`);
    }).join('');
  // The outer ring comes first, so the inner one lies over it. Squashing after the rotation makes
  // the circle look like it lies flat: 260 * 0.29 is about 75, which just fits the 80 above and
  // below the origin in the box.
  return group(ring(260, 0, ['#ff9cc4', '#ffe3ee']) + ring(205, 0.5, ['#ffd0e2', '#fffaf0']), 'scale(1 .29)');
});

/** The pillar of light of the ascension. Its foot is 450 px below its origin, where the avatar sits. */
const pillar: Rig = {
  clips: { move: once(0.6), idle: loop(1.2), close: once(0.5) },
  parts: [
    {
      y: 450,
      motion: {
        // Ends at full width and full alpha, the state in which `idle` shows the pillar, so the
        // change of clip doesn't jump.
        move: time => ({ scaleX: mix(0.05, 1, ease(time)), alpha: progress(time, 0, 0.3) }),
        // Starts from the state of `idle` and narrows at once, but fades only in the last 40% of
        // the clip, so the narrowing stays visible.
        close: time => ({ scaleX: mix(1, 0.05, ease(time)), alpha: 1 - progress(time, 0.6, 1) }),
      },
      parts: [
        { art: BEAM, tint: LIGHT.gold, alpha: 0.6, y: 70, scaleX: 8.6, scaleY: 17 },
        { art: BEAM, alpha: 0.6, y: 70, scaleX: 5, scaleY: 17 },
        ripples(640, 0.2, LIGHT.cream),
        { ...rising({ count: 12, size: 220, arts: [STREAK], width: 420, height: 1000 }), y: -520 },
      ],
    },
  ],
};

export const lobby: Catalog = {
  guangquan: singleClip(loop(2), ringOfLight),
  guangquan3: undoPlacement(
    { scaleX: 1.5, scaleY: 2 },
    {
      clips: { move: once(1) },
      parts: [
        {
          ...outline(280, 54, 27),
          // The scales differ so that the outline grows evenly: 280 * 0.07 and 54 * 0.36 are both
          // about 19 px. One common scale would push the long sides out much less than the ends.
          motion: time => ({
            scaleX: 1 + 0.07 * easeOut(time),
            scaleY: 1 + 0.36 * easeOut(time),
            alpha: fadeInOut(time, 0.15, 0.4),
          }),
        },
      ],
    },
  ),
  guangxiao2: undoPlacement(
    { x: 95, y: 46, scaleX: 1.55, scaleY: 1.5 },
    singleClip(loop(1.5), ...affordableGlow),
  ),
  dianjijiaqiang: singleClip(once(0.6), shockwave(170, LIGHT.gold), shockwave(120, '#ffffff', [0.2, 1])),
  dianjimaoqian: singleClip(
    once(0.7),
    flash(130),
    burst({ count: 5, size: 34, arts: [COIN], reach: 150, fall: 80, fan: 110 }),
    burst({ count: 6, size: 30, reach: 80 }),
  ),
  qiantiao: singleClip(once(0.8), {
    y: -130,
    parts: [
      burst({ count: 4, size: 44, arts: [COIN], reach: 150, fall: 120, fan: 90 }),
      burst({ count: 5, size: 30, reach: 120, fan: 150 }),
    ],
  }),
  xingxing: singleClip(once(1.2), { ...twinkles({ count: 6, size: 58, width: 240, height: 90 }), y: 20 }),
  guangxian: singleClip(once(0.8), blast(440), burst({ count: 12, size: 40, reach: 230 })),
  shengji: {
    // The game plays this clip at 1.5 times its speed. At this length, it lasts as long as the card stays open.
    clips: { move: once(5.4) },
    parts: [
      {
        parts: [scroll(600, 420, 'move', time => ease(progress(time, 0.05, 0.26)))],
        motion: during(0, 0.06, popIn),
      },
    ],
  },
  jingshu: singleClip(loop(2.4), glow(240, LIGHT.cream), {
    y: -60,
    motion: sway(6),
    parts: [
      { art: skyLantern, y: 14 },
      { art: stillPicture('wrapped-gift', 88), y: 84 },
    ],
  }),
  n1: singleClip(loop(1), flyingCrane(0.95)),
  lianhua: singleClip(
    loop(3),
    { parts: [glow(620, LIGHT.rose)], scaleY: 0.4 },
    { art: lotusRide, scale: 1.05, motion: float(6) },
    { ...motes(520, 220, 8), y: -70 },
  ),
  guang_feisheng: singleClip(loop(2), halo(860), motes(520, 620, 14)),
  guangzhu: pillar,
};
