// Curves over a time from 0 to 1, and gestures that are made of them.
import { clamp } from '../../landscapes/noise.ts';
import type { Motion } from './rig.ts';

export const mix = (from: number, to: number, share: number) => from + (to - from) * share;
/** Returns how far the time has come between `from` and `to`: 0 before, and 1 after. */
export const progress = (time: number, from: number, to: number) => clamp((time - from) / (to - from));
/**
 * Returns the fraction of the time, so that a movement repeats. The result is rounded. Otherwise loops wouldn't end exactly
 * where they began.
 */
export const cycle = (time: number) => (Math.round((time + 100) * 1e6) % 1e6) / 1e6;

export const wave = (time: number, times = 1) => Math.sin(time * times * 2 * Math.PI);
/** Goes smoothly from 0 to 1 and back. */
export const swell = (time: number, times = 1) => (1 - Math.cos(time * times * 2 * Math.PI)) / 2;
/** Goes from 0 to 1 and back, like the height of a thrown ball. */
export const arc = (time: number) => 4 * time * (1 - time);
export const easeIn = (time: number) => time ** 2;
export const easeOut = (time: number) => 1 - (1 - time) ** 2;
export const ease = (time: number) => swell(time / 2);
/** Goes from 0 to 1, but slightly beyond 1 before the end. */
export const overshoot = (time: number) => 1 + 2.7 * (time - 1) ** 3 + 1.7 * (time - 1) ** 2;
/** Swings to and fro, less and less. */
export const wobble = (time: number, times = 2) => wave(time, times) * (1 - time);
/** Returns an opacity: it rises until `from`, stays at 1, and falls from `to` on. */
export const fadeInOut = (time: number, from = 0.15, to = 0.7) =>
  progress(time, 0, from) - progress(time, to, 1);
/** Returns 1 during a blink, and 0 at all other times. */
export const blink = (time: number, at: number, length = 0.03) => (time >= at && time < at + length ? 1 : 0);

export const during =
  (from: number, to: number, motion: Motion): Motion =>
  time =>
    motion(progress(time, from, to));

export const hidden: Motion = () => ({ alpha: 0 });
export const visible: Motion = () => ({});

export const hop =
  (height: number): Motion =>
  time => {
    const squash = swell(progress(time, 0, 0.25)) + swell(progress(time, 0.7, 1));
    return {
      y: -height * arc(progress(time, 0.18, 0.78)),
      scaleX: 1 + squash * 0.1,
      scaleY: 1 - squash * 0.1,
    };
  };
export const shake: Motion = time => ({ turn: 18 * wobble(time, 2.5), scale: 1 + 0.08 * swell(time) });
export const swing: Motion = time => ({ turn: 16 * wobble(time, 1.5) });
export const throb: Motion = time => ({ scale: 1 + 0.16 * swell(time, 2) * (1 - time * 0.6) });
export const spin: Motion = time => ({ turn: 360 * ease(time) });

export const float =
  (height: number, times = 1): Motion =>
  time => ({ y: -height * swell(time, times) });
export const sway =
  (degrees: number, times = 1, shift = 0): Motion =>
  time => ({ turn: degrees * wave(time * times + shift) });
export const breathe =
  (share: number, times = 1): Motion =>
  time => ({ scale: 1 + share * swell(time, times) });
export const popIn: Motion = time => ({ scale: mix(0.2, 1, overshoot(time)), alpha: progress(time, 0, 0.3) });
