// Pictures that stand in for still icons: the same picture at the same size, moving for half a second in four.
import type { Picture } from '../../pictures/kit/icons.ts';
import { during } from '../rig/motion.ts';
import { loop, type Motion, type Part, type Rig, single } from '../rig/rig.ts';
import { still } from './sprites.ts';

const ROUND_SECONDS = 4;
export const GESTURE_SECONDS = 0.6;

/** Pictures stand this share of their size above the middle of a pearl. */
const RAISED = 0.026;

export const iconPart = (what: Picture, size: number, motion: Part['motion']): Part => ({
  art: still(what, size),
  y: -size * RAISED,
  motion,
});

/** The gesture once in a round. `at` is its second in the round: neighbours take turns. */
const nowAndThen = (gesture: Motion, at = 0.4): Motion =>
  during(at / ROUND_SECONDS, (at + GESTURE_SECONDS) / ROUND_SECONDS, gesture);

export const livingIcon = (what: Picture, size: number, gesture: Motion, at?: number): Rig =>
  single(loop(ROUND_SECONDS), iconPart(what, size, nowAndThen(gesture, at)));

/** For a rig that the game plays faster or slower than its clips are written. */
export const playedAt = (rate: number, rig: Rig): Rig => ({
  ...rig,
  clips: Object.fromEntries(
    Object.entries(rig.clips).map(([name, clip]) => [name, { ...clip, seconds: clip.seconds * rate }]),
  ),
});

interface Placing {
  x?: number;
  y?: number;
  scaleX?: number;
  scaleY?: number;
}
/** Undoes the offset and the scale that the game places a rig with, so that it is seen as it is written. */
export const placedAt = ({ x = 0, y = 0, scaleX = 1, scaleY = scaleX }: Placing, rig: Rig): Rig => ({
  ...rig,
  parts: [{ x: -x / scaleX, y: -y / scaleY, scaleX: 1 / scaleX, scaleY: 1 / scaleY, parts: rig.parts }],
});
