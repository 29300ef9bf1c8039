// Pictures that stand in for still icons: the same picture at the same size, moving for half a second in four.
import type { Drawing } from '../../pictures/kit/icons.ts';
import { during } from '../rig/motion.ts';
import { loop, type Motion, type Part, type Rig, singleClip } from '../rig/rig.ts';
import { stillPicture } from './sprites.ts';

const ROUND_SECONDS = 4;
export const GESTURE_SECONDS = 0.6;

/** Pictures stand this share of their size above the middle of a pearl. */
const RAISED_SHARE = 0.026;

export const iconPart = (what: Drawing, size: number, motion: Part['motion']): Part => ({
  art: stillPicture(what, size),
  y: -size * RAISED_SHARE,
  motion,
});

/** The gesture once in a round. `at` is its second in the round: neighbours take turns. */
const oncePerRound = (gesture: Motion, at = 0.4): Motion =>
  during(at / ROUND_SECONDS, (at + GESTURE_SECONDS) / ROUND_SECONDS, gesture);

export const animatedIcon = (what: Drawing, size: number, gesture: Motion, at?: number): Rig =>
  singleClip(loop(ROUND_SECONDS), iconPart(what, size, oncePerRound(gesture, at)));

/** For a rig that the game plays faster or slower than its clips are written. */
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
/** Undoes the offset and the scale that the game places a rig with, so that it is seen as it is written. */
export const undoPlacement = ({ x = 0, y = 0, scaleX = 1, scaleY = scaleX }: Placement, rig: Rig): Rig => ({
  ...rig,
  parts: [{ x: -x / scaleX, y: -y / scaleY, scaleX: 1 / scaleX, scaleY: 1 / scaleY, parts: rig.parts }],
});
