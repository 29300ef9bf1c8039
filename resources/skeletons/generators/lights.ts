// Glows, rays, rings and gleams around the point 0 0. All sizes are widths in px.
import { blur, box, linearGradient, path } from '../../pictures/kit/soft.ts';
import { cycle, during, ease, easeOut, fadeInOut, mix, swell } from '../rig/motion.ts';
import { art, centredBox, type Part } from '../rig/rig.ts';
import { crowd } from './particles.ts';
import { FLARE, GLOW, LIGHT, RAY_COUNT, RAYS, RING, SPRITE_SIZE, STAR } from './sprites.ts';

type TimeSpan = readonly [from: number, to: number];

export const glow = (size: number, tint = LIGHT.gold, beats = 1): Part => ({
  art: GLOW,
  tint,
  scale: size / SPRITE_SIZE,
  motion: time => ({ scale: mix(0.92, 1.06, swell(time, beats)), alpha: mix(0.7, 1, swell(time, beats)) }),
});

/** Makes rays that turn by `steps` rays in each loop. With whole steps, the end of the loop looks like its start. */
export const rays = (size: number, tint = LIGHT.gold, steps = 2): Part => ({
  art: RAYS,
  tint,
  scale: size / SPRITE_SIZE,
  motion: time => ({ turn: (cycle(time) * steps * 360) / RAY_COUNT }),
});

/** The light behind a reward. */
export const halo = (size: number, tint = LIGHT.gold): Part => ({
  parts: [
    glow(size * 0.95, tint),
    { ...rays(size, tint), alpha: 0.85 },
    { ...rays(size * 0.72, LIGHT.cream, -1), alpha: 0.6 },
  ],
});

export const flash = (size: number, tint = LIGHT.cream, when: TimeSpan = [0, 0.6], sprite = GLOW): Part => ({
  art: sprite,
  tint,
  scale: size / SPRITE_SIZE,
  motion: during(...when, time => ({
    scale: mix(0.35, 1, easeOut(time)),
    alpha: fadeInOut(time, 0.12, 0.35),
  })),
});

export const shockwave = (size: number, tint = LIGHT.gold, when: TimeSpan = [0, 0.8]) =>
  flash(size, tint, when, RING);

/** Makes a flash with a bright middle, and a ring that spreads faster than the flash. */
export const blast = (size: number, tint = LIGHT.gold, when: TimeSpan = [0, 1]): Part => ({
  parts: [
    flash(size, tint, [when[0], mix(...when, 0.8)]),
    flash(size * 1.15, tint, when, FLARE),
    flash(size * 0.7, '#ffffff', [when[0], mix(...when, 0.7)], FLARE),
    { ...shockwave(size * 1.2, tint, [when[0], mix(...when, 0.4)]), alpha: 0.6 },
  ],
});

/** Makes rings that spread endlessly. `flat` is their height as a share of their width, so that they seem to lie on water. */
export const ripples = (size: number, flat = 0.18, tint = '#ffffff'): Part => ({
  ...crowd(3, share => ({
    art: RING,
    tint,
    scale: size / SPRITE_SIZE,
    motion: time => {
      const way = cycle(time + share);
      return { scale: mix(0.35, 1, way), alpha: 0.75 * fadeInOut(way, 0.2, 0.4) };
    },
  })),
  scaleY: flat,
});

const GLEAM = art(
  centredBox(SPRITE_SIZE),
  () => {
    const fading = linearGradient([
      ['#fff', 0, 0],
      ['#fff', 0.2],
      ['#fff', 0.8],
      ['#fff', 1, 0],
    ]);
    const bands = 'M-14 -46 L18 -46 L-6 46 L-38 46Z M27 -46 L37 -46 L13 46 L3 46Z';
    return blur(fading.def + path(bands, `fill="${fading.fill}"`), 2.5);
  },
  0.8,
);

/** Makes a gleam that crosses a button once. It isn't clipped, so it fades before it reaches the button's round end. */
export function sweep(width: number, height: number, alpha = 0.7): Part {
  const breadth = Math.min(height, width / 3);
  return {
    art: GLEAM,
    alpha,
    scaleX: breadth / SPRITE_SIZE,
    scaleY: height / SPRITE_SIZE,
    motion: time => ({ x: (time - 0.5) * (width - breadth * 0.8), alpha: fadeInOut(time, 0.2, 0.8) }),
  };
}

/** Makes a line of light around a box with round corners. */
export function outline(width: number, height: number, round: number, tint = LIGHT.gold): Part {
  const line = (colour: string, thickness: number) =>
    box(
      -width / 2,
      -height / 2,
      width,
      height,
      round,
      `fill="none" stroke="${colour}" stroke-width="${thickness}"`,
    );
  const draw = () => blur(line(tint, 10), 5) + line('#fffbe6', 3);
  return { art: art(centredBox(width + 40, height + 40), draw, 0.7) };
}

/** Makes two stars that run around a box once in each clip. */
export const runners = (width: number, height: number): Part =>
  crowd(2, share => ({
    art: STAR,
    scale: 0.5,
    motion: time => {
      const way = cycle(time + share) * 2;
      const side = way < 1 ? 1 : -1;
      const gone = (way % 1) * (width + height);
      return {
        x: side * (Math.min(gone, width) - width / 2),
        y: side * (Math.max(0, gone - width) - height / 2),
      };
    },
  }));

/** Fades parts in at the start of the clip, and out at its end. */
export const fadingInAndOut = (...parts: Part[]): Part => ({
  parts,
  motion: time => ({ alpha: ease(fadeInOut(time, 0.2, 0.7)) }),
});
