// Animated versions of icons. They have the same picture and size as the still icon, and move briefly every few seconds.
import type { Drawing } from '../../pictures/kit/icons.ts';
import { during } from '../rig/motion.ts';
import { loop, type Motion, type Part, type Rig, singleClip } from '../rig/rig.ts';
import { stillPicture } from './sprites.ts';

const ROUND_SECONDS = 4;
export const GESTURE_SECONDS = 0.6;

/** Icons stand higher than the middle of the pale disc behind them, by this share of their size. */
const RAISED_SHARE = 0.026;

export const iconPart = (what: Drawing, size: number, motion: Part['motion']): Part => ({
  art: stillPicture(what, size),
  y: -size * RAISED_SHARE,
  motion,
});

/**
 * Plays a gesture once in each round. `at` is its start in seconds. Use different values for neighbours, so that they move in
 * turn.
 */
const oncePerRound = (gesture: Motion, at = 0.4): Motion =>
  during(at / ROUND_SECONDS, (at + GESTURE_SECONDS) / ROUND_SECONDS, gesture);

export const animatedIcon = (what: Drawing, size: number, gesture: Motion, at?: number): Rig =>
  singleClip(loop(ROUND_SECONDS), iconPart(what, size, oncePerRound(gesture, at)));

/** Adjusts a rig that the game plays at `rate` times its speed. Its clips then last as long as they are written. */
export const atPlaybackRate = (rate: number, rig: Rig): Rig => ({
  ...rig,
  clips: Object.fromEntries(
    Object.entries(rig.clips).map(([name, clip]) => [name, { ...clip, seconds: clip.seconds * rate }]),
  ),
});

interface Placement {
  x?: number;
  y?: number;
  scaleX?: number;
  scaleY?: number;
}
/** Cancels the offset and the scale with which the game places a rig. The rig then appears as it is written. */
export const undoPlacement = ({ x = 0, y = 0, scaleX = 1, scaleY = scaleX }: Placement, rig: Rig): Rig => ({
  ...rig,
  parts: [{ x: -x / scaleX, y: -y / scaleY, scaleX: 1 / scaleX, scaleY: 1 / scaleY, parts: rig.parts }],
});
